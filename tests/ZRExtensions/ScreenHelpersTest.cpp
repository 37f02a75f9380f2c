/*
 * Checks helpers that screens share: sending a request behind a busy overlay, funds and level
 * checks, age texts, the countdown clock and the tab bar. The Shell is not handed to the helpers.
 * What they open or register arrives in its two vectors, which the tests compare entry by entry
 * and in order.
 */
#include "AllRecords.h"
#include "CountdownClock.h"
#include "EngineTest.h"
#include "Player.h"
#include "RealTables.h"
#include "SentRequests.h"
#include "Store.h"
#include "TabBar.h"
#include "TemporaryFolder.h"
#include "Toolkit.h"

#include <gmock/gmock.h>

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::Pair;

namespace {

struct Shell : ShellLink {
    void openCommonTip(const std::string& text, const std::string&, E_Tip_Type kind) override
    {
        tips.emplace_back(text, kind);
    }
    void registerWaitControl(E_Wait_Holder holder) override { holders.push_back(holder); }

    std::vector<std::pair<std::string, E_Tip_Type>> tips;
    std::vector<E_Wait_Holder> holders;
};

class ScreenHelpersTest : public EngineTest {
protected:
    ~ScreenHelpersTest() override { CPlayer::RemoveInstance(); }

    TemporaryFolder folder;
    RealTables tables;
    Shell shell;
};

} // namespace

TEST_F(ScreenHelpersTest, TheBusyOverlayRisesOnlyForARequestThatWentOut)
{
    // With no SentRequests alive the request does not go out, so the call answers false and
    // registers no holder.
    EXPECT_FALSE(sendAndWait(MSG_REQUEST_FUSION{}));
    EXPECT_THAT(shell.holders, IsEmpty());

    SentRequests sent;
    EXPECT_TRUE(sendAndWait(MSG_REQUEST_FUSION{}, kWaitTowerSweep));
    EXPECT_EQ(sent.messages.size(), 1u);
    EXPECT_THAT(shell.holders, ElementsAre(kWaitTowerSweep));
}

TEST_F(ScreenHelpersTest, RefusalsOpenTheirTips)
{
    CPlayer::Instance()->setGold(100);
    EXPECT_TRUE(checkFunds(Currency::Gold, 100));
    EXPECT_FALSE(checkFunds(Currency::Gold, 101));
    EXPECT_FALSE(checkFunds(Currency::Diamonds, 1));
    EXPECT_FALSE(checkLevel(20));
    // With this entry the same level check passes, so no fourth tip appears below.
    Store::setInt("OpenLv", 1);
    EXPECT_TRUE(checkLevel(20));
    EXPECT_THAT(shell.tips, ElementsAre(Pair(textOf(40351), kTipGetGold), Pair(textOf(40196), kTipGoRecharge),
                                        Pair(HasSubstr("player level 20"), kTipInfo)));
}

TEST_F(ScreenHelpersTest, AnAgeIsToldInItsLargestUnit)
{
    // The first step lies between 10 and 11 minutes, and units round down: 1439 min is still 23 h.
    // A time 9000 min ahead of the clock counts as just now.
    const std::pair<int, std::string> cases[] = {{-9000, "just now"}, {10, "just now"},   {11, "11 min ago"},
                                                 {59, "59 min ago"},  {1439, "23 h ago"}, {2880, "2 d ago"}};
    for (const auto& [minutes, text] : cases)
        EXPECT_EQ(ageText(Clock::epochSeconds() - minutes * 60), text);
}

TEST_F(ScreenHelpersTest, ACountdownEndsOnceHoweverItGetsThere)
{
    int ends = 0;
    CountdownClock* clock = Page(scene()).add({}, CountdownClock::create(59)).hidden();
    clock->setEndHandler([&] {
        if (++ends == 1)
            clock->start(3725);
    });

    director().setTimeScale(2);
    clock->start(2);
    // The 2 s run out, the handler starts 3725 s, and 1.1 s later 3724 s are left: 1 h, 2 min, 4
    // s. The time scale of 2 must not quicken this.
    wait(3.1f);
    EXPECT_EQ(clock->label()->getText(), "01:02:04");
    // The jump overshoots the end by more than 1000 s, yet the handler may run just once more.
    Clock::advance(5000);
    wait(2);
    EXPECT_EQ(clock->label()->getText(), "00:00:00");
    EXPECT_EQ(ends, 2);
}

TEST_F(ScreenHelpersTest, ATabBarReportsOnlyThePlayersChanges)
{
    std::vector<int> changes;
    const std::string captions[] = {"a", "b", "c"};
    TabBar* tabs = Page(scene()).add({100, 800}, TabBar::create(captions, {}));
    tabs->setChangeHandler([&](int index) { changes.push_back(index); });

    // The first tap meets the tab already selected and the third repeats the second, so one change
    // is reported. select() reports none.
    for (const int x : {100, 390, 390})
        tap({x, 800});
    tabs->select(1);
    EXPECT_THAT(changes, ElementsAre(2));
    EXPECT_EQ(tabs->children().back().get(), tabs->tab(1));
    EXPECT_EQ(tabs->tab(1)->position(), Vec2(145, 8));
    EXPECT_EQ(tabs->tab(2)->position(), Vec2(290, 0));
}
