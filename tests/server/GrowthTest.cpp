/*
 * Plays a raw client against the server to check how heroes grow by feeding, evolution,
 * advancement, training and refining. Each test logs in with a script of lines that builds the
 * account, sends requests and reads the replies and pushed values. Expected numbers come mostly
 * from the fixture's own static tables and from the price functions. Heroes get their ids in the
 * order of the script, so those added after kTeam begin at 5. A refusal shows as 0 in the reply.
 */
#include "GrowthRules.h"
#include "ServerTest.h"

using namespace testing;

namespace {

/// Heroes 1 to 4, who stand in the formation. Those of further lines are spare.
const std::string kTeam = "tutorial done;hero 32 1;hero 34 25;hero 122 5;hero 122 1;";

class Growth : public ServerTest {
protected:
    Growth() { tables.loadAll(); }

    /// The heroes as a new login finds them.
    std::vector<MSG_HERO_DB> storedHeroes() { return logIn().rows<MSG_RESP_PLAYER_DATA_HERO>(); }

    // Writes a price as login lines, so that an account owns just what one payment takes and a
    // test can expect 0 to be left.
    static std::string linesFor(const GrowthPrice& price)
    {
        std::string lines = fmt::format("gold {};soul {};", price.gold, price.soul);
        for (const auto& [item, count] : price.materials)
            lines += fmt::format("item {} {};", item, count);
        return lines;
    }

    CStaticDB tables;
};

} // namespace

TEST_F(Growth, FoodGivesItsKindsExperienceOrHalfOfItsOwn)
{
    // Hero 5 at level 1 gives its kind's DevourExp, hero 6 at level 7 half the experience gathered
    // up to there. The gold is the same sum, because a meal costs one gold for each point.
    const int32_t fresh = tables.getHeroInfo(40)->DevourExp;
    const int32_t grown = tables.getHeroLvlTotalExp(1, 7) / 2;
    RawClient& client = logIn(kTeam + fmt::format("hero 40 1;hero 40 7;hero 40 1;gold {}", fresh + grown));

    const auto reply =
        client.ask<MSG_RESP_DEVOUR_HERO>(MSG_REQUEST_DEVOUR_HERO{.heroId = 1, .count = 2, .materials = {5, 6}});
    EXPECT_EQ(tables.getHeroLvlTotalExp(3, reply.level) + reply.exp, fresh + grown);
    EXPECT_LT(reply.exp, tables.getHeroExpInfo(3, reply.level));
    EXPECT_THAT(client.rows<MSG_RESP_DEVOUR_HERO>(), ElementsAre(5, 6));
    EXPECT_EQ(client.pushed(Value::kGold), 0);

    const MSG_REQUEST_DEVOUR_HERO withoutGold{.heroId = 1, .count = 1, .materials = {7}};
    EXPECT_EQ(client.ask<MSG_RESP_DEVOUR_HERO>(withoutGold).heroId, 0);
    EXPECT_THAT(storedHeroes(), SizeIs(5));
}

TEST_F(Growth, FeedingEndsAtTheCap)
{
    RawClient& client = logIn(kTeam + "hero 40 1;hero 98 1 2;gold 1000000");
    const auto reply =
        client.ask<MSG_RESP_DEVOUR_HERO>(MSG_REQUEST_DEVOUR_HERO{.heroId = 5, .count = 1, .materials = {6}});
    // One hero of kind 98 is more than enough to reach the cap. The surplus is dropped, so exp is
    // 0, and hero 7 is then refused in spite of the gold.
    EXPECT_EQ(reply.level, tables.getHeroMaxLvl(1));
    EXPECT_EQ(reply.exp, 0);
    const MSG_REQUEST_DEVOUR_HERO more{.heroId = 5, .count = 1, .materials = {7}};
    EXPECT_EQ(client.ask<MSG_RESP_DEVOUR_HERO>(more).heroId, 0);
}

