#pragma once

#include "Node.h"

#include <functional>

class CZRLabelFont;

/// A label that counts down as "01:02:03". It goes by the calendar, so neither being hidden, nor the speed of a fight,
/// nor time in the background puts it wrong.
class CountdownClock : public engine::Node {
public:
    static CountdownClock* create(uint16_t fontId);

    /// Starts anew. With no time to count it shows zeros and reports no end.
    void start(int seconds);
    void stop() { unschedule(&CountdownClock::tick); }
    bool isCounting() const { return isScheduled(&CountdownClock::tick); }
    int secondsLeft() const { return m_SecondsLeft; }

    /// Is called once when the clock has run out; it may start the clock again.
    void setEndHandler(std::function<void()> handler) { m_OnEnd = std::move(handler); }
    CZRLabelFont* label() const { return m_Label; }
    void setColor(engine::Color color) override;

private:
    void tick();
    void setSecondsLeft(int seconds);

    CZRLabelFont* m_Label = nullptr;
    int64_t m_EndMilliseconds = 0;
    int m_SecondsLeft = 0;
    std::function<void()> m_OnEnd;
};
