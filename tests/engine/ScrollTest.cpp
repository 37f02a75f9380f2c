/*
 * Checks how a scroll view follows, flings, resists and glides, and how a progress bar clamps and
 * animates. The fixture shows 400 of a 2000 high column, so offsets run from -1600 at the top of
 * the content to 0 at its bottom, and the scroll callback collects the reported offsets. Gestures
 * come from drag(), tap() or single finger steps, and expected values count the frames in between.
 */
#include "Actions.h"
#include "ColorLayer.h"
#include "EngineTest.h"
#include "ProgressBar.h"
#include "ScrollView.h"

using namespace engine;

namespace {

/// A view of 200 x 400 at (100, 100) on a red column of 2000, showing its top.
class Scrolling : public EngineTest {
protected:
    Scrolling()
    {
        view->setPosition({100, 100});
        view->setDirection(ScrollDirection::Vertical);
        // The callback writes into offsets, which is declared after the view; it is set only here,
        // when both members exist.
        view->setScrollCallback([this] { offsets.push_back(offset()); });
        view->scrollToFraction(0);
    }

    float offset() const { return view->contentOffset().y; }

    ScrollView* view = add(ScrollView::create({200, 400}, ColorLayer::create({255, 0, 0}, {200, 2000})));
    std::vector<float> offsets;
};

// Fraction 0.75 leaves a quarter of the 1600 to go, hence -400. The view ends at y 500, so row 499
// still shows the column and row 500 does not.
TEST_F(Scrolling, GoesToAFractionSilentlyAndClips)
{
    EXPECT_EQ(offset(), -1600);
    view->scrollToFraction(0.75f);
    EXPECT_EQ(offset(), -400);
    EXPECT_EQ(view->fraction(), 0.75f);
    EXPECT_TRUE(offsets.empty());
    EXPECT_EQ(colorAt(150, 499).r, 255);
    EXPECT_EQ(colorAt(150, 500).r, 0);
}

// The sideways 100 are ignored. The finger adds 160 and the first frame of the fling another 20;
// the next adds 20 * 0.95 = 19, and in the end the fling comes to about 20 / 0.05 = 400.
TEST_F(Scrolling, FollowsTheFingerAlongItsDirectionAndSlowsDown)
{
    drag({150, 200}, {250, 360});
    EXPECT_EQ(view->contentOffset(), Vec2(0, -1600 + 160 + 20));
    frames();
    EXPECT_EQ(offset(), -1420 + 19);
    wait(3);
    EXPECT_NEAR(offset(), -1440 + 20 / 0.05f, 20);

    offsets.clear();
    wait(1);
    EXPECT_TRUE(offsets.empty());
}

// Ten moves of 2 fall into one frame, so the fling must start with 20 and not with 2. The finger
// itself moves the content by 100 to -1500; after ten quiet frames that is where it stays.
TEST_F(Scrolling, ManySmallReportsFlingLikeOneLargeAndARestingFingerNotAtAll)
{
    for (const bool rests : {false, true}) {
        view->scrollToFraction(0);
        finger().begin({150, 200});
        for (int y = 202; y <= 300; y += 2) {
            finger().move({150, y});
            // The comparison serves as the number of frames: 1 at 220, 240 and so on, otherwise 0.
            frames(y % 20 == 0);
        }
        frames(rests ? 10 : 0);
        finger().end({150, 300});
        frames();
        EXPECT_NEAR(offset(), rests ? -1500 : -1480, 0.1f);
    }
}

TEST_F(Scrolling, ATapMovesNothingButCatchesAFling)
{
    // A way of 3 is still a tap, and the second drag starts at x 50, left of the view.
    drag({150, 200}, {150, 203});
    drag({50, 200}, {50, 400});
    EXPECT_TRUE(offsets.empty());

    drag({150, 200}, {150, 360});
    const float caught = offset();
    tap({150, 200});
    wait(1);
    EXPECT_EQ(offset(), caught);
}

// While the content glides, a tap only stops it and the row hears nothing. Under a lock the tap
// does not catch the content and goes through, so the row counts one touch more.
TEST_F(Scrolling, AFingerThatCatchesTheContentPressesNothingOnIt)
{
    struct Row : Node {
        bool onTouchBegan(const Touch&) override { return ++touches; }
        int touches = 0;
    };
    Row* row = make<Row>();
    row->setTouchEnabled(true);
    view->container()->addChild(row);

    for (const bool isLocked : {false, true}) {
        row->touches = 0;
        view->setLock([&] { return isLocked; });
        view->setContentOffsetInDuration({0, -100}, 1);
        tap({150, 200});
        EXPECT_EQ(row->touches, isLocked) << "nobody catches content that is held";
        wait(1);
        tap({150, 200});
        EXPECT_EQ(row->touches, isLocked + 1);
    }
}

// Beyond the end a tenth of the way counts: 200 down gives -1620. The offset is reckoned from
// where the touch began, so at 450 it is simply 50 above the start, at -1550.
TEST_F(Scrolling, ResistsBeyondItsEndAndSpringsBack)
{
    view->setBounceBackFactor(0.1f);
    view->setInsetRatio(0.05f);
    finger().begin({150, 400});
    finger().move({150, 200});
    EXPECT_NEAR(offset(), -1620, 0.01f);
    finger().move({150, 450});
    EXPECT_NEAR(offset(), -1550, 0.01f) << "the content comes back under the finger";
    finger().move({150, 300});
    finger().cancel();
    wait(0.5f);
    EXPECT_EQ(offset(), -1600);

    // The inset ratio allows 0.05 * 400 = 20 beyond the end. The quick fling would go much further
    // but is held at 20 before it springs back to 0.
    view->scrollToFraction(0.75f);
    drag({150, 110}, {150, 490}, 2);
    wait(2);
    EXPECT_EQ(std::ranges::max(offsets), 20);
    EXPECT_EQ(offset(), 0);
}

// Content of 100 in a view of 400 hangs from the top at 400 - 100 = 300, whatever fraction is
// asked for.
TEST_F(Scrolling, ShortContentRestsAtTheTopBounceableOrNot)
{
    view->setContainerSize({200, 100});
    for (const bool bounceable : {true, false}) {
        view->setBounceable(bounceable);
        view->scrollToFraction(1);
        drag({150, 400}, {150, 200});
        EXPECT_EQ(offset() < 300, bounceable);
        wait(1);
        EXPECT_EQ(offset(), 300);
    }
}

// 0.225 s are 9 frames, so after 8 the glide is still short of its goal. Setting an offset
// directly must end a glide under way, or it would run on to 0.
TEST_F(Scrolling, GlidesToAnOffsetInItsTimeUnlessSetElsewhere)
{
    view->setContentOffsetInDuration({0, -1000}, 0.225f);
    wait(0.2f);
    EXPECT_LT(offset(), -1000);
    frames();
    EXPECT_EQ(offset(), -1000);

    view->setContentOffset({}, true);
    view->setContentOffset({0, -500});
    wait(1);
    EXPECT_EQ(offset(), -500);
}

using Progress = EngineTest;

TEST_F(Progress, ClampsAndShowsTheLeftPart)
{
    ProgressBar* bar = add(ProgressBar::create("new_ui/AchievenmentPro_Bar.png"));
    for (const auto& [given, shown] : {std::pair{-5.f, 0}, {250.f, 100}, {NAN, 100}, {INFINITY, 100}, {25.f, 25}}) {
        bar->setPercentage(given);
        EXPECT_EQ(bar->percentage(), shown);
    }
    bar->setAnchorPoint({});
    bar->setContentSize({400, 20});
    // A quarter of 400 is 100, so the light part ends between the two probes.
    EXPECT_GT(colorAt(98, 10).g, 100);
    EXPECT_EQ(colorAt(101, 10).g, 0);
}

// The delay ends at 2 s, and in the same frame the next step sets its start of 0. At 3 s that step
// reaches 50 and the last one, which takes no time, puts 7 in its place at once.
TEST_F(Progress, StepsTakeTheirStartWhenTheyStart)
{
    ProgressBar* bar = add(ProgressBar::create("new_ui/AchievenmentPro_Bar.png", 40));
    bar->run(sequence(progressTo(1, 80), delay(1), progressFromTo(1, 0, 50), progressTo(0, 7)));
    for (const float expected : {60, 80, 80, 0, 25, 7}) {
        wait(0.5f);
        EXPECT_NEAR(bar->percentage(), expected, 0.01f);
    }
}

} // namespace
