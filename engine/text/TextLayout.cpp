/*
 * Breaks a text into lines and places its characters. arrange() decodes the text, lets fillLine()
 * set one line after another from x = 0, and then has align() shift each line into the box. The
 * characters point at glyphs of the font, which must therefore outlive the layout's use.
 */
#include "TextLayout.h"

#include "Utf8.h"

#include <algorithm>

namespace engine {

namespace {

// Stands for control characters: no picture and no advance. It is static because layouts keep its
// address.
const Glyph kNoGlyph;

bool isBlank(char32_t character)
{
    return character == U' ' || character == U'\t' || character == U'\u3000';
}

/// Of the scripts that are written without blanks, with their punctuation.
bool isWide(char32_t character)
{
    return (character >= 0x2E80 && character <= 0x9FFF) || (character >= 0xF900 && character <= 0xFFEF);
}

bool mayBreakBetween(char32_t before, char32_t after)
{
    constexpr std::u32string_view closing = U"，。、！？：；）》」』】”…,.!?:;)%";
    constexpr std::u32string_view opening = U"（《「『【“(";
    if (isBlank(before))
        return true;
    // Must come before the test for wide characters, since much of this punctuation is wide itself
    // and would allow a break.
    if (closing.find(after) != closing.npos || opening.find(before) != opening.npos)
        return false;
    const bool startsNumber = after >= U'0' && after <= U'9';
    return isWide(before) || isWide(after) || (before == U'-' && !startsNumber);
}

/// The share of the spare room that lies before the text.
template <class Alignment>
float shareBefore(Alignment alignment)
{
    // Relies on the order of the enumerators: 0, 1 and 2 become 0, a half and 1.
    return static_cast<float>(alignment) / 2;
}

} // namespace

void TextLayout::arrange(std::string_view text, Font& font, const TextStyle& style)
{
    // Shared by all layouts, so arrange() must not run on two threads at once.
    static std::u32string characters; // kept for its memory
    characters.clear();
    while (!text.empty())
        characters.push_back(Utf8::take(text));

    m_Characters.resize(characters.size());
    m_Lines.clear();
    m_TextSize = {};
    // fillLine() takes at least one character, so this ends even if the wrap width is narrower
    // than a glyph. A line feed belongs to the line it closes: "a\n" is one line.
    for (size_t first = 0; first < characters.size(); first = m_Lines.back().end) {
        m_Lines.push_back(fillLine(characters, first, font, style.wrapWidth));
        m_TextSize.width = std::max(m_TextSize.width, m_Lines.back().width);
    }
    m_TextSize.height = static_cast<float>(m_Lines.size()) * font.lineHeight();
    align(style, font.lineHeight());
}

/// Sets characters from `first` on until the line is full. Those beyond its end are set again with the next line.
TextLayout::Line TextLayout::fillLine(std::u32string_view text, size_t first, Font& font, float wrapWidth)
{
    float pen = 0;
    float widthWithoutBlanks = 0;
    std::optional<Line> lastBreak;
    for (size_t index = first; index < text.size(); ++index) {
        const char32_t character = text[index];
        const bool shows = character >= U' ' || isBlank(character);
        // A tab is shown as a space.
        const Glyph& glyph = shows ? font.glyph(std::max(character, U' ')) : kNoGlyph;
        if (index > first)
            pen += font.kerning(text[index - 1], character);
        m_Characters[index] = {&glyph, {pen, 0}};
        if (character == U'\n')
            return {index + 1, widthWithoutBlanks};

        pen += glyph.advance;
        if (isBlank(character) || !shows)
            continue;
        // With characters 10 wide and a wrap width of 45, "ab cd" notes a break before "c" at
        // width 20. "d" brings the pen to 50, so the line ends there as "ab " with width 20.
        // Without a noted break the word is cut before the current character.
        if (wrapWidth > 0 && index > first) {
            if (widthWithoutBlanks > 0 && mayBreakBetween(text[index - 1], character))
                lastBreak = {index, widthWithoutBlanks};
            if (pen > wrapWidth)
                return lastBreak.value_or(Line{index, widthWithoutBlanks});
        }
        widthWithoutBlanks = pen;
    }
    // Blanks at the very end count, so that a cursor moves on when one is typed.
    return {text.size(), wrapWidth > 0 ? std::max(widthWithoutBlanks, std::min(pen, wrapWidth)) : pen};
}

void TextLayout::align(const TextStyle& style, float lineHeight)
{
    m_Size = {style.box.width > 0 ? style.box.width : m_TextSize.width,
              style.box.height > 0 ? style.box.height : m_TextSize.height};

    // y points up. Two lines of 20 centred in a box of 100 start at 100 - 60 / 2 = 70 and 50. Text
    // taller than the box makes the spare room negative and overflows by the same shares.
    float top = m_Size.height - (m_Size.height - m_TextSize.height) * shareBefore(style.vertical);
    size_t index = 0;
    for (const Line& line : m_Lines) {
        const Vec2 start{(m_Size.width - line.width) * shareBefore(style.horizontal), top};
        // Adds to the pens, so it may run only once after fillLine() has set them.
        for (; index < line.end; ++index)
            m_Characters[index].pen += start;
        top -= lineHeight;
    }
}

} // namespace engine
