#include "AngleSel.h"

#include "Actions.h"
#include "BattleUI.h"
#include "Descriptions.h"
#include "Shell.h"

using namespace engine;

namespace {

constexpr float kLeastPull = 59;
/// The pull at which the arrow has the length of its picture.
constexpr float kNormalPull = 118;
constexpr float kDegreesBetweenTicks = 10;

/// Every change of state ends the trembling of a hero whose skill is armed, so it is begun again.
void standAttacker(E_HeroUI_State state)
{
    BTHeroUI* view = battleUI().getHeroUI(battle().GetAttackerIdx());
    battleUI().setFreSklVisible(false);
    view->setState(state);
    if (battleUI().isDoUniqueSkl())
        view->callHeroUniqueAct();
}

} // namespace

void CAngleSel::touchBagan(Vec2 point)
{
    endDemonstration();
    m_bTouching = true;
    m_StartPos = point;
}

void CAngleSel::touchMoved(Vec2 point)
{
    if (!_keepsTouch())
        return;

    const Vec2 pull = m_StartPos - point;
    if (pull.length() < kLeastPull) {
        setVisible(false);
        if (std::exchange(m_bPulled, false))
            standAttacker(kHeroUIStateReady);
        return;
    }

    if (m_bArrowSet)
        _aim(pull);
    else
        _prepare();
    m_bPulled = true;
    battleUI().setFreSklVisible(true);
    battleUI().getHeroUI(battle().GetAttackerIdx())->setState(kHeroUIStateAiming);
    popups()->pauseGuide();
}

void CAngleSel::touchEnded()
{
    if (!_keepsTouch())
        return;
    if (!isVisible())
        return _touchOver(kHeroUIStateReady);

    // Before the launch, since a hero that comes to stand ends its trail of sparks.
    _touchOver(kHeroUIStateStand);
    PlayBattleAudioEffect(kSoundFling);
    battle().UINoticeHeroAttack(static_cast<int16_t>(m_Angle), battleUI().isDoUniqueSkl());
}

void CAngleSel::touchCancelled()
{
    _touchOver(kHeroUIStateReady);
}

void CAngleSel::demonstrate(Vec2 pull, float seconds)
{
    if (m_bTouching)
        return;
    _prepare();
    setRotation(-GetVectorAngle(toPoint(pull)));
    setScaleX(0);
    setVisible(true);
    run(scaleTo(seconds, pull.length() / kNormalPull, 1));
}

void CAngleSel::endDemonstration()
{
    if (m_bTouching)
        return;
    stopAllActions();
    setVisible(false);
    m_bArrowSet = false;
}

/// Whoever begins to speak while a finger aims is heard first.
bool CAngleSel::_keepsTouch()
{
    if (m_bTouching && popups()->isTalking())
        touchCancelled();
    return m_bTouching;
}

void CAngleSel::_prepare()
{
    setPicture(battleUI().getLaunchHero().PassesUnits() ? "PointTo_1.png" : "PointTo_2.png");
    setPosition(toVec(battle().GetAttackHero()->GetPosition()));
    m_bArrowSet = true;
}

void CAngleSel::_aim(Vec2 pull)
{
    m_Angle = GetVectorAngle(toPoint(pull));
    if (std::abs(m_Angle - m_TickAngle) > kDegreesBetweenTicks) {
        PlayBattleAudioEffect(kSoundAim);
        m_TickAngle = m_Angle;
    }
    setRotation(-m_Angle);
    setScaleX(pull.length() / kNormalPull);
    setVisible(true);
}

void CAngleSel::_touchOver(E_HeroUI_State attackerState)
{
    m_bTouching = m_bArrowSet = m_bPulled = false;
    setVisible(false);
    standAttacker(attackerState);
}
