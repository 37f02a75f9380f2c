#pragma once

// How a hero gets over the field: in moves of at most 30 points, turned back by walls, monsters and obstacles.

class Hero;

namespace fight {

/// One step of a hero that has time left to move.
void moveHero(Hero& hero, int ms);
/// One move, with all that the hero meets on it.
void heroMove(Hero& hero, float distance);
/// If the hero stands inside a monster, has it slide out, or without `slide` puts it outside, and answers true.
bool heroPosIsOverlap(Hero& hero, bool slide);
/// Has its view stop following it.
void showStanding(const Hero& hero);

} // namespace fight
