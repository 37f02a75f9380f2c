#include "TextureMemory.h"

#include "Display.h"

#include <algorithm>

namespace engine {

namespace {

/// The outermost pixels of a texture on the page stand once more round it, so that smoothing never reaches a neighbour.
constexpr int kRim = 1;

/// A texture of fewer pixels crowds nothing out, and isn't worth a draw call of its own.
constexpr int kTinyPixels = 256 * 256;

/// Holds all small pictures of the hub and of a fight together, so that going to and fro decodes none of them again.
constexpr int kPageWidth = 4096;
constexpr int kPageHeight = 5460;

int asDriverAllows(int side)
{
    return Display::current() ? std::min(side, Display::current()->largestTexture()) : side;
}

void write(Surface& surface, Plots::Corner corner, const Image& image, int rim)
{
    const int width = image.width + 2 * rim;
    const int height = image.height + 2 * rim;
    std::vector<Rgba> pixels(static_cast<size_t>(width) * height);
    Rgba* out = pixels.data();
    for (int y = 0; y < height; ++y, out += width) {
        const Rgba* row = &image.pixels[static_cast<size_t>(std::clamp(y - rim, 0, image.height - 1)) * image.width];
        std::transform(row, row + image.width, out + rim, [](Rgba pixel) { return pixel.premultiplied(); });
        std::fill_n(out, rim, out[rim]);
        std::fill_n(out + width - rim, rim, out[width - rim - 1]);
    }
    surface.write(corner.x, corner.y, width, height, pixels.data());
}

} // namespace

TextureMemory& TextureMemory::instance()
{
    static auto* memory = new TextureMemory; // like the display, it stays to the end
    return *memory;
}

TextureMemory::TextureMemory()
    : m_Page(asDriverAllows(kPageWidth), asDriverAllows(kPageHeight), Surface::Use::Pictures),
      m_Plots(m_Page.width(), m_Page.height(), worthOf, [this](const Texture& texture) { sendAway(texture); })
{
}

void TextureMemory::takeIn(const Texture& texture, const Image& image)
{
    texture.m_LastUse = ++Texture::s_Now;
    const bool mixes = texture.m_Company == Company::Mixed || image.width * image.height < kTinyPixels;
    if (mixes && m_Plots.couldHold(image.width + 2 * kRim, image.height + 2 * kRim))
        putOnPage(texture, image);
    else
        putApart(texture, image);
}

void TextureMemory::beginDrawing(std::function<void()> flush)
{
    m_Flush = std::move(flush);
    m_DrawingSince = ++Texture::s_Now;
}

void TextureMemory::putOnPage(const Texture& texture, const Image& image)
{
    const Plots::Corner corner = m_Plots.take(image.width + 2 * kRim, image.height + 2 * kRim, texture);
    write(m_Page, corner, image, kRim);
    const auto asShares = [this](Vec2 pixels) { return Vec2{pixels.x / m_Page.width(), pixels.y / m_Page.height()}; };
    texture.m_Place = {&m_Page, asShares({corner.x + kRim, corner.y + kRim}), asShares({image.width, image.height})};
}

void TextureMemory::putApart(const Texture& texture, const Image& image)
{
    std::ranges::sort(m_Apart, std::greater(), &Texture::m_LastUse);
    while (Surface::bytesInAll() + Surface::bytesFor(image.width, image.height) > kBudget && !m_Apart.empty() &&
           !isBeingDrawn(*m_Apart.back())) {
        sendAway(*m_Apart.back());
        m_Apart.pop_back();
    }

    texture.m_OwnSurface = std::make_unique<Surface>(image.width, image.height, Surface::Use::Pictures);
    write(*texture.m_OwnSurface, {0, 0}, image, 0);
    texture.m_Place = {texture.m_OwnSurface.get()};
    m_Apart.push_back(&texture);
}

void TextureMemory::sendAway(const Texture& texture) const
{
    if (isBeingDrawn(texture))
        m_Flush();
    texture.m_Place = {};
    texture.m_OwnSurface.reset();
}

/// What it costs to bring a texture back, by how likely it is to be wanted soon.
float TextureMemory::worthOf(const Texture& texture)
{
    constexpr int kPixelsForAnyUpload = 4096;
    constexpr uint64_t kAgeOfHalfWorth = 40;
    return static_cast<float>(texture.m_Width * texture.m_Height + kPixelsForAnyUpload) /
           static_cast<float>(Texture::s_Now - texture.m_LastUse + kAgeOfHalfWorth);
}

} // namespace engine
