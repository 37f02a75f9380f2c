/*
 * Keeps the battle speed in the store under one key, and starts at 1 when the stored value lies
 * outside 1 to 3.
 */
#include "GameSettings.h"

#include "Store.h"

namespace {

constexpr const char* kSpeedKey = "BattleSpeed";
constexpr float kFastest = 3;

} // namespace

void GameSettings::_initConfig()
{
    const float stored = engine::Store::getFloat(kSpeedKey);
    m_BattleSpeed = stored >= 1 && stored <= kFastest ? stored : 1;
}

void GameSettings::setBattleSpeed(float speed)
{
    if (speed > kFastest)
        return;
    m_BattleSpeed = speed;
    engine::Store::setFloat(kSpeedKey, speed);
}
