/*
 * Turns the fight's parameter and the round into two indices, plan and place, which `show` looks
 * up in the tables and `advance` moves on by one step.
 */
#include "WeakPointPlan.h"

#include "Monster.h"
#include "StaticDB.h"

void WeakPointPlan::start(uint32_t randParam, uint32_t round)
{
    const CStaticDB& tables = *CStaticDB::Instance();
    *this = {};
    if (tables.getWeakShowTotal() == 0)
        return;

    m_WeakPlanIdx = static_cast<uint8_t>(randParam % tables.getWeakShowTotal());
    const uint32_t places = tables.getWeakInfoTotal();
    // Replays the turns before this round, modulo the places: with 12 places, round 15 gives 14 %
    // 12 = 2 steps. With no places the remainder would divide by zero.
    for (uint32_t turns = places > 0 ? (round - 1) % places : 0; turns > 0; --turns)
        advance();
}

void WeakPointPlan::advance()
{
    const CStaticDB& tables = *CStaticDB::Instance();
    const T_WeakInfo* plan = tables.getWeakInfo(m_WeakPlanIdx);
    if (!plan) {
        *this = {};
        return;
    }
    if (++m_WeakPosIdx < plan->Positions.size())
        return;
    // In a plan of 3 positions, index 2 has just become 3, so the next plan begins at 0.
    m_WeakPosIdx = 0;
    if (++m_WeakPlanIdx >= tables.getWeakShowTotal())
        m_WeakPlanIdx = 0;
}

void WeakPointPlan::show(Monster& monster) const
{
    const CStaticDB& tables = *CStaticDB::Instance();
    if (tables.getWeakShowTotal() == 0)
        return;

    T_WeakShowPos place;
    const bool found = tables.getWeakShowPos(m_WeakPlanIdx, m_WeakPosIdx, place);
    monster.ShowWeakPoint(found ? monster.GetSurfaceEdgePosition(place.Edge, place.Offset) : T_Point{});
}
