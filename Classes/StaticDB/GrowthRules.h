#pragma once

// How heroes grow, and what that costs. The screens preview with these functions and the server applies them.

#include "StaticDB.h"
#include "WireRows.h"

#include <optional>

class CGameXML;

struct GrowthPrice {
    struct Material {
        uint16_t item = 0;
        int count = 0;
    };

    int32_t gold = 0;
    int32_t soul = 0;
    int32_t diamonds = 0;
    std::vector<Material> materials;
    /// Another hero of the same family is given up too.
    bool needsOffering = false;
};

// Feeding

constexpr int kMostFoodHeroes = 6;

uint8_t levelCapOf(const CStaticDB& tables, const MSG_HERO_DB& hero);
bool isAtLevelCap(const CStaticDB& tables, const MSG_HERO_DB& hero);
/// The experience that a hero gives to the one it is fed to.
int32_t expAsFood(const CStaticDB& tables, const MSG_HERO_DB& food);
/// In gold.
constexpr int32_t feedingPrice(int32_t exp)
{
    return exp;
}
/// What goes beyond the level cap is lost.
MSG_HERO_DB afterFeeding(const CStaticDB& tables, MSG_HERO_DB hero, int32_t exp);

// Evolution

GrowthPrice evolutionPrice(const T_HeroInfo& kind);

// Advance. A hero's advance value is stage x 100 + step.

constexpr uint8_t kLeastStarsToAdvance = 4;
constexpr uint8_t kLastAdvanceStep = 9;

constexpr uint8_t advanceStage(uint16_t advance)
{
    return static_cast<uint8_t>(advance / 100);
}

constexpr uint8_t advanceStep(uint16_t advance)
{
    return static_cast<uint8_t>(advance % 100);
}

constexpr uint16_t nextAdvance(uint16_t advance)
{
    return advanceStep(advance) < kLastAdvanceStep ? advance + 1 : (advanceStage(advance) + 1) * 100;
}

/// The price of the hero's next step. None at the top of the ladder, or with too few stars to climb it.
std::optional<GrowthPrice> advancePrice(const CStaticDB& tables, const MSG_HERO_DB& hero);
bool areOfOneFamily(const CStaticDB& tables, const MSG_HERO_DB& one, const MSG_HERO_DB& other);

// Training

constexpr std::array<uint8_t, 3> kTrainingRolls = {1, 5, 10};

GrowthPrice trainingPrice(const CGameXML& prices, bool withDiamonds, int rolls);
bool isFullyTrained(const CStaticDB& tables, const MSG_HERO_DB& hero);

// Refining

constexpr int kMostRefinedHeroes = 5;

/// Heroes of three stars or more, but for the treasure heroes. One yields its `TempleStone` in jade.
bool canBeRefined(const T_HeroInfo& kind);
