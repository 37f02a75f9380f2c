#pragma once

// The seams of tasks, achievements and login rewards.

#include "Seam.h"

#include <cstdint>

class TaskEvents : public Seam<TaskEvents> {
public:
    virtual void refreshDailyTaskInfo() {}
    virtual void refreshDailyTaskPrg(uint16_t /*task*/, int32_t /*value*/) {}
    virtual void refreshThreadTaskVal(uint16_t /*task*/, int32_t /*value*/) {}
    virtual void refreshDailyTaskGetInfo(uint16_t /*task*/) {}
    virtual void refreshCurThreadTaskInfo(uint16_t /*finishedTask*/) {}
    /// Pays for finishing the chosen daily task at once.
    virtual void finishedTaskSoon() {}
};

class AchiAndRewardMainEvents : public Seam<AchiAndRewardMainEvents> {
public:
    enum Page { kLoginRewards, kAchievements };

    virtual void refresh() {}
    virtual void refreshTipInfo(Page) {}
};

class AchievementEvents : public Seam<AchievementEvents> {
public:
    virtual void refreshCurValue(uint16_t /*mark*/, int32_t /*value*/) {}
    virtual void refreshCurInfo(uint16_t /*mark*/, uint8_t /*stage*/, bool /*justClaimed*/) {}
};

class DailyLogEvents : public Seam<DailyLogEvents> {
public:
    virtual void refreshGetState() {}
};
