#pragma once

#include "Geometry.h"

namespace engine {
class Node;
} // namespace engine
struct T_PropInfo;

/// Fills `parent` with the burning lines of a wall trap. The x of its `place` names the wall, or is 0 for all four; the
/// y is where along the wall it starts. A trap that a skill makes is drawn in by a beam from `origin`.
void addWallTrapLines(engine::Node& parent, const T_PropInfo& info, engine::Vec2 place, engine::Vec2 origin);
