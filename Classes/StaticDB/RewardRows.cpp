/*
 * Turns the reward columns of achievements, tasks and daily gifts into `T_RewardInfos`.
 */
#include "RewardRows.h"

T_RewardInfos T_AchievementInfo::reward() const
{
    // A hero's `RewardValue` is its id, so the amount becomes 1.
    constexpr uint8_t kHero = 3;
    return RewardType == kHero ? T_RewardInfos{RewardType, 1, RewardValue} : T_RewardInfos{RewardType, RewardValue};
}

std::vector<T_RewardInfos> T_TaskInfo::rewards() const
{
    std::vector<T_RewardInfos> all;
    // `RewardTypes` sets the length, so the other lists must not be shorter.
    for (size_t i = 0; i < RewardTypes.size(); ++i)
        all.push_back({RewardTypes[i], RewardNums[i], RewardIDs[i]});
    return all;
}

std::vector<T_RewardInfos> T_DailyReward::rewards() const
{
    std::vector<T_RewardInfos> all;
    for (size_t i = 0; i < RewardTypes.size(); ++i)
        all.push_back({RewardTypes[i], RewardNums[i]});
    return all;
}
