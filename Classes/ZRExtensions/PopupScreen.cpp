#include "PopupScreen.h"

#include "ScreenHelpers.h"

void PopupScreen::close()
{
    playClick();
    setShow(false);
}
