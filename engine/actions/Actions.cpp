/*
 * Builds the stock of actions, most of them on tween: the outer function runs when the step starts
 * and reads the node's state, and the pose it returns places the node for a given share. Relative
 * moves go through `shifting`, which adds gains to the current position; the other poses write a
 * whole value, mixed from what was captured at the start. Steps such as `call` are tweens of 0
 * seconds. The easing functions wrap a finished action and bend its share.
 */
#include "Actions.h"

#include "Node.h"

#include <algorithm>

namespace engine {

namespace {

/// Adds to the node's position only what `offsetAt` has gained since the last frame, so that several add up.
template <class Offset>
Pose shifting(Node& node, Offset offsetAt)
{
    // With a way of {100, 0}, shares 0.25 and 0.5 add 25 and then another 25. The position is read
    // afresh, so what other actions moved in between is kept.
    return [&node, offsetAt, reached = Vec2{}](float share) mutable {
        const Vec2 offset = offsetAt(share);
        node.setPosition(node.position() + (offset - reached));
        reached = offset;
    };
}

Vec2 jumpOffset(Vec2 way, float height, int jumps, float share)
{
    // With 2 jumps, share 0.25 gives phase 0.5, where the arc peaks at exactly `height`. At share
    // 1 the phase is back at 0, so the node lands on the end of the way. With 0 jumps the phase
    // stays 0 and there is no arc.
    const float phase = std::fmod(share * static_cast<float>(jumps), 1.f);
    return way * share + Vec2{0, height * 4 * phase * (1 - phase)};
}

Vec2 pointOnSpline(const std::vector<Vec2>& points, float tension, float share)
{
    // The list must not be empty: `last` would be -1 and the clamp below would get its bounds the
    // wrong way round.
    const int last = static_cast<int>(points.size()) - 1;
    const auto at = [&](int index) { return points[std::clamp(index, 0, last)]; };
    const float place = std::clamp(share, 0.f, 1.f) * static_cast<float>(last);
    // Four points at share 0.5 give place 1.5, so index 1 and t 0.5: halfway from the second to
    // the third. At share 1 the index is `last` and t is 0, which yields the last point itself.
    const int index = static_cast<int>(place);
    const float t = place - static_cast<float>(index);

    // Each slope comes from the neighbours on both sides of a point, so adjoining stretches meet
    // in the same direction. Tension 1 flattens the slopes to nothing.
    const Vec2 leaving = (at(index + 1) - at(index - 1)) * ((1 - tension) / 2);
    const Vec2 arriving = (at(index + 2) - at(index)) * ((1 - tension) / 2);
    return mix(at(index), at(index + 1), t * t * (3 - 2 * t)) + leaving * (t * (1 - t) * (1 - t)) -
           arriving * (t * t * (1 - t));
}

// The ends are ints because `tintBy` can aim outside a channel's range. Clamping comes after
// mixing: from 200 towards 300, halfway is 250 and the end is held at 255.
uint8_t mixChannel(int from, int to, float share)
{
    return static_cast<uint8_t>(std::clamp(std::round(mix<float>(from, to, share)), 0.f, 255.f));
}

Pose scaling(Node& node, Vec2 goal)
{
    return [&node, goal, from = Vec2{node.scaleX(), node.scaleY()}](float share) {
        const Vec2 scale = mix(from, goal, share);
        node.setScale(scale.x, scale.y);
    };
}

Pose turning(Node& node, float from, float degrees)
{
    return [&node, from, degrees](float share) { node.setRotation(from + degrees * share); };
}

Pose tinting(Node& node, int red, int green, int blue)
{
    return [&node, red, green, blue, from = node.color()](float share) {
        node.setColor(
            {mixChannel(from.r, red, share), mixChannel(from.g, green, share), mixChannel(from.b, blue, share)});
    };
}

} // namespace

Action delay(float seconds)
{
    return tween(seconds, [](Node&) { return [](float) {}; });
}

Action moveBy(float seconds, Vec2 way)
{
    return tween(seconds, [way](Node& node) { return shifting(node, [way](float share) { return way * share; }); });
}

Action moveTo(float seconds, Vec2 goal)
{
    // Without height and jumps the arc is zero, which leaves a straight line.
    return jumpTo(seconds, goal, 0, 0);
}

Action jumpBy(float seconds, Vec2 way, float height, int jumps)
{
    return tween(seconds, [=](Node& node) {
        return shifting(node, [=](float share) { return jumpOffset(way, height, jumps, share); });
    });
}

Action jumpTo(float seconds, Vec2 goal, float height, int jumps)
{
    return tween(seconds, [=](Node& node) {
        return [=, &node, from = node.position()](float share) {
            node.setPosition(mix(from, goal, share) + jumpOffset({}, height, jumps, share));
        };
    });
}

Action bezierTo(float seconds, Vec2 firstControl, Vec2 secondControl, Vec2 goal)
{
    return tween(seconds, [=](Node& node) {
        // The four weights add up to 1, with just the start left at t 0 and just the goal at t 1.
        // The controls are positions like the goal, not offsets from the start.
        return [=, &node, from = node.position()](float t) {
            const float rest = 1 - t;
            node.setPosition(from * (rest * rest * rest) + firstControl * (3 * t * rest * rest) +
                             secondControl * (3 * t * t * rest) + goal * (t * t * t));
        };
    });
}

Action splineThrough(float seconds, std::vector<Vec2> points, float tension)
{
    if (points.empty())
        return delay(seconds);
    // The node's own position isn't read, so it leaps onto the curve unless it already stands
    // there.
    return tween(seconds, [points = std::move(points), tension](Node& node) {
        return [&node, points, tension](float share) { node.setPosition(pointOnSpline(points, tension, share)); };
    });
}

Action scaleTo(float seconds, float scale)
{
    return scaleTo(seconds, scale, scale);
}

Action scaleTo(float seconds, float x, float y)
{
    return tween(seconds, [x, y](Node& node) { return scaling(node, {x, y}); });
}

Action scaleBy(float seconds, float factor)
{
    return scaleBy(seconds, factor, factor);
}

Action scaleBy(float seconds, float x, float y)
{
    // The factor becomes a goal once, at the start: scale 1.5 with factor 2 aims at 3. Two of
    // these at the same time don't multiply, since both write the full scale.
    return tween(seconds, [x, y](Node& node) { return scaling(node, {node.scaleX() * x, node.scaleY() * y}); });
}

Action rotateBy(float seconds, float degrees)
{
    // A wheel that turns for days would otherwise reach angles too large for an even step.
    return tween(seconds, [degrees](Node& node) { return turning(node, std::fmod(node.rotation(), 360.f), degrees); });
}

Action rotateTo(float seconds, float degrees)
{
    return tween(seconds, [degrees](Node& node) {
        const float from = std::fmod(node.rotation(), 360.f);
        // The remainder lies between -180 and 180: from 350 to 10, the difference of -340 becomes
        // 20 and the node ends at 370, which looks the same as 10. A half turn can come out as
        // -180, which is flipped to settle the tie.
        const float turn = std::remainder(degrees - from, 360.f);
        return turning(node, from, turn == -180 ? 180 : turn);
    });
}

Action skewTo(float seconds, Vec2 degrees)
{
    return tween(seconds, [degrees](Node& node) {
        return [&node, degrees, from = node.skew()](float share) { node.setSkew(mix(from, degrees, share)); };
    });
}

Action fadeTo(float seconds, uint8_t opacity)
{
    return tween(seconds, [opacity](Node& node) {
        return
            [&node, opacity, from = node.opacity()](float share) { node.setOpacity(mixChannel(from, opacity, share)); };
    });
}

Action fadeIn(float seconds)
{
    return fadeTo(seconds, 255);
}

Action fadeOut(float seconds)
{
    return fadeTo(seconds, 0);
}

Action tintTo(float seconds, Color color)
{
    return tween(seconds, [color](Node& node) { return tinting(node, color.r, color.g, color.b); });
}

Action tintBy(float seconds, int red, int green, int blue)
{
    return tween(seconds, [=](Node& node) {
        const Color from = node.color();
        return tinting(node, from.r + red, from.g + green, from.b + blue);
    });
}

Action blink(float seconds, int times)
{
    return tween(seconds, [times](Node& node) {
        return [&node, times](float share) {
            // A cycle is hidden in its first half and visible in its second: with 2 times, hidden
            // up to share 0.25 and visible up to 0.5. At share 1 the phase falls back to 0 and
            // would hide the node, hence the separate test.
            node.setVisible(share >= 1 || std::fmod(share * static_cast<float>(times), 1.f) >= 0.5f);
        };
    });
}

Action show()
{
    return callWithNode([](Node& node) { node.setVisible(true); });
}

Action hide()
{
    return callWithNode([](Node& node) { node.setVisible(false); });
}

Action toggleVisibility()
{
    return callWithNode([](Node& node) { node.setVisible(!node.isVisible()); });
}

Action place(Vec2 position)
{
    return moveTo(0, position);
}

Action removeSelf()
{
    return callWithNode([](Node& node) { node.removeFromParent(); });
}

Action call(std::function<void()> function)
{
    return callWithNode([function = std::move(function)](Node&) { function(); });
}

Action callWithNode(std::function<void(Node&)> function)
{
    // The pose ignores its share and calls the function whenever it is called itself. It refers to
    // the function stored in the outer lambda, which must therefore outlive it.
    return tween(
        0, [function = std::move(function)](Node& node) { return [&node, &function](float) { function(node); }; });
}

Action easeOut(Action action, float rate)
{
    return ease(std::move(action), [rate](float share) { return std::pow(share, 1 / rate); });
}

Action easeExponentialIn(Action action)
{
    // At 0 the formula alone would give 2 to the power of -10, about 0.001, so the start would be
    // a small leap.
    return ease(std::move(action), [](float share) { return share == 0 ? 0 : std::exp2(10 * (share - 1)); });
}

Action easeExponentialOut(Action action)
{
    return ease(std::move(action), [](float share) { return 1 - std::exp2(-10 * share); });
}

Action easeElasticInOut(Action action, float period)
{
    return ease(std::move(action), [period](float share) {
        const float fromMiddle = 2 * share - 1;
        // The swing grows towards the middle, where both branches give 0.5 and so join; the second
        // half mirrors the first. `fromMiddle` covers -1 to 1, so a period of 0.4 means one full
        // swing in 0.2 of the share.
        const float swing = std::exp2(-10 * std::abs(fromMiddle)) * std::cos(fromMiddle * 2 * kPi / period) / 2;
        return fromMiddle < 0 ? swing : 1 - swing;
    });
}

} // namespace engine
