#pragma once

#include "Node.h"
#include "ParticleRecipe.h"

#include <functional>
#include <string>

namespace engine {
class ParticleSystem;
class Sprite;
} // namespace engine

/// Particles and frame animations that play once, now or after a while. One whose parent has ended by then is dropped.
/// A part of `CStateCenter`.
class EffectQueue {
public:
    /// `picture` replaces the one that the file names.
    static engine::ParticleSystem* playParticle(std::string_view file, engine::Node* parent, engine::Vec2 position,
                                                int z = 0, float scale = 1, std::string_view picture = {},
                                                bool autoRemove = true);
    void registerPlayParticle(std::string_view file, engine::Node* parent, engine::Vec2 position, int z, float scale,
                              engine::ParticleFollow follow, float delay);

    /// Shows `count` pictures from "<prefix><first>.png" on, frames of a sheet or files, and removes itself.
    static engine::Sprite* playAnimation(std::string_view prefix, float secondsEach, int count, int first,
                                         engine::Node* parent, engine::Vec2 position, int z = 0, float scale = 1,
                                         uint8_t opacity = 255, bool restore = false);
    void registerPlayAnimation(std::string_view prefix, float secondsEach, int count, int first, engine::Node* parent,
                               engine::Vec2 position, int z, float scale, uint8_t opacity, bool restore, float wait);

protected:
    void advanceEffects(float seconds);

private:
    using Play = std::function<void(engine::Node* parent)>;

    struct WaitingEffect {
        engine::WeakPtr<engine::Node> parent;
        float secondsLeft;
        Play play;
    };

    void playAfter(float seconds, engine::Node* parent, Play play);

    std::vector<WaitingEffect> m_Waiting;
};
