/*
 * Sells heroes by id and checks that a sale goes through as a whole or not at all. A second login
 * of the same device then shows which heroes the account has kept.
 */
#include "ServerTest.h"
#include "StaticDB.h"

using namespace testing;

namespace {

/// Heroes 1 to 4 fight, 5 to 7 are spare.
const std::string kHeroes = "tutorial done;gold 0;hero 32 1 4;hero 1 1;hero 27 1;hero 35 1";

using Selling = ServerTest;

} // namespace

TEST_F(Selling, SpareHeroesFetchTheirPrices)
{
    CStaticDB tables;
    tables.loadAll();
    RawClient& client = logIn(kHeroes);

    // `count` says how much of the list is valid, so 7 stays. Hero 6 is base hero 27 and hero 5 is
    // base hero 1, by their order in kHeroes.
    client.ask<MSG_RESP_SELL_HERO>(MSG_REQUEST_SELL_HERO{.count = 2, .heroes = {6, 5, 7}});
    EXPECT_THAT(client.rows<MSG_RESP_SELL_HERO>(), ElementsAre(6, 5));
    EXPECT_EQ(client.pushed(Value::kGold), tables.getHeroInfo(1)->SellPrice + tables.getHeroInfo(27)->SellPrice);
    EXPECT_THAT(logIn().rows<MSG_RESP_PLAYER_DATA_HERO>(), SizeIs(5));
}

TEST_F(Selling, OneHeroWhoCannotBeSparedSavesThemAll)
{
    RawClient& client = logIn(kHeroes);
    ASSERT_EQ(
        client.ask<MSG_RESP_FETTER_FORMATION>(MSG_REQUEST_EXTRA_JUNIOR_FORMATION{.formation = 2, .heroes = {7}}).result,
        1);

    // In the team, in a bond slot, named twice, not owned, nobody
    for (uint32_t second : {1, 7, 5, 8, 0}) {
        EXPECT_EQ(client.ask<MSG_RESP_SELL_HERO>(MSG_REQUEST_SELL_HERO{.count = 2, .heroes = {5, second}}).count, 0);
        EXPECT_THAT(client.heard, SizeIs(1));
    }
    EXPECT_THAT(logIn().rows<MSG_RESP_PLAYER_DATA_HERO>(), SizeIs(7));
}

TEST_F(Selling, ACountBeyondTheListsLimitIsMalformed)
{
    RawClient& client = logIn(kHeroes);
    client.heard.clear();
    client.send(MSG_REQUEST_SELL_HERO{.count = 21, .heroes = {5}});
    EXPECT_THAT(client.heard, IsEmpty());
    // Taking the logged problem empties the log; left in, it would fail the test in TearDown.
    EXPECT_THAT(std::exchange(log.problems, {}), SizeIs(1));
}
