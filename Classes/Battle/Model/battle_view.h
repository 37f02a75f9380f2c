#pragma once

// What the rules of a fight tell the screen. They call the moment something happens, after the numbers have changed,
// and a view reads what else it needs from the model during the call. No answer of a view changes a fight.
// Without a screen every call goes nowhere.

#include "BattleGeometry.h"
#include "Seam.h"
#include "battle_types.h"

#include <span>
#include <string_view>

class Hero;
class Prop;

enum E_BattleUI_State : uint8_t {
    kBTUIStateNone,
    kBTUIStateInitData,
    kBTUIStateBatchUpdate,
    kBTUIStateInitRoundUpdate,
    kBTUIStateHeroAtkSelected, ///< the player may aim
    kBTUIStateHeroUniqueSklEftWait,
    kBTUIStateHeroAttack,
    kBTUIStateHeroRoundOver,
    kBTUIStateRoundCal,
    kBTUIStateMonsterAtkReady,
    kBTUIStateMonsterAttack,
    kBTUIStateMonsterAtkOver,
    kBTUIStateBatchOver,
    kBTUIStateNextBatchWait, ///< somebody has fallen: the next wave comes with `PveBattle::CallNextBatchEvent`
    kBTUIStateFailure,       ///< the layer enters it by itself
    kBTUIStateVictory,
};

/// The rules ask for `Stand` and `Moving` only.
enum E_HeroUI_State : uint8_t {
    kHeroUIStateNone,
    kHeroUIStateWalkIn,
    kHeroUIStateWalk,
    kHeroUIStateStand,
    kHeroUIStateReady,
    kHeroUIStateByHit,
    kHeroUIStateAiming,
    kHeroUIStateAttack,
    kHeroUIStateMoving, ///< comes with every step: the view follows its hero
    kHeroUIStateFallen,
    kHeroUIStateVictory,
};

/// The rules ask for `HpAlter`, `DeadCheck` and `Attack` only.
enum E_MonsterUI_State : uint8_t {
    kMonsterUIStateNone,
    kMonsterUIStateShow,
    kMonsterUIStateStand,
    kMonsterUIStateByHit,
    kMonsterUIStateHpAlter,
    kMonsterUIStateDeadCheck,
    kMonsterUIStateDead,
    kMonsterUIStateAttack,
};

/// The particles round a hero whose buff takes effect.
enum E_Buff_Display : uint8_t { kBuffDisplayAttack = 1, kBuffDisplaySpeed };
/// The burst at a team-mate that gives something.
enum E_Buff_Release : uint8_t { kBuffReleaseSpeed = 1, kBuffReleaseAttack, kBuffReleaseHeal = 12 };
enum E_Prop_Hp_Mode : uint8_t { kPropHpSet, kPropHpDamage };
/// Whose skill it is. Its bullets vanish at the units of the other side.
enum E_Skill_Side : uint8_t { kSkillSideHero, kSkillSideMonster };

/// A hit that has been dealt, to be shown when the shot gets there.
struct T_UnitByHit {
    int damage = 0;     ///< the number to show: negative from traps, bombs and the fall of the last boss
    float wordSize = 1; ///< the attribute bonus; 0 for a random size
    T_Point hitPos;     ///< where it comes from
    bool onEdge = true; ///< show it where the unit's outline faces `hitPos`, not at `hitPos`
    uint8_t attribute = 0;
    uint8_t hitType = kHitOther;        ///< `E_Hit_Type`
    uint8_t skillType = kSkillTypeNone; ///< `E_Skill_Type`
    float delay = 0;                    ///< seconds
};

/// What the bullets and beams of a skill look like.
struct SkillLook {
    E_Skill_Side side = kSkillSideHero;
    uint16_t speed = 1; ///< points a second, never 0
    uint16_t width = 0; ///< the reach of a bullet, half the width of a beam
    uint8_t artLevel = 0;
    uint8_t attribute = 0; ///< may be 0
};

// The names of the arguments are the documentation of these empty operations.
#pragma GCC diagnostic push
#pragma GCC diagnostic ignored "-Wunused-parameter"

class HeroView {
public:
    virtual ~HeroView() = default;

    virtual void setState(E_HeroUI_State state) {}
    virtual void stopAction() {}
    virtual void resetZOrder() {}
    /// The hero's direction has changed.
    virtual void setAtkLaunchAngle() {}
    virtual void stopLaunghEffect() {}
    virtual void setHeroGhostVisible(bool visible) {}
    virtual void multipleAttacksAction() {}
    virtual void noticeByHit(const T_UnitByHit& hit) {}
    virtual void callFloatWord(int value, uint8_t attribute, float size) {}
    virtual void createBuffDisplay(E_Buff_Display kind) {}
    /// A position tip in font 40, centred on this view and at its scale, for 1 s.
    virtual void showTip(std::string_view text, float rise) {}
    virtual void revive() {}
};

class MonsterView {
public:
    virtual ~MonsterView() = default;

    virtual void setState(E_MonsterUI_State state) {}
    virtual void noticeByHit(const T_UnitByHit& hit) {}
    virtual void refreshRounds() {}
    /// `offset` counts from the monster's centre.
    virtual void setWeakEnabled(bool enabled, T_Point offset) {}
};

class PropView {
public:
    virtual ~PropView() = default;

