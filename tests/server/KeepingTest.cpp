// A request happens wholly or not at all, and what is stored stays readable.

#include "BuildSettings.h"
#include "ServerTest.h"
#include "Session.h"
#include "TemporaryFolder.h"

#include <fstream>
#include <sqlite3.h>

using namespace testing;

namespace {

constexpr int64_t kFirstUser = 10'000'001;
constexpr int64_t kSecondUser = 10'000'002;

// Keeps the accounts in a file in a folder of its own, so that a test can stop the server, start
// another on the same file and see what was really stored.
class Keeping : public ServerTest {
protected:
    void SetUp() override
    {
        engine::Clock::useFrameTime();
        restart();
    }

    // Clients go first, as they belong to the old server. A RawClient reference or a session taken
    // before is dead afterwards, so log in again.
    void restart()
    {
        clients.clear();
        start({.accountFile = folder.path("accounts.db")});
    }

    /// Goes at the file behind the server's back.
    void execute(const std::string& sql)
    {
        sqlite3* database = nullptr;
        sqlite3_open(folder.path("accounts.db").c_str(), &database);
        EXPECT_EQ(sqlite3_exec(database, sql.c_str(), nullptr, nullptr, nullptr), SQLITE_OK);
        sqlite3_close(database);
    }

    void refuseToWrite(int64_t user)
    {
        // The trigger makes SQLite fail an insert for this one user with 'no room', while other
        // accounts can still be written. It is stored in the file, so it lasts until it is
        // dropped, even past a restart.
        execute(fmt::format("create trigger broken before insert on accounts when new.userId = {} "
                            "begin select raise(abort, 'no room'); end",
                            user));
    }

    server::Session& sessionOf(int64_t user) { return *server->realm().playing.at(user); }
    int32_t storedGold(int64_t user) { return server->realm().accounts.find(user)->gold; }

    TemporaryFolder folder;
};

} // namespace

TEST_F(Keeping, APurchaseThatCannotBeSavedIsRefused)
{
    RawClient& client = logIn("tutorial done;diamonds 1000");
    refuseToWrite(kFirstUser);
    EXPECT_EQ(client.ask<MSG_RESP_SHOP_BUY>(MSG_REQUEST_SHOP_BUY{.entryId = 1}).result, 0);
    EXPECT_THAT(client.heard, SizeIs(1));
    EXPECT_THAT(log.takeProblems(), ElementsAre(HasSubstr("no room")));

    execute("drop trigger broken");
    // This request can be saved again and pushes what has changed. Diamonds still missing from the
    // refused purchase would show up here, or in the file after the restart.
    client.ask<MSG_RESP_FORMATION_HERO>(MSG_REQUEST_FORMATION_HERO{.heroes = {4, 3, 2, 1}});
    EXPECT_THAT(client.heard, SizeIs(1)) << "nothing of the purchase is left to push";
    restart();
    EXPECT_EQ(logIn().last<MSG_RESP_PLAYER_DATA_BASE>().credit, 1000);
}

TEST_F(Keeping, WorkThatStopsHalfwayLeavesNoTrace)
{
    RawClient& client = logIn("tutorial done;gold 7");
    client.send(MSG_REQUEST_ENTER_DUNGEON{.dungeonId = 101});
    client.heard.clear();

    server::Session& session = sessionOf(kFirstUser);
    // Touches the three things that a failed attempt has to put back: the account, the fight and
    // the queued replies.
    const auto begin = [&] {
        session.account.gold = 0;
        session.fight = {};
        session.reply(MSG_RESP_SHOP_BUY{.result = 1});
    };
    EXPECT_FALSE(session.attempt([&] { return begin(), false; }));
    EXPECT_THROW(session.attempt([&] { return begin(), server::require(false, "nonsense"), true; }), server::Malformed);

    // An empty attempt that succeeds would send and save whatever the two failed ones had left
    // behind.
    EXPECT_TRUE(session.attempt([] { return true; }));
    client.listen();
    EXPECT_THAT(client.heard, IsEmpty());
    EXPECT_EQ(session.fight.dungeon, 101);
    EXPECT_EQ(storedGold(kFirstUser), 7);
}

