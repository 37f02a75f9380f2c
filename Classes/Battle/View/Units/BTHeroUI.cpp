/*
 * Shows a hero as a round picture in a bubble, with its health bar, glow, launch trail and two
 * after-images, and moves it as its state changes. `setState` is the hub: it starts the action of
 * a state, and walks, hits and revival end in callbacks that lead back to it. Place, health and
 * direction are read from the battle's hero in `m_Slot` when needed, so `initData` has to come
 * first. The shadow is not part of this node and has to be moved along with it.
 */
#include "BTHeroUI.h"

#include "BattleRows.h"
#include "BattleUI.h"
#include "BuffIcons.h"
#include "Descriptions.h"
#include "HealthBar.h"
#include "LaunchEffect.h"
#include "PveBattle.h"
#include "StateCenter.h"
#include "TextFormat.h"
#include "Toolkit.h"
#include "UniqueSkillGlow.h"
#include "UniqueSkills.h"

namespace {

/// The middle of a hero's round picture.
constexpr Vec2 kMiddle{48, 48};
constexpr int kZArrivalBeam = 196;
constexpr int kZRevived = 200;
constexpr float kBobBeat = 0.3f;

/// Hops and turns to that angle.
Action tumbleTo(float degrees)
{
    return together(jumpBy(0.3f, {}, 100, 1), rotateTo(0.3f, degrees));
}

} // namespace

bool BTHeroUI::init()
{
    const Page page(this);
    for (size_t i = 0; i < m_Ghosts.size(); ++i) {
        // Opacity 63 is about a quarter and 127 about a half. Cascading makes the bubble inside
        // fade with its icon.
        const auto icon = page.picture(kMiddle).z(-1).opacity(i == 0 ? 63 : 127).hidden();
        icon->setCascadeOpacity(true);
        m_Ghosts[i] = {icon, icon.picture(kMiddle)};
    }
    m_Figure.icon = page.picture(kMiddle);
    m_HealthBar = page.add({kMiddle.x, -20}, HealthBar::create("MonsterHp_Prg.png")).hidden();
    m_Figure.bubble = page.picture(kMiddle).scale(0.96f).opacity(kBubbleOpacity);
    m_FreSklIcon = page.picture({86, 82}).scale(0.75f).hidden();
    m_Launch = page.add({50, 50}, LaunchEffect::create(battleUI())).z(-1);
    return UnitView::init();
}

void BTHeroUI::initData(uint8_t slot)
{
    m_Slot = slot;
    const Hero& hero = _hero();

    setHeroIcon(hero.GetBaseID(), hero.GetOjRadius());
    setContentSize(m_Figure.icon->contentSize());
    _shade().setScale(getUIScale());
    _standAt(kOffstage);
    battleUI().revival().setHeroReviveBtnIcon(slot, hero.GetBaseID(), getUIScale());
    m_HealthBar->setPercentage(hero.GetHpPercent());

    if (const T_SkillInfo* skill = hero.GetFreSkill(); skill && skill->Type != kSkillTypeNone)
        SetFreSkillIcon(m_FreSklIcon, hero.GetBaseID());

    // The view can be set up again, so an earlier glow has to leave before the new one is added.
    if (m_UniqueGlow)
        m_UniqueGlow->removeFromParent();
    m_UniqueGlow = Page(this).add(kMiddle, UniqueSkillGlow::create(hero)).z(-1);

    m_BuffIcons->setScale(2);
    m_BuffIcons->setPosition({-10, 20});
    m_BuffIcons->start();
}

void BTHeroUI::setHeroIcon(uint16_t heroId, uint16_t size)
{
    // The list copies the figures, but those hold only pointers, so the sprites on screen do
    // change.
    for (const Figure& figure : {m_Figure, m_Ghosts[0], m_Ghosts[1]}) {
        SetHeroCircleIcon(figure.icon, heroId);
        SetBubbleIcon(figure.bubble, heroId);
    }
    _setUIScale(size / kUsualRadius);
}

const Creature& BTHeroUI::_unit() const
{
    return _hero();
}

const Hero& BTHeroUI::_hero() const
{
    return *battle().GetHero(m_Slot);
}

bool BTHeroUI::_isAttacker() const
{
    return battle().GetAttackerIdx() == m_Slot;
}

Sprite& BTHeroUI::_shade() const
{
    return *battleUI().getHeroShapeUI(m_Slot);
}

void BTHeroUI::_standAt(Vec2 position)
{
    setPosition(position);
    // With a radius of 40 the shadow lies 42 below the hero's middle.
    _shade().setPosition(position - Vec2{0, _hero().GetOjRadius() + 2});
}

