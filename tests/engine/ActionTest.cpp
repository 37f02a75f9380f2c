/*
 * Checks the actions that move, turn, fade and time nodes. Each test runs actions on a node, lets
 * frames pass with wait() or frames(), and looks at the node's state. A frame lasts 0.025 s, so
 * many steps end between two frames, and the time left over has to go to the next step.
 */
#include "Engine.h"
#include "EngineTest.h"

using namespace engine;

namespace {

struct Actions : EngineTest {
    RefPtr<Node> node = add(Node::create());
};

TEST_F(Actions, WaysPassThroughTheirMiddleAndEndAtTheirGoal)
{
    // The halfway points follow from the formulas: the curve's height is 2 * 3/8 * 80 = 60, and
    // easing in reaches 2^-5 of the way, 3.125 of 100. The repeated step is shorter than a frame,
    // so two and a half steps must fit into each.
    const struct {
        const char* name;
        Action action;
        Vec2 halfway;
    } ways[] = {
        {"move", moveTo(1, {100, 0}), {50, 0}},
        {"jump", jumpBy(1, {100, 0}, 40, 1), {50, 40}},
        {"bezier", bezierTo(1, {0, 80}, {100, 80}, {100, 0}), {50, 60}},
        {"spline", splineThrough(1, {{0, 0}, {30, 70}, {100, 0}}), {30, 70}},
        {"ease in", easeExponentialIn(moveBy(1, {100, 0})), {3.125f, 0}},
        {"ease out", easeExponentialOut(moveBy(1, {100, 0})), {96.875f, 0}},
        {"elastic", easeElasticInOut(together(moveTo(1, {100, 0}), fadeIn(1)), 0.5f), {50, 0}},
        {"repeat", repeat(moveBy(0.01f, {1, 0}), 100), {50, 0}},
    };
    for (const auto& [name, action, halfway] : ways) {
        node->setPosition({});
        node->run(action);
        wait(0.5f);
        EXPECT_LT(node->position().distanceTo(halfway), 0.01f) << name;
        wait(0.5f);
        EXPECT_LT(node->position().distanceTo({100, 0}), 0.01f) << name;
        EXPECT_FALSE(node->hasActions()) << name;
    }
}

TEST_F(Actions, RelativeMovesAddUp)
{
    // Both sequences move the node at once, so each must add its own change instead of setting a
    // position. After 0.1 s that is 8 up and 6 * 0.1 / 0.15 = 4 across.
    node->run(sequence(moveBy(0.1f, {0, 8}), moveBy(0.2f, {0, -8})));
    node->run(sequence(moveBy(0.15f, {6, 0}), moveBy(0.15f, {-6, 0})));
    wait(0.1f);
    EXPECT_LT(node->position().distanceTo({4, 8}), 0.001f);
    wait(0.2f);
    EXPECT_LT(node->position().length(), 0.001f);
}

TEST_F(Actions, StepsTakeTheirStartingValueWhenTheyStart)
{
    // The scale is set after run() but before the step starts, so it goes from 2 to 6 and passes 4
    // halfway.
    node->run(sequence(delay(1), scaleBy(1, 3)));
    node->setScale(2);
    wait(1.5f);
    EXPECT_NEAR(node->scale(), 4, 0.001f);
}

TEST_F(Actions, HalfTurnsForEverAlwaysGoClockwise)
{
    // A half turn is equally long both ways, so the direction has to be fixed. The remainder
    // leaves out whole turns.
    node->run(forever(sequence(rotateTo(0.5f, 180), rotateTo(0.5f, 360))));
    for (int quarter = 1; quarter < 12; ++quarter) {
        wait(0.25f);
        EXPECT_NEAR(std::remainder(node->rotation() - 90.f * quarter, 360.f), 0, 0.01f) << quarter;
    }
}

TEST_F(Actions, AWheelTurnsEvenlyAfterWeeks)
{
    // At 180,000,000 neighbouring floats are 16 apart, so a step of 0.9 degrees would be lost
    // unless whole turns are taken off.
    node->setRotation(360 * 500'000);
    node->run(forever(rotateBy(10, 360)));
    for (int frame = 1; frame <= 410; ++frame) {
        frames();
        ASSERT_NEAR(std::fmod(node->rotation(), 360.f), frame % 400 * 0.9f, 0.001f);
    }
}

TEST_F(Actions, ThoseOfNoLengthEndInTheFrameThatStartsThem)
{
    // The inner sequence is started from within a running action and must finish in that same
    // frame. A length just below zero counts as none.
    node->run(call([&] { node->run(sequence(scaleTo(0, 3), fadeTo(-1e-8f, 7), hide())); }));
    frames();
    EXPECT_EQ(node->scale(), 3);
    EXPECT_EQ(node->opacity(), 7);
    EXPECT_FALSE(node->isVisible());
}

TEST_F(Actions, AnEndlessRoundOfNoLengthDoesNotHoldTheFrame)
{
    int rounds = 0;
    node->run(forever(call([&] { ++rounds; })));
    frames(3);
    EXPECT_EQ(rounds, 3);
}

TEST_F(Actions, AStepThatStopsItsNodeEndsItsSequence)
{
    const auto turnAside = [&] {
        // This stops the very sequence that is making the call. hide() must not follow, while the
        // move started next must survive.
        node->stopAllActions();
        node->run(moveBy(0.1f, {4, 0}));
    };
    node->run(sequence(call(turnAside), hide()));
    wait(1);
    EXPECT_TRUE(node->isVisible());
    EXPECT_NEAR(node->position().x, 4, 0.001f);
}

TEST_F(Actions, ACallRightAfterTheRemovalStillRunsButNothingLater)
{
    int calls = 0;
    const Action count = call([&] { ++calls; });
    add(Node::create())->run(sequence(delay(0.1f), removeSelf(), count, delay(0.1f), count));
    wait(1);
    EXPECT_EQ(calls, 1);
}

TEST_F(Actions, ACallToWhatHasEndedIsDropped)
{
    // Nothing holds the first target, so it is gone when its call comes due. The sequence skips
    // that call and goes on to the next.
    node->run(sequence(delay(0.1f), call(Node::create(), &Node::setRotation, 5.f), call(node.get(), &Node::setTag, 3)));
    wait(0.2f);
    EXPECT_EQ(node->tag(), 3);
}

TEST_F(Actions, BlinkingEndsVisibleAndAPauseHoldsIt)
{
    node->run(blink(1, 2));
    wait(0.1f);
    node->pause();
    wait(2);
    EXPECT_FALSE(node->isVisible());
    node->resume();
    wait(0.9f);
    EXPECT_TRUE(node->isVisible());
}

} // namespace
