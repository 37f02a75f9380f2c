#pragma once

#include "Color.h"
#include "Geometry.h"
#include "Picture.h"

#include <array>
#include <functional>
#include <vector>

struct SDL_Renderer;

namespace engine {

enum class Blend : uint8_t {
    Normal, ///< one, 1 - source alpha
    Add,    ///< one, one; shares its batch with Normal
    Erase,  ///< zero, 1 - source alpha: what is opaque cuts a hole
};

/// Collects what the nodes draw and hands it to the graphics card in one call for all neighbours that share texture,
/// blending and clip. Its coordinates are those of the scene: design points, y up.
class Renderer {
public:
    struct Corner {
        Vec2 position;
        Vec2 texturePoint; ///< as shares of the texture, like the edges of a `Picture`
        Rgba color;
    };
    using Warp = std::function<Vec2(Vec2)>;

    explicit Renderer(SDL_Renderer* device);

    /// Starts a picture of `area` points that fills `target`, or the window when that is null.
    void begin(Texture* target, Size area, Rgba background);
    void end();

    /// Stretches `picture` over `area`, which `transform` takes into the scene.
    void draw(const Picture& picture, const Transform& transform, const Rect& area, Rgba color,
              Blend blend = Blend::Normal);
    /// Any four corners, in their order round the shape.
    void draw(const Texture& texture, const std::array<Corner, 4>& corners, Blend blend = Blend::Normal);

    /// Until the matching `popClip`, only what lies inside `area` and the clips before it is drawn.
    void pushClip(const Rect& area);
    void popClip();
    /// The part of the scene in which drawing shows at the moment.
    const Rect& visibleArea() const { return m_Clips.back(); }

    /// Bends all that is drawn from now on; an empty one ends that. Answers the one before.
    Warp setWarp(Warp warp);

    /// Of the last picture.
    int drawCalls() const { return m_DrawCalls; }

private:
    struct Vertex {
        Vec2 position;
        Rgba color;
        Vec2 texturePoint;
    };

    Vertex* addQuad(const Texture& texture, Blend blend);
    Vec2 toPixels(Vec2 point) const { return {point.x * m_Scale.x, m_Pixels.height - point.y * m_Scale.y}; }
    void drawWarped(const Picture& picture, const Transform& transform, const Rect& area, Rgba color, Blend blend);
    void applyClip();
    void flush();

    SDL_Renderer* m_Device;
    Size m_Pixels;
    Vec2 m_Scale;
    std::vector<Rect> m_Clips;
    bool m_AllClipped = false;
    Warp m_Warp;

    std::vector<Vertex> m_Vertices;
    std::vector<uint16_t> m_Indices;
    size_t m_Quads = 0;
    const Texture* m_Texture = nullptr;
    bool m_Erasing = false;
    int m_DrawCalls = 0;
};

} // namespace engine
