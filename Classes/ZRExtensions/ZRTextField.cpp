/*
 * Edits a single line of UTF-8 text and scrolls it so that its end stays in view. The whole text
 * lives in m_WholeText, and the engine's label holds just the tail that showTail() cuts from it,
 * so every change to the text must be followed by showTail(). A touch that ends in the box drops a
 * default hint and opens the keyboard; one that begins elsewhere closes it and may bring the
 * default back. Typed text arrives through the delegate methods, which the field implements for
 * itself.
 */
#include "ZRTextField.h"

#include "Actions.h"
#include "ColorLayer.h"
#include "Utf8.h"

using namespace engine;

namespace {

constexpr float kCursorWidth = 4;
constexpr float kCursorGap = 4;
/// A finger may miss the box by this much, above and below.
constexpr float kTouchMargin = 5;
constexpr float kKeyboardGap = 10;

bool continuesCharacter(char byte)
{
    // In UTF-8 the bytes after the first of a character have the form 10xxxxxx. Of C3 A9, one
    // character, A9 continues and C3 begins.
    return (byte & 0xC0) == 0x80;
}

/// Where the last character of `text` begins.
size_t lastCharacter(std::string_view text)
{
    // Empty text gives 0, so deleting from an empty field changes nothing.
    size_t start = text.empty() ? 0 : text.size() - 1;
    while (start > 0 && continuesCharacter(text[start]))
        --start;
    return start;
}

} // namespace

ZRTextField* ZRTextField::create(int width, int height, int fontSize)
{
    return make<ZRTextField>(Size(width, height), static_cast<float>(fontSize));
}

ZRTextField::ZRTextField(Size box, float fontSize)
    : TextField("Arial", fontSize), m_Cursor(ColorLayer::create(withOpacity(kBlack, 255), {}))
{
    setDelegate(this);
    setAnchorPoint({});
    setColor(kBlack);
    setVerticalAlignment(VAlign::Center);
    setTouchEnabled(true);

    m_Cursor->setVisible(false);
    addChild(m_Cursor);
    setBoxSize(box);
}

void ZRTextField::setBoxSize(Size box)
{
    m_Box = box;
    setBox({0, box.height});
    m_Cursor->setContentSize({kCursorWidth, box.height});
    showTail();
}

void ZRTextField::SetText(std::string_view text)
{
    m_WholeText = text;
    m_ShowsDefault = false;
    showTail();
}

void ZRTextField::setDefaultText(std::string_view text)
{
    SetText(text);
    m_DefaultText = m_WholeText;
    // Set after SetText(), which clears the flag.
    m_ShowsDefault = true;
    setColor(m_DefaultColor);
}

void ZRTextField::SetInputTextColor(Color color)
{
    m_InputColor = color;
    setColor(color);
}

void ZRTextField::SetDefaultTextColor(Color color)
{
    m_DefaultColor = color;
    setColor(color);
}

void ZRTextField::SetEditEnable(bool enabled)
{
    m_Editable = enabled;
    if (!enabled)
        _closeIME();
}

bool ZRTextField::_isInTextField(const Touch& touch) const
{
    return Rect{{0, -kTouchMargin}, {m_Box.width, m_Box.height + 2 * kTouchMargin}}.contains(
        toNodeSpace(touch.location));
}

bool ZRTextField::onTouchBegan(const Touch& touch)
{
    if (!m_Editable)
        return false;
    if (_isInTextField(touch))
        return true;

    // Only a touch beside the field restores the default; closing the keyboard with the enter key
    // leaves the field empty.
    if (m_WholeText.empty() && m_DefaultReturns)
        setDefaultText(m_DefaultText);
    _closeIME();
    return false;
}

void ZRTextField::onTouchEnded(const Touch& touch)
{
    if (!m_Editable || !_isInTextField(touch))
        return _closeIME();
    leaveDefaultText();
    _openIME();
}

