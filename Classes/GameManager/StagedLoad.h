#pragma once

#include <cstdint>
#include <functional>
#include <map>

/// The steps of the loading screen, in the order in which they run.
enum E_Load_State : uint8_t {
    kLoadStateConfig = 1,
    kLoadStateStatic,
    kLoadStatePlist,
    kLoadStatePlayer,
    kLoadStateUILayer,
    kLoadStateMusic,
};

/// Work that is too slow for one frame, cut into steps and those into units.
class StagedLoad {
public:
    /// Does one unit, says in `done` how many are to count, and answers true when the step is finished.
    using Step = std::function<bool(int& done)>;

    /// `weight` is the step's share of the whole, in units, and at least 1. The first step of a state stays.
    void _registerLoadEvt(E_Load_State state, Step step, int weight);
    /// Runs one unit. True once every step has had its turn; `progress` ends a little short of 1.
    bool Load(float& progress);

private:
    std::map<int, Step> m_Steps;
    int m_State = 0;
    int m_TotalWeight = 0;
    int m_DoneUnits = 0;
};
