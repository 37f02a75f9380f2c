#include "PopupScreen.h"

#include "ScreenHelpers.h"

unsigned PopupScreen::s_Changes = 0;

void PopupScreen::setUpdate(bool show, unsigned param)
{
    noteChange();
    show ? onShow(param) : onHide();
}

void PopupScreen::close()
{
    playClick();
    setShow(false);
}
