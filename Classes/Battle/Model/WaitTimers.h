#pragma once

#include "battle_types.h"

#include <algorithm>
#include <array>

/// For each state of a fight, how long it is still held back and whether it comes when that time is over.
class WaitTimers {
public:
    /// A wait is never shortened: of all who need time before a state, the slowest wins.
    void hold(E_PveBattle_State state, int ms) { m_Waits[state].WaitTime = std::max(m_Waits[state].WaitTime, ms); }

    /// Has the state come when its wait is over. False if it has none, and can come at once.
    bool arm(E_PveBattle_State state) { return m_Waits[state].bWait = m_Waits[state].WaitTime > 0; }

    /// Lets time pass for one state. True if that state is to be entered now.
    bool advance(E_PveBattle_State state, int ms)
    {
        T_UIWait& wait = m_Waits[state];
        if (wait.WaitTime == 0 || (wait.WaitTime -= ms) > 0)
            return false;
        const bool armed = wait.bWait;
        wait = {};
        return armed;
    }

private:
    struct T_UIWait {
        bool bWait = false;
        int WaitTime = 0;
    };

    std::array<T_UIWait, kPveStateSendOverMsgToSrv + 1> m_Waits;
};
