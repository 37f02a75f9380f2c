#pragma once

#include <cstdint>

class Monster;

/// Walks through the places of the weak-point table, one for each turn of a hero, plan after plan in a circle.
class WeakPointPlan {
public:
    /// The fight's random parameter chooses the first plan; `round` counts from 1.
    void start(uint32_t randParam, uint32_t round);
    void advance();
    /// Puts the monster's weak point at the present place, if the table has any plans.
    void show(Monster& monster) const;

private:
    uint8_t m_WeakPlanIdx = 0;
    uint8_t m_WeakPosIdx = 0;
};
