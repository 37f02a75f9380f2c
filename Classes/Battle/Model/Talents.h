#pragma once

// The talents of heroes that act at a moment of the fight. Those that hold throughout are in `TalentModifiers`.

#include "battle_types.h"

class Hero;
class PveBattle;

namespace fight {

/// Lets the hero's talents for that moment act, whether it lives or not. `round` counts within the wave.
void ProgressHeroTalent(E_Talent_Trigger trigger, uint32_t round, Hero& hero);
/// The same for the whole team.
void progressTalentTime(PveBattle& battle, E_Talent_Trigger trigger, uint32_t round);

} // namespace fight
