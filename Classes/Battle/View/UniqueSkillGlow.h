#pragma once

#include "Node.h"

#include <vector>

namespace engine {
class ParticleSystem;
} // namespace engine
class Hero;

/// The particles round a hero whose unique skill is armed; none for a hero without one. Its position is their middle.
class UniqueSkillGlow : public engine::Node {
public:
    static UniqueSkillGlow* create(const Hero& hero);

    void start();
    void stop();

private:
    std::vector<engine::ParticleSystem*> m_Particles;
};
