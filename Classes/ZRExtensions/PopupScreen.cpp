#include "PopupScreen.h"

#include "Input.h"
#include "ScreenHelpers.h"

unsigned PopupScreen::s_Changes = 0;

void PopupScreen::setUpdate(bool show, unsigned param)
{
    noteChange();
    if (show) // or whoever it covers would go on taking letters
        engine::TextReceiver::putKeyboardAway();
    show ? onShow(param) : onHide();
}

void PopupScreen::close()
{
    playClick();
    setShow(false);
}
