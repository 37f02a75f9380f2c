#pragma once

#include <chrono>
#include <cstdint>
#include <ctime>

/// The one clock, the calendar's too. It shows real time in play. Rehearsals and tests switch it to frame time, which
/// stands still unless it is advanced. The time scale never reaches it.
namespace engine::Clock {

/// 15 June 2026, a Monday, 12:00:00 UTC.
constexpr int64_t DefaultStartDate = 1781524800;

/// Whole microseconds: sums and differences are exact, however long the machine has been up. Nothing else is worth
/// asking of a moment, for the clock may begin anywhere.
using Moment = std::chrono::time_point<std::chrono::steady_clock, std::chrono::microseconds>;

/// Runs backwards only in `leaveOut`.
Moment now();
/// To the nearest microsecond.
std::chrono::microseconds lasting(double seconds);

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
/// Takes time that the program has slept through out of `now()` again, so that nobody's patience runs out meanwhile.
/// The calendar keeps it.
void leaveOut(std::chrono::microseconds slept);
/// Turns the calendar of frame time to another moment; `now()` goes on undisturbed.
void setEpochSeconds(int64_t epochSeconds);

} // namespace engine::Clock
