/*
 * Checks how screens, popups and shields show, hide and compete for touches, and where nodes land
 * in windows of other shapes. The touch tests place widgets whose handlers come from note(), tap
 * them, and compare the words gathered in heard. The tests of positions and margins call
 * useWindow() first, because their results depend on the view and on CZRResolution being set up
 * for it.
 */
#include "EngineTest.h"
#include "Toolkit.h"
#include "ZRScreenMask.h"
#include "hub_events.h"

#include <gmock/gmock.h>

using testing::ElementsAre;

namespace {

class ScreenTest : public EngineTest {
protected:
    ~ScreenTest() override { CZRResolution::RemoveInstance(); }

    static void useWindow(Size size)
    {
        // The view must have its new size before init() runs; in the other order CZRResolution
        // would be set up while the old window was still open.
        director().openView("test", size);
        CZRResolution::Instance()->init();
    }

    /// With a button at (320, 480) and a list whose row lies at (320, 150).
    PopupScreen* addPopup(const std::string& name, int priority)
    {
        auto* popup = add(make<PopupScreen>());
        const PopupFrame frame(popup, priority);
        frame.button({320, 480}, "new_ui/btn_6.png", note(name));
        frame.cell(frame.list({0, 100}, {640, 100}, {640, 100}), 0)
            .rowButton({320, 50}, "new_ui/btn_6.png", note(name + " row"));
        return popup;
    }

    WidgetHandler note(const std::string& word)
    {
        // The word is copied into the handler, since the argument may be a temporary that is gone
        // long before the tap.
        return [this, word] { heard.push_back(word); };
    }

    std::vector<std::string> heard;
};

// Plays both sides: it is the screen under test and also the listener for the main menu events
// which that screen sets off.
struct Diary : HubScreen, MainMenuEvents {
    void onShow(unsigned param) override { lines.push_back("show " + std::to_string(param)); }
    void onHide() override { lines.emplace_back("hide"); }
    void closeLayerChgShield() override { lines.emplace_back("arrived"); }
    void setLayerShow() override { lines.emplace_back("left"); }
    std::vector<std::string> lines;
};

} // namespace

TEST_F(ScreenTest, AScreenHearsOfEachChangeOnceAndTellsTheMainMenu)
{
    Diary* screen = add(make<Diary>());
    // The screen is shown from the start, so this call and the second setShow(false) change
    // nothing and leave no line. setShowAction(false) writes no "hide" before it returns, but
    // touches are off at once.
    screen->setShow(true, 5);
    screen->setShow(false);
    screen->setShow(false);
    screen->setShow(true, 7);
    screen->setShowAction(false);
    EXPECT_THAT(screen->lines, ElementsAre("hide", "show 7", "arrived", "left"));
    EXPECT_FALSE(screen->isTouchEnabled());
}

TEST_F(ScreenTest, TouchHandlingCanFollowShowAndScene)
{
    // The RefPtr keeps the screen alive between removeFromParent() and the second add().
    const RefPtr<CZRUpdateLayer> screen = CZRUpdateLayer::create();
    screen->setStateEnabled(true);
    EXPECT_FALSE(screen->isTouchEnabled());
    add(screen.get());
    EXPECT_TRUE(screen->isTouchEnabled());
    screen->setShow(false);
    EXPECT_FALSE(screen->isTouchEnabled());
    screen->removeFromParent();
    add(screen.get());
    EXPECT_FALSE(screen->isTouchEnabled());
}

TEST_F(ScreenTest, ThePopupWithTheLowestPriorityTakesEveryTouch)
{
    Page(scene()).button({320, 800}, "new_ui/btn_6.png", note("hub")).priority(-16);
    PopupScreen* tip = addPopup("tip", -26);
    PopupScreen* later = addPopup("later", kPopupPriority);
    // The three heights meet the hub's button, the popups' buttons and their list rows. The
    // exchange empties heard, so each round is compared alone.
    const auto tapAll = [&] {
        for (const int y : {800, 480, 150})
            tap({320, y});
        return std::exchange(heard, {});
    };

    EXPECT_THAT(tapAll(), ElementsAre("tip", "tip row"));
    tip->setShow(false);
    EXPECT_THAT(tapAll(), ElementsAre("later", "later row"));
    later->setShow(false);
    EXPECT_THAT(tapAll(), ElementsAre("hub"));
}

TEST_F(ScreenTest, AShieldThatStandsAloneBlocksItsSiblingsUntilItIsClosed)
{
    const Page page(add(Layer::create()));
    CZRShield* shield = page.shield(-25);
    shield->standAlone();
    // The button is added after the shield and is blocked all the same: the first tap is lost, and
    // only the one after openShield(false) is heard.
    page.button({320, 480}, "new_ui/btn_6.png", note("sibling"));
    tap({320, 480});
    shield->openShield(false);
    tap({320, 480});
    EXPECT_THAT(heard, ElementsAre("sibling"));
}