/// A default number is a value to go on from; other default texts are only hints.
void ZRTextField::leaveDefaultText()
{
    setColor(m_InputColor);
    if (m_ShowsDefault && !m_OnlyDigits)
        SetText({});
    // Once cleared, later calls from append() leave the text alone, so typing on doesn't wipe what
    // is there.
    m_ShowsDefault = false;
}

void ZRTextField::_openIME()
{
    attachWithIME();
    // The cursor appears only if the keyboard was really obtained.
    m_Cursor->setVisible(hasKeyboard());
    m_Cursor->stopAllActions();
    m_Cursor->setOpacity(255);
    m_Cursor->run(forever(sequence(fadeOut(0.25f), fadeIn(0.25f))));
}

void ZRTextField::_closeIME()
{
    detachWithIME();
    keyboardLost();
}

void ZRTextField::keyboardLost()
{
    m_Cursor->setVisible(false);
    m_Cursor->stopAllActions();
}

void ZRTextField::onExit()
{
    _closeIME();
    TextField::onExit();
}

bool ZRTextField::onTextFieldInsertText(TextField*, std::string_view typed)
{
    const size_t enter = typed.find('\n');
    // Of "ab\ncd" only "ab" is added, and the rest is dropped as the keyboard closes. A lone line
    // break skips append(), which would otherwise clear a default hint.
    if (enter != 0)
        append(typed.substr(0, enter));
    if (enter != std::string_view::npos)
        _closeIME();
    return true;
}

void ZRTextField::append(std::string_view typed)
{
    leaveDefaultText();
    if (Utf8::length(m_WholeText) >= m_MaxLength)
        return;

    for (const char byte : typed) {
        // A number can't begin with 0: "007" typed into an empty field leaves "7", while a 0 after
        // a 5 gives "50".
        const char lowestDigit = m_WholeText.empty() ? '1' : '0';
        if (!m_OnlyDigits || (byte >= lowestDigit && byte <= '9'))
            m_WholeText += byte;
    }
    showTail();
}

bool ZRTextField::onTextFieldDeleteBackward(TextField*, std::string_view)
{
    // Cuts a whole character, however many bytes it has, so the text never ends in a broken one.
    m_WholeText.resize(lastCharacter(m_WholeText));
    showTail();
    return true;
}

void ZRTextField::showTail()
{
    // From the end backwards, so that the work follows the width of the box and not the length of the text.
    const std::string_view whole = m_WholeText;
    size_t start = whole.size();
    while (start > 0) {
        const size_t earlier = lastCharacter(whole.substr(0, start));
        setText(whole.substr(earlier));
        // With a box 100 wide and characters 30 wide, three fit at 90 and the fourth makes 120, so
        // `start` stays at the third from the end. The last character is kept even if it alone is
        // too wide.
        if (textSize().width > m_Box.width && start < whole.size())
            break;
        start = earlier;
    }
    // The loop uses the label for measuring and may leave one character too many in it. The
    // cursor's place is read only after this.
    setText(whole.substr(start));
    m_Cursor->setPositionX(textSize().width + kCursorGap);
}

void ZRTextField::keyboardWillShow(const KeyboardMove& move)
{
    // With the keyboard's top at 400 and the field's bottom at 150, 250 are covered and the field
    // rises by 260.
    const float covered = move.end.top() - toWorldSpace({}).y;
    if (covered <= 0)
        return;
    // Kept from the first call only. If the keyboard grows while the field is raised, storing the
    // raised position would keep the field from returning to its real place.
    if (!m_RestingPlace)
        m_RestingPlace = position();
    stopAllActions();
    run(moveTo(move.seconds, position() + Vec2(0, covered + kKeyboardGap)));
}

void ZRTextField::keyboardWillHide(const KeyboardMove& move)
{
    if (!m_RestingPlace)
        return;
    stopAllActions();
    run(moveTo(move.seconds, *m_RestingPlace));
}
