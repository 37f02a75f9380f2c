/*
 * Gives a texture its pixels, either on a surface of its own or through `TextureMemory`, which
 * fills in `m_Place`.
 */
#include "Texture.h"

#include "TextureMemory.h"

namespace engine {

Texture::Texture(int width, int height)
    : m_OwnSurface(std::make_unique<Surface>(width, height, Surface::Use::DrawingInto)), m_Width(width),
      m_Height(height)
{
    // With the place set, `use` doesn't turn to `bringBack`, which would find `m_MakeImage` empty.
    m_Place.surface = m_OwnSurface.get();
}

Texture::Texture(const Image& image, Company company, MakeImage again)
    : m_Width(image.width), m_Height(image.height), m_Company(company), m_MakeImage(std::move(again))
{
    TextureMemory::instance().takeIn(*this, image);
}

void Texture::bringBack() const
{
    TextureMemory::instance().takeIn(*this, m_MakeImage());
}

} // namespace engine
