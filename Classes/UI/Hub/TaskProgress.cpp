/*
 * Tells whether a task reward waits, looking at the daily tasks first and then at the current task
 * of the main line. It only reads the player's data and the task table, and changes neither.
 */
#include "TaskProgress.h"

#include "Player.h"
#include "StaticDB.h"

namespace {

bool isDailyTaskReady(const MSG_DAILYTASK_DB& daily)
{
    const T_TaskInfo* task = CStaticDB::Instance()->getTask(daily.id);
    // A daily task that the table doesn't know is never ready.
    return task && daily.taken != 1 && daily.progress >= task->CondValue;
}

const T_TaskInfo* currentThreadTask(const CPlayer& player)
{
    // The first match in table order wins: its predecessor is finished and it isn't.
    for (const T_TaskInfo& task : CStaticDB::Instance()->getThreadTaskInfos())
        if (player.isFinishID(task.PreID) && !player.isFinishID(task.ID))
            return &task;
    return nullptr;
}

uint32_t progressOf(const T_TaskInfo& task, const CPlayer& player)
{
    if (task.CondType == kConditionWinStage)
        return player.getDungeonScore(task.CondParam) > 0 ? 1 : 0;
    // A negative value means none since login, so the one from login counts; 0 is a value and is
    // returned.
    if (const int32_t sinceLogin = player.getTaskValue(task.ID); sinceLogin >= 0)
        return sinceLogin;
    for (const MSG_TASK_DB& atLogin : player.getThreadTaskVal())
        if (atLogin.id == task.ID)
            return atLogin.progress;
    return 0;
}

} // namespace

bool hasTaskToClaim()
{
    const CPlayer& player = *CPlayer::Instance();
    for (const auto& [id, daily] : player.getDailyTaskInfos())
        if (isDailyTaskReady(daily))
            return true;

    const T_TaskInfo* task = currentThreadTask(player);
    return task && progressOf(*task, player) >= task->CondValue;
}
