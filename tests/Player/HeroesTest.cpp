/*
 * Plays the server's answers to the player's hero data and checks heroes, formations, strength and
 * fragments. Static tables are replaced by short texts in which a tab separates fields and a
 * carriage return ends a row. Many of the checks ask the same question before and after one
 * change, so that an effect can be traced to that change.
 */
#include "HeroRecords.h"
#include "PlayerTest.h"
#include "Store.h"
#include "TemporaryFolder.h"
#include "shop_events.h"

using namespace testing;

using Heroes = PlayerTest;
using Ids = std::vector<le<uint32_t>>;

TEST_F(Heroes, OnlyTheLoginPagesFillTheAtlas)
{
    own(1, 32);
    // The same id again replaces the hero, but the atlas keeps both kinds. The update below adds
    // no kind, and selling hero 1 takes none away.
    own(1, 35);
    player.updateHeroDB({.id = 2, .baseId = 38});
    player.sellHero(Ids{1});
    EXPECT_EQ(player.getHeroInfoNums(), 1);
    EXPECT_THAT(player.getHeroAtlas(), ElementsAre(32, 35));
}

TEST_F(Heroes, ALevelGivesAtMostFiftySlots)
{
    // The fourth column holds the slots of a level. With 20 bought slots, level 1 gives 30 + 20,
    // level 2 gives 50 + 20 because its 60 are capped, and level 3 has no row, so only the bought
    // ones count.
    tables->setTable(kStaticPlayerLvl, "1\t1\t1\t30\t0\t0\t0\r2\t1\t1\t60\t0\t0\t0\r");
    player.addHeroGrid(20);
    for (const auto& [level, slots] : {std::pair{1, 50}, {2, 70}, {3, 20}}) {
        player.setLvl(uint8_t(level));
        EXPECT_EQ(player.getHeroGrids(), slots);
    }
}

TEST_F(Heroes, LocksAreKeptForEachAccountOfEachServer)
{
    const TemporaryFolder folder;
    player.setHeroLock(7, true);
    // The reload proves that the lock was stored and isn't just remembered.
    engine::Store::reload();
    EXPECT_TRUE(player.isHeroLock(7));
    player.setDBSrvID(2);
    EXPECT_FALSE(player.isHeroLock(7));
    player.setDBSrvID(0);
    player.setUserID(5);
    EXPECT_FALSE(player.isHeroLock(7));
}

TEST_F(Heroes, RefusalsChangeNothingButTellAndLowerTheOverlay)
{
    own(1, 32);
    // Each answer is refused for a zero or missing value and has a tip of its own.
    const std::pair<uint16_t, std::function<void()>> refusals[] = {
        {40163, [&] { player.addHeroGrid(0); }},
        {40161, [&] { player.sellHero({}); }},
        {40165, [&] { player.intensifyHero(0, 9, 9, Ids{1}); }},
        {40161, [&] { player.evolutionHero({}); }},
        {40235, [&] { player.SacrificeHero(Ids{0}); }},
        {40159, [&] { player.respRandomInfo({}); }},
    };
    // Marks hero 1 as waiting for an evolution, so that the refused answer has a hero whom it
    // could wrongly change.
    player.setTempEvolutionID(1);
    for (const auto& [text, refusal] : refusals) {
        // Put up anew for each case, because every refusal has to take the overlay down by itself.
        shell.registerWaitControl(kWaitRequest);
        refusal();
        EXPECT_THAT(shell.takeTips(), ElementsAre(textOf(text)));
        EXPECT_THAT(shell.waits, IsEmpty());
        ASSERT_NE(player.getHeroInfo(1), nullptr);
        EXPECT_EQ(player.getHeroInfo(1)->baseId, 32);
    }
}

TEST_F(Heroes, TheyGrowAsTheServerSays)
{
    for (uint32_t id : {1, 2, 3, 4})
        own(id, 32);
    // There are four heroes of kind 32, and the one asked about isn't counted.
    EXPECT_EQ(player.getCommonHeroNum(1), 3);

    // Hero 2 is used up, and id 99, which the player doesn't own, is passed over.
    player.intensifyHero(1, 7, 55, Ids{2, 99});
    player.SacrificeHero(Ids{3});
    // Both numbers are stored in one: 2 * 100 + 7 = 207.
    player.setHeroToTopInfo(1, 2, 7);
    player.setTempEvolutionID(4);
    player.evolutionHero({.id = 4, .baseId = 33});
    player.evolutionHero({.id = 1, .baseId = 34}); // a late answer about another hero

    EXPECT_THAT(player.getHeroInfos(), ElementsAre(Key(1), Key(4)));
    EXPECT_EQ(player.getHeroInfo(1)->level, 7);
    EXPECT_EQ(player.getHeroInfo(1)->exp, 55u);
    EXPECT_EQ(player.getHeroInfo(1)->advance, 207);
    EXPECT_EQ(player.getHeroInfo(4)->baseId, 33);
}