TEST_F(Growth, OnlySpareHeroesAreConsumed)
{
    const auto price = advancePrice(tables, {.baseId = 122, .advance = 208});
    ASSERT_TRUE(price->needsOffering);
    // Heroes 5 to 8 are all of kind 122. Hero 5 is the one that grows, 6 is truly spare, and the
    // two requests below tie up 7 and 8. The added gold keeps a meal from failing for want of
    // money.
    RawClient& client = logIn(kTeam + "hero 122 1 4;advance 5 208;" + linesFor(*price) + "gold 1000000");
    client.send(MSG_REQUEST_FORMATION_HERO{.formation = 3, .heroes = {7}});
    client.send(MSG_REQUEST_EXTRA_JUNIOR_FORMATION{.formation = 1, .heroes = {8}});

    // In the team, in another formation, in a bond slot, unknown, nobody, named twice.
    for (uint32_t other : {4, 7, 8, 99, 0, 6}) {
        SCOPED_TRACE(other);
        const MSG_REQUEST_DEVOUR_HERO meal{.heroId = 5, .count = 2, .materials = {6, other}};
        EXPECT_EQ(client.ask<MSG_RESP_DEVOUR_HERO>(meal).heroId, 0);
        client.ask<MSG_RESP_SACRIFICE_HERO>(MSG_REQUEST_SACRIFICE_HERO{.count = 2, .heroes = {6, other}});
        EXPECT_THAT(client.rows<MSG_RESP_SACRIFICE_HERO>(), ElementsAre(0));
        // An offering is a single id, so it can't be named twice. As 6 alone would be accepted,
        // hero 5 offers itself in that round.
        const MSG_REQUEST_ADVANCE_HERO step{.heroId = 5, .materialId = other == 6 ? 5 : other};
        EXPECT_EQ(client.ask<MSG_RESP_ADVANCE_HERO>(step).result, 0);
    }
    const MSG_REQUEST_DEVOUR_HERO itself{.heroId = 5, .count = 1, .materials = {5}};
    EXPECT_EQ(client.ask<MSG_RESP_DEVOUR_HERO>(itself).heroId, 0);

    EXPECT_EQ(client.ask<MSG_RESP_ADVANCE_HERO>(MSG_REQUEST_ADVANCE_HERO{.heroId = 5, .materialId = 6}).step, 9);
    EXPECT_THAT(storedHeroes(), SizeIs(7));
}

TEST_F(Growth, EvolutionNeedsTheCapAndTheWholePrice)
{
    const GrowthPrice price = evolutionPrice(*tables.getHeroInfo(34));
    GrowthPrice lessGold = price, lessMaterial = price;
    --lessGold.gold;
    --lessMaterial.materials.back().count;
    const auto evolves = [&](const char* device, const GrowthPrice& owned, uint32_t hero) {
        // Another device name gives each case an account of its own. Hero 5 stands at level 24,
        // one short of the cap that hero 2 has reached.
        RawClient& client = logIn(kTeam + "hero 34 24;training 2 9 8 7;" + linesFor(owned), device);
        return client.ask<MSG_RESP_EVOLUTION_HERO>(MSG_REQUEST_EVOLUTION_HERO{.heroId = hero}).hero;
    };
    EXPECT_EQ(evolves("a", lessGold, 2).id, 0);
    EXPECT_EQ(evolves("b", lessMaterial, 2).id, 0);
    EXPECT_EQ(evolves("c", price, 5).id, 0);

    const MSG_HERO_DB hero = evolves("d", price, 2);
    EXPECT_THAT((std::array<uint32_t, 4>{hero.id, hero.baseId, hero.level, hero.fosterHp}), ElementsAre(2, 35, 25, 9));
    EXPECT_EQ(clients.back().last<MSG_RESP_ADD_HERO_GRAPH>().baseId, 35);
    EXPECT_EQ(clients.back().pushed(Value::kGold), 0);
}

TEST_F(Growth, AdvanceClimbsStepByStep)
{
    RawClient& client = logIn(kTeam + "hero 122 1;hero 113 1;advance 3 9;advance 4 909;advance 5 208;gold 1000000;"
                                      "soul 9999;item 21 99;item 24 99;item 31 99;item 34 99");
    const auto step = [&](uint32_t hero, uint32_t offering = 0) {
        const auto reply =
            client.ask<MSG_RESP_ADVANCE_HERO>(MSG_REQUEST_ADVANCE_HERO{.heroId = hero, .materialId = offering});
        return reply.result ? reply.stage * 100 + reply.step : -1;
    };
    EXPECT_EQ(step(1), -1) << "three stars";
    EXPECT_EQ(step(4), -1) << "at the top";
    EXPECT_EQ(step(5, 6), -1) << "of another family";
    EXPECT_EQ(step(3, 5), -1) << "an offering that isn't needed";
    // Step 9 of stage 0 leads to step 0 of stage 1, written as 100. The price is in the row of the
    // step reached, and the gold lacks just this one, so the four refusals cost nothing.
    EXPECT_EQ(step(3), 100);
    EXPECT_EQ(client.pushed(Value::kGold), 1000000 - tables.getHeroAdvanceInfo(1, 0)->Cost[0].second);
    EXPECT_EQ(step(3), 101);
    EXPECT_EQ(step(3), 102);
    EXPECT_EQ(client.pushed(Value::kSoul), 9999 - tables.getHeroAdvanceInfo(1, 2)->Cost[0].second);
}

