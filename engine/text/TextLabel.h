#pragma once

#include "Label.h"

namespace engine {

/// A label in one of the fonts that fonts/fonts.xml names, sharp at any size.
class TextLabel : public Label {
public:
    /// Never null: an unknown name gives the first font of the list.
    static TextLabel* create(std::string_view text, std::string_view fontName, float fontSize);
    TextLabel(std::string_view text, std::string_view fontName, float fontSize);

    float fontSize() const { return m_FontSize; }
    void setFontSize(float size);

private:
    std::string m_FontName;
    float m_FontSize;
};

} // namespace engine
