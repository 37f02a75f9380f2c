/*
 * Builds the title picture, the valley first and then the heroes and the logo.
 */
#include "Login.h"

#include "Toolkit.h"

bool CLogin::init()
{
    if (!CZRUpdateLayer::init())
        return false;

    addValley(this);
    const Page page(this);
    page.picture({320, 480}, "new_02/LoginHero.png");
    page.picture({320, 160}, "new_02/LogoIcon.png");
    return true;
}

void CLogin::addValley(Node* screen)
{
    const auto valley = Page(screen).picture({320, 480}, "new_02/Logebg.jpg");
    // A picture 960 high grows by 1136 / 960, about 1.18, for a height of 1136; the 1 keeps it
    // from shrinking for a lower one.
    valley.scale(std::max(1.f, CZRResolution::Instance()->getDesHeight() / valley->contentSize().height));
}
