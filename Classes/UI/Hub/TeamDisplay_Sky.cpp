/*
 * Scrolls two layers of sky, each a pair of tiles that take turns wrapping round. The update runs
 * from init on and stops with onHide, which also ends the fading that onShow starts on the near
 * tiles.
 */
#include "TeamDisplay_Sky.h"

#include "Toolkit.h"

namespace {

enum SkyZ { kWrappedZ = -2, kFarZ, kNearZ };

/// Moves a tile on, and back by `lap` when it has reached `end`. Answers whether it went back.
bool drift(Node* tile, float step, float end, float lap)
{
    const float x = tile->position().x + step;
    tile->setPositionX(x >= end ? x - lap : x);
    return x >= end;
}

} // namespace

bool CTeamDisplay_Sky::init()
{
    const Page page(this);
    for (int i = 0; i < 2; ++i) {
        m_Far[i] =
            page.picture({i * 852, 630}, fmt::format("new_03/SkyBg_2_{}.jpg", i + 1)).scale(1.68359375f).z(kFarZ);
        m_Near[i] = page.picture({i * 720, 630}, fmt::format("new_03/SkyBg_1_{}.png", i + 1)).scale(1.40625f).z(kNearZ);
    }
    scheduleUpdate();
    return true;
}

void CTeamDisplay_Sky::coverWindow()
{
    const Rect tile = m_Far[0]->boundingBox();
    setAnchorPoint({});
    // The far tile's own height sets the scale, and its bottom edge then lands on zero.
    setScale(CZRResolution::Instance()->getDesHeight() / tile.size.height);
    setPositionY(-tile.origin.y * scaleY());
}

void CTeamDisplay_Sky::update(float)
{
    for (int i = 0; i < 2; ++i) {
        if (drift(m_Far[i], 0.3f, 1200, 1704)) {
            // At 1200 a far tile returns to -504, 852 left of its partner, and goes behind it.
            m_Far[i]->setZOrder(kWrappedZ);
            m_Far[1 - i]->setZOrder(kFarZ);
        }
        drift(m_Near[i], 0.6f, 1050, 1292);
    }
}

void CTeamDisplay_Sky::onShow(unsigned)
{
    scheduleUpdate();
    for (Node* tile : m_Near)
        tile->run(forever(sequence(fadeOut(1), fadeIn(1))));
}

void CTeamDisplay_Sky::onHide()
{
    unscheduleUpdate();
    for (Node* tile : m_Near)
        tile->stopAllActions();
}
