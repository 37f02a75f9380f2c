#pragma once

#include "Clock.h"
#include "Director.h"

namespace engine {

/// Turns the clock's time into whole steps: one to four a frame, with the rest carried over.
class FramePacer {
public:
    static constexpr int kMostSteps = 4;

    /// How many steps to take now; 0 while the next isn't due. Time beyond the most is dropped, so that the game
    /// doesn't jump after a hitch.
    int takeSteps();
    Clock::Moment nextDue() const { return m_Due; }
    /// Forgets the time up to now.
    void restart() { m_Due = Clock::now(); }

private:
    Clock::Moment m_Due;
};

/// Launches `application` and plays it in real time until it ends or its window is closed. False when it could not
/// start.
bool runMainLoop(Application& application);

} // namespace engine
