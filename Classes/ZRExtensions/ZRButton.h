#pragma once

#include "Sprite.h"
#include "ZRLayer.h"

#include <string>

class CZRLabelFont;

/// The tags of what stands on a button.
enum E_Button_Tag { kButtonTagImage = -100, kButtonTagIcon = 0, kButtonTagCaption = 1 };

/// How a pressed button looks, besides its selected picture. The values are bits.
enum E_Button_Effect : uint8_t { kButtonEffectNone = 0, kButtonEffectGrow = 1, kButtonEffectGrey = 2 };

/// A picture that can be pressed. It has no size of its own, so what stands on it counts from its middle. It plays no
/// sound; its handlers do.
class CZRButton : public CZRLayer {
public:
    /// From files or frame names. An empty `normal` gives null, a missing one a stand-in.
    static CZRButton* create(std::string_view normal, std::string_view selected = {}, std::string_view disabled = {});
    static CZRButton* createWithSpriteFrameName(std::string_view normal, std::string_view selected = {},
                                                std::string_view disabled = {})
    {
        return create(normal, selected, disabled);
    }
    static CZRButton* createWithEncryptSpriteFrameName(std::string_view normal, std::string_view selected = {},
                                                       std::string_view disabled = {});
    static CZRButton* createWithSpriteFrame(const engine::Picture& normal, const engine::Picture& selected = {},
                                            const engine::Picture& disabled = {});

    // A missing name changes nothing, nor does one for a state that the button was made without.
    void setNormalStateTexName(std::string_view name) { replace(m_Normal, name); }
    void setSelectedStateTexName(std::string_view name) { replace(m_Selected, name); }
    void setDisabledStateTexName(std::string_view name) { replace(m_Disabled, name); }
    void setNormalStateEncryptTexName(std::string_view file);

    engine::Sprite* image() const { return m_Image; }
    /// The label that `SetBtnTxt` put on it, or null.
    CZRLabelFont* caption() const;
    /// Switches the button on or off; while it is off, picture and caption are tinted.
    void setUsable(bool usable, engine::Color tint = engine::kGrey);

    void setLayerHighed(bool pressed) override;
    /// While this is off, pressing changes nothing of the button's look.
    void setHighedEnable(bool enabled) { m_HighlightEnabled = enabled; }
    /// Bits of `E_Button_Effect`.
    void setEffect(uint8_t effects) { m_Effects = effects; }
    void setTouchEnabled(bool enabled) override;

    engine::Size getButtonSize() const { return m_Image->boundingBox().size; }
    /// For a point of the scene.
    virtual bool isInBoundingbox(engine::Vec2 point) const { return isInRangeOf(*m_Image, point); }

    // These reach the picture only, not what stands on the button.
    void setOpacity(uint8_t opacity) override;
    void setColor(engine::Color color) override;
    virtual void runChildAction(const engine::Action& action) { m_Image->run(action); }
    void saveColor() { m_SavedColor = m_Image->color(); }
    void restoreColor() { setColor(m_SavedColor); }

protected:
    /// The picture of one state. The name is how rehearsals find the button.
    struct Face {
        engine::Picture picture;
        std::string name;
    };

    bool initWithNames(std::string_view normal, std::string_view selected, std::string_view disabled);
    bool initWithFaces(Face normal, Face selected, Face disabled);
    bool isResponseDownEvent() const override { return getTouch() && isInBoundingbox(getTouch()->location); }
    virtual void showEffects(bool pressed) { applyEffects(*m_Image, pressed); }
    void applyEffects(engine::Sprite& part, bool pressed) const;

private:
    void replace(Face& face, std::string_view name);
    void showFace();

    engine::Sprite* m_Image = nullptr;
    Face m_Normal, m_Selected, m_Disabled;
    uint8_t m_Effects = kButtonEffectGrey;
    bool m_HighlightEnabled = true;
    bool m_Highlighted = false;
    /// Not the opposite of `isTouchEnabled`: a new button looks normal before it has entered the scene.
    bool m_SwitchedOff = false;
    engine::Color m_SavedColor = engine::kBlack;
};
