/*
 * Renders characters into glyph pictures and keeps them by character. load() settles how many
 * pixels a glyph is rendered with; entry() calls render() the first time a character is asked for.
 * render() picks a face, takes its coverage, pads it, paints it and converts pixels back to
 * points. Layouts hold pointers to the glyphs, so entries must stay where they are for as long as
 * the font lives.
 */
#include "TextFont.h"

#include "Director.h"
#include "FileCache.h"

#include <fmt/core.h>

#include <algorithm>

namespace engine {

namespace {

constexpr float kUsualCapitalHeight = 0.7f;
constexpr float kBoxAdvance = 0.7f;
constexpr float kBlankAdvance = 0.25f;
// The outline's radius as a share of the font size: 3.4 pixels at 40.
constexpr float kOutlineShare = 0.085f;
constexpr Color kOutlineColor{27, 20, 54};

/// Small text is rendered twice as finely as the screen: it then stays crisp wherever between two pixels it stands.
int pixelsFor(float size)
{
    const float onScreen = size * director().pixelsPerPoint();
    // Doubling stops at 96 pixels, but a larger size is never reduced to that: 30 on screen gives
    // 60, 60 gives 96, and 120 stays 120.
    const float doubled = std::min(2 * onScreen, 96.f);
    return static_cast<int>(std::lround(std::clamp(std::max(onScreen, doubled), 2.f, 384.f)));
}

/// The hollow box that stands for a character which no face has.
GlyphShape boxShape(int sizeInPixels)
{
    const int stroke = sizeInPixels / 12 + 1;
    // The box stands on the base line. At 24 pixels it is 12 wide and 16 high, starts 2 right of
    // the pen and has a stroke of 3. From 2 pixels on, neither side rounds down to 0.
    GlyphShape box{sizeInPixels / 2, sizeInPixels * 7 / 10, sizeInPixels / 10, sizeInPixels * 7 / 10};
    for (int y = 0; y < box.height; ++y)
        for (int x = 0; x < box.width; ++x)
            box.coverage.push_back(std::min({x, y, box.width - 1 - x, box.height - 1 - y}) < stroke ? 255 : 0);
    return box;
}

/// A clear margin round the shape.
GlyphShape padded(const GlyphShape& shape, int margin)
{
    // The corner moves out by the margin, so the ink keeps its place relative to the pen.
    GlyphShape larger{shape.width + 2 * margin, shape.height + 2 * margin, shape.left - margin, shape.top + margin};
    larger.coverage.resize(larger.width * larger.height);
    for (int y = 0; y < shape.height; ++y)
        std::copy_n(&shape.coverage[y * shape.width], shape.width,
                    &larger.coverage[(y + margin) * larger.width + margin]);
    return larger;
}

/// How much of a pixel the shape covers once it has grown by `radius` all round and by half as much again downwards.
float outlineAt(const GlyphShape& shape, int x, int y, float radius)
{
    const int reach = static_cast<int>(radius) + 1;
    float most = 0;
    for (int fromY = std::max(y - 2 * reach, 0); fromY <= std::min(y + reach, shape.height - 1); ++fromY) {
        const auto below = static_cast<float>(y - fromY);
        // Rows run downwards, so `below` is positive for ink above this pixel. Up to half a radius
        // of that distance is free, which makes the outline longer at the bottom. With radius 2,
        // ink 3 rows above counts as 2 away and covers fully; ink 3 rows below counts as 3 and
        // adds nothing.
        const float down = below - std::clamp(below, 0.f, radius / 2);
        for (int fromX = std::max(x - reach, 0); fromX <= std::min(x + reach, shape.width - 1); ++fromX) {
            const float coverage = shape.coverage[fromY * shape.width + fromX];
            const auto across = static_cast<float>(x - fromX);
            // Full within the radius, then fading over one pixel: with radius 2, a distance of 2.5
            // gives half. The factor is at most 1, so weaker coverage can't win and the root is
            // skipped.
            if (coverage > most)
                most = std::max(most, coverage * std::min(radius + 1 - std::sqrt(across * across + down * down), 1.f));
        }
    }
    return most;
}

/// White, and with a radius above 0 on a dark outline.
std::vector<Rgba> paint(const GlyphShape& shape, float outlineRadius)
{
    std::vector<Rgba> pixels;
    pixels.reserve(shape.coverage.size());
    for (int y = 0; y < shape.height; ++y) {
        for (int x = 0; x < shape.width; ++x) {
            const uint8_t coverage = shape.coverage[y * shape.width + x];
            // Coverage blends from the outline's colour to white, while the opacity comes from the
            // grown shape: a dark value of 27 at coverage 128 gives 141.
            const auto fill = [&](uint8_t dark) { return static_cast<uint8_t>(dark + (255 - dark) * coverage / 255); };
            pixels.push_back(outlineRadius > 0
                                 ? Rgba{fill(kOutlineColor.r), fill(kOutlineColor.g), fill(kOutlineColor.b),
                                        static_cast<uint8_t>(outlineAt(shape, x, y, outlineRadius))}
                                 : withOpacity(kWhite, coverage));
        }
    }
    return pixels;
}

} // namespace

std::shared_ptr<TextFont> TextFont::load(std::string_view fontName, float size, Look look)
{
    static FileCache<std::shared_ptr<TextFont>> fonts;
    // Also turns a size that is not a number into 1, so that the divisions and the key stay sound.
    size = size > 0 ? size : 1;
    // Outlined glyphs stand beside those of a bitmap font, which has a pixel for each point.
    const int pixels = look == Look::Plain ? pixelsFor(size) : static_cast<int>(std::clamp(size, 2.f, 96.f));
    // The pixel count is part of the key, so a different screen scale leads to a differently
    // rendered font.
    return fonts.get(fmt::format("{} {} {} {}", fontName, size, pixels, static_cast<int>(look)),
                     [&] { return std::make_shared<TextFont>(fontName, size, pixels, look); });
}

TextFont::TextFont(std::string_view fontName, float size, int sizeInPixels, Look look)
    : m_Faces(Typeface::named(fontName)), m_Size(size), m_SizeInPixels(sizeInPixels), m_Look(look)
{
    const float capitalHeight = m_Faces.empty() ? kUsualCapitalHeight : m_Faces.front()->capitalHeight();
    // Centres capitals in the line. At size 20 the line is 24 high and capitals of 0.7 take 14, so
    // the base line lies 19 below the top, with 5 free above and below.
    m_BaseLine = (TextFont::lineHeight() + capitalHeight * size) / 2;
}

float TextFont::kerning(char32_t first, char32_t second)
{
    if (std::min(first, second) < U' ')
        return 0;
    // Kerning is known only within one face. Asking for the entries renders both characters if
    // they are new.
    const Typeface* face = entry(first).face;
    return face && face == entry(second).face ? face->kerning(first, second) * m_Size : 0;
}

const TextFont::Entry& TextFont::entry(char32_t character)
{
    const auto found = m_Entries.find(character);
    // Growing an unordered_map doesn't move its elements, so references given out earlier stay
    // valid.
    return found != m_Entries.end() ? found->second : m_Entries[character] = render(character);
}

TextFont::Entry TextFont::render(char32_t character) const
{
    const auto found = std::ranges::find_if(m_Faces, [&](const auto& face) { return face->has(character); });
    Typeface* face = found != m_Faces.end() ? found->get() : nullptr;
    if (!face && character == U' ')
        return {{.advance = kBlankAdvance * m_Size}, nullptr};

    const float outline = m_Look == Look::Outlined ? kOutlineShare : 0;
    Glyph glyph{.advance = ((face ? face->advance(character) : kBoxAdvance) + outline / 4) * m_Size};
    const GlyphShape ink = face ? face->shape(character, m_SizeInPixels) : boxShape(m_SizeInPixels);
    // A blank glyph keeps its advance but has no picture.
    if (ink.coverage.empty())
        return {glyph, face};

    const float radius = outline * static_cast<float>(m_SizeInPixels);
    // The outline reaches 1.5 radii down plus a fading pixel; the margin holds that and leaves a
    // clear edge. A radius of 3.4 gives 6 + 2 = 8.
    const GlyphShape shape = padded(ink, static_cast<int>(std::ceil(radius * 1.5f)) + 2);
    const float pointsPerPixel = m_Size / static_cast<float>(m_SizeInPixels);
    glyph.picture = addPixels(shape.width, shape.height, paint(shape, radius));
    // The lower left corner, first measured from the base line and then from the top of the line,
    // where the layout puts the pen.
    glyph.area = {Vec2(shape.left, shape.top - shape.height) * pointsPerPixel - Vec2(0, m_BaseLine),
                  Size(shape.width, shape.height) * pointsPerPixel};
    return {glyph, face};
}

} // namespace engine
