#pragma once

#include "Node.h"
#include "Picture.h"

namespace engine {

/// A fading ribbon along the positions that the node is given. Each piece keeps the colour that the node had when it
/// was laid.
class MotionStreak : public Node {
public:
    /// A new piece is laid when the node has moved `minSegment` points.
    static MotionStreak* create(float fadeSeconds, float minSegment, float width, Color color,
                                std::string_view pictureName);

    void setPosition(Vec2 position) override;
    /// The ribbon lies in the parent's space, so the node's own turn and scale don't reach it.
    void visit(Renderer& renderer, const Transform& parentToWorld, Rgba inherited) override;

    int pointCount() const { return static_cast<int>(m_Points.size()); }

private:
    struct Point {
        Vec2 place;
        Color color;
        float age = 0;
    };

    void fade(float seconds);
    void drawRibbon(Renderer& renderer, const Transform& parentToWorld, Rgba tint) const;

    Picture m_Picture;
    float m_FadeSeconds = 0;
    float m_MinSegment = 0;
    float m_Width = 0;
    std::vector<Point> m_Points; ///< the oldest first
};

} // namespace engine
