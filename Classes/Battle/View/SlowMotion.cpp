/*
 * Counts the remaining time down and, while there is some, derives the game's time scale from it.
 */
#include "SlowMotion.h"

#include "Director.h"
#include "Shell.h"

using namespace engine;

void SlowMotion::update(float seconds)
{
    if (m_SlowTime <= 0)
        return;
    m_SlowTime = std::max(m_SlowTime - seconds, 0.f);

    const GameSettings& settings = *gameManager();
    const float recovery = settings.getHitQuickWaitTime();
    // With a recovery of 2 and a slow wait of 1, 2.5 left gives a depth of 0.5, 2 left gives 1,
    // and 0 left gives 0, which is plain battle speed again.
    const float depth =
        m_SlowTime < recovery ? m_SlowTime / recovery : 1 - (m_SlowTime - recovery) / settings.getHitSlowWaitTime();
    director().setTimeScale(settings.getBattleSpeed() *
                            mix(1.f, settings.getBossDeadSlowSpeed(), std::max(depth, 0.f)));
}
