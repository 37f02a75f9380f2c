/*
 * Passes a change of screen to onShow or onHide, and reports to MainMenuEvents after onShow has
 * run.
 */
#include "HubScreen.h"

#include "hub_events.h"

void HubScreen::setUpdate(bool show, unsigned param)
{
    if (!show)
        return onHide();
    onShow(param);
    setShowAction(true);
}

void HubScreen::setShowAction(bool show)
{
    if (show)
        MainMenuEvents::get().closeLayerChgShield();
    else
        MainMenuEvents::get().setLayerShow();
}
