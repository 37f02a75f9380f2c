/*
 * Checks the hub and what surrounds it: switching screens, the task dot, guides, story dialogues
 * and the drifting sky. The fixture loads the game first, since the tests work on the real main
 * menu, pop-ups and fight. beginFirstStage() starts an offline fight for the two story tests,
 * which close a pop-up from outside and expect the fight to move on as if the player had done it.
 */
#include "MainMenu.h"

#include "AllRecords.h"
#include "OfflineFight.h"
#include "Player.h"
#include "PveBattle.h"
#include "TaskProgress.h"
#include "TeamDisplay.h"
#include "TeamDisplay_Sky.h"

#include "ShellTest.h"
#include "hub_events.h"
#include "story_events.h"

using namespace engine;

namespace {

class HubTest : public ShellTest {
protected:
    HubTest() { load(); }

    static CPlayer& player() { return *CPlayer::Instance(); }
    static PveBattle& fight() { return *gameManager()->getPveBattle(); }

    /// Stage 101 has a summary, and dialogues at its start and its end.
    static void beginFirstStage()
    {
        // Setting all bits marks the guides as done, so that none comes up over the fight.
        player().setGuidePrg(~0);
        ASSERT_TRUE(setUpOfflineFight(fight(), 101, kOfflineTeam));
        fight().Start();
    }
};

TEST_F(HubTest, AScreenThatSwitchesBackWhileItIsShownLeavesTheHubUsable)
{
    // It stands between the screens and the main menu, and switches back as the first screen reports its arrival.
    struct Restless : MainMenuEvents {
        void setLayerShow() override { mainMenu()->setLayerShow(); }
        void closeLayerChgShield() override
        {
            // The flag is set before the switch, because the switch can report an arrival again
            // and would otherwise repeat itself without end.
            if (!std::exchange(switched, true))
                mainMenu()->setLayerState(kMainLayerTeamDisplay);
        }
        bool switched = false;
    };
    mainMenu()->setLayerState(kMainLayerTeamDisplay);
    gameManager()->runScene(kSceneStateMainMenu);
    {
        const Restless restless;
        mainMenu()->setLayerState(kMainLayerCopyMain);
    }
    EXPECT_EQ(mainMenu()->getLayerState(), kMainLayerTeamDisplay);
    EXPECT_TRUE(mainMenu()->getTeamDisplay()->isVisible());
    EXPECT_FALSE(mainMenu()->getChildLayer(kMainLayerCopyMain)->isVisible());

    stateCenter()->unregisterWaitControl(kWaitEvents); // as their list would
    tap({320, 70});
    EXPECT_EQ(mainMenu()->getLayerState(), kMainLayerCopyMain);
}

TEST_F(HubTest, TheTaskDotWaitsForATaskThatIsDoneAndNotYetClaimed)
{
    // Daily task 502 asks for 5; there is no task 999.
    const std::pair<MSG_DAILYTASK_DB, bool> dailies[] = {
        {{.id = 502, .progress = 4}, false},
        {{.id = 502, .progress = 5}, true},
        {{.id = 502, .taken = 1, .progress = 9}, false},
        {{.id = 999, .progress = 9}, false},
    };
    for (const auto& [daily, ready] : dailies) {
        player().refreshDailyTaskInfos({&daily, 1}, 0);
        EXPECT_EQ(hasTaskToClaim(), ready) << daily.id << ": " << daily.progress;
    }

    // The main line asks for stage 101, then for 103.
    player().addDungeon({.id = 103, .score = 1});
    EXPECT_FALSE(hasTaskToClaim());
    // Stage 103 is already won, but the first main task asks for 101. Finishing task 1 moves the
    // line on to 103.
    player().setThreadTaskFinishId(1);
    EXPECT_TRUE(hasTaskToClaim());
}

TEST_F(HubTest, GuidesWithoutABitOrWithoutPagesNeverStart)
{
    for (const int guide : {0, 31, 32, 200}) {
        popups()->openGuide(guide);
        EXPECT_FALSE(GuideEvents::get().isInGuide()) << guide;
    }
    EXPECT_EQ(player().getGuidePrg(), 0);

    popups()->openGuide(3);
    popups()->openGuide(22);
    const auto reports = sent->all<MSG_REQUEST_PLAYER_GUIDE>();
    ASSERT_EQ(reports.size(), 2u);
    // Guide n owns bit n - 1, so 3 and 22 give 4 + 2097152; the second report carries both.
    EXPECT_EQ(reports[1].progress, 1u << 2 | 1u << 21);
}

TEST_F(HubTest, ASummaryThatIsClosedFromOutsideStillStartsItsFight)
{
    StoryResumeEvents::get().setResume(101);
    beginFirstStage();
    wait(2);
    ASSERT_EQ(fight().GetState(), kPveStateInitData);

    // The fight waits in this state for the summary, so closing the summary must count as having
    // read it.
    popups()->closeAllTip(true);
    EXPECT_NE(fight().GetState(), kPveStateInitData);
}

TEST_F(HubTest, ALastDialogueThatIsClosedFromOutsideStillReportsTheVictoryOnce)
{
    beginFirstStage();
    ASSERT_TRUE(PlotEvents::get().openPlot(101, kPlotAtEnd, 0));
    EXPECT_FALSE(PlotEvents::get().openPlot(101, kPlotAtEnd, 0));

    popups()->closeAllTip(true);
    // Changing the scene must not report the victory a second time.
    gameManager()->runScene(kSceneStateMainMenu);
    EXPECT_EQ(sent->all<MSG_REQUEST_LEAVE_DUNGEON>().size(), 1u);
}

TEST_F(HubTest, TheSkyNeverDriftsOffTheScreen)
{
    CTeamDisplay_Sky* sky = add(CTeamDisplay_Sky::create());
    for (int frame = 0; frame < 12'000; ++frame) {
        sky->update(0);
        // Two pieces make up the sky. In each frame one of them must reach the left edge at 0 and
        // one the right edge at 640.
        const Rect first = sky->children()[0]->boundingBox(), second = sky->children()[1]->boundingBox();
        ASSERT_LE(std::min(first.left(), second.left()), 0) << frame;
        ASSERT_GE(std::max(first.right(), second.right()), 640) << frame;
    }
}

} // namespace
