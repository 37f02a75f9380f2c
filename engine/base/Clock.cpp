/*
 * Answers the time either from the system's clocks or from a counter that `advance` moves. Offsets
 * join the two, so that steady time carries on from the same value when the source is switched,
 * while the calendar in frame time is the counter plus its own offset.
 */
#include "Clock.h"

#include <cmath>

namespace engine {

namespace {

constexpr int64_t Million = 1'000'000;

bool inFrameTime = false;
int64_t frameTime = 0;
/// What the calendar showed when `frameTime` was 0.
int64_t calendarOffset = 0;
/// Keeps steady time from jumping back when frame time has run ahead of real time.
int64_t realTimeOffset = 0;

int64_t systemMicroseconds(clockid_t clock)
{
    timespec time{};
    clock_gettime(clock, &time);
    return time.tv_sec * Million + time.tv_nsec / 1000;
}

int64_t microseconds()
{
    return inFrameTime ? frameTime : systemMicroseconds(CLOCK_MONOTONIC) + realTimeOffset;
}

int64_t epochMicroseconds()
{
    return inFrameTime ? calendarOffset + frameTime : systemMicroseconds(CLOCK_REALTIME);
}

} // namespace

Clock::Moment Clock::now()
{
    return Moment(std::chrono::microseconds(microseconds()));
}

std::chrono::microseconds Clock::lasting(double seconds)
{
    return std::chrono::microseconds(std::llround(seconds * Million));
}

int64_t Clock::epochSeconds()
{
    return epochMicroseconds() / Million;
}

int64_t Clock::epochMilliseconds()
{
    return epochMicroseconds() / 1000;
}

std::tm Clock::localTime(int64_t epochSeconds)
{
    const std::time_t moment = epochSeconds;
    std::tm calendar{};
    (inFrameTime ? gmtime_r : localtime_r)(&moment, &calendar);
    return calendar;
}

std::tm Clock::localTime()
{
    return localTime(epochSeconds());
}

void Clock::useFrameTime(int64_t startDate)
{
    // Must come before the switch, while `microseconds` still reads the real clock.
    frameTime = microseconds();
    inFrameTime = true;
    setEpochSeconds(startDate);
}

void Clock::useRealTime()
{
    // If frame time stands at 10 s and the machine's clock at 4 s, the offset becomes 6 s and
    // `now` goes on from 10 s.
    realTimeOffset = microseconds() - systemMicroseconds(CLOCK_MONOTONIC);
    inFrameTime = false;
}

bool Clock::usesFrameTime()
{
    return inFrameTime;
}

void Clock::advance(double seconds)
{
    if (inFrameTime && seconds > 0)
        frameTime += lasting(seconds).count();
}

void Clock::leaveOut(std::chrono::microseconds slept)
{
    (inFrameTime ? frameTime : realTimeOffset) -= slept.count();
    // Makes up for what frame time just lost, so their sum, the calendar, stays put. In real time
    // the calendar doesn't use this offset.
    calendarOffset += slept.count();
}

void Clock::setEpochSeconds(int64_t epochSeconds)
{
    calendarOffset = epochSeconds * Million - frameTime;
}

} // namespace engine
