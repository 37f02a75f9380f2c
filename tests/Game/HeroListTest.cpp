/*
 * Checks which heroes the hero list offers, ticks and sends away, with the slot rules and the
 * fragment order beside it. A test gives the player heroes with own(), places some with arrange(),
 * and opens the one shared list in a given state through listIn(). ticked() then reads the
 * selection back, and sent shows what was requested. Ids follow the order of the own() calls, so
 * the expected numbers depend on that order.
 */
#include "HeroList.h"
#include "GrowthRules.h"
#include "HeroFragments.h"
#include "HeroInfo.h"
#include "HeroListModes.h"
#include "HeroPicks.h"
#include "HeroRecords.h"
#include "MainMenu.h"
#include "OwnedHeroes.h"

#include "ShellTest.h"
#include "growth_events.h"

#include <gmock/gmock.h>

using namespace testing;

namespace {

using Ids = std::vector<uint32_t>;

// These are ids in the static hero table, used as baseId. Many expectations rest on the stars of
// these heroes, so a change in the table can shift the lists.
enum Kind : uint16_t {
    kOneStar = 1,
    kTwoStars = 2,
    kSixStars = 27,
    // Of three stars, and named in one bond.
    kFireStarter = 32,
    kWaterStarter = 35,
    kWoodStarter = 38,
    kFourStars = 57,
    kTreasure = 96,
    kFood = 100,
};

struct HeroListTest : ShellTest {
    HeroListTest()
    {
        load();
        player.setLvl(30);
    }

    /// Their ids count on from 1.
    void own(std::initializer_list<uint16_t> kinds, int each = 1, uint8_t level = 1)
    {
        for (uint16_t kind : kinds)
            for (int i = 0; i < each; ++i)
                player.addHeroInfo({.id = ++lastId, .level = level, .baseId = kind});
    }

    /// Four main slots, then the bond slots.
    void arrange(uint8_t formation, Ids places)
    {
        // Places left out become 0, an empty slot.
        places.resize(CPlayer::kJuniorSlots);
        player.setTempCurHeroFormation(formation);
        for (int slot = 0; slot < CPlayer::kMainSlots; ++slot)
            player.setTmpHeroFormation(slot, places[slot]);
        player.refreshFormation();
        // The bond formation repeats the main heroes in its first four places, so bond slot n lies
        // at place 4 + n.
        for (uint8_t place = 0; place < CPlayer::kJuniorSlots; ++place)
            player.setJuniorFormaiton(formation, place, places[place]);
    }

    static Ids listed(E_HeroListState state, uint32_t target = 0)
    {
        return listedHeroes(heroListMode(state), heroListMode(state).sortKey, target);
    }

    static CHeroList& listIn(E_HeroListState state)
    {
        CHeroList& list = *mainMenu()->getHeroList();
        list.setHeroListState(state);
        list.initListInfo();
        return list;
    }

    static Ids ticked()
    {
        const auto heroes = HeroListEvents::get().selectedHeroes();
        return {heroes.begin(), heroes.end()};
    }

    CPlayer& player = *CPlayer::Instance();
    uint32_t lastId = 0;
};

// Takes the place of the level-up screen while it lives: it names the hero to be fed and counts
// how often the list asks for the offerings to be shown anew.
struct LevelUpScreen : HeroIntensifyEvents {
    uint32_t getTargetID() const override { return target; }
    void refreshIntensifyOfferingsInfo() override { ++refreshes; }
    uint32_t target = 0;
    int refreshes = 0;
};

} // namespace

