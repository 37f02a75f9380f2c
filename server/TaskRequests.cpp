#include "TaskRecords.h"
#include "Topic.h"

namespace server {

namespace {

constexpr uint8_t kChosenStarterLevel = 3;
/// Comes with the choice of the first hero: the tutorial shows the formation only to a player with a hero to spare.
constexpr uint16_t kFifthHero = 7;

enum TaskRewardKind : uint8_t { kTaskExp = 1, kTaskGold, kTaskCredit, kTaskHero, kTaskItem };

/// A new player owns all three already, so the chosen one grows instead of getting a twin, and brings a friend.
void favourStarter(Account& account, uint8_t index)
{
    require(index < kStarterHeroes.size(), "there are only three first heroes");
    addHero(account, kFifthHero);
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

/// Nobody is dealt a task that the game wouldn't let him begin.
bool isWithinReach(const Session& session, const T_TaskInfo& task)
{
    const Account& account = session.account;
    const auto isOpenEliteWorld = [&](const T_WorldInfo& world) {
        return world.Type == kWorldElite &&
               starsOf(account, session.tables.getDungeonInfo(world.DungeonIDs.at(0))->PreID);
    };
    switch (Deed{task.CondType}) {
    case Deed::WinElite: return std::ranges::any_of(session.tables.getWorldInfos(), isOpenEliteWorld);
    case Deed::StrikeBoss: return account.level >= kWorldBossLevel;
    case Deed::ClimbTower: return account.level >= kTowerLevel;
    case Deed::RefineHero: return account.level >= kEvolutionLevel; // a newcomer would sell one of the few good ones
    default: return true;
    }
}

/// A new deal leaves alone a reward that waits, and what can't be done again on the same day.
bool staysDealt(const Account& account, const T_TaskInfo& task)
{
    const Deed deed{task.CondType};
    if (isTaskOpen(account, task))
        return deed == Deed::LogIn || progressOf(account, task) >= task.CondValue;
    return deed == Deed::LogIn || deed == Deed::SendStamina;
}

/// A task that was claimed comes back from its start, an unfinished one with its progress.
void dealDailyTasks(Session& session)
{
    Account& account = session.account;
    TaskState& state = account.tasks;
    std::set<uint16_t> dealt;
    std::vector<uint16_t> others;
    for (const T_TaskInfo& task : session.tables.getDailyTaskInfos()) {
        if (staysDealt(account, task)) {
            dealt.insert(task.ID);
        } else if (isWithinReach(session, task)) {
            others.push_back(task.ID);
            if (state.doneToday.erase(task.ID))
                state.progressToday.erase(task.ID);
        }
    }

    // When there are too many, they take turns to sit out. Who sits out now is certain to be in the next deal.
    const int64_t places = std::clamp<int64_t>(kMostDailyTasks - std::ssize(dealt), 0, std::ssize(others));
    const int64_t tooMany = std::ssize(others) - places;
    const int64_t turns = account.day + state.refreshesToday + 1;
    if (tooMany > 0)
        std::ranges::rotate(others, others.begin() + turns * tooMany % std::ssize(others));
    std::ranges::stable_partition(others, [&](uint16_t task) { return !state.dealtToday.contains(task); });
    dealt.insert(others.begin(), others.begin() + places);
    state.dealtToday = std::move(dealt);
}

void sendDailyTasks(Session& session)
{
    const Account& account = session.account;
    std::vector<MSG_DAILYTASK_DB> tasks;
    for (const T_TaskInfo& task : session.tables.getDailyTaskInfos())
        if (account.tasks.dealtToday.contains(task.ID))
            tasks.push_back({task.ID, !isTaskOpen(account, task), progressOf(account, task)});
    session.reply(MSG_RESP_PLAYER_DATA_DAILY_TASK{.refreshTimes = account.tasks.refreshesToday}, tasks);
}

bool refreshDailyTasks(Session& session, const MSG_REQUEST_REFRESH_DAILY_TASK&)
{
    Account& account = session.account;
    if (account.tasks.refreshesToday >= vipLevelOf(account).taskRefreshTimes ||
        !pay(account.credit, session.realm.prices.getResetDailyTask()))
        return false;

    ++account.tasks.refreshesToday;
    const std::set<uint16_t> dealtBefore = account.tasks.dealtToday;
    const std::set<uint16_t> doneBefore = account.tasks.doneToday;
    dealDailyTasks(session);
    if (account.tasks.dealtToday == dealtBefore && account.tasks.doneToday == doneBefore)
        return false; // nobody pays for the tasks that he has
    sendDailyTasks(session);
    session.reply(MSG_RESP_REFRESH_DAILY_TASK{.result = 1});
    return true;
}

void dropDailyTasks(Session& session, int64_t /*lastDay*/)
{
    TaskState& state = session.account.tasks;
    state.dealtToday.clear();
    state.doneToday.clear();
    state.progressToday.clear();
    state.refreshesToday = 0;
}

/// After a new day, and for an account that was saved before tasks were dealt.
void dealFirstTasks(Session& session)
{
    if (!session.account.tasks.dealtToday.empty())
        return;
    dealDailyTasks(session);
    countDeed(session.account, session.tables, Deed::LogIn);
}

void sendTasks(Session& session)
{
    const Account& account = session.account;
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
}

} // namespace

Topic taskTopic()
{
    Topic topic;
    topic.routes = {
        readOnly(route(acceptTask, MSG_RESP_ACCEPT_TASK{})),
        route(completeTask, MSG_RESP_COMPLETE_TASK{}),
        route(refreshDailyTasks, MSG_RESP_REFRESH_DAILY_TASK{}),
    };
    topic.beginDay = dropDailyTasks;
    topic.passTime = dealFirstTasks;
    topic.sendAtLogin = sendTasks;
    topic.sendAtMidnight = sendDailyTasks;
    topic.pushChanges = pushProgress;
    return topic;
}

} // namespace server
