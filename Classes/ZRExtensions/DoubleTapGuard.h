#pragma once

#include "Clock.h"

/// The busy overlay keeps a second tap away only until the server has answered, and a near server is quicker than a
/// finger. Not needed where the tap or its answer opens a pop-up: the `SlipGuard` sees to that.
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
    static constexpr double kSecondsApart = 0.35;

    double m_LastTap = -kSecondsApart;
};
