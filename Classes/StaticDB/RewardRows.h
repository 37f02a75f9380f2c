#pragma once

#include "shell_types.h"

#include <cstdint>
#include <vector>

/// A step in a chain of achievements (achievement.tsv).
struct T_AchievementInfo {
    uint16_t ID = 0;
    uint16_t NameID = 0;
    uint16_t ResumeID = 0;
    uint8_t RewardType = 0;   ///< 1 gold, 2 diamonds, 3 hero
    uint16_t RewardValue = 0; ///< the amount, or the hero's id
    uint32_t Mark = 0;        ///< the chain
    uint8_t SubMark = 0;      ///< its place in the chain, from 1
    int32_t CondParam = 0;    ///< the world, for chains that count in one
    int32_t CondValue = 0;    ///< the value to reach

    T_RewardInfos reward() const;
};

/// Tasks of any other type form a third group.
enum E_Task_Type : uint8_t { kTaskThread = 1, kTaskDaily };

/// The one condition that the client checks itself: stage `CondParam` is won. The server counts all others.
constexpr uint8_t kConditionWinStage = 2;

/// A task (task.tsv). The three lists of rewards are equally long.
struct T_TaskInfo {
    uint16_t ID = 0;
    uint16_t NameID = 0;
    uint16_t ResumeID = 0;
    uint8_t Type = 0;   ///< `E_Task_Type`
    uint16_t PreID = 0; ///< the task before it in the main line
    uint8_t CondType = 0;
    uint16_t CondParam = 0;
    uint32_t CondValue = 0;
    std::vector<uint8_t> RewardTypes; ///< 1 experience, 2 gold, 3 diamonds, 4 hero, 5 item
    std::vector<uint16_t> RewardIDs;
    std::vector<uint16_t> RewardNums;

    std::vector<T_RewardInfos> rewards() const;
    E_Reward_Type rewardSource() const { return Type == kTaskDaily ? kRewardDailyTask : kRewardMainTask; }
};

/// The gift for logging in so many days in a row (lastslogin_reward.tsv). The two lists are equally long.
struct T_DailyReward {
    uint8_t Day = 0;
    std::vector<uint8_t> RewardTypes; ///< 1 gold, 2 diamonds
    std::vector<uint16_t> RewardNums;

    std::vector<T_RewardInfos> rewards() const;
};

/// The rewards of a floor of the tower (tower_reward.tsv).
struct T_TowerRewardInfos {
    uint16_t ID = 0; ///< the floor
    std::vector<T_RewardInfos> Rewards;
};

/// The rewards for so much damage on the world boss in all (world_boss1.tsv).
struct T_AccumulativeHarmRank {
    int32_t Harm = 0;
    std::vector<T_RewardInfos> Rewards;
};

/// The rewards for a range of ranks at the world boss (world_boss2.tsv, world_boss3.tsv).
struct T_HarmAwardRank {
    uint16_t RankMin = 0;
    uint16_t RankMax = 0; ///< 0 for all that follow
    std::vector<T_RewardInfos> Rewards;
};
