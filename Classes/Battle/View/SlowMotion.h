#pragma once

/// The dip of the game's speed when a boss falls: quickly down, then slowly back to the battle speed.
class SlowMotion {
public:
    void start(float seconds) { m_SlowTime = seconds; }
    void update(float seconds);

private:
    float m_SlowTime = 0; ///< what is left of it, in the game's own slowed seconds
};
