#pragma once

// What the game and its server both go by, although no message or table says it.

#include <array>
#include <cstdint>
#include <string_view>

// The tutorial

constexpr uint16_t kFirstTutorialDungeon = 1;
constexpr uint16_t kLastTutorialDungeon = 4;

constexpr bool isTutorialDungeon(uint16_t dungeon)
{
    return dungeon >= kFirstTutorialDungeon && dungeon <= kLastTutorialDungeon;
}

/// The hero who leads a new player's team through it.
constexpr uint16_t kTutorialLeader = 122;
/// The choice of the first hero travels as an index into these.
constexpr std::array<uint16_t, 3> kStarterHeroes = {32, 35, 38};
/// The player's progress has a bit for each guide from 1 to this.
constexpr int kLastGuide = 31;

// The player

constexpr size_t kMostNameBytes = 18;
constexpr std::string_view kNotInNames = "()[]=+-'/:,.{} \n";

constexpr int32_t kSecondsPerStaminaPoint = 180;

/// The levels from which these are open.
constexpr int kBondLevel = 10;
constexpr int kEvolutionLevel = 15;
constexpr int kWorldBossLevel = 20;
constexpr int kAdvanceLevel = 25;
constexpr int kTowerLevel = 25;

constexpr int kMostHeroSlotsByLevel = 50;
constexpr uint8_t kHeroSlotsPerPurchase = 5;
constexpr int kMostBoughtHeroSlots = 150;
constexpr int kMostSoldHeroes = 12;

// Heroes who don't fight

/// The treasure boxes, which are worth most when they are sold.
constexpr bool isGoldHero(uint16_t baseId)
{
    return baseId >= 96 && baseId <= 98;
}

/// The richest food.
constexpr bool isCashHero(uint16_t baseId)
{
    return baseId >= 99 && baseId <= 101;
}

// Stages

constexpr int kStarsPerStage = 3;
constexpr int32_t kGoldForNewHelpers = 5000;
/// The second revive of a fight costs twice as much, and so on.
constexpr int32_t kGoldPerRevive = 5000;
constexpr int32_t kCreditPerRevive = 10;
