#include "AllRecords.h"
#include "GameNotice.h"
#include "GameXML.h"
#include "Host.h"
#include "Player.h"
#include "StaticDB.h"
#include "boot_events.h"
#include "hero_events.h"
#include "hub_events.h"
#include "mode_events.h"

#include "ShellTest.h"

#include <gmock/gmock.h>

using namespace testing;

namespace {

constexpr engine::Vec2 kSure{445, 370};
constexpr engine::Vec2 kCancel{200, 370};
constexpr engine::Vec2 kOnlyButton{320, 370};

struct TipActionsTest : ShellTest {
    static void answer(E_Tip_Type kind, engine::Vec2 button)
    {
        // A request from an earlier answer may have left the overlay up, and it would swallow the
        // tap.
        stateCenter()->setWaitShow(false);
        popups()->openCommonTip("?", "", kind);
        wait(0.4f); // or the tap would pass for the second half of the last one
        tap(button);
    }

    CPlayer& player = *CPlayer::Instance();
};

// A tower whose sweep has reached floor 10. Its reset opens a tip instead of sending anything, as
// a refusal would.
struct Tower : ClimbTowerEvents {
    uint8_t getSweepLevel() const override { return swept; }
    uint16_t getDungeonID() const override { return 77; }
    void sendResetMsg() override { popups()->openCommonTip("no resets left", "", kTipInfo); }

    uint8_t swept = 10;
};

struct Configuration : DownXMLEvents {
    std::string getUpdateUrl() const override { return "https://example.org/update"; }
    void startConnect() override { ++connects; }

