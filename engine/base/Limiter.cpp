#include "Limiter.h"

#include <cmath>

namespace engine {

namespace {

/// In stereo, two thirds of the way back take a tenth of a second.
constexpr float kRecoveryPerSample = 1.f / 8820;

} // namespace

void Limiter::apply(std::span<float> samples)
{
    for (float& sample : samples) {
        m_Gain += (kHeadroom - m_Gain) * kRecoveryPerSample;
        if (std::abs(sample) * m_Gain > kCeiling)
            m_Gain = kCeiling / std::abs(sample);
        sample *= m_Gain;
    }
}

} // namespace engine
