#pragma once

// What a fight outside the story needs at its start, and what it changes at its end.

#include "Session.h"

namespace server {

/// The rewards of a table's row, as they are granted and mailed.
inline std::vector<T_OnlineReward> rewardsFrom(std::span<const T_RewardInfos> row)
{
    std::vector<T_OnlineReward> rewards;
    for (const auto& [kind, count, id] : row)
        rewards.push_back({kind, count, id});
    return rewards;
}

// Elite stages and events

/// Whether the stage is open to the player, who has a play of it left.
bool hasPlayLeft(const Session& session, const T_DungeonInfo& stage);
void countEliteWin(Session& session);
void countEventWin(Session& session, uint16_t stage);

// The tower

/// Takes one of the day's plays, if this is the floor to fight.
bool takeTowerPlay(Session& session, const T_DungeonInfo& floor);
bool isFloorToFight(const Account& account, const T_DungeonInfo& floor);
/// Moves the player up, and pays what a floor gives besides its gold.
void climbFloor(Session& session, const T_DungeonInfo& floor);

// The world boss

constexpr uint32_t kWorldBossId = 1;
constexpr uint16_t kWorldBossStage = 6001;

bool takeBossTry(Account& account);
void countBossDamage(Session& session, int64_t damage);
/// Books the damage of the last try unless that has been done, and answers the gold that it has earned.
int32_t endBossTry(Session& session);

} // namespace server
