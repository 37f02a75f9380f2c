/*
 * Checks in which order touches are offered to overlapping nodes, which node stops them and which
 * hear the end. The fixture builds one small scene whose nodes append their names to a shared
 * string as they claim a touch, so "row list " records both the takers and their order. Lower
 * priorities are asked first, and a node that swallows touches keeps them from those behind it.
 */
#include "Engine.h"
#include "EngineTest.h"

using namespace engine;

namespace {

/// Claims what falls inside it, and writes down what it hears.
struct Spot : Node {
    bool onTouchBegan(const Touch& touch) override
    {
        if (!Rect{{}, contentSize()}.contains(toNodeSpace(touch.location)))
            return false;
        *heard += name + " ";
        return true;
    }
    void onTouchEnded(const Touch&) override
    {
        if (onEnd)
            onEnd();
        // Counted after the callback, so the node must outlive an onEnd that removes it from the
        // scene.
        ++ends;
    }
    void onTouchCancelled(const Touch&) override { ++cancels; }

    std::string name;
    // Must be set before the first touch arrives, as claiming writes through it; spot() points it
    // at the fixture's string.
    std::string* heard = nullptr;
    std::function<void()> onEnd;
    int ends = 0;
    int cancels = 0;
};

/// A common tip over a pop-up with a list, over a hub.
struct Touches : EngineTest {
    // Runs after the member initialisers below have built the whole scene, so the pointers are
    // ready to use.
    Touches()
    {
        row->setSwallowsTouches(false);
        list->setClipsChildren(true);
        tip->setVisible(false);
    }

    Spot* spot(Node* parent, std::string name, Rect area, int priority = 0, int z = 0)
    {
        auto* node = make<Spot>();
        node->name = std::move(name);
        node->heard = &heard;
        node->setPosition(area.origin);
        node->setContentSize(area.size);
        node->setTouchPriority(priority);
        node->setTouchEnabled(true);
        parent->addChild(node, z);
        return node;
    }

    Layer* modal(const std::string& name, int priority)
    {
        Layer* layer = add(Layer::create());
        // The shield lies behind the layer's other children (z -1) and lifts the layer to its own
        // priority: list has priority 0 and still beats bar at -15.
        spot(layer, name, {{}, {640, 960}}, priority, -1)->setLiftsParent(true);
        return layer;
    }

    std::string whoTakes(Vec2 point)
    {
        tap(point);
        // Emptying the string here lets each expectation start afresh.
        return std::exchange(heard, {});
    }

    std::string heard;
    // The order of these members matters, since each parent must exist before its children are
    // added.
    Spot* hub = spot(scene(), "hub", {{}, {640, 960}});
    Spot* bar = spot(hub, "bar", {{}, {640, 100}}, -15);
    Layer* popup = modal("popup-shield", -25);
    Spot* list = spot(popup, "list", {{100, 300}, {400, 300}});
    Spot* row = spot(list, "row", {{0, 200}, {400, 200}});
    Layer* tip = modal("tip-shield", -26);
    Spot* ok = spot(tip, "ok", {{250, 400}, {100, 50}});
};

TEST_F(Touches, APopupIsOnePieceAboveItsShieldAndBelowTheTip)
{
    EXPECT_EQ(whoTakes({300, 50}), "popup-shield ");
    EXPECT_EQ(whoTakes({300, 420}), "list ");
    // The row spans y 500 to 700 in the scene but its clipping list ends at 600, so 550 hits both
    // and 650 neither.
    EXPECT_EQ(whoTakes({300, 550}), "row list ");
    EXPECT_EQ(whoTakes({300, 650}), "popup-shield ") << "that part of the row is clipped away";

    tip->setVisible(true);
    EXPECT_EQ(whoTakes({300, 420}), "ok ");
    EXPECT_EQ(whoTakes({300, 550}), "tip-shield ");

    tip->setVisible(false);
    popup->setVisible(false);
    EXPECT_EQ(whoTakes({300, 50}), "bar ");
    EXPECT_EQ(whoTakes({300, 550}), "hub ");
}

TEST_F(Touches, APriorityIsNotInheritedFromAnOrdinaryParent)
{
    // The hub now hears first and lets the touch pass, yet bar stays at -15 and remains covered by
    // the shield at -25.
    hub->setTouchPriority(-100);
    hub->setSwallowsTouches(false);
    EXPECT_EQ(whoTakes({300, 50}), "hub popup-shield ");
}

TEST_F(Touches, AmongEqualsAParentComesBetweenItsChildrenInFrontAndBehind)
{
    const Rect corner{{}, {50, 50}};
    Spot* parent = spot(scene(), "parent", corner, -60);
    for (Spot* node : {parent, spot(parent, "front", corner, -60), spot(parent, "behind", corner, -60, -1)})
        node->setSwallowsTouches(false);
    EXPECT_EQ(whoTakes({10, 10}), "front parent behind popup-shield ");
}

TEST_F(Touches, AHiddenNodeIsAskedOnlyIfItWantsThat)
{
    ok->setTouchPriority(-100);
    EXPECT_EQ(whoTakes({300, 420}), "list ");
    ok->setAlwaysAsked(true);
    EXPECT_EQ(whoTakes({300, 420}), "ok ");
}

TEST_F(Touches, TheEndReachesWhatWasHiddenButWhatIsSwitchedOffGetsACancel)
{
    // Row and list both claim this touch, as row does not swallow it.
    finger().begin({300, 550});
    popup->setVisible(false);
    list->setTouchEnabled(false);
    finger().end({300, 550});
    EXPECT_EQ(std::pair(row->ends, row->cancels), std::pair(1, 0));
    EXPECT_EQ(std::pair(list->ends, list->cancels), std::pair(0, 1));
}

TEST_F(Touches, ATouchIsOfferedAnewToWhoeverListensOnlyNow)
{
    finger().begin({10, 10});
    // Moving alone brings in no new listeners; the row and the list join at offerAnew().
    finger().move({300, 550});
    finger().offerAnew();
    EXPECT_EQ(std::exchange(heard, {}), "popup-shield row list ");

    finger().end({300, 550});
    EXPECT_EQ(row->ends, 1);
    finger().offerAnew();
    EXPECT_EQ(heard, "") << "no finger is down";
}

TEST_F(Touches, AClickMayDeleteThePopupThatHoldsItsButton)
{
    // The row hears the end first and takes the pop-up away, so the list, still holding the same
    // touch, gets a cancel instead of an end.
    row->onEnd = [&] { popup->removeFromParent(); };
    finger().begin({300, 550});
    finger().end({300, 550});
    EXPECT_EQ(row->ends, 1);
    EXPECT_EQ(list->cancels, 1);
}

} // namespace
