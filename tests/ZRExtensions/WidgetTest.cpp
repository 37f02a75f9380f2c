/*
 * Checks the buttons: which events a touch turns into, what the button looks like meanwhile, and
 * how its handlers may be bound, replaced or lost. Every test has the fixture's button at kMiddle,
 * which covers 230 to 370 across and 270 to 330 up. listenTo() writes the number of each event
 * into events, so expected lists show both which events came and in what order.
 */
#include "EngineTest.h"
#include "LogCapture.h"
#include "Toolkit.h"
#include "ZRIconButton.h"
#include "ZRJumpButton.h"
#include "ZRTestButton.h"

#include <gmock/gmock.h>

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

namespace {

constexpr std::string_view kAmber = "new_ui/btn_6.png"; // 140 x 60
constexpr std::string_view kPlum = "new_ui/btn_5.png";
constexpr std::string_view kTab = "new_ui/btn_22.png";
constexpr Vec2 kMiddle{300, 300};

class WidgetTest : public EngineTest {
protected:
    WidgetTest() { button = Page(scene()).button(kMiddle, kAmber); }

    void listenTo(CZRLayer* widget, std::initializer_list<int> kinds = {1, 2, 3, 4, 5, 6, 7, 8})
    {
        for (const int kind : kinds)
            widget->registerEvent(static_cast<E_EVENT_ZRLAYER>(kind), [this, kind] { events.push_back(kind); });
    }

    CZRButton* button;
    std::vector<int> events;
};

struct Counter : Node {
    void count(CZRButton* sender) { sum += sender->tag(); }
    bool refuse() { return false; }
    int sum = 0;
};

} // namespace

TEST_F(WidgetTest, TouchesBecomeEvents)
{
    // A plain tap gives 1, 7, 8, 5. Leaving gives 4 before the move's 2, and coming back gives 3
    // before it. 7 needs the finger to lift on the button. 8 needs it to lift near where it began,
    // inside or not: 15 away still counts, 30 does not, and the way between does not matter. The
    // last touch is 1 above the top edge and yields only 0.
    const struct {
        std::vector<Vec2> way;
        std::vector<int> events;
    } cases[] = {
        {{kMiddle}, {1, 7, 8, 5}},
        {{kMiddle, {330, 300}}, {1, 2, 7, 5}},
        {{kMiddle, {300, 400}}, {1, 4, 2, 5}},
        {{{300, 325}, {300, 340}}, {1, 4, 2, 8, 5}},
        {{kMiddle, {300, 400}, {300, 410}, kMiddle}, {1, 4, 2, 2, 3, 2, 7, 8, 5}},
        {{{300, 331}}, {0}},
    };
    listenTo(button, {0, 1, 2, 3, 4, 5, 6, 7, 8});
    for (const auto& [way, expected] : cases) {
        finger().begin(way.front());
        for (const Vec2 point : std::span(way).subspan(1))
            finger().move(point);
        finger().end(way.back());
        EXPECT_EQ(std::exchange(events, {}), expected);
        EXPECT_EQ(button->image()->color(), kWhite);
    }
}

TEST_F(WidgetTest, ALongPressReplacesTheClickUnlessTheFingerMoves)
{
    listenTo(button, {5, 7, 9, 11});
    finger().begin(kMiddle);
    // One frame is 0.025 s, so the press turns long at 0.6 s. The highlight goes then, with the
    // finger still down, and lifting it gives 11 in place of 7 and 5.
    wait(0.575f);
    EXPECT_THAT(events, IsEmpty());
    frames();
    EXPECT_EQ(button->image()->color(), kWhite);
    finger().end(kMiddle);
    EXPECT_THAT(std::exchange(events, {}), ElementsAre(9, 11));

    finger().begin(kMiddle);
    // A move of 6 points is enough to call off the long press, and the click comes back.
    finger().move(kMiddle + Vec2(6, 0));
    wait(1);
    finger().end(kMiddle);
    EXPECT_THAT(events, ElementsAre(7, 5));
}

TEST_F(WidgetTest, ACancelledTouchLeavesNoHighlightAndNoLongPress)
{
    listenTo(button, {6, 9});
    finger().begin(kMiddle);
    EXPECT_EQ(button->image()->color(), kGrey);
    finger().cancel();
    wait(1);
    EXPECT_THAT(events, ElementsAre(6));
    EXPECT_EQ(button->image()->color(), kWhite);
}

TEST_F(WidgetTest, MemberFunctionsAreCalledOnlyWhileTheDelegateLives)
{
    RefPtr<Counter> counter = make<Counter>();
    button->setTag(3);
    button->setDelegate(counter);
    button->registerEvent(kLayerEventUpInside, &Counter::count);
    tap(kMiddle);
    EXPECT_EQ(counter->sum, 3);

    // A down handler that answers false turns the touch away, so the click handler does not run
    // and the sum stays 3.
    button->registerZRDownEvent(&Counter::refuse);
    tap(kMiddle);
    EXPECT_EQ(counter->sum, 3);

    // This lets go of the Counter. refuse() can no longer be asked, so the touch is accepted and 5
    // arrives.
    counter = nullptr;
    listenTo(button, {5});
    tap(kMiddle);
    EXPECT_THAT(events, ElementsAre(5));

    // With the delegate set to null the tap is not accepted, unlike with one that has died, so no
    // second 5 follows.
    button->setDelegate(nullptr);
    tap(kMiddle);
    EXPECT_THAT(events, ElementsAre(5));
}

