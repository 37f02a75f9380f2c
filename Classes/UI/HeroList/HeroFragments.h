#pragma once

#include <cstdint>
#include <vector>

struct T_HeroInfo;
struct T_ItemInfo;

/// The player's fragments of one hero.
struct HeroFragments {
    const T_ItemInfo* item = nullptr;
    const T_HeroInfo* hero = nullptr;
    int count = 0;
    int need = 0;

    bool isComposable() const { return count >= need; }
};

/// Those that can be composed come first, the others by their hero's stars. What the tables don't know is left out.
std::vector<HeroFragments> ownedFragments();
