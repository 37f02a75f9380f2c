/*
 * Holds what the player has done in tasks and login rewards, and tells the screens when it
 * changes. Data is stored before an event goes out, because the listeners read it back from here.
 */
#include "PlayerTasks.h"

#include "PlayerHelpers.h"
#include "StaticDB.h"
#include "TaskRecords.h"
#include "hub_events.h"
#include "task_events.h"

void PlayerTasks::forgetTasks()
{
    m_Finished.clear();
    m_ProgressAtLogin.clear();
    m_Daily.clear();
    m_Values.clear();
}

void PlayerTasks::refreshDailyTaskInfos(std::span<const MSG_DAILYTASK_DB> tasks, uint8_t refreshesToday)
{
    m_Daily.clear();
    setRefreshDailyTaskTimes(refreshesToday);
    // Rows with id 0 are skipped, and of two rows with the same id the later one stays.
    for (const MSG_DAILYTASK_DB& task : tasks)
        if (task.id != 0)
            m_Daily[task.id] = task;
    TaskEvents::get().refreshDailyTaskInfo();
    TeamDisplayEvents::get().setTaskTipShow();
}

void PlayerTasks::refreshTaskFinishedInfo(uint16_t task)
{
    if (MSG_DAILYTASK_DB* daily = findIn(m_Daily, task))
        daily->taken = 1;
}

void PlayerTasks::refreshTaskValue(uint16_t task, int32_t value)
{
    if (task == 0)
        return;

    // The red dot reads both, so they change before it is asked.
    if (MSG_DAILYTASK_DB* daily = findIn(m_Daily, task))
        daily->progress = static_cast<uint32_t>(value);
    m_Values[task] = value;
    TeamDisplayEvents::get().setTaskTipShow();

    // The value is kept even when the tables lack the task; then only the tip event goes out.
    const T_TaskInfo* row = CStaticDB::Instance()->getTask(task);
    if (row && row->Type == kTaskThread)
        TaskEvents::get().refreshThreadTaskVal();
    else if (row && row->Type == kTaskDaily)
        TaskEvents::get().refreshDailyTaskPrg(task);
}

int32_t PlayerTasks::getTaskValue(uint16_t task) const
{
    return valueIn(m_Values, task, -1);
}

bool PlayerTasks::isLoginRewardWaiting(int day) const
{
    // Tests bit `day` of the mask. With 3 days in a row and rewardsTaken 2, day 1 is taken while
    // days 2 and 3 wait, so getDailyLogTipNum gives 2.
    return day <= m_Login.daysInARow && !(m_Login.rewardsTaken & 1 << day);
}

void PlayerTasks::takeLoginReward(int day)
{
    m_Login.rewardsTaken |= 1 << day;
}

uint8_t PlayerTasks::getDailyLogTipNum() const
{
    uint8_t waiting = 0;
    for (int day = 1; day <= kLoginRewardDays; ++day)
        waiting += isLoginRewardWaiting(day);
    return waiting;
}

void PlayerTasks::dailyLogTipInfo() const
{
    AchiAndRewardMainEvents::get().refreshTipInfo(AchiAndRewardMainEvents::kLoginRewards);
    TeamDisplayEvents::get().setAchiTipShow();
}
