#pragma once

#include <cstdint>
#include <map>
#include <set>

namespace server {

/// What is kept of tasks, achievements and login rewards.
struct TaskState {
    std::set<uint16_t> done;
    std::map<uint16_t, uint32_t> progress;
    std::set<uint16_t> doneToday;
    std::map<uint16_t, uint32_t> progressToday;
    /// By mark, of those that are counted.
    std::map<uint16_t, int32_t> achievementValues;

    static void eachField(auto& state, auto field)
    {
        field("tasksDone", state.done);
        field("taskProgress", state.progress);
        field("today.tasksDone", state.doneToday);
        field("today.taskProgress", state.progressToday);
        field("achievementValues", state.achievementValues);
    }
};

} // namespace server
