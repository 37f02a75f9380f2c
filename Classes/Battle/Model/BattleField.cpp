/*
 * Answers who lives, how healthy the team is, and which unit is nearest, farthest or in the way. A
 * question usually collects pointers from the slots, in slot order, into a fixed-size list, and a
 * template shared by heroes and monsters then sorts it, picks from it or sums it up. The units
 * live in the field itself, so the lists only point at them. Heroes are reached through `m_Heros`,
 * which points into `m_Team` except where the aid hero stands in.
 */
#include "BattleField.h"

#include "BattleRules.h"

#include <algorithm>
#include <utility>

namespace {

// Objects can't be copied, so each element is built in place. `Slots` only repeats the expression
// once per slot.
template <class Unit, size_t... Slots>
std::array<Unit, sizeof...(Slots)> makeUnits(PveBattle& battle, std::index_sequence<Slots...>)
{
    return {(void(Slots), Unit(battle))...};
}

/// This very sort decides between units at the same distance, and not as a stable one would. Another would change
/// who is hit.
template <class Unit, size_t Capacity>
FixedList<Unit*, Capacity> exchangeSort(FixedList<Unit*, Capacity> units, T_Point p)
{
    // Kept in step with `units` by the double swap below. Only the first `units.size()` entries
    // are ever filled or read.
    std::array<float, Capacity> distances;
    for (size_t i = 0; i < units.size(); ++i)
        distances[i] = GetDistance(p, units[i]->GetPosition());

    for (size_t i = 0; i < units.size(); ++i) {
        for (size_t j = i + 1; j < units.size(); ++j) {
            // Equal distances don't swap, yet a nearer third unit can turn them round: A at 5, B
            // at 5 and C at 3 come out as C, B, A.
            if (distances[i] > distances[j]) {
                std::swap(distances[i], distances[j]);
                std::swap(units[i], units[j]);
            }
        }
    }
    return units;
}

template <class Unit, size_t Capacity>
Unit* pickByDistance(const FixedList<Unit*, Capacity>& units, T_Point p, E_Distance_Mode mode, uint8_t skipSlot)
{
    Unit* best = nullptr;
    float bestDistance = 0;
    for (Unit* unit : units) {
        const float distance = GetDistance(p, unit->GetPosition());
        // The strict comparisons keep the earlier of two equals. While `best` is null any distance
        // will do, so the result stays null only if the list is empty or holds nobody but the
        // skipped slot.
        const bool better = !best || (mode == kFarthest ? distance > bestDistance : distance < bestDistance);
        if (better && unit->GetIdx() != skipSlot) {
            best = unit;
            bestDistance = distance;
        }
    }
    return best;
}

// The remainder picks the place: seed 7 among 3 units gives index 1. The check for an empty list
// also prevents a division by zero.
template <class Unit, size_t Capacity>
Unit* countOut(const FixedList<Unit*, Capacity>& units, uint32_t seed)
{
    return units.empty() ? nullptr : units[seed % units.size()];
}

// Expects `units` nearest first, since the first match is the answer. A unit must both touch the
// bullet's square now and lie beside the part of the path that counts. The test for the dead
// matters for heroes, whose sorted list includes them.
template <class Unit, size_t Capacity>
Unit* firstOnPath(const FixedList<Unit*, Capacity>& units, T_Point p, const T_Line& path, float radius)
{
    for (Unit* unit : units) {
        if (!unit->IsDead() && unit->IsCollision(p, radius) &&
            IsCollisionByCircleAndRect(unit->GetPosition(), unit->GetCollisionR(), path, radius))
            return unit;
    }
    return nullptr;
}

// Adds up in 64 bits, so that large values can't overflow before the total is cut to what an `int`
// holds.
template <class Heroes>
int sumOver(const Heroes& heroes, int (Creature::*value)() const)
{
    int64_t sum = 0;
    for (const Hero* hero : heroes)
        sum += (hero->*value)();
    return SaturateToInt(sum);
}

template <class Unit>
Object* findById(std::span<Unit> units, uint32_t id)
{
    const auto found = std::find_if(units.begin(), units.end(), [id](const Unit& unit) { return unit.GetID() == id; });
    return found == units.end() ? nullptr : &*found;
}

} // namespace

BattleField::BattleField(PveBattle& battle)
    : m_Team(makeUnits<Hero>(battle, std::make_index_sequence<kHeroSlots>())), m_AidHero(battle),
      m_Monsters(makeUnits<Monster>(battle, std::make_index_sequence<kMonsterSlots>())),
      m_Props(makeUnits<Prop>(battle, std::make_index_sequence<kPropSlots>()))
{
    for (uint8_t slot = 0; slot < kHeroSlots; ++slot)
        m_Heros[slot] = &m_Team[slot];
}

// Walks `m_Heros`, so the aid hero is counted instead of the hero it stands in for.
HeroList BattleField::GetLivingHeroes() const
{
    HeroList living;
    for (Hero* hero : m_Heros) {
        if (!hero->IsDead())
            living.push_back(hero);
    }
    return living;
}

