#pragma once

// What a sensible person does between fights.

#include "Seat.h"

/// Once a sitting: sign-in, friends, the free egg, the peach.
void doDailyRound(Seat& seat);
/// Tasks, achievements, chests, mail, the online reward, and what the bag holds.
void claimRewards(Seat& seat);
void openEggs(Seat& seat);
/// From gifts, cakes, or for diamonds. False when there is none to be had.
bool findStamina(Seat& seat);

/// Evolves, feeds and advances the four most promising heroes, and lets the strongest fight.
void growHeroes(Seat& seat);

enum class Need { Food, Gold, Materials };
/// What keeps the heroes from growing further.
Need greatestNeed(const Seat& seat);

std::vector<MSG_HERO_DB> teamOf(const Seat& seat);
uint32_t powerOf(const Seat& seat);
