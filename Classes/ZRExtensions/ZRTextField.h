#pragma once

#include "TextField.h"

#include <string>

/// The inside of a `ZREditBox`: keeps the whole text and shows the tail that fits, followed by a blinking cursor.
class ZRTextField : public engine::TextField, private engine::TextFieldDelegate {
public:
    static ZRTextField* create(int width, int height, int fontSize);
    ZRTextField(engine::Size box, float fontSize);

    /// The whole text, which is the default text while that is shown.
    const std::string& GetText() const { return m_WholeText; }
    void SetText(std::string_view text);
    /// Is shown at once, and again whenever the player leaves the field empty.
    void setDefaultText(std::string_view text);
    /// Switched off, a field that the player has emptied stays so.
    void setDefaultTextReturns(bool returns) { m_DefaultReturns = returns; }

    void SetInputTextColor(engine::Color color);
    void SetDefaultTextColor(engine::Color color);
    void SetCursorColor(engine::Color color) { m_Cursor->setColor(color); }
    /// In characters. It is tested before each insertion, so one of several characters can go beyond it.
    void setInputMaxLength(unsigned length) { m_MaxLength = length; }
    void setOnlyNum(bool onlyDigits) { m_OnlyDigits = onlyDigits; }
    void SetEditEnable(bool enabled);
    void setBoxSize(engine::Size box);

    bool onTouchBegan(const engine::Touch& touch) override;
    void onTouchEnded(const engine::Touch& touch) override;
    void keyboardWillShow(const engine::KeyboardMove& move) override;
    void keyboardWillHide(const engine::KeyboardMove& move) override;

private:
    bool onTextFieldInsertText(engine::TextField*, std::string_view typed) override;
    bool onTextFieldDeleteBackward(engine::TextField*, std::string_view deleted) override;
    void keyboardLost() override;
    void onExit() override;

    bool _isInTextField(const engine::Touch& touch) const;
    void _openIME();
    void _closeIME();
    void leaveDefaultText();
    void append(std::string_view typed);
    void showTail();

    engine::Node* m_Cursor;
    engine::Size m_Box;
    std::string m_WholeText;
    std::string m_DefaultText;
    bool m_ShowsDefault = true; ///< the player may type the same text
    engine::Color m_InputColor;
    engine::Color m_DefaultColor;
    unsigned m_MaxLength = 512;
    bool m_Editable = true;
    bool m_OnlyDigits = false;
    bool m_DefaultReturns = true;
    /// Where the field stood before it made way for the keyboard.
    std::optional<engine::Vec2> m_RestingPlace;
};
