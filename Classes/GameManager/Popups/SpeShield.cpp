/*
 * Lays two half-transparent bands over the top and bottom of the screen and claims only the
 * touches that fall on them.
 */
#include "SpeShield.h"

#include "Toolkit.h"

bool CSpeShield::init()
{
    if (!PopupScreen::init())
        return false;

    constexpr Rgba shade = withOpacity(kBlack, 128);
    Page page(this);
    page.add({320, 882}, DrawLine(shade, {640, 156})).keep(kKeepCenter, kKeepTop);
    page.add({320, 75}, DrawLine(shade, {640, 150})).keep(kKeepCenter, kKeepBottom);
    setTouchPriority(kPopupPriority);
    setTouchEnabled(true);
    return true;
}

bool CSpeShield::onTouchBegan(const Touch& touch)
{
    const Vec2 point = toNodeSpace(touch.location);
    // The bands are this layer's children, so their boxes are compared with the point in its own
    // space.
    return std::ranges::any_of(children(), [point](const Node* band) { return band->boundingBox().contains(point); });
}
