/*
 * Moves one bullet along a fixed ray, frame by frame, until it leaves the field or the rules
 * report a unit of the other side on its line.
 */
#include "SpreadBullet.h"

#include "PveBattle.h"
#include "battle_screen.h"

CSpreadBullet* CSpreadBullet::create(const SkillLook& look, engine::Vec2 from, float angle, std::string_view picture,
                                     float wait)
{
    auto* bullet = engine::make<CSpreadBullet>();
    if (!bullet->setPicture(picture))
        return nullptr;

    bullet->m_Look = look;
    bullet->m_Path = T_Ray(angle, toPoint(from));
    bullet->m_Wait = wait;
    bullet->setPosition(from);
    bullet->setRotation(-angle);
    bullet->setVisible(false);
    bullet->scheduleUpdate();
    return bullet;
}

void CSpreadBullet::update(float seconds)
{
    // Being hidden doubles as the waiting state. The frame that ends the wait just shows the
    // bullet; it moves from the next one on.
    if (!isVisible()) {
        m_Wait -= seconds;
        return setVisible(m_Wait <= 0);
    }

    setPosition(position() + toVec(m_Path.direction) * (m_Look.speed * seconds));
    if (_hasLeftField() || _touchesFoe())
        removeFromParent();
}

bool CSpreadBullet::_hasLeftField() const
{
    const auto [x, y] = position();
    // A width of 20 lets it go to x -30 or 670 and y 990 before it is removed; the lower limit of
    // 194 ignores the width.
    const float reach = m_Look.width;
    return x < -10 - reach || x > 650 + reach || y < 194 || y > 970 + reach;
}

bool CSpreadBullet::_touchesFoe() const
{
    const T_Point at = toPoint(position());
    if (m_Look.side == kSkillSideMonster)
        return battle().IsHeroLineCollision(at, m_Path, m_Look.width) != nullptr;
    return battle().IsMonsterLineCollision(at, m_Path, m_Look.width) != nullptr;
}
