#pragma once

// The numbers by which tables, messages, rules and views name the things of a fight.

#include <cstdint>

constexpr uint8_t kHeroSlots = 4;
constexpr uint8_t kMonsterSlots = 8;
constexpr uint8_t kPropSlots = 8;
constexpr uint8_t kMonsterSkillSlots = 5;
constexpr uint8_t kMaxBatches = 6; ///< a batch is a wave of monsters
constexpr uint8_t kAttributeCount = 5;
/// In place of a slot: no attacker yet, no aid hero, nobody to skip.
constexpr uint8_t kNoSlot = 255;
/// The length of one step of a fight, in milliseconds.
constexpr int kBattleStepMs = 25;

enum E_PveBattle_State : uint8_t {
    kPveStateNone, ///< before the first fight
    kPveStateInitData,
    kPveStateBatchUpdate,          ///< a wave arrives
    kPveStateInitRoundUpdate,      ///< the wave is ready
    kPveStateHeroAtkChange,        ///< the next hero is chosen
    kPveStateHeroAtkReady,         ///< waits for the launch
    kPveStateHeroUniqueSklEftWait, ///< the cut-in of a unique skill or of the aid hero
    kPveStateHeroAttack,
    kPveStateHeroRoundOver,
    kPveStateRoundCalt,
    kPveStateMonsterAtkReady,
    kPveStateMonsterAttack,
    kPveStateMonsterAtkOver,
    kPveStateBatchOver,
    kPveStateFailure,
    kPveStateVictory,
    kPveStateSendOverMsgToSrv,
};

/// The kinds of object, also in messages.
enum E_Object_Type : uint8_t { kObjectHero = 2, kObjectMonster = 3, kObjectProp = 6 };

enum E_Monster_Quality : uint8_t { kMonsterCommon = 1, kMonsterElite, kMonsterBoss };

/// What a hit comes from. The first four are the attack types of heroes (`T_HeroInfo::AtkType`).
enum E_Hit_Type : uint8_t {
    kHitOther,         ///< on screen a skill; in the rules a monster's skill or a trap
    kHitThrough,       ///< passes through units
    kHitRebound,       ///< rebounds from units
    kHitThroughSpace,  ///< passes through units and walls
    kHitReboundSpace,  ///< rebounds from units, passes through walls
    kHitWeakPoint,     ///< on screen: only the weak point was grazed
    kHitHeroSkill = 5, ///< in the rules: a hero's skill
};

/// The shape of a skill (`T_SkillInfo::Type`).
enum E_Skill_Type : uint8_t {
    kSkillTypeNone,
    kSkillTypeBomb, ///< also sets off the friend skills of team-mates in the blast
    kSkillTypeTrack,
    kSkillTypeSpread,
    kSkillTypeShockWave,
    kSkillTypeRayLaser,
    kSkillTypeLaserRow,
    kSkillTypeLaserColumn,
    kSkillTypeLaserCross,
    kSkillTypeLaserDiagonal,
    kSkillTypeBombSolo,
    kSkillTypeBuff,
    kSkillTypeHeal,
    kSkillTypeRoundSub,
    kSkillTypeAllMonsters, ///< a monster's strikes all heroes
    kSkillTypeReboundLaser,
};

/// What a unique skill does (`T_SkillInfo::UniqueType`).
enum E_Unique_Type : uint8_t {
    kUniqueNone,
    kUniqueFireOnTouch,    ///< fires its shots at each team-mate that it touches
    kUniqueFireInPlace,    ///< fires its shots instead of moving
    kUniqueMultipleAttack, ///< stops at the first monster and strikes it several times
    kUniqueSpeedUp,
    kUniqueAttackUp,
    kUniqueSpeedAttackUp,
    kUniqueWeakUp,
    kUniqueByHitDown,
    kUniqueHeal,
    kUniqueDelayMonsters,
    kUniqueLaunchMates, ///< launches the team-mates that it touches
    kUniqueWeakenMonsters,
    kUniqueBuffHeroes,   ///< with the buff that stands in `Type`
    kUniqueBuffMonsters, ///< likewise
};

/// Whom a unique skill's effect reaches at the launch (`T_SkillInfo::LaunchTarget`).
enum E_Launch_Target : uint8_t { kLaunchTargetNone, kLaunchTargetOne, kLaunchTargetAll };

enum E_Buff_Type : uint8_t {
    kBuffNone,
    kBuffSpeedUp,
    kBuffAttackUp,
    kBuffWeakUp,    ///< more damage on weak points
    kBuffByHitDown, ///< takes less damage
    kBuffAttackDown,
    kBuffByHitUp,
    kBuffNoDamage,
    kBuffSpeedAttackUp = 21,
};

/// The kind of a prop (`T_PropInfo::Type`).
enum E_Prop_Type : uint8_t {
    kPropNone,
    kPropWallTrap, ///< its x names a wall (`E_Wall`), its y where along that wall it starts
    kPropFloorTrap,
    kPropObstacle,
    kPropBrake,
    kPropFriendSkill,
    kPropHeal,
    kPropTeleport,
    kPropBuff,
    kPropRedirect,
    kPropBomb,
};

enum E_Wall : uint8_t { kWallTop = 1, kWallBottom, kWallLeft, kWallRight };
/// As the start of a wall trap: it covers its whole wall.
constexpr uint16_t kWholeWall = 10000;

/// When a talent acts (`T_TalentInfo::TriggerType`).
enum E_Talent_Trigger : uint8_t {
    kTalentOnSetUp = 1,
    kTalentOnFirstBatch,
    kTalentOnLaterBatch,
    kTalentOnRound,
    kTalentOnDeath,
};

/// What a talent does (`T_TalentInfo::EffectType`).
enum E_Talent_Effect : uint8_t {
    kTalentAttributeAttack = 1,
    kTalentAttributeDefence,
    kTalentRaceAttack,
    kTalentRaceDefence,
    kTalentBuffHeroes = 100,
    kTalentBuffSelf,
    kTalentBuffMonsters = 103,
    kTalentHastenHeroes = 110,
    kTalentHastenSelf,
    kTalentDelayMonsters = 113,
    kTalentHealHeroes = 120,
    kTalentHealSelf,
    kTalentIgnoreProps = 130,
    kTalentPropAttack,
    kTalentResistThrough = 200,
    kTalentResistRebound,
    kTalentResistSkills,
};

/// As a talent's parameter: every attribute, or every category of prop.
constexpr uint8_t kTalentForAll = 255;

/// Which unit a search by distance wants.
enum E_Distance_Mode : uint8_t { kFarthest = 1, kNearest };

/// The stage of the tutorial in which the unique skill is always ready.
constexpr uint16_t kUniqueSkillLessonStage = 4;
