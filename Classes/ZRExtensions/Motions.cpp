/*
 * Composes repeated movements from short relative moves or scalings. The moves of a round add up
 * to zero, so a node ends each round where it began.
 */
#include "Motions.h"

#include "Actions.h"
#include "Node.h"
#include "ProgressBar.h"

using namespace engine;

namespace {

/// From the middle out by `way`, `crossings` times right across, and back to the middle.
Action swing(float secondsOut, Vec2 way, int crossings)
{
    // With one crossing the moves are way, -2 way and way, which add up to zero. The whole takes 2
    // + 2 * crossings times secondsOut.
    std::vector<Action> moves{moveBy(secondsOut, way)};
    for (int crossing = 0; crossing < crossings; ++crossing) {
        way = -way;
        moves.push_back(moveBy(2 * secondsOut, way * 2));
    }
    moves.push_back(moveBy(secondsOut, -way));
    return sequenceOf(std::move(moves));
}

} // namespace

void CallShakeAction(E_ShakeAction_Type type, Node* node, float unit, float amplitude, int times)
{
    // Both swings last 16 units, 2 * 8 upright and 1 * 16 sideways, so they end together and the
    // next round starts from the middle. Any other type leaves the node alone.
    if (type == kShakeAround)
        node->run(repeat(together(swing(2 * unit, {0, amplitude}, 3), swing(unit, {amplitude, 0}, 7)), times));
}

Action shiver(float unit, float amplitude)
{
    return swing(unit, {amplitude, 0}, 1);
}

Action pulse(float seconds, float first, float second)
{
    return forever(sequence(scaleTo(seconds, first), scaleTo(seconds, second)));
}

Action sway(float seconds, Vec2 way)
{
    return forever(sequence(moveBy(seconds, way), moveBy(seconds, -way)));
}

Action bob(float beat)
{
    // The moves 4, -8 and 4 cancel out; with the rest, a round takes 6 beats.
    return forever(sequence(moveBy(beat, {0, 4}), moveBy(2 * beat, {0, -8}), delay(2 * beat), moveBy(beat, {0, 4})));
}

Action spin(float seconds)
{
    return forever(rotateBy(seconds, 360));
}

void rollTo(ProgressBar& bar, float percentage, float leastSeconds)
{
    // An earlier roll would pull the bar towards its old goal. This also ends any other action on
    // the bar.
    bar.stopAllActions();
    // From 80 to 30 takes 0.5 seconds, unless leastSeconds is longer.
    bar.run(progressTo(std::max(std::abs(bar.percentage() - percentage) / 100, leastSeconds), percentage));
}
