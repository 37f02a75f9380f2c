/*
 * Shifts each moment by its own local offset from UTC before dividing into whole days.
 */
#include "Days.h"

#include "Clock.h"

int64_t dayOf(int64_t moment)
{
    constexpr int64_t kSecondsPerDay = 24 * 60 * 60;
    return (moment + engine::Clock::localTime(moment).tm_gmtoff) / kSecondsPerDay;
}

int64_t daysUntil(int64_t moment)
{
    return dayOf(moment) - dayOf(engine::Clock::epochSeconds());
}
