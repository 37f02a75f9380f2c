#pragma once

// The ways to the two screens that all others about heroes lead to.

#include "hero_events.h"

void turnToHeroList(E_HeroListState state);
/// For a hero of the player.
void turnToHeroPage(uint32_t hero);
