// The pages that show the engine itself.

#include "BitmapLabel.h"
#include "Engine.h"
#include "GridNode.h"
#include "MotionStreak.h"
#include "ProgressBar.h"
#include "RenderTexture.h"
#include "ScrollView.h"
#include "ShowcasePages.h"
#include "TextField.h"

using namespace engine;

namespace showcase {

namespace {

constexpr std::string_view kArrow = "new_ui/GuideArrow.png";
constexpr std::string_view kBuilding = "new_ui/BuildingIcon_1.png";
constexpr std::string_view kDice = "new_ui/DiceIcon.png";
constexpr std::string_view kTextFont = "ArialRoundedMTBold";
constexpr Rgba kPaper{255, 255, 255, 40};

Sprite* picture(Node& parent, std::string_view name, Vec2 position = {})
{
    return put(parent, position, Sprite::create(name));
}

Action pulse(float low, float high)
{
    // The first second starts from whatever scale the node has; from then on it swings between the
    // two values.
    return forever(sequence(scaleTo(1, low), scaleTo(1, high)));
}

void showOrder(Node& field)
{
    Sprite* parent = picture(field, kDice);
    // The negative order puts this arrow behind its own parent, while the next one lies in front.
    // Both turn with the dice, as only the parent gets an action.
    picture(*parent, kArrow)->setZOrder(-1);
    picture(*parent, kArrow, {62, 62});
    parent->run(forever(rotateBy(6, 360)));
}

void showCascade(Node& field)
{
    // The left dice has cascading off, the right one on. Both run the same tint and fade, so the
    // arrows, which have no action of their own, show the difference.
    for (const bool cascades : {false, true}) {
        Sprite* parent = picture(field, kDice, {cascades ? 50 : -50, -30});
        picture(*parent, kArrow, {31, 100});
        parent->setCascadeColor(cascades);
        parent->setCascadeOpacity(cascades);
        parent->run(
            forever(sequence(together(tintTo(1, kRed), fadeTo(1, 120)), together(tintTo(1, kWhite), fadeIn(1)))));
    }
}

void showNineSlice(Node& field)
{
    Node* frame = put(field, {}, NineSlice::create("new_ui/btn_6.png", {80, 80}));
    // The outer function is given the node and returns the one that sets it for a share of the
    // time. The width grows from 80 to 190 while the height shrinks from 160 to 80, so the corners
    // can be watched under both kinds of stretching; each round then jumps back to the start.
    frame->run(forever(tween(2, [](Node& node) -> Pose {
        return [&node](float share) { node.setContentSize({mix(80, 190, share), mix(160, 80, share)}); };
    })));
}

void showHole(Node& field)
{
    picture(field, kBuilding)->setScale(0.7f);
    Sprite* hole = Sprite::create("new_ui/GuideClickArea.png");
    hole->setPosition({100, 70});
    // The sprite never joins the scene. It is only drawn into the texture, where it erases part of
    // the dark cover, and as the texture is put in after the building, the building shows through
    // the hole. Its position counts within the texture.
    hole->setBlend(Blend::Erase);
    put(field, {}, RenderTexture::create({190, 160}))->render({0, 0, 0, 170}, hole);
}

void showGrid(Node& field)
{
    Node* grid = put(field, {}, GridNode::create());
    // The building hangs under the grid node and not beside it, because the grid action runs on
    // that node and bends what is drawn below it.
    picture(*grid, kBuilding)->setScale(0.7f);
    grid->run(forever(sequence(shakyGrid(1.5f, 16, 8), delay(0.5f))));
}

void showBars(Node& field)
{
    // All backgrounds go in before the first bar, so that the bars lie in front of them.
    for (const int y : {40, 0, -40})
        picture(field, "new_ui/AchievenmentPro_BG.png", {0, y});
    const auto bar = [&](int y, float percentage) {
        return put(field, {0, y}, ProgressBar::create("new_ui/AchievenmentPro_Bar.png", percentage));
    };
    bar(40, 100);
    // This bar is set back to 0 at the start of each round. The next one goes on from where it
    // stands: from 0 to 80 and 20 in the first round, from 20 to 80 and 20 in the later ones.
    bar(0, 0)->run(forever(progressFromTo(2, 0, 100)));
    bar(-40, 0)->run(forever(sequence(progressTo(0.5f, 80), progressTo(1, 20))));
    field.setScale(0.5f, 1);
}

MotionStreak* addStreak(Node& parent)
{
    MotionStreak* streak = MotionStreak::create(0.4f, 3, 6, kWhite, "new_ui/streak.png");
    streak->run(forever(sequence(tintTo(0.2f, kRed), tintTo(0.2f, kYellow), tintTo(0.2f, kGreen))));
    parent.addChild(streak);
    // Handed back because the streak doesn't move by itself: one caller moves it with a tween, the
    // other with the finger.
    return streak;
}

/// Shows where the label's box lies.
Label* onPaper(Node& page, Vec2 position, Label* label)
{
    // A label is placed by its middle but a colour layer by its lower left corner, hence the shift
    // by half the size. A box of 200 x 150 at 110, 385 gets its paper at 10, 310. The size is read
    // here, so the text and the box of the label must be set before.
    put(page, position - label->contentSize().middle(), ColorLayer::create(kPaper, label->contentSize()));
    return put(page, position, label);
}

Label* boxed(Label* label, Size box, HAlign horizontal, VAlign vertical)
{
    label->setBox(box);
    label->setHorizontalAlignment(horizontal);
    label->setVerticalAlignment(vertical);
    return label;
}

void showCounter(Node& page, Vec2 position)
{
    Label* counter = put(page, position, BitmapLabel::create("0", "myfont/gamefont_num.fnt"));
    counter->run(forever(tween(5, [counter](Node&) -> Pose {
        // The cast cuts off the fraction, so half way the counter shows 49999. The label is
        // captured because the Node handed in has no setText to offer.
        return [counter](float share) { counter->setText(std::to_string(static_cast<int>(share * 99999))); };
    })));
}

void showHoppingLetters(Node& page, Vec2 position)
{
    Label* label = put(page, position, BitmapLabel::create("Letter by letter", kBitmapFont));
    for (int index = 0; index < label->characterCount(); ++index) {
        Sprite* letter = label->characterSprite(index);
        letter->setColor(index % 2 ? kYellow : kWhite);
        // The first delay stands outside the endless part, so it is waited for just once: the
        // letter at index 5 starts 0.5 seconds late and keeps that lag. All rounds last 0.4 + 1.2
        // = 1.6 seconds, which keeps the wave in shape.
        letter->run(sequence(delay(0.1f * index), forever(sequence(jumpBy(0.4f, {}, 14, 1), delay(1.2f)))));
    }
}

void addList(Node& page, Vec2 position, Size view, ScrollDirection direction)
{
    constexpr int kCells = 20;
    const bool vertical = direction == ScrollDirection::Vertical;
    // The distance from one cell to the next. It also gives the container its length: 20 cells
    // make 1600 upwards or 3000 to the right.
    const Vec2 step = vertical ? Vec2{0, 80} : Vec2{150, 0};

    put(page, position, ColorLayer::create(kPaper, view));
    ScrollView* list = put(page, position, ScrollView::create(view));
    list->setDirection(direction);
    list->setContainerSize(vertical ? Size{view.width, step.y * kCells} : Size{step.x * kCells, view.height});
    for (int index = 0; index < kCells; ++index) {
        // Half a step in from the edge, as cells are placed by their middle. In the vertical list
        // the cell at index 2 is at 40 + 2 * 80 = 200.
        const Vec2 first = vertical ? Vec2{view.width / 2, step.y / 2} : Vec2{step.x / 2, view.height / 2};
        Node* cell = picture(*list->container(), "new_ui/btn_6.png", first + step * index);
        // Vertical positions count from the bottom, so the numbers run backwards there: index 0 is
        // the lowest cell and gets 20, and Cell 1 is at the top.
        const int number = vertical ? kCells - index : index + 1;
        put(*cell, cell->contentSize().middle(), BitmapLabel::create(fmt::format("Cell {}", number), kBitmapFont));
    }
    list->scrollToFraction(0);
}

/// A finger draws a streak on it.
class Slate : public ColorLayer {
public:
    bool onTouchBegan(const Touch& touch) override
    {
        if (!clipArea().contains(toNodeSpace(touch.location)))
            return false;
        // Removes the streak of the touch before, which leaves m_Streak dangling until the next
        // line replaces it. So there is one streak at most, and it stays after the finger is
        // lifted.
        removeAllChildren();
        m_Streak = addStreak(*this);
        // Brings the new streak to the finger at once instead of leaving it in the corner until
        // the first move.
        onTouchMoved(touch);
        return true;
    }
    // Relies on onTouchBegan having accepted a touch, since m_Streak is null until then. The place
    // isn't tested against the slate: a finger may leave it, and clipping cuts off what it draws
    // outside.
    void onTouchMoved(const Touch& touch) override { m_Streak->setPosition(toNodeSpace(touch.location)); }

private:
    MotionStreak* m_Streak = nullptr;
};

} // namespace

void buildNodes(Node& page)
{
    // The twelve exhibits below fill the 3 x 4 fields exactly. Another one would land below the
    // page, so it needs more rows or columns here.
    Shelf shelf(page, 3, 4);
    picture(shelf.next("sprite"), kBuilding)->run(pulse(0.3f, 0.75f));
    Sprite* mirrored = picture(shelf.next("mirrored, grey"), kBuilding);
    mirrored->setScale(0.7f);
    mirrored->setFlippedX(true);
    mirrored->setColor(kGrey);
    showOrder(shelf.next("children behind and in front"));
    showCascade(shelf.next("cascade off and on"));
    showNineSlice(shelf.next("nine slices"));
    // Placed at -50, -50 because a layer of 100 x 100 lies to the right of and above its position;
    // this brings it to the middle of the field.
    put(shelf.next("colour layer"), {-50, -50}, ColorLayer::create({255, 160, 40, 160}, {100, 100}))
        ->run(forever(rotateBy(4, 360)));
    showHole(shelf.next("render texture"));
    showGrid(shelf.next("shaking grid"));
    showBars(shelf.next("progress bars"));
    picture(shelf.next("frames from files"), "new_ui/FrameAnimat_1.png")
        ->run(forever(animate(numberedPictures("new_ui/FrameAnimat_", 1, 16), 0.1f)));
    // The names "Waiting_1.png" to "Waiting_24.png" are pictures within this sheet, so it has to
    // be loaded before the sprite and the animation ask for them.
    loadSheet("UI/GameWaitIcon.plist");
    picture(shelf.next("frames from a sheet"), "Waiting_1.png")
        ->run(forever(animate(numberedPictures("Waiting_", 1, 24), 0.1f)));
    // A full circle of radius 70 every 0.7 seconds. The streak is alive for 0.4 seconds at a time,
    // so its tail covers a good half of the circle.
    addStreak(shelf.next("streak"))->run(forever(tween(0.7f, [](Node& node) -> Pose {
        return [&node](float share) { node.setPosition(directionOf(360 * share) * 70); };
    })));
}

void buildActions(Node& page)
{
    // Every round starts by putting the node back to the left. A way of 90 then ends at 45, as far
    // to the right as it began to the left; without the reset, repeated moves would carry the
    // picture out of its field.
    const auto crossing = [](Action way) { return sequence(place({-45, 0}), std::move(way)); };
    // Shared by the four easings at the end of the list, which therefore differ in their timing
    // alone.
    const Action across = moveBy(1.5f, {90, 0});
    // All of these are repeated endlessly, so each must end where its next round can begin. In
    // "two moves add up" both parts last 1.6 seconds (8 * 0.2 and 0.8 + 0.8) and return to their
    // start; "scale by" doubles and halves each axis, which gives 1 again.
    const std::pair<std::string_view, Action> actions[] = {
        {"move", sequence(moveTo(1, {40, 30}), moveBy(1, {-80, -60}))},
        {"two moves add up", together(repeat(sequence(moveBy(0.1f, {0, 20}), moveBy(0.1f, {0, -20})), 8),
                                      sequence(moveBy(0.8f, {45, 0}), moveBy(0.8f, {-45, 0})))},
        {"jump", crossing(jumpBy(1.5f, {90, 0}, 40, 2))},
        {"spline", splineThrough(2, {{0, 40}, {40, 0}, {0, -40}, {-40, 0}, {0, 40}})},
        {"Bezier", crossing(bezierTo(1.5f, {-30, 110}, {30, -110}, {45, 0}))},
        {"scale to", sequence(scaleTo(1, 1.8f), scaleTo(1, 0.5f))},
        {"scale by, x and y", sequence(scaleBy(1, 2, 0.5f), scaleBy(1, 0.5f, 2))},
        {"rotate by", rotateBy(2, -360)},
        {"rotate to", sequence(rotateTo(1, 180), rotateTo(1, 360))},
        {"skew", sequence(skewTo(1, {30, 0}), skewTo(1, {0, 30}))},
        {"fade", sequence(fadeOut(1), fadeIn(1))},
        {"tint to", sequence(tintTo(0.7f, kRed), tintTo(0.7f, kGreen), tintTo(0.7f, kBlue))},
        {"tint by", sequence(tintBy(1, -127, -255, -127), tintBy(1, 127, 255, 127))},
        {"blink", blink(1, 3)},
        {"hide and show", sequence(delay(0.7f), hide(), delay(0.3f), show())},
        {"call, remove", sequence(callWithNode([](Node& node) {
                                      // A ball lives for 1 second and a new one comes every 0.6
                                      // seconds, so two can be on their way at once. Each removes
                                      // itself, or they would pile up as the action repeats.
                                      picture(node, "new_ui/AttributeIconBall_1.png", {31, 31})
                                          ->run(sequence(moveBy(1, {0, 60}), removeSelf()));
                                  }),
                                  delay(0.6f))},
        {"ease out", crossing(easeOut(across, 3))},
        {"exponential in", crossing(easeExponentialIn(across))},
        {"exponential out", crossing(easeExponentialOut(across))},
        {"elastic", crossing(easeElasticInOut(across, 0.5f))},
    };
    // The list has exactly the 20 entries that fit 4 x 5 fields. One more would need another row.
    Shelf shelf(page, 4, 5);
    for (const auto& [caption, action] : actions)
        picture(shelf.next(caption), kDice)->run(forever(action));
}

void buildText(Node& page)
{
    // This page does without a Shelf, as its samples differ too much in size. The background must
    // go in first, since everything else is to lie on it.
    put(page, {}, ColorLayer::create({58, 66, 112}, kPageSize));
    onPaper(page, {130, 850}, BitmapLabel::create("HERO gamefont01", "myfont/gamefont01.fnt"));
    onPaper(page, {450, 850}, BitmapLabel::create("HERO gamefont02", kBitmapFont));
    onPaper(page, {150, 800}, BitmapLabel::create("HERO gamefont04", "myfont/gamefont04.fnt"));
    onPaper(page, {470, 800}, BitmapLabel::create("Lv 12/50 +3.5%", "myfont/gamefont_num.fnt"));
    onPaper(page, {200, 735}, BitmapLabel::create("HERO 05", "myfont/gamefont05.fnt"));
    onPaper(page, {520, 735}, BitmapLabel::create("+789", "myfont/ColorNum.fnt"));
    for (int kind = 0; kind < 6; ++kind)
        onPaper(page, {55 + 106 * kind, 655}, BitmapLabel::create("42", fmt::format("myfont/TypeFont{}.fnt", kind)));

    onPaper(page, {320, 590}, BitmapLabel::create("Borrowed: 钻石 Hi 龙之谷, in no font: ж", kBitmapFont));
    onPaper(page, {320, 540}, TextLabel::create("HERO in a text font, Wavy 龙之谷", kTextFont, 33.6f));
    onPaper(page, {170, 495}, TextLabel::create("HERO in the field's font", "Arial", 26));
    onPaper(page, {490, 495}, TextLabel::create("Small print stays crisp, 12345", kTextFont, 18));

    constexpr std::string_view words = "Heroes hatch from eggs and fly.";
    const std::pair<HAlign, VAlign> alignments[] = {
        {HAlign::Left, VAlign::Top}, {HAlign::Center, VAlign::Center}, {HAlign::Right, VAlign::Bottom}};
    // The middles are at 110, 320 and 530. With boxes 200 wide this leaves gaps of 10, also at
    // both edges of the page.
    for (int x = 110; const auto& [horizontal, vertical] : alignments) {
        onPaper(page, {x, 385}, boxed(BitmapLabel::create(words, kBitmapFont), {200, 150}, horizontal, vertical));
        onPaper(page, {x, 245}, boxed(TextLabel::create(words, kTextFont, 22), {200, 110}, horizontal, vertical));
        x += 210;
    }
    onPaper(page, {320, 135},
            boxed(TextLabel::create("英雄从蛋里孵化出来，慢慢长大，然后被弹向一波又一波的怪物。", kTextFont, 28),
                  {480, 0}, HAlign::Left, VAlign::Top));
    showCounter(page, {110, 45});
    showHoppingLetters(page, {420, 45});
}

void buildInput(Node& page)
{
    addList(page, {20, 300}, {200, 560}, ScrollDirection::Vertical);
    addList(page, {20, 180}, {600, 100}, ScrollDirection::Horizontal);

    Slate* slate = put(page, {240, 300}, make<Slate>());
    // The layer is made without a colour or a size, so both size and opacity are set afterwards.
    // The size decides which touches the slate accepts, and clipping is needed because a stroke
    // may go on beyond the edge.
    slate->setContentSize({380, 560});
    slate->setOpacity(kPaper.a);
    slate->setClipsChildren(true);
    slate->setTouchEnabled(true);
    put(page, {430, 830}, BitmapLabel::create("Draw here", kBitmapFont));

    put(page, {20, 80}, ColorLayer::create(kPaper, {600, 60}));
    TextField* field = put(page, {30, 110}, TextField::create("Arial", 32));
    // Anchored at the middle of its left edge, the field keeps its beginning in place while typing
    // makes it longer. Its height of 110 is the middle of the paper, which reaches from 80 to 140.
    field->setAnchorPoint({0, 0.5f});
    field->setText("Type here: ");
    // Takes the keyboard at once, so that typing works without a touch on the field.
    field->attachWithIME();
}

} // namespace showcase
