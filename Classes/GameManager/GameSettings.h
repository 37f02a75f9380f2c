#pragma once

/// How a fight is played and paced. A part of `CGameManager`.
class GameSettings {
public:
    /// The time scale of a fight, from 1 to 3.
    float getBattleSpeed() const { return m_BattleSpeed; }
    /// Also keeps it for the next start. More than the fastest is ignored.
    void setBattleSpeed(float speed);

    // The freeze after a hit: the seconds of its two parts, and its time scales.
    float getHitSlowWaitTime() const { return 0.04f; }
    float getHitQuickWaitTime() const { return 0.16f; }
    float getBossDeadSlowSpeed() const { return 0.1f; }

protected:
    void _initConfig();

private:
    float m_BattleSpeed = 1;
};
