#pragma once

#include <span>

namespace engine {

/// Keeps a mix below full scale. All of it is played a little lower; where that isn't enough, it turns down at once
/// and comes back slowly, which the ear takes far better than cut-off peaks.
class Limiter {
public:
    static constexpr float kHeadroom = 0.7f;
    static constexpr float kCeiling = 0.9f;

    /// Goes on where the last call ended. Full scale is 1.
    void apply(std::span<float> samples);

private:
    float m_Gain = kHeadroom;
};

} // namespace engine
