#include "CountdownClock.h"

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
    schedule(&CountdownClock::tick, 1);
    setSecondsLeft(seconds);
}

void CountdownClock::skip(int seconds)
{
    if (!isCounting())
        return;
    setSecondsLeft(m_SecondsLeft - std::max(seconds, 0));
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
