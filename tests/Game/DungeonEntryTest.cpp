/*
 * Checks the rules for entering, sweeping and rating stages, and for the helpers and drops that go
 * with them. A test sets up the shared CPlayer, calls challengeStage or presses the button of the
 * ready screen, and reads the outcome from the tip, the menu and the captured requests. The small
 * structs stand in for screens: their overrides answer while an object of them is alive, so it has
 * to exist before the call that needs it.
 */
#include "AllRecords.h"
#include "FriendsManager.h"
#include "MainMenu.h"
#include "Player.h"
#include "ReadyInfo.h"
#include "StageDrops.h"
#include "StageEntry.h"
#include "StaticDB.h"
#include "StoryProgress.h"

#include "ShellTest.h"
#include "battle_events.h"
#include "dungeon_events.h"
#include "mode_events.h"

#include <gmock/gmock.h>

using namespace testing;

namespace {

constexpr uint16_t kStoryStage = 101;
constexpr uint16_t kEliteStage = 2001;
constexpr uint16_t kEventStage = 3001;

struct DungeonEntryTest : ShellTest {
    DungeonEntryTest()
    {
        load();
        player.setLvl(1);
        player.setManual(50);
    }

    /// Answers the kind of the tip that refuses the stage, or 0.
    static int refusalOf(uint16_t stage, E_Copy_Type tab)
    {
        // Closes what an earlier call left open, so that the tip read below belongs to this stage.
        gameManager()->closeCommonTip();
        const bool accepted = challengeStage(stage, tab);
        EXPECT_EQ(accepted, shownTip() == 0);
        return shownTip();
    }

    static void fightWith(const MSG_AID_DB& helper)
    {
        // The helper must be chosen before the button is pressed, because the request names the
        // chosen one.
        mainMenu()->getReadyInfo()->refreshReinInfo(helper);
        mainMenu()->getReadyInfo()->OnFighterBtnClicked();
    }

    void giveHeroes(int count)
    {
        std::vector<MSG_HERO_DB> heroes;
        for (int id = 1; id <= count; ++id)
            heroes.push_back({.id = uint32_t(id), .baseId = 1});
        player.initAddHeroInfos(heroes);
    }

    CPlayer& player = *CPlayer::Instance();
};

struct EventTab : CopyMapActiveEvents {
    uint8_t getDungeonPlayTimes(uint16_t) const override { return played; }
    uint8_t getDungeonBuyTimes(uint16_t) const override { return bought; }

    uint8_t played = 0;
    uint8_t bought = 0;
};

struct EliteTab : CopyMapEliteEvents {
    uint16_t getEliteID() const override { return kEliteStage; }
};

struct BossScreen : WorldBossEvents {
    const T_WorldBossDungeon_DB* getNowWorldBoss() const override { return &boss; }

    T_WorldBossDungeon_DB boss{.bossId = 7, .dungeonId = 6001};
};

struct VictoryScreen : BattleResultEvents {
    void setIsHaveYrjpFriend(bool offers) override { offersFriend = offers; }

