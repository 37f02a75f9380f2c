#pragma once

#include "Director.h"

/// For how long the finger may be away between the two halves of a double tap.
constexpr engine::PlayedTime kDoubleTapGap{14};

/// The busy overlay keeps a second tap away only until the server has answered, and a near server is quicker than a
/// finger. Not needed where the answer changes what lies under the finger: the `SlipGuard` sees to that.
class DoubleTapGuard {
public:
    /// False for a tap that follows the last one that passed too closely.
    bool passes()
    {
        const engine::PlayedTime now = engine::director().playedTime();
        if (now - m_LastTap < kApart)
            return false;
        m_LastTap = now;
        return true;
    }

private:
    /// From click to click, so the second tap itself comes on top.
    static constexpr engine::PlayedTime kApart = kDoubleTapGap + engine::PlayedTime(4);

    engine::PlayedTime m_LastTap = -kApart;
};
