/*
 * Shared groundwork for the views of heroes and monsters: buff icons, delayed hits, floating
 * numbers and idle motion. Derived views supply the unit and the way a hit looks. They have to
 * call `_playDueHits` with the elapsed seconds, or queued hits never show.
 */
#include "UnitView.h"

#include "BattleUI.h"
#include "BuffIcons.h"
#include "Creature.h"
#include "EffectQueue.h"
#include "Random.h"
#include "Toolkit.h"

bool UnitView::init()
{
    setAnchorPoint({0.5f, 0.5f});
    m_BuffIcons = Page(this).add({}, BuffIcons::create()).z(1);
    scheduleUpdate();
    return true;
}

void UnitView::setBuffTag(uint8_t tag)
{
    if (tag == kClearBuffTags)
        m_BuffIcons->clear();
    else
        m_BuffIcons->add(tag);
}

void UnitView::_queueHit(const T_UnitByHit& hit)
{
    if (hit.delay == 0)
        _byHit(hit);
    else
        m_UnitByHits.push_back(hit);
}

void UnitView::_playDueHits(float seconds)
{
    // The queue is in order again before the first of them plays, whatever that sets off.
    std::vector<T_UnitByHit> due;
    // Hits due in the same frame play in the order they were queued, not by how long they are
    // overdue.
    for (T_UnitByHit& hit : m_UnitByHits) {
        if ((hit.delay -= seconds) <= 0)
            due.push_back(hit);
    }
    std::erase_if(m_UnitByHits, [](const T_UnitByHit& hit) { return hit.delay <= 0; });

    for (const T_UnitByHit& hit : due)
        _byHit(hit);
}

Vec2 UnitView::_knockBack(const T_UnitByHit& hit, float length) const
{
    return toVec(GetUnitVector(toPoint(position()) - hit.hitPos)) * length;
}

void UnitView::_playHitEffect(const T_UnitByHit& hit) const
{
    // An edge hit is shown where the collision helper places it for the unit's radius, others at
    // the hit point itself.
    const T_Point at =
        hit.onEdge ? GetCollisionPositionTar(hit.hitPos, toPoint(position()), _unit().GetCollisionR()) : hit.hitPos;
    battleUI().effects().playByHitEffect(toVec(at), hit);
}

void UnitView::_floatNumber(int value, uint8_t attribute, float size, float points) const
{
    // Picks one of seven factors from 0.7 to 1.3.
    if (size == 0)
        size = (Random::shared().below(7) + 7) / 10.f;
    battleUI().numbers().showFloatDamage(position(), _unit().GetCollisionR(), value, attribute, size * points);
}

Vec2 UnitView::_home() const
{
    return toVec(_unit().GetPosition());
}

void UnitView::_setUIScale(float scale)
{
    // Kept apart from the node's scale, which actions may change for a while.
    m_UIScale = scale;
    setScale(scale);
}

void UnitView::_stopMoving()
{
    removeGrid();
    stopAllActions();
}

void UnitView::_startBobbing(float beat)
{
    // A radius of 96 doubles the beat. The wait before it is 0 to 0.6 seconds, in steps of 0.05.
    const float rise = beat * _unit().GetOjRadius() / kUsualRadius;
    run(sequence(delay(Random::shared().below(13) * 0.05f), bob(rise)));
}

void UnitView::_raiseDust(Vec2 at, int zOrder)
{
    EffectQueue::playAnimation("AniFallDown_", 0.1f, 5, 1, &battleUI(), at, zOrder, 1.5f);
}
