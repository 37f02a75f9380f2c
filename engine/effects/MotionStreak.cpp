/*
 * Lays points where the node is put and draws a ribbon through them that fades with their age.
 * `setPosition` adds points and schedules `fade`, which ages and removes them and stops itself
 * once none are left. `visit` draws the ribbon from two points on.
 */
#include "MotionStreak.h"

#include "Renderer.h"

#include <algorithm>

namespace engine {

MotionStreak* MotionStreak::create(float fadeSeconds, float minSegment, float width, Color color,
                                   std::string_view pictureName)
{
    auto* streak = make<MotionStreak>();
    streak->m_Picture = pictureOrStandIn(pictureName);
    // Keeps the division by `m_FadeSeconds` in `drawRibbon` away from zero.
    streak->m_FadeSeconds = std::max(fadeSeconds, 0.001f);
    streak->m_MinSegment = minSegment;
    streak->m_Width = width;
    streak->setColor(color);
    return streak;
}

void MotionStreak::setPosition(Vec2 position)
{
    Node::setPosition(position);
    // Measured from the last point laid, not from the last position, so many small steps add up to
    // a new piece.
    if (!m_Points.empty() && m_Points.back().place.distanceTo(position) < m_MinSegment)
        return;

    m_Points.push_back({position, color()});
    if (!isScheduled(&MotionStreak::fade))
        schedule(&MotionStreak::fade, 0);
}

void MotionStreak::fade(float seconds)
{
    for (Point& point : m_Points)
        point.age += seconds;
    std::erase_if(m_Points, [&](const Point& point) { return point.age >= m_FadeSeconds; });
    if (m_Points.empty())
        unschedule(&MotionStreak::fade);
}

void MotionStreak::visit(Renderer& renderer, const Transform& parentToWorld, Rgba inherited)
{
    // The node's colour is left out here, because the points carry their own.
    if (isVisible() && m_Points.size() > 1)
        drawRibbon(renderer, parentToWorld, inherited * withOpacity(kWhite, opacity()));
    Node::visit(renderer, parentToWorld, inherited);
}

/// The picture lies across the ribbon and is stretched along it. Neighbouring pieces share an edge, so that bends
/// show neither gaps nor overlaps.
void MotionStreak::drawRibbon(Renderer& renderer, const Transform& parentToWorld, Rgba tint) const
{
    const size_t last = m_Points.size() - 1;
    const auto edgeAt = [&](size_t index) {
        const Point& point = m_Points[index];
        // From the neighbour before to the one after; at either end the point itself stands in for
        // the one that is missing.
        const Vec2 way = m_Points[std::min(index + 1, last)].place - m_Points[index ? index - 1 : 0].place;
        // A quarter turn of `way`, brought to half the width: (10, 0) with width 8 gives (0, 4).
        // The lower bound covers neighbours that coincide.
        const Vec2 side = Vec2{-way.y, way.x} * (m_Width / 2 / std::max(way.length(), 0.001f));
        const float along = mix(m_Picture.top, m_Picture.bottom, static_cast<float>(index) / static_cast<float>(last));
        const Rgba color = tint * withOpacity(point.color, static_cast<uint8_t>(255 * (1 - point.age / m_FadeSeconds)));
        return std::pair{Renderer::Corner{parentToWorld(point.place + side), {m_Picture.left, along}, color},
                         Renderer::Corner{parentToWorld(point.place - side), {m_Picture.right, along}, color}};
    };

    auto start = edgeAt(0);
    for (size_t index = 1; index <= last; ++index) {
        const auto end = edgeAt(index);
        // The end edge is swapped so that the corners run round the piece instead of crossing.
        renderer.draw(*m_Picture.texture, {start.first, start.second, end.second, end.first});
        start = end;
    }
}

} // namespace engine
