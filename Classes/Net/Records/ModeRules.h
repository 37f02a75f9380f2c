#pragma once

// What the game and its server both go by in the tower and at the world boss.

#include <algorithm>
#include <cstdint>

constexpr int kSecondsPerSweptFloor = 30;
/// Whoever stands lower has no rank.
constexpr int kTowerRanks = 50;
constexpr int kMostBossTries = 3;

/// Each play of a day that is bought costs the base price more than the one before.
constexpr int32_t towerPlayPrice(int32_t basePrice, int boughtToday)
{
    return basePrice * (boughtToday + 1);
}

constexpr int32_t towerResetPrice(int32_t price, int freeResets, int resetsToday)
{
    return resetsToday < freeResets ? 0 : price;
}

/// Ending a sweep at once costs a diamond for each floor that is left.
constexpr int32_t sweepEndPrice(int reached, int highest)
{
    return highest - reached;
}

/// Where a sweep from `start` up to `highest` stands while it has so many seconds to go.
constexpr int sweptFloor(int start, int highest, int64_t secondsLeft)
{
    const int64_t floorsLeft = (std::max<int64_t>(secondsLeft, 0) + kSecondsPerSweptFloor - 1) / kSecondsPerSweptFloor;
    return static_cast<int>(std::max<int64_t>(highest - floorsLeft, start));
}
