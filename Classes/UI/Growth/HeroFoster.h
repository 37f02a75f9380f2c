#pragma once

#include "DoubleTapGuard.h"
#include "HeroStats.h"
#include "HubScreen.h"
#include "growth_events.h"

#include <map>

class Page;
class StarRow;

namespace engine {
class Sprite;
} // namespace engine

/// Trains a hero's hp, attack and speed. The server rolls a change, which the player keeps or gives up.
class CHeroFoster : public HubScreen, public HeroFosterEvents {
public:
    static CHeroFoster* create() { return engine::makeWithInit<CHeroFoster>(); }
    bool init() override;

    void initInfo(uint32_t hero) override;
    void AddChangeInfo(uint32_t hero, int16_t hp, int16_t attack, int16_t speed) override;
    void DeleteChangeInfo(uint32_t hero) override;
    void sentGiveUpMsg() override;
    void resetConnect() override;

private:
    /// By `Stat`.
    using T_FosterChange = std::array<int, kBodyStats.size()>;

    struct Row {
        StatLine* line = nullptr;
        CZRLabelFont* trained = nullptr;
        /// The change that waits, or else the cap.
        CZRLabelFont* outlook = nullptr;
    };

    void createHeroInfo(const Page& page);
    void createPayment(const Page& page);
    void createButtons(const Page& page);
    void _refreshInfo();
    /// Three zeros if none waits.
    T_FosterChange getFosterChange(uint32_t hero) const;

    void OnCircleBgBtnClicked(bool withDiamonds);
    void OnSelNumBtnClicked(uint8_t rolls);
    void OnNextBtnClicked();
    void OnSureBtnClicked();
    void OnGiveUpBtnClicked();
    void OnBackBtnClicked();

    uint32_t m_Target = 0;
    bool m_WithDiamonds = false;
    uint8_t m_Rolls = 1;
    std::map<uint32_t, T_FosterChange> m_Changes;
    /// The hero of the last request, until that is granted.
    uint32_t m_Unanswered = 0;
    /// The buttons for an answer stand where those for the next question will.
    DoubleTapGuard m_Taps;

    engine::Sprite* m_Figure = nullptr;
    CZRLabelFont* m_Name = nullptr;
    StarRow* m_Stars = nullptr;
    CZRLabelFont* m_Level = nullptr;
    StatLine* m_Power = nullptr;
    CZRLabelFont* m_Outlook = nullptr;
    std::array<Row, kBodyStats.size()> m_Rows;
    /// For items, and for diamonds.
    std::array<engine::Node*, 2> m_Marks{};
    CZRLabelFont* m_OwnedItems = nullptr;
    engine::Node* m_CountButtons = nullptr;
    engine::Node* m_ResultButtons = nullptr;
    CZRLabelFont* m_Again = nullptr;
};