TEST_F(HeroListTest, EachStateOffersItsHeroesInItsOrder)
{
    // The ids become 1 to 8 here, then 9 for the hero at its highest level and 10 for the unknown
    // kind, which appears in no list.
    own({kFireStarter, kFourStars, kWaterStarter, kOneStar, kSixStars, kTreasure, kFood, kFireStarter});
    own({kOneStar}, 1, CStaticDB::Instance()->getHeroMaxLvl(1));
    own({60000}); // of a kind that only the server knows
    // Hero 1 stands in the current formation and 3 in its bond slot, while 2 stands only in
    // formation 1. That is why selling leaves out 1, 2 and 3.
    arrange(1, {2, 1});
    arrange(0, {1, 0, 0, 0, 3});
    player.setCurHeroFormation(0);

    const std::pair<E_HeroListState, Ids> cases[] = {
        {kHeroListBrowse, {2, 1, 3, 5, 7, 8, 6, 9, 4}},
        {kHeroListSell, {6, 9, 4, 8, 7, 5}},
        {kHeroListSacrifice, {1, 2, 3, 8, 5}},
        {kHeroListAdvanceTarget, {2, 5}},
        {kHeroListAdvanceOfferings, {8}},
        {kHeroListFosterTarget, {1, 2, 3, 9, 4, 8, 6, 7, 5}},
        {kHeroListIntensifyTarget, {2, 1, 3, 5, 7, 8, 6, 4}},
        {kHeroListIntensify, {7, 9, 4, 8, 5, 6}},
        {kHeroListIntensifyOfferings, {7, 9, 4, 8, 5, 6}},
        {kHeroListFetter, {1, 3, 8}},
        {kHeroListEvolutionTarget, {1, 3, 8, 9, 4}},
        {kHeroListFormationTarget, {1, 3, 5, 2, 8, 9, 4}},
    };
    for (const auto& [state, heroes] : cases)
        EXPECT_EQ(listed(state, 1), heroes) << "in state " << int{state};
}

TEST_F(HeroListTest, EveryKeyHasItsReverse)
{
    own({kOneStar}, 1, 2);
    own({kSixStars}, 1, 50);
    for (E_HeroSortKey key : {kHeroSortLevel, kHeroSortFighter, kHeroSortStar, kHeroSortHp, kHeroSortAttack,
                              kHeroSortSpeed, kHeroSortAttribute, kHeroSortSkill, kHeroSortExp}) {
        // Both lists start in the same order. They differ afterwards only if the key tells the two
        // heroes apart and its reverse turns them round.
        Ids strongest{1, 2}, weakest{1, 2};
        sortHeroes(strongest, key);
        sortHeroes(weakest, weakestFirst(key));
        EXPECT_NE(strongest, weakest) << "key " << int{key};
    }
}

TEST_F(HeroListTest, SlotsRefuseWhoWouldStandTwice)
{
    own({kFireStarter, kWaterStarter, kWoodStarter}, 2);
    own({kOneStar});
    // Heroes 1 and 3 hold main slots and 5 a bond slot; 2, 4 and 6 are their doubles.
    arrange(0, {1, 3, 0, 0, 5});

    struct Case {
        uint32_t hero, slotHero;
        uint16_t refusal;
    };
    // Hero 2 may replace 1, its own kind, but may not join it from an empty slot. Hero 4 may not
    // replace 1, because its double 3 would stay.
    for (const auto& [hero, slotHero, refusal] : std::initializer_list<Case>{{1, 1, 40153},
                                                                             {3, 1, 0},
                                                                             {2, 1, 0},
                                                                             {4, 1, 40473},
                                                                             {2, 0, 40473},
                                                                             {5, 1, 40627},
                                                                             {6, 1, 40473},
                                                                             {7, 0, 0}})
        EXPECT_EQ(mainSlotRefusal(hero, slotHero), refusal) << hero << " for " << slotHero;
    // Standing in a main slot also counts against a bond slot: 1 gives 40148, and its double 2
    // gives 40473. Hero 6 passes only when it replaces its double 5.
    for (const auto& [hero, slotHero, refusal] :
         std::initializer_list<Case>{{1, 0, 40148}, {5, 5, 40148}, {2, 5, 40473}, {6, 0, 40473}, {6, 5, 0}, {7, 0, 0}})
        EXPECT_EQ(bondSlotRefusal(hero, slotHero), refusal) << hero << " for " << slotHero;
}

TEST_F(HeroListTest, TickingStopsAtTheLimitAndSparesFormationsAndTheTarget)
{
    own({kOneStar}, 9);
    arrange(2, {0, 0, 0, 0, 8});
    HeroSelection selection;
    selection.setPurpose(Ticking::Feeding);

    // A bond slot in formation 2 protects hero 8, and 9 is the target. Six ticks fill the
    // selection, so 7 is refused until a second toggle unticks 2.
    EXPECT_EQ(selection.toggle(8, 9), 40155);
    EXPECT_EQ(selection.toggle(9, 9), 40156);
    for (uint32_t hero = 1; hero <= 6; ++hero)
        EXPECT_EQ(selection.toggle(hero, 9), 0);
    EXPECT_EQ(selection.toggle(7, 9), 40176);
    EXPECT_EQ(selection.toggle(2, 9), 0);
    EXPECT_EQ(selection.toggle(7, 9), 0);
    EXPECT_EQ(Ids(selection.heroes().begin(), selection.heroes().end()), Ids({1, 3, 4, 5, 6, 7}));
}

