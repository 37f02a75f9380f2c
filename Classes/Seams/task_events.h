#pragma once

// The seams of tasks, achievements and login rewards.

#include "Seam.h"

#include <cstdint>

class TaskEvents : public Seam<TaskEvents> {
public:
    /// The day's list is new.
    virtual void refreshDailyTaskInfo() {}
    /// This daily task has come further, or its reward was taken.
    virtual void refreshDailyTaskPrg(uint16_t /*task*/) {}
    virtual void refreshThreadTaskVal() {}
    /// A task of the main line was finished: shows the next one and accepts it.
    virtual void refreshCurThreadTaskInfo() {}
    /// Pays for finishing the chosen daily task at once.
    virtual void finishedTaskSoon() {}
};

class AchiAndRewardMainEvents : public Seam<AchiAndRewardMainEvents> {
public:
    enum Tab { kLoginRewards, kAchievements };

    /// Fills both pages anew, if the screen is shown.
    virtual void refresh() {}
    virtual void refreshTipInfo(Tab) {}
};
