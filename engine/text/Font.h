#pragma once

#include "Picture.h"

namespace engine {

struct Glyph {
    Picture picture; ///< empty for a blank
    Rect area;       ///< seen from the pen at the top of the line, y up
    float advance = 0;
};

/// A typeface at one size, in points. It has a glyph for every character, if need be a borrowed one or a box.
class Font {
public:
    virtual ~Font() = default;

    /// The answer is good for as long as the font lives.
    virtual const Glyph& glyph(char32_t character) = 0;
    /// What is added to the advance of `first` when `second` follows it.
    virtual float kerning(char32_t first, char32_t second) = 0;
    /// Capitals stand in the middle of their line.
    virtual float lineHeight() const = 0;
};

} // namespace engine
