#pragma once

// What a moving hero touches, and what comes of it for monsters and team-mates. Props are in PropRules.h.

class Hero;
class Monster;
class Object;

namespace fight {

struct BodyHit {
    bool hit = true; ///< false if only the weak point was grazed on the way out
    bool weak = false;
    bool entered = true; ///< false for a further hit on the way through, which counts double
};

/// Everything that no longer holds the hero forgets it. A push moves a hero without any collision.
void forgetIfOutside(const Hero& hero);
/// Applies all that the hero touches where it now is: monsters and props, nearest first, then team-mates.
void progressCollision(Hero& hero);
void HeroCommonAttack(Hero& hero, Monster& monster, BodyHit how);

/// Whether a talent lets the hero pass that object untouched.
bool ignores(const Hero& hero, const Object& object);
/// The hero has touched something.
void onHeroFirstHitEvent(Hero& hero);
/// The hero has touched its first monster, its first prop or its first team-mate of this launch.
void onFirstTouchOfAKind(Hero& hero);

} // namespace fight
