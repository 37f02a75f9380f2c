/*
 * Turns a wait in seconds into an end time and back again.
 */
#include "Deadline.h"

#include "Clock.h"

#include <algorithm>

void Deadline::setIn(int64_t seconds)
{
    m_End = seconds > 0 ? engine::Clock::epochSeconds() + seconds : 0;
}

int64_t Deadline::secondsLeft() const
{
    return std::max<int64_t>(m_End - engine::Clock::epochSeconds(), 0);
}
