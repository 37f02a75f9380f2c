/*
 * Plays elite stages, events, the tower with its sweeps and the world boss as a client would. A
 * stage is entered, then left with a score, while damage to the boss is reported during the fight.
 * Tests compare the replies and pushed values with the account that the server holds and with its
 * tables. Time passes by setting the calendar, and the client has to listen afterwards to hear
 * what the server sends because of it.
 */
#include "ServerTest.h"
#include "Session.h"

using server::kSecondsPerDay;

namespace {

constexpr uint16_t kFirstElite = 2001;
constexpr uint16_t kEventStage = 3001;
// Floor n of the tower is stage 4000 + n, so floor 1 is 4001.
constexpr uint16_t kFloorZero = 4000;
constexpr uint16_t kBossStage = 6001;
const std::string kVeteran = "tutorial done; level 30; stamina 400; ";

class Modes : public ServerTest {
protected:
    static bool enter(RawClient& client, uint16_t stage)
    {
        return client.ask<MSG_RESP_ENTER_DUNGEON>(MSG_REQUEST_ENTER_DUNGEON{.dungeonId = stage}).dungeonId == stage;
    }

    static MSG_RESP_LEAVE_DUNGEON leave(RawClient& client, uint16_t stage, int8_t score)
    {
        return client.ask<MSG_RESP_LEAVE_DUNGEON>(MSG_REQUEST_LEAVE_DUNGEON{.dungeonId = stage, .score = score});
    }

    static bool play(RawClient& client, uint16_t stage, int8_t score)
    {
        return enter(client, stage) && leave(client, stage, score).dungeonId == stage;
    }

    static bool enterBoss(RawClient& client)
    {
        const MSG_REQUEST_ENTER_WORLD_DUNGEON request{.dungeonId = kBossStage, .bossId = 1};
        return client.ask<MSG_RESP_ENTER_WORLD_DUNGEON>(request).state == 1;
    }

    /// In a fight that goes on.
    static void hitBoss(RawClient& client, int32_t damage, uint8_t striker = kWireHero)
    {
        // A report names its target by id, so the boss is asked for first. Damage is a negative
        // change, and count says that just changes[0] is filled.
        const auto boss = client.ask<MSG_RESP_WORLD_DUNGEON_INFO>(MSG_REQUEST_WORLD_DUNGEON_INFO{.bossId = 1}).boss;
        MSG_REQUEST_DUNGEON_ROUND_RET report{.reporterKind = striker, .count = 1};
        report.changes[0] = {kWireMonster, boss.id, -damage};
        client.send(report);
    }

    static MSG_RESP_LEAVE_DUNGEON strikeBoss(RawClient& client, int32_t damage, uint8_t striker = kWireHero)
    {
        EXPECT_TRUE(enterBoss(client));
        hitBoss(client, damage, striker);
        return leave(client, kBossStage, 0);
    }

    static void skip(int64_t seconds) { engine::Clock::setEpochSeconds(engine::Clock::epochSeconds() + seconds); }

    /// The client hears what comes of that time, and nothing else.
    static void wait(RawClient& client, int64_t seconds)
    {
        client.heard.clear();
        skip(seconds);
        client.listen();
    }

    // Takes the first player in the list, so it needs somebody logged in and is clear only while
    // there is just one.
    server::Account& account() { return server->realm().playing.begin()->second->account; }

    std::vector<server::Mail> mails(std::string_view title)
    {
        std::vector<server::Mail> found;
        for (const auto& [id, mail] : account().mail.box)
            if (mail.title.find(title) != std::string::npos)
                found.push_back(mail);
        return found;
    }

    /// Of that kind, in all mails of sweeps.
    int swept(uint8_t kind)
    {
        int sum = 0;
        for (const server::Mail& mail : mails("sweep"))
            for (const T_OnlineReward& reward : mail.attachments)
                sum += reward.kind == kind ? reward.count.get() : 0;
        return sum;
    }

