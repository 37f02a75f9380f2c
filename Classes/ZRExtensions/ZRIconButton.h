#pragma once

#include "ZRButton.h"

enum E_TAG_ZRICONBUTTON { kIconButtonIcon = kButtonTagImage, kIconButtonBackground = -99 };

/// A button with a second picture, which is drawn over its icon and pressed along with it. It is hit only on the icon,
/// whatever its touch range.
class CZRIconButton : public CZRButton {
public:
    static CZRIconButton* create(std::string_view background, std::string_view normal, std::string_view selected = {},
                                 std::string_view disabled = {});

    engine::Size getButtonSize(E_TAG_ZRICONBUTTON part) const { return childByTag(part)->boundingBox().size; }
    bool isInBoundingbox(engine::Vec2 point) const override;

    void setOpacity(uint8_t opacity) override;
    void setColor(engine::Color color) override;
    void runChildAction(const engine::Action& action) override;
    void setBGSpriteOpacity(uint8_t opacity) { m_Background->setOpacity(opacity); }
    void setBGSpriteColor(engine::Color color) { m_Background->setColor(color); }
    void setButtonOpacity(uint8_t opacity) { CZRButton::setOpacity(opacity); }
    void setButtonColor(engine::Color color) { CZRButton::setColor(color); }

private:
    void showEffects(bool pressed) override;

    engine::Sprite* m_Background = nullptr;
};
