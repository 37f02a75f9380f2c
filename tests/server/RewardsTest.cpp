/*
 * Plays through the server's rewards as a client would: daily tasks and their refresh,
 * achievements, login rows, monthly sign-ins, the peach game, cards and VIP gifts. Small helpers
 * send a request and boil its reply down to granted or refused, so a test reads as a list of
 * steps. Time moves by hand through the engine's clock, and pass() then gives the server a turn,
 * in which it pushes what has changed. Since ask() empties `heard`, pushed data has to be read
 * before the next request.
 */
#include "ServerTest.h"
#include "Session.h"

using namespace testing;

namespace {

constexpr int64_t kHour = 60 * 60;
constexpr int64_t kDay = 24 * kHour;

class Rewards : public ServerTest {
protected:
    // Whoever comes first in `playing`, so it suits tests with one player in the game, and
    // somebody must be in it. The reference leads into the live session, which lets a test set
    // progress or diamonds directly.
    server::Account& account() { return server->realm().playing.begin()->second->account; }

    /// With the player in the game.
    static void pass(RawClient& client, int64_t seconds)
    {
        // What was heard goes first, so that afterwards `heard` holds just what the server pushes
        // in its one turn at the new time.
        client.heard.clear();
        engine::Clock::advance(static_cast<double>(seconds));
        client.listen();
    }

    static std::map<uint16_t, MSG_DAILYTASK_DB> dealt(const RawClient& client)
    {
        std::map<uint16_t, MSG_DAILYTASK_DB> tasks;
        for (const MSG_DAILYTASK_DB& task : client.rows<MSG_RESP_PLAYER_DATA_DAILY_TASK>())
            tasks[task.id] = task;
        return tasks;
    }

    static bool completes(RawClient& client, uint16_t task, bool pays = false)
    {
        const MSG_REQUEST_COMPLETE_TASK request{.taskId = task, .withCredit = pays};
        return client.ask<MSG_RESP_COMPLETE_TASK>(request).taskId == task;
    }

    static bool refreshes(RawClient& client)
    {
        return client.ask<MSG_RESP_REFRESH_DAILY_TASK>(MSG_REQUEST_REFRESH_DAILY_TASK{}).result;
    }

    static bool claims(RawClient& client, uint16_t achievement)
    {
        const MSG_REQUEST_ACHIEVEMENT_COMPLETE request{.achievementId = achievement};
        return client.ask<MSG_RESP_ACHIEVEMENT_COMPLETE>(request).achievementId == achievement;
    }

    static bool claimsDay(RawClient& client, uint32_t day)
    {
        return client.ask<MSG_RESP_LASTS_LOGIN_REWARD>(MSG_REQUEST_LASTSLOGIN_REWARD{.day = day}).result;
    }

    static MSG_RESP_MONSIGNING sign(RawClient& client)
    {
        return client.ask<MSG_RESP_MONSIGNING>(MSG_REQUEST_MONTHSIGNING{});
    }

    static bool entersPeach(RawClient& client)
    {
        return client.ask<MSG_RESP_ENTER_CUT_PEACH>(MSG_REQUEST_ENTER_CUT_PEACH{}).result;
    }

    static MSG_RESP_UPDATE_CUT_PEACH_RESULT cut(RawClient& client, uint16_t slow, uint16_t quick, uint16_t quickest)
    {
        const MSG_REQUEST_UPDATE_CUT_PEACH_RESULT request{.cuts = {slow, quick, quickest}};
        return client.ask<MSG_RESP_UPDATE_CUT_PEACH_RESULT>(request);
    }
};

} // namespace

TEST_F(Rewards, TenDailyTasksAreDealtAndNoneBehindAGate)
{
    RawClient& novice = logIn("tutorial done;vip 5", "novice");
    EXPECT_THAT(dealt(novice), AllOf(SizeIs(10), Not(Contains(Key(AnyOf(508, 509, 510))))));
    EXPECT_FALSE(completes(novice, 509, true)) << "what isn't dealt isn't paid";

    RawClient& veteran = logIn("tutorial done;level 25;stages 101 108 1", "veteran");
    std::set<uint16_t> seen;
    // The loop's step lets a day pass, so the second round reads a fresh deal. Both deals hold
    // 501, so together they show at most 10 + 10 - 1 = 19 different tasks, which has to cover the
    // whole table.
    for (int day = 0; day < 2; ++day, pass(veteran, kDay)) {
        EXPECT_THAT(dealt(veteran), AllOf(SizeIs(10), Contains(Key(501))));
        for (const auto& [id, task] : dealt(veteran))
            seen.insert(id);
    }
    EXPECT_EQ(seen.size(), server->realm().tables.getDailyTaskInfos().size());
}

