#pragma once

#include "Renderer.h"

#include <string_view>

namespace engine {

/// Whether particles stay where the emitter was at their birth or move along with it.
enum class ParticleFollow { Free, Attached };

/// What a particle file says:
///
///     <particles picture="spark.png" blend="normal" follow="free" count="40" duration="0.12" life="0.6"
///         lifeVar="0.2" x="0" y="0" xVar="10" yVar="10" angle="90" angleVar="180" speed="220" speedVar="60"
///         gravityX="0" gravityY="-200" size="34" sizeVar="8" endSize="4" endSizeVar="0" spin="0" spinVar="90"
///         color="#ffd45cff" endColor="#ff6a4500"/>
///
/// `picture` lies in "Particle/"; `blend` is normal or add, `follow` free or attached.
struct ParticleRecipe {
    /// A value that is drawn anew for every particle, at most `variance` away from `mean`.
    struct Varied {
        float mean = 0;
        float variance = 0;
    };

    static constexpr int kMostParticles = 5000;

    /// Read once. What is missing or damaged gives one log line and a recipe for no particles.
    static ParticleRecipe load(std::string_view fileName);

    bool isEndless() const { return duration < 0; }
    /// All particles of a burst are born within its duration.
    bool isBurst() const { return !isEndless() && duration <= 0.12f; }

    Picture picture;
    Blend blend = Blend::Normal;
    ParticleFollow follow = ParticleFollow::Free;
    int count = 0;      ///< the most that live at once
    float duration = 0; ///< seconds of births; -1 for ever
    Varied life;
    Varied x, y;
    Varied angle; ///< degrees counter-clockwise, 0 to the right
    Varied speed;
    Vec2 gravity;
    Varied size, endSize;
    Varied spin; ///< degrees a second, clockwise
    Rgba color, endColor;
};

} // namespace engine
