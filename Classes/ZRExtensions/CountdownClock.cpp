/*
 * Counts down to a fixed end time and compares against it on each tick, so missed ticks add no
 * error.
 */
#include "CountdownClock.h"

#include "Clock.h"
#include "Page.h"
#include "Utilities.h"

using namespace engine;

CountdownClock* CountdownClock::create(uint16_t fontId)
{
    auto* clock = make<CountdownClock>();
    clock->m_Label = Page(clock).text({}, fontId, GetDisplayTime_Hour(0));
    return clock;
}

void CountdownClock::start(int seconds)
{
    m_EndMilliseconds = Clock::epochMilliseconds() + int64_t{1000} * seconds;
    // Before the first display, because `setSecondsLeft` unschedules the tick again when there is
    // nothing to count.
    schedule(&CountdownClock::tick, 0);
    setSecondsLeft(seconds);
}

void CountdownClock::tick()
{
    // Rounds up, so 2001 ms left shows 3 and zero appears only at the end.
    const auto seconds = static_cast<int>((m_EndMilliseconds - Clock::epochMilliseconds() + 999) / 1000);
    if (seconds == m_SecondsLeft)
        return;
    setSecondsLeft(seconds);
    // The tick is already stopped here, so a restart by the handler lasts.
    if (m_SecondsLeft == 0 && m_OnEnd)
        m_OnEnd();
}

void CountdownClock::setSecondsLeft(int seconds)
{
    m_SecondsLeft = std::max(seconds, 0);
    m_Label->setString(GetDisplayTime_Hour(m_SecondsLeft));
    if (m_SecondsLeft == 0)
        stop();
}

void CountdownClock::setColor(Color color)
{
    Node::setColor(color);
    m_Label->setColor(color);
}
