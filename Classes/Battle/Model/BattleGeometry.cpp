/*
 * Turns angles into lines and answers where bodies meet, face or leave each other. A line is kept
 * as a, b and c, and `isInLineDir` narrows it to a ray or a segment, so that
 * `IsCollisionByCircleAndRect` can treat all three alike. Both overrides rest on `IsLineRir`,
 * which orders points along a line. The functions share no state; their results follow from their
 * arguments alone.
 */
#include "BattleGeometry.h"

namespace {

constexpr float kPi = 3.1415925f;

// Sines and their kin are taken in double precision and rounded, so that all C libraries agree on them.

double radiansOf(float degrees)
{
    return degrees * kPi / 180;
}

float radiansOf(T_Point vector)
{
    return static_cast<float>(std::atan2(double{vector.y}, double{vector.x}));
}

// Strictly less than one: 89.5 counts as 90, but 89 doesn't.
bool isWithinADegree(float angle, float of)
{
    return std::fabs(angle - of) < 1;
}

/// False for what is not a number.
bool isWithin(float value, float centre, float half)
{
    return value >= centre - half && value <= centre + half;
}

void setVertical(T_Line& line, float x)
{
    line.a = 1;
    line.b = 0;
    line.c = -x;
}

void setHorizontal(T_Line& line, float y)
{
    line.a = 0;
    line.b = 1;
    line.c = -y;
}

// Writes y = slope x + n as slope x - y + n = 0. Slope 2 through (1, 5) gives c = 3, and 2 - 5 + 3
// is 0.
void setSloped(T_Line& line, float slope, T_Point through)
{
    line.a = slope;
    line.b = -1;
    line.c = through.y - through.x * slope;
}

/// A number that grows or falls steadily as `p` goes along the line through `from` and `to`.
float placeAlong(T_Point from, T_Point to, T_Point p)
{
    if (from.x == to.x)
        return p.y;
    if (from.y == to.y)
        return p.x;
    // For a sloped line the measure is the height at which the perpendicular through `p` crosses
    // the y axis. From (0, 0) to (2, 2) it runs from 0 to 4, and (1, 1) gets 2.
    const float normalSlope = -1 / ((from.y - to.y) / (from.x - to.x));
    return p.y - normalSlope * p.x;
}

} // namespace

T_Line::T_Line(float degrees, T_Point through)
{
    // Folding comes first, so that 270 is recognised as -90. Near the vertical the tangent grows
    // without bound, which the snap to an axis avoids.
    const float angle = GetStandFormatAngle(degrees);
    if (isWithinADegree(angle, 90) || isWithinADegree(angle, -90))
        setVertical(*this, through.x);
    else if (isWithinADegree(angle, 0) || isWithinADegree(angle, -180) || isWithinADegree(angle, 180))
        setHorizontal(*this, through.y);
    else
        setSloped(*this, static_cast<float>(std::tan(radiansOf(angle))), through);
}

T_Ray::T_Ray(float degrees, T_Point from)
    : T_Line(degrees, from), origin(from), direction(GetAngleVector(GetStandFormatAngle(degrees)))
{
}

bool T_Ray::isInLineDir(T_Point p) const
{
    // `origin + direction` merely marks the way ahead. Without `between` there is no far end, and
    // the origin itself counts.
    return IsLineRir(origin, origin + direction, p, false);
}

T_LineSeg::T_LineSeg(T_Point from, T_Point to) : start(from), end(to)
{
    const T_Point way = to - from;
    // Only exact zeros make an axis here, unlike with angles. A segment without length becomes
    // horizontal, but its `isInLineDir` is false for every point.
    if (way.y == 0)
        setHorizontal(*this, from.y);
    else if (way.x == 0)
        setVertical(*this, from.x);
    else
        setSloped(*this, way.y / way.x, from);
}

bool T_LineSeg::isInLineDir(T_Point p) const
{
    // With `between` the start itself doesn't count, while the end does.
    return IsLineRir(start, end, p, true);
}

// 190 becomes -170 and 180 becomes -180. As only one turn is taken off, 540 comes out as 180.
float GetStandFormatAngle(float degrees)
{
    if (degrees >= 180)
        degrees -= 360;
    if (degrees < -180)
        degrees += 360;
    return degrees;
}

float GetVectorAngle(T_Point vector)
{
    return radiansOf(vector) * 180 / kPi;
}

T_Point GetAngleVector(float degrees)
{
    const double radians = radiansOf(degrees);
    return {static_cast<float>(std::cos(radians)), static_cast<float>(std::sin(radians))};
}

T_Point GetUnitVector(T_Point vector)
{
    const float length = GetDistance({}, vector);
    return length > 0 ? T_Point{vector.x / length, vector.y / length} : T_Point{};
}

