/*
 * Puts two buttons on top of each other and checks that a guard on the finger drops a second tap
 * if the first has changed what lies under it. The upper button's onTap makes the change, and the
 * counters of both buttons tell where the later touches arrive. Drags, taps elsewhere and fingers
 * that stay down have to get through.
 */
#include "SlipGuard.h"
#include "Engine.h"
#include "PopupScreen.h"

#include "EngineTest.h"

using namespace engine;

namespace {

constexpr Vec2 kSpot{320, 480};

struct Button : Node {
    // The count is at least 1 here, so the touch is accepted.
    bool onTouchBegan(const Touch&) override { return ++touches; }
    void onTouchEnded(const Touch& touch) override
    {
        // Any way at all between beginning and end makes it a drag.
        ++(touch.way() > 0 ? drags : taps);
        if (onTap)
            onTap();
    }
    std::string_view shownText() const override { return words; }

    std::string words;
    std::function<void()> onTap;
    int touches = 0;
    int taps = 0;
    int drags = 0;
};

struct SlipGuardTest : EngineTest {
    SlipGuardTest()
    {
        finger().setGuard(std::make_unique<SlipGuard>());
        // The same words on both, so a difference in text can't be what gives the change away.
        for (Button* button : {below, button}) {
            button->setTouchEnabled(true);
            button->words = "Buy";
        }
    }

    static void tapAgain(Vec2 place = kSpot)
    {
        wait(0.3f);
        tap(place);
    }

    /// With a tap that takes away what lies above, and perhaps a pop-up with it.
    void uncover(bool withPopup)
    {
        below->touches = below->taps = 0;
        button->setVisible(true);
        button->onTap = [this, withPopup] {
            button->setVisible(false);
            if (withPopup)
                PopupScreen::noteChange();
        };
        // Long enough after the last tap that this one is not dropped itself.
        wait(0.4f);
        tap(kSpot);
    }

    Button* below = add(make<Button>());
    Button* button = add(make<Button>());
};

TEST_F(SlipGuardTest, ASecondTapCountsOnlyIfTheFirstHasChangedNothingThere)
{
    const struct {
        const char* change;
        std::function<void()> onTap;
        bool counts;
    } cases[] = {
        {"nothing", [] {}, true},
        {"other words", [this] { button->words += "!"; }, false},
        {"another button", [this] { button->setVisible(!button->isVisible()); }, false},
        {"a pop-up", PopupScreen::noteChange, false},
    };
    for (const auto& [change, onTap, counts] : cases) {
        button->setVisible(true);
        button->onTap = onTap;
        below->taps = button->taps = 0;
        wait(0.4f);
        tap(kSpot);
        tapAgain();
        // The second tap may land on either button, hence the sum.
        EXPECT_EQ(button->taps + below->taps, counts ? 2 : 1) << change;
    }
}

TEST_F(SlipGuardTest, TimeInWhichNothingWasShownDoesNotPart)
{
    button->onTap = PopupScreen::noteChange;
    tap(kSpot);
    // The clock moves without any frame being run, so two seconds don't make the second tap a new
    // one.
    Clock::advance(2);
    tap(kSpot);
    EXPECT_EQ(button->taps, 1);
}

TEST_F(SlipGuardTest, WhoTapsOnReachesWhatIsNew)
{
    for (const bool withPopup : {true, false}) {
        uncover(withPopup);
        // The first tap after the change is dropped, but it doesn't put off the ones that follow:
        // both count.
        tapAgain();
        EXPECT_EQ(below->taps, 0);
        tapAgain();
        tapAgain();
        EXPECT_EQ(below->taps, 2);
    }
}

TEST_F(SlipGuardTest, ADragAndATapElsewhereCountAtOnce)
{
    uncover(true);
    tapAgain();
    EXPECT_EQ(below->touches, 0) << "a pop-up may act as soon as it is touched";
    drag(kSpot, {320, 300});
    EXPECT_EQ(below->drags, 1);

    button->setVisible(true);
    // onTap is still the one set by uncover, so this tap hides the upper button again. The next
    // lands 60 units away and counts without any wait.
    tap(kSpot);
    tap({320, 540});
    EXPECT_EQ(below->taps, 1);
}

TEST_F(SlipGuardTest, ADragElsewhereDoesNotPartTheHalves)
{
    uncover(true);
    // The drag reaches the lower button, but the tap after it is still held to be the second half
    // of the one in uncover.
    drag({320, 100}, {320, 140}, 1);
    tap(kSpot);
    EXPECT_EQ(below->touches, 1) << "only the drag";
}

TEST_F(SlipGuardTest, AFingerThatStaysIsHeardAndItsEndCounts)
{
    for (const bool withPopup : {true, false}) {
        uncover(withPopup);
        wait(0.1f);
        // The finger goes down even sooner than in tapAgain. What saves it is that it stays: by
        // the time it has been down for 0.4 seconds the button has been told, and lifting it makes
        // a normal tap.
        finger().begin(kSpot);
        wait(0.4f);
        EXPECT_EQ(below->touches, 1);
        finger().end(kSpot);
        EXPECT_EQ(below->taps, 1);
    }
}

} // namespace