TEST_F(ScreenTest, ShieldsDarkenByTheirKind)
{
    add(ColorLayer::create({}));
    const std::pair<E_LAYER_TYPE, int> cases[] = {
        {kLayerTypeDim, 55}, {kLayerTypeBlack, 0}, {kLayerTypeClear, 255}, {kLayerTypeTouchOnly, 255}};
    for (const auto& [kind, brightness] : cases) {
        CZRShield* shield = Page(scene()).shield(-25, kind).z(1);
        EXPECT_NEAR(colorAt(5, 5).r, brightness, 1) << kind;
        // Without this the shields of earlier rounds would darken the next measurement too.
        shield->openShield(false);
    }
}

TEST_F(ScreenTest, PositionsKeepToTheirEdges)
{
    // The layout is 640 x 960 points. A window of 1080 x 1620 has the same shape, so nothing
    // moves. One of 640 x 1136 adds 176 in height: the top moves by 176, the centre by 88, and a
    // share gives 810 * 1136 / 960 = 958.5. One of 768 x 1024 becomes 720 x 960, so the centre
    // moves by 40 and the right edge by 80.
    const struct {
        Size window;
        int keep;
        Vec2 place;
    } cases[] = {
        {{1080, 1620}, kKeepTop, {160, 810}},    {{640, 1136}, kKeepBottom, {160, 810}},
        {{640, 1136}, kKeepShare, {160, 958.5}}, {{640, 1136}, kKeepShareFromEnd, {160, 958.5}},
        {{640, 1136}, kKeepCenter, {160, 898}},  {{640, 1136}, kKeepTop, {160, 986}},
        {{768, 1024}, kKeepCenter, {200, 810}},  {{768, 1024}, kKeepRight, {240, 810}},
    };
    for (const auto& [window, keep, place] : cases) {
        useWindow(window);
        Node* node = Node::create();
        SetNodeZRPosition(node, {160, 810}, keep, keep);
        EXPECT_EQ(node->position(), place) << window.height << ", " << keep;
    }
    EXPECT_EQ(director().windowSize(), Size(720, 960));
}

TEST_F(ScreenTest, TheMaskCoversTheMarginsOfATallWindowOnDemand)
{
    for (const float height : {1280.f, 1600.f}) {
        useWindow({720, height});
        CZRScreenMask* mask = add(CZRScreenMask::create());
        ASSERT_EQ(mask->children().size(), 2u);
        const Rect top = mask->children()[0]->boundingBox();
        const Rect bottom = mask->children()[1]->boundingBox();
        const float margin = GetAdaptiveAddHeight() / 2;
        // The inner edges must meet the 960 points of layout exactly, while the outer ones may
        // reach past the window. For 720 x 1280 the window is about 1137.8 points high, which
        // leaves a margin of 88.9.
        EXPECT_NEAR(top.bottom(), margin + 960, 0.01);
        EXPECT_GE(top.top(), director().windowSize().height);
        EXPECT_NEAR(bottom.top(), margin, 0.01);
        EXPECT_LE(bottom.bottom(), 0);
        for (const bool visible : {true, false}) {
            mask->setMaskVisible(visible);
            for (const Node* picture : mask->children())
                EXPECT_EQ(picture->isVisible(), visible);
        }
    }
}

TEST_F(ScreenTest, RowsSpreadFromTheirMiddle)
{
    // Only the parity of the count is passed on, so a place does not depend on how many follow. An
    // even row starts half a gap off the middle, at 300 and 340, an odd one on it, at 320.
    const auto row = [](unsigned count) {
        std::vector<float> places;
        for (unsigned index = 0; index < count; ++index)
            places.push_back(GetDistributionPos(index, count % 2, 40, 320, 0).x);
        return places;
    };
    EXPECT_THAT(row(4), ElementsAre(300, 340, 260, 380));
    EXPECT_THAT(row(5), ElementsAre(320, 280, 360, 240, 400));
}

TEST_F(ScreenTest, AShakeEndsWhereItBegan)
{
    Node* node = Page(scene()).group({100, 100});
    CallShakeAction(kShakeAround, node, 0.025f, 3, 2);
    float farthest = 0;
    for (int frame = 0; frame < 31; ++frame) {
        frames();
        farthest = std::max(farthest, std::abs(node->position().y - 100));
    }
    // Still running after 31 frames and over after 33, so the end is pinned to within two frames.
    EXPECT_TRUE(node->hasActions());
    frames(2);
    EXPECT_FALSE(node->hasActions());
    EXPECT_NEAR(farthest, 3, 0.01);
    EXPECT_NEAR(node->position().distanceTo({100, 100}), 0, 0.01);
}
