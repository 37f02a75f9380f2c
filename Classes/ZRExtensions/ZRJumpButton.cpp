/*
 * Lays an effect button over a background and lets its normal sprite bounce until it is told to
 * rest.
 */
#include "ZRJumpButton.h"

#include "Actions.h"

using namespace engine;

CZRJumpButton* CZRJumpButton::create(std::string_view background, std::string_view normal, std::string_view selected)
{
    auto* jumper = make<CZRJumpButton>();
    jumper->m_Button = CZREffectButton::create(normal, selected);
    if (!jumper->m_Button)
        return nullptr;

    jumper->m_Button->setNormalCloseWhenBtnDown(true);
    jumper->m_Button->setPosition({1, 3});
    // -99 and -100 are tags, not depths; the button is drawn on top because it is added last.
    jumper->addChild(Sprite::create(background), 0, -99);
    jumper->addChild(jumper->m_Button, 0, -100);
    return jumper;
}

void CZRJumpButton::setJump(bool jumps)
{
    constexpr float kHeight = 8;

    m_Jumps = jumps;
    Node* picture = m_Button->childByTag(kEffectButtonNormal);
    // Stopping the old jump and resetting the position keeps repeated calls, also from `onEnter`,
    // from adding up. A resting picture stands at 8, the height of the jump.
    picture->stopAllActions();
    picture->setPosition({0, jumps ? 0 : kHeight});
    if (jumps)
        picture->run(forever(jumpBy(1, {}, kHeight, 2)));
}
