#pragma once

// In the offline fight no server says what the monsters leave behind, so chance does. It is only for show.

#include "Action.h"
#include "Geometry.h"

class Monster;

/// Of a common monster or an elite.
void dropOfflineLoot(const Monster& monster, engine::Vec2 at);
/// Three fountains of coins, then treasure.
engine::Action offlineBossFall(const Monster& boss, engine::Vec2 at);
