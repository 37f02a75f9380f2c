#pragma once

#include <cstdint>

namespace engine {

/// A tint: it multiplies what is drawn, so white changes nothing.
struct Color {
    uint8_t r = 255, g = 255, b = 255;

    constexpr bool operator==(const Color&) const = default;
};

constexpr Color kWhite{255, 255, 255};
constexpr Color kBlack{0, 0, 0};
constexpr Color kGrey{166, 166, 166};
constexpr Color kRed{255, 0, 0};
constexpr Color kGreen{0, 255, 0};
constexpr Color kBlue{0, 0, 255};
constexpr Color kYellow{255, 255, 0};

/// The product of two shares of 255.
constexpr uint8_t multiplyShares(unsigned first, unsigned second)
{
    const unsigned product = first * second + 128;
    return static_cast<uint8_t>((product + (product >> 8)) >> 8);
}

/// A colour with its opacity, not multiplied by it.
struct Rgba {
    uint8_t r = 255, g = 255, b = 255, a = 255;

    constexpr bool operator==(const Rgba&) const = default;
    constexpr Rgba operator*(Rgba other) const
    {
        return {multiplyShares(r, other.r), multiplyShares(g, other.g), multiplyShares(b, other.b),
                multiplyShares(a, other.a)};
    }
    constexpr Rgba premultiplied() const
    {
        return a == 255 ? *this : Rgba{multiplyShares(r, a), multiplyShares(g, a), multiplyShares(b, a), a};
    }
};

constexpr Rgba withOpacity(Color color, uint8_t opacity)
{
    return {color.r, color.g, color.b, opacity};
}

} // namespace engine
