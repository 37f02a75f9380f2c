#pragma once

#include "HubScreen.h"
#include "dungeon_events.h"

#include <array>

class CZRLabelFont;
class CZRTableView;
class StageRow;
class StarChest;

/// The stages of one world of the story, the newest on top, below the chests that its stars earn.
class CDungeon_Normal : public HubScreen, public DungeonNormalEvents {
public:
    static CDungeon_Normal* create() { return engine::makeWithInit<CDungeon_Normal>(); }
    bool init() override;

    /// Chooses the world that is listed from the next showing on.
    void setSelWouldID(uint16_t world) { m_World = world; }

    void refreshDungeonById(uint16_t dungeon, uint8_t score) override;
    /// With all that follows from the stars: chests and stages.
    void refreshAllStarNum() override;
    void refreshRewardInfo() override;
    uint8_t getTempStarNum() const override { return m_StarsOfClaim; }
    void openRewardGuide() override;

private:
    void onShow(unsigned) override;
    void refreshStages();
    /// Null for a stage that isn't listed.
    StageRow* rowOf(uint16_t stage) const;
    void OnRewardBtnClicked(size_t chest);

    uint16_t m_World = 1;
    uint8_t m_StarsOfClaim = 0;
    /// A chest can be claimed in a world where none has been yet.
    bool m_RewardGuideDue = false;

    CZRLabelFont* m_Title = nullptr;
    CZRLabelFont* m_StarTotal = nullptr;
    std::array<StarChest*, 3> m_Chests{};
    CZRTableView* m_List = nullptr; ///< its keys are the ids of the stages
};