TEST_F(HeroListTest, AutomaticSelectionGoesByPurposeAndGrade)
{
    own({kOneStar, kOneStar, kTwoStars, kFourStars, kTreasure, kFood, kSixStars, kFireStarter});
    arrange(0, {8});
    LevelUpScreen screen;
    screen.target = 7;

    listIn(kHeroListSell).autoSel();
    EXPECT_EQ(ticked(), Ids({5, 2, 1, 3}));
    listIn(kHeroListSacrifice).autoSel();
    EXPECT_EQ(ticked(), Ids({4, 7}));

    CHeroList& list = listIn(kHeroListBrowse);
    // Treasure 5 and target 7 stay out. The grades do not bind the food hero 6: with {4} alone it
    // is still ticked first, followed by 4.
    list.autoSel(kHeroListIntensify);
    EXPECT_EQ(ticked(), Ids({6, 2, 1, 3}));
    *list.autoStars() = {4};
    list.delSel();
    list.autoSel();
    EXPECT_EQ(ticked(), Ids({6, 4}));

    screen.target = 1; // whose one star needs no more than the first
    list.delSel();
    list.autoSel();
    EXPECT_EQ(ticked(), Ids({6}));
    EXPECT_EQ(*listIn(kHeroListSell).autoStars(), StarGrades({1, 2, 3}));
}

TEST_F(HeroListTest, RefiningGroupsStepThroughTheHeroesAndStartAgain)
{
    own({kFireStarter}, 7);
    CHeroList& list = listIn(kHeroListSacrifice);
    // A group holds five at most, so seven heroes give five, then two, then the first five again.
    for (const Ids& group : {Ids{7, 6, 5, 4, 3}, Ids{2, 1}, Ids{7, 6, 5, 4, 3}}) {
        list.ExtrangeGroup();
        EXPECT_EQ(ticked(), group);
    }
    // Without this the next group would be {2, 1}; clearing the ticks also sends the stepping back
    // to the start.
    list.delSel();
    list.ExtrangeGroup();
    EXPECT_EQ(ticked(), Ids({7, 6, 5, 4, 3}));
}

TEST_F(HeroListTest, NobodyGivesALockedHeroAway)
{
    own({kFireStarter}, 3);
    listIn(kHeroListSacrifice).autoSel();
    ASSERT_EQ(ticked(), Ids({3, 2, 1}));
    CHeroInfo& page = *mainMenu()->getHeroInfo();
    page.initHeroInfoByOnlyId(2);
    // The lock comes while the hero is ticked, so it must take the tick away as well as keep the
    // hero out of later lists. Being fed costs the hero nothing, so it remains a target.
    page.onLockIconClick();

    EXPECT_EQ(ticked(), Ids({3, 1}));
    EXPECT_FALSE(mayBeGivenAway(2));
    for (E_HeroListState state : {kHeroListSell, kHeroListSacrifice, kHeroListAdvanceOfferings, kHeroListIntensify,
                                  kHeroListIntensifyOfferings})
        EXPECT_THAT(listed(state, 1), Not(Contains(2))) << "in state " << int{state};
    EXPECT_THAT(listed(kHeroListIntensifyTarget), Contains(2));
}

TEST_F(HeroListTest, FoodStaysWithItsHeroesWhenTheListChanges)
{
    own({kFourStars, kTwoStars, kTwoStars, kTwoStars});
    player.setGold(1000000);
    LevelUpScreen screen;
    screen.target = 1;
    CHeroList& list = listIn(kHeroListIntensify);
    list.autoSel();

    // Ticks go by hero id, not by row, so a new hero that moves the rows changes nothing. Hero 3
    // then enters a formation, and opening the list again drops it with one refresh, leaving 4 and
    // 2.
    player.updateHeroDB({.id = 5, .level = 1, .baseId = kOneStar}); // stands before them all
    EXPECT_EQ(screen.refreshes, 0);
    arrange(1, {3});
    listIn(kHeroListIntensifyOfferings);
    EXPECT_EQ(screen.refreshes, 1);

    list.sentIntensifyMsg();
    const auto requests = sent->all<MSG_REQUEST_DEVOUR_HERO>();
    ASSERT_THAT(requests, SizeIs(1));
    EXPECT_EQ(requests[0].heroId, 1);
    EXPECT_EQ(requests[0].count, 2);
    EXPECT_THAT(requests[0].materials, ElementsAre(4, 2, 0, 0, 0, 0));
}

