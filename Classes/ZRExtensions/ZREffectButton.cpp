/*
 * Shows a button's state by making whole sprites visible or invisible, rather than by swapping one
 * picture. Presses and the touch switch set flags, and `showParts` works out from them which
 * sprites are seen. The normal and selected sprites have to exist, while the disabled one may be
 * null and is left out of `parts`.
 */
#include "ZREffectButton.h"

#include "Log.h"
#include "SpriteFrames.h"

using namespace engine;

CZREffectButton* CZREffectButton::create(Sprite* normal, Sprite* selected, Sprite* disabled)
{
    if (!normal || !selected) {
        logProblem("[Error][CZREffectButton::init]");
        return nullptr;
    }

    auto* button = make<CZREffectButton>();
    button->addChild(button->m_Normal = normal, 0, kEffectButtonNormal);
    button->addChild(button->m_Selected = selected, 0, kEffectButtonSelected);
    button->addChild(button->m_Disabled = disabled, 0, kEffectButtonDisabled);
    button->setContentSize({});
    button->showParts();
    return button;
}

CZREffectButton* CZREffectButton::create(std::string_view normal, std::string_view selected, std::string_view disabled)
{
    return create(Sprite::create(normal), Sprite::create(selected), Sprite::create(disabled));
}

void CZREffectButton::setDisabledStateTexName(std::string_view name)
{
    SetSpriteDisplayFrame(m_Disabled, name);
}

Size CZREffectButton::getButtonSize(E_TAG_ZREFFECTBUTTON part) const
{
    const Node* sprite = childByTag(part);
    return sprite ? sprite->boundingBox().size : Size();
}

void CZREffectButton::setLayerHighed(bool pressed)
{
    // Both flags have to be up to date before `showParts` runs, as it reads nothing else about the
    // button's state.
    m_Highlighted = pressed;
    showParts();
}

void CZREffectButton::setTouchEnabled(bool enabled)
{
    m_SwitchedOff = !enabled;
    showParts();
    if (!enabled)
        clearTouchRecord();
    CZRLayer::setTouchEnabled(enabled);
}

void CZREffectButton::showParts()
{
    // Being switched off cancels the pressed look, even without a disabled sprite; then the normal
    // one stays visible. While pressed, the normal sprite remains under the selected one unless
    // `m_HidesNormal` is set.
    const bool looksPressed = m_Highlighted && !m_SwitchedOff;
    const bool looksDisabled = m_SwitchedOff && m_Disabled;
    m_Normal->setVisible(!looksDisabled && !(looksPressed && m_HidesNormal));
    m_Selected->setVisible(looksPressed);
    if (m_Disabled)
        m_Disabled->setVisible(looksDisabled);
}

// Leaves out a null disabled sprite, so the loops over the parts need no check of their own.
std::vector<Sprite*> CZREffectButton::parts() const
{
    if (m_Disabled)
        return {m_Normal, m_Selected, m_Disabled};
    return {m_Normal, m_Selected};
}

void CZREffectButton::setOpacity(uint8_t opacity)
{
    CZRLayer::setOpacity(opacity);
    for (Sprite* part : parts())
        part->setOpacity(opacity);
}

void CZREffectButton::setColor(Color color)
{
    CZRLayer::setColor(color);
    for (Sprite* part : parts())
        part->setColor(color);
}

void CZREffectButton::runChildAction(const Action& action)
{
    for (Sprite* part : parts())
        part->run(action);
}

bool CZREffectButton::isResponseDownEvent() const
{
    return getTouch() && isInRangeOf(*m_Normal, getTouch()->location);
}

// The selected sprite may cover another area than the normal one, so a touch within range of
// either is accepted here.
bool CZREffectButton::isResponseUpEvent() const
{
    return isResponseDownEvent() || (getTouch() && isInRangeOf(*m_Selected, getTouch()->location));
}