    bool offersFriend = false;
};

TEST_F(DungeonEntryTest, AFullHeroListRefusesFightAndSweepBeforeStaminaDoes)
{
    // One free place is enough; this shows that the refusal below comes from the full list.
    giveHeroes(player.getHeroGrids() - 1);
    EXPECT_EQ(refusalOf(kStoryStage, kCopyTypeStory), 0);

    // The accepted entry may have sent requests, which the check for none at the end must not see.
    sent->messages.clear();
    giveHeroes(player.getHeroGrids());
    // Now stamina is missing too, so the tip tells which of the two is checked first.
    player.setManual(0);
    EXPECT_EQ(refusalOf(kStoryStage, kCopyTypeStory), kTipHeroBagFull);
    gameManager()->closeCommonTip();
    sweepStage(kStoryStage);
    EXPECT_EQ(shownTip(), kTipHeroBagFull);
    EXPECT_THAT(sent->types(), IsEmpty());
}

TEST_F(DungeonEntryTest, AnEventWithoutPlaysOffersOneWhileAnyIsForSale)
{
    // The stage has three free plays, and two for sale.
    const struct {
        uint8_t played, bought;
        int tip;
    } cases[] = {{2, 0, 0}, {3, 0, kTipBuyDungeonTimes}, {3, 1, 0}, {9, 1, kTipBuyDungeonTimes}, {5, 2, kTipInfo}};

    // 3 plays of 3 + 1 still let the player in, 9 don't. With 2 bought, all 3 + 2 = 5 are used up
    // and none is left to offer, so the tip only informs.
    EventTab events;
    for (const auto& [played, bought, tip] : cases) {
        events.played = played;
        events.bought = bought;
        EXPECT_EQ(refusalOf(kEventStage, kCopyTypeActive), tip) << int{played} << " played, " << int{bought};
    }
    EXPECT_EQ(player.getBuyDungeonID(), kEventStage);
    EXPECT_EQ(player.getFightingType(), kFightingEvent);
}

TEST_F(DungeonEntryTest, HelpersAreAskedForFromTheSecondInWhichTheirListExpires)
{
    player.setAidCoolDownTime(1);
    challengeStage(kStoryStage, kCopyTypeStory);
    EXPECT_EQ(mainMenu()->getLayerState(), kMainLayerReinSel);
    EXPECT_THAT(sent->all<MSG_REQUEST_AID_PLAYER>(), IsEmpty());

    // A remaining time of 1 still spares the request, 0 no longer does.
    player.setAidCoolDownTime(0);
    challengeStage(kStoryStage, kCopyTypeStory);
    EXPECT_THAT(sent->all<MSG_REQUEST_AID_PLAYER>(), SizeIs(1));
}

TEST_F(DungeonEntryTest, EachKindOfFightNamesItsOwnStageAndUsesItsHelperUp)
{
    // Neither is used by name below; they only have to be alive when a fight asks for its stage.
    const EliteTab elite;
    const BossScreen boss;
    const MSG_AID_DB helper{.userId = 5, .baseId = 1};
    player.addAidInfos(helper);

    challengeStage(kStoryStage, kCopyTypeStory);
    fightWith(helper);
    EXPECT_EQ(player.getAidNum(), 0u);

    player.setFightingType(kFightingElite);
    mainMenu()->getReadyInfo()->setReplaceIdx(kNoAid);
    mainMenu()->getReadyInfo()->OnFighterBtnClicked();
    EXPECT_EQ(player.getTmpDungeonEnter(), kEliteStage);
    // Exactly two requests, in this order: the second must not carry over the helper of the first.
    EXPECT_THAT(sent->all<MSG_REQUEST_ENTER_DUNGEON>(), ElementsAre(Truly([](auto& request) {
                                                                        return request.dungeonId == kStoryStage &&
                                                                               request.aidPosition == 1 &&
                                                                               request.aidUserId == 5;
                                                                    }),
                                                                    Truly([](auto& request) {
                                                                        return request.dungeonId == kEliteStage &&
                                                                               request.aidPosition == kNoAid &&
                                                                               request.aidUserId == 0;
                                                                    })));

    player.setFightingType(kFightingWorldBoss);
    fightWith(helper);
    // The request names the boss, 7, while the player keeps the stage behind it, 6001.
    EXPECT_EQ(sent->all<MSG_REQUEST_ENTER_WORLD_DUNGEON>().at(0).bossId, 7u);
    EXPECT_EQ(player.getTmpDungeonEnter(), 6001);
}

TEST_F(DungeonEntryTest, OnlyTheNamedStrangerOfThisFightIsOfferedAsAFriend)
{
    const le<int64_t> friends[] = {9};
    CFriendsManager::Instance()->InitFriendsUserID(friends, {});
    const struct {
        int64_t user;
        const char* name;
        bool offered;
    } cases[] = {{5, "Wren", true}, {9, "Friend", false}, {5, "", false}, {-5, "Wren", false}, {6, "Ash", true}};

    VictoryScreen victory;
    for (const auto& [user, name, offered] : cases) {
        MSG_AID_DB helper{.userId = user};
        helper.name = name;
        fightWith(helper);
        EXPECT_EQ(victory.offersFriend, offered) << user << name;
    }
    // The last case left an offer standing, so the refused entry has something to take back.
    ReadyInfoEvents::get().entryRefused();
    EXPECT_FALSE(victory.offersFriend);
}

TEST_F(DungeonEntryTest, AWorldIsRatedByFullThirdsUpToItsFirstGap)
{
    // One world whose stages are 11, 12 and 13, the same ids that the scores below are given for.
    CStaticDB::Instance()->setTable(kStaticWorld, "1\t0\t0\t1\t0\t11:12:13\t0\t0\t0\r");
    const struct {
        int8_t first, second, third;
        int rating;
    } cases[] = {{2, 0, 0, 0}, {1, 1, 1, 1}, {3, 0, 3, 1}, {3, 3, 0, 2}, {3, 3, 2, 2}, {3, 3, 3, 3}};

    // Scores are added up to the first 0 and divided by 3, rounded down: 3, 3, 2 make 8 and rate
    // 2, while 3, 0, 3 stop at 3 and rate 1.
    for (const auto& [first, second, third, rating] : cases) {
        const MSG_DUNGEON_DB scores[] = {
            {.id = 11, .score = first}, {.id = 12, .score = second}, {.id = 13, .score = third}};
        player.initAddDungeon(scores);
        EXPECT_EQ(ratingOf(1), rating) << int{first} << int{second} << int{third};
    }
}

TEST_F(DungeonEntryTest, DropsAreListedOnceAndTenAtTheMost)
{
    // Monsters from all over the story, behind an empty wave and one that the tables lack.
    T_DungeonInfo stage;
    stage.Monsters[1][0].MonsterID = 65000;
    size_t slot = 0;
    for (const T_DungeonInfo& other : CStaticDB::Instance()->getDungeonInfos().subspan(4, 32)) {
        // Eight to a wave from the third wave on: the last of the 32, slot 31, goes to wave index
        // 5, place 7. Indexes 0 and 1 stay as the gaps that dropsOf has to get past.
        stage.Monsters[2 + slot / 8][slot % 8] = other.Monsters[0][0];
        ++slot;
    }

    const std::vector<StageDrop> drops = dropsOf(stage);
    EXPECT_THAT(drops, SizeIs(10));
    for (const StageDrop& drop : drops)
        EXPECT_EQ(std::ranges::count(drops, drop), 1);
}

} // namespace
