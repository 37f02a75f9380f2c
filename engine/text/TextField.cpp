/*
 * Turns typed input into changes of a label's text. Requests to attach, detach, insert or delete
 * are put to the delegate first, and the field acts itself only if that doesn't answer true.
 * onExit() lets go of the keyboard without asking.
 */
#include "TextField.h"

#include "Utf8.h"

namespace engine {

bool TextField::attachWithIME()
{
    if (m_Delegate && m_Delegate->onTextFieldAttachWithIME(this))
        return hasKeyboard();
    takeKeyboard();
    return true;
}

bool TextField::detachWithIME()
{
    if (!hasKeyboard() || (m_Delegate && m_Delegate->onTextFieldDetachWithIME(this)))
        return false;
    releaseKeyboard();
    return true;
}

void TextField::insertText(std::string_view typed)
{
    if (m_Delegate && m_Delegate->onTextFieldInsertText(this, typed))
        return;

    // What follows the first line feed is dropped: "ab\ncd" adds "ab" and then detaches.
    const size_t enter = typed.find('\n');
    setText(text() + std::string(typed.substr(0, enter)));
    if (enter != typed.npos)
        detachWithIME();
}

void TextField::deleteBackward()
{
    if (text().empty())
        return;

    const std::string whole = text(); // the delegate may change it
    // Counts characters, not bytes: "aé" has 3 bytes but 2 characters, so "a" stays and both bytes
    // of "é" go.
    const std::string_view rest = Utf8::first(whole, Utf8::length(whole) - 1);
    if (!m_Delegate || !m_Delegate->onTextFieldDeleteBackward(this, std::string_view(whole).substr(rest.size())))
        setText(rest);
}

void TextField::onExit()
{
    if (hasKeyboard())
        releaseKeyboard();
}

} // namespace engine
