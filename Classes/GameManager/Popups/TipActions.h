#pragma once

#include "shell_types.h"

/// What the buttons of the common tip do.
namespace tip_actions {

/// For these kinds, what comes of the action replaces or closes the tip.
bool staysOpenWhenConfirmed(E_Tip_Type kind);
void confirm(E_Tip_Type kind);
void cancel(E_Tip_Type kind);
/// `choice` counts from 0, from the left.
void choose(E_Tip_Type kind, int choice);

/// Opens the tip that sells five hero slots, or the one that says there are no more.
void offerHeroSlots();
/// Whether so many heroes more fit into the list. A no also opens the tip that says so and offers slots.
bool checkRoomForHeroes(int heroes);

} // namespace tip_actions
