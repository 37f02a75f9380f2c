#pragma once

#include "Creature.h"
#include "battle_view.h"

#include <initializer_list>
#include <optional>

/// One shot of a skill: finds who is in its shape, deals all damage at once, has the screen show it with the delays
/// of its flight, and holds the round until that is over. Heroes and monsters shoot alike but for what they override.
class SkillShot {
public:
    void fire();

protected:
    using Targets = FixedList<Creature*, kMonsterSlots>;

    /// `number` counts the shots of one use from 0.
    SkillShot(Creature& caster, const T_SkillInfo& skill, SkillBurst& burst, int attack, uint8_t number);
    ~SkillShot() = default;

    // The other side. Lists may hold the dead.

    virtual Targets _targets() const = 0;
    virtual Targets _targetsNearestFirst() const = 0;
    virtual Creature* _nearestTarget() const = 0;
    virtual Creature* _randomTarget(uint32_t seed) const = 0;

    /// Where blasts and laser lines start.
    virtual T_Point _muzzle(ShotOffset) const { return m_Origin; }
    /// Where a homing shot lands.
    virtual T_Point _trackImpact(const Creature& target, uint32_t /*seed*/) const { return target.GetPosition(); }
    /// None if there is nobody to aim at.
    virtual std::optional<T_Point> _rayDirection() const = 0;
    virtual void _afterBlast() {}
    /// Comes before the target's defences, and answers the damage that goes on to them.
    virtual int _onHit(Creature& /*target*/, int damage, bool /*weak*/, float /*delay*/) { return damage; }
    virtual void _dealDamage(Creature& target, int damage) = 0;

    /// A number that both ends of the connection could work out, for what looks random.
    uint32_t _seed() const;
    std::optional<T_Point> _directionTo(const Creature* target) const;

    template <class List>
    static Targets _asTargets(const List& units)
    {
        Targets targets;
        for (Creature* unit : units)
            targets.push_back(unit);
        return targets;
    }

    PveBattle& m_Battle;
    const T_SkillInfo& m_Skill;
    const T_Point m_Origin;
    const uint8_t m_Number;

private:
    void _blast();
    void _track();
    void _spread();
    void _shockWave();
    void _rayLaser();
    void _lineLaser(ShotOffset offset, std::initializer_list<float> angles);
    void _strikeAll();
    void _reboundLaser();

    void _bullet(const Targets& nearestFirst, float angle, float startDelay);
    void _beam(T_Point start, float angle, uint16_t length);
    bool _reaches(const T_Line& line, const Creature& target) const;
    bool _rayMeetsWeakPoint(const T_Ray& ray, const Creature& target, float scale) const;
    void _strikeOnLine(Creature& target, bool weak, float startDelay);
    /// `hit` says how it is shown; damage, bonus and attribute are filled in.
    void _strike(Creature& target, bool weak, T_UnitByHit hit);
    void _holdRound(int ms) const;
    bool _isHeros() const { return m_Look.side == kSkillSideHero; }

    Creature& m_Caster;
    SkillBurst& m_Burst;
    const int m_Attack;
    const SkillLook m_Look;
};