bool IsLineRir(T_Point from, T_Point to, T_Point p, bool between)
{
    if (from == to)
        return false;
    if (p == from)
        return !between;
    if (p == to)
        return true;

    // The measure may rise or fall towards `to`, hence the two mirrored comparisons. From (0, 0)
    // to (2, 2), the point (3, 3) gets 6, beyond the 4 of `to`, so it passes only without
    // `between`.
    const float atFrom = placeAlong(from, to, from);
    const float atTo = placeAlong(from, to, to);
    const float atP = placeAlong(from, to, p);
    if (atFrom < atTo)
        return atFrom < atP && (!between || atP < atTo);
    return atFrom > atTo && atFrom > atP && (!between || atP > atTo);
}

float GetPointToLineDistance(T_Point p, const T_Line& line)
{
    const double offset = std::fabs(line.a * p.x + line.b * p.y + line.c);
    return static_cast<float>(offset / std::sqrt(line.a * line.a + line.b * line.b));
}

// A default line has a, b and c at 0, so its distance is 0 / 0, not a number, and the comparison
// fails: nothing collides with it.
bool IsCollisionByCircleAndRect(T_Point p, float radius, const T_Line& line, float halfWidth)
{
    return GetPointToLineDistance(p, line) <= radius + halfWidth && line.isInLineDir(p);
}

T_Point GetCollisionPositionTar(T_Point toward, T_Point from, float distance)
{
    const T_Point way = toward - from;
    const float length = GetDistance(from, toward);
    if (length == 0)
        return from;
    // From (0, 0) toward (30, 40), a distance of 10 gives (6, 8). A distance longer than the way
    // goes past `toward`.
    return {from.x + way.x * distance / length, from.y + way.y * distance / length};
}

uint8_t GetSurfacePointAtPoint(T_Point p, T_Point q, float reach, uint32_t seed)
{
    enum : uint8_t { kBottom = 1, kTop, kRight, kLeft };
    if (p == q)
        return seed % 4 + 1;

    // The angle runs from `p` to `q`. The exact diagonals belong to top and bottom, and what no
    // test catches lies to the left.
    const bool opposite = reach > GetDistance(p, q);
    const float angle = GetVectorAngle(q - p);
    if (angle > -45 && angle < 45)
        return opposite ? kLeft : kRight;
    if (angle >= 45 && angle <= 135)
        return opposite ? kBottom : kTop;
    if (angle >= -135 && angle <= -45)
        return opposite ? kTop : kBottom;
    return opposite ? kRight : kLeft;
}

// Even shots go to the plus side and odd ones to the minus side. Corners repeat every five shots,
// the first staying in place: shot 6 with offset 10 moves by (-10, 10). A negative shot would
// index before the table, so it keeps the position.
T_Point GetSendPositionByOffset(T_Point position, ShotOffset kind, int shot, float offset)
{
    const float alternating = shot % 2 == 0 ? offset : -offset;
    if (kind == ShotOffset::UpDown)
        return position + T_Point{0, alternating};
    if (kind == ShotOffset::RightLeft)
        return position + T_Point{alternating, 0};

    constexpr T_Point kCorners[] = {{0, 0}, {-1, 1}, {1, 1}, {-1, -1}, {1, -1}};
    return shot < 0 ? position : position + kCorners[shot % 5] * offset;
}

T_Point GetCollisionPosByRayAndRect(T_Point centre, float half, const T_Ray& ray)
{
    const float nearX = ray.direction.x > 0 ? centre.x - half : centre.x + half;
    const float nearY = ray.direction.y > 0 ? centre.y - half : centre.y + half;
    if (ray.direction.x == 0)
        return {ray.origin.x, nearY};
    if (ray.direction.y == 0)
        return {nearX, ray.origin.y};

    // The vertical edge is tried first, then the horizontal one. For a square at (100, 100) with
    // half 10, a ray at 45 degrees from (0, 5) meets x = 90 at about y = 95. If the line has been
    // snapped to vertical, `yAt` isn't finite, `isWithin` fails and the horizontal edge decides.
    const float y = ray.yAt(nearX);
    if (!isWithin(ray.origin.x, centre.x, half) && isWithin(y, centre.y, half))
        return {nearX, y};
    const float x = ray.xAt(nearY);
    return isWithin(x, centre.x, half) ? T_Point{x, nearY} : T_Point{};
}

// Uses the far edges, those that `direction` points to. From (320, 480) along (1, 1), in a
// rectangle centred there with halves 320 and 480, the path leaves at about (640, 800).
T_Point GetPosWhenItOutRect(T_Point p, T_Point direction, T_Point centre, float halfWidth, float halfHeight)
{
    const float farX = direction.x > 0 ? centre.x + halfWidth : centre.x - halfWidth;
    const float farY = direction.y > 0 ? centre.y + halfHeight : centre.y - halfHeight;
    if (direction.x == 0)
        return {p.x, farY};
    if (direction.y == 0)
        return {farX, p.y};

    const T_Line path(GetVectorAngle(direction), p);
    const float y = path.yAt(farX);
    if (isWithin(y, centre.y, halfHeight))
        return {farX, y};
    const float x = path.xAt(farY);
    return isWithin(x, centre.x, halfWidth) ? T_Point{x, farY} : T_Point{};
}
