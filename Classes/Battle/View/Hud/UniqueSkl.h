#pragma once

#include "ZRUpdateLayer.h"

#include <array>

namespace engine {
class ParticleSystem;
class Sprite;
} // namespace engine
class CZRLabelFont;
class Hero;

/// The cut-in before a launch with the unique skill. It only shows: the rules decide when the launch goes on.
class CUniqueSkl : public CZRUpdateLayer {
public:
    static CUniqueSkl* create() { return engine::makeWithInit<CUniqueSkl>(); }
    bool init() override;

    void start(const Hero& hero);
    void end();

private:
    bool onTouchBegan(const engine::Touch&) override { return true; }

    void _playBursts();
    void _playTitles(float flight);
    void _flyIn(const Hero& hero, float flight);

    CZRLabelFont* m_SklNameLabel = nullptr;
    engine::Sprite* m_HeroIcon = nullptr;
    engine::Sprite* m_HeroDisplay = nullptr;
    engine::Sprite* m_UniqueIcon = nullptr;
    engine::Sprite* m_ShieldBreaker = nullptr;
    std::array<engine::ParticleSystem*, 3> m_BurstEft = {};
};
