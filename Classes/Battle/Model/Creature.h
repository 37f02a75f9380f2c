#pragma once

#include "BattleObject.h"
#include "DamageModifiers.h"

#include <set>
#include <span>
#include <string_view>
#include <vector>

struct T_SkillInfo;
struct T_UnitByHit;

struct T_RoundBuff {
    uint8_t Type = kBuffNone; ///< `E_Buff_Type`
    int Param1 = 0;           ///< per cent
    int Param2 = 0;
    uint8_t Round = 0; ///< the rounds that it still lasts
};

/// Buffs on the damage taken hold from the end of one round to the end of the next, the others for an attack.
enum class BuffPhase { Attack, Defence };

/// The shots of one use of a skill that are still to come.
struct SkillBurst {
    uint8_t shotsLeft = 0;
    int waitMs = 0;
    T_Point laserStart; ///< of the next beam of a rebound laser
    T_Point laserDirection;

    /// Lets time pass. True if a shot is due.
    bool advance(int ms) { return shotsLeft > 0 && (waitMs -= ms) <= 0; }
    /// The shot that was due has been fired.
    void countShot(const T_SkillInfo& skill);
};

/// The changes of health that a creature has caused since its last report, by the slots of those who had them.
struct HpAlters {
    std::array<int, kHeroSlots> heroes = {};
    std::array<int, kMonsterSlots> monsters = {};
    std::array<int, kPropSlots> props = {};
};

/// A hero or a monster.
class Creature : public Object {
public:
    uint8_t GetLvl() const { return m_Lvl; }
    /// A hero's stars, a monster's `E_Monster_Quality`.
    uint8_t GetQuality() const { return m_Quality; }
    /// 1 to 5, or 0 for none.
    uint8_t GetAttribute() const { return m_Attribute; }
    uint8_t GetRace() const { return m_Race; }

    // Health

    int GetHp() const { return m_Hp; }
    int GetMaxHp() const { return m_MaxHp; }
    float GetHpPercent() const;
    virtual bool IsDead() const = 0;
    /// Neither kills nor revives; for the set-up.
    void SetHp(int hp, int maxHp);
    /// Answers the change that took effect. The creature dies when it reaches 0.
    int AlterHp(int change);
    /// Has its view show a hit.
    virtual void NoticeByHit(const T_UnitByHit& hit) const = 0;

    // Damage

    /// The factor of its talents on what it deals to `target`.
    float GetAtkUpParam(const Creature& target) const;
    /// The factor on what it takes from an attack of that `E_Hit_Type`, attribute and race.
    virtual float GetByHitParam(uint8_t hitType, uint8_t attribute, uint8_t race) const;

    // Buffs

    /// A buff of 0 rounds is not kept. With `applyNow` an attack buff also holds for the attack under way.
    void InsertBuffEffect(const T_RoundBuff& buff, bool applyNow);
    /// Counts a round off the buffs of that phase.
    void CaltBuffRound(BuffPhase phase);
    void ClearRoundBuffs() { m_RoundBuffs.clear(); }
    std::span<const T_RoundBuff> GetBuffs() const { return m_RoundBuffs; }
    /// The `E_Buff_Type`s whose icons it shows, with `extra` among them.
    void GetBuffStates(std::set<uint8_t>& states, uint8_t extra) const;
    void RefreshBuffIcons(uint8_t extra = kBuffNone) const;

    // The report to the server

    /// Notes that it has changed the health of `target`.
    void RecordHpAlter(const Object& target, int change);
    /// Reports what it has noted, if anything, and forgets it.
    void SendSrvRoundMsg();

protected:
    Creature(PveBattle& battle, E_Object_Type type);
    ~Creature() = default;

    /// Makes it a new creature, without buffs and notes.
    void _setKind(uint8_t level, uint8_t quality, uint8_t attribute, uint8_t race, std::span<const uint16_t> talentIds);
    /// The attack, with what buffs add to it and take from it.
    int _buffedAttack(int attack, float upFactor) const;
    void _resetAttackModifiers();
    void _resetDefenceModifiers();
    /// Lets the buffs of that phase take effect again.
    void _noticeBuffEffect(BuffPhase phase);
    /// Lets the defence buffs hold for another round.
    void _renewDefence();

    virtual void _dead() = 0;
    virtual void _addBuffEffect(const T_RoundBuff& buff);
    virtual void _showUIBuffTip(uint8_t type) const = 0;
    /// What floats up from a creature that gets that buff; empty for an unknown one.
    static std::string_view _buffWord(uint8_t type);

    int m_Hp = 0;
    int m_MaxHp = 0;
    PercentUp m_AttackUp;
    TalentModifiers m_Talents;

private:
    uint8_t m_Lvl = 1;
    uint8_t m_Quality = 0;
    uint8_t m_Attribute = 0;
    uint8_t m_Race = 0;
    PercentDown m_AttackDown;
    PercentUp m_ByHitUp;
    PercentDown m_ByHitDown;
    std::vector<T_RoundBuff> m_RoundBuffs;
    HpAlters m_HpAlters;
};
