#include "AutoTurn.h"

#include "AngleSel.h"
#include "BattleUI.h"
#include "Random.h"

using namespace engine;

namespace {

constexpr float kPauseSeconds = 0.5f;
constexpr float kDragSeconds = 1;
constexpr float kDragLength = 200;

bool oneInFive()
{
    return Random::shared().below(5) == 0;
}

int jitter()
{
    return Random::shared().below(21) - 10;
}

bool wantsAidHero()
{
    const PveBattle& fight = battle();
    return fight.GetAidPos() != kNoSlot && fight.GetUseAidHeroNum() == 0 &&
           (fight.IsLastBatch() || fight.IsBossBatch()) && oneInFive();
}

/// Where a drag from `start` ends that aims at `target`; one on the very spot is taken as straight ahead.
Vec2 _getAutoDirEnd(Vec2 start, Vec2 target)
{
    const Vec2 away = start == target ? Vec2(0, -1) : start - target;
    return start + away * (kDragLength / away.length());
}

/// A team-mate that is no farther than the nearest monster is worth more: it fires its friend skill.
const Creature* chooseTarget(T_Point start)
{
    PveBattle& fight = battle();
    if (fight.GetRound() == 1)
        return fight.GetRandMonster(Random::shared().below(100));

    const Monster* monster = fight.GetMonsterByDis(start, kNearest);
    const Hero* mate = fight.GetHeroByDis(start, kNearest, fight.GetAttackerIdx());
    if (!monster || !mate || fight.GetLiveMonsterNum() == 1)
        return monster;
    if (GetDistance(start, monster->GetPosition()) < GetDistance(start, mate->GetPosition()))
        return monster;
    return mate;
}

Vec2 chooseDragEnd(Vec2 start)
{
    if (battle().GetRound() == 1 && oneInFive())
        return Vec2(-200, jitter()) - start;

    const Creature* target = chooseTarget(toPoint(start));
    const Vec2 offset{jitter(), jitter()};
    return _getAutoDirEnd(start, target ? toVec(target->GetPosition()) : start) + offset;
}

} // namespace

void AutoTurn::StartAutoBattle()
{
    if (IsAutoBattleIng())
        return;

    const bool armed = battleUI().isDoUniqueSkl(); // by the player, before handing over
    const Hero& attacker = *battle().GetAttackHero();
    if (!armed && wantsAidHero())
        SetAutoBattleState(Step::BeforeAidHero);
    else if (!armed && attacker.GetUniqueSkill() && attacker.GetSklRound() == 0)
        SetAutoBattleState(Step::BeforeUniqueSkill);
    else
        SetAutoBattleState(Step::Drag);
}

void AutoTurn::update(float seconds)
{
    // A fallen hero can be revived only before the launch.
    if (!IsAutoBattleIng() || battleUI().revival().isUndecided())
        return;

    m_AutoTime -= seconds;
    if (m_AutoTime > 0) {
        if (m_AutoState == Step::Drag)
            battleUI().getAngleSel()->touchMoved(mix(m_AutoEnd, m_AutoStart, m_AutoTime / kDragSeconds));
        return;
    }

    switch (m_AutoState) {
    case Step::BeforeAidHero: return SetAutoBattleState(Step::AidHero);
    case Step::BeforeUniqueSkill: return SetAutoBattleState(Step::UniqueSkill);
    case Step::Drag: return _release();
    default: return SetAutoBattleState(Step::Drag);
    }
}

void AutoTurn::SetAutoBattleState(Step step)
{
    m_AutoState = step;
    m_AutoTime = step == Step::Drag ? kDragSeconds : kPauseSeconds;
    if (step == Step::AidHero) {
        battleUI().getBattleMenu()->UseAidHero();
    } else if (step == Step::UniqueSkill) {
        battleUI().getBattleMenu()->UseUniqueSkill();
    } else if (step == Step::Drag) {
        m_AutoStart = toVec(battle().GetAttackHero()->GetPosition());
        m_AutoEnd = chooseDragEnd(m_AutoStart);
        battleUI().getAngleSel()->touchBagan(m_AutoStart);
    }
}

/// The player's touches are refused meanwhile, so a drag that has launched nothing must be made again.
void AutoTurn::_release()
{
    m_AutoState = Step::Idle;
    battleUI().getAngleSel()->touchEnded();
    if (battle().IsAutoBattle() && battle().GetState() == kPveStateHeroAtkReady)
        SetAutoBattleState(Step::Drag);
}
