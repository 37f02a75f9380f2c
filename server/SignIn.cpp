// The month's sign-in calendar.

#include "SignIn.h"

#include "Clock.h"
#include "Items.h"
#include "TaskRecords.h"
#include "Topic.h"

#include <bit>
#include <chrono>

namespace server {

namespace {

using Reward = T_OnlineReward;

constexpr uint8_t kSignInRefused = 1;
constexpr int32_t kMostDaysOfAMonth = 31;

/// As in 202606.
int32_t thisMonth()
{
    // tm_year counts from 1900 and tm_mon from 0, so June 2026 comes as 126 and 5, and gives 2026
    // * 100 + 5 + 1.
    const std::tm now = engine::Clock::localTime();
    return (now.tm_year + 1900) * 100 + now.tm_mon + 1;
}

unsigned daysOfThisMonth()
{
    using namespace std::chrono;
    // Takes the month apart again: 202602 gives 2026 and 2, whose last day is the 28th.
    return unsigned{(year(thisMonth() / 100) / (thisMonth() % 100) / last).day()};
}

uint32_t signedDaysOf(const Account& account)
{
    // One bit for each day, the lowest for the 1st. A month without a sign-in has no entry, and
    // reading doesn't make one.
    const auto& months = account.activities.signedDays;
    return months.contains(thisMonth()) ? months.at(thisMonth()) : 0;
}

/// For the month's n-th sign-in, whatever its date.
Reward signInReward(unsigned n)
{
    static const Reward kInTurn[] = {{Reward::kGold, 3000},
                                     {Reward::kCredit, 20},
                                     {Reward::kItem, 1, kHoneyCake},
                                     {Reward::kFriendShip, 200},
                                     {Reward::kItem, 3, kSwiftFeather},
                                     {Reward::kItem, 1, kCoinPurse}};
    // n counts from 1. The 1st, 8th and 15th sign-ins give 0, which is gold; the 7th gives 6, past
    // the six listed rewards, and so an egg. The 28th brings the violet one.
    const unsigned dayOfWeek = (n - 1) % 7;
    if (dayOfWeek < std::size(kInTurn))
        return kInTurn[dayOfWeek];
    return {Reward::kItem, 1, n == 28 ? kVioletGiftEgg : kBlueGiftEgg};
}

void sendCalendar(Session& session)
{
    MSG_RESP_MONTHSIGNING_INFO calendar{.days = static_cast<uint8_t>(daysOfThisMonth()),
                                        .signedDays = signedDaysOf(session.account)};
    // A slot stands for a number of sign-ins, not for a date: slot 0 shows the first reward, even
    // if the player starts on the 10th.
    for (unsigned slot = 0; slot < calendar.days; ++slot) {
        const Reward reward = signInReward(slot + 1);
        calendar.kinds[slot] = reward.kind;
        calendar.amounts[slot] = static_cast<uint16_t>(reward.count);
        calendar.ids[slot] = reward.id;
    }
    session.send(calendar);
}

void tellCalendar(Session& session, const MSG_REQUEST_MONTHSIGNING_INFO&)
{
    sendCalendar(session);
}

bool signIn(Session& session, const MSG_REQUEST_MONTHSIGNING&)
{
    if (!signToday(session.account))
        return false;
    // Today's bit is set by now and counts too: with two earlier sign-ins this gives 3, the honey
    // cake.
    const Reward reward = signInReward(std::popcount(signedDaysOf(session.account)));
    grant(session.account, reward);
    session.reply(
        MSG_RESP_MONSIGNING{.kind = reward.kind, .id = reward.id, .amount = static_cast<uint16_t>(reward.count)});
    return true;
}

/// "signed 1 2 5" names all days of this month that are signed; "signed 0" leaves none.
bool prepareCalendar(Account& account, const CStaticDB&, const std::string& word, std::span<const int32_t> days)
{
    if (word != "signed" || std::ranges::max(days) > kMostDaysOfAMonth)
        return false;
    // Cleared first, so the days named replace those signed before.
    uint32_t& signedDays = account.activities.signedDays[thisMonth()] = 0;
    // Day 5 gives 32 >> 1 = 16, the fifth bit. Day 0 gives 1 >> 1 = 0 and so marks nothing.
    for (int32_t day : days)
        signedDays |= 1u << day >> 1;
    return true;
}

} // namespace

bool signToday(Account& account)
{
    const uint32_t today = 1u << (engine::Clock::localTime().tm_mday - 1);
    uint32_t& signedDays = account.activities.signedDays[thisMonth()];
    // The exchange stores the month with today's bit and hands back the old value, so a second
    // call on the same day finds the bit and answers false.
    return !(std::exchange(signedDays, signedDays | today) & today);
}

Topic signInTopic()
{
    Topic topic;
    topic.routes = {
        readOnly(route(tellCalendar, MSG_RESP_MONTHSIGNING_INFO{})),
        route(signIn, MSG_RESP_MONSIGNING{.result = kSignInRefused}),
    };
    topic.sendAtMidnight = sendCalendar;
    topic.prepare = prepareCalendar;
    return topic;
}

} // namespace server
