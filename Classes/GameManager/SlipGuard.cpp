#include "SlipGuard.h"

#include "Clock.h"
#include "PopupScreen.h"
#include "ShellLink.h"

#include <algorithm>
#include <climits>

using namespace engine;

namespace {

constexpr double kSecondsApart = 0.35;
constexpr float kPointsApart = 40;

/// These are tapped through, and quickly by who knows them.
constexpr E_Popup kTales[] = {kPopupGuide, kPopupPlot, kPopupStoryResume, kPopupCartoon};

} // namespace

bool SlipGuard::init()
{
    setTouchPriority(INT_MIN);
    setTouchEnabled(true);
    return true;
}

/// It takes part in every touch, and keeps to itself only the slips.
bool SlipGuard::onTouchBegan(const Touch& touch)
{
    const bool slip = isSlip(touch.location);
    setSwallowsTouches(slip);
    if (!slip)
        m_Changes = PopupScreen::changes();
    return true;
}

void SlipGuard::onTouchEnded(const Touch& touch)
{
    m_LastPlace = touch.location;
    m_LastEnd = Clock::seconds();
}

bool SlipGuard::isSlip(Vec2 place) const
{
    return PopupScreen::changes() != m_Changes && Clock::seconds() - m_LastEnd < kSecondsApart &&
           place.distanceTo(m_LastPlace) < kPointsApart &&
           std::ranges::none_of(kTales, [](E_Popup tale) { return ShellLink::get().isPopupShown(tale); });
}
