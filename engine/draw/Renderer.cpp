/*
 * Collects quads given in design points, turns them into vertices in pixels and sends them to SDL
 * in batches. Drawing belongs between `begin`, which sets the target, the scale and the first
 * clip, and `end`. The `draw` methods write through `addQuad`, which calls `flush` when the
 * surface changes, erasing starts or stops, or the array is full; a change of clip flushes too.
 * `m_Clips` is a stack with the whole area at the bottom, and each pushed clip lies within the one
 * below.
 */
#include "Renderer.h"

#include "Display.h"
#include "TextureMemory.h"

#include <SDL.h>

#include <algorithm>

namespace engine {

namespace {

constexpr size_t kQuadsPerCall = 16384; // all that 16-bit indices can name
constexpr float kWarpedPieceLength = 16;

/// All textures are premultiplied, so a colour that claims no opacity adds its light and covers nothing.
Rgba vertexColor(Rgba color, Blend blend)
{
    // Multiplying by full alpha would change nothing.
    if (color.a == 255 && blend != Blend::Add)
        return color;
    Rgba result = color.premultiplied();
    if (blend == Blend::Add)
        result.a = 0;
    return result;
}

SDL_BlendMode blendMode(bool erasing)
{
    // The target keeps 1 - alpha of itself and the source is added. With alpha 0 that is pure
    // adding, so `Blend::Add` needs no mode of its own and can share a batch. Erasing adds
    // nothing: an alpha of a quarter leaves three quarters.
    const SDL_BlendFactor source = erasing ? SDL_BLENDFACTOR_ZERO : SDL_BLENDFACTOR_ONE;
    return SDL_ComposeCustomBlendMode(source, SDL_BLENDFACTOR_ONE_MINUS_SRC_ALPHA, SDL_BLENDOPERATION_ADD, source,
                                      SDL_BLENDFACTOR_ONE_MINUS_SRC_ALPHA, SDL_BLENDOPERATION_ADD);
}

int piecesAlong(float length)
{
    // A length of 100 gives 7 pieces, and nothing gives 1, so the shares in `drawWarped` never
    // divide by zero. The upper bound limits a picture to 32 x 32 quads.
    return static_cast<int>(std::clamp(std::ceil(length / kWarpedPieceLength), 1.f, 32.f));
}

} // namespace

Renderer::Renderer(SDL_Renderer* device) : m_Device(device), m_Vertices(4 * kQuadsPerCall)
{
    // Two triangles per quad that share the diagonal from corner 0 to corner 2; the second quad
    // gets 4, 5, 6, 4, 6, 7. The indices stay the same for all batches.
    m_Indices.reserve(6 * kQuadsPerCall);
    for (size_t quad = 0; quad < kQuadsPerCall; ++quad)
        for (const size_t corner : {0, 1, 2, 0, 2, 3})
            m_Indices.push_back(static_cast<uint16_t>(4 * quad + corner));
}

void Renderer::begin(Texture* target, Size area, Rgba background)
{
    SDL_SetRenderTarget(m_Device, target ? target->surface()->handle() : nullptr);
    const Size whole = target ? Size{target->width(), target->height()} : Display::current()->pixelSize();
    // The window keeps the proportions of `area`, which a texture, filled whole, need not. 320 x
    // 480 in 640 x 1136 pixels gives a view of 640 x 960 that starts at 88, and a scale of 2.
    // Neither side of `area` may be zero.
    const Rect view = target ? Rect{{}, whole} : fitInMiddle(area, whole);
    const SDL_Rect pixels{static_cast<int>(view.left()), static_cast<int>(view.bottom()),
                          static_cast<int>(view.size.width), static_cast<int>(view.size.height)};
    SDL_RenderSetViewport(m_Device, &pixels);
    m_Pixels = view.size;
    m_Scale = {m_Pixels.width / area.width, m_Pixels.height / area.height};
    m_Clips.assign(1, {{}, area});
    m_DrawCalls = 0;
    // The function holds `this`, so the renderer must stay in its place while it may be called.
    TextureMemory::instance().beginDrawing([this] { flush(); });

    const Rgba clear = background.premultiplied();
    SDL_SetRenderDrawColor(m_Device, clear.r, clear.g, clear.b, clear.a);
    // SDL clears the whole target whatever the viewport, so the bars beside the view get the
    // background too.
    SDL_RenderClear(m_Device);
}

void Renderer::end()
{
    // Comes before the texture is forgotten, because `flush` takes the surface from it.
    flush();
    m_Texture = nullptr;
    TextureMemory::instance().endDrawing();
}

void Renderer::draw(const Picture& picture, const Transform& transform, const Rect& area, Rgba color, Blend blend)
{
    if (!picture || color.a == 0)
        return;
    // Comes before the test for visibility, which knows just the place without the warp.
    if (m_Warp)
        return drawWarped(picture, transform, area, color, blend);

    const Vec2 corner = transform(area.origin);
    const Vec2 across{transform.a * area.size.width, transform.b * area.size.width};
    const Vec2 up{transform.c * area.size.height, transform.d * area.size.height};

    // Twice the distance between the middles against the sum of the sizes; a position that is no number fails too.
    const Rect& visible = m_Clips.back();
    // With a clip from 0 to 320, an upright quad 20 wide at x 330 gives 340 + 20 = 360, not below
    // 320 + 20, and is left out. At 310 it gives 320 and is drawn.
    const Vec2 apart = (corner - visible.middle()) * 2 + across + up;
    if (!(std::abs(apart.x) < visible.size.width + std::abs(across.x) + std::abs(up.x) &&
          std::abs(apart.y) < visible.size.height + std::abs(across.y) + std::abs(up.y)))
        return;

    // All is read before the first vertex is written, or the compiler would read it again for each.
    const Vec2 start = toPixels(corner);
    // Pixel rows count downwards and y goes up, hence the minus signs.
    const Vec2 right{across.x * m_Scale.x, -across.y * m_Scale.y};
    const Vec2 above{up.x * m_Scale.x, -up.y * m_Scale.y};
    const Texture::Place& place = picture.texture->use();
    const Vec2 first = place({picture.left, picture.top});
    const Vec2 last = place({picture.right, picture.bottom});
    const Rgba shade = vertexColor(color, blend);
    // The quad counts from here on, before its vertices are written. A flush before the last of
    // them is set would send unfinished ones.
    Vertex* quad = addQuad(*picture.texture, blend);
    // The corners run lower left, lower right, upper right, upper left. `first` is the upper left
    // of the picture, so the lower corners take `last.y`.
    quad[0] = {start, shade, {first.x, last.y}};
    quad[1] = {start + right, shade, last};
    quad[2] = {start + right + above, shade, {last.x, first.y}};
    quad[3] = {start + above, shade, first};
}

void Renderer::draw(const Texture& texture, const std::array<Corner, 4>& corners, Blend blend)
{
    const Texture::Place& place = texture.use();
    Vertex* vertex = addQuad(texture, blend);
    // The corners must follow each other round the quad, as the indices expect. Nothing is tested
    // for visibility here.
    for (const Corner& corner : corners)
        *vertex++ = {toPixels(m_Warp ? m_Warp(corner.position) : corner.position), vertexColor(corner.color, blend),
                     place(corner.texturePoint)};
}

void Renderer::drawWarped(const Picture& picture, const Transform& transform, const Rect& area, Rgba color, Blend blend)
{
    // Measured before the warp, so the number of pieces does not depend on how far it stretches
    // them.
    const Size size = transform.bounds(area).size;
    const int columns = piecesAlong(size.width);
    const int rows = piecesAlong(size.height);
    // Neighbouring pieces compute a shared corner from the same numbers, so they meet without a
    // crack even after the warp.
    const auto corner = [&](int column, int row) {
        const Vec2 share{static_cast<float>(column) / columns, static_cast<float>(row) / rows};
        return Corner{transform(area.origin + Vec2{area.size.width * share.x, area.size.height * share.y}),
                      {mix(picture.left, picture.right, share.x), mix(picture.bottom, picture.top, share.y)},
                      color};
    };
    for (int y = 0; y < rows; ++y)
        for (int x = 0; x < columns; ++x)
            draw(*picture.texture, {corner(x, y), corner(x + 1, y), corner(x + 1, y + 1), corner(x, y + 1)}, blend);
}

void Renderer::pushClip(const Rect& area)
{
    // What has been collected still belongs to the old clip and must be sent under it.
    flush();
    m_Clips.push_back(area.overlap(m_Clips.back()));
    applyClip();
}

void Renderer::popClip()
{
    flush();
    // Needs a `pushClip` before it: the lowest entry has to stay, since `draw` and `applyClip`
    // read the last one unchecked.
    m_Clips.pop_back();
    applyClip();
}

Renderer::Warp Renderer::setWarp(Warp warp)
{
    // Hands back the former warp so that a caller can restore it. No flush is needed, as collected
    // vertices are warped already.
    return std::exchange(m_Warp, std::move(warp));
}

inline Renderer::Vertex* Renderer::addQuad(const Texture& texture, Blend blend)
{
    const bool erasing = blend == Blend::Erase;
    // Compares surfaces and not textures, so that textures on one surface share a batch.
    if (!m_Texture || texture.surface() != m_Texture->surface() || erasing != m_Erasing || m_Quads == kQuadsPerCall)
        [[unlikely]] {
        // Must precede the two assignments, because `flush` draws with the old texture and the old
        // way of blending.
        flush();
        m_Texture = &texture;
        m_Erasing = erasing;
    }
    return &m_Vertices[4 * m_Quads++];
}

void Renderer::applyClip()
{
    const Rect& area = m_Clips.back();
    const Vec2 first = toPixels({area.left(), area.top()});
    const Vec2 last = toPixels({area.right(), area.bottom()});
    const auto pixel = [](float value) { return static_cast<int>(std::lround(value)); };
    // Rounds the edges and not the size, so clips that touch also touch in pixels: from 0.4 to 1.6
    // is 0 to 2, though a width of 1.2 would round to 1.
    const SDL_Rect pixels{pixel(first.x), pixel(first.y), pixel(last.x) - pixel(first.x),
                          pixel(last.y) - pixel(first.y)};
    // SDL takes an empty rectangle for no clip at all.
    m_AllClipped = SDL_RectEmpty(&pixels);
    SDL_RenderSetClipRect(m_Device, m_Clips.size() > 1 ? &pixels : nullptr);
}

void Renderer::flush()
{
    // The count returns to zero even when the clip hides everything; those quads are dropped.
    const auto quads = static_cast<int>(std::exchange(m_Quads, 0));
    if (quads == 0 || m_AllClipped)
        return;

    const Vertex& first = m_Vertices.front();
    SDL_Texture* surface = m_Texture->surface()->handle();
    SDL_SetTextureBlendMode(surface, blendMode(m_Erasing));
    // Position, colour and texture point lie in one array, so all three pointers advance by a
    // whole vertex.
    SDL_RenderGeometryRaw(m_Device, surface, &first.position.x, sizeof first,
                          reinterpret_cast<const SDL_Color*>(&first.color), sizeof first, &first.texturePoint.x,
                          sizeof first, 4 * quads, m_Indices.data(), 6 * quads, sizeof(uint16_t));
    ++m_DrawCalls;
}

} // namespace engine
