/*
 * Puts a running fight on the screen and passes what happens between the rules and the parts that
 * draw it. The rules call in through the BattleView overrides, and many of these forward at once
 * to a part held by value, such as m_Numbers or m_Revival. The units, the menu and the map are
 * reached through pointers, the units by their slot. m_UIState tells which stage of a turn the
 * screen is in, and m_bDoUniqueSkl carries the player's choice from the menu to the next launch.
 */
#pragma once

#include "AidHeroPictures.h"
#include "AttackerHighlight.h"
#include "AutoTurn.h"
#include "BTHeroUI.h"
#include "BTMapMg.h"
#include "BTMonsterUI.h"
#include "BTPropUIMg.h"
#include "BattleBanners.h"
#include "BattleDrops.h"
#include "BattleEffects.h"
#include "BattleMenu.h"
#include "BattleNumbers.h"
#include "HeroRevival.h"
#include "SkillEffects.h"
#include "SlowMotion.h"
#include "SpeechBubble.h"
#include "ZRUpdateLayer.h"
#include "battle_screen.h"
#include "battle_view.h"

#include <array>

// This header uses these classes through pointers alone, so a declaration is enough. The parts
// held by value need their full headers above.
class CAngleSel;
class CUniqueSkl;
class CZRButton;

/// The screen of a fight, and its clock: it gives the rules their time, and hands what they tell it to the part that
/// shows it. Its parts reach it through `battleUI()`.
class CBattleUI : public CZRUpdateLayer, public BattleView {
public:
    static CBattleUI* create() { return engine::makeWithInit<CBattleUI>(); }
    bool init() override;

    // Its parts

    BTHeroUI* getHeroUI(uint8_t slot) override { return m_HeroUI[slot]; }
    // As with the hero getter, the index isn't checked: the slot has to be below kMonsterSlots,
    // and the result is null as long as that place in the array is unfilled.
    BTMonsterUI* getMonsterUI(uint8_t slot) override { return m_MonsterUI[slot]; }
    // Points into this object, so it is never null but must not be kept longer than the screen.
    // The same goes for the references below.
    BTPropUIMg* getPropUIMg() override { return &m_PropUIs; }
    CBattleMenu* getBattleMenu() override { return m_pBattleMenu; }
    /// The shadows lie on the layer; the views of their units place them.
    engine::Sprite* getHeroShapeUI(uint8_t slot) const { return m_HeroShade[slot]; }
    engine::Sprite* getMonShadeUI(uint8_t slot) const { return m_MonShade[slot]; }
    BTMapMg* getMapMg() const { return m_pMapMg; }
    CAngleSel* getAngleSel() const { return m_pAngleSel; }
    /// The parent of bullets and beams.
    engine::Node* getSkillBatchNode() const { return m_Skills.getSkillBatchNode(); }

    BattleEffects& effects() { return m_Effects; }
    BattleDrops& drops() { return m_Drops; }
    BattleNumbers& numbers() { return m_Numbers; }
    SpeechBubble& speech() { return m_Speech; }
    AttackerHighlight& highlight() { return m_Highlight; }
    AidHeroPictures& aidHero() { return m_AidHero; }
    HeroRevival& revival() { return m_Revival; }

    // The course of the fight

    E_BattleUI_State getState() const { return m_UIState; }
    // The menu compares this state with kBTUIStateHeroAtkSelected before a tap on the attacker's
    // icon may arm or disarm its skill.
    void setState(E_BattleUI_State state) override;
    // The menu calls this when auto battle is switched on while the fight already waits for a
    // launch.
    void StartAutoBattle() override { m_AutoTurn.StartAutoBattle(); }
    // While this holds, the auto battle button can switch the mode neither on nor off.
    bool IsAutoBattleIng() const { return m_AutoTurn.IsAutoBattleIng(); }
    /// Whether the next launch uses the unique skill, or the aid hero.
    bool isDoUniqueSkl() const { return m_bDoUniqueSkl; }
    // Sets the flag and nothing else. The slot's armed look, the buff display and the hero's
    // animation are changed by the menu alongside it, so a caller that sets the flag alone leaves
    // them as they are.
    void setDoUniqueSkl(bool armed) override { m_bDoUniqueSkl = armed; }
    /// The hero that the next launch sends: the attacker, or the aid hero in its place.
    const Hero& getLaunchHero() const;
    /// Shows or hides the friend skills of the attacker's team-mates.
    void setFreSklVisible(bool show);
    /// Lays a hero down; with the last one the fight is lost.
    void callHeroDeathAct(uint8_t slot);

    void updateHeroHpUI(uint8_t slot) override;
    void updateAllHeroHpUI() override;
    // For an armed skill the menu passes the buff kind of that skill as extra, and kBuffNone to
    // clear it again.
    void updateHeroBuffStateUI(E_Object_Type side, uint8_t slot, uint8_t extra) override;

private:
    // These overrides are private, yet a call through the base class still reaches them, because
    // C++ checks access against the static type.
    void setUpdate(bool show, unsigned) override;
    void update(float seconds) override;

