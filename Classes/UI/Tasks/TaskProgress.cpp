/*
 * Works out how far the player is with daily tasks, the main line and achievement chains, by
 * joining the static tables with the player's data. Each kind is reduced to a `Progress`, whose
 * `state` is the one place that tells Reached, Open and Done apart. Nothing is cached, so every
 * call reflects the player's data at that moment.
 */
#include "TaskProgress.h"

#include "Shorthands.h"

namespace {

uint32_t threadValue(const T_TaskInfo& task)
{
    if (task.CondType == kConditionWinStage)
        return player().getDungeonScore(task.CondParam) > 0 ? 1 : 0;
    // A negative value means that nothing has been noted since login, so the progress sent at
    // login counts instead.
    if (const int32_t sinceLogin = player().getTaskValue(task.ID); sinceLogin >= 0)
        return sinceLogin;
    for (const MSG_TASK_DB& atLogin : player().getThreadTaskVal())
        if (atLogin.id == task.ID)
            return atLogin.progress;
    return 0;
}

} // namespace

GoalState Progress::state() const
{
    // Comes first, so a claimed goal stays Done even if its value is below the target.
    if (claimed)
        return GoalState::Done;
    return value >= target ? GoalState::Reached : GoalState::Open;
}

Progress dailyProgress(const T_TaskInfo& task)
{
    // The task must be one of the day's, as `at` throws for an unknown id.
    const MSG_DAILYTASK_DB& daily = player().getDailyTaskInfos().at(task.ID);
    return {daily.progress, task.CondValue, daily.taken == 1};
}

std::vector<const T_TaskInfo*> listedDailyTasks()
{
    std::vector<const T_TaskInfo*> tasks;
    for (const auto& [id, daily] : player().getDailyTaskInfos()) {
        const T_TaskInfo* task = tables().getTask(id);
        // Tasks that the tables lack or that give no reward are skipped and don't use up a place.
        if (task && !task->RewardTypes.empty() && std::ssize(tasks) < kMostDailyTasks)
            tasks.push_back(task);
    }
    return tasks;
}

int countDailyTasks(GoalState state)
{
    const auto isInState = [state](const T_TaskInfo* task) { return dailyProgress(*task).state() == state; };
    return static_cast<int>(std::ranges::count_if(listedDailyTasks(), isInState));
}

const T_TaskInfo* currentThreadTask()
{
    const CStaticDB& tables = *CStaticDB::Instance();
    for (const T_TaskInfo& task : tables.getThreadTaskInfos())
        if (player().isFinishID(task.PreID) && !player().isFinishID(task.ID))
            return &task;
    // No task is open, so the last one stands in; `threadProgress` reports it as claimed.
    return tables.getThreadTaskID().empty() ? nullptr : tables.getThreadById(tables.getThreadTaskID().back());
}

Progress threadProgress(const T_TaskInfo& task)
{
    const bool isOpen = player().isFinishID(task.PreID) && !player().isFinishID(task.ID);
    // Claimed here means not open, which also covers a task whose predecessor is unfinished.
    return {threadValue(task), task.CondValue, !isOpen};
}

bool hasTaskToClaim()
{
    const T_TaskInfo* task = currentThreadTask();
    return countDailyTasks(GoalState::Reached) > 0 || (task && threadProgress(*task).state() == GoalState::Reached);
}

const T_AchievementInfo* currentAchievement(uint16_t mark)
{
    const CStaticDB& tables = *CStaticDB::Instance();
    // With 2 of 5 stages complete this is 3; with all 5 complete it stays at 5 instead of 6.
    const int stage = std::min<int>(player().getCompleteStage(mark) + 1, tables.getNumsByMark(mark));
    return tables.getAchievementInfoByMark(mark, static_cast<uint16_t>(stage));
}

Progress achievementProgress(const T_AchievementInfo& achievement)
{
    // A negative progress would turn into a huge unsigned value and count as reached.
    return {static_cast<uint32_t>(std::max(player().progressTowards(achievement), 0)),
            static_cast<uint32_t>(achievement.CondValue),
            player().getCompleteStage(static_cast<int32_t>(achievement.Mark)) >= achievement.SubMark};
}
