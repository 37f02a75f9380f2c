/*
 * Reads font files through SDL_ttf and yields measures and coverage. named() builds the list of
 * faces to try, opening each file through a cache. Every face holds its file twice: one handle
 * stays at the measuring size, so that measures don't depend on the screen, while shape() resizes
 * the other to the pixels wanted. shape() changes that handle, so a face must not be drawn from on
 * two threads at once.
 */
#include "Typeface.h"

#include "FileCache.h"
#include "Log.h"
#include "Xml.h"

#include <SDL_ttf.h>

#include <algorithm>

namespace engine {

namespace {

/// Large enough that whole pixels are fine measures.
constexpr int kMeasuringSize = 1000;

struct Metrics {
    int left = 0, right = 0, bottom = 0, top = 0, advance = 0;
};

Metrics metricsOf(TTF_Font* font, char32_t character)
{
    // Starts at zero, which is what callers get if SDL_ttf has no metrics for the character.
    Metrics metrics;
    TTF_GlyphMetrics32(font, character, &metrics.left, &metrics.right, &metrics.bottom, &metrics.top, &metrics.advance);
    return metrics;
}

// An advance of 556 becomes 0.556, which is 11.12 points at size 20.
float shareOfSize(int measure)
{
    return static_cast<float>(measure) / kMeasuringSize;
}

/// The part of a rendered line that has ink on it; `pen` is where the pen stood in it.
GlyphShape cutOut(const SDL_Surface& line, SDL_Point pen)
{
    const auto coverageAt = [&](int x, int y) {
        // Rows are stepped by the pitch in bytes, which can be more than the width times 4.
        const auto* row = static_cast<const uint8_t*>(line.pixels) + y * line.pitch;
        return static_cast<uint8_t>(reinterpret_cast<const uint32_t*>(row)[x] >> line.format->Ashift);
    };
    // The union with an empty rectangle is the other one, so the first inked pixel starts the
    // area. Without ink it stays empty, and so does the coverage.
    SDL_Rect ink{};
    for (int y = 0; y < line.h; ++y)
        for (int x = 0; x < line.w; ++x)
            if (const SDL_Rect pixel{x, y, 1, 1}; coverageAt(x, y))
                SDL_UnionRect(&ink, &pixel, &ink);

    // Rows count down but `top` counts up from the base line: with the pen at (3, 40) and ink from
    // (1, 12), left is -2 and top is 28.
    GlyphShape shape{ink.w, ink.h, ink.x - pen.x, pen.y - ink.y};
    for (int y = ink.y; y < ink.y + ink.h; ++y)
        for (int x = ink.x; x < ink.x + ink.w; ++x)
            shape.coverage.push_back(coverageAt(x, y));
    return shape;
}

} // namespace

std::vector<std::shared_ptr<Typeface>> Typeface::named(std::string_view fontName)
{
    constexpr std::string_view listFile = "fonts/fonts.xml";
    static FileCache<XmlDocument> lists;
    static FileCache<std::shared_ptr<Typeface>> files;

    auto entries = lists.get(listFile, [&] { return XmlDocument::load(listFile); }).root().children("font");
    // Entries of this name move to the front and the others keep their order, so an unknown name
    // simply leaves the list as it is.
    std::ranges::stable_partition(entries, [&](XmlElement entry) { return entry.getString("name") == fontName; });

    std::vector<std::shared_ptr<Typeface>> faces;
    for (const XmlElement entry : entries) {
        for (const std::string_view file : {entry.getString("file"), entry.getString("fallback")}) {
            // Cached by file name, so names that share a file share one face, and comparing
            // pointers is enough to leave out duplicates.
            const auto face = file.empty() ? nullptr : files.get(file, [&] { return open(file); });
            if (face && std::ranges::find(faces, face) == faces.end())
                faces.push_back(face);
        }
    }
    return faces;
}

std::shared_ptr<Typeface> Typeface::open(std::string_view fileName)
{
    if (!TTF_WasInit())
        TTF_Init();

    const std::string path = Files::fullPath(fmt::format("fonts/{}", fileName));
    Handle measuring(TTF_OpenFont(path.c_str(), kMeasuringSize), TTF_CloseFont);
    Handle drawing(TTF_OpenFont(path.c_str(), kMeasuringSize), TTF_CloseFont);
    if (!measuring || !drawing) {
        logProblem("The font fonts/{} is {}", fileName, path.empty() ? "missing" : "damaged");
        return nullptr;
    }
    // Without hinting, outlines aren't fitted to the pixel grid, so the drawn glyphs keep to the
    // proportions measured at the large size.
    TTF_SetFontHinting(measuring.get(), TTF_HINTING_NONE);
    TTF_SetFontHinting(drawing.get(), TTF_HINTING_NONE);
    // The constructor is private, which rules out make_shared.
    return std::shared_ptr<Typeface>(new Typeface(std::move(measuring), std::move(drawing)));
}

bool Typeface::has(char32_t character) const
{
    return TTF_GlyphIsProvided32(m_Measuring.get(), character);
}

float Typeface::advance(char32_t character) const
{
    return shareOfSize(metricsOf(m_Measuring.get(), character).advance);
}

float Typeface::kerning(char32_t first, char32_t second) const
{
    return shareOfSize(TTF_GetFontKerningSizeGlyphs32(m_Measuring.get(), first, second));
}

float Typeface::capitalHeight() const
{
    return shareOfSize(metricsOf(m_Measuring.get(), U'H').top);
}

GlyphShape Typeface::shape(char32_t character, int sizeInPixels)
{
    TTF_Font* font = m_Drawing.get();
    // Setting the size makes SDL_ttf drop its cached glyphs, so it is done only on a change. The
    // recorded size starts at 0, unlike the handle's, so the first call sets it.
    if (std::exchange(m_DrawingSize, sizeInPixels) != sizeInPixels)
        TTF_SetFontSize(font, sizeInPixels);

    // A hostile file can claim a glyph of any size.
    const Metrics metrics = metricsOf(font, character);
    // Compared before rendering, so that no huge surface is allocated. At 40 pixels the limit is
    // 123; anything larger yields an empty shape, which is shown as a gap of the usual advance.
    const int ascent = TTF_FontAscent(font);
    if (std::max({metrics.advance, metrics.right, -metrics.left, metrics.top, -metrics.bottom, TTF_FontHeight(font)}) >
        3 * sizeInPixels + 3)
        return {};

    const std::unique_ptr<SDL_Surface, void (*)(SDL_Surface*)> line(
        TTF_RenderGlyph32_Blended(font, character, {255, 255, 255, 255}), SDL_FreeSurface);
    // The line is widened for what reaches left of the pen or above the ascent.
    return line ? cutOut(*line, {std::max(-metrics.left, 0), std::max(metrics.top, ascent)}) : GlyphShape{};
}

} // namespace engine
