#pragma once

#include <cstdint>
#include <ctime>

/// The one clock, the calendar's too. It shows real time in play. Rehearsals and tests switch it to frame time, which
/// stands still unless it is advanced. The time scale never reaches it.
namespace engine::Clock {

/// 15 June 2026, a Monday, 12:00:00 UTC.
constexpr int64_t DefaultStartDate = 1781524800;

/// Time since some moment in the past; runs backwards only in `leaveOut`.
double seconds();
int64_t microseconds();

int64_t epochSeconds();
int64_t epochMilliseconds();
/// The calendar at that moment: in the machine's time zone in real time, in UTC in frame time.
std::tm localTime(int64_t epochSeconds);
std::tm localTime();

void useFrameTime(int64_t startDate = DefaultStartDate);
void useRealTime();
bool usesFrameTime();
/// Lets frame time pass. Real time doesn't care.
void advance(double seconds);
/// Takes time that the program has slept through out of `seconds()` again, so that nobody's patience runs out
/// meanwhile. The calendar keeps it.
void leaveOut(double seconds);
/// Turns the calendar of frame time to another moment; `seconds()` goes on undisturbed.
void setEpochSeconds(int64_t epochSeconds);

} // namespace engine::Clock
