#pragma once

#include "Action.h"
#include "TextLabel.h"

/// The text font of all captions that aren't bitmap fonts.
constexpr std::string_view kRoundedFont = "ArialRoundedMTBold";

/// A text over a dark copy of itself, which makes it readable on any background.
class CZRLabelTTF : public engine::Node {
public:
    static CZRLabelTTF* create(std::string_view text, std::string_view font, float size, engine::Size box = {},
                               engine::HAlign horizontal = engine::HAlign::Center,
                               engine::VAlign vertical = engine::VAlign::Top);

    void setString(std::string_view text);
    /// The shadow keeps the distance that it was made with.
    void setFontSize(float size);
    void setDimensions(engine::Size box);
    void setHorizontalAlignment(engine::HAlign alignment);
    void setVerticalAlignment(engine::VAlign alignment);
    /// Of the text itself, whatever its box.
    engine::Size textSize() const { return m_Front->textSize(); }

    void setAnchorPoint(engine::Vec2 anchor) override;
    void setOpacity(uint8_t opacity) override;
    void setColor(engine::Color color) override;
    void setBackColor(engine::Color color) { m_Back->setColor(color); }
    /// Where the text stands, seen from its shadow.
    void setOffset(float x, float y) { m_Front->setPosition({x, y}); }
    void runChildAction(const engine::Action& action);

private:
    engine::TextLabel* m_Front = nullptr;
    engine::TextLabel* m_Back = nullptr;
};
