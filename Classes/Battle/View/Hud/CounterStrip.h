#pragma once

#include "Node.h"
#include "battle_events.h"

#include <array>

namespace engine {
class ParticleSystem;
class Sprite;
} // namespace engine
class CZRLabelFont;

/// The strip at the foot of a fight: the gold, eggs and items won so far, the wave and the round.
class CounterStrip : public engine::Node {
public:
    static CounterStrip* create() { return engine::makeWithInit<CounterStrip>(); }
    bool init() override;

    void setWave(uint8_t wave, uint8_t waves);
    void setRound(uint32_t round);

    void rollTo(int total, E_Fall_Type kind);
    void sparkle(E_Fall_Type kind);
    void bounce(E_Fall_Type kind);

private:
    struct DropCounter {
        int total = 0; ///< where its label stands, or is rolling to
        float iconScale = 1;
        engine::ParticleSystem* sparks = nullptr;
        engine::Sprite* icon = nullptr;
        CZRLabelFont* label = nullptr;
    };

    DropCounter& _counter(E_Fall_Type kind) { return m_Drops.at(kind - kFallGold); }

    std::array<DropCounter, 3> m_Drops;
    CZRLabelFont* m_BatchLabel = nullptr;
    CZRLabelFont* m_RoundNumLabel = nullptr;
};