void BTHeroUI::_settle()
{
    // Movement ends first; a sway still running would overwrite the straightened skew in the next
    // frame.
    _stopMoving();
    setSkew({});
    setRotation(0);
    resetPosition();
    m_Launch->stopTrail();
}

void BTHeroUI::resetZOrder()
{
    // Lower slots are drawn in front: slot 0 gets `kZHero` itself, slot 2 two less.
    setZOrder(kZHero - m_Slot);
}

// States

void BTHeroUI::setState(E_HeroUI_State state)
{
    // This also catches callbacks that arrive after the fall, and a second fall, which would
    // tumble the hero again.
    if (m_ViewState == kHeroUIStateFallen && state != kHeroUIStateWalkIn)
        return;

    // The new state is stored before its action starts, because `_standAction` reads it. States
    // handled in the switch act on every call, as a moving hero must be followed again and again;
    // those below act only on a change.
    const bool isNew = std::exchange(m_ViewState, state) != state;
    switch (state) {
    case kHeroUIStateWalkIn: return _walkInAction();
    case kHeroUIStateWalk: return _walkAction();
    case kHeroUIStateMoving: return _followHero();
    case kHeroUIStateFallen: return _failureAction();
    case kHeroUIStateVictory: return _victoryAction();
    default: break;
    }

    if (!isNew)
        return;
    if (state == kHeroUIStateStand || state == kHeroUIStateReady)
        _standAction();
    else if (state == kHeroUIStateAiming)
        _settle();
    else if (state == kHeroUIStateAttack)
        _attackAction();
}

void BTHeroUI::_walkInAction()
{
    const Action beam = call([this] {
        EffectQueue::playParticle("BattleSkill/HeroShowPu.plist", &battleUI(), _home() + Vec2{0, 320}, kZArrivalBeam)
            ->setScale(0.3f, 2.5f);
    });
    const Action land = call([this] {
        resetPosition();
        _raiseDust(_shade().position(), kZHeroDust);
        _callWalkEnd();
    });

    _stopMoving();
    // The heroes land one after another: slot 0 after 1.2 + 0.35 = 1.55 seconds, slot 3 after
    // 2.15.
    run(sequence(delay(1.2f + 0.2f * m_Slot), beam, delay(0.35f), land));
}

void BTHeroUI::_walkAction()
{
    _stopMoving();
    PlayBattleAudioEffect(kSoundWalk);
    _startBobbing(kBobBeat);
    // The sway never ends by itself. The second action ends the walk after 1.6 seconds, which is
    // two full sways, and `_settle` then stops the sway and straightens the view.
    run(forever(sequence(skewTo(0.4f, {0, 2}), skewTo(0.4f, {0, -2}))));
    run(sequence(delay(1.6f), call(this, &BTHeroUI::_callWalkEnd)));
}

void BTHeroUI::_callWalkEnd()
{
    // A hero that is dead when the walk ends gets its death act instead of standing.
    if (_hero().IsDead())
        battleUI().callHeroDeathAct(m_Slot);
    else
        setState(kHeroUIStateStand);
}

void BTHeroUI::_standAction()
{
    _settle();
    _startBobbing(kBobBeat);
    // After-images outlast a plain stand and go only when the hero is ready again.
    if (m_ViewState == kHeroUIStateReady)
        setHeroGhostVisible(false);
}

void BTHeroUI::_attackAction()
{
    const Hero& hero = _hero();
    if (hero.GetMoveTime() > 0)
        m_Launch->start(_home(), toVec(hero.GetDirection()));
    // A skill that stays in place leaves no path for after-images to trail along.
    if (const T_SkillInfo* skill = hero.GetUniqueSkill(); skill && !fight::staysInPlace(*skill))
        setHeroGhostVisible(true);
}

void BTHeroUI::_followHero()
{
    resetPosition();
    if (!_hero().IsHit())
        m_Launch->moveTrail(_home());
    if (_isAttacker())
        _callHeroGhost();
}

void BTHeroUI::_callHeroGhost()
{
    constexpr float kLongestStep = 35;
    // At an instant speed of 160 a step is 20, so the images trail by 20 and 40. From 280 on the
    // cap keeps them at 35 and 70.
    const Vec2 step = toVec(_hero().GetDirection()) * std::min(_hero().GetInstantSpeed() / 8.f, kLongestStep);
    m_Ghosts[0].icon->setPosition(kMiddle - step * 2);
    m_Ghosts[1].icon->setPosition(kMiddle - step);
}

void BTHeroUI::_failureAction()
{
    _settle();
    // A green flash still running on the icon would end by tinting it white, over the grey.
    m_Figure.icon->stopAllActions();
    m_Figure.icon->setColor(kGrey);
    run(tumbleTo(90));
}

