#pragma once

// A hero's turn, from the launch until everybody has come to rest.

#include "BattleGeometry.h"

class Hero;
class Monster;
class PveBattle;

namespace fight {

void heroAttack(Hero& hero, T_Point direction, bool unique);
/// Launches a team-mate. It strikes like the attacker, but sets off no friend skills.
void heroByOrderAttack(Hero& hero, T_Point direction);
/// The hero stops at `target` and strikes it as often as its unique skill says.
void heroMultipleAttackStart(Hero& hero, const Monster& target);
/// One step of a hero: strikes, movement and shots.
void heroUpdate(Hero& hero, int ms);
/// Whether no hero has anything left to do and no monster is dying.
bool isHeroRoundOver(PveBattle& battle);

} // namespace fight
