/*
 * Estimates the strength of heroes and teams from the rows the server sends.
 */
#include "PlayerPower.h"

#include "StaticDB.h"

#include <cmath>

namespace {

constexpr float kGainPerStar = 1.1f;

// For hp 1000, attack 500 of type 1, speed 500 and level 50, the base is 2100 and the level adds
// 2000; a fifth is 820, and two stars raise it to about 992.
double arenaPowerOf(const T_HeroInfo& kind, uint8_t level)
{
    const int attackWeight = kind.AtkType == 1 ? 2 : kind.AtkType == 2 ? 1 : 0;
    const int base = kind.Hp + kind.Attack * attackWeight + kind.Speed / 5;
    const float value = (static_cast<float>(base) + (level * 0.02f + 1) * 1000) / 5;
    return value * std::pow(double{kGainPerStar}, kind.Star);
}

} // namespace

uint32_t powerOf(const CStaticDB& tables, const MSG_HERO_DB& hero)
{
    return tables.getHeroFighter(hero.baseId, hero.level, hero.advance, hero.fosterHp, hero.fosterAttack,
                                 hero.fosterSpeed, 0, 0, 0);
}

uint32_t arenaPower(const CStaticDB& tables, const TeamRows& team)
{
    uint32_t power = 0;
    // Empty places and unknown kinds add nothing; the fraction is dropped after each hero.
    for (const MSG_HERO_DB& hero : team)
        if (const T_HeroInfo* kind = hero.baseId != 0 ? tables.getHeroInfo(hero.baseId) : nullptr)
            power = static_cast<uint32_t>(power + arenaPowerOf(*kind, hero.level));
    return power;
}
