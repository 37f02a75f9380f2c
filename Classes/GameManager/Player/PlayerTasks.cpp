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
    for (const MSG_DAILYTASK_DB& task : tasks)
        if (task.id != 0)
            m_Daily[task.id] = task;
    TaskEvents::get().refreshDailyTaskInfo();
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

    const T_TaskInfo* row = CStaticDB::Instance()->getTask(task);
    if (row && row->Type == kTaskThread)
        TaskEvents::get().refreshThreadTaskVal(task, value);
    else if (row && row->Type == kTaskDaily)
        TaskEvents::get().refreshDailyTaskPrg(task, value);
}

int32_t PlayerTasks::getTaskValue(uint16_t task) const
{
    return valueIn(m_Values, task, -1);
}

void PlayerTasks::dailyLogTipInfo(bool taken)
{
    if (taken) {
        if (m_Login.rewardsWaiting > 0)
            --m_Login.rewardsWaiting;
        AchiAndRewardMainEvents::get().refreshTipInfo(AchiAndRewardMainEvents::kLoginRewards);
        TeamDisplayEvents::get().setAchiTipShow();
        return;
    }

    m_Login.rewardsWaiting = 0;
    for (int day = 1; day <= std::min(m_Login.daysInARow, kLoginRewardDays); ++day)
        if (!(m_Login.rewardsTaken & 1 << day))
            ++m_Login.rewardsWaiting;
}
