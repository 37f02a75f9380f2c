/*
 * Draws a push button with one sprite, whose picture is swapped between a normal, a selected and a
 * disabled face. Both ways of creating it end in `initWithFaces`, which has to succeed before the
 * button is used, since the other methods reach for `m_Image` unchecked. Pressing and switching
 * off are stored as flags, from which `showFace` chooses the picture. Growing and greying then
 * work on the same sprite, apart from that choice.
 */
#include "ZRButton.h"

#include "Log.h"
#include "SpriteFrames.h"
#include "ZRLabelFont.h"

using namespace engine;

namespace {

constexpr float kPressedScale = 1.1f;

} // namespace

CZRButton* CZRButton::create(std::string_view normal, std::string_view selected, std::string_view disabled)
{
    auto* button = make<CZRButton>();
    return button->initWithNames(normal, selected, disabled) ? button : nullptr;
}

CZRButton* CZRButton::createWithEncryptSpriteFrameName(std::string_view normal, std::string_view selected,
                                                       std::string_view disabled)
{
    return create(decryptedName(normal), decryptedName(selected), decryptedName(disabled));
}

CZRButton* CZRButton::createWithSpriteFrame(const Picture& normal, const Picture& selected, const Picture& disabled)
{
    auto* button = make<CZRButton>();
    return button->initWithFaces({normal}, {selected}, {disabled}) ? button : nullptr;
}

bool CZRButton::initWithNames(std::string_view normal, std::string_view selected, std::string_view disabled)
{
    const auto face = [](std::string_view name, Picture (*find)(std::string_view)) {
        return name.empty() ? Face() : Face{find(name), std::string(name)};
    };
    return initWithFaces(face(normal, pictureOrStandIn), face(selected, findPicture), face(disabled, findPicture));
}

bool CZRButton::initWithFaces(Face normal, Face selected, Face disabled)
{
    // The normal face is what `showFace` falls back on, so a button without one is refused.
    if (!normal.picture) {
        logProblem("[Error][CZRButton::init]");
        return false;
    }

    m_Normal = std::move(normal);
    m_Selected = std::move(selected);
    m_Disabled = std::move(disabled);
    // Faces made from pictures carry no name, so their sprite has to come from the picture itself.
    m_Image = m_Normal.name.empty() ? Sprite::create(m_Normal.picture) : Sprite::create(m_Normal.name);
    addChild(m_Image, 0, kButtonTagImage);
    setContentSize({});
    return true;
}

void CZRButton::setNormalStateEncryptTexName(std::string_view file)
{
    replace(m_Normal, decryptedName(file));
}

void CZRButton::replace(Face& face, std::string_view name)
{
    // A state that was left out at creation stays left out. The lookup comes before the
    // assignment, so a name that isn't found keeps the old face.
    if (!face.picture || name.empty())
        return;
    if (const Picture picture = findPicture(name)) {
        face = {picture, std::string(name)};
        showFace();
    }
}

void CZRButton::showFace()
{
    // Being switched off goes before being pressed, but only with a disabled picture. Without one,
    // a button that is both off and highlighted shows its selected face, or the normal one if that
    // is lacking too.
    const Face& face = m_SwitchedOff && m_Disabled.picture   ? m_Disabled
                       : m_Highlighted && m_Selected.picture ? m_Selected
                                                             : m_Normal;
    if (face.name.empty() || !m_Image->setPicture(face.name))
        m_Image->setPicture(face.picture);
}

CZRLabelFont* CZRButton::caption() const
{
    return childByTag<CZRLabelFont>(kButtonTagCaption);
}

void CZRButton::setUsable(bool usable, Color tint)
{
    setStateEnabled(usable);
    setColor(usable ? kWhite : tint);
    // `setColor` reaches the picture only, so the caption has to be given the same colour here.
    if (CZRLabelFont* label = caption())
        label->setColor(color());
}

void CZRButton::setLayerHighed(bool pressed)
{
    if (!m_HighlightEnabled || pressed == m_Highlighted)
        return;
    m_Highlighted = pressed;
    if (m_Selected.picture)
        showFace();
    showEffects(pressed);
}

void CZRButton::applyEffects(Sprite& part, bool pressed) const
{
    // The bits are tested one by one, so 3 both grows and greys. Letting go sets scale 1 and
    // white, not the values from before the press.
    if (m_Effects & kButtonEffectGrow)
        part.setScale(pressed ? kPressedScale : 1);
    if (m_Effects & kButtonEffectGrey)
        part.setColor(pressed ? kGrey : kWhite);
}

void CZRButton::setTouchEnabled(bool enabled)
{
    // The flag has to change before `showFace` reads it.
    m_SwitchedOff = !enabled;
    if (m_Disabled.picture)
        showFace();
    if (!enabled)
        clearTouchRecord();
    CZRLayer::setTouchEnabled(enabled);
}

void CZRButton::setOpacity(uint8_t opacity)
{
    CZRLayer::setOpacity(opacity);
    m_Image->setOpacity(opacity);
}

void CZRButton::setColor(Color color)
{
    CZRLayer::setColor(color);
    m_Image->setColor(color);
}
