/*
 * Feeds made-up SDL events through the real main loop and checks what reaches the nodes. play()
 * queues the events behind the first frame and ends with a quit event, so runMainLoop() returns by
 * itself; Listener writes down the touches and keys it hears as short texts to compare. The
 * fixture is the application too, which lets a test watch the way into the background and back.
 * Flick adds a clock that advances with each report, to show that a fling does not depend on how
 * reports are bundled.
 */
#include "MainLoop.h"
#include "EngineTest.h"
#include "ScrollView.h"
#include "TextField.h"

#include <SDL.h>
#include <gmock/gmock.h>
#include <unistd.h>

using namespace engine;
using testing::ElementsAre;

namespace {

SDL_Event button(bool pressed, int x, int y, Uint8 which = SDL_BUTTON_LEFT)
{
    const Uint32 type = pressed ? SDL_MOUSEBUTTONDOWN : SDL_MOUSEBUTTONUP;
    return {.button = {.type = type, .button = which, .state = Uint8(pressed), .x = x, .y = y}};
}

// The button mask tells dragging from hovering: with 0 the mouse moves without a finger being
// down.
SDL_Event motion(int x, int y, Uint32 buttons = SDL_BUTTON_LMASK)
{
    return {.motion = {.type = SDL_MOUSEMOTION, .state = buttons, .x = x, .y = y}};
}

SDL_Event key(Uint32 type, SDL_Keycode code)
{
    return {.key = {.type = type, .keysym = {.sym = code}}};
}

SDL_Event text(const char* letters)
{
    SDL_Event event{.text = {.type = SDL_TEXTINPUT}};
    // The event holds its letters in a fixed array, so longer texts are cut, but they still end in
    // a zero.
    SDL_strlcpy(event.text.text, letters, sizeof event.text.text);
    return event;
}

SDL_Event window(Uint8 change)
{
    return {.window = {.type = SDL_WINDOWEVENT, .event = change}};
}

/// Hears all touches and keys and keeps them from nobody.
struct Listener : Node {
    // Returning true from the beginning is what brings the later moves and the end of the same
    // touch.
    bool onTouchBegan(const Touch& touch) override { return hear("down", touch.location); }
    void onTouchMoved(const Touch& touch) override { hear("move", touch.location); }
    void onTouchEnded(const Touch& touch) override { hear("up", touch.location); }
    void onTouchCancelled(const Touch&) override { heard.emplace_back("cancel"); }
    void onKeyReleased(Key key) override { heard.emplace_back(key == Key::Back ? "back" : "backspace"); }

    bool hear(std::string_view what, Vec2 where)
    {
        heard.push_back(fmt::format("{} {} {}", what, where.x, where.y));
        // Runs after the entry is written, for a beginning, a move and an end, but not for a
        // cancelled touch. Flick counts on exactly one call per report.
        if (onTouch)
            onTouch();
        return true;
    }

    std::vector<std::string> heard;
    std::function<void()> onTouch;
};

/// Plays what SDL reports through the real loop until the window is closed.
class MainLoopTest : public EngineTest, protected Application {
protected:
    // The listener already exists here, since members are set up before the body. The alarm ends
    // the whole process after 60 s if a loop hangs, and the destructor has to call it off for the
    // tests that follow.
    MainLoopTest()
    {
        listener->setTouchPriority(-1);
        listener->setSwallowsTouches(false);
        listener->setTouchEnabled(true);
        listener->setKeysEnabled(true);
        alarm(60);
    }
    ~MainLoopTest() override { alarm(0); }

    /// The events come after the first frame, and the clock then stands still: a loop that left them for the next
    /// frame would wait until the alarm.
    void play(std::vector<SDL_Event> events)
    {
        events.push_back({.type = SDL_QUIT});
        // The reference to the local events stays valid because the deferred work runs inside
        // runMainLoop(), before play() returns.
        director().defer([&events] {
            Clock::leaveOut(Clock::lasting(kFrameSeconds));
            for (SDL_Event& event : events)
                SDL_PushEvent(&event);
        });
        EXPECT_TRUE(runMainLoop(*this));
    }

    bool applicationDidFinishLaunching() override { return true; }
    // Plays a minute spent in the background; TimeInTheBackgroundPassesOnlyOnTheCalendar looks for
    // these 60 seconds.
    void applicationDidEnterBackground() override { Clock::advance(60); }
    void applicationWillEnterForeground() override { listener->heard.emplace_back("back again"); }

