#pragma once

#include "Input.h"
#include "TextLabel.h"

namespace engine {

class TextField;

/// Is asked before a field does something. True means "handled": the field then does nothing itself.
class TextFieldDelegate {
public:
    virtual bool onTextFieldAttachWithIME(TextField*) { return false; }
    virtual bool onTextFieldDetachWithIME(TextField*) { return false; }
    /// The enter key comes as "\n".
    virtual bool onTextFieldInsertText(TextField*, std::string_view /*text*/) { return false; }
    /// `deleted` is the last character of the field's text.
    virtual bool onTextFieldDeleteBackward(TextField*, std::string_view /*deleted*/) { return false; }

protected:
    ~TextFieldDelegate() = default;
};

/// Where an on-screen keyboard will stand, in the scene's points, and how long it takes to get there.
struct KeyboardMove {
    Rect end;
    float seconds = 0;
};

/// A label of one line that can be typed into. While it holds the keyboard, a backspace comes to it and is no key
/// event. It gives the keyboard up at the enter key and when it leaves the scene.
class TextField : public TextLabel, public TextReceiver {
public:
    static TextField* create(std::string_view fontName, float fontSize) { return make<TextField>(fontName, fontSize); }
    TextField(std::string_view fontName, float fontSize) : TextLabel({}, fontName, fontSize) {}

    /// The delegate must outlive the field, or be the field.
    void setDelegate(TextFieldDelegate* delegate) { m_Delegate = delegate; }

    /// Answers whether the field holds the keyboard now.
    bool attachWithIME();
    /// Answers whether it held the keyboard and has let go.
    bool detachWithIME();

    void insertText(std::string_view typed) override;
    void deleteBackward() override;

    /// For a host that has an on-screen keyboard to call on the field that it serves.
    virtual void keyboardWillShow(const KeyboardMove&) {}
    virtual void keyboardWillHide(const KeyboardMove&) {}

protected:
    void onExit() override;

private:
    TextFieldDelegate* m_Delegate = nullptr;
};

} // namespace engine
