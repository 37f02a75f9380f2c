#pragma once

#include "Font.h"

#include <string_view>
#include <vector>

namespace engine {

enum class HAlign { Left, Center, Right };
enum class VAlign { Top, Center, Bottom };

struct TextStyle {
    float wrapWidth = 0; ///< 0: lines end only at line feeds
    Size box;            ///< what the lines are aligned in; in a direction that is 0, the text's own size
    HAlign horizontal = HAlign::Left;
    VAlign vertical = VAlign::Top;
};

/// Where the characters of a text stand. Lines wrap after a blank or a hyphen, between Chinese characters, and inside
/// a word that fits no line.
class TextLayout {
public:
    struct Character {
        const Glyph* glyph;
        Vec2 pen; ///< at the top of its line, from the lower left corner of `size()`

        Rect area() const { return {pen + glyph->area.origin, glyph->area.size}; }
    };

    void arrange(std::string_view text, Font& font, const TextStyle& style);

    /// One for each character of the text, blanks and line feeds included.
    const std::vector<Character>& characters() const { return m_Characters; }
    int lineCount() const { return static_cast<int>(m_Lines.size()); }
    /// The longest line, and all lines. An empty text has no size.
    Size textSize() const { return m_TextSize; }
    /// The box, completed by the text's size.
    Size size() const { return m_Size; }

private:
    struct Line {
        size_t end; ///< the index after its last character
        float width;
    };

    Line fillLine(std::u32string_view text, size_t first, Font& font, float wrapWidth);
    void align(const TextStyle& style, float lineHeight);

    std::vector<Character> m_Characters;
    std::vector<Line> m_Lines;
    Size m_TextSize;
    Size m_Size;
};

} // namespace engine
