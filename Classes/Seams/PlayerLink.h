#pragma once

#include "Seam.h"

/// What the rooms below the player model, and the rules of a fight, ask of the player.
class PlayerLink : public Seam<PlayerLink> {
public:
};
