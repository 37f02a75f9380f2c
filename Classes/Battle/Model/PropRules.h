#pragma once

// When props come and go, and what they do to a hero.

#include "BattleGeometry.h"

class Hero;
class Monster;
class Prop;
class PveBattle;

namespace fight {

/// Brings in the props that are due in that round of the wave, and ages the others. Round 0 is the wave's arrival.
void progressPropRound(PveBattle& battle, uint32_t round);
/// Releases the props of a prop that has been destroyed.
void CreateByProps(const Prop& destroyed);
/// Puts the props that a monster makes with a skill on the field.
void createSkillProps(const Monster& monster);
/// The props of a dead monster go with it, but for those that it leaves behind.
void DelMonsterProps(const Monster& monster);
void PropBomb(const Prop& bomb);
/// Sets the opacity of the props that the hero passes thanks to a talent.
void setIgnoredPropsOpacity(const Hero& hero, uint8_t opacity);

/// A moving hero has run into a prop.
void onHeroHitProp(Hero& hero, Prop& prop);
/// A hero has met a wall at that point, where a trap may lie.
void progressWallDamage(Hero& hero, T_Point contact);

} // namespace fight
