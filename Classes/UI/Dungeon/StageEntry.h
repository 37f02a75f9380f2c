#pragma once

// The way from a stage's button towards its fight, which the story, the elite stages and the events share.

#include "shell_types.h"

struct T_DungeonInfo;

/// Hands the stage to `CReadyInfo` and goes on to the choice of a helper. If the player lacks a play of the event, room
/// for a hero or stamina, a tip says so and the answer is false.
bool challengeStage(uint16_t stage, E_Copy_Type tab);

int eventPlaysLeft(const T_DungeonInfo& stage);
/// Offers one more play of an event's stage, or says with that text that no more can be bought today.
void offerEventPlay(const T_DungeonInfo& stage, uint16_t soldOutText);

/// Asks the server for the stage's rewards without a fight, or says what the player lacks for that.
void sweepStage(uint16_t stage);

/// From the choice of a helper back to where the stage was chosen.
void returnToStages();
