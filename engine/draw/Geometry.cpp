/*
 * Works out where rectangles land: how one fits into another, what two share, where an affine map
 * carries one and how to undo that map.
 */
#include "Geometry.h"

#include <algorithm>

namespace engine {

Rect fitInMiddle(Size area, Size room)
{
    const float scale = std::min(room.width / area.width, room.height / area.height);
    // A side less than 2 short of the room takes it whole: 640 x 960 in 641 x 960 gives scale 1,
    // and the width 640 becomes 641.
    const auto side = [scale](float wanted, float most) {
        const float length = std::round(wanted * scale);
        return most - length < 2 ? most : length;
    };
    const Size size{side(area.width, room.width), side(area.height, room.height)};
    return {{std::floor((room.width - size.width) / 2), std::floor((room.height - size.height) / 2)}, size};
}

Rect Rect::overlap(const Rect& other) const
{
    const Vec2 corner{std::max(left(), other.left()), std::max(bottom(), other.bottom())};
    return {corner,
            {std::max(0.f, std::min(right(), other.right()) - corner.x),
             std::max(0.f, std::min(top(), other.top()) - corner.y)}};
}

Rect Transform::bounds(const Rect& rect) const
{
    // A corner lies farthest out where both terms have the same sign, so their absolute values add
    // up. The middle maps to the middle.
    const Size size{std::abs(a * rect.size.width) + std::abs(c * rect.size.height),
                    std::abs(b * rect.size.width) + std::abs(d * rect.size.height)};
    return {(*this)(rect.middle()) - size.middle(), size};
}

Transform Transform::inverse() const
{
    const float determinant = a * d - b * c;
    if (determinant == 0)
        return {0, 0, 0, 0, 1e9f, 1e9f};
    const float scale = 1 / determinant;
    return {d * scale, -b * scale, -c * scale, a * scale, (c * ty - d * tx) * scale, (b * tx - a * ty) * scale};
}

} // namespace engine
