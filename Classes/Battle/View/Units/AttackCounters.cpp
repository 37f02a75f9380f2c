#include "AttackCounters.h"

#include "Descriptions.h"
#include "Monster.h"
#include "Toolkit.h"

namespace {

/// Where the counter of each skill stands, in degrees counter-clockwise from the right.
constexpr float kAngles[kMonsterSkillSlots] = {180, 0, 135, 315, 45};

} // namespace

void AttackCounters::arrange(const Monster& monster, float width, float scale)
{
    removeAllChildren();
    m_Labels = {};

    const uint8_t font = GetFontTypeByAttType(monster.GetAttribute());
    for (uint8_t slot = 0; slot < kMonsterSkillSlots; ++slot) {
        if (monster.GetSkillID(slot) == 0)
            continue;
        const Vec2 way = directionOf(kAngles[slot]);
        const Vec2 at = Vec2{1 + way.x, 1 + 0.8f * way.y} * (width / 2);
        m_Labels[slot] = Page(this).text(at, font).fontSize(54).scale(0.6f / scale);
    }
    refresh(monster);
}

void AttackCounters::refresh(const Monster& monster)
{
    for (uint8_t slot = 0; slot < kMonsterSkillSlots; ++slot) {
        if (!m_Labels[slot])
            continue;
        m_Labels[slot]->setNumber(monster.GetRound(slot));
        m_Labels[slot]->setColor(monster.GetRound(slot) > 1 ? kWhite : kRed);
    }
}
