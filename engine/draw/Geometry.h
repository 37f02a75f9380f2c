#pragma once

#include <cmath>
#include <cstdint>

namespace engine {

/// A point or a way, in design points; y is up.
struct Vec2 {
    float x = 0;
    float y = 0;

    constexpr Vec2() = default;
    /// Layouts mix whole numbers and fractions freely.
    template <class X, class Y>
    constexpr Vec2(X x, Y y) : x(static_cast<float>(x)), y(static_cast<float>(y))
    {
    }

    constexpr Vec2 operator+(Vec2 other) const { return {x + other.x, y + other.y}; }
    constexpr Vec2 operator-(Vec2 other) const { return {x - other.x, y - other.y}; }
    constexpr Vec2 operator-() const { return {-x, -y}; }
    constexpr Vec2 operator*(float factor) const { return {x * factor, y * factor}; }
    constexpr Vec2 operator/(float divisor) const { return {x / divisor, y / divisor}; }
    constexpr Vec2& operator+=(Vec2 other) { return *this = *this + other; }
    constexpr Vec2& operator-=(Vec2 other) { return *this = *this - other; }
    constexpr bool operator==(const Vec2&) const = default;

    float length() const { return std::hypot(x, y); }
    float distanceTo(Vec2 other) const { return (other - *this).length(); }
};

struct Size {
    float width = 0;
    float height = 0;

    constexpr Size() = default;
    template <class Width, class Height>
    constexpr Size(Width width, Height height) : width(static_cast<float>(width)), height(static_cast<float>(height))
    {
    }

    constexpr Size operator*(float factor) const { return {width * factor, height * factor}; }
    constexpr bool operator==(const Size&) const = default;
    constexpr Vec2 middle() const { return {width / 2, height / 2}; }
};

struct Rect {
    Vec2 origin; ///< the corner with the smallest coordinates
    Size size;

    constexpr float left() const { return origin.x; }
    constexpr float right() const { return origin.x + size.width; }
    constexpr float bottom() const { return origin.y; }
    constexpr float top() const { return origin.y + size.height; }
    constexpr Vec2 middle() const { return origin + size.middle(); }
    constexpr bool operator==(const Rect&) const = default;

    /// The edges count as inside.
    constexpr bool contains(Vec2 point) const
    {
        return point.x >= left() && point.x <= right() && point.y >= bottom() && point.y <= top();
    }
    /// What both cover; without width or height when they lie apart.
    Rect overlap(const Rect& other) const;
};

/// The largest rectangle of the proportions of `area` in the middle of `room`. A rounding error leaves no gap.
Rect fitInMiddle(Size area, Size room);

/// An affine map: x' = a x + c y + tx, y' = b x + d y + ty.
struct Transform {
    float a = 1, b = 0, c = 0, d = 1, tx = 0, ty = 0;

    /// Scales, then turns clockwise, then moves.
    static Transform placing(Vec2 position, float degrees = 0, Vec2 scale = {1, 1});
    /// Likewise, with the `directionOf` the angle.
    static constexpr Transform placing(Vec2 position, Vec2 direction, Vec2 scale)
    {
        return {direction.x * scale.x,
                -direction.y * scale.x,
                direction.y * scale.y,
                direction.x * scale.y,
                position.x,
                position.y};
    }

    constexpr Vec2 operator()(Vec2 point) const { return turn(point) + Vec2{tx, ty}; }
    /// Maps a way, which knows no place.
    constexpr Vec2 turn(Vec2 way) const { return {a * way.x + c * way.y, b * way.x + d * way.y}; }
    /// The smallest upright rectangle round the mapped one.
    Rect bounds(const Rect& rect) const;

    /// `inner` first, then this.
    constexpr Transform operator*(const Transform& inner) const
    {
        const Vec2 shift = (*this)({inner.tx, inner.ty});
        return {a * inner.a + c * inner.b,
                b * inner.a + d * inner.b,
                a * inner.c + c * inner.d,
                b * inner.c + d * inner.d,
                shift.x,
                shift.y};
    }
    /// What is squeezed to nothing has no way back: every point then lands far outside of everything.
    Transform inverse() const;
};

constexpr float kPi = 3.14159265f;

constexpr float toRadians(float degrees)
{
    return degrees * (kPi / 180);
}

/// Cosine and sine of an angle, right to 1 in 2 million and exact at right angles. Every turning node and particle
/// needs them in every frame, and this takes a third of the C library's time.
inline Vec2 directionOf(float degrees)
{
    if (!(std::abs(degrees) < 1e6f))
        degrees = std::isfinite(degrees) ? std::fmod(degrees, 360.f) : 0;

    // The nearest right angle, and the first terms of both series for what is left.
    const int quarters = static_cast<int>(degrees * (1.f / 90) + std::copysign(0.5f, degrees));
    const float x = toRadians(degrees - static_cast<float>(quarters * 90));
    const float square = x * x;
    const float sine = x + x * square * (-1.f / 6 + square * (1.f / 120 - square * (1.f / 5040)));
    const float cosine = 1 + square * (-0.5f + square * (1.f / 24 + square * (-1.f / 720 + square * (1.f / 40320))));

    static constexpr Vec2 kRightAngles[] = {{1, 0}, {0, 1}, {-1, 0}, {0, -1}};
    const Vec2 base = kRightAngles[quarters & 3];
    return {base.x * cosine - base.y * sine, base.y * cosine + base.x * sine};
}

inline Transform Transform::placing(Vec2 position, float degrees, Vec2 scale)
{
    return placing(position, degrees == 0 ? Vec2{1, 0} : directionOf(degrees), scale);
}

/// The value that lies `share` of the way from `from` to `to`.
template <class T>
constexpr T mix(T from, T to, float share)
{
    return share == 1 ? to : from + (to - from) * share;
}

} // namespace engine