TEST_F(Keeping, TwoAccountsChangeTogetherOrNotAtAll)
{
    logIn("gold 100");
    RawClient& second = logIn("gold 100", "tablet");
    const auto handOver = [&] {
        server::Session& giver = sessionOf(kFirstUser);
        return giver.attempt([&] {
            EXPECT_FALSE(giver.other(77));
            giver.account.gold -= 10;
            giver.other(kSecondUser)->account.gold += 10;
            return true;
        });
    };

    EXPECT_TRUE(handOver());
    second.listen();
    EXPECT_EQ(second.pushed(Value::kGold), 110);

    // Only the second account can't be written. The first, though it could be, must stay at 90,
    // and the receiver's running session has to go back to 110 too.
    refuseToWrite(kSecondUser);
    EXPECT_FALSE(handOver());
    EXPECT_THAT(log.takeProblems(), SizeIs(1));
    EXPECT_THAT((std::array{storedGold(kFirstUser), storedGold(kSecondUser)}), ElementsAre(90, 110));
    EXPECT_EQ(sessionOf(kSecondUser).account.gold, 110);

    execute("drop trigger broken");
    restart();
    // Only the first player returns, so other() has to find the second account without a session.
    logIn();
    EXPECT_TRUE(handOver()) << "to somebody who is away";
    EXPECT_THAT((std::array{storedGold(kFirstUser), storedGold(kSecondUser)}), ElementsAre(80, 120));
}

TEST_F(Keeping, AnAccountOfTheFirstBuildsStillLoads)
{
    std::string state;
    // Reads one line, so the JSON must stay on a single line; a single quote in it would end the
    // SQL string below.
    std::getline(std::ifstream(engine::BuildSettings::sourceFolder() + std::string("tests/server/first_account.json")),
                 state);
    execute(fmt::format("insert into accounts values({}, 'Wanderer', '{}')", kFirstUser, state));

    // The second login reads the account as the first one left it.
    for (int login = 0; login < 2; ++login) {
        RawClient& client = logIn();
        EXPECT_EQ(client.last<MSG_RESP_PLAYER_DATA_BASE>().gold, 1166);
        EXPECT_EQ(client.last<MSG_RESP_PLAYER_DATA_BASE>().name.view(), "Wanderer");
        EXPECT_THAT(client.rows<MSG_RESP_PLAYER_DATA_HERO>(), Contains(Field(&MSG_HERO_DB::baseId, 25)));
        EXPECT_THAT(client.rows<MSG_RESP_PLAYER_DATA_DUNGEON>(), Contains(Field(&MSG_DUNGEON_DB::id, 202)));
        EXPECT_THAT(client.rows<MSG_RESP_PLAYER_DATA_TASK_FINISHED>(), Contains(kStarterHeroTask));
    }
}

TEST_F(Keeping, AnAccountOfANewerBuildIsLeftAlone)
{
    execute(fmt::format(R"(insert into accounts values({}, '', '{{"version":99}}'))", kFirstUser));
    // Were the refused row replaced by a fresh account, the second login would get in.
    for (int login = 0; login < 2; ++login) {
        EXPECT_THAT(logIn().all<MSG_RESP_ENTER_GAME_ERROR>(), SizeIs(1));
        EXPECT_THAT(log.takeProblems(), ElementsAre(HasSubstr("newer build")));
    }
}

TEST_F(Keeping, ACalendarThatWasFarAheadCostsNoDayAndPaysNoneTwice)
{
    const int64_t now = engine::Clock::epochSeconds();
    engine::Clock::setEpochSeconds(now + 400 * server::kSecondsPerDay);
    RawClient& client = logIn("tutorial done");
    const auto secondsToOnlineReward = [&] {
        return client.ask<MSG_RESP_ONLINE_REWARD_INFO>(MSG_REQUEST_ONLINE_REWARD_INFO{}).seconds;
    };
    EXPECT_EQ(secondsToOnlineReward(), 60);

    // Going back 400 days is no new day, so the count stays 1. The next midnight must still count,
    // though it lies long before the day of the first login.
    engine::Clock::setEpochSeconds(now);
    EXPECT_EQ(secondsToOnlineReward(), 60);
    EXPECT_EQ(sessionOf(kFirstUser).account.daysInAll, 1);

    engine::Clock::advance(server::secondsToMidnight());
    client.listen();
    EXPECT_EQ(client.last<MSG_RESP_PLAYER_DATA_BASE>().sumLogin, 2);
}
