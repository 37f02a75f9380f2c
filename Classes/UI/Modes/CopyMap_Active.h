#pragma once

#include "Deadline.h"
#include "ZRUpdateLayer.h"
#include "dungeon_events.h"

#include <map>

class CountdownClock;
class CZRTableView;

/// The third tab of the dungeon screen: the events that are open, each with the time that it has left. It also keeps
/// how often their stages have been played today.
class CopyMap_Active : public CZRUpdateLayer, public CopyMapActiveEvents {
public:
    static CopyMap_Active* create() { return engine::makeWithInit<CopyMap_Active>(); }
    bool init() override;

    void refresh() override;
    void _sentActiveMsg() override;
    /// Replaces all that the server has said before.
    void getCopyActiveinfo(const MSG_RESP_DUNGEON_ACTIVE& reply) override;
    bool _isHaveCopyActive(uint16_t world) const { return m_Clocks.contains(world); }

    uint16_t getCopyActiveTimes() const override;
    // A stage of no open event counts 0, whatever is set.
    uint8_t getDungeonPlayTimes(uint16_t dungeon) const override { return playsOf(dungeon).played; }
    void setDungeonPlayTimes(uint16_t dungeon, uint8_t times) override;
    uint8_t getDungeonBuyTimes(uint16_t dungeon) const override { return playsOf(dungeon).bought; }
    void setDungeonBuyTimes(uint16_t dungeon, uint8_t times) override;

private:
    struct Plays {
        uint16_t world = 0;
        uint8_t played = 0;
        uint8_t bought = 0;
    };

    Plays playsOf(uint16_t stage) const { return m_Plays.contains(stage) ? m_Plays.at(stage) : Plays(); }
    CountdownClock* _createActiveViewContent(uint16_t world);
    void refreshActiveTime();
    void endEvent(uint16_t world);
    static void _onActiveIconBtnClicked(uint16_t world);

    /// By stage.
    std::map<uint16_t, Plays> m_Plays;
    Deadline m_NextRequest;

    CZRTableView* m_List = nullptr;
    engine::Node* m_EmptyHint = nullptr;
    /// By the world of each open event.
    std::map<unsigned, CountdownClock*> m_Clocks;
};