    virtual void setHp(int value, E_Prop_Hp_Mode mode, T_Point hitPos) {}
    virtual void makeEffect(const Hero& hero) {}
    /// Only if the prop is of that `E_Prop_Type`.
    virtual void SetPropOpacity(uint8_t kind, uint8_t opacity) {}
};

/// The views of the props, by their object ids.
class PropViews {
public:
    virtual ~PropViews() = default;

    /// `prop.GetInfo()` is its row. A prop that a skill makes comes from `origin`. With `dropIn` the view starts 960
    /// points higher and sinks to its place in 1.6 s.
    virtual void createPropUI(const Prop& prop, T_Point origin, bool dropIn) {}
    /// Null if there is none.
    virtual PropView* getPropUI(uint32_t id) { return nullptr; }
    virtual void removePropUI(uint32_t id) {}
    virtual void clearWithCleanup(bool cleanup) {}
};

/// The head-up display.
class BattleMenuView {
public:
    virtual ~BattleMenuView() = default;

    virtual void setRound(uint32_t round) {}
    /// The countdown of that hero's unique skill has changed.
    virtual void refreshRound(uint8_t slot) {}
    virtual void setHeroHp(uint8_t slot, int hp) {}
    virtual void refreshHeroHp(uint8_t slot, int hp, int maxHp) {}
    virtual void setHeroDieBtnState(uint8_t slot, bool dead) {}
    virtual void setHeroReviveLbVisible(uint8_t slot) {}
    virtual void hideSoloHeroReviveLb(uint8_t slot) {}
};

/// The battle layer.
class BattleView : public Seam<BattleView> {
public:
    // Its parts, never null. An override may answer with its own classes.

    virtual HeroView* getHeroUI(uint8_t slot) { return silent<HeroView>(); }
    virtual MonsterView* getMonsterUI(uint8_t slot) { return silent<MonsterView>(); }
    virtual PropViews* getPropUIMg() { return silent<PropViews>(); }
    virtual BattleMenuView* getBattleMenu() { return silent<BattleMenuView>(); }

    // The course of the fight

    virtual void setState(E_BattleUI_State state) {}
    virtual void StartAutoBattle() {}
    virtual void setDoUniqueSkl(bool armed) {}
    virtual void callComMonstersFleeAct() {}
    virtual void setNextBatchBtnVisible(bool visible) {}
    /// The slow motion at the death of a boss, the only one there is.
    virtual void setUISlowTime(float seconds) {}

    // Numbers and tips

    virtual void showCombo(uint16_t combo) {}
    virtual void hideCombo() {}
    virtual void updateWorldBossHurt(int total) {}
    virtual void updateHeroHpUI(uint8_t slot) {}
    virtual void updateAllHeroHpUI() {}
    /// For heroes and monsters. `extra` is an `E_Buff_Type` to show beside those that the unit holds.
    virtual void updateHeroBuffStateUI(E_Object_Type side, uint8_t slot, uint8_t extra) {}
    /// Text 5001, as `showSkillTip` shows it.
    virtual void setHeroRestoreHpTip(uint8_t slot, int amount) {}
    /// A text in large letters at the upper right, in place of the last one.
    virtual void showSkillTip(uint16_t textId) {}
    /// Words that begin `rise` above a place in the field.
    virtual void showMonsterTip(std::string_view text, T_Point position, float rise) {}

    // Touches

    /// At z order 210.
    virtual void playHitWallEffect(T_Point position) {}
    virtual void callSpaceEft(T_Point position) {}
    virtual void playHitWeakEffect(T_Point position, float delay) {}
    virtual void playBuffReleaseEft(E_Buff_Release kind, T_Point position) {}
    /// The particle "BattleSkill/PropByHitPu_6.plist" at z order 207.
    virtual void playHealEffect(T_Point position) {}
    /// The fight stands still for 1200 ms, or until `PveBattle::SetHitWaitTime(0)`.
    virtual void callHeroHitConveyAct(const Hero& hero, T_Point from, T_Point entry, T_Point exit) {}

    // Skills

    virtual void playBombEffect(T_Point position, uint8_t attribute, int zOrder) {}
    /// At z order 206.
    virtual void playTrackEffect(const SkillLook& look, T_Point from, T_Point to) {}
    /// `interval` is the seconds from one bullet to the next.
    virtual void playSpreadEffect(const SkillLook& look, T_Point position, float interval) {}
    virtual void playShockWaveEffect(const SkillLook& look, T_Point position, std::span<const float> angles) {}
    /// `pattern` is row, column, cross or diagonal.
    virtual void playLaserEffect(const SkillLook& look, T_Point position, E_Skill_Type pattern, uint16_t length) {}
    virtual void playRayLaserEffect(const SkillLook& look, T_Point position, float angle, uint16_t length) {}
    virtual void callFriendSkillEft(uint8_t attribute) {}

    // Falling and reviving

    virtual void showHeroReviveBtn(uint8_t slot) {}
    virtual void hideHeroReviveBtn(uint8_t slot) {}
    /// From the common tip: the player has agreed to the offer.
    virtual void sendHeroReviveMsg() {}
    virtual void callHeroReviveSuccessClue(uint8_t slot, int price, bool forGold) {}
    virtual void removeHeroDieEft(uint8_t slot) {}
    virtual void playHeroReviveEft(T_Point position) {}

private:
    template <class Part>
    static Part* silent()
    {
        static Part nobody;
        return &nobody;
    }
};

#pragma GCC diagnostic pop
