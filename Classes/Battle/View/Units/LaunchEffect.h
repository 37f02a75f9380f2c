#pragma once

#include "ParticleSystem.h"

#include <array>

namespace engine {
class Sprite;
} // namespace engine

/// The flash round a hero that is sent off, the sparks that it leaves at its start, and those that trail it.
/// The flash goes along with this node's parent; the sparks lie on the field.
class LaunchEffect : public engine::Node {
public:
    static LaunchEffect* create(engine::Node& field);

    /// Turns the flash to where the hero is heading.
    void aim(engine::Vec2 direction);
    void start(engine::Vec2 position, engine::Vec2 direction);
    void moveTrail(engine::Vec2 position);
    void stopTrail();

private:
    void _flash();
    void _stopBlast();

    engine::Sprite* m_Head = nullptr;
    engine::Sprite* m_Mid = nullptr;
    engine::Sprite* m_Tail = nullptr;
    std::array<engine::RefPtr<engine::ParticleSystem>, 2> m_Blast;
    std::array<engine::RefPtr<engine::ParticleSystem>, 2> m_Trail;
};