TEST_F(Rewards, ARefreshKeepsWhatWaitsAndBringsBackWhatWasClaimed)
{
    RawClient& client = logIn("tutorial done;vip 3;diamonds 95");
    account().tasks.progressToday = {{501, 1}, {502, 5}, {503, 5}};
    EXPECT_TRUE(completes(client, 501));
    EXPECT_TRUE(completes(client, 505, true));
    EXPECT_FALSE(completes(client, 505, true));
    const int32_t diamonds = account().credit;

    EXPECT_TRUE(refreshes(client));
    // A refresh costs 20 diamonds; `diamonds` was read after 505 was paid for, so nothing else is
    // in the difference.
    EXPECT_EQ(client.pushed(Value::kCredit), diamonds - 20);
    EXPECT_EQ(client.last<MSG_RESP_PLAYER_DATA_DAILY_TASK>().refreshTimes, 1);
    // Not const, because operator[] may insert; a task that is missing would show up as a row with
    // id 0 and fail the match. Claimed 505 is back at 0 and 0, while 501 keeps its 1 and 1.
    auto tasks = dealt(client);
    EXPECT_THAT((std::array{tasks[501], tasks[502], tasks[503], tasks[505]}),
                ElementsAre(FieldsAre(501, 1, 1), FieldsAre(502, 0, 5), FieldsAre(503, 0, 5), FieldsAre(505, 0, 0)));

    const int32_t left = account().credit;
    EXPECT_FALSE(refreshes(client)) << "they would be the same";
    EXPECT_EQ(account().credit, left);
    // Claiming 502 gives the next refresh something to bring back, which the refused one lacked.
    EXPECT_TRUE(completes(client, 502));
    EXPECT_TRUE(refreshes(client));
    EXPECT_TRUE(completes(client, 505, true));
    EXPECT_FALSE(refreshes(client)) << "the day's second was the last";
    pass(client, kDay);
    EXPECT_EQ(client.last<MSG_RESP_PLAYER_DATA_DAILY_TASK>().refreshTimes, 0);
    account().credit = 19;
    EXPECT_FALSE(refreshes(client));
}

TEST_F(Rewards, ARefreshDealsTheTasksThatSatOut)
{
    RawClient& client = logIn("tutorial done;level 25;stages 101 108 1;vip 5;diamonds 999");
    for (int day = 0; day < 12; ++day, pass(client, kDay)) {
        // Has to be copied out before the refresh, whose request clears `heard`; after it dealt()
        // reads the new list. Twelve refreshes at 20 take 240 of the 999 diamonds.
        const auto before = dealt(client);
        account().tasks.progressToday[502] = 5; // its reward waits, so one fewer takes turns
        EXPECT_TRUE(refreshes(client));
        for (const T_TaskInfo& task : server->realm().tables.getDailyTaskInfos())
            EXPECT_TRUE(before.contains(task.ID) || dealt(client).contains(task.ID)) << task.ID << " on day " << day;
    }
}

TEST_F(Rewards, DailyTasksCanBeFinishedAtOnceForTheirPrice)
{
    EXPECT_TRUE(completes(logIn("tutorial done;diamonds 10", "guest"), 502, true));
    EXPECT_FALSE(completes(logIn("tutorial done;diamonds 9", "poor"), 502, true));
    EXPECT_FALSE(completes(logIn("tutorial done", "hasty"), 1, true)) << "the main line can't be bought";
}

