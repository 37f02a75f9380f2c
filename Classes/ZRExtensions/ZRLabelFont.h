#pragma once

#include "Action.h"
#include "Label.h"

#include <string>

class CZRLabelTTF;

/// The label of all screens. A number from 1 to 216 names font and size: up to 16 the shadowed text font, above it the
/// bitmap fonts. Scale, anchor, colour and opacity reach the text only, not the label's other children.
class CZRLabelFont : public engine::Node {
public:
    static CZRLabelFont* create(uint16_t fontId, std::string_view text = {});
    /// The text wraps at the box's width and is aligned in the box, whose middle is the label's position. Without a
    /// vertical alignment a bitmap font stands in the middle and the text font at the top.
    static CZRLabelFont* create(uint16_t fontId, std::string_view text, engine::Size box, engine::HAlign horizontal,
                                std::optional<engine::VAlign> vertical = {});

    void setString(std::string_view text);
    void setNumber(int64_t number) { setString(std::to_string(number)); }
    const std::string& getText() const { return m_Text; }
    /// Of the text as it is drawn, in the parent's points.
    engine::Size textSize() const;

    void setFontSize(float size);
    /// From now on a text that is wider is drawn smaller.
    void shrinkToFit(float width);
    /// The same for bitmap fonts only.
    void setAdaptiveWidth(float width);

    float scaleX() const override { return m_Stretch.x; }
    float scaleY() const override { return m_Stretch.y; }
    void setScaleX(float scale) override;
    void setScaleY(float scale) override;
    void setAnchorPoint(engine::Vec2 anchor) override { m_Inner->setAnchorPoint(anchor); }
    void setOpacity(uint8_t opacity) override;
    void setColor(engine::Color color) override;
    void saveColor() { m_SavedColor = m_Inner->color(); }
    void restoreColor() { setColor(m_SavedColor); }

    /// The node that draws the text. For a bitmap font its scale is the font's size over that of the font's cells.
    engine::Node* inner() const { return m_Inner; }
    void runChildAction(const engine::Action& action) { m_Inner->run(action); }
    /// One character as a sprite; null for the text font and beyond the text.
    engine::Sprite* getChildOfBMFont(int index) { return m_Bitmap ? m_Bitmap->characterSprite(index) : nullptr; }

private:
    void build(uint16_t fontId, std::string_view text);
    void setBox(engine::Size box, engine::HAlign horizontal, std::optional<engine::VAlign> vertical);
    float baseScale() const { return m_Bitmap ? m_FontSize / m_CellWidth : 1; }
    engine::Size unscaledTextSize() const;
    void fit();

    engine::Node* m_Inner = nullptr; ///< one of the next two
    engine::Label* m_Bitmap = nullptr;
    CZRLabelTTF* m_Shadowed = nullptr;

    std::string m_Text;
    float m_FontSize = 0;
    float m_CellWidth = 0;
    float m_BoxWidth = 0;
    float m_MostWidth = 0;
    float m_FittedScale = 1;
    engine::Vec2 m_Stretch{1, 1};
    engine::Color m_SavedColor = engine::kBlack;
};
