#pragma once

#include <cstdint>
#include <map>
#include <set>

namespace server {

/// What is kept of the online rewards and the activities.
struct ActivityState {
    /// Whether a new day has brought a new row of online rewards, which begins when the client next asks.
    bool onlineRewardsRenewed = false;
    uint32_t onlineRewardsTaken = 0;
    /// 0 until asked.
    int64_t onlineRewardDue = 0;

    /// By month, as in 202606. Bit d - 1 stands for day d.
    std::map<int32_t, uint32_t> signedDays;
    /// The window in which the peach was last cut, counted from the epoch.
    int64_t peachWindowPlayed = 0;
    /// The VIP levels whose gift was taken.
    std::set<uint8_t> vipRewardsTaken;

    static void eachField(auto& state, auto field)
    {
        field("onlineRewardsRenewed", state.onlineRewardsRenewed);
        field("onlineRewardsTaken", state.onlineRewardsTaken);
        field("onlineRewardDue", state.onlineRewardDue);
        field("signedDays", state.signedDays);
        field("peachWindowPlayed", state.peachWindowPlayed);
        field("vipRewardsTaken", state.vipRewardsTaken);
    }
};

} // namespace server