TEST_F(Rewards, AchievementsAreClaimedInOrderOnceAndOnlyWhenReached)
{
    RawClient& client = logIn("tutorial done;level 10;stages 101 108 3;stages 201 208 2");
    // The order counts, since a grant changes what comes next: 102 is refused until 101 is
    // claimed, and 101 is refused the second time.
    const std::pair<uint16_t, bool> tries[] = {{102, false}, {101, true},  {101, false}, {102, true},
                                               {103, false}, {301, true},  {302, true},  {303, false},
                                               {501, true},  {502, false}, {1701, false}};
    for (const auto& [achievement, granted] : tries)
        EXPECT_EQ(claims(client, achievement), granted) << achievement;

    RawClient& again = logIn();
    EXPECT_THAT(again.rows<MSG_RESP_PLAYER_DATA_ACHIEVEMENTFINISHED>(), ElementsAre(101, 102, 301, 302, 501));
    EXPECT_FALSE(claims(again, 102));
}

TEST_F(Rewards, AnAchievementsHeroComesOnce)
{
    RawClient& client = logIn("tutorial done");
    account().daysInAll = 14;
    EXPECT_TRUE(claims(client, 701) && claims(client, 702));
    const size_t heroes = account().heroes.size();
    EXPECT_TRUE(claims(client, 703));
    EXPECT_EQ(account().heroes.size(), heroes + 1);
    EXPECT_TRUE(account().atlas.contains(96));
}

TEST_F(Rewards, TheRowOfLoginsBeginsAnewOnItsEighthDayAndAfterAGap)
{
    RawClient& client = logIn("tutorial done");
    for (uint32_t day : {1, 2, 3, 4, 5, 6, 7, 1, 2}) {
        EXPECT_THAT(client.last<MSG_RESP_PLAYER_DATA_BASE>().lastsLogin, day);
        // Bit n stands for day n and bit 0 stays unset: on day 3, (1 << 3) - 2 = 6, the bits of
        // days 1 and 2. Read before the claims, whose requests clear `heard`.
        EXPECT_THAT(client.last<MSG_RESP_PLAYER_DATA_BASE>().loginRewardsTaken, (1 << day) - 2);
        // Tomorrow's reward can't be had today. Day 7 is the last of the row, so no next day is
        // tried.
        EXPECT_TRUE(day == 7 || !claimsDay(client, day + 1));
        // Braces evaluate from left to right, so the first claim is paid and the second is
        // refused.
        EXPECT_THAT((std::array{claimsDay(client, day), claimsDay(client, day)}), ElementsAre(true, false));
        pass(client, kDay);
    }
    // Without a turn for the server in between, a whole day goes by unseen. The sum of 11 is the
    // nine days of the loop, the tenth that its last step reached, and this login.
    engine::Clock::advance(2 * kDay);
    const auto base = logIn().last<MSG_RESP_PLAYER_DATA_BASE>();
    EXPECT_THAT((std::array<int32_t, 3>{base.lastsLogin, base.loginRewardsTaken, base.sumLogin}),
                ElementsAre(1, 0, 11));
}

TEST_F(Rewards, EachDayOfALeapFebruaryIsSignedOnceForTheRewardThatItsSlotShows)
{
    // 21215 days of 86400 seconds after the start of 1970, so midnight UTC.
    constexpr int64_t kFirstOfFebruary2028 = 1832976000;
    engine::Clock::setEpochSeconds(kFirstOfFebruary2028);
    RawClient& client = logIn("tutorial done;signed 0");
    const auto february = client.ask<MSG_RESP_MONTHSIGNING_INFO>(MSG_REQUEST_MONTHSIGNING_INFO{});
    ASSERT_EQ(february.days, 29);
    for (int slot = 0; slot < february.days; ++slot, pass(client, kDay)) {
        const auto reward = sign(client);
        EXPECT_THAT((std::array<int, 4>{reward.result, reward.kind, reward.id, reward.amount}),
                    ElementsAre(0, february.kinds[slot], february.ids[slot], february.amounts[slot]));
        EXPECT_EQ(sign(client).result, 1);
    }
    EXPECT_THAT((std::array{account().items[30005], account().items[30006]}), ElementsAre(3, 1));

    // Pushed unasked when the last step of the loop reached 1 March.
    const auto march = client.last<MSG_RESP_MONTHSIGNING_INFO>();
    EXPECT_THAT((std::array<uint32_t, 2>{march.days, march.signedDays}), ElementsAre(31, 0));
    pass(client, 4 * kDay);
    EXPECT_EQ(sign(client).amount, march.amounts[0]) << "the first sign-in, though on the fifth";
    // The bits go by the date, from bit 0 for the first, though the reward went by the number of
    // sign-ins.
    EXPECT_EQ(client.ask<MSG_RESP_MONTHSIGNING_INFO>(MSG_REQUEST_MONTHSIGNING_INFO{}).signedDays, 1 << 4);

    engine::Clock::setEpochSeconds(kFirstOfFebruary2028);
    EXPECT_EQ(sign(client).result, 1) << "turning the calendar back brings no day again";
}