TEST_F(HeroListTest, FeedingNeedsItsPriceExactly)
{
    own({kFourStars, kTwoStars});
    LevelUpScreen screen;
    screen.target = 1;
    CHeroList& list = listIn(kHeroListIntensify);
    list.autoSel();
    const int32_t price = feedingPrice(expAsFood(*CStaticDB::Instance(), *player.getHeroInfo(2)));

    // One coin short, the request is held back and the tip is shown; the single message at the end
    // comes from the second try.
    player.setGold(price - 1);
    list.sentIntensifyMsg();
    EXPECT_EQ(shownTip(), kTipGetGold);
    player.setGold(price);
    list.sentIntensifyMsg();
    EXPECT_THAT(sent->all<MSG_REQUEST_DEVOUR_HERO>(), SizeIs(1));
}

TEST_F(HeroListTest, HeroesAreGivenUpOnlyForWhatTheyWereTickedFor)
{
    own({kFireStarter}, 2);
    player.setGold(1000000);
    CHeroList& list = listIn(kHeroListSacrifice);
    list.autoSel();
    sent->messages.clear();

    list.sentSellHeroMsg();
    list.sentIntensifyMsg();
    EXPECT_THAT(sent->messages, IsEmpty());
    list.setHeroListState(kHeroListIntensifyOfferings);
    EXPECT_THAT(ticked(), IsEmpty());
}

TEST_F(HeroListTest, ARequestThatCannotLeaveKeepsTheTicks)
{
    own({kFireStarter}, 2);
    CHeroList& list = listIn(kHeroListSacrifice);
    list.autoSel();
    {
        // This link, with nothing overridden, takes the place of the working one until the block
        // ends.
        const struct : SendLink {
        } noConnection;
        list.sendRefingMsg();
    }
    EXPECT_THAT(ticked(), SizeIs(2));

    list.sendRefingMsg();
    EXPECT_THAT(ticked(), IsEmpty());
    EXPECT_EQ(list.getTemplesStone(), 2 * CStaticDB::Instance()->getHeroInfo(kFireStarter)->TempleStone);
}

TEST_F(HeroListTest, ALateReplyFillsTheBondSlotThatWasAskedFor)
{
    own({kFireStarter, kWaterStarter, kWoodStarter});
    arrange(0, {1, 0, 0, 0, 2});
    struct : HeroMenuEvents {
        int getFetterBtnTag() const override { return slot; }
        int slot = 2;
    } formation;

    CHeroList& list = listIn(kHeroListFetter);
    list.sendFetterFormation(3);
    EXPECT_THAT(sent->all<MSG_REQUEST_EXTRA_JUNIOR_FORMATION>().at(0).heroes, ElementsAre(2, 0, 3, 0, 0, 0));
    EXPECT_FALSE(player.isInJuniorFormation(3));

    // The chosen button changes before the reply comes. Reading it again would put hero 3 over
    // hero 2 at place 4, instead of at place 6.
    formation.slot = 0;
    list.callFetterFormationReply(true);
    EXPECT_EQ(player.getJuniorID(0, 4), 2);
    EXPECT_EQ(player.getJuniorID(0, 6), 3);
}

TEST_F(HeroListTest, FragmentsThatAreCompleteComeFirstAndTheOthersByStars)
{
    // Fragments of a hero are items numbered 10000 plus its kind. Only the two-star hero has
    // enough of them, so it goes before the six-star one.
    for (auto [kind, count] : {std::pair(kOneStar, 1), {kTwoStars, 255}, {kSixStars, 1}, {kFireStarter, 1}})
        player.setItemNums(10000 + kind, count, false);

    std::vector<uint16_t> kinds;
    for (const HeroFragments& fragments : ownedFragments())
        kinds.push_back(fragments.hero->ID);
    EXPECT_THAT(kinds, ElementsAre(kTwoStars, kSixStars, kFireStarter, kOneStar));
}
