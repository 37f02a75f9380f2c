#pragma once

// The ways by which damage and healing reach a hero, so that the server's report and the stars see every change.

class Creature;
class Hero;
class PveBattle;

namespace fight {

/// `source` is who reports the change.
void alterHp(int change, Hero& hero, Creature& source);
/// Heals by a share of the hero's full health and an amount. A fallen hero rises.
void restoreHeroHp(Hero& hero, float share, int amount = 0);
/// The same for all who live.
void restoreAllHp(PveBattle& battle, float share, int amount = 0);

} // namespace fight