TEST_F(Heroes, AProposalBecomesTheFormationOnce)
{
    player.setJuniorFormaiton(2, 4, 9);
    // The proposal goes to formation 2, which isn't made the current one. That is why hero 5 isn't
    // in the current formation at the end.
    player.setTempCurHeroFormation(2);
    for (int slot = 0; slot < 4; ++slot)
        player.setTmpHeroFormation(slot, 5 + slot);
    // A proposal has the slots 0 to 3 only.
    EXPECT_FALSE(player.setTmpHeroFormation(4, 1));
    EXPECT_FALSE(player.isInFormation(5));

    player.refreshFormation();
    // The proposal was used up by the first call. A second one must not clear the formation with
    // an empty proposal.
    player.refreshFormation();

    EXPECT_EQ(player.getHeroFormation(2, 3), 8u);
    EXPECT_EQ(player.getHeroFormation(2, 4), 0u);
    EXPECT_TRUE(player.isInFormation(5) && player.isInJuniorFormation(2, 5) && player.isInJuniorFormation(9));
    EXPECT_FALSE(player.isInCurFormation(5) || player.isInJuniorFormation(5) || player.isInFormation(9));
}

TEST_F(Heroes, BondsRaiseOnlyThoseWhoFight)
{
    // Heroes 32 and 35 name each other in their rows, each with a raise of 50 percent when the
    // other is there.
    tables->setTable(kStaticFetters, "32\t32:35,1:50,0\t_\t_\t_\t_\r35\t32:35,1:50,0\t_\t_\t_\t_\r");
    own(1, 32);
    own(2, 35);
    const uint32_t plain = player.getHeroHp(1);
    player.setJuniorFormaiton(1, 2, 1);
    player.setJuniorFormaiton(1, 4, 2);

    // Without a formation the current one is used, and that isn't formation 1 yet, so there is no
    // raise.
    EXPECT_EQ(player.getHeroHp(1), plain);
    EXPECT_NEAR(player.getHeroHp(1, 1), plain * 1.5, 1);
    // Hero 2 has the same bond but stands in place 4, among those who don't fight. They serve a
    // bond without being raised by it.
    EXPECT_EQ(player.getHeroHp(2, 1), player.getHeroHp(2, 0));
    player.setCurHeroFormation(1);
    EXPECT_EQ(player.getHeroHp(1), player.getHeroHp(1, 1));
    EXPECT_GT(player.getHeroFighterByLv(1, 2), player.getHeroFighter(1));

    // Place 3 is looked at before place 4, so the search stops at the unknown hero and doesn't get
    // to hero 35.
    player.setJuniorFormaiton(1, 3, 77);
    EXPECT_EQ(player.getHeroHp(1), plain) << "a hero who is gone ends the search";
    EXPECT_EQ(player.getHeroHp(77) + player.getHeroAttack(77) + player.getHeroFighter(77), 0u);
    EXPECT_EQ(player.getHeroHpByLv(77, 1), 1u);
}

TEST_F(Heroes, OnlyTheFreeEggStartsTheCountdown)
{
    struct Shop : EggPageEvents, EggTwistedEvents {
        bool getEggFree() const override { return isFree; }
        void clearEggContainer() override { eggs = 0; }
        void addItemID(const T_EggInfo&) override { ++eggs; }
        bool isFree = false;
        int eggs = 0;
    } shop;

    // The answer claims 200 eggs, but no more than ten are shown. The draw wasn't free, so the
    // countdown that came with it is ignored.
    player.respRandomInfo({.count = 200, .freeRandomCD = 500});
    EXPECT_EQ(shop.eggs, 10);
    EXPECT_EQ(player.getFreeRandomCD(), 0u);

    shop.isFree = true;
    player.respRandomInfo({.count = 1, .freeRandomCD = 500});
    // One egg and not eleven, so the container is cleared before new ones are added.
    EXPECT_EQ(shop.eggs, 1);
    EXPECT_EQ(player.getFreeRandomCD(), 500u);

    engine::Clock::advance(200);
    EXPECT_EQ(player.getFreeRandomCD(), 300u);
    // 501 of the 500 seconds have passed. The value is unsigned, so it must stop at 0 instead of
    // wrapping to a huge number.
    engine::Clock::advance(301);
    EXPECT_EQ(player.getFreeRandomCD(), 0u);
}

TEST_F(Heroes, FragmentsCloseRanksWhenOneIsUsedUp)
{
    tables->setTable(kStaticItem,
                     "1\t0\t0\t0\t1\t0\t1\t0\t0\r10026\t26\t0\t0\t2\t0\t1\t0\t0\r10032\t32\t0\t0\t2\t0\t1\t0\t0\r");
    // Item 1 is no hero fragment and 20000 has no row, so two kinds are left. With true the number
    // is added, which gives 10032 a count of 3 + 3 = 6; with false, as below, it replaces the old
    // one.
    for (uint16_t item : {1, 10026, 10032, 10032, 20000})
        player.setItemNums(item, 3, true);
    EXPECT_THAT(player.getHeroPatchInfo(), SizeIs(2));

    player.setItemNums(10026, 0, false);
    const auto fragments = player.getHeroPatchInfo();
    // The keys are positions without gaps: when 10026 is gone, 10032 moves up from 1 to 0.
    ASSERT_THAT(fragments, ElementsAre(Key(0)));
    EXPECT_EQ(fragments.at(0).item->ID, 10032);
    EXPECT_EQ(fragments.at(0).count, 6);
}