MonsterList BattleField::GetLivingMonsters()
{
    MonsterList living;
    for (Monster& monster : GetMonsters()) {
        if (!monster.IsDead())
            living.push_back(&monster);
    }
    return living;
}

uint8_t BattleField::GetLiveHeroNum() const
{
    return static_cast<uint8_t>(GetLivingHeroes().size());
}

uint8_t BattleField::GetLiveMonsterNum() const
{
    // `GetMonsters` isn't const, so the slots in use are marked off by hand here.
    const auto hasHealth = [](const Monster& monster) { return monster.GetHp() > 0; };
    return static_cast<uint8_t>(std::count_if(m_Monsters.begin(), m_Monsters.begin() + m_MonsterMax, hasHealth));
}

Object* BattleField::GetDungeonObject(uint8_t type, uint32_t id)
{
    switch (type) {
    // Searches the team itself and not `m_Heros`: a hero is found even while the aid hero holds
    // its slot, and the aid hero is not found here.
    case kObjectHero: return findById<Hero>(m_Team, id);
    case kObjectMonster: return findById(GetMonsters(), id);
    case kObjectProp: return findById(GetProps(), id);
    default: return nullptr;
    }
}

int BattleField::GetHp() const
{
    return sumOver(m_Heros, &Creature::GetHp);
}

int BattleField::GetMaxHp() const
{
    return sumOver(GetLivingHeroes(), &Creature::GetMaxHp);
}

int BattleField::GetRealMaxHp() const
{
    return sumOver(m_Heros, &Creature::GetMaxHp);
}

// Measures against the living only. With one hero at 50 of 100 and a fallen one at 0 of 100 this
// gives 50, while `GetRealHpPercent` gives 25.
float BattleField::GetHpPercent() const
{
    return GetPercent(GetHp(), GetMaxHp());
}

float BattleField::GetRealHpPercent() const
{
    return GetPercent(GetHp(), GetRealMaxHp());
}

Monster* BattleField::GetMonsterByDis(T_Point p, E_Distance_Mode mode)
{
    return pickByDistance(GetLivingMonsters(), p, mode, kNoSlot);
}

Hero* BattleField::GetHeroByDis(T_Point p, E_Distance_Mode mode, uint8_t skipSlot) const
{
    return pickByDistance(GetLivingHeroes(), p, mode, skipSlot);
}

// Counts among those with health, so a dying monster can't be drawn here, though `GetMonsterByDis`
// may still choose it.
Monster* BattleField::GetRandMonster(uint32_t seed)
{
    MonsterList healthy;
    for (Monster& monster : GetMonsters()) {
        if (monster.GetHp() > 0)
            healthy.push_back(&monster);
    }
    return countOut(healthy, seed);
}

Hero* BattleField::GetRandHero(uint32_t seed) const
{
    return countOut(GetLivingHeroes(), seed);
}

Monster* BattleField::IsMonsterLineCollision(T_Point p, const T_Line& path, uint16_t radius)
{
    return firstOnPath(SortMonstersByMinDis(p), p, path, radius);
}

Hero* BattleField::IsHeroLineCollision(T_Point p, const T_Line& path, uint16_t radius) const
{
    return firstOnPath(SortHerosByMinDis(p), p, path, radius);
}

HeroList BattleField::SortHerosByMinDis(T_Point p) const
{
    HeroList heroes;
    for (Hero* hero : m_Heros)
        heroes.push_back(hero);
    return exchangeSort(heroes, p);
}

MonsterList BattleField::SortMonstersByMinDis(T_Point p)
{
    return exchangeSort(GetLivingMonsters(), p);
}

// `some` must be a subset of the objects in the way, because anything else is dropped. If A and B
// are wanted at distance 5 and an unwanted C stands at 3, the result is B, A; sorting the two
// alone would give A, B.
void BattleField::_sortAmongAllObjects(ObjectList& some, T_Point p)
{
    // The others have a say too: they are what the sort exchanges with.
    const ObjectList wanted = some;
    some.clear();
    for (Object* object : exchangeSort(_objectsInTheWay([](const Object&) { return true; }), p)) {
        if (std::find(wanted.begin(), wanted.end(), object) != wanted.end())
            some.push_back(object);
    }
}

// The slot's own hero stays untouched in `m_Team`, which is what lets `_restoreOwnHero` bring it
// back. That method frees the first slot it finds, so the aid hero should hold one slot at a time.
void BattleField::_sendAidHero(uint8_t slot)
{
    m_AidHero.StandInFor(m_Team[slot]);
    m_Heros[slot] = &m_AidHero;
}

Hero* BattleField::_restoreOwnHero()
{
    for (uint8_t slot = 0; slot < kHeroSlots; ++slot) {
        if (m_Heros[slot] == &m_AidHero)
            return m_Heros[slot] = &m_Team[slot];
    }
    return nullptr;
}
