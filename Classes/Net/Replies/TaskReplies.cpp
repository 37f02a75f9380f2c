/*
 * Applies the server's answers about tasks and achievements to the player's data and refreshes the
 * screens that show them. Task ids are looked up in the static tables, whose Type decides whether
 * progress belongs to the daily or the main-line tasks. The first hero's choice runs through here
 * as a chain: the accepted starter task triggers a completion request, and the answer to that
 * enters the hub. In the replies to single requests, a task id of 0 means refusal.
 */
#include "CommonTexts.h"
#include "ReplyHelpers.h"
#include "StaticDB.h"
#include "boot_events.h"
#include "task_events.h"

using namespace replies;

namespace {

constexpr uint16_t kTextTasksRefreshed = 40216;
constexpr uint16_t kTextRefreshFailed = 40217;

void finishStarterHeroChoice()
{
    // The flag is set before the hub opens. RespAcceptTask tests it too, so a repeated acceptance
    // sends no second completion request.
    player().setFinishInitSel(true);
    shell().finishGuide(kGuideFirstHero);
    enterHub();
}

void finishTask(uint16_t id)
{
    const T_TaskInfo* task = CStaticDB::Instance()->getTask(id);
    if (!task)
        return;

    // The player's data changes before the matching screen is told to refresh. A task of another
    // type skips both branches but still updates the tip and shows its reward.
    auto& screen = hubScreen<TaskEvents>(kMainLayerTask);
    if (task->Type == kTaskDaily) {
        player().refreshTaskFinishedInfo(id);
        screen.refreshDailyTaskPrg(id);
    } else if (task->Type == kTaskThread) {
        player().setThreadTaskFinishId(id);
        screen.refreshCurThreadTaskInfo();
    }
    TeamDisplayEvents::get().setTaskTipShow();
    showClaimed(task->rewardSource(), task->rewards());
}

} // namespace

void NetWorker::_msg_Function_RespPlayerDataTask(const WithRows<MSG_RESP_PLAYER_DATA_TASK>& reply)
{
    for (const MSG_TASK_DB& progress : reply.rows) {
        const T_TaskInfo* task = CStaticDB::Instance()->getTask(progress.id);
        // Rows with an unknown id or another type are passed over, as the daily tasks come in a
        // reply of their own.
        if (task && task->Type == kTaskThread)
            player().setThreadTaskVal(progress);
    }
}

/// Also accepts the main-line tasks that the finished ones have opened.
void NetWorker::_msg_Function_RespPlayerDataTaskFinished(const WithRows<MSG_RESP_PLAYER_DATA_TASK_FINISHED>& reply)
{
    const CStaticDB& tables = *CStaticDB::Instance();
    for (const uint16_t id : reply.rows) {
        const T_TaskInfo* task = tables.getTask(id);
        if (task && task->Type == kTaskThread)
            player().setThreadTaskFinishId(id);
        else if (task && task->Type == 0 && id == kStarterHeroTask)
            player().setFinishInitSel(true);
    }

    // This must follow the loop above, which records the finished ids it asks about. If task 5 is
    // finished and task 6 has PreID 5, task 6 is requested, unless it is finished itself.
    for (const T_TaskInfo& task : tables.getThreadTaskInfos())
        if (!player().isFinishID(task.ID) && player().isFinishID(task.PreID))
            SendMsg(MSG_REQUEST_ACCEPT_TASK{.taskId = task.ID});
}

void NetWorker::_msg_Function_RespPlayerDataDailyTask(const WithRows<MSG_RESP_PLAYER_DATA_DAILY_TASK>& reply)
{
    player().refreshDailyTaskInfos(reply.rows, reply.refreshTimes);
}

/// Only the choice of the first hero waits for this. Its task is completed at once, and that reply ends the wait.
void NetWorker::_msg_Function_RespAcceptTask(const MSG_RESP_ACCEPT_TASK& reply)
{
    if (reply.taskId == 0) {
        shell().unregisterWaitControl();
        if (shell().getSceneState() == kSceneStateInitSelPet)
            openTip(kTextRefused);
    } else if (reply.taskId == kStarterHeroTask && InitSelPetEvents::exists() && !player().isFinishInitSel()) {
        SendMsg(
            MSG_REQUEST_COMPLETE_TASK{.taskId = kStarterHeroTask, .starterIndex = InitSelPetEvents::get().getSelIdx()});
    }
}

void NetWorker::_msg_Function_RespCompleteTask(const MSG_RESP_COMPLETE_TASK& reply)
{
    if (reply.taskId == 0)
        openTip(kTextRefused);
    else if (reply.taskId == kStarterHeroTask)
        finishStarterHeroChoice();
    else
        finishTask(reply.taskId);
}

void NetWorker::_msg_Function_RespRefreshDailyTask(const MSG_RESP_REFRESH_DAILY_TASK& reply)
{
    // This reply brings only the result; the tasks themselves are stored by
    // RespPlayerDataDailyTask.
    openTip(reply.result == 0 ? kTextRefreshFailed : kTextTasksRefreshed);
}

void NetWorker::_msg_Function_RespUpdateTask(const MSG_RESP_UPDATE_TASK& reply)
{
    player().refreshTaskValue(reply.taskId, reply.value);
}

void NetWorker::_msg_Function_RespPlayerDataAchievement(const WithRows<MSG_RESP_PLAYER_DATA_ACHIEVEMENT>& reply)
{
    player().SaveAchievement(reply.rows);
}

void NetWorker::_msg_Function_RespPlayerDataAchievementFinished(
    const WithRows<MSG_RESP_PLAYER_DATA_ACHIEVEMENTFINISHED>& reply)
{
    player().SaveCompleteAchievementID(reply.rows);
}

void NetWorker::_msg_Function_RespPlayerDataAchievementUpdate(const MSG_RESP_ACHIEVEMENT_UPDATE& reply)
{
    player().UpdateAchievement(reply.mark, reply.value);
    refreshTrophies();
}

void NetWorker::_msg_Function_RespAchievementComplete(const MSG_RESP_ACHIEVEMENT_COMPLETE& reply)
{
    const T_AchievementInfo* achievement = CStaticDB::Instance()->getAchievementInfo(reply.achievementId);
    // An id without a table row counts as a refusal, and nothing is marked complete.
    if (!achievement) {
        openTip(kTextRefused);
        return;
    }
    player().UpdateCompleteAchievement(reply.achievementId);
    refreshTrophies();
    // The single reward is wrapped in an array because showClaimed takes a list, as it does for
    // tasks.
    showClaimed(kRewardAchievement, std::array{achievement->reward()});
}
