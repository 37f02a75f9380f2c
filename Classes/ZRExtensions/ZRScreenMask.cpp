/*
 * Lays pictures over the margins that CZRResolution reports, so that class must be initialised
 * first. Only the top and bottom pictures are remembered, because only they are switched later.
 */
#include "ZRScreenMask.h"

#include "Page.h"

using namespace engine;

bool CZRScreenMask::init()
{
    constexpr float kThickness = 200;
    const float left = CZRResolution::Instance()->getXRadiusOffest();
    const float bottom = CZRResolution::Instance()->getYRadiusOffest();

    const Page page(this);
    if (left > 0) {
        page.picture({left - kThickness, 0}, "Image/ScreenMaskLeft.jpg").anchor({});
        // Reaches 2 units into the design area, so that no gap shows at the seam.
        page.picture({left + kDesignSize.width - 2, 0}, "Image/ScreenMaskRight.jpg").anchor({});
    }
    if (bottom > 0) {
        m_Top = page.picture({0, bottom + kDesignSize.height}, "Image/ScreenMaskTop.jpg").anchor({}).hidden();
        m_Bottom = page.picture({0, bottom}, "Image/ScreenMaskBot.jpg").anchor({0, 1});
    }
    return true;
}

void CZRScreenMask::setMaskVisible(bool visible)
{
    // Both pointers are set together, so one test covers both.
    if (!m_Top)
        return;
    m_Top->setVisible(visible);
    m_Bottom->setVisible(visible);
}
