#pragma once

// Days and timers. They go by the engine's calendar, which somebody may turn forward or back at any time.

#include "Account.h"

namespace server {

constexpr int32_t kSecondsPerDay = 24 * 60 * 60;
/// The client counts down on its own, and may be this much ahead.
constexpr int32_t kSecondsOfGrace = 2;

/// Days since the epoch, by the calendar on the wall.
int64_t today();
int32_t secondsToMidnight();

/// Counts a new day if one has begun.
bool turnDay(Account& account);

/// 0 once the moment has come.
int32_t secondsUntil(int64_t due);
/// A timer that was started while the calendar was ahead gets no more than its full length.
void shortenTimer(int64_t& due, int32_t fullLength);

} // namespace server
