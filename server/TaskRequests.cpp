#include "TaskRecords.h"
#include "Topic.h"

namespace server {

namespace {

constexpr uint8_t kChosenStarterLevel = 3;

enum TaskRewardKind : uint8_t { kTaskExp = 1, kTaskGold, kTaskCredit, kTaskHero, kTaskItem };

/// A new player owns all three already, so the chosen one grows instead of getting a twin.
void favourStarter(Account& account, uint8_t index)
{
    require(index < kStarterHeroes.size(), "there are only three first heroes");
    for (auto& [id, hero] : account.heroes) {
        if (hero.baseId == kStarterHeroes[index]) {
            hero.level = std::max(hero.level, kChosenStarterLevel);
            return;
        }
    }
    addHero(account, kStarterHeroes[index], kChosenStarterLevel);
}

void grantTaskRewards(Session& session, const T_TaskInfo& task)
{
    Account& account = session.account;
    for (size_t i = 0; i < task.RewardTypes.size(); ++i) {
        switch (task.RewardTypes[i]) {
        case kTaskExp: addExp(account, session.tables, task.RewardNums[i]); break;
        case kTaskGold: earn(account.gold, task.RewardNums[i]); break;
        case kTaskCredit: earn(account.credit, task.RewardNums[i]); break;
        case kTaskHero: addHero(account, task.RewardIDs[i]); break;
        case kTaskItem: addItem(account, task.RewardIDs[i], task.RewardNums[i]); break;
        }
    }
}

bool buysCompletion(Session& session, const T_TaskInfo& task)
{
    return task.Type == kTaskDaily && vipLevelOf(session.account).finishTaskAtOnce &&
           pay(session.account.credit, session.realm.prices.getFinishTask());
}

/// Tasks count from the moment they are open, so accepting one changes nothing.
bool acceptTask(Session& session, const MSG_REQUEST_ACCEPT_TASK& request)
{
    const T_TaskInfo* task = session.tables.getTask(request.taskId);
    require(task, "there is no such task");
    if (!isTaskOpen(session.account, *task))
        return false;
    session.reply(MSG_RESP_ACCEPT_TASK{.taskId = task->ID});
    return true;
}

bool completeTask(Session& session, const MSG_REQUEST_COMPLETE_TASK& request)
{
    const T_TaskInfo* task = session.tables.getTask(request.taskId);
    require(task, "there is no such task");
    Account& account = session.account;
    if (!isTaskOpen(account, *task))
        return false;

    if (task->ID == kStarterHeroTask)
        favourStarter(account, request.starterIndex);
    else if (progressOf(account, *task) >= task->CondValue || (request.withCredit && buysCompletion(session, *task)))
        grantTaskRewards(session, *task);
    else
        return false;

    (task->Type == kTaskDaily ? account.tasks.doneToday : account.tasks.done).insert(task->ID);
    session.reply(MSG_RESP_COMPLETE_TASK{.taskId = task->ID});
    return true;
}

void recordCombo(Session& session, const MSG_REQUEST_ACHIEVEMENT_UPDATE& request)
{
    require(request.mark == static_cast<uint32_t>(Mark::BestCombo) && request.value <= INT32_MAX,
            "only combos are the client's to count");
    raiseMark(session.account, Mark::BestCombo, static_cast<int32_t>(request.value));
}

void renewDailyTasks(Session& session, int64_t /*lastDay*/)
{
    session.account.tasks.doneToday.clear();
    session.account.tasks.progressToday.clear();
    countDeed(session.account, session.tables, Deed::LogIn);
}

void sendDailyTasks(Session& session)
{
    const Account& account = session.account;
    std::vector<MSG_DAILYTASK_DB> tasks;
    for (const T_TaskInfo& task : session.tables.getDailyTaskInfos())
        tasks.push_back({task.ID, !isTaskOpen(account, task), progressOf(account, task)});
    session.send(MSG_RESP_PLAYER_DATA_DAILY_TASK{}, tasks);
}

void sendTasks(Session& session)
{
    const Account& account = session.account;
    session.sendPages<MSG_RESP_PLAYER_DATA_ACHIEVEMENT>(
        rowsFrom(account.tasks.achievementValues,
                 [](uint16_t mark, int32_t value) { return AchievementRow{.mark = mark, .value = value}; }));
    session.sendPages<MSG_RESP_PLAYER_DATA_TASK>(rowsFrom(account.tasks.progress, [](uint16_t id, uint32_t progress) {
        return MSG_TASK_DB{id, progress};
    }));
    session.sendPages<MSG_RESP_PLAYER_DATA_TASK_FINISHED>({account.tasks.done.begin(), account.tasks.done.end()});
    sendDailyTasks(session);
}

void pushProgress(Session& session)
{
    const TaskState& now = session.account.tasks;
    const TaskState& known = session.known.tasks;
    const auto pushTask = [&](uint16_t id, uint32_t progress) {
        session.send(MSG_RESP_UPDATE_TASK{.taskId = id, .value = static_cast<int32_t>(progress)});
    };
    eachChange(now.progress, known.progress, pushTask);
    eachChange(now.progressToday, known.progressToday, pushTask);
    eachChange(now.achievementValues, known.achievementValues, [&](uint16_t mark, int32_t value) {
        session.send(MSG_RESP_ACHIEVEMENT_UPDATE{.mark = mark, .value = value});
    });
}

} // namespace

Topic taskTopic()
{
    Topic topic;
    topic.routes = {
        readOnly(route(acceptTask, MSG_RESP_ACCEPT_TASK{})),
        route(completeTask, MSG_RESP_COMPLETE_TASK{}),
        route(recordCombo),
    };
    topic.beginDay = renewDailyTasks;
    topic.sendAtLogin = sendTasks;
    topic.sendAtMidnight = sendDailyTasks;
    topic.pushChanges = pushProgress;
    return topic;
}

} // namespace server
