#include "Clock.h"

#include <cmath>

namespace engine {

namespace {

constexpr int64_t Million = 1'000'000;

bool inFrameTime = false;
/// Whole microseconds, so that forty frames make exactly a second.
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

int64_t epochMicroseconds()
{
    return inFrameTime ? calendarOffset + frameTime : systemMicroseconds(CLOCK_REALTIME);
}

} // namespace

double Clock::seconds()
{
    return static_cast<double>(microseconds()) / Million;
}

int64_t Clock::microseconds()
{
    return inFrameTime ? frameTime : systemMicroseconds(CLOCK_MONOTONIC) + realTimeOffset;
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
    // Every run starts from the same number, so that differences of `seconds()` round the same way in each.
    constexpr int64_t Start = 1'000'000'000 * Million;
    if (!inFrameTime)
        frameTime = (microseconds() / Start + 1) * Start;
    inFrameTime = true;
    setEpochSeconds(startDate);
}

void Clock::useRealTime()
{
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
        frameTime += std::llround(seconds * Million);
}

void Clock::leaveOut(double seconds)
{
    const int64_t slept = std::llround(seconds * Million);
    (inFrameTime ? frameTime : realTimeOffset) -= slept;
    calendarOffset += slept;
}

void Clock::setEpochSeconds(int64_t epochSeconds)
{
    calendarOffset = epochSeconds * Million - frameTime;
}

} // namespace engine
