#pragma once

// What heroes can be sorted by.

#include <cstdint>
#include <span>
#include <string>

/// The first nine put the strongest first, the others are the same measures in reverse.
enum E_HeroSortKey : uint8_t {
    kHeroSortLevel,
    kHeroSortFighter,
    kHeroSortStar,
    kHeroSortHp,
    kHeroSortAttack,
    kHeroSortSpeed,
    kHeroSortAttribute,
    kHeroSortSkill,
    kHeroSortExp,
    kHeroSortLevelAsc,
    kHeroSortFighterAsc,
    kHeroSortStarAsc,
    kHeroSortHpAsc,
    kHeroSortAttackAsc,
    kHeroSortSpeedAsc,
    kHeroSortAttributeAsc,
    kHeroSortSkillAsc,
    kHeroSortExpAsc,
};

/// The key of the same measure that puts the strongest first, and the one that puts them last.
constexpr E_HeroSortKey strongestFirst(E_HeroSortKey key)
{
    return static_cast<E_HeroSortKey>(key % kHeroSortLevelAsc);
}

constexpr E_HeroSortKey weakestFirst(E_HeroSortKey key)
{
    return static_cast<E_HeroSortKey>(strongestFirst(key) + int{kHeroSortLevelAsc});
}

const std::string& sortKeyName(E_HeroSortKey key);
/// What a hero's cell shows of the measure; nothing if it can be seen there anyway.
std::string sortValueText(uint32_t hero, E_HeroSortKey key);

/// Sorts owned heroes of known kinds. Among equals the later one comes first.
void sortHeroes(std::span<uint32_t> heroes, E_HeroSortKey key);
