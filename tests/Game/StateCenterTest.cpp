/*
 * Exercises the centre that holds what outlasts a single screen: the waiting overlay and its
 * holders, the timers for polling and cool-downs, and effects that start after a delay. Most tests
 * register something, let frames or seconds pass and look at the overlay, the sent messages or the
 * node tree. Where the time scale is raised, they also tell game time from real time.
 */
#include "FriendsManager.h"
#include "Player.h"
#include "ZRLabelFont.h"
#include "social_events.h"

#include "ShellTest.h"

#include <gmock/gmock.h>

using namespace testing;

namespace {

using StateCenterTest = ShellTest;

TEST_F(StateCenterTest, TheBusyOverlayStaysWhileAnybodyHoldsIt)
{
    stateCenter()->registerWaitControl(kWaitRequest);
    stateCenter()->registerWaitControl(kWaitTowerSweep);
    stateCenter()->registerWaitControl(kWaitTowerSweep);
    stateCenter()->unregisterWaitControl(kWaitRequest);
    EXPECT_TRUE(stateCenter()->isWaitShown());
    // Registered twice but released once: holders are kept by kind and not counted.
    stateCenter()->unregisterWaitControl(kWaitTowerSweep);
    EXPECT_FALSE(stateCenter()->isWaitShown());
}

TEST_F(StateCenterTest, ALostReplyBlocksOnceAndNotEveryLaterRequest)
{
    stateCenter()->registerWaitControl(kWaitFriendsInfo);
    wait(28.5f);
    EXPECT_TRUE(stateCenter()->isWaitShown());
    // The overlay gives up between 28.5 and 30.5 seconds.
    wait(2);
    EXPECT_FALSE(stateCenter()->isWaitShown());

    // If the lost holder were still on record, releasing this one would not hide the overlay.
    stateCenter()->registerWaitControl();
    stateCenter()->unregisterWaitControl();
    EXPECT_FALSE(stateCenter()->isWaitShown());
}

TEST_F(StateCenterTest, OverlaysSwallowTouches)
{
    popups()->openCommonTip("hello", "", kTipInfo);
    stateCenter()->registerShieldControl();
    tap({320, 370});
    // Taken before the shield is released, so that there is no moment without an overlay.
    stateCenter()->registerWaitControl();
    stateCenter()->unregisterShieldControl();
    // Without this pause the tap could be dropped as the second half of the last one, and the test
    // would not show what the overlay does.
    wait(0.4f);
    tap({320, 370});
    EXPECT_EQ(shownTip(), kTipInfo);

    stateCenter()->unregisterWaitControl();
    wait(0.4f);
    tap({320, 370});
    EXPECT_EQ(shownTip(), 0);
}

TEST_F(StateCenterTest, ThePumpFindsALostConnectionAndFreesTheScreenForItsTip)
{
    gameManager()->runScene(kSceneStateMainMenu);
    stateCenter()->registerWaitControl();
    frames();
    // Until a connection has been started, its absence is no loss.
    EXPECT_EQ(shownTip(), 0);

    stateCenter()->setConnectStart(true);
    frames();
    EXPECT_EQ(shownTip(), kTipNetLost);
    // Cleared along with the tip, so the same loss is not found again in the next frame.
    EXPECT_FALSE(stateCenter()->getConnectStart());
    EXPECT_FALSE(stateCenter()->isWaitShown());
    EXPECT_EQ(gameManager()->getConnectState(), kConnectFromMainMenu);
}

TEST_F(StateCenterTest, HeartbeatAndMailPollCountFromTheStartOfTheProgram)
{
    wait(45);
    gameManager()->SetEnterGame(true);
    wait(14.5f);
    // 45 + 14.5 = 59.5 seconds since the start, and nothing has gone out yet.
    EXPECT_THAT(sent->types(), IsEmpty());
    wait(31);
    // At 90.5 seconds since the start, 10010 has gone out twice. Just 45.5 of them were spent in
    // the game, so the first was not timed from entering.
    EXPECT_THAT(sent->types(), ElementsAre(10010, 10912, 10010));
}

TEST_F(StateCenterTest, AFastFightHastensCoolDownsButNeitherStaminaNorTheWaitForAnAnswer)
{
    stateCenter()->registerWaitControl();
    CPlayer::Instance()->setManualRecoverTime(100);
    stateCenter()->registerOperateFre(0, 20);
    engine::director().setTimeScale(3);
    wait(5);
    // 5 seconds at threefold speed are 15 of the 20; after 10 seconds it is 30.
    EXPECT_TRUE(stateCenter()->isOperating(0));
    wait(5);
    EXPECT_FALSE(stateCenter()->isOperating(0));
    // Ten real seconds, not thirty.
    EXPECT_EQ(CPlayer::Instance()->getManualRecoverTime(), 90);
    wait(18.5f);
    // 28.5 real seconds in all. At threefold speed they would be 85.5, and the overlay would have
    // given up.
    EXPECT_TRUE(stateCenter()->isWaitShown());
}

TEST_F(StateCenterTest, TheFriendsAreAskedAboutEveryTenMinutesWithoutKeepingThePlayerWaiting)
{
    const FriendsEvents screen;
    CFriendsManager::Instance()->InitFriendsUserID(std::array<le<int64_t>, 1>{7}, {});
    engine::director().setTimeScale(40);
    // 15.1 * 40 = 604 seconds, just past ten minutes.
    wait(15.1f);
    EXPECT_THAT(sent->all<MSG_REQUEST_PLAYER_BASEINFO>(), SizeIs(1));
    EXPECT_FALSE(stateCenter()->isWaitShown());
}

TEST_F(StateCenterTest, NumbersRollToTheirTargetAndNeverPastIt)
{
    // The last pair is 4,000,000,000 apart, more than a 32-bit int can hold, so an overflow in the
    // step would throw the number out of its range.
    for (const auto& [from, to] : {std::pair{100, 200}, {200, 100}, {5, 5}, {-2'000'000'000, 2'000'000'000}}) {
        CZRLabelFont* label = add(CZRLabelFont::create(37, "waiting"));
        stateCenter()->registerNumJumpEft(kNumJumpPlain, from, to, label, 0.1f, 2, 7);
        frames(3);
        // The delay of 0.1 seconds is not over after three frames, and until then the text is left
        // alone.
        EXPECT_EQ(label->getText(), "waiting");

        frames();
        for (int frame = 0; frame < 80; ++frame) {
            frames();
            EXPECT_THAT(std::stoi(label->getText()), AllOf(Ge(std::min(from, to)), Le(std::max(from, to))));
        }
        EXPECT_EQ(label->getText(), std::to_string(to));
    }
}

TEST_F(StateCenterTest, NumbersAreWrittenByTheirKind)
{
    // The last two arguments below are 0, so one frame is enough to write the final value. A gain
    // of zero hundredths is written without decimals.
    const std::tuple<E_NumJump_Type, int, const char*> cases[] = {{kNumJumpHundredths, 305, "3.05"},
                                                                  {kNumJumpGain, 12, "+12"},
                                                                  {kNumJumpGainHundredths, 125, "+1.25"},
                                                                  {kNumJumpGainHundredths, 0, "+0"}};
    CZRLabelFont* label = add(CZRLabelFont::create(37));
    for (const auto& [kind, value, text] : cases) {
        stateCenter()->registerNumJumpEft(kind, 1, value, label, 0, 0);
        frames();
        EXPECT_EQ(label->getText(), text);
    }
}

TEST_F(StateCenterTest, EffectsWaitAndAreDroppedWithTheirNodes)
{
    engine::Node* stays = add(engine::Node::create());
    CZRLabelFont* goes = add(CZRLabelFont::create(37));
    for (engine::Node* parent : {stays, static_cast<engine::Node*>(goes)})
        stateCenter()->registerPlayParticle("BattleSkill/PropByHit.plist", parent, {}, 0, 1, {}, 0.3f);
    stateCenter()->registerNumJumpEft(kNumJumpBattle, 0, 1000, goes, 0, 1);
    // The particle and the rolling number are still waiting at this point. When their delay ends
    // they must not touch the label, which may be gone.
    goes->removeFromParent();

    frames(11);
    EXPECT_THAT(stays->children(), IsEmpty());
    frames();
    EXPECT_THAT(stays->children(), SizeIs(1));
}

TEST_F(StateCenterTest, TipsAndAnimationsLeaveNothingBehind)
{
    engine::Node* parent = add(engine::Node::create());
    CStateCenter::setPositionTip(40, {}, "+5", parent, true, 30, 1, 1);
    stateCenter()->registerPlayAnimation("Waiting_", 0.1f, 4, 1, parent, {}, 0, 1, 255, false, 1.6f);
    wait(1.9f);
    // Both end between 1.9 and 2.2 seconds. Counting children also finds a node that has merely
    // faded out.
    EXPECT_THAT(parent->children(), SizeIs(2));
    wait(0.3f);
    EXPECT_THAT(parent->children(), IsEmpty());
}

} // namespace