    bool onTouchBegan(const engine::Touch& touch) override;
    void onTouchMoved(const engine::Touch& touch) override;
    void onTouchEnded(const engine::Touch& touch) override;
    void onTouchCancelled(const engine::Touch& touch) override;

    // What else the rules tell

    void callComMonstersFleeAct() override;
    void setNextBatchBtnVisible(bool visible) override;
    void setUISlowTime(float seconds) override { m_SlowMotion.start(seconds); }

    void showCombo(uint16_t combo) override { m_Numbers.showCombo(combo); }
    void hideCombo() override { m_Numbers.hideCombo(); }
    void updateWorldBossHurt(int total) override { m_Numbers.updateWorldBossHurt(total); }
    // Both arguments are dropped: whatever the slot and the number, the same text is shown.
    void setHeroRestoreHpTip(uint8_t, int) override { showSkillTip(5001); }
    void showSkillTip(uint16_t textId) override;
    // The view doesn't own its characters. They have to stay alive during the call, and anything
    // that shows the text later needs a copy.
    void showMonsterTip(std::string_view text, T_Point position, float rise) override;

    void playHitWallEffect(T_Point position) override;
    void callSpaceEft(T_Point position) override;
    void playHitWeakEffect(T_Point position, float delay) override;
    void playBuffReleaseEft(E_Buff_Release kind, T_Point position) override;
    void playHealEffect(T_Point position) override;
    void callHeroHitConveyAct(const Hero& hero, T_Point from, T_Point entry, T_Point exit) override;

    void playBombEffect(T_Point position, uint8_t attribute, int zOrder) override;
    void playTrackEffect(const SkillLook& look, T_Point from, T_Point to) override;
    void playSpreadEffect(const SkillLook& look, T_Point position, float interval) override;
    // The span borrows the angles in the same way, so they have to outlive the call.
    void playShockWaveEffect(const SkillLook& look, T_Point position, std::span<const float> angles) override;
    void playLaserEffect(const SkillLook& look, T_Point position, E_Skill_Type pattern, uint16_t length) override;
    void playRayLaserEffect(const SkillLook& look, T_Point position, float angle, uint16_t length) override;
    void callFriendSkillEft(uint8_t attribute) override { m_Skills.callFriendSkillEft(attribute); }

    void showHeroReviveBtn(uint8_t slot) override { m_Revival.showHeroReviveBtn(slot); }
    void hideHeroReviveBtn(uint8_t slot) override { m_Revival.hideHeroReviveBtn(slot); }
    // Takes no slot, because HeroRevival has kept the offer that the player is answering.
    void sendHeroReviveMsg() override { m_Revival.sendHeroReviveMsg(); }
    void callHeroReviveSuccessClue(uint8_t slot, int price, bool forGold) override;
    void removeHeroDieEft(uint8_t slot) override { m_Effects.removeHeroDieEft(slot); }
    void playHeroReviveEft(T_Point position) override;

    void _buildUnits();
    void _enterInitData();
    void _enterBatchUpdate();
    void _enterInitRoundUpdate();
    void _enterHeroAtkSelected();
    void _enterUniqueSklEftWait();
    void _enterHeroAttack();
    void _generateScene();
    void _takeAidHeroBack();
    void _setAllHeroStates(E_HeroUI_State state);

    E_BattleUI_State m_UIState = kBTUIStateNone;
    bool m_bDoUniqueSkl = false;
    uint8_t m_LaunchedSlot = 0; ///< of the last launch

    // These pointers start out null, so what the getters return can't be used before they are
    // assigned.
    BTMapMg* m_pMapMg = nullptr;
    std::array<BTHeroUI*, kHeroSlots> m_HeroUI = {};
    std::array<engine::Sprite*, kHeroSlots> m_HeroShade = {};
    std::array<BTMonsterUI*, kMonsterSlots> m_MonsterUI = {};
    std::array<engine::Sprite*, kMonsterSlots> m_MonShade = {};
    CAngleSel* m_pAngleSel = nullptr;
    CBattleMenu* m_pBattleMenu = nullptr;
    CUniqueSkl* m_pUniqueSkl = nullptr;
    CZRButton* m_NextBatchBtn = nullptr;

    // The parts receive the layer while it is still being constructed. Members are initialised in
    // the order of their declaration, after the base classes, so a part's constructor can already
    // add nodes to the layer, as HeroRevival does, but finds the unit arrays above still full of
    // null pointers.
    BTPropUIMg m_PropUIs{*this};
    BattleEffects m_Effects{*this};
    SkillEffects m_Skills{*this};
    BattleDrops m_Drops{*this};
    BattleNumbers m_Numbers{*this};
    BattleBanners m_Banners{*this};
    SpeechBubble m_Speech{*this};
    AttackerHighlight m_Highlight{*this};
    AidHeroPictures m_AidHero{*this};
    HeroRevival m_Revival{*this};
    // Unlike the parts above, these two are built without a reference to the layer.
    AutoTurn m_AutoTurn;
    SlowMotion m_SlowMotion;
};
