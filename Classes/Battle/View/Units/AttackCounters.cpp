/*
 * Lays out a monster's skill counters and switches each between two badges. `arrange` rebuilds
 * them from the slots in use; `refresh` then only writes the rounds and picks the badge.
 */
#include "AttackCounters.h"

#include "Descriptions.h"
#include "Monster.h"
#include "Toolkit.h"

namespace {

/// Where the counter of each skill stands, in degrees counter-clockwise from the right.
constexpr float kAngles[kMonsterSkillSlots] = {180, 0, 135, 315, 45};

constexpr uint16_t kDueFont = 59;

} // namespace

void AttackCounters::arrange(const Monster& monster, float width, float scale)
{
    removeAllChildren();
    // The labels went with the children, so the pointers to them must go too.
    m_Counters.clear();

    for (uint8_t slot = 0; slot < kMonsterSkillSlots; ++slot) {
        if (monster.GetSkillID(slot) == 0)
            continue;
        const Vec2 way = directionOf(kAngles[slot]);
        // For slot 2, at 135 degrees, and a width of 200 the badge sits near (29, 157). The
        // inverse scale keeps its size on screen the same for every monster.
        const auto counter = Page(this).group(Vec2{1 + way.x, 1 + 0.8f * way.y} * (width / 2)).scale(1 / scale);
        const auto calm = counter.picture({}, "RoundCounter.png");
        const auto due = counter.picture({}, "RoundCounterDue.png").run(pulse(0.3f, 1.1f, 0.9f));
        m_Counters.push_back({slot, calm.text(calm.middle(), GetFontTypeByAttType(monster.GetAttribute())).fontSize(28),
                              due.text(due.middle(), kDueFont)});
    }
    refresh(monster);
}

void AttackCounters::refresh(const Monster& monster)
{
    for (const Counter& counter : m_Counters) {
        const uint8_t rounds = monster.GetRound(counter.skillSlot);
        counter.calm->setNumber(rounds);
        counter.calm->parent()->setVisible(rounds > 1);
        counter.due->setNumber(rounds);
        counter.due->parent()->setVisible(rounds <= 1);
    }
}
