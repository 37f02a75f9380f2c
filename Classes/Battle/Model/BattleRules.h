#pragma once

// The rules of a fight that stand in the program and not in a table.

#include "BattleGeometry.h"
#include "battle_types.h"

struct FieldBounds {
    float left, right, bottom, top;

    T_Point centre() const { return {(left + right) / 2, (bottom + top) / 2}; }
    T_Point nearestInside(T_Point p) const;
};

/// Where the walls stand.
constexpr FieldBounds kFieldWalls = {0, 640, 194, 960};
/// Where the centre of a hero can be.
constexpr FieldBounds kHeroBounds = {42, 598, 236, 918};

/// How long a fight stands still at the first touch of a kind in a launch, in milliseconds.
constexpr int kHitFreezeMs = 100;

/// `kNoSlot` gives the place in the middle.
T_Point GetHeroStageStartPos(uint8_t slot);

constexpr bool IsAttribute(uint8_t value)
{
    return value >= 1 && value <= kAttributeCount;
}

/// Attribute 1 beats 3, 3 beats 2, 2 beats 1; 4 and 5 hurt each other. 0 is no attribute.
float GetAttackBonusByAttType(uint8_t attacker, uint8_t target);
/// `kBuffNone` for the unique skills that don't give a buff of their own kind.
E_Buff_Type GetBuffTypeByUniqueSklType(uint8_t uniqueType);
/// The text that announces a buff of a hero beside the field; 0 for those that have none.
uint16_t GetBuffTipTextID(uint8_t buffType);

// The share of its speed that a hero keeps.

float GetHitMonsterSlow(uint8_t attackType, uint8_t passiveType);
float GetHitPropSlow(uint8_t attackType, uint8_t passiveType);
float GetHitSpaceWallSlow(uint8_t attackType, uint8_t passiveType);

/// The speed above which a hero's launch lasts longer.
uint16_t GetHeroSpeedCritical(uint8_t passiveType);

/// An amount of damage or health times a factor, without the fraction.
inline int ScaleAmount(int amount, float factor)
{
    return TruncateToInt(static_cast<float>(amount) * factor);
}

/// The nearest `int` to a sum or a table's value: huge bosses must not wrap round.
int SaturateToInt(int64_t value);
/// From 0 to 100.
float GetPercent(int part, int whole);
