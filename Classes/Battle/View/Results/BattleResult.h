#pragma once

#include "PopupScreen.h"
#include "VictoryShow.h"
#include "battle_events.h"

/// The pop-up after a won fight or a sweep. While the fight runs it collects the drops, and afterwards it leads back
/// to the hub. What the player sees is a `VictoryShow`.
class CBattleResult : public PopupScreen, public BattleResultEvents {
public:
    static CBattleResult* create() { return engine::makeWithInit<CBattleResult>(); }
    bool init() override;

    // Before and during the fight

    void refreshBattleInfo() override;
    void setIsHaveYrjpFriend(bool offer) override { m_bHaveYrjpFriend = offer; }
    void resetDropNums() override { m_Winnings = {}; }
    void addGold(int gold) override { m_Winnings.gold += gold; }
    void addItem(uint16_t item) override { m_Winnings.addItem(item); }
    void addHero(uint16_t baseId) override { m_Winnings.heroes.push_back(baseId); }
    int getGoldNum() const override { return m_Winnings.gold; }
    int getItemsNum() const override { return m_Winnings.pieces(); }
    int getHeroNum() const override { return static_cast<int>(m_Winnings.heroes.size()); }

    // From the server's verdict

    /// Its gold replaces what was collected. The stars that are shown are those of the fight, or three after a sweep.
    void refreshCarbonInfo(int gold, int exp, uint8_t score, uint16_t dungeon) override;
    void setCleanOut(bool sweep) override { m_bCleanOut = sweep; }
    void setEvaluateIcon(uint8_t fightingType) override { m_EvaluateIcon = fightingType; }

    void dropKeptState() override;

private:
    void onShow(unsigned) override;
    void onHide() override;
    VictoryReport _report() const;

    void OnSureBtnClicked();
    void _returnFromFight();
    void _onOpenHeroResumeBtnClickes(uint16_t baseId);

    engine::Node* m_CenterLayer = nullptr;

    Winnings m_Winnings;
    int m_ExpNum = 0;
    Standing m_Before;
    int m_ManualBefore = 0;
    uint16_t m_DungeonID = 0;
    uint8_t m_EvaluateIcon = 0;
    bool m_bCleanOut = false;
    bool m_bHaveYrjpFriend = false;
    bool m_bKeepState = false; ///< it is hidden only while a won hero is being looked at
};
