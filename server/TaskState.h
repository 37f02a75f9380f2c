#pragma once

#include <cstdint>
#include <map>
#include <set>

namespace server {

/// What is kept of tasks, achievements and login rewards.
struct TaskState {
    std::set<uint16_t> done;
    std::map<uint16_t, uint32_t> progress;
    std::set<uint16_t> dealtToday;
    std::set<uint16_t> doneToday;
    std::map<uint16_t, uint32_t> progressToday;
    uint8_t refreshesToday = 0;
    /// By mark, of those that are counted.
    std::map<uint16_t, int32_t> achievementValues;
    std::set<uint16_t> achievementsDone;
    /// Bit n stands for day n of the row.
    int32_t loginRewardsTaken = 0;

    static void eachField(auto& state, auto field)
    {
        field("tasksDone", state.done);
        field("taskProgress", state.progress);
        field("today.tasksDealt", state.dealtToday);
        field("today.tasksDone", state.doneToday);
        field("today.taskProgress", state.progressToday);
        field("today.taskRefreshes", state.refreshesToday);
        field("achievementValues", state.achievementValues);
        field("achievementsDone", state.achievementsDone);
        field("loginRewardsTaken", state.loginRewardsTaken);
    }
};

} // namespace server
