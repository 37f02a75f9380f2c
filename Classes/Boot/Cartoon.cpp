/*
 * Shows one comic page at a time on a black ground and hides it at a touch.
 */
#include "Cartoon.h"

#include "ReplyHelpers.h"
#include "Toolkit.h"

bool CCartoon::init()
{
    if (!PopupScreen::init())
        return false;

    const PopupFrame frame(this);
    addChild(ColorLayer::create(withOpacity(kBlack, 255)), -1);
    m_Page = frame.picture({320, 480});
    setTouchEnabled(true);
    return true;
}

void CCartoon::showCartoon(uint8_t number)
{
    // Kept for onTouchBegan, which enters the tutorial dungeon only after the opening page and
    // registers the wait only if that succeeds.
    m_Number = number;
    m_Page->setPicture(fmt::format("new_ui/Cartoon_{}.jpg", number));
    setShow(true);
}

bool CCartoon::onTouchBegan(const Touch&)
{
    setShow(false);
    if (m_Number == replies::kOpeningCartoon && replies::enterTutorialDungeon(kFirstTutorialDungeon))
        ShellLink::get().registerWaitControl();
    return true;
}