TEST_F(WidgetTest, AHandlerMayReplaceItselfAndRemoveItsButton)
{
    listenTo(button);
    // The handler unregisters itself and then still reads its own capture, so it must stay alive
    // until it returns. Forty characters do not fit the string's inner buffer in the common
    // libraries, so a capture destroyed too early would be read from freed memory. The events
    // after it still arrive, though the button has left the scene.
    button->registerEvent(kLayerEventUpInside, [this, word = std::string(40, 'x')](CZRLayer* sender) {
        sender->unregisterEvent(kLayerEventUpInside);
        sender->removeFromParent();
        events.push_back(static_cast<int>(std::ranges::count(word, 'x')));
    });
    tap(kMiddle);
    EXPECT_THAT(events, ElementsAre(1, 40, 8, 5));
}

TEST_F(WidgetTest, AHoldEndsAlsoWhenItsButtonIsSwitchedOff)
{
    bool held = false;
    CZRButton* icon = Page(scene()).button({100, 100}, kAmber).onHold([&] { held = true; }, [&] { held = false; });
    finger().begin({100, 100});
    EXPECT_TRUE(held);
    // The finger is still down here, so the hold must be ended by the switch itself.
    icon->setStateEnabled(false);
    EXPECT_FALSE(held);
}

TEST_F(WidgetTest, TheButtonShowsThePictureOfItsState)
{
    CZRButton* full = Page(scene()).add({100, 100}, CZRButton::create(kAmber, kPlum, kTab)).noEffect();
    finger().begin({100, 100});
    EXPECT_EQ(full->image()->pictureName(), kPlum);
    EXPECT_EQ(full->image()->color(), kWhite);
    finger().end({100, 100});

    full->setStateEnabled(false);
    // A new normal picture set on a disabled button waits until the button is enabled again.
    full->setNormalStateTexName("new_ui/btn_21.png");
    EXPECT_EQ(full->image()->pictureName(), kTab);
    full->setStateEnabled(true);
    EXPECT_EQ(full->image()->pictureName(), "new_ui/btn_21.png");

    // This button still has its press effect, so it keeps its normal picture while pressed, even
    // with a selected one set.
    button->setSelectedStateTexName(kPlum);
    finger().begin(kMiddle);
    EXPECT_EQ(button->image()->pictureName(), kAmber);
}

TEST_F(WidgetTest, MissingPicturesNeverCostAButton)
{
    LogCapture log;
    // Only an empty name gives no button. A file that cannot be found still gives one with a size,
    // and a failed change keeps the old picture. Each of the three logs one line.
    EXPECT_EQ(CZRButton::create(""), nullptr);
    EXPECT_GT(CZRButton::create("no/such.png")->getButtonSize().width, 0);
    button->setNormalStateTexName("no/other.png");
    EXPECT_EQ(button->image()->pictureName(), kAmber);
    EXPECT_THAT(log.problems, ElementsAre(HasSubstr("CZRButton::init"), HasSubstr("such"), HasSubstr("other")));
}

TEST_F(WidgetTest, TheTouchRangeStretchesAllButIconButtons)
{
    button->setTouchRangeSca(2);
    // Doubled, the range is 280 x 120 round (300, 300), so it ends at 440 across and 360 up.
    EXPECT_TRUE(button->isInBoundingbox({439, 359}));
    EXPECT_FALSE(button->isInBoundingbox({441, 300}));

    CZRIconButton* icon = Page(scene()).add({100, 100}, CZRIconButton::create(kPlum, kAmber)).range(2);
    // The icon button ignores the factor of 2: a point 75 from its centre misses, while one 65
    // away hits.
    EXPECT_FALSE(icon->isInBoundingbox({175, 100}));
    finger().begin({165, 100});
    EXPECT_EQ(icon->childByTag(kIconButtonBackground)->color(), kGrey);
}

TEST_F(WidgetTest, AnEffectButtonHoldsTheFingerOnItsLargerPressedLook)
{
    CZREffectButton* effect = Page(scene()).add({300, 700}, CZREffectButton::create(kAmber, kIconGloss, kTab));
    const auto shown = [&] {
        std::vector<int> tags;
        for (const Node* part : effect->children())
            if (part->isVisible())
                tags.push_back(part->tag());
        return tags;
    };
    listenTo(effect, {4, 7});
    // The normal look ends 30 above the centre, so a touch that begins 40 above it misses. Once
    // pressed, the same point counts as inside: no 4 comes, and lifting there clicks.
    tap({300, 740});
    EXPECT_THAT(events, IsEmpty());

    finger().begin({300, 700});
    finger().move({300, 740});
    EXPECT_THAT(shown(), ElementsAre(kEffectButtonNormal, kEffectButtonSelected));
    finger().end({300, 740});
    EXPECT_THAT(events, ElementsAre(7));

    effect->setStateEnabled(false);
    EXPECT_THAT(shown(), ElementsAre(kEffectButtonDisabled));
}

TEST_F(WidgetTest, AJumpButtonBouncesUntilItIsToldToRest)
{
    CZRJumpButton* jumper = add(CZRJumpButton::create(kTab, kAmber, kPlum));
    const Node* picture = jumper->children().back()->childByTag(kEffectButtonNormal);
    wait(0.125f);
    EXPECT_NEAR(picture->position().y, 5, 2);
    jumper->setJump(false);
    // The rest position is 8 above the origin and not 0, and must be met exactly.
    wait(0.3f);
    EXPECT_EQ(picture->position(), Vec2(0, 8));
}

TEST_F(WidgetTest, ATestButtonFollowsTheFingerAndSaysWhereItIs)
{
    LogCapture log;
    CZRTestButton* test = Page(scene()).add({300, 700}, CZRTestButton::create(kAmber));
    drag({300, 700}, {310, 696}, 2);
    EXPECT_EQ(test->offset(), Vec2(10, -4));
    EXPECT_THAT(log.infos, ElementsAre("Orgin x is 0, y is 0", "Size w is 140, h is 60", "This pos x is 10, y is -4"));
}