    int connects = 0;
};

TEST_F(TipActionsTest, APurchaseGoesOutAtItsPriceAndOffersATopUpBelow)
{
    CStaticDB::Instance()->loadAll();
    const auto dungeons = CStaticDB::Instance()->getDungeonInfos();
    // The dearest dungeon, because a price of 0 could not be missed by one.
    const T_DungeonInfo& dungeon = *std::ranges::max_element(dungeons, {}, &T_DungeonInfo::BuyPrice);
    const St_GameXML& prices = *CGameXML::Instance()->getGameXML();
    Tower tower;
    player.setBuyDungeonID(dungeon.ID);
    player.setClimbTowerBuyPlayTimes(2);
    player.setClimbTowerHighestLevel(30);

    const struct {
        E_Tip_Type kind;
        int price;
        uint16_t request;
        // 0 means that the tip has closed; the one for the daily tasks stays open.
        int tipAfterwards = 0;
    } cases[] = {
        {kTipUnlockHeroGrid, prices.UnlockGrid, 10313},
        {kTipRefreshDailyTask, prices.ResetDailyTask, 10805, kTipRefreshDailyTask},
        {kTipBuyDungeonTimes, dungeon.BuyPrice, 10522},
        {kTipBuyTowerTimes, prices.ClimbTowerBuyPlayTimes * 3, 12201},
        {kTipBuyBossTimes, prices.WorldBossBuyPlayTimes, 12252},
        {kTipFinishSweepNow, 20, 12211},
    };
    for (const auto& purchase : cases) {
        SCOPED_TRACE(static_cast<int>(purchase.kind));
        sent->messages.clear();
        // One short of the price: nothing may be sent, and the offer to top up takes the place of
        // the question.
        player.setCredit(purchase.price - 1);
        answer(purchase.kind, kSure);
        EXPECT_EQ(shownTip(), kTipGoRecharge);
        EXPECT_THAT(sent->types(), IsEmpty());

        player.setCredit(purchase.price);
        answer(purchase.kind, kSure);
        EXPECT_EQ(shownTip(), purchase.tipAfterwards);
        EXPECT_THAT(sent->types(), ElementsAre(purchase.request));
        EXPECT_TRUE(stateCenter()->isWaitShown());
    }
}

TEST_F(TipActionsTest, ASweepThatIsOverCannotBeBought)
{
    Tower tower;
    // No floor is left, so there is nothing to pay for: the tip stays as it is and no request goes
    // out.
    player.setClimbTowerHighestLevel(tower.swept);
    answer(kTipFinishSweepNow, kSure);
    EXPECT_EQ(shownTip(), kTipFinishSweepNow);
    EXPECT_THAT(sent->types(), IsEmpty());
}

TEST_F(TipActionsTest, WithoutAConnectionNothingWaits)
{
    // With the receiver gone the request can't be sent, and an overlay would wait for an answer
    // that never comes. Nothing may use sent after this.
    sent.reset();
    player.setGold(kGoldForNewHelpers);
    answer(kTipRefreshAid, kSure);
    EXPECT_FALSE(stateCenter()->isWaitShown());
}

TEST_F(TipActionsTest, TheRefusalOfAnActionIsSeen)
{
    Tower tower;
    answer(kTipTowerReset, kSure);
    // The reset opens its own tip while the question is being answered. The question has to be
    // closed before the action runs, or closing it would take the new message away too.
    EXPECT_EQ(shownTip(), kTipInfo);
}

TEST_F(TipActionsTest, DungeonsAreEnteredResumedAndDropped)
{
    answer(kTipEnterDungeon, kOnlyButton);
    EXPECT_EQ(player.getTmpDungeonEnter(), 1);
    answer(kTipKeepDungeon, kSure);
    // Resuming is sent without the overlay, unlike the purchases above.
    EXPECT_FALSE(stateCenter()->isWaitShown());
    answer(kTipKeepDungeon, kCancel);
    player.setGold(kGoldForNewHelpers);
    answer(kTipRefreshAid, kSure);

    // In order: entering, resuming, dropping, and asking for new helpers.
    ASSERT_THAT(sent->types(), ElementsAre(10501, 10510, 10511, 10257));
    EXPECT_EQ(sent->all<MSG_REQUEST_ENTER_DUNGEON>()[0].aidPosition, 255);
    EXPECT_EQ(sent->all<MSG_REQUEST_AID_PLAYER>()[0].refresh, 1);
}

TEST_F(TipActionsTest, OnlyAnAccountReconnectsThroughTheMiddleServer)
{
    struct : MidAddressEvents {
        void ConnectMidServer() override { ++connects; }
        int connects = 0;
    } middle;

    gameManager()->setLoginWay(kLoginWayAccount);
    gameManager()->getSeqID();
    answer(kTipNetLost, kOnlyButton);
    EXPECT_EQ(middle.connects, 1);
    EXPECT_EQ(gameManager()->getTestSeqID(), 1u);

    gameManager()->setLoginWay(kLoginWayDeviceID);
    answer(kTipNetLost, kOnlyButton);
    // Still the one from before: with a device ID the middle server is not asked.
    EXPECT_EQ(middle.connects, 1);
}

TEST_F(TipActionsTest, DecliningPatchesConnectsBehindANotice)
{
    Configuration configuration;
    answer(kTipResUpdate, kCancel);
    EXPECT_EQ(configuration.connects, 1);
    // The connection is started, and the notice is what the player sees meanwhile.
    EXPECT_EQ(shownTip(), kTipNotice);
}

TEST_F(TipActionsTest, AFullHeroBagRebuildsTheListThatIsOpenAlready)
{
    // Reports that the hero list is already the open layer, so switching layers would not rebuild
    // it.
    struct : MainMenuEvents {
        E_MainMenuLayer getLayerState() const override { return kMainLayerHeroList; }
    } hub;
    struct : HeroListEvents {
        void setHeroListState(E_HeroListState next) override { state = next; }
        // Remembers the state at the time of the rebuild. If refresh came before setHeroListState,
        // it would still be kHeroListBrowse.
        void refresh() override { rebuiltFor = state; }
        E_HeroListState state = kHeroListBrowse, rebuiltFor = kHeroListBrowse;
    } list;

    answer(kTipHeroBagFull, {320, 370});
    EXPECT_EQ(list.rebuiltFor, kHeroListSell);

    // With 150 here the other button has nothing to sell and answers with an information tip.
    player.setHeroCashGrid(150);
    answer(kTipHeroBagFull, {480, 370});
    EXPECT_EQ(shownTip(), kTipInfo);
}

TEST_F(TipActionsTest, AnUpdateIsDeclinedOrOpensItsPage)
{
    struct : Host {
        // Keeps the event and reports it as handled.
        bool onAsynEventMsg(const HostEvent& event) override { return last = event, true; }
        HostEvent last;
    } host;
    Configuration configuration;

    gameManager()->openNotice("new", kNoticeOptionalUpdate);
    tap({445, 145});
    EXPECT_EQ(configuration.connects, 1);
    EXPECT_FALSE(engine::director().hasEnded());

    gameManager()->openNotice("new", kNoticeForcedUpdate);
    // The forced notice has its button in the middle. It opens the page and ends the program,
    // while declining the optional one above went on to connect.
    tap({325, 145});
    EXPECT_EQ(host.last, (HostEvent{"OpenWeb", "https://example.org/update", "", ""}));
    EXPECT_TRUE(engine::director().hasEnded());
}

} // namespace
