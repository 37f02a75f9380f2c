#pragma once

// How far the player has come in the story, read from the scores of its stages.

#include "CommonRules.h"

#include <span>

/// In the order of play; none for a world that the tables lack.
std::span<const uint16_t> stagesOf(uint16_t world);
/// Those that are cleared, and the one after them.
std::span<const uint16_t> unlockedStagesOf(uint16_t world);

int starsWonIn(uint16_t world);
int mostStarsIn(uint16_t world);
/// A star for each full third of the world's stars.
int ratingOf(uint16_t world);

/// The worlds whose last stage is cleared, and the one after them.
int countOpenWorlds();
