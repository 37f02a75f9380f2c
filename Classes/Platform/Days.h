#pragma once

// Days by the calendar on the wall. Moments are seconds since the epoch.

#include <cstdint>

/// The day of that moment, counted from the epoch.
int64_t dayOf(int64_t moment);
/// How many midnights lie between now and that moment: 1 for any time tomorrow, 0 or less for today and before.
int64_t daysUntil(int64_t moment);
inline bool isToday(int64_t moment)
{
    return daysUntil(moment) == 0;
}
