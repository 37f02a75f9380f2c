#pragma once

#include <cstdint>

namespace server {

/// What is kept of the online rewards and the activities.
struct ActivityState {
    /// Whether a new day has brought a new row of online rewards, which begins when the client next asks.
    bool onlineRewardsRenewed = false;
    uint32_t onlineRewardsTaken = 0;
    /// 0 until asked.
    int64_t onlineRewardDue = 0;

    static void eachField(auto& state, auto field)
    {
        field("onlineRewardsRenewed", state.onlineRewardsRenewed);
        field("onlineRewardsTaken", state.onlineRewardsTaken);
        field("onlineRewardDue", state.onlineRewardDue);
    }
};

} // namespace server
