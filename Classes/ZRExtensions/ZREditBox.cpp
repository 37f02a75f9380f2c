/*
 * Puts a text field into a layer and, if wanted, a stretched picture behind it. The field does the
 * editing, while the box hands size, visibility and touch priority on to it.
 */
#include "ZREditBox.h"

#include "NineSlice.h"
#include "Page.h"

using namespace engine;

ZREditBox* ZREditBox::create(int width, int height, int textX, int textY, int fontSize)
{
    constexpr float kHeightPerFontSize = 1.3f;
    constexpr int kIndent = 5;

    // A height of 30 gives 30 / 1.3 = 23.08, which is cut to 23.
    if (fontSize == 0)
        fontSize = static_cast<int>(static_cast<float>(height) / kHeightPerFontSize);

    auto* box = make<ZREditBox>();
    box->setContentSize({width, height});
    box->m_Field = Page(box).add({textX + kIndent, textY}, ZRTextField::create(width, height, fontSize));
    return box;
}

// On a box scaled 2 by 1 the field gets 0.5 by 1, which cancels the stretch. An even scale is left
// to act on the text.
void ZREditBox::setDefaultText(std::string_view text)
{
    m_Field->setDefaultText(text);
    // A box that is stretched in one direction must not distort its text.
    if (scaleX() != scaleY())
        m_Field->setScale(1 / scaleX(), 1 / scaleY());
}

void ZREditBox::SetBackground(std::string_view picture)
{
    if (m_Background)
        m_Background->removeFromParent();
    // The new picture takes over the field's visibility, so a hidden box stays hidden.
    m_Background = Page(this).panel({}, picture, contentSize()).anchor({}).z(-1).shown(m_Field->isVisible());
}

void ZREditBox::ReSetSize(Size size)
{
    setContentSize(size);
    m_Field->setBoxSize(size);
    if (m_Background)
        m_Background->setContentSize(size);
}

void ZREditBox::setVisible(bool visible)
{
    m_Field->setVisible(visible);
    if (m_Background)
        m_Background->setVisible(visible);
}

void ZREditBox::setTouchPriority(int priority)
{
    CZRLayer::setTouchPriority(priority);
    m_Field->setTouchPriority(priority);
}

ZREditBox* addEditField(const Page& page, Vec2 at)
{
    page.picture(at, "new_02/FreSearchBg.png").scale(1, 1.3f);
    // 15 is half the height. The text starts 15 + 5 points into the box, so 155 left of the
    // middle.
    ZREditBox* box = page.add(at - Vec2(175, 15), ZREditBox::create(330, 30, 15, 0, 25));
    box->SetDefaultTextColor(kGrey);
    box->SetInputTextColor(kMint);
    box->SetCursorColor(kWhite);
    box->setInputMaxLength(32);
    return box;
}
