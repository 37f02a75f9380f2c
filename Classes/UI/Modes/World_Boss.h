/*
 * One class is both the screen and the receiver of the world boss messages. init creates the
 * nodes, and the message methods write straight into them, so they must not be called before it.
 * The node pointers do not own what they point to. Messages may come while the screen is hidden;
 * what they set is then there at the next showing.
 */
#pragma once

#include "DungeonRecords.h"
#include "HubScreen.h"
#include "ModeRules.h"
#include "mode_events.h"

#include <optional>

namespace engine {
class Sprite;
}
class CountdownClock;
class CTeamDisplay_Sky;
class CZRButton;
class CZRLabelFont;
class Page;

/// The world boss, or the wait for the next one; the player's damage and tries.
class CWorld_Boss : public HubScreen, public WorldBossEvents {
public:
    static CWorld_Boss* create() { return engine::makeWithInit<CWorld_Boss>(); }
    bool init() override;

    /// While this is off, showing the screen asks the server.
    void setHaveInfo(bool has) override { m_HasInfo = has; }
    // Null until the first boss list has been taken in. It points to the screen's own copy, which
    // a later list overwrites.
    const T_WorldBossDungeon_DB* getNowWorldBoss() const override { return m_Boss ? &*m_Boss : nullptr; }
    void getWroldBossListData(std::span<const T_WorldBossDungeon_DB> bosses, bool buildView) override;
    void setNextBossInfo(const T_NextWorldBossDB& next) override;
    void setBossState(uint8_t state) override;
    // Gives the reason why the boss is gone and turns to the waiting view.
    void updateBossState(uint8_t reason) override;
    void refreshHarm(uint32_t damage, uint32_t totalDamage) override;
    void RefreshBossNums() override;
    void RefreshBossTime() override;

    /// Asks for the damage board. No button does that.
    void OnRankBtnEnterClicked();

private:
    void CreateSuperMonster(const Page& area);
    void CreateNextMonster(const Page& area);
    void buildStanding(const Page& top);
    void buildTries(const Page& bottom);

    void onShow(unsigned) override;
    void onHide() override;
    void showPanel(bool bossIsHere);
    void sentWroldBossListMsg();
    void _rankRefurbish();
    void _onDareBtnClicked();
    void _onBuyBtnClicked();

    // Once set it is only replaced, not cleared, so it still holds the last boss while the next is
    // awaited.
    std::optional<T_WorldBossDungeon_DB> m_Boss;
    // Switched off when the countdown to the next boss ends.
    bool m_HasInfo = false;
    // Follows setBossState alone. It decides on the recovery clock and on whether tries can be
    // bought.
    bool m_IsOpen = false;

    CTeamDisplay_Sky* m_Sky = nullptr;
    engine::Node* m_FightPanel = nullptr;
    CZRLabelFont* m_Name = nullptr;
    engine::Sprite* m_Figure = nullptr;
    engine::Node* m_NextPanel = nullptr;
    CZRLabelFont* m_NextCaption = nullptr;
    CountdownClock* m_NextClock = nullptr;

    CZRLabelFont* m_Damage = nullptr;
    CZRLabelFont* m_TotalDamage = nullptr;
    // The size is the most tries a player can hold, so the lanterns can show any number up to it.
    std::array<engine::Node*, kMostBossTries> m_Tries{};
    engine::Node* m_AllTries = nullptr;
    engine::Node* m_Recovery = nullptr;
    CountdownClock* m_RecoveryClock = nullptr;
    CZRButton* m_Challenge = nullptr;
    CZRButton* m_Buy = nullptr;
};
