#pragma once

#include "ZRUpdateLayer.h"
#include "battle_events.h"
#include "battle_view.h"

#include <array>

namespace engine {
class ProgressBar;
} // namespace engine
class AidButton;
class BossPanel;
class CounterStrip;
class CZRButton;
class HeroCard;
class HeroSlotPanel;
class SpeedButton;
class TurnBanners;

/// The head-up display of a fight. It decides what a tap means, and hands what it is told to the part that shows it.
class CBattleMenu : public CZRUpdateLayer, public BattleMenuView, public BattleMenuEvents {
public:
    static CBattleMenu* create() { return engine::makeWithInit<CBattleMenu>(); }
    bool init() override;
    /// Fills it with the heroes of the fight, and restores the speed.
    void initData();

    // Health

    void refreshHeroHp(uint8_t slot, int hp, int maxHp) override;
    /// Moves the bar behind that of `refreshHeroHp`, and rolls the number.
    void refreshHeroRedHp(uint8_t slot, int hp, int maxHp);
    /// Writes the number at once. With 0 the hero is laid down.
    void setHeroHp(uint8_t slot, int hp) override;
    void callHitHeroHeadAction(uint8_t slot);
    void setHeroDieBtnState(uint8_t slot, bool dead) override;
    void setHeroReviveLbVisible(uint8_t slot) override;
    void hideSoloHeroReviveLb(uint8_t slot) override;

    // The attacker and its unique skill

    void refreshRound(uint8_t slot) override;
    void refreshAtkSelected();
    /// Draws the eye to the attacker's skill, if that is ready.
    void callRoundsMaxAct();
    void UseUniqueSkill();
    /// The launch is under way: the slot is no longer armed.
    void resetHeroIcon(uint8_t slot);

    // The aid hero

    void UseAidHero();
    /// Whether it stands in for the attacker.
    bool isUseAidHero() const { return m_UseAidHero; }
    void setUseAidHero(bool use) { m_UseAidHero = use; }
    /// The slot shows its own hero again.
    void cancleAidHeroIcon();
    /// Marks the button as used once the aid hero has been launched.
    void setAidHeroBtnShow();

    void CloseAutoBattle() override;

    // Rounds, waves and drops

    void playPlayerRoundEffect();
    void playMonsterRoundEffect();
    void setRound(uint32_t round) override;
    void setBattleTimeNum(uint8_t wave, uint8_t waves);
    void changeFallNum(int total, E_Fall_Type kind) override;
    void callDropEft(E_Fall_Type kind);
    void callBattleFallIconAct(E_Fall_Type kind);

    // The boss's health

    void callBossHpAction();
    /// Fades the panel; for a boss that is beaten for good it shakes as well.
    void callBossDieHpAction(bool beaten);
    engine::ProgressBar* getBossHp() const;
    engine::ProgressBar* getBossRedHp() const;

private:
    void OnSettingBtnClicked();
    void OnAutoBattleBtnClicked();
    void OnUseAidHeroBtnClicked();
    void OnOKBtnClicked(uint8_t slot);
    void OnOKBtnLongPress(uint8_t slot);

    HeroSlotPanel& _attackerPanel() const;
    void _disarmUniqueSkill();
    void _setAidStandsIn(bool standsIn);
    void _callAidHeroBack();
    void _showAutoBattle();

    std::array<HeroSlotPanel*, kHeroSlots> m_Slots = {};
    CZRButton* m_AutoBtn = nullptr;
    SpeedButton* m_SpeedBtn = nullptr;
    AidButton* m_AidBtn = nullptr;
    CounterStrip* m_Counters = nullptr;
    TurnBanners* m_Banners = nullptr;
    BossPanel* m_BossPanel = nullptr;
    HeroCard* m_PetInfo = nullptr;

    bool m_UseAidHero = false;
    uint8_t m_AidSlot = kNoSlot;
};