    const T_DungeonInfo& floor(uint16_t number) { return *server->realm().tables.getClimbTowerInfos(number); }
};

TEST_F(Modes, FiveEliteStagesCanBeWonADayAndDefeatsDoNotCount)
{
    RawClient& client = logIn(kVeteran + "stages 101 108 1");
    EXPECT_FALSE(enter(client, kFirstElite + 1)) << "its story stage isn't won";
    EXPECT_TRUE(play(client, kFirstElite, 0));
    for (int win = 1; win <= 5; ++win) {
        ASSERT_TRUE(play(client, kFirstElite, 3));
        EXPECT_EQ(client.pushed(Value::kElitePlayTimes), win);
    }
    EXPECT_FALSE(enter(client, kFirstElite));
    EXPECT_FALSE(account().stars.contains(kFirstElite));

    wait(client, kSecondsPerDay);
    EXPECT_EQ(client.pushed(Value::kElitePlayTimes), 0);
    EXPECT_TRUE(client.all<MSG_RESP_DUNGEON_ACTIVE>().empty()) << "it never asked for the events";
    EXPECT_TRUE(enter(client, kFirstElite));
}

TEST_F(Modes, PlaysOfAnEventAreBoughtUpToTheLimitAndRenewedAtMidnight)
{
    RawClient& client = logIn(kVeteran + "diamonds 1000");
    const auto buy = [&] {
        return client.ask<MSG_RESP_DUNGEON_BUY>(MSG_REQUEST_DUNGEON_BUY{.dungeonId = kEventStage}).times;
    };
    const T_DungeonInfo& stage = *server->realm().tables.getDungeonInfo(kEventStage);
    for (int i = 0; i < stage.BuyTimes; ++i)
        EXPECT_EQ(buy(), 1);
    EXPECT_EQ(buy(), 0);
    EXPECT_EQ(account().credit, 1000 - stage.BuyTimes * stage.BuyPrice);

    int wins = 0;
    // Wins until an entry is refused; 20 ends the loop if none is.
    while (wins < 20 && play(client, kEventStage, 1))
        ++wins;
    EXPECT_EQ(wins, stage.DayTimes + stage.BuyTimes);
    // Asking for the events also matters for what follows: a client that has asked gets them anew
    // at midnight, while the one in the elite test hears nothing of them.
    EXPECT_EQ(client.ask<MSG_RESP_DUNGEON_ACTIVE>(MSG_REQUEST_DUNGEON_ACTIVE{}).playTimes[0], wins);

    wait(client, server::secondsToMidnight());
    const auto events = client.last<MSG_RESP_DUNGEON_ACTIVE>();
    EXPECT_EQ(events.dungeonIds[0], kEventStage);
    EXPECT_EQ(events.secondsLeft[0], uint32_t{kSecondsPerDay});
    EXPECT_EQ(events.playTimes[0] + events.buyTimes[0], 0);
}

TEST_F(Modes, OnlyAWinWithTheConditionClimbs)
{
    // The script gives the current floor and the highest one won. Gold and soul start at 0, so
    // that the account shows the reward itself.
    RawClient& client = logIn(kVeteran + "tower 1 0; gold 0; soul 0");
    EXPECT_FALSE(enter(client, kFloorZero + 2));
    ASSERT_TRUE(enter(client, kFloorZero + 1));
    EXPECT_EQ(leave(client, kFloorZero + 1, 2).score, 0);
    EXPECT_EQ(account().gold, 0);

    ASSERT_TRUE(enter(client, kFloorZero + 1));
    EXPECT_EQ(leave(client, kFloorZero + 1, 3).score, 3);
    EXPECT_EQ(client.pushed(Value::kTowerCurrentLevel), 2);
    EXPECT_EQ(client.pushed(Value::kTowerHighestLevel), 1);
    EXPECT_EQ(account().gold, floor(1).Gold);
    EXPECT_EQ(account().soul, int32_t(floor(1).SoulStone));
    EXPECT_EQ(account().stamina, 400);
}

TEST_F(Modes, ABoughtPlayOfTheTowerCostsMoreEachTimeAndIsPaidOnce)
{
    RawClient& client = logIn(kVeteran + "diamonds 70");
    const MSG_REQUEST_BUY_CLIMBTOWER_TIMES request{.dungeonId = kFloorZero + 1};
    const auto buy = [&] { return client.ask<MSG_RESP_BUY_CLIMB_TOWER_TIMES>(request).result == 1; };
    for (int i = 0; i < 5; ++i)
        ASSERT_TRUE(play(client, kFloorZero + 1, 0));
    EXPECT_FALSE(enter(client, kFloorZero + 1));

    // Two requests in a row take 20 diamonds together, and a single entry brings the count back to
    // 5, so they amount to one bought play. The next costs 40 and leaves 10.
    EXPECT_TRUE(buy() && buy());
    EXPECT_EQ(account().credit, 50);
    EXPECT_TRUE(enter(client, kFloorZero + 1));
    EXPECT_EQ(client.pushed(Value::kTowerPlayTimes), 5);
    EXPECT_TRUE(buy() && enter(client, kFloorZero + 1));
    EXPECT_EQ(account().credit, 10);
    EXPECT_FALSE(buy());
}

TEST_F(Modes, TheFirstResetIsFreeAndThereAreThreeADay)
{
    RawClient& client = logIn(kVeteran + "diamonds 150");
    const auto reset = [&] { return client.ask<MSG_RESP_CLIMB_TOWER>(MSG_REQUEST_RESET_CLIMBTOWER{}).result == 1; };
    EXPECT_FALSE(reset()) << "on the first floor";
    // The first reset takes nothing, the next two 50 each. Floor 1 is won before each, as there is
    // nothing to reset on it. The fourth fails with 50 diamonds still there, so the daily limit
    // stops it.
    for (const int left : {150, 100, 50}) {
        ASSERT_TRUE(play(client, kFloorZero + 1, 3) && reset());
        EXPECT_EQ(account().credit, left);
    }
    ASSERT_TRUE(play(client, kFloorZero + 1, 3));
    EXPECT_FALSE(reset());
}

TEST_F(Modes, ASweepPaysTheFloorsThatItHasPassedOnce)
{
    RawClient& client = logIn(kVeteran + "tower 1 31; diamonds 100");
    const auto start = [&] {
        return client.ask<MSG_RESP_RUSH_CLIMBTOWER_DUNGEON>(MSG_REQUEST_RUSH_CLIMBTOWER_DUNGEON{}).seconds;
    };
    const auto stop = [&] {
        return client.ask<MSG_RESP_STOP_RUSH_TOWER_DUNGEON>(MSG_REQUEST_STOP_RUSH_TOWER_DUNGEON{}).result;
    };

    // Thirty floors, from 1 up to 31, at 30 seconds each. The -1 below means that no level was
    // pushed.
    EXPECT_EQ(start(), 900);
    EXPECT_EQ(client.pushed(Value::kTowerCurrentLevel), -1) << "that would end it";
    EXPECT_EQ(start(), 0);
    EXPECT_FALSE(enter(client, kFloorZero + 1));
    EXPECT_EQ(stop(), 1);
    EXPECT_EQ(client.pushed(Value::kTowerCurrentLevel), 1) << "the client waits for it";
    EXPECT_TRUE(mails("sweep").empty());

    start();
    wait(client, 65);
    EXPECT_EQ(stop(), 1);
    EXPECT_EQ(client.pushed(Value::kTowerCurrentLevel), 3);
    EXPECT_EQ(swept(T_OnlineReward::kGold), floor(1).Gold + floor(2).Gold);
    EXPECT_EQ(stop(), 0);

    start();
    wait(client, 100);
    client.send(MSG_REQUEST_COMPLETE_RUSH_TOWER_DUNGEON{});
    EXPECT_EQ(client.pushed(Value::kTowerCurrentLevel), 31);
    // From floor 3, the 100 seconds have passed three more floors. From 6 to 31 there are 25 left,
    // at one diamond each.
    EXPECT_EQ(account().credit, 100 - 25);
    EXPECT_EQ(swept(T_OnlineReward::kCredit) + swept(T_OnlineReward::kHero), 0);
    const size_t paid = mails("sweep").size();
    wait(client, 1000);
    EXPECT_EQ(mails("sweep").size(), paid);
}

TEST_F(Modes, ASweepOutlastsMidnightAndACalendarTurnedBack)
{
    skip(server::secondsToMidnight() - 10);
    RawClient& client = logIn(kVeteran + "tower 1 5");
    client.send(MSG_REQUEST_RUSH_CLIMBTOWER_DUNGEON{});
    // Four floors take 120 seconds. Of these 20 pass, ten on each side of midnight, and 100
    // remain.
    wait(client, 20);
    EXPECT_EQ(client.last<MSG_RESP_PLAYER_DATA_BASE>().towerRushTime, 100);
    EXPECT_EQ(client.pushed(Value::kTowerCurrentLevel), -1);

    wait(client, -30 * kSecondsPerDay);
    // This would do for the whole sweep. One that waited for the calendar to make up the 30 days
    // would still be running.
    wait(client, 120);
    EXPECT_EQ(client.pushed(Value::kTowerCurrentLevel), 5);
}

TEST_F(Modes, TheTowersRankingHasThePlayerInPlace)
{
    RawClient& client = logIn(kVeteran + "tower 61 60");
    const auto page = [&](int number) {
        return client.ask<MSG_RESP_TOWER_RANK>(MSG_REQUEST_TOWER_RANK{.page = number});
    };
    const MSG_RESP_TOWER_RANK first = page(1);
    ASSERT_GE(first.ownRank, 1);
    EXPECT_EQ(client.rows<MSG_RESP_TOWER_RANK>().at(first.ownRank - 1), account().userId);
    EXPECT_GT(page(first.pages).count, 0);
    // INT32_MIN is among them because taking 1 from it, as for a count from 0, overflows an int.
    for (const int beyond : {0, -1, INT32_MIN, first.pages + 1})
        EXPECT_EQ(page(beyond).count, 0);
}

TEST_F(Modes, TriesAtTheBossComeBackByTheHourOrForDiamonds)
{
    RawClient& client = logIn(kVeteran + "diamonds 100");
    const auto buy = [&] {
        return client.ask<MSG_RESP_BOSS_DARE_TIME>(MSG_REQUEST_INCREASE_WORLDBOSS_TIMES{}).result == 1;
    };
    EXPECT_FALSE(buy());
    EXPECT_FALSE(enter(client, kBossStage));
    EXPECT_TRUE(enterBoss(client));
    wait(client, 600);
    // The hour began with the first try and isn't restarted by the next two: 3600 - 600 = 3000.
    EXPECT_TRUE(enterBoss(client) && enterBoss(client));
    EXPECT_EQ(client.pushed(Value::kWorldBossRecoverTime), 3000);
    EXPECT_FALSE(enterBoss(client));

    // One try returns after 3000 seconds, and 100 of the next hour are gone, hence 3500. The five
    // hours further down fill the tries up to 3 and stop there.
    wait(client, 3000 + 100);
    EXPECT_EQ(client.pushed(Value::kWorldBossTimes), 1);
    EXPECT_EQ(client.pushed(Value::kWorldBossRecoverTime), 3500);
    EXPECT_TRUE(buy());
    EXPECT_EQ(account().credit, 70);
    wait(client, 5 * 3600);
    EXPECT_EQ(client.pushed(Value::kWorldBossTimes), 3);
    EXPECT_EQ(client.pushed(Value::kWorldBossRecoverTime), 0);
}

TEST_F(Modes, DamageToTheBossPaysGoldTargetsAndRanks)
{
    RawClient& client = logIn(kVeteran + "gold 0");
    EXPECT_EQ(strikeBoss(client, 500, kWireMonster).score, 0) << "only the heroes' hits count";
    const auto targets = server->realm().tables.getBossSumRankVct();
    // One point short of the second target, so just the first pays. A try of 1 point then
    // completes it, as targets go by the sum, while the ranking's damage stays that of the best
    // try.
    const int32_t damage = targets[1].Harm;
    EXPECT_EQ(strikeBoss(client, damage - 1).gold, uint32_t(damage - 1) / 20);
    EXPECT_EQ(mails("target").size(), 1u);
    EXPECT_EQ(strikeBoss(client, 1).score, 1);
    EXPECT_EQ(mails("target").size(), 2u);
    EXPECT_EQ(client.last<MSG_RESP_BOSS_RANK_DATA>().damage, uint32_t(damage - 1));
    EXPECT_EQ(client.last<MSG_RESP_BOSS_RANK_DATA>().totalDamage, uint32_t(damage));

    // The calendar begins on a Monday.
    for (int day = 1; day <= 8; ++day) {
        // The best try is paid at the first midnight and not again. The week's mail comes with the
        // seventh, when Monday returns, and the total starts over.
        wait(client, kSecondsPerDay);
        EXPECT_EQ(mails("best try").size(), 1u);
        EXPECT_EQ(mails("weekly").size(), day < 7 ? 0u : 1u) << day;
    }
    EXPECT_EQ(account().modes.boss.total, 0);
}

TEST_F(Modes, ABrokenOffTryAtTheBossCountsAsIfThePlayerHadLeftIt)
{
    struct Days {
        int inTheFight;
        int away;
    };
    // Plays one course on a new server and returns what the second login hears, along with the
    // mails. Both are copies, because the next round destroys the clients. Runs differ only in
    // whether the fight is left.
    const auto whatTheNextLoginTells = [this](Days days, bool leaves) {
        clients.clear();
        start();
        engine::Clock::setEpochSeconds(engine::Clock::DefaultStartDate);
        RawClient& client = logIn(kVeteran + "gold 0; boss-damage 100 1000");
        EXPECT_TRUE(enterBoss(client));
        hitBoss(client, 20'000);
        wait(client, days.inTheFight * kSecondsPerDay);
        hitBoss(client, 3000);
        if (leaves)
            leave(client, kBossStage, 0);
        if (days.away > 0) {
            clients.clear();
            // Lets the server notice the lost connection on the day it happens, before the
            // calendar moves on.
            server->poll();
            skip(days.away * kSecondsPerDay);
        }

        logIn(); // while the first connection still stands, if it's the same day
        RawClient& next = logIn();
        next.send(MSG_REQUEST_WORLDBOSS_INFO{});
        // Two runs could be alike and both wrong, so the gold is checked by itself: 20,000 + 3000
        // damage, one gold for every 20.
        EXPECT_EQ(next.last<MSG_RESP_PLAYER_DATA_BASE>().gold, 23'000 / 20);
        std::vector<std::string> mails;
        for (const auto& [id, mail] : account().mail.box)
            mails.push_back(mail.title + mail.body);
        return std::pair(next.heard, mails);
    };
    // Seven days, as 0 + 7 or 1 + 6, also bring the turn of the week.
    for (const Days days : {Days{0, 0}, {0, 1}, {0, 7}, {1, 0}, {1, 1}, {1, 6}})
        EXPECT_TRUE(whatTheNextLoginTells(days, false) == whatTheNextLoginTells(days, true))
            << days.inTheFight << " in the fight, " << days.away << " away";
}

TEST_F(Modes, ATryAtTheBossThatWasNeverLeftCountsWhenTheNextFightBegins)
{
    RawClient& client = logIn(kVeteran + "gold 0");
    EXPECT_TRUE(enterBoss(client));
    hitBoss(client, 2000);
    // No leave request was sent, so entering stage 101 settles the old try: 2000 / 20 = 100 gold.
    // The total of 3000 at the end shows that it wasn't counted twice.
    EXPECT_TRUE(enter(client, 101));
    EXPECT_EQ(client.pushed(Value::kGold), 100);
    EXPECT_EQ(client.last<MSG_RESP_BOSS_RANK_DATA>().damage, 2000u);
    EXPECT_EQ(strikeBoss(client, 1000).gold, 50u);
    EXPECT_EQ(client.last<MSG_RESP_BOSS_RANK_DATA>().totalDamage, 3000u);
}

} // namespace
