/*
 * Shows a logo on white and moves on after kSecondsShown. A restart starts its timer in init and
 * launches the game; otherwise the timer starts when the screen is shown, stops when it is hidden,
 * and leads to the next scene.
 */
#include "GameLogo.h"

#include "GameManager.h"
#include "Toolkit.h"

namespace {

constexpr float kSecondsShown = 1;

} // namespace

bool CGameLogo::init(bool restart)
{
    if (!CZRUpdateLayer::init())
        return false;

    m_Restart = restart;
    if (restart)
        scheduleOnce(&CGameLogo::_runLoadingBar, kSecondsShown);

    const CZRResolution* resolution = CZRResolution::Instance();
    // The white begins at the window's corner, outside the design area, to cover the margins too.
    const Vec2 windowCorner{-resolution->getXRadiusOffest(), -resolution->getYRadiusOffest()};
    Page page(this);
    page.add(windowCorner, ColorLayer::create(withOpacity(kWhite, 255)));
    page.picture({320, 480}, "Image/Zorrin_Logo.png");
    return true;
}

void CGameLogo::setUpdate(bool show, unsigned)
{
    if (m_Restart)
        return;
    if (show)
        scheduleOnce(&CGameLogo::_runLoadingBar, kSecondsShown);
    else
        unschedule(&CGameLogo::_runLoadingBar);
}

void CGameLogo::_runLoadingBar()
{
    if (m_Restart)
        CGameManager::launch();
    else
        CGameManager::Instance()->runScene(kSceneStateModeSel);
}
