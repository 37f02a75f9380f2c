#pragma once

#include "Sprite.h"
#include "ZRLayer.h"

enum E_TAG_ZREFFECTBUTTON { kEffectButtonNormal = -100, kEffectButtonSelected = -99, kEffectButtonDisabled = -98 };

/// A button with a sprite for each state, whose pressed look is laid over the normal one.
class CZREffectButton : public CZRLayer {
public:
    /// Null without a normal or a selected picture.
    static CZREffectButton* create(engine::Sprite* normal, engine::Sprite* selected,
                                   engine::Sprite* disabled = nullptr);
    static CZREffectButton* create(std::string_view normal, std::string_view selected, std::string_view disabled = {});

    void setNormalStateTexName(std::string_view name) { m_Normal->setPicture(name); }
    void setSelectedStateTexName(std::string_view name) { m_Selected->setPicture(name); }
    void setDisabledStateTexName(std::string_view name);
    /// Hides the normal picture while the button is pressed.
    void setNormalCloseWhenBtnDown(bool hidden) { m_HidesNormal = hidden; }

    /// Nothing for a part that the button lacks.
    engine::Size getButtonSize(E_TAG_ZREFFECTBUTTON part) const;
    /// For a point of the scene.
    bool isInBoundingbox(engine::Vec2 point) const { return m_Normal->boundingBox().contains(toNodeSpace(point)); }

    void setLayerHighed(bool pressed) override;
    void setTouchEnabled(bool enabled) override;
    void setOpacity(uint8_t opacity) override;
    void setColor(engine::Color color) override;
    void runChildAction(const engine::Action& action);

private:
    bool isResponseDownEvent() const override;
    bool isResponseUpEvent() const override;
    std::vector<engine::Sprite*> parts() const;
    void showParts();

    engine::Sprite* m_Normal = nullptr;
    engine::Sprite* m_Selected = nullptr;
    engine::Sprite* m_Disabled = nullptr;
    bool m_HidesNormal = false;
    bool m_Highlighted = false;
    bool m_SwitchedOff = false;
};
