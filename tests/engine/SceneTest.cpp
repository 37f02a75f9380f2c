/*
 * Checks the node tree, the timers, the pacing of frames and the size of the window. Ticker stands
 * in for a game node: its counters show when scheduled calls and updates arrive, and its hook lets
 * a test change the schedule or the scene from inside a call. Tests move time on with frames() and
 * wait(), and hold nodes by weak or counted references to see when they are destroyed. FramePacer
 * and the window need no scene and do without the fixture.
 */
#include "Engine.h"
#include "EngineTest.h"
#include "MainLoop.h"

#include <gmock/gmock.h>

using namespace engine;
using testing::ElementsAre;

namespace {

using Tree = EngineTest;
using Timers = EngineTest;

struct Ticker : Node {
    void tick()
    {
        ++ticks;
        if (onTick)
            onTick();
    }
    // Notes the position as well, so a test can tell whether the frame's actions ran before it.
    void update(float seconds) override
    {
        updated += seconds;
        positionAtUpdate = position();
    }

    int ticks = 0;
    float updated = 0;
    Vec2 positionAtUpdate;
    std::function<void()> onTick;
};

std::vector<int> tagsOfChildren(const Node& node)
{
    std::vector<int> tags;
    for (const Node* child : node.children())
        tags.push_back(child->tag());
    return tags;
}

// Among equal z the moment of adding decides, not that of the last change: when tag 2 comes down
// to z 0 it goes between 1 and 3, where it was added, and not behind 3.
TEST_F(Tree, EqualZKeepsTheOrderOfAddingAlsoAfterAChangeOfZ)
{
    for (const auto& [z, tag] : {std::pair{0, 1}, {5, 2}, {0, 3}, {-1, 4}})
        scene()->addChild(Node::create(), z, tag);
    EXPECT_THAT(tagsOfChildren(*scene()), ElementsAre(4, 1, 3, 2));
    scene()->childByTag(2)->setZOrder(0);
    EXPECT_THAT(tagsOfChildren(*scene()), ElementsAre(4, 1, 2, 3));
}

TEST_F(Tree, AnUntaggedNodeAnswersToNoTag)
{
    add(Node::create());
    EXPECT_EQ(scene()->childByTag(0), nullptr);
    EXPECT_EQ(scene()->childByTag(-1), nullptr);
}

// The corner is (-50, -20) from the anchor, doubled to (-100, -40). A clockwise quarter turn makes
// that (-40, 100), so it lands at (260, 600), and the doubled width of 100 becomes the height of
// 200.
TEST_F(Tree, ChildrenCountFromTheLowerLeftCornerOfATurnedAndScaledParent)
{
    Node* parent = add(Node::create());
    parent->setContentSize({100, 40});
    parent->setAnchorPoint({0.5f, 0.5f});
    parent->setPosition({300, 500});
    parent->setScale(2);
    parent->setRotation(90);

    const Vec2 corner = parent->toWorldSpace({0, 0});
    EXPECT_LT(corner.distanceTo({260, 600}), 0.01f);
    EXPECT_LT(parent->toNodeSpace(corner).length(), 0.01f);
    EXPECT_NEAR(parent->boundingBox().size.height, 200, 0.01f);
}

// The middle of the unscaled box is (10 + 320, 20 + 480) = (330, 500), and halving the layer must
// leave it there.
TEST_F(Tree, ALayerStandsOnItsCornerAndScalesAboutItsMiddle)
{
    Layer* layer = add(Layer::create());
    layer->setPosition({10, 20});
    EXPECT_EQ(layer->boundingBox(), (Rect{{10, 20}, {640, 960}}));
    layer->setScale(0.5f);
    EXPECT_EQ(layer->boundingBox().middle(), (Vec2{330, 500}));
}

TEST_F(Tree, WhatNobodyKeepsEndsWithTheFrame)
{
    const WeakPtr<Node> loose = Node::create();
    const WeakPtr<Node> removed = add(Node::create());
    const RefPtr<Node> kept = Node::create();
    frames();
    // A removed node lives until the frame is over, so code still running inside one of its
    // methods keeps a valid object.
    removed->removeFromParent();
    EXPECT_FALSE(loose);
    EXPECT_TRUE(removed);
    frames();
    EXPECT_FALSE(removed);
    EXPECT_EQ(WeakPtr<Node>(kept).get(), kept.get());
}

// The interval of 0.06 s is no multiple of the frame. A timer that started afresh at each call
// would wait 3 frames, 0.075 s, and reach only 80 calls; carrying the rest over gives 6 / 0.06 =
// 100. The second schedule must not make it 200.
TEST_F(Timers, KeepTheirAverageAndAreNeverDoubled)
{
    auto* ticker = add(make<Ticker>());
    ticker->schedule(&Ticker::tick, 0.06f);
    ticker->schedule(&Ticker::tick, 0.06f);
    ticker->setVisible(false);
    wait(6);
    EXPECT_EQ(ticker->ticks, 100);
}

// Time spent outside the scene does not count towards the delay. At double speed a frame is worth
// 0.05 s, so 19 frames make 0.95 s, just short of the call, and all 60 make 3 s.
TEST_F(Timers, WaitForTheSceneAndFollowTheTimeScale)
{
    const RefPtr<Ticker> ticker = make<Ticker>();
    ticker->scheduleOnce(&Ticker::tick, 1);
    ticker->scheduleUpdate();
    wait(2);
    EXPECT_EQ(ticker->updated, 0);

    add(ticker.get());
    director().setTimeScale(2);
    frames(19);
    EXPECT_EQ(ticker->ticks, 0);
    frames(41);
    EXPECT_EQ(ticker->ticks, 1);
    EXPECT_NEAR(ticker->updated, 3, 0.001f);
}

// In 5 s there is room for 10 calls, so the count of 3 shows that unscheduling inside the call
// holds and that scheduling again right after it is not lost.
TEST_F(Timers, MayStopAndScheduleThemselvesInOneCall)
{
    auto* ticker = add(make<Ticker>());
    ticker->onTick = [ticker] {
        ticker->unschedule(&Ticker::tick);
        if (ticker->ticks < 3)
            ticker->schedule(&Ticker::tick, 0.5f);
    };
    ticker->schedule(&Ticker::tick, 0.5f);
    wait(5);
    EXPECT_EQ(ticker->ticks, 3);
}

// Both timers are due in the same frame, but after the first has replaced the scene the second
// must not be called. The old scene is destroyed before that frame's deferred work runs.
TEST_F(Timers, MayReplaceTheWholeScene)
{
    auto* first = add(make<Ticker>());
    auto* second = add(make<Ticker>());
    const WeakPtr<Scene> old = scene();
    first->onTick = [] { director().runScene(Scene::create()); };
    second->onTick = [] { ADD_FAILURE() << "its scene is gone"; };
    first->schedule(&Ticker::tick, 0);
    second->schedule(&Ticker::tick, 0);

    bool goneBeforeDeferredWork = false;
    director().defer([&] { goneBeforeDeferredWork = !old; });
    frames();
    EXPECT_TRUE(goneBeforeDeferredWork);
}

TEST_F(Timers, EndWithCleanUpButAKeptNodeWorksAgain)
{
    const RefPtr<Ticker> ticker = add(make<Ticker>());
    ticker->schedule(&Ticker::tick, 0);
    ticker->removeFromParent();
    // Coming back into the scene does not revive the timer that removal ended; it has to be
    // scheduled anew.
    add(ticker.get());
    frames();
    EXPECT_EQ(ticker->ticks, 0);
    ticker->schedule(&Ticker::tick, 0);
    frames();
    EXPECT_EQ(ticker->ticks, 1);
}

TEST_F(Timers, UpdatesComeAfterTheActionsOfTheirFrame)
{
    auto* ticker = add(make<Ticker>());
    ticker->scheduleUpdate();
    ticker->run(place({5, 6}));
    frames();
    EXPECT_EQ(ticker->positionAtUpdate, (Vec2{5, 6}));
}

// The 59 advances are worth about 39.3 steps of 0.025 s, so the 40 include one that is due right
// after restart(). Of the 10 s hitch only kMostSteps are made up and the rest is forgotten: 0.01 s
// more gives no step, and with another 0.02 s one is due.
TEST(FramePacer, CarriesTheRestOverAndDropsALongHitch)
{
    Clock::useFrameTime();
    FramePacer pacer;
    pacer.restart();
    const auto stepsAfter = [&](double seconds) {
        Clock::advance(seconds);
        return pacer.takeSteps();
    };
    int steps = pacer.takeSteps();
    for (int frame = 1; frame < 60; ++frame)
        steps += stepsAfter(1 / 60.0);
    EXPECT_EQ(steps, 40);

    EXPECT_EQ(stepsAfter(10), FramePacer::kMostSteps);
    EXPECT_EQ(stepsAfter(0.01), 0);
    EXPECT_EQ(stepsAfter(0.02), 1);
}

// The height decides in the first case: 720 / 960 = 0.75, and 640 * 0.75 = 480. In the second the
// factor would be 2.25 but stays at 1.
TEST(Window, ShrinksInProportionOnALowScreenAndNeverGrows)
{
    EXPECT_EQ(Display::fitInto({640, 960}, {1366, 720}), (Size{480, 720}));
    EXPECT_EQ(Display::fitInto({640, 960}, {3840, 2160}), (Size{640, 960}));
}

} // namespace