TEST_F(Rewards, ThePeachPaysOnceAWindowAndOnlyAfterAnEntry)
{
    RawClient& first = logIn("tutorial done;gold 0");
    EXPECT_EQ(cut(first, 1, 1, 1).result, 0);
    EXPECT_TRUE(entersPeach(first));

    RawClient& client = logIn();
    EXPECT_EQ(cut(client, 1, 1, 1).result, 0) << "the entry went with the connection";
    EXPECT_TRUE(entersPeach(client)) << "and has used nothing up";
    // Slow cuts pay 20, quick ones 40 and the quickest 60: 10 * 20 + 5 * 40 + 2 * 60 = 520, for 17
    // cuts.
    const auto paid = cut(client, 10, 5, 2);
    EXPECT_THAT((std::array{paid.firstValue, paid.secondValue}), ElementsAre(17, 520));
    EXPECT_EQ(cut(client, 10, 5, 2).result, 0);

    // The times fit a clock that starts at noon, with windows of half a day: this step reaches
    // 23:59:59, the next one 11:59:59 in the morning, and 18 seconds more go past noon.
    pass(client, 12 * kHour - 1);
    EXPECT_FALSE(entersPeach(client));
    pass(client, 12 * kHour);
    EXPECT_TRUE(entersPeach(client));
    pass(client, 18);
    // At most 250 cuts count, filled from the slow ones up: 200 slow and 50 quick.
    EXPECT_EQ(cut(client, 200, 60'000, 60'000).firstValue, 250);
    EXPECT_EQ(account().gold, 520 + 200 * 20 + 50 * 40);
    EXPECT_TRUE(entersPeach(client)) << "a play that ends after noon is the morning's";
}

TEST_F(Rewards, ACardPaysOnceOnEachOfItsCalendarDays)
{
    const auto claim = [](RawClient& client) -> uint32_t {
        return client.ask<MSG_RESP_MONTH_CARD_RECV>(MSG_REQUEST_MONTHCARD_RECV{}).credit;
    };
    EXPECT_EQ(claim(logIn("tutorial done", "guest")), 0);

    RawClient& client = logIn("tutorial done;card 2 2");
    pass(client, 12 * kHour - 1);
    // The last second of the first day; one second later it is a new date and the card pays again.
    EXPECT_THAT((std::array{claim(client), claim(client)}), ElementsAre(120, 0));
    pass(client, 1);
    EXPECT_EQ(claim(client), 120);
    EXPECT_EQ(claim(logIn()), 0);
    engine::Clock::advance(kDay);
    EXPECT_EQ(claim(logIn()), 0) << "it has run out";
}

TEST_F(Rewards, EachVipLevelHasOneGift)
{
    RawClient& client = logIn("tutorial done;gold 0");
    const auto takes = [&] { return client.ask<MSG_RESP_OBTAIN_VIP_REWARD>(MSG_REQUEST_OBTAIN_VIP_REWARD{}).result; };
    const auto ask = [&] { return client.ask<MSG_RESP_VIP_REWARD_INFO>(MSG_REQUEST_VIP_REWARD_INFO{}); };
    EXPECT_EQ(ask().count, 3);
    EXPECT_FALSE(takes());
    for (int level : {1, 2}) {
        account().chargedCredit = server::vipLevels()[level].chargeCredit;
        EXPECT_THAT((std::array{ask().taken, takes(), takes(), ask().taken}), ElementsAre(0, 1, 0, 1));
    }
    EXPECT_EQ(account().gold, 30'000);
}
