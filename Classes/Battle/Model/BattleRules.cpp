/*
 * Holds the fixed numbers of a fight, such as starting places, attribute bonuses and slowdowns,
 * and the arithmetic that keeps totals and percentages in range. Nothing is stored, so equal
 * arguments give equal results.
 */
#include "BattleRules.h"

#include <algorithm>

namespace {

/// The passive type of the heroes that keep their speed best.
constexpr uint8_t kPassiveSwift = 3;

} // namespace

// `left` must not exceed `right`, nor `bottom` exceed `top`, or `std::clamp` is undefined.
T_Point FieldBounds::nearestInside(T_Point p) const
{
    return {std::clamp(p.x, left, right), std::clamp(p.y, bottom, top)};
}

T_Point GetHeroStageStartPos(uint8_t slot)
{
    if (slot == kNoSlot)
        return {320, 330};
    // Slots 0 to 3 stand at x = 116, 252, 388 and 524, with 1 and 3 set 65 points lower.
    return {slot * 136.f + 116, slot == 1 || slot == 3 ? 265.f : 330.f};
}

float GetAttackBonusByAttType(uint8_t attacker, uint8_t target)
{
    static constexpr float kBonus[kAttributeCount][kAttributeCount] = {
        {1.0f, 0.8f, 1.2f, 1.0f, 1.0f}, //
        {1.2f, 1.0f, 0.8f, 1.0f, 1.0f}, //
        {0.8f, 1.2f, 1.0f, 1.0f, 1.0f}, //
        {1.0f, 1.0f, 1.0f, 1.0f, 1.3f}, //
        {1.0f, 1.0f, 1.0f, 1.3f, 1.0f},
    };
    // Attributes count from 1, rows are attackers and columns targets: 1 against 3 gives 1.2, and
    // 3 against 1 gives 0.8. Anything that isn't an attribute is neutral and never reaches the
    // table.
    return IsAttribute(attacker) && IsAttribute(target) ? kBonus[attacker - 1][target - 1] : 1;
}

E_Buff_Type GetBuffTypeByUniqueSklType(uint8_t uniqueType)
{
    switch (uniqueType) {
    case kUniqueSpeedUp: return kBuffSpeedUp;
    case kUniqueAttackUp: return kBuffAttackUp;
    case kUniqueSpeedAttackUp: return kBuffSpeedAttackUp;
    case kUniqueWeakUp: return kBuffWeakUp;
    case kUniqueByHitDown: return kBuffByHitDown;
    default: return kBuffNone;
    }
}

uint16_t GetBuffTipTextID(uint8_t buffType)
{
    switch (buffType) {
    case kBuffSpeedUp: return 5003;
    case kBuffAttackUp: return 5002;
    case kBuffWeakUp: return 5011;
    case kBuffByHitDown: return 5006;
    default: return 0;
    }
}

float GetHitMonsterSlow(uint8_t attackType, uint8_t passiveType)
{
    if (passiveType == kPassiveSwift)
        return attackType == kHitThrough ? 0.85f : 0.9f;
    // Passive types 1 and 2 get 0.8 whatever the attack; others get 0.75 with `kHitThrough`.
    return attackType == kHitThrough && passiveType != 1 && passiveType != 2 ? 0.75f : 0.8f;
}

float GetHitPropSlow(uint8_t attackType, uint8_t passiveType)
{
    if (attackType != kHitRebound)
        return 1;
    return passiveType == kPassiveSwift ? 0.9f : 0.8f;
}

float GetHitSpaceWallSlow(uint8_t attackType, uint8_t passiveType)
{
    return GetHitMonsterSlow(attackType, passiveType);
}

uint16_t GetHeroSpeedCritical(uint8_t passiveType)
{
    // Types 0 to 3 give 12000 to 15000; a higher one falls back to 12000.
    return passiveType <= kPassiveSwift ? 12000 + passiveType * 1000 : 12000;
}

int SaturateToInt(int64_t value)
{
    // The lower limit is -INT32_MAX, so that a result can be negated without overflow.
    return static_cast<int>(std::clamp<int64_t>(value, -INT32_MAX, INT32_MAX));
}

float GetPercent(int part, int whole)
{
    if (part <= 0)
        return 0;
    // A positive `part` below `whole` means that `whole` isn't 0, so the division is sound. 50 of
    // 200 gives 25, and 50 of 0 gives 100.
    return part < whole ? static_cast<float>(part) * 100 / static_cast<float>(whole) : 100;
}
