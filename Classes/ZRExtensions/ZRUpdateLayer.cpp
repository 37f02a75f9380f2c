/*
 * Changes visibility, touch and updates together; where touch follows visibility, leaving turns it
 * off and entering turns it on for a visible layer.
 */
#include "ZRUpdateLayer.h"

void CZRUpdateLayer::setShow(bool show, unsigned param)
{
    if (isVisible() == show)
        return;
    if (m_TouchFollowsShow)
        setTouchEnabled(show);
    setVisible(show);
    setUpdate(show, param);
}

void CZRUpdateLayer::onEnter()
{
    if (m_TouchFollowsShow && isVisible())
        setTouchEnabled(true);
}

void CZRUpdateLayer::onExit()
{
    if (m_TouchFollowsShow)
        setTouchEnabled(false);
}
