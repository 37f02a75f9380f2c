#pragma once

#include <cstdint>
#include <memory>
#include <string_view>
#include <vector>

struct _TTF_Font;

namespace engine {

/// How much of each pixel a glyph covers, the top row first.
struct GlyphShape {
    int width = 0, height = 0;
    int left = 0, top = 0; ///< the upper left corner, seen from the pen on the base line, y up
    std::vector<uint8_t> coverage;
};

/// One font file. Its measures are shares of the font size, so that a text wraps alike on every screen.
class Typeface {
public:
    /// Whom to ask for a character, in order: the file that fonts/fonts.xml gives for this name, its fallback, then
    /// all other files of the list. Those that can't be read are left out, with a log line.
    ///
    ///     <fonts> <font name="Arial" file="Latin.ttf" fallback="Chinese.ttf"/> </fonts>
    static std::vector<std::shared_ptr<Typeface>> named(std::string_view fontName);

    bool has(char32_t character) const;
    float advance(char32_t character) const;
    float kerning(char32_t first, char32_t second) const;
    float capitalHeight() const;
    GlyphShape shape(char32_t character, int sizeInPixels);

private:
    using Handle = std::unique_ptr<_TTF_Font, void (*)(_TTF_Font*)>;

    Typeface(Handle measuring, Handle drawing) : m_Measuring(std::move(measuring)), m_Drawing(std::move(drawing)) {}
    static std::shared_ptr<Typeface> open(std::string_view fileName);

    Handle m_Measuring;
    Handle m_Drawing;
    int m_DrawingSize = 0;
};

} // namespace engine
