/*
 * Drives the game manager and the pop-ups through staged loading, restarts, time in the
 * background, lost connections, message dispatch and placement on the device. Time moves on with
 * wait() and frames(); events come in through platform callbacks, taps or direct calls. The
 * results are read from the managers' state or from the messages recorded in sent. A local object
 * derived from MainMenuEvents or Host receives the calls meant for the real one while it lives.
 */
#include "Armature.h"
#include "AudioManager.h"
#include "CommonReward.h"
#include "GameNotice.h"
#include "Host.h"
#include "HostBridge.h"
#include "MoneyAction.h"
#include "PlatformManager.h"
#include "Player.h"
#include "ScreenTable.h"
#include "SpeShield.h"
#include "StaticDB.h"
#include "Store.h"
#include "WebView.h"
#include "hub_events.h"

#include "ShellTest.h"

#include <gmock/gmock.h>

using namespace testing;
using engine::director;

namespace {

using GameManagerTest = ShellTest;

TEST_F(GameManagerTest, TheStagedLoadMakesEveryPopupHidden)
{
    // Each table, pop-up and sound has a frame of its own, or the loading screen would stand still.
    const size_t units = kStaticTableCount + popupRows().size() + AudioManager::Instance()->GetMusicInfoCount();
    EXPECT_GT(load(), static_cast<int>(units));

    float progress = 0;
    EXPECT_TRUE(gameManager()->Load(progress));
    EXPECT_GT(progress, 0.95f);
    EXPECT_LE(progress, 1);
    for (const PopupRow& row : popupRows()) {
        EXPECT_TRUE(popups()->getPopup(row.id)) << int{row.id};
        EXPECT_FALSE(popups()->isShown(row.id));
    }
    EXPECT_NE(gameManager()->getPveBattle(), nullptr);
    EXPECT_NE(popups()->getCopyMapSkeleton(10), nullptr);
    EXPECT_THAT(log.problems, IsEmpty());
}

TEST_F(GameManagerTest, AReplyMayHaveTheMapBuiltWhileTheLoadGoesOn)
{
    // Stops loading as soon as the hub exists, so the map is asked for in the middle of the load.
    // The later load() must go on from there and leave the map attached to a parent.
    for (float progress = 0; !MainMenuEvents::exists();)
        gameManager()->Load(progress);
    MainMenuEvents::get().createChildLayer(kMainLayerCopyMain);
    load();
    EXPECT_NE(popups()->getCopyMapSkeleton(0)->parent(), nullptr);
}

TEST_F(GameManagerTest, ARestartHappensOnceBetweenFramesAndAtNormalSpeed)
{
    // The weak pointer turns null when the old center is destroyed, which shows that the restart
    // really tore it down. Two requests arrive before the next frame and must lead to one restart.
    const engine::WeakPtr<CStateCenter> oldCenter = stateCenter();
    CPlayer::Instance()->setGold(500);
    director().setTimeScale(0.025f);
    ReEventMsg("HalvoryOpenManagerCallBack", "");
    ReEventMsg("HalvoryLogoutRec", "");
    frames();
    EXPECT_EQ(oldCenter.get(), nullptr);
    EXPECT_EQ(CPlayer::Instance()->getGold(), 0);

    // Until the new scene stands, tips go nowhere and further wishes are ignored.
    wait(0.5f);
    ReEventMsg("HalvoryOpenManagerCallBack", "");
    application.applicationDidEnterBackground();
    application.applicationWillEnterForeground();
    wait(0.6f);
    ASSERT_NE(stateCenter(), nullptr);
    EXPECT_EQ(gameManager()->getSceneState(), kSceneStateLogo);
    wait(1);
    EXPECT_EQ(gameManager()->getSceneState(), kSceneStateModeSel);

    stateCenter()->SetDelayCloseGameTime(0.5f);
    wait(0.6f);
    EXPECT_EQ(stateCenter(), nullptr);
}

TEST_F(GameManagerTest, TimeAwayComesOffTheCountdownsButNotBelowZero)
{
    MainMenuEvents hub;
    CPlayer& player = *CPlayer::Instance();
    player.setManualRecoverTime(100);
    player.setMauRecFullTime(1000);

    // The clock first goes back 50 seconds, which must not lengthen anything. Then 600 seconds
    // pass: 100 - 600 stops at 0, and 1000 - 600 gives 400, where 450 would mean that the step
    // back had counted.
    for (const int seconds : {-50, 600}) {
        application.applicationDidEnterBackground();
        engine::Clock::setEpochSeconds(engine::Clock::epochSeconds() + seconds);
        application.applicationWillEnterForeground();
    }
    EXPECT_EQ(player.getManualRecoverTime(), 0);
    EXPECT_EQ(player.getMauRecFullTime(), 400);
    EXPECT_EQ(gameManager()->getSceneState(), kSceneStateNone);
}

TEST_F(GameManagerTest, ComingBackToAFightWithoutAConnectionLogsInAgain)
{
    gameManager()->runScene(kSceneStateBattle);
    // Speed, wait sign and notice are all set here because the return to login has to clear each
    // of them.
    director().setTimeScale(3);
    stateCenter()->registerWaitControl();
    gameManager()->openNotice("news", kNoticeAnnouncement);

    application.applicationDidEnterBackground();
    application.applicationWillEnterForeground();
    EXPECT_EQ(gameManager()->getSceneState(), kSceneStateDownXML);
    EXPECT_EQ(gameManager()->getConnectState(), kConnectFromBattle);
    EXPECT_EQ(director().timeScale(), 1);
    EXPECT_FALSE(stateCenter()->isWaitShown());
    EXPECT_FALSE(popups()->getGameNotice()->isVisible());
}

TEST_F(GameManagerTest, AReceiptWaitsWhileTheConnectionIsLostOrNotLoggedIn)
{
    PlatformManager& platform = *PlatformManager::Instance();
    // The first receipt comes before a scene is chosen, the second while the connection is started
    // but still at mode selection. Both are held back, and CheckPayOrders() in the main menu sends
    // them.
    platform.HVPayCheck("1,ann,sign,lost");
    gameManager()->runScene(kSceneStateModeSel);
    gameManager()->setConnectStart(true);
    platform.HVPayCheck("1,ann,sign,early");
    EXPECT_THAT(sent->types(), IsEmpty());

    gameManager()->runScene(kSceneStateMainMenu);
    platform.CheckPayOrders();
    EXPECT_THAT(sent->types(), ElementsAre(12250, 12250));
}

TEST_F(GameManagerTest, OnlyASoundBattleSpeedIsTakenFromTheSettings)
{
    // Values outside the accepted range fall back to 1. NaN needs its own case because ordered
    // comparisons with it are false, so a check for too small or too large would let it pass.
    const std::pair<const char*, float> cases[] = {{"0", 1}, {"2.5", 2.5f}, {"4", 1}, {"nan", 1}};
    for (const auto& [stored, speed] : cases) {
        engine::Store::setString("BattleSpeed", stored);
        gameManager()->reLogin();
        wait(1.1f);
        EXPECT_EQ(gameManager()->getBattleSpeed(), speed) << stored;
    }
}

TEST_F(GameManagerTest, AnOnlineRewardIsClaimedByItsButton)
{
    load();
    CCommonReward* list = popups()->getCommonReward();
    list->setRewardType(kRewardOnline);
    list->setTitle("Gift", "Take", true);
    list->setShow(true);
    wait(0.4f);
    tap({312, 340});
    EXPECT_THAT(sent->types(), ElementsAre(12302));
    EXPECT_TRUE(list->isVisible());
}

TEST_F(GameManagerTest, TheSplitShieldLeavesTheMiddleFree)
{
    struct Below : engine::Layer {
        bool onTouchBegan(const engine::Touch& touch) override { return heights.push_back(touch.location.y), true; }
        std::vector<float> heights;
    };
    Below* below = add(engine::make<Below>());
    below->setTouchPriority(-16); // as the hub's bars
    below->setTouchEnabled(true);
    popups()->createContent(kPopupSpeShield);

    // The shield exists but is not shown yet, so the tap at 901 goes through. Once shown, it
    // catches 900 and 50 and lets 480 reach the layer below.
    tap({320, 901});
    popups()->getSpeShield()->setShow(true);
    for (const int y : {900, 480, 50})
        tap({320, y});
    EXPECT_THAT(below->heights, ElementsAre(901, 480));
}

TEST_F(GameManagerTest, AGainRollsItsCounterAndClearsItselfAway)
{
    struct : MainMenuEvents {
        void refreshCredit(int32_t before, int32_t now) override { gained += now - before; }
        int gained = 0;
    } hub;
    CMoneyActionMg* gains = add(CMoneyActionMg::create());
    gains->addMoney(MainMenuEvents::kDiamondCounter, 10, 25);
    wait(2.1f);
    // Adding up the differences makes the result independent of the number of steps: 25 - 10 = 15
    // however the counter rolls.
    EXPECT_EQ(hub.gained, 15);
    EXPECT_THAT(gains->children(), IsEmpty());
}

TEST_F(GameManagerTest, AMessageReachesOnlyTheNodesThatStillListen)
{
    struct Listener : engine::Node {
        void hear(unsigned value) { sum += value; }
        unsigned sum = 0;
    };
    Listener* stays = add(engine::make<Listener>());
    Listener* leaves = add(engine::make<Listener>());
    // The third listener is given no parent, so it does not outlive the next frames, and the later
    // call must skip it.
    for (Listener* listener : {stays, leaves, engine::make<Listener>()})
        gameManager()->registerMsgFunction(7, listener, &Listener::hear);
    gameManager()->removeMsgFunction(7, leaves);
    frames(); // the third ends

    gameManager()->callMsgFunction(7, 5);
    EXPECT_EQ(stays->sum + leaves->sum, 5u);
}

TEST_F(GameManagerTest, TheOfflineFightFindsAllThatItNeedsWithoutTheLoadingScreen)
{
    EXPECT_TRUE(gameManager()->initBattleTest());
    wait(1);
    EXPECT_THAT(log.problems, IsEmpty());
}

TEST_F(GameManagerTest, AWebViewIsPlacedInThePixelsOfTheDevice)
{
    struct : Host {
        void displayWebView(int left, int top, int width, int height) override { area = {left, top, width, height}; }
        std::vector<int> area;
    } host;
    g_fWidthPixels = g_fHeightPixels = 1.5f;
    CWebView::create()->showWebView("https://example.org", 20, 900, 600, 400);
    // These globals outlive the test, so they go back to 1 for those that follow.
    g_fWidthPixels = g_fHeightPixels = 1;
    // With 1.5 pixels per unit, left is 20 * 1.5 = 30 and the size 900 by 600. The top is measured
    // from the other edge: (960 - 900) * 1.5 = 90.
    EXPECT_THAT(host.area, ElementsAre(30, 90, 900, 600));
}

} // namespace
