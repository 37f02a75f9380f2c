#pragma once

// The words from which actions are built: node->run(sequence(delay(0.3f), moveBy(0.2f, {0, 150}), removeSelf())).
// Seconds come first. A step takes its starting values when it starts; one of no length ends at once.

#include "Action.h"
#include "Color.h"
#include "Geometry.h"
#include "Object.h"

namespace engine {

Action delay(float seconds);

// Ways. Those "by" add up when they run at the same time on one node; those "to" put the node in its place.
Action moveBy(float seconds, Vec2 way);
Action moveTo(float seconds, Vec2 goal);
Action jumpBy(float seconds, Vec2 way, float height, int jumps);
Action jumpTo(float seconds, Vec2 goal, float height, int jumps);
Action bezierTo(float seconds, Vec2 firstControl, Vec2 secondControl, Vec2 goal);
/// Through all points, from the first to the last, with the same time between any two.
Action splineThrough(float seconds, std::vector<Vec2> points, float tension = 0);

Action scaleTo(float seconds, float scale);
Action scaleTo(float seconds, float x, float y);
Action scaleBy(float seconds, float factor);
Action scaleBy(float seconds, float x, float y);
Action rotateBy(float seconds, float degrees);
/// The shorter way round; clockwise on a tie.
Action rotateTo(float seconds, float degrees);
Action skewTo(float seconds, Vec2 degrees);

Action fadeTo(float seconds, uint8_t opacity);
Action fadeIn(float seconds);
Action fadeOut(float seconds);
Action tintTo(float seconds, Color color);
Action tintBy(float seconds, int red, int green, int blue);
/// Ends visible.
Action blink(float seconds, int times);

Action show();
Action hide();
Action toggleVisibility();
Action place(Vec2 position);
/// The steps of no length that follow it in a sequence still run.
Action removeSelf();

/// The function may stop, remove or restart anything. What it captures must outlive the node that runs it.
Action call(std::function<void()> function);
Action callWithNode(std::function<void(Node&)> function);
/// Calls a member function of an object, unless that has ended by then.
template <class Owner, class Base, class Result, class... Parameters, class... Arguments>
Action call(Owner* owner, Result (Base::*function)(Parameters...), Arguments... arguments)
{
    return call([weak = WeakPtr<Owner>(owner), function, arguments...] {
        if (const RefPtr<Owner> alive = weak.get())
            (alive.get()->*function)(arguments...);
    });
}

/// Slows down: share to the power of 1 / rate.
Action easeOut(Action action, float rate);
Action easeExponentialIn(Action action);
Action easeExponentialOut(Action action);
Action easeElasticInOut(Action action, float period);

} // namespace engine
