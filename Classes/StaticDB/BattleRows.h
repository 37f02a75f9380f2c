#pragma once

#include <cstdint>
#include <utility>
#include <vector>

struct T_MonsterSkillInfo {
    uint16_t SkillID = 0;
    uint32_t Attack = 0;
    uint16_t PropX = 0; ///< where the skill's prop appears, if it makes one
    uint16_t PropY = 0;
};

/// An item that a monster may drop. The two values are the server's business.
struct T_ItemDrop {
    uint16_t ItemID = 0;
    uint16_t Value2 = 0;
    uint32_t Value3 = 0;
};

/// A prop that belongs to a monster or to another prop, with its place on the field.
struct T_DropPropInfo {
    uint16_t PropID = 0;
    uint16_t X = 0;
    uint16_t Y = 0;
};

/// A kind of monster (monster.tsv).
struct T_MonsterInfo {
    uint16_t ID = 0;
    uint16_t DisplayID = 0; ///< the number of its pictures
    uint8_t Quality = 0;    ///< 1 common, 2 elite, 3 boss
    uint8_t Race = 0;
    uint8_t Attribute = 0;
    uint32_t Hp = 0;
    std::vector<T_MonsterSkillInfo> Skills;
    std::vector<T_ItemDrop> ItemDrops;
    std::vector<std::pair<uint16_t, uint16_t>> HeroDrops; ///< a hero's id, and a value for the server
    std::vector<T_DropPropInfo> DropProps;
    uint16_t OjRadius = 0;
    float Scale = 1;
    uint16_t CenterY = 0; ///< how high in its picture the shadow lies
    std::vector<uint16_t> TalentIDs;
    std::vector<T_DropPropInfo> DropProps2;
    uint16_t ShowTalkID = 0;       ///< what it says on entering; 0 for nothing
    std::vector<uint16_t> TalkIDs; ///< what it says now and then
};

/// A unique skill, a friend skill or a monster's skill (skill.tsv).
struct T_SkillInfo {
    uint16_t ID = 0;
    uint16_t NameID = 0;
    uint8_t Round = 0; ///< rounds between two uses
    uint16_t ResumeID = 0;
    uint8_t Type = 0;         ///< the shape of the attack; for unique types 13 and 14 the buff
    uint16_t Range = 0;       ///< half the size of a blast, half the width of a line
    uint8_t Times = 0;        ///< strikes of one use
    uint8_t EffectType = 0;   ///< which pictures it is drawn with
    uint8_t AtkAttribute = 0; ///< 0 for the caster's own
    uint16_t Width = 0;       ///< despite its name the speed of shots and beams, in points a second
    uint16_t Interval = 0;    ///< milliseconds between two strikes
    uint16_t Count = 0;       ///< rays, or the time between them; with a launch effect 1 keeps the hero in place
    uint8_t UniqueType = 0;
    uint8_t LaunchTarget = 0; ///< whom the effect reaches at the launch: 0 nobody, 1 one, 2 all
    uint8_t LaunchRound = 0;
    uint8_t HitEffect = 0; ///< the effect reaches everybody whom the hero touches
    uint8_t HitRound = 0;
    uint16_t EffectParam1 = 0;
    uint16_t EffectParam2 = 0;
    uint16_t PropID = 0; ///< the prop that a monster makes with it; 0 for none
};

/// A gift of a hero or monster that acts by itself (talent.tsv).
struct T_TalentInfo {
    uint16_t ID = 0;
    uint16_t NameID = 0;
    uint16_t ResumeID = 0;
    uint8_t TriggerType = 0; ///< 1 set-up, 2 first wave, 3 later waves, 4 round `TriggerParam`, 5 own death
    uint8_t TriggerParam = 0;
    uint8_t EffectType = 0;
    uint8_t EffectParam = 0; ///< a buff, race or attribute (255 for every attribute)
    uint8_t Round = 0;
    uint16_t Value1 = 0;
    uint16_t Value2 = 0;
};

/// A kind of trap, pad or object on the field (prop.tsv). What `Spe` and the parameters mean depends on `Type`.
struct T_PropInfo {
    /// Stands in place of a number of rounds for a prop that doesn't come by itself.
    static constexpr uint16_t kOnDemand = 10000;

    /// It appears when its master dies.
    bool IsObjectDie() const { return AppearInterval == kOnDemand; }
    /// It appears when a monster uses a skill.
    bool IsSkillCreate() const { return AppearRound == kOnDemand; }

    uint16_t ID = 0;
    uint8_t Style = 0;
    uint16_t Scale = 0; ///< per cent
    uint8_t Type = 0;
    uint8_t Spe = 0;
    uint8_t Round = 0; ///< the rounds of a pad's buff; half the size of a bomb's blast
    uint16_t Param1 = 0;
    uint16_t Param2 = 0;
    uint16_t OjRadius = 0;
    uint16_t AppearRound = 0;
    uint16_t AppearInterval = 0; ///< 0 for once
    uint16_t ExistRound = 0;     ///< 0 for ever
    uint32_t Hp = 0;             ///< 0 if it can't be damaged
    uint8_t FixedDamage = 0;     ///< every hit takes one point
    uint8_t IsBlock = 0;
    uint8_t IsOnce = 0;
    std::vector<T_DropPropInfo> DropProps; ///< made when it dies
    uint16_t Width = 0;                    ///< half its width
    uint16_t Height = 0;                   ///< half its height
    uint8_t TalentType = 0;                ///< the category by which talents name it
    uint16_t TalkID = 0;
};

/// A place on a monster's outline: one of its four sides, and tenths along it.
struct T_WeakShowPos {
    uint8_t Edge = 0;
    uint8_t Offset = 0;
};

/// The places at which a weak point shows one after the other (weak_show.tsv). Plans count from 0.
struct T_WeakInfo {
    uint8_t ID = 0;
    std::vector<T_WeakShowPos> Positions;
};
