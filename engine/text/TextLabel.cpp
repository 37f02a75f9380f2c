/*
 * Gives a label the TextFont for its name and size. The name is kept because a new size needs
 * another font, and setFont() then arranges the text again.
 */
#include "TextLabel.h"

#include "TextFont.h"

namespace engine {

TextLabel* TextLabel::create(std::string_view text, std::string_view fontName, float fontSize)
{
    return make<TextLabel>(text, fontName, fontSize);
}

TextLabel::TextLabel(std::string_view text, std::string_view fontName, float fontSize)
    : Label(text, TextFont::load(fontName, fontSize)), m_FontName(fontName), m_FontSize(fontSize)
{
}

void TextLabel::setFontSize(float size)
{
    m_FontSize = size;
    setFont(TextFont::load(m_FontName, size));
}

} // namespace engine
