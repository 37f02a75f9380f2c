#pragma once

#include "Hero.h"
#include "Monster.h"
#include "Prop.h"

using HeroList = FixedList<Hero*, kHeroSlots>;
using MonsterList = FixedList<Monster*, kMonsterSlots>;
using ObjectList = FixedList<Object*, kMonsterSlots + kPropSlots>;

/// The units of a fight, and questions about them. No question changes anything.
class BattleField {
public:
    // Slots always hold a unit. Monsters and props beyond those in use are left over from earlier waves.

    /// During an aid launch the attacker's slot holds the aid hero.
    Hero* GetHero(uint8_t slot) const { return m_Heros[slot]; }
    Hero* GetAidHero() { return &m_AidHero; }
    Monster* GetMonster(uint8_t slot) { return &m_Monsters[slot]; }
    Prop* GetDungeonProp(uint8_t slot) { return &m_Props[slot]; }
    uint8_t GetMonsterMax() const { return m_MonsterMax; }

    const std::array<Hero*, kHeroSlots>& GetHeroes() const { return m_Heros; }
    std::span<Monster> GetMonsters() { return {m_Monsters.data(), m_MonsterMax}; }
    std::span<Prop> GetProps() { return {m_Props.data(), m_PropMax}; }
    HeroList GetLivingHeroes() const;
    /// Those that aren't dead, so the dying too.
    MonsterList GetLivingMonsters();
    uint8_t GetLiveHeroNum() const;
    /// Those that have health, so not the dying.
    uint8_t GetLiveMonsterNum() const;
    /// The unit of that `E_Object_Type` and id, or null.
    Object* GetDungeonObject(uint8_t type, uint32_t id);

    // The health of the team

    int GetHp() const;
    /// Of the living.
    int GetMaxHp() const;
    /// Of the fallen too.
    int GetRealMaxHp() const;
    float GetHpPercent() const;
    float GetRealHpPercent() const;

    // Targets; null if nobody lives. Of two at the same distance the lower slot wins.

    Monster* GetMonsterByDis(T_Point p, E_Distance_Mode mode);
    Hero* GetHeroByDis(T_Point p, E_Distance_Mode mode, uint8_t skipSlot = kNoSlot) const;
    /// The living one that `seed` counts out.
    Monster* GetRandMonster(uint32_t seed);
    Hero* GetRandHero(uint32_t seed) const;
    /// The nearest that a bullet of that radius, at `p` on its `path`, touches.
    Monster* IsMonsterLineCollision(T_Point p, const T_Line& path, uint16_t radius);
    Hero* IsHeroLineCollision(T_Point p, const T_Line& path, uint16_t radius) const;

    // Nearest first

    /// The dead too.
    HeroList SortHerosByMinDis(T_Point p) const;
    MonsterList SortMonstersByMinDis(T_Point p);
    /// Of the living monsters and the props in the way, those that `wanted` answers true for.
    template <class Test>
    ObjectList SortObjectsByMinDis(T_Point p, Test wanted);

protected:
    explicit BattleField(PveBattle& battle);

    /// Has the aid hero stand in for the hero of that slot.
    void _sendAidHero(uint8_t slot);
    /// Gives the slot back to its own hero, and answers that hero; null if the aid hero isn't out.
    Hero* _restoreOwnHero();

    uint8_t m_MonsterMax = 0;
    uint8_t m_PropMax = 0;

private:
    template <class Test>
    ObjectList _objectsInTheWay(Test wanted);
    /// Puts `some` into the order in which they stand among all objects in the way.
    void _sortAmongAllObjects(ObjectList& some, T_Point p);

    std::array<Hero, kHeroSlots> m_Team;
    Hero m_AidHero;
    std::array<Hero*, kHeroSlots> m_Heros;
    std::array<Monster, kMonsterSlots> m_Monsters;
    std::array<Prop, kPropSlots> m_Props;
};

template <class Test>
ObjectList BattleField::_objectsInTheWay(Test wanted)
{
    ObjectList objects;
    for (Monster& monster : GetMonsters()) {
        if (wanted(monster) && !monster.IsDead())
            objects.push_back(&monster);
    }
    for (Prop& prop : GetProps()) {
        if (prop.IsInTheWay() && wanted(prop))
            objects.push_back(&prop);
    }
    return objects;
}

template <class Test>
ObjectList BattleField::SortObjectsByMinDis(T_Point p, Test wanted)
{
    // A moving hero asks twice for every 30 points, and seldom touches two things at once.
    ObjectList objects = _objectsInTheWay(wanted);
    if (objects.size() > 1)
        _sortAmongAllObjects(objects, p);
    return objects;
}
