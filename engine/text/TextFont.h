#pragma once

#include "Font.h"
#include "Typeface.h"

#include <unordered_map>

namespace engine {

/// Typefaces at one size. Each glyph is rendered onto the shared pages when it is first needed, from the first face
/// that has it, and as finely as the screen can show it.
class TextFont : public Font {
public:
    /// Outlined glyphs stand in for those that a bitmap font lacks.
    enum class Look { Plain, Outlined };

    /// Made once for each name, size and look.
    static std::shared_ptr<TextFont> load(std::string_view fontName, float size, Look look = Look::Plain);
    TextFont(std::string_view fontName, float size, int sizeInPixels, Look look);

    const Glyph& glyph(char32_t character) override { return entry(character).glyph; }
    float kerning(char32_t first, char32_t second) override;
    float lineHeight() const override { return m_Size * 1.2f; }

private:
    struct Entry {
        Glyph glyph;
        const Typeface* face; ///< null when none has the character
    };

    const Entry& entry(char32_t character);
    Entry render(char32_t character) const;

    std::vector<std::shared_ptr<Typeface>> m_Faces;
    float m_Size;
    int m_SizeInPixels;
    Look m_Look;
    float m_BaseLine; ///< below the top of the line
    std::unordered_map<char32_t, Entry> m_Entries;
};

} // namespace engine
