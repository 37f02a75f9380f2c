/*
 * Answers requests about gifts that depend on time or standing: rewards for staying online, the
 * peach game, the daily credit of a month card, and VIP gifts. activityTopic ties the handlers to
 * their messages, and most of what they remember is in account.activities. The peach game needs an
 * order of calls: enterPeach notes the half day in the session, and payForCuts pays only while
 * that note is there. A new day merely sets a flag, which the next request for online reward
 * information acts on.
 */
#include "Clock.h"
#include "Days.h"
#include "Items.h"
#include "ShopRecords.h"
#include "TaskRecords.h"
#include "Topic.h"

namespace server {

namespace {

using Reward = T_OnlineReward;

// The minutes run from the moment this reward becomes the next one, not from the login.
struct OnlineReward {
    int32_t minutes = 0;
    std::vector<Reward> gifts;
};

/// One after the other, and anew with the first login of each day.
const std::vector<OnlineReward>& onlineRewards()
{
    static const std::vector<OnlineReward> rewards = {
        {1, {{Reward::kGold, 1000}}},
        {5, {{Reward::kCredit, 10}, {Reward::kManual, 10}}},
        {10, {{Reward::kGold, 3000}, {Reward::kItem, 2, kSwiftFeather}}},
        {20, {{Reward::kCredit, 20}, {Reward::kFriendShip, 100}}},
        {30, {{Reward::kGold, 5000}, {Reward::kCredit, 30}, {Reward::kManual, 30}}},
    };
    return rewards;
}

/// The reward that comes next, with its clock running; null after the last.
const OnlineReward* nextOnlineReward(Account& account)
{
    // onlineRewardsTaken doubles as the index of the next reward, so it must grow by one with each
    // claim and go back to 0 for a new round.
    if (account.activities.onlineRewardsTaken >= onlineRewards().size())
        return nullptr;
    const OnlineReward& next = onlineRewards()[account.activities.onlineRewardsTaken];
    // A due time of 0 means that the clock has not been started. For the second reward it is set 5
    // * 60 = 300 seconds ahead; later calls find it set and don't start it again.
    if (account.activities.onlineRewardDue == 0)
        account.activities.onlineRewardDue = engine::Clock::epochSeconds() + next.minutes * 60;
    shortenTimer(account.activities.onlineRewardDue, next.minutes * 60);
    return &next;
}

// Means something only after nextOnlineReward has run, since that is what sets the due time.
int32_t secondsToOnlineReward(const Account& account)
{
    return secondsUntil(account.activities.onlineRewardDue);
}

void tellOnlineReward(Session& session, const MSG_REQUEST_ONLINE_REWARD_INFO&)
{
    using Info = MSG_RESP_ONLINE_REWARD_INFO;
    Account& account = session.account;
    // Reads the flag and clears it in one step, so the rewards start over once for each renewal.
    // claimOnlineReward doesn't look at the flag: until this request comes, claims go on in the
    // old round.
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
    // A claim may come up to kSecondsOfGrace early, which allows for a client whose countdown runs
    // slightly ahead.
    if (!due || secondsToOnlineReward(account) > kSecondsOfGrace)
        return false;

    for (const Reward& gift : due->gifts)
        grant(account, gift);
    ++account.activities.onlineRewardsTaken;
    // Must be cleared before nextOnlineReward is called again, or the following reward would take
    // over the time that has just run out and be ready at once.
    account.activities.onlineRewardDue = 0;

    if (const OnlineReward* next = nextOnlineReward(account))
        session.reply(Claim{.state = Claim::kNextFollows, .seconds = secondsToOnlineReward(account)}, next->gifts);
    else
        session.reply(Claim{.state = Claim::kNoneLeft});
    return true;
}

// The peach can be cut once before noon and once after.

constexpr int32_t kGoldPerCut = 20;
/// What a finger can do in the time of a play.
constexpr int32_t kMostCuts = 250;

// Numbers the half days: on day 100 it is 200 before noon and 201 from noon on, when at most half
// a day is left. One number is thus enough to tell both the day and the half.
int64_t peachWindowNow()
{
    return 2 * today() + (secondsToMidnight() <= kSecondsPerDay / 2);
}

// Only the last half day played is kept, so a new one opens the game without any reset.
bool hasCutPeach(const Account& account)
{
    return account.activities.peachWindowPlayed == peachWindowNow();
}

void tellPeach(Session& session, const MSG_REQUEST_CUT_PEACH_INFO&)
{
    session.reply(MSG_RESP_CUT_PEACH_INFO{.playedToday = hasCutPeach(session.account),
                                          .goldPerCut = kGoldPerCut,
                                          .open = 1,
                                          .startHours = {0, 12},
                                          .endHours = {11, 23},
                                          .endMinutes = {59, 59}});
}

bool enterPeach(Session& session, const MSG_REQUEST_ENTER_CUT_PEACH&)
{
    if (hasCutPeach(session.account))
        return false;
    // Kept in the session and not in the account, so entering alone doesn't use up the play. The
    // half day of entering is the one that counts, even if noon passes before the result arrives.
    session.peachWindow = peachWindowNow();
    session.reply(MSG_RESP_ENTER_CUT_PEACH{.result = 1});
    return true;
}

bool payForCuts(Session& session, const MSG_REQUEST_UPDATE_CUT_PEACH_RESULT& request)
{
    if (session.peachWindow == 0)
        return false;

    int32_t cuts = 0, gold = 0;
    for (int32_t stage = 0; stage < std::ssize(request.cuts); ++stage) {
        // The cap holds for all stages together, and later stages pay more per cut. With 200 and
        // 100 cuts, the first stage counts 200 for 200 * 20 * 1 = 4000 gold, the second only the
        // remaining 50 for 50 * 20 * 2 = 2000.
        const int32_t counted = std::min<int32_t>(request.cuts[stage], kMostCuts - cuts);
        cuts += counted;
        gold += counted * kGoldPerCut * (stage + 1);
    }
    earn(session.account.gold, gold);
    // Marks the half day as played and clears the session's note in one step, so a second result
    // without entering again is refused.
    session.account.activities.peachWindowPlayed = std::exchange(session.peachWindow, 0);
    session.reply(MSG_RESP_UPDATE_CUT_PEACH_RESULT{.result = 1, .secondValue = gold, .firstValue = cuts});
    return true;
}

bool claimCardDiamonds(Session& session, const MSG_REQUEST_MONTHCARD_RECV&)
{
    MonthCardState& card = session.account.shop.card;
    const St_MonthCard* kind = session.realm.prices.getMonthCardInfo(card.type);
    // Needs a known kind of card, days left on it and no claim yet today. A missed day is not made
    // up for, since each claim pays a single day's credit.
    if (!kind || daysUntil(card.end) <= 0 || isToday(card.lastClaim))
        return false;

    earn(session.account.credit, kind->Credit);
    card.lastClaim = engine::Clock::epochSeconds();
    session.reply(
        MSG_RESP_MONTH_CARD_RECV{.credit = static_cast<uint32_t>(kind->Credit), .monthCardRecv = card.lastClaim});
    return true;
}

/// Level 0 gets nothing, and is shown what level 1 would get.
std::vector<Reward> vipGifts(uint8_t level)
{
    // Level 3 gets 30,000 gold, 150 credit and one cake; the number of cakes doesn't grow with the
    // level.
    const int32_t times = std::max<int32_t>(level, 1);
    return {{Reward::kGold, 10'000 * times}, {Reward::kCredit, 50 * times}, {Reward::kItem, 1, kHoneyCake}};
}

void tellVipReward(Session& session, const MSG_REQUEST_VIP_REWARD_INFO&)
{
    const uint8_t level = vipLevelOf(session.account).level;
    const bool taken = session.account.activities.vipRewardsTaken.contains(level);
    session.reply(MSG_RESP_VIP_REWARD_INFO{.result = 1, .taken = taken}, vipGifts(level));
}

bool claimVipReward(Session& session, const MSG_REQUEST_OBTAIN_VIP_REWARD&)
{
    const uint8_t level = vipLevelOf(session.account).level;
    // The insertion both checks and records the claim: it reports false when the level is already
    // there. Level 0 is tested first and so never enters the set. Only the current level can be
    // claimed, not one that was passed over.
    if (level == 0 || !session.account.activities.vipRewardsTaken.insert(level).second)
        return false;
    for (const Reward& gift : vipGifts(level))
        grant(session.account, gift);
    session.reply(MSG_RESP_OBTAIN_VIP_REWARD{.result = 1});
    return true;
}

void renewActivities(Session& session, int64_t /*lastDay*/)
{
    // Only raises the flag; tellOnlineReward resets the count and the clock when the client next
    // asks.
    session.account.activities.onlineRewardsRenewed = true;
}

} // namespace

Topic activityTopic()
{
    Topic topic;
    // The routes marked readOnly have handlers that leave the account alone: enterPeach writes to
    // the session only. tellOnlineReward is not among them, because asking can start a clock or a
    // new round.
    topic.routes = {
        route(tellOnlineReward, MSG_RESP_ONLINE_REWARD_INFO{.state = MSG_RESP_ONLINE_REWARD_INFO::kNoneLeft}),
        route(claimOnlineReward, MSG_RESP_OBTAIN_ONLINE_REWARD{}),
        readOnly(route(tellPeach, MSG_RESP_CUT_PEACH_INFO{})),
        readOnly(route(enterPeach, MSG_RESP_ENTER_CUT_PEACH{})),
        route(payForCuts, MSG_RESP_UPDATE_CUT_PEACH_RESULT{}),
        route(claimCardDiamonds, MSG_RESP_MONTH_CARD_RECV{}),
        readOnly(route(tellVipReward, MSG_RESP_VIP_REWARD_INFO{})),
        route(claimVipReward, MSG_RESP_OBTAIN_VIP_REWARD{}),
    };
    topic.beginDay = renewActivities;
    return topic;
}

} // namespace server