void BTHeroUI::revive()
{
    // Clearing the state opens the guard in `setState`, which would otherwise refuse the stand at
    // the end.
    m_ViewState = kHeroUIStateNone;
    const float lying = rotation();
    _settle();
    // `_settle` has just set the hero upright; the old angle is put back so that the tumble starts
    // from lying.
    setRotation(lying);
    setZOrder(kZRevived);
    m_Figure.icon->setColor(kWhite);
    m_HealthBar->setPercentage(_hero().GetHpPercent());
    run(sequence(tumbleTo(0), call(this, &BTHeroUI::setState, kHeroUIStateStand)));
}

void BTHeroUI::_victoryAction()
{
    const auto hop = [](float seconds, float height) {
        return sequence(moveBy(seconds, {0, height}), moveBy(seconds, {0, -height}));
    };
    // The turns of 12, -24 and 12 degrees cancel out, so no tilt builds up. Three rounds of 0.16
    // seconds take 0.48, exactly as long as the attacker's hop.
    const Action wiggle = repeat(sequence(rotateBy(0.04f, 12), rotateBy(0.08f, -24), rotateBy(0.04f, 12)), 3);

    _settle();
    if (_isAttacker())
        run(forever(sequence(together(hop(0.24f, 80), wiggle), delay(0.5f))));
    else
        run(forever(sequence(hop(0.15f, 30), delay(0.3f))));
}

// Hits

void BTHeroUI::_byHit(const T_UnitByHit& hit)
{
    if (m_ViewState == kHeroUIStateFallen)
        return;

    setState(kHeroUIStateByHit);
    callFloatWord(hit.damage, hit.attribute, hit.wordSize);
    _stopMoving();
    // The knock-back has no way back of its own. Since the state is now `kHeroUIStateByHit`, the
    // stand counts as a change, and `_settle` returns the hero to its place.
    run(sequence(moveBy(0.2f, _knockBack(hit, 10)), call(this, &BTHeroUI::setState, kHeroUIStateStand)));
    _playHitEffect(hit);

    battleUI().updateHeroHpUI(m_Slot);
    battleUI().getBattleMenu()->callHitHeroHeadAction(m_Slot);
}

void BTHeroUI::callFloatWord(int value, uint8_t attribute, float size)
{
    _floatNumber(value, attribute, size, 30);
}

void BTHeroUI::refreshHeroBattleHp()
{
    m_HealthBar->flash(_hero().GetHpPercent());
}

void BTHeroUI::flashGreen()
{
    // A flash asked for during another one starts afresh instead of competing with it for the
    // colour.
    m_Figure.icon->stopAllActions();
    m_Figure.icon->run(sequence(tintTo(0, kGreen), delay(0.1f), tintTo(0, kWhite)));
}

// Skills and buffs

void BTHeroUI::setFreSklVisible(bool show)
{
    m_FreSklIcon->setVisible(show);
}

void BTHeroUI::startUniquePu()
{
    if (m_UniqueGlow)
        m_UniqueGlow->start();
}

void BTHeroUI::stopUniquePu()
{
    if (m_UniqueGlow)
        m_UniqueGlow->stop();
}

void BTHeroUI::callHeroUniqueAct()
{
    // Every move of a finger near its start asks again; the shivers would add up.
    _settle();
    run(forever(shiver(0.05f, 4)));
}

void BTHeroUI::stopHeroUniqueAct()
{
    // Without this, a hero that was ready all along would see no change of state, and the endless
    // shiver would go on. A fallen one keeps its state and stays down.
    if (m_ViewState != kHeroUIStateFallen)
        m_ViewState = kHeroUIStateNone;
    setState(kHeroUIStateReady);
}

void BTHeroUI::createBuffDisplay(E_Buff_Display kind)
{
    EffectQueue::playParticle(formatString("BattleSkill/BuffDisplayPu_%d.plist", kind), this, kMiddle, -1);
}

void BTHeroUI::showTip(std::string_view text, float rise)
{
    CStateCenter::setPositionTip(40, {}, text, this, true, rise, getUIScale(), 1);
}

// The launch

void BTHeroUI::setAtkLaunchAngle()
{
    m_Launch->aim(toVec(_hero().GetDirection()));
}

void BTHeroUI::stopLaunghEffect()
{
    m_Launch->stopTrail();
}

void BTHeroUI::setHeroGhostVisible(bool visible)
{
    for (const Figure& ghost : m_Ghosts) {
        // In the middle they are covered by the icon until `_callHeroGhost` spreads them out.
        ghost.icon->setPosition(kMiddle);
        ghost.icon->setVisible(visible);
    }
}

void BTHeroUI::multipleAttacksAction()
{
    // Draws back 40 against the direction and returns, in 0.14 seconds altogether.
    run(sequence(moveTo(0.07f, _home() - toVec(_hero().GetDirection()) * 40), moveTo(0.07f, _home())));
}
