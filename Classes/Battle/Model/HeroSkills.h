#pragma once

// When the skills of heroes fire. What a shot then hits is in SkillShot.h.

class Hero;

namespace fight {

/// Fires the friend skill of `owner`, once a round. `toucher` has set it off, and gets what it gives; only a buff
/// that a blast has set off stays with its owner.
void heroFreSkillIsAttack(Hero& toucher, Hero& owner, bool byBlast = false);
/// Fires the hero's unique skill from where it stands.
void heroStaticUniqueFreSkillAttack(Hero& hero);
/// The same a moment later, and up to three times in a launch.
void heroHitUniqueFreSkillAttack(Hero& hero);
/// Fires the further shots that have come due.
void updateHeroShots(Hero& hero, int ms);

} // namespace fight
