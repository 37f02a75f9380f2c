#pragma once

// The geometry of the field: points of the 640 x 960 screen, y upwards, angles in degrees counter-clockwise.
// Every rounding here decides hits, so a change of the arithmetic changes how recorded fights come out.

#include <cmath>
#include <cstdint>

/// A point or a vector.
struct T_Point {
    float x = 0;
    float y = 0;

    bool operator==(const T_Point&) const = default;
    T_Point operator+(T_Point other) const { return {x + other.x, y + other.y}; }
    T_Point operator-(T_Point other) const { return {x - other.x, y - other.y}; }
    T_Point operator*(float factor) const { return {x * factor, y * factor}; }
};

/// The endless line a x + b y + c = 0.
class T_Line {
public:
    T_Line() = default;
    /// Within a degree of an axis the line is that axis.
    T_Line(float degrees, T_Point through);
    virtual ~T_Line() = default;

    /// Whether `p` lies beside the part of the line that counts.
    virtual bool isInLineDir(T_Point /*p*/) const { return true; }

    /// Not finite if the line never gets there.
    float xAt(float y) const { return (-b * y - c) / a; }
    float yAt(float x) const { return (-a * x - c) / b; }

    float a = 0;
    float b = 0;
    float c = 0;
};

class T_Ray : public T_Line {
public:
    T_Ray() = default;
    T_Ray(float degrees, T_Point from);

    bool isInLineDir(T_Point p) const override;

    T_Point origin;
    T_Point direction; ///< of length 1; the true one, also where the line has become an axis
};

class T_LineSeg : public T_Line {
public:
    T_LineSeg(T_Point from, T_Point to);

    bool isInLineDir(T_Point p) const override;

    T_Point start;
    T_Point end;
};

/// Cuts off the fraction. What an `int` can't hold becomes the nearest that it can, and not-a-number becomes 0.
inline int TruncateToInt(float value)
{
    constexpr float kBeyondInt = 2147483648.f;
    if (std::fabs(value) < kBeyondInt)
        return static_cast<int>(value);
    return value > 0 ? INT32_MAX : value < 0 ? -INT32_MAX : 0;
}

/// The whole number as which a coordinate or an aim is kept.
inline float FormatFloat(float value)
{
    return static_cast<float>(TruncateToInt(value + 0.005f));
}

inline float GetDistance(T_Point from, T_Point to)
{
    const T_Point way = to - from;
    return std::sqrt(way.x * way.x + way.y * way.y);
}

/// Folds an angle into [-180, 180), by one turn at most.
float GetStandFormatAngle(float degrees);
/// The angle of a vector in degrees, from -180 to 180.
float GetVectorAngle(T_Point vector);
/// The vector of length 1 at that angle.
T_Point GetAngleVector(float degrees);
/// The zero vector stays as it is.
T_Point GetUnitVector(T_Point vector);

/// Whether `p` lies beyond `from` on the side of `to`, and with `between` also short of `to`.
bool IsLineRir(T_Point from, T_Point to, T_Point p, bool between);
float GetPointToLineDistance(T_Point p, const T_Line& line);

// Sizes are half widths and radii. Touching counts as overlapping.

inline bool IsRectCollision(T_Point p1, float w1, float h1, T_Point p2, float w2, float h2)
{
    return !(p2.x - w2 > p1.x + w1 || p1.x - w1 > p2.x + w2 || p2.y - h2 > p1.y + h1 || p1.y - h1 > p2.y + h2);
}

inline bool IsPointInRect(T_Point centre, float half, T_Point p)
{
    return IsRectCollision(centre, half, half, p, 0, 0);
}

/// Whether a body at `p` reaches a line, ray or segment that has a width.
bool IsCollisionByCircleAndRect(T_Point p, float radius, const T_Line& line, float halfWidth);

/// The point at `distance` from `from` on the way to `toward`; `from` if the two are the same.
T_Point GetCollisionPositionTar(T_Point toward, T_Point from, float distance);
/// The side of `p` that faces `q`: 1 bottom, 2 top, 3 right, 4 left; the opposite one if `q` is nearer than `reach`.
/// Where the points are the same, `seed` chooses.
uint8_t GetSurfacePointAtPoint(T_Point p, T_Point q, float reach, uint32_t seed);

/// How the shots of one skill are set apart.
enum class ShotOffset { UpDown, RightLeft, Corners };
T_Point GetSendPositionByOffset(T_Point position, ShotOffset kind, int shot, float offset);

/// Where the ray's line enters a square; (0, 0) if it misses.
T_Point GetCollisionPosByRayAndRect(T_Point centre, float half, const T_Ray& ray);
/// Where a body that moves from `p` along `direction` leaves a rectangle; (0, 0) if its line misses it.
T_Point GetPosWhenItOutRect(T_Point p, T_Point direction, T_Point centre, float halfWidth, float halfHeight);
