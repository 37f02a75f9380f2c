#pragma once

#include "Image.h"
#include "Picture.h"
#include "Surface.h"

#include <functional>
#include <memory>

namespace engine {

/// The pixels of a file, of a glyph or of something drawn. Those that can be made again lie on the graphics card only
/// while there is room for them: `TextureMemory` sends them away, and drawing brings them back.
class Texture {
public:
    using MakeImage = std::function<Image()>;

    /// Where the pixels lie, in shares of their surface.
    struct Place {
        const Surface* surface = nullptr;
        Vec2 corner;
        Vec2 extent{1, 1};

        Vec2 operator()(Vec2 share) const { return {corner.x + share.x * extent.x, corner.y + share.y * extent.y}; }
    };

    /// To be drawn into. It has a surface of its own for as long as it lives.
    Texture(int width, int height);
    /// Never to be destroyed. `again` answers the same image whenever that has to come back.
    Texture(const Image& image, Company company, MakeImage again);

    int width() const { return m_Width; }
    int height() const { return m_Height; }
    Picture whole() const { return {this, 0, 0, 1, 1, {m_Width, m_Height}}; }

    /// Says that the texture is wanted now, and brings it back if it has left.
    const Place& use() const
    {
        m_LastUse = s_Now;
        if (!m_Place.surface) [[unlikely]]
            bringBack();
        return m_Place;
    }

    /// Null while the texture is away.
    const Surface* surface() const { return m_Place.surface; }

private:
    friend class TextureMemory;

    void bringBack() const;

    /// Goes on by one with each drawing and with each texture that arrives.
    static inline uint64_t s_Now = 0;

    mutable Place m_Place;
    mutable uint64_t m_LastUse = 0;
    mutable std::unique_ptr<Surface> m_OwnSurface;
    int m_Width;
    int m_Height;
    Company m_Company = Company::Apart;
    MakeImage m_MakeImage;
};

} // namespace engine
