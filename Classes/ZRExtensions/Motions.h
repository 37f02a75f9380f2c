#pragma once

// Movements that many screens share.

#include "Action.h"
#include "Geometry.h"

namespace engine {
class ProgressBar;
} // namespace engine

enum E_ShakeAction_Type { kShakeAround = 0, kShakeNone = 1 };

/// Shakes a node by `amplitude` points for 16 units of time, `times` over, and leaves it where it was.
void CallShakeAction(E_ShakeAction_Type type, engine::Node* node, float unit = 0.02f, float amplitude = 3,
                     int times = 1);

/// Once: to the right by `amplitude` points in `unit` seconds, across to the left, and back to the middle.
engine::Action shiver(float unit, float amplitude);

/// For ever: scales to `first`, then to `second`, each in `seconds`.
engine::Action pulse(float seconds, float first, float second);
/// For ever: moves by `way` and back, each in `seconds`.
engine::Action sway(float seconds, engine::Vec2 way);
/// For ever: floats up by 4 points in `beat` seconds, down by 8, rests there and comes back.
engine::Action bob(float beat);
/// For ever: turns clockwise, once round in `seconds`.
engine::Action spin(float seconds);

/// Moves a health bar from where it stands to a percentage; the whole bar takes a second.
void rollTo(engine::ProgressBar& bar, float percentage, float leastSeconds = 0);
