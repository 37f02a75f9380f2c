#pragma once

// What the screens of victory and defeat share.

#include "Geometry.h"
#include "shell_types.h"

namespace engine {
class Node;
} // namespace engine

/// Where the middle of their 640 x 960 stands.
constexpr engine::Vec2 kResultMiddle{320, 469};

/// The sparks with which a star, a prize or a button appears.
void playStarBurst(engine::Node* parent, engine::Vec2 position, float scale = 1);

/// The stage after which a result is named: the one that was fought, or that of the current world boss.
uint16_t resultDungeon(uint16_t fought);

/// Has the hub show the tower, which fills itself anew if it is showing already.
void turnHubToTower();