    Listener* listener = add(make<Listener>());
};

// The window has 640 x 960 pixels with y down, the scene 320 x 480 points with y up. Pixel (100,
// 160) thus becomes (50, (960 - 160) / 2) = (50, 400). Hovering and the right button are no
// touches, even while the left one is held.
TEST_F(MainLoopTest, TheMouseIsTheFingerInTheScenesPoints)
{
    director().setDesignSize({320, 480});
    play({motion(5, 5, 0), button(true, 100, 160), button(true, 9, 9, SDL_BUTTON_RIGHT), motion(200, 160),
          button(false, 9, 9, SDL_BUTTON_RIGHT), button(false, 200, 960), motion(5, 5, 0)});
    EXPECT_THAT(listener->heard, ElementsAre("down 50 400", "move 100 400", "up 100 0"));
}

// A scene of 320 x 960 fits at scale 1 and leaves a bar of 160 on either side, so pixel 160 is its
// left edge and 480 its right one.
TEST_F(MainLoopTest, InAWindowOfAnotherShapeTapsLandWhereThingsAreSeen)
{
    director().setDesignSize({320, 960});
    play({button(true, 160, 960), button(false, 480, 0)});
    EXPECT_THAT(listener->heard, ElementsAre("down 0 0", "up 320 960"));
}

// Losing the focus cancels the touch, so the release that follows is not heard. After the return a
// mere motion starts nothing, but a release without a press counts as a whole tap: a beginning and
// an end at the same place.
TEST_F(MainLoopTest, ATouchEndsWithTheFocusAndTheNextOneCounts)
{
    const SDL_Event leave = window(SDL_WINDOWEVENT_FOCUS_LOST);
    const SDL_Event comeBack = window(SDL_WINDOWEVENT_FOCUS_GAINED);
    play({button(true, 10, 10), leave, button(false, 10, 10), comeBack, button(true, 20, 20), leave, motion(99, 99),
          comeBack, motion(99, 99), /* SDL leaves out the next press */ button(false, 30, 30)});
    EXPECT_THAT(listener->heard,
                ElementsAre("down 10 950", "cancel", "down 20 940", "cancel", "down 30 930", "up 30 930"));
}

// One press of backspace, down and up, removes the "x" only and stays hidden from the listener,
// while escape gives one "back" for its pair. Return takes the keyboard away, so the "y" is lost.
TEST_F(MainLoopTest, KeysTypeIntoTheFieldWithTheKeyboardAndEscapeGoesBack)
{
    TextField* field = add(TextField::create("Arial", 30));
    field->attachWithIME();
    play({text("Zoë"), text("x"), key(SDL_KEYDOWN, SDLK_BACKSPACE), key(SDL_KEYUP, SDLK_BACKSPACE),
          key(SDL_KEYDOWN, SDLK_ESCAPE), key(SDL_KEYUP, SDLK_ESCAPE), key(SDL_KEYDOWN, SDLK_RETURN), text("y")});
    EXPECT_EQ(field->shownText(), "Zoë");
    EXPECT_THAT(listener->heard, ElementsAre("back"));
}

// Being restored without having been away does nothing, and neither does the second minimizing;
// otherwise there would be a second "back again" or 120 seconds on the calendar. The game's own
// clock must show almost none of the minute.
TEST_F(MainLoopTest, TimeInTheBackgroundPassesOnlyOnTheCalendar)
{
    const Clock::Moment before = Clock::now();
    const int64_t dateBefore = Clock::epochSeconds();
    play({button(true, 100, 100), window(SDL_WINDOWEVENT_RESTORED), window(SDL_WINDOWEVENT_MINIMIZED),
          window(SDL_WINDOWEVENT_MINIMIZED), button(false, 100, 100), window(SDL_WINDOWEVENT_RESTORED)});
    EXPECT_THAT(listener->heard, ElementsAre("down 100 860", "cancel", "back again"));
    EXPECT_LT(Clock::now() - before, std::chrono::milliseconds(100));
    EXPECT_NEAR(Clock::epochSeconds(), dateBefore + 60, 1);
}

/// How many of a finger's reports come at once, in turn.
class Flick : public MainLoopTest, public testing::WithParamInterface<std::vector<int>> {};

TEST_P(Flick, GlidesAlikeHoweverUnevenlyTheReportsCome)
{
    constexpr int kReports = 80;
    constexpr int kWay = 160;
    constexpr double kSeconds = 0.2;

    ScrollView* list = add(ScrollView::create({640, 960}, Node::create()));
    list->setContainerSize({640, 5000});
    list->scrollToFraction(0);

    std::vector<SDL_Event> events{button(true, 100, 500)};
    std::deque<int> reportsBefore{0};
    // The last bundle is cut to what is left: with 13 at a time, six full ones make 78 and the
    // seventh has 2.
    for (int sent = 0, turn = 0; sent < kReports; ++turn) {
        const int together = std::min(GetParam()[turn % GetParam().size()], kReports - sent);
        for (int index = 0; index < together; ++index) {
            events.push_back(motion(100, 500 - kWay * ++sent / kReports));
            // The first report of a bundle carries the time of the whole bundle and the others
            // none. With 80 reports in 0.2 s one stands for 2.5 ms, so a bundle of 13 arrives
            // after 32.5 ms.
            reportsBefore.push_back(index == 0 ? together : 0);
        }
    }
    events.push_back(button(false, 100, 500 - kWay));
    reportsBefore.push_back(0);

    // The queue needs one entry per touch heard: a 0 for the press, one for each of the 80 motions
    // and a 0 for the release.
    listener->onTouch = [&] {
        Clock::advance(kSeconds * reportsBefore.front() / kReports);
        reportsBefore.pop_front();
    };
    const float top = list->contentOffset().y;
    play(events);
    wait(3);

    // 160 points in 0.2 s are 20 per frame. As each frame of the glide keeps 0.95 of the step
    // before, the steps add up to 20 / 0.05 = 400, and the whole way to about 560.
    constexpr float kWayInAFrame = kWay / kSeconds * kFrameSeconds;
    EXPECT_NEAR(list->contentOffset().y - top, kWay + kWayInAFrame / 0.05f, 25);
}

INSTANTIATE_TEST_SUITE_P(MainLoop, Flick, testing::Values(std::vector{1}, std::vector{13}, std::vector{20, 1, 1, 2}));

} // namespace
