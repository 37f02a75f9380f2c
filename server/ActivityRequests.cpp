#include "Clock.h"
#include "TaskRecords.h"
#include "Topic.h"

namespace server {

namespace {

using Reward = T_OnlineReward;

struct OnlineReward {
    int32_t minutes = 0;
    std::vector<Reward> gifts;
};

/// One after the other, and anew with the first login of each day.
const std::vector<OnlineReward>& onlineRewards()
{
    constexpr uint16_t kSweepTicket = 30010;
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
    if (account.activities.onlineRewardsTaken >= onlineRewards().size())
        return nullptr;
    const OnlineReward& next = onlineRewards()[account.activities.onlineRewardsTaken];
    if (account.activities.onlineRewardDue == 0)
        account.activities.onlineRewardDue = engine::Clock::epochSeconds() + next.minutes * 60;
    shortenTimer(account.activities.onlineRewardDue, next.minutes * 60);
    return &next;
}

int32_t secondsToOnlineReward(const Account& account)
{
    return secondsUntil(account.activities.onlineRewardDue);
}

void tellOnlineReward(Session& session, const MSG_REQUEST_ONLINE_REWARD_INFO&)
{
    using Info = MSG_RESP_ONLINE_REWARD_INFO;
    Account& account = session.account;
    if (std::exchange(account.activities.onlineRewardsRenewed, false)) {
        account.activities.onlineRewardsTaken = 0;
        account.activities.onlineRewardDue = 0;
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
    const OnlineReward* due = nextOnlineReward(account);
    if (!due || secondsToOnlineReward(account) > kSecondsOfGrace)
        return false;

    for (const Reward& gift : due->gifts)
        grant(account, gift);
    ++account.activities.onlineRewardsTaken;
    account.activities.onlineRewardDue = 0;

    if (const OnlineReward* next = nextOnlineReward(account))
        session.reply(Claim{.state = Claim::kNextFollows, .seconds = secondsToOnlineReward(account)}, next->gifts);
    else
        session.reply(Claim{.state = Claim::kNoneLeft});
    return true;
}

void renewActivities(Session& session, int64_t /*lastDay*/)
{
    session.account.activities.onlineRewardsRenewed = true;
}

} // namespace

Topic activityTopic()
{
    Topic topic;
    topic.routes = {
        route(tellOnlineReward, MSG_RESP_ONLINE_REWARD_INFO{.state = MSG_RESP_ONLINE_REWARD_INFO::kNoneLeft}),
        route(claimOnlineReward, MSG_RESP_OBTAIN_ONLINE_REWARD{}),
        always<MSG_REQUEST_MONTHSIGNING_INFO>(MSG_RESP_MONTHSIGNING_INFO{}),
    };
    topic.beginDay = renewActivities;
    return topic;
}

} // namespace server
