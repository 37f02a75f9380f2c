#pragma once

#include "Director.h"

namespace engine {

/// Turns real time into whole steps: one to four a frame, with the rest carried over.
class FramePacer {
public:
    static constexpr int kMostSteps = 4;

    /// How many steps to take at `now`; 0 while the next isn't due. Time beyond the most is dropped, so that the game
    /// doesn't jump after a hitch.
    int stepsAt(double now);
    double nextDue() const { return m_Due; }
    /// Forgets the time up to `now`.
    void restart(double now) { m_Due = now; }

private:
    double m_Due = 0;
};

/// Launches `application` and plays it in real time until it ends or its window is closed. False when it could not
/// start.
bool runMainLoop(Application& application);

} // namespace engine
