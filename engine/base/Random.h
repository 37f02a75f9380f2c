#pragma once

#include <cstdint>

namespace engine {

/// The 48-bit generator: the same numbers as `srand48` and `lrand48` give.
class Random {
public:
    explicit Random(uint32_t seed = 0) { this->seed(seed); }

    /// The one that the game draws from. Effects have their own, so that their looks never change the game's luck.
    static Random& shared();

    void seed(uint32_t seed) { m_State = uint64_t{seed} << 16 | 0x330E; }

    /// 0 to 2^31 - 1.
    int32_t next()
    {
        m_State = (m_State * 0x5DEECE66D + 0xB) & 0xFFFF'FFFF'FFFF;
        return static_cast<int32_t>(m_State >> 17);
    }

    /// 0 to count - 1; 0 when there is nothing to choose from.
    int below(int count) { return count > 0 ? next() % count : 0; }
    /// From 0 up to, but never reaching, 1.
    float unit() { return static_cast<float>(next() >> 7) / (1 << 24); }
    float between(float low, float high) { return low + (high - low) * unit(); }

private:
    uint64_t m_State;
};

inline Random& Random::shared()
{
    static Random random;
    return random;
}

} // namespace engine
