/*
 * While started, a timer shows the next buff every half second, and hides the icon when the list
 * is empty.
 */
#include "BuffIcons.h"

#include "TextFormat.h"
#include "Toolkit.h"
#include "battle_types.h"

bool BuffIcons::init()
{
    setVisible(false);
    m_Arrow = Page(this).picture({30, 10}, "BuffAct.png");
    return true;
}

void BuffIcons::start()
{
    clear();
    setVisible(false);
    schedule(&BuffIcons::_displayBuffIcon, 0.5f);
}

void BuffIcons::stop()
{
    setVisible(false);
    unschedule(&BuffIcons::_displayBuffIcon);
}

void BuffIcons::_displayBuffIcon()
{
    setVisible(!m_BuffTags.empty());
    if (m_BuffTags.empty())
        return;

    // `clear` leaves the index alone, so it may lie past the end of a newer, shorter list.
    if (m_BuffIdx >= m_BuffTags.size())
        m_BuffIdx = 0;
    const uint8_t buff = m_BuffTags[m_BuffIdx++];
    setPicture(formatString("BuffUp_%d.png", buff));
    m_Arrow->setRotation(buff == kBuffAttackDown ? 0 : 180);
}
