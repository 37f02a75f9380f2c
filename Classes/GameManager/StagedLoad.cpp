/*
 * Runs the registered steps in order of state, one unit per `Load`; a state without a step uses up
 * one call, and progress is units done over total weight.
 */
#include "StagedLoad.h"

#include <algorithm>

void StagedLoad::_registerLoadEvt(E_Load_State state, Step step, int weight)
{
    if (m_Steps.emplace(state, std::move(step)).second)
        m_TotalWeight += std::max(weight, 1);
}

bool StagedLoad::Load(float& progress)
{
    if (m_State <= kLoadStateMusic) {
        const auto step = m_Steps.find(m_State);
        int done = 0;
        if (step == m_Steps.end() || step->second(done))
            ++m_State;
        m_DoneUnits += done;
    }
    progress = static_cast<float>(m_DoneUnits) / static_cast<float>(std::max(m_TotalWeight, 1));
    return m_State > kLoadStateMusic;
}
