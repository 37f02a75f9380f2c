#pragma once

#include "Node.h"

namespace engine {
class Sprite;
} // namespace engine

/// Steps through the speeds of a fight that the player's level and VIP level allow.
class SpeedButton : public engine::Node {
public:
    static SpeedButton* create() { return engine::makeWithInit<SpeedButton>(); }
    bool init() override;

    /// Takes the stored speed, or the fastest below it that is allowed.
    void restore();

private:
    /// Also the numbers of their pictures.
    enum Speed { kNormal = 1, kFaster, kFastest };

    static Speed _fastestAllowed();
    void _callChangeSpeed();
    void _setBattleSpeed(Speed speed);

    Speed m_Speed = kNormal;
    engine::Sprite* m_SpeedIcon = nullptr;
};
