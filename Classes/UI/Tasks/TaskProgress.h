#pragma once

// How far the player has come with tasks and achievements.

#include <cstdint>
#include <vector>

struct T_AchievementInfo;
struct T_TaskInfo;

/// In the order in which lists show them.
enum class GoalState { Reached, Open, Done };

struct Progress {
    uint32_t value = 0;
    uint32_t target = 0;
    bool claimed = false;

    GoalState state() const;
};

Progress dailyProgress(const T_TaskInfo& task);
/// Those of the day's tasks that the screen has rows for, by id.
std::vector<const T_TaskInfo*> listedDailyTasks();
int countDailyTasks(GoalState state);

/// The task that the main line has come to, or its last when all are done. Null without a main line.
const T_TaskInfo* currentThreadTask();
Progress threadProgress(const T_TaskInfo& task);

/// Whether a daily task, or the task that the main line has come to, is done and its reward not yet taken.
bool hasTaskToClaim();

/// The stage that a chain has come to, or its last when all are done. Null for an unknown chain.
const T_AchievementInfo* currentAchievement(uint16_t mark);
Progress achievementProgress(const T_AchievementInfo& achievement);
