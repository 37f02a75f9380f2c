#pragma once

// What the player has reached outside the story, and what follows from it.

#include <cstdint>
#include <string>
#include <vector>

struct T_DungeonInfo;
struct T_HarmAwardRank;

bool isEliteStageOpen(const T_DungeonInfo& stage);
/// The ids of the open elite stages, and of the first one that is still locked.
std::vector<unsigned> listedEliteStages();
int elitePlaysLeft();

/// Of the day's free ones.
int towerPlaysLeft();
int priceOfTowerPlay();
int towerResetsLeft();
/// Of the next reset: 0 while it is free, and when none is left.
int priceOfTowerReset();
/// Whether the server has begun a sweep, and not yet said that it is over.
bool isTowerSwept();
int secondsOfSweepLeft();

/// "Rank 11 to 50" and the like.
std::string ranksText(const T_HarmAwardRank& row);
