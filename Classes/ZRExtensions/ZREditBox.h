#pragma once

#include "ZRLayer.h"
#include "ZRTextField.h"

class Page;

/// One line to type into. It stands with its lower left corner on its position.
class ZREditBox : public CZRLayer {
public:
    /// A font size of 0 follows the height.
    static ZREditBox* create(int width, int height, int textX, int textY, int fontSize);

    const std::string& GetText() const { return m_Field->GetText(); }
    void SetText(std::string_view text) { m_Field->SetText(text); }
    void setDefaultText(std::string_view text);
    void setDefaultTextReturns(bool returns) { m_Field->setDefaultTextReturns(returns); }
    void setInputMaxLength(unsigned length) { m_Field->setInputMaxLength(length); }
    void setOnlyNum(bool onlyDigits) { m_Field->setOnlyNum(onlyDigits); }
    /// Switching it off also gives up the keyboard.
    void SetEditEnable(bool enabled) { m_Field->SetEditEnable(enabled); }

    void SetInputTextColor(engine::Color color) { m_Field->SetInputTextColor(color); }
    void SetDefaultTextColor(engine::Color color) { m_Field->SetDefaultTextColor(color); }
    /// The cursor is black until this is called.
    void SetCursorColor(engine::Color color) { m_Field->SetCursorColor(color); }
    void SetColor(engine::Color color) { m_Field->setColor(color); }
    engine::Color GetColor() const { return m_Field->color(); }
    /// Stretches a picture behind the text.
    void SetBackground(std::string_view picture);
    void ReSetSize(engine::Size size);

    /// Hides the text and the background; the box itself and its other children stay.
    void setVisible(bool visible) override;
    void setTouchPriority(int priority) override;
    /// The field takes the touches itself.
    bool onTouchBegan(const engine::Touch&) override { return false; }

private:
    ZRTextField* m_Field = nullptr;
    engine::Node* m_Background = nullptr;
};

/// The usual box in its frame, with its middle at `at`: up to 32 characters in green, and a prompt in grey.
ZREditBox* addEditField(const Page& page, engine::Vec2 at);