TEST_F(Growth, TrainingCountsOnceAndOnlyWhenItIsKept)
{
    const MSG_REQUEST_FOSTER_HERO tenRolls{.times = 10, .heroId = 1};
    const MSG_REQUEST_FOSTER_SURE keep{.heroId = 1};
    RawClient& client = logIn(kTeam + "gold 1000000;item 20001 25");
    ASSERT_GT(client.ask<MSG_RESP_FOSTER_HERO>(tenRolls).hpChange, 0);
    client.send(MSG_REQUEST_FOSTER_GIVEUP{.heroId = 1});
    EXPECT_EQ(client.ask<MSG_RESP_FOSTER_SURE>(keep).hp, 0);

    // Ten rolls use ten items: 25 - 10 - 10 leaves 5. The two refusals that follow must not wipe
    // the result still waiting to be kept.
    const int hp = client.ask<MSG_RESP_FOSTER_HERO>(tenRolls).hpChange;
    EXPECT_EQ(client.ask<MSG_RESP_FOSTER_HERO>(tenRolls).result, 0) << "five items are left";
    EXPECT_EQ(
        client.ask<MSG_RESP_FOSTER_HERO>(MSG_REQUEST_FOSTER_HERO{.withCredit = 1, .times = 1, .heroId = 1}).result, 0);

    RawClient& later = logIn();
    // The waiting result outlives the connection. The answer is the hero's total, so the same hp
    // twice means that it was added once.
    EXPECT_EQ(later.ask<MSG_RESP_FOSTER_SURE>(keep).hp, hp);
    EXPECT_EQ(later.ask<MSG_RESP_FOSTER_SURE>(keep).hp, hp);
}

TEST_F(Growth, TrainingEndsAtTheCaps)
{
    const T_HeroInfo& kind = *tables.getHeroInfo(32);
    // Leaves room for 2, 0 and 1 points. Ten rolls are cut to that room and still cost 100
    // diamonds; once kept, all three values are at their caps.
    RawClient& client = logIn(kTeam + fmt::format("vip 2;diamonds 500;training 1 {} {} {}", kind.FosterHpMax - 2,
                                                  kind.FosterAttackMax, kind.FosterSpeedMax - 1));
    const MSG_REQUEST_FOSTER_HERO rolls{.withCredit = 1, .times = 10, .heroId = 1};
    const auto result = client.ask<MSG_RESP_FOSTER_HERO>(rolls);
    EXPECT_THAT((std::array{result.hpChange, result.attackChange, result.speedChange}), ElementsAre(2, 0, 1));
    EXPECT_EQ(client.pushed(Value::kCredit), 400);
    client.send(MSG_REQUEST_FOSTER_SURE{.heroId = 1});
    EXPECT_EQ(client.ask<MSG_RESP_FOSTER_HERO>(rolls).result, 0);
}

TEST_F(Growth, RefiningPaysJadeForFightersOfThreeStarsOrMore)
{
    RawClient& client = logIn(kTeam + "hero 32 1;hero 122 9;hero 34 1;hero 96 1;hero 101 1");
    for (uint32_t unfit : {7, 8, 9}) {
        client.ask<MSG_RESP_SACRIFICE_HERO>(MSG_REQUEST_SACRIFICE_HERO{.count = 2, .heroes = {5, unfit}});
        EXPECT_THAT(client.rows<MSG_RESP_SACRIFICE_HERO>(), ElementsAre(0));
    }
    client.ask<MSG_RESP_SACRIFICE_HERO>(MSG_REQUEST_SACRIFICE_HERO{.count = 2, .heroes = {5, 6}});
    EXPECT_THAT(client.rows<MSG_RESP_SACRIFICE_HERO>(), ElementsAre(5, 6));
    EXPECT_EQ(client.pushed(Value::kGodJade),
              tables.getHeroInfo(32)->TempleStone + tables.getHeroInfo(122)->TempleStone);
}
