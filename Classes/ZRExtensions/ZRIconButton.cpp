/*
 * Adds a second sprite to the button and passes opacity, colour, actions and press effects on to
 * both. The base class handles the icon, and each override then does the same for `m_Background`.
 */
#include "ZRIconButton.h"

using namespace engine;

CZRIconButton* CZRIconButton::create(std::string_view background, std::string_view normal, std::string_view selected,
                                     std::string_view disabled)
{
    auto* button = make<CZRIconButton>();
    button->m_Background = Sprite::create(background);
    if (!button->m_Background || !button->initWithNames(normal, selected, disabled))
        return nullptr;
    // Both sprites have depth 0, so this one has to be added after `initWithNames` has added the
    // icon to be drawn over it.
    button->addChild(button->m_Background, 0, kIconButtonBackground);
    return button;
}

bool CZRIconButton::isInBoundingbox(Vec2 point) const
{
    return image()->boundingBox().contains(toNodeSpace(point));
}

void CZRIconButton::setOpacity(uint8_t opacity)
{
    setButtonOpacity(opacity);
    setBGSpriteOpacity(opacity);
}

void CZRIconButton::setColor(Color color)
{
    setButtonColor(color);
    setBGSpriteColor(color);
}

void CZRIconButton::runChildAction(const Action& action)
{
    CZRButton::runChildAction(action);
    m_Background->run(action);
}

void CZRIconButton::showEffects(bool pressed)
{
    CZRButton::showEffects(pressed);
    applyEffects(*m_Background, pressed);
}
