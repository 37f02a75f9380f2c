/*
 * Hands out what players earn by tasks, combos, time spent online and stars. A handler checks its
 * conditions against the account and the tables, changes the account, then replies. The online
 * rewards are a small state machine of three account fields: the day they belong to, how many were
 * taken, and when the next is due, where 0 means that its clock hasn't started. Asking about them
 * begins a new day's run, and both asking and claiming can start the clock.
 */
#include "Clock.h"
#include "Requests.h"

namespace server {

namespace {

using Reward = T_OnlineReward;

constexpr uint8_t kChosenStarterLevel = 3;
// The one mark that recordCombo accepts from a client.
constexpr uint16_t kBestComboMark = 17;

// The values are compared with the reward types in the task table, so the order matters: gold is
// 2, credit 3, a hero 4 and an item 5.
enum TaskRewardKind : uint8_t { kTaskExp = 1, kTaskGold, kTaskCredit, kTaskHero, kTaskItem };

/// The client counts down on its own, and may be this much ahead.
constexpr int64_t kSecondsOfGrace = 2;

// The minutes run from the moment the reward becomes the next one, not from the login.
struct OnlineReward {
    int32_t minutes = 0;
    std::vector<Reward> gifts;
};

/// One after the other, and anew with the first login of each day.
const std::vector<OnlineReward>& onlineRewards()
{
    constexpr uint16_t kSweepTicket = 30010;
    // Each wait begins when the reward before it is claimed, so the whole run takes about 1 + 5 +
    // 10 + 20 + 30 = 66 minutes. The position in this list is what an account counts as taken.
    static const std::vector<OnlineReward> rewards = {
        {1, {{Reward::kGold, 1000}}},
        {5, {{Reward::kCredit, 10}, {Reward::kManual, 10}}},
        {10, {{Reward::kGold, 3000}, {Reward::kItem, 2, kSweepTicket}}},
        {20, {{Reward::kCredit, 20}, {Reward::kFriendShip, 100}}},
        {30, {{Reward::kGold, 5000}, {Reward::kCredit, 30}, {Reward::kManual, 30}}},
    };
    return rewards;
}

/// The reward that comes next, with its clock running; null after the last.
const OnlineReward* nextOnlineReward(Account& account)
{
    if (account.onlineRewardsTaken >= onlineRewards().size())
        return nullptr;
    const OnlineReward& next = onlineRewards()[account.onlineRewardsTaken];
    // Started only once, or every further call would put the reward off again. A wait of 5 minutes
    // that starts at second 1000 is due at 1300.
    if (account.onlineRewardDue == 0)
        account.onlineRewardDue = engine::Clock::epochSeconds() + next.minutes * 60;
    return &next;
}

int32_t secondsToOnlineReward(const Account& account)
{
    // A due time that has passed gives 0, not a negative number.
    return static_cast<int32_t>(std::max<int64_t>(account.onlineRewardDue - engine::Clock::epochSeconds(), 0));
}

/// A new player owns all three already, so the chosen one grows instead of getting a twin.
void favourStarter(Account& account, uint8_t index)
{
    require(index < kStarterHeroes.size(), "there are only three first heroes");
    for (auto& [id, hero] : account.heroes) {
        if (hero.baseId == kStarterHeroes[index]) {
            // The maximum keeps a hero who has already grown beyond this level from being set
            // back.
            hero.level = std::max(hero.level, kChosenStarterLevel);
            return;
        }
    }
    addHero(account, kStarterHeroes[index], kChosenStarterLevel);
}

void grantTaskRewards(Session& session, const T_TaskInfo& task)
{
    Account& account = session.account;
    // The three lists of a task belong together by index. A hero comes once, whatever number
    // stands beside it, and a type that the switch doesn't know is passed over.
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
    // Paying comes last, so that nothing is taken for a task that isn't daily or from a player
    // whose VIP level doesn't allow it.
    return task.Type == kTaskDaily && vipLevelOf(session.account).finishTaskAtOnce &&
           pay(session.account.credit, session.realm.prices.getFinishTask());
}

int starsInWorld(const Account& account, const T_WorldInfo& world)
{
    int stars = 0;
    for (uint16_t stage : world.DungeonIDs)
        stars += starsOf(account, stage);
    return stars;
}

} // namespace

/// Tasks count from the moment they are open, so accepting one changes nothing.
bool acceptTask(Session& session, const MSG_REQUEST_ACCEPT_TASK& request)
{
    // An unknown id fails `require`, while a known task that isn't open is an ordinary refusal.
    const T_TaskInfo* task = session.tables.getTask(request.taskId);
    require(task, "there is no such task");
    if (!isTaskOpen(session.account, *task))
        return false;
    session.reply(MSG_RESP_ACCEPT_TASK{.taskId = task->ID});
    return true;
}

// Daily tasks are noted among today's, the others in the account's lasting set. The note is made
// only after the rewards were granted, and a refusal leaves before it.
bool completeTask(Session& session, const MSG_REQUEST_COMPLETE_TASK& request)
{
    const T_TaskInfo* task = session.tables.getTask(request.taskId);
    require(task, "there is no such task");
    Account& account = session.account;
    if (!isTaskOpen(account, *task))
        return false;

    // This task ignores both progress and the rewards in its table; the choice of a hero is all it
    // brings. For other tasks progress is looked at first, so no credit is spent on one that is
    // already fulfilled.
    if (task->ID == kStarterHeroTask)
        favourStarter(account, request.starterIndex);
    else if (progressOf(account, *task) >= task->CondValue || (request.withCredit && buysCompletion(session, *task)))
        grantTaskRewards(session, *task);
    else
        return false;

    (task->Type == kTaskDaily ? account.today.tasksDone : account.tasksDone).insert(task->ID);
    session.reply(MSG_RESP_COMPLETE_TASK{.taskId = task->ID});
    return true;
}

void recordCombo(Session& session, const MSG_REQUEST_ACHIEVEMENT_UPDATE& request)
{
    // The upper bound makes the cast below keep its value.
    require(request.mark == kBestComboMark && request.value <= INT32_MAX, "only combos are the client's to count");
    int32_t& best = session.account.achievementValues[kBestComboMark];
    best = std::max(best, static_cast<int32_t>(request.value));
    session.pushChanges();
}

void tellOnlineReward(Session& session, const MSG_REQUEST_ONLINE_REWARD_INFO&)
{
    using Info = MSG_RESP_ONLINE_REWARD_INFO;
    Account& account = session.account;
    // Notes today and compares it with the day noted before. Only this handler begins the run
    // anew, so a claim without an earlier question goes on with the old run.
    if (std::exchange(account.onlineRewardDay, account.today.number) != account.today.number) {
        account.onlineRewardsTaken = 0;
        account.onlineRewardDue = 0;
    }

    const OnlineReward* next = nextOnlineReward(account);
    if (!next)
        return session.reply(Info{.state = Info::kNoneLeft});
    const int32_t seconds = secondsToOnlineReward(account);
    session.reply(Info{.state = seconds > 0 ? Info::kCounting : Info::kReady, .seconds = seconds}, next->gifts);
}

bool claimOnlineReward(Session& session, const MSG_REQUEST_OBTAIN_ONLINE_REWARD&)
{
    using Claim = MSG_RESP_OBTAIN_ONLINE_REWARD;
    Account& account = session.account;
    // If no clock was running, this starts one, and the claim is then refused: even the shortest
    // wait of 60 seconds is more than the grace.
    const OnlineReward* due = nextOnlineReward(account);
    if (!due || secondsToOnlineReward(account) > kSecondsOfGrace)
        return false;

    for (const Reward& gift : due->gifts)
        grant(account, gift);
    ++account.onlineRewardsTaken;
    // Must be cleared before the next call, which starts a clock only at 0. With the old time left
    // in place, the following reward would be ready at once.
    account.onlineRewardDue = 0;

    if (const OnlineReward* next = nextOnlineReward(account))
        session.reply(Claim{.state = Claim::kNextFollows, .seconds = secondsToOnlineReward(account)}, next->gifts);
    else
        session.reply(Claim{.state = Claim::kNoneLeft});
    return true;
}

/// The request names the world only: its chests open in order.
bool claimStarChest(Session& session, const MSG_REQUEST_DUNGEON_STAR_REWARD& request)
{
    const T_WorldInfo* world = session.tables.getWorldInfo(request.worldId);
    const T_DungeonReward_Info* chests = session.tables.getDungeonRewardInfo(request.worldId);
    require(world && chests, "there is no such world with chests");

    Account& account = session.account;
    // The highest star mark whose chest was opened. The first request for a world creates the
    // entry with 0, so the search below begins with the first chest.
    uint8_t& claimed = account.claimedStars[request.worldId];
    // Finds the first mark above the claimed one, which needs the marks in ascending order. With
    // marks 10, 20 and 30 and 10 claimed, the next is 20: it takes 20 stars, opens the chest at
    // index 1, and 20 becomes the claimed mark.
    const auto next = std::ranges::upper_bound(chests->Stars, claimed);
    if (next == chests->Stars.end() || starsInWorld(account, *world) < *next)
        return false;

    const auto chest = static_cast<size_t>(next - chests->Stars.begin());
    // Every type other than gold pays credit.
    earn(chests->Types[chest] == kChestOfGold ? account.gold : account.credit, chests->Nums[chest]);
    // One request opens one chest; a player with stars enough for several has to ask again.
    claimed = *next;
    session.reply(MSG_RESP_DUNGEON_STAR_REWARD{.worldId = request.worldId});
    return true;
}

} // namespace server
