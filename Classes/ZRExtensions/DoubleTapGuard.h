#pragma once

#include "Clock.h"

/// For how many seconds the finger may be away between the two halves of a double tap.
constexpr double kDoubleTapGap = 0.35;

/// The busy overlay keeps a second tap away only until the server has answered, and a near server is quicker than a
/// finger. Not needed where the answer changes what lies under the finger: the `SlipGuard` sees to that.
class DoubleTapGuard {
public:
    /// False for a tap that follows the last one that passed too closely.
    bool passes()
    {
        const double now = engine::Clock::seconds();
        if (now - m_LastTap < kSecondsApart)
            return false;
        m_LastTap = now;
        return true;
    }

private:
    /// From click to click, so the second tap itself comes on top.
    static constexpr double kSecondsApart = kDoubleTapGap + 0.1;

    double m_LastTap = -kSecondsApart;
};
