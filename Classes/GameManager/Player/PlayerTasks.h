#pragma once

#include "WireRows.h"

#include <map>
#include <set>
#include <span>
#include <vector>

/// The chain of main-line ("thread") tasks, the day's tasks and the rewards for logging in. A part of `CPlayer`.
class PlayerTasks {
public:
    void setThreadTaskFinishId(uint16_t task) { m_Finished.insert(task); }
    /// Task 0 is always finished: it stands before the first of the chain.
    bool isFinishID(uint16_t task) const { return task == 0 || m_Finished.contains(task); }
    /// The progress of main-line tasks as it was at login; `getTaskValue` knows what came later.
    const std::vector<MSG_TASK_DB>& getThreadTaskVal() const { return m_ProgressAtLogin; }
    void setThreadTaskVal(const MSG_TASK_DB& progress) { m_ProgressAtLogin.push_back(progress); }

    const std::map<uint16_t, MSG_DAILYTASK_DB>& getDailyTaskInfos() const { return m_Daily; }
    void refreshDailyTaskInfos(std::span<const MSG_DAILYTASK_DB> tasks, uint8_t refreshesToday);
    /// Notes that the reward of a daily task was taken.
    void refreshTaskFinishedInfo(uint16_t task);
    uint8_t getRefreshDailyTaskTimes() const { return m_RefreshesToday; }
    void setRefreshDailyTaskTimes(uint8_t times) { m_RefreshesToday = times; }

    void refreshTaskValue(uint16_t task, int32_t value);
    /// -1 for a task of which no progress was heard since login.
    int32_t getTaskValue(uint16_t task) const;

    /// Days logged in in a row.
    int32_t getLastsLogin() const { return m_Login.daysInARow; }
    void setLastsLogin(int32_t days) { m_Login.daysInARow = days; }
    int32_t getSumLogin() const { return m_Login.daysInAll; }
    void setSumLogin(int32_t days) { m_Login.daysInAll = days; }
    /// Bit n is set when the reward of day n was taken.
    int32_t GetRecvLastsLoginReward() const { return m_Login.rewardsTaken; }
    void SetRecvLastsLoginReward(int32_t days) { m_Login.rewardsTaken = days; }
    bool isLoginRewardWaiting(int day) const;
    void takeLoginReward(int day);
    uint8_t getDailyLogTipNum() const;
    /// Tells the screens that the number of waiting rewards may have changed.
    void dailyLogTipInfo() const;

protected:
    void forgetTasks();

private:
    std::set<uint16_t> m_Finished;
    std::vector<MSG_TASK_DB> m_ProgressAtLogin;
    std::map<uint16_t, MSG_DAILYTASK_DB> m_Daily;
    std::map<uint16_t, int32_t> m_Values;
    uint8_t m_RefreshesToday = 0;

    struct {
        int32_t daysInARow = 0;
        int32_t daysInAll = 0;
        int32_t rewardsTaken = 0;
    } m_Login;
};
