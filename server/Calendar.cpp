#include "Calendar.h"

#include "Clock.h"
#include "Days.h"

namespace server {

namespace {

int64_t secondsOnTheWall()
{
    const int64_t now = engine::Clock::epochSeconds();
    return now + engine::Clock::localTime(now).tm_gmtoff;
}

} // namespace

int64_t today()
{
    return dayOf(engine::Clock::epochSeconds());
}

int32_t secondsToMidnight()
{
    return static_cast<int32_t>(kSecondsPerDay - secondsOnTheWall() % kSecondsPerDay);
}

/// When the calendar is turned back, the account goes back with it unpaid, so that the next midnight counts.
bool turnDay(Account& account)
{
    const int64_t lastDay = std::exchange(account.day, today());
    if (account.day <= lastDay)
        return false;

    account.daysInARow = account.day == lastDay + 1 ? account.daysInARow + 1 : 1;
    ++account.daysInAll;
    return true;
}

int32_t secondsUntil(int64_t due)
{
    return static_cast<int32_t>(std::clamp<int64_t>(due - engine::Clock::epochSeconds(), 0, INT32_MAX));
}

void shortenTimer(int64_t& due, int32_t fullLength)
{
    due = std::min(due, engine::Clock::epochSeconds() + fullLength);
}

} // namespace server
