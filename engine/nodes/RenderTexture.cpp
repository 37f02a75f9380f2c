/*
 * Draws a tree of nodes into a texture that this sprite then shows as its picture; create() clears
 * it to transparent.
 */
#include "RenderTexture.h"

#include "Director.h"
#include "Display.h"

#include <algorithm>

namespace engine {

RenderTexture* RenderTexture::create(Size size)
{
    const auto pixels = [](float points) {
        // The texture is measured in pixels, the sprite in points: 100 points at 2 pixels each
        // need 200. Even an empty size gets one pixel.
        return std::clamp(static_cast<int>(std::lround(points * director().pixelsPerPoint())), 1, Image::kLongestSide);
    };
    auto* node = make<RenderTexture>();
    node->m_Texture = std::make_unique<Texture>(pixels(size.width), pixels(size.height));
    node->setPicture(Picture{node->m_Texture.get(), 0, 0, 1, 1, size});
    node->render({0, 0, 0, 0}, nullptr);
    return node;
}

void RenderTexture::render(Rgba background, Node* content)
{
    if (!m_Texture->surface()->handle())
        return;
    Renderer& renderer = Display::current()->renderer();
    renderer.begin(m_Texture.get(), contentSize(), background);
    if (content)
        content->visit(renderer, {}, {});
    renderer.end();
}

} // namespace engine
