#pragma once

#include "Font.h"

#include <memory>
#include <string_view>
#include <unordered_map>

namespace engine {

/// A font whose glyphs are drawn on a picture, described in the common text layout:
///
///     info size=32
///     common lineHeight=37
///     page id=0 file="letters.png"
///     char id=65 x=1 y=1 width=32 height=35 xoffset=-5 yoffset=1 xadvance=23 page=0
///     kerning first=65 second=86 amount=-2
///
/// What it lacks is borrowed from the text fonts.
class BitmapFont : public Font {
public:
    /// Read once. What is missing or damaged gives one log line and a font that borrows every glyph.
    static std::shared_ptr<BitmapFont> load(std::string_view fileName);

    const Glyph& glyph(char32_t character) override;
    float kerning(char32_t first, char32_t second) override;
    float lineHeight() const override { return m_LineHeight; }

private:
    bool read(std::string_view description, std::string_view folder);
    Glyph borrow(char32_t character);

    float m_Size = 32;
    float m_LineHeight = 37;
    std::unordered_map<char32_t, Glyph> m_Glyphs;
    std::unordered_map<uint64_t, float> m_Kerning;
};

} // namespace engine
