#pragma once

// What a tap on a hero does in the states of the list that pick one. `slotHero` stands in the slot that is being filled
// in the formation in use; 0 for an empty one.

#include <cstdint>

/// The text that says why this hero can't go there, or 0.
uint16_t bondSlotRefusal(uint32_t hero, uint32_t slotHero);
uint16_t mainSlotRefusal(uint32_t hero, uint32_t slotHero);

void pickForBondSlot(uint32_t hero, uint32_t slotHero);
void pickForMainSlot(uint32_t hero, uint32_t slotHero);
void pickToLookAt(uint32_t hero, uint32_t);

// The buttons of the hero page do the same as these three.
void pickToLevelUp(uint32_t hero, uint32_t = 0);
void pickToEvolve(uint32_t hero, uint32_t = 0);
void pickToAdvance(uint32_t hero, uint32_t = 0);

void pickAsOffering(uint32_t hero, uint32_t);
void pickToTrain(uint32_t hero, uint32_t);
