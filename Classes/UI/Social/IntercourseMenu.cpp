/*
 * Fills a list with two picture buttons, one turning to the friends screen and one only floating a
 * tip.
 */
#include "IntercourseMenu.h"

#include "Toolkit.h"

bool CIntercourseMenu::init()
{
    const HubFrame frame(this);
    // Only the view grows with GetAdaptiveAddHeight; each entry keeps its height of 120.
    CZRTableView* list = frame.bottom.list({0, 150}, {640, 588 + GetAdaptiveAddHeight()}, {640, 120});
    const auto addEntry = [&](std::string_view picture, uint16_t caption, const WidgetHandler& onClick) {
        Page(this).newCell(list).rowButton({320, 60}, picture, onClick).caption(textOf(caption), 47);
    };
    addEntry("new_03/IntercourseFriendBG.png", 40401, &CIntercourseMenu::openFriends);
    addEntry("new_03/IntercourseUnionBG.png", 40402, &floatNotOpenTip);
    return true;
}

void CIntercourseMenu::openFriends()
{
    playClick();
    turnTo(kMainLayerFriends);
}
