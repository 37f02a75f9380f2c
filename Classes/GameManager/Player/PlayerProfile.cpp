/*
 * Holds the player's identity, progress and means, and tells the hub when a displayed value
 * changes. Setters store first and refresh afterwards, so the hub reads the new value. Additions
 * are limited to the 32-bit range.
 */
#include "PlayerProfile.h"

#include "CommonRules.h"
#include "StaticDB.h"
#include "hub_events.h"

#include <algorithm>
#include <utility>

namespace {

constexpr size_t kLongestName = 31;

/// What the server sends may be anything, and must not make a sum overflow.
int32_t limited(int64_t value)
{
    return static_cast<int32_t>(std::clamp<int64_t>(value, INT32_MIN, INT32_MAX));
}

} // namespace

void PlayerProfile::setName(std::string_view name)
{
    m_Identity.name = name.substr(0, kLongestName);
    MainMenuEvents::get().refreshName();
}

void PlayerProfile::setTempName(std::string_view name)
{
    m_Identity.proposedName = name.substr(0, kLongestName);
}

void PlayerProfile::setLvl(uint8_t level)
{
    m_Progress.level = level;
    MainMenuEvents::get().refreshLvl();
}

void PlayerProfile::setExp(int32_t exp)
{
    m_Progress.exp = exp;
    MainMenuEvents::get().refreshExp();
}

void PlayerProfile::setGold(int32_t gold)
{
    // The old amount is kept because the hub is given both.
    const int32_t before = std::exchange(m_Purse.gold, gold);
    MainMenuEvents::get().refreshGold(before, gold);
}

void PlayerProfile::setCredit(int32_t credit)
{
    const int32_t before = std::exchange(m_Purse.credit, credit);
    MainMenuEvents::get().refreshCredit(before, credit);
}

void PlayerProfile::addCredit(int32_t amount)
{
    // Widened before adding: 2147483000 plus 1000 stops at 2147483647 instead of overflowing.
    setCredit(limited(int64_t{m_Purse.credit} + amount));
}

void PlayerProfile::addFriendShip(int32_t amount)
{
    m_Purse.friendship = limited(int64_t{m_Purse.friendship} + amount);
}

void PlayerProfile::setManual(int32_t points)
{
    m_Stamina.points = points;
    MainMenuEvents::get().refreshManual();
}

// Call it after the points or the clock of the next point have changed; their setters don't.
void PlayerProfile::renewMauRecFullTime()
{
    const int64_t missing = CStaticDB::Instance()->getPlayerAttLimit(kAttLimitStamina) - int64_t{m_Stamina.points};
    // The point under way needs only its remaining seconds: with 3 missing, that is two full
    // intervals plus secondsToNext.
    m_Stamina.secondsToFull =
        missing > 0 ? limited((missing - 1) * kSecondsPerStaminaPoint + m_Stamina.secondsToNext) : 0;
}
