/*
 * Shows the monster of a slot and plays its states: dropping in, standing, attacking, jolting from
 * hits and letting the health bars catch up. The view outlives its monsters, so `initData` clears
 * what the last one left and binds the next. Hits are queued, played from `update`, and lead back
 * to standing. Once the state is dead, `setState` refuses everything until the next `initData`.
 */
#include "BTMonsterUI.h"

#include "AttackCounters.h"
#include "BattleRows.h"
#include "BattleUI.h"
#include "BuffIcons.h"
#include "Descriptions.h"
#include "EffectQueue.h"
#include "HealthBar.h"
#include "PveBattle.h"
#include "TextFormat.h"
#include "Toolkit.h"
#include "WeakPointMarker.h"

namespace {

/// So that even a small loss is seen to go.
constexpr float kLeastRollSeconds = 0.2f;

} // namespace

bool BTMonsterUI::init()
{
    const Page page(this);
    m_BossAura = page.group().z(-1);
    m_pBodySprite = page.picture({});
    const auto bar = page.add({}, HealthBar::create("MonstersHp_Prg.png"));
    m_HealthBar = bar;
    m_pEliteFrame = bar.picture({}, "EliteMonHpFrame.png").z(-1);
    m_WeakPoint = page.add({}, WeakPointMarker::create()).hidden();
    m_Counters = page.add({}, AttackCounters::create()).z(2);
    return UnitView::init();
}

void BTMonsterUI::initData(uint8_t slot)
{
    // All this belongs to the previous monster. A queued hit or a pending death left over would
    // strike the newcomer.
    _stopMoving();
    _forgetHits();
    unschedule(&BTMonsterUI::_deadAction);
    m_State = kMonsterUIStateNone;

    const Monster* monster = battle().GetMonster(slot);
    // An empty slot still yields a monster object, only one without info.
    m_pMonster = monster->GetInfo() ? monster : nullptr;
    setVisible(m_pMonster != nullptr);
    if (!m_pMonster)
        return;

    // The body comes first: it sets the content size and the scale from which shadow and
    // decorations are placed.
    _initBody();
    _initShade();
    _initDecorations();
}

void BTMonsterUI::_initBody()
{
    const T_MonsterInfo& info = *m_pMonster->GetInfo();
    _restoreBody();
    SetHeroDisplayByImageIdx(m_pBodySprite, info.DisplayID);

    const Size size = m_pBodySprite->contentSize();
    setContentSize(size);
    m_pBodySprite->setPosition(size.middle());
    // Fits the longer side of the picture to the monster's diameter times `Scale`: with scale 1,
    // radius 60 and a picture of 240 by 200 that is 120 / 240 = 0.5. The lower limits of 1 prevent
    // a division by zero here and a scale of zero, by which other methods divide.
    _setUIScale(std::max(info.Scale * 2 * info.OjRadius, 1.f) / std::max({size.width, size.height, 1.f}));
}

std::string BTMonsterUI::shadePicture(const T_MonsterInfo& info)
{
    return formatString("Pet/PetShader_%d.png", info.DisplayID);
}

void BTMonsterUI::_initShade()
{
    const T_MonsterInfo& info = *m_pMonster->GetInfo();
    Sprite& shade = _shade();
    shade.stopAllActions();
    shade.setPicture(shadePicture(info));
    shade.setVisible(true);
    // It stays transparent until `_showAction` fades it in.
    shade.setOpacity(0);
    shade.setScale(getUIScale());
    // `CenterY` counts in the picture's own units. With 20, a height of 200 and a scale of 0.5,
    // the shadow lies 40 below the monster's place.
    shade.setPosition(_home() + Vec2{0, info.CenterY - contentSize().height / 2} * getUIScale());
}

void BTMonsterUI::_initDecorations()
{
    const Vec2 middle = contentSize().middle();
    const bool isElite = m_pMonster->GetQuality() == kMonsterElite;

    m_HealthBar->setVisible(!m_pMonster->IsBoss());
    m_HealthBar->setPosition({middle.x, 0});
    // Dividing by the view's scale cancels it: at 0.5 a common monster's bar gets 1.2 and appears
    // at 0.6.
    m_HealthBar->setScale((isElite ? 1 : 0.6f) / getUIScale());
    m_HealthBar->setPercentage(m_pMonster->GetHpPercent());
    m_pEliteFrame->setVisible(isElite);

    m_BossAura->removeAllChildren();
    if (m_pMonster->IsBoss())
        Page(m_BossAura).particles({middle.x, 70}, formatString("Particle/BossBGPu_%d.plist", _unit().GetAttribute()));

    m_Counters->setVisible(true);
    m_Counters->arrange(*m_pMonster, contentSize().width, getUIScale());

    // These are as big on a small monster as on a large one.
    m_WeakPoint->setScale(0.8f / getUIScale());
    m_BuffIcons->setScale(1.2f / getUIScale());
    m_BuffIcons->setPosition(middle + Vec2{0.7f, 0.7f} * (m_pMonster->GetOjRadius() / getUIScale()));
    m_BuffIcons->start();
}

void BTMonsterUI::_restoreBody()
{
    m_pBodySprite->stopAllActions();
    m_pBodySprite->setColor(kWhite);
    m_pBodySprite->setOpacity(255);
}

void BTMonsterUI::update(float seconds)
{
    // A view without a monster is hidden, and `_unit` must not be called on it.
    if (isVisible())
        _playDueHits(seconds);
}

const Creature& BTMonsterUI::_unit() const
{
    return *m_pMonster;
}

Sprite& BTMonsterUI::_shade() const
{
    return *battleUI().getMonShadeUI(m_pMonster->GetIdx());
}

void BTMonsterUI::refreshRounds()
{
    if (m_pMonster)
        m_Counters->refresh(*m_pMonster);
}

void BTMonsterUI::setWeakEnabled(bool enabled, T_Point offset)
{
    m_WeakPoint->setVisible(enabled);
    m_WeakPoint->setPosition(contentSize().middle() + toVec(offset) / getUIScale());
}

// States

void BTMonsterUI::setState(E_MonsterUI_State state)
{
    if (!m_pMonster || m_State == kMonsterUIStateDead)
        return;

    // The states in the switch act even when repeated, so bars can catch up after each change.
    // Stand and attack act only on a change and do not restart themselves.
    const bool isNew = std::exchange(m_State, state) != state;
    switch (state) {
    case kMonsterUIStateShow: return _showAction();
    case kMonsterUIStateHpAlter: return _catchUpRedHp();
    case kMonsterUIStateDeadCheck: return _checkDeath();
    // This is a timer and not an action, which is why `initData` has to cancel it separately.
    case kMonsterUIStateDead: return scheduleOnce(&BTMonsterUI::_deadAction, 1);
    default: break;
    }

    if (isNew && state == kMonsterUIStateStand)
        _standAction();
    else if (isNew && state == kMonsterUIStateAttack)
        _attackAction();
}

void BTMonsterUI::_showAction()
{
    _stopMoving();
    setPosition(_home() + Vec2{0, 960});
    // The monster reaches the field after 1.9 seconds and settles by 2.1. Its shadow starts to
    // appear at 1.8, just before that.
    run(sequence(delay(1.3f), moveTo(0.6f, _home() + Vec2{0, 30}), moveTo(0.2f, _home()),
                 call(this, &BTMonsterUI::_callShowEnd)));
    _shade().run(sequence(delay(1.8f), fadeIn(0.8f)));
}

void BTMonsterUI::_callShowEnd()
{
    setState(kMonsterUIStateStand);
    PlayBattleAudioEffect(kSoundMonsterLands);
    _raiseDust(_home() - Vec2{0, contentSize().height / 2 + 5} * getUIScale(), kZMap);

    if (const uint16_t greeting = m_pMonster->GetInfo()->ShowTalkID)
        battleUI().speech().CallCreatureTalk(*m_pMonster, greeting);
    if (m_pMonster->IsBoss())
        battleUI().getBattleMenu()->callBossHpAction();
}

void BTMonsterUI::_standAction()
{
    _stopMoving();
    // A stand may cut off an attack's tint halfway, so the colour has to be put right here.
    _restoreBody();
    setPosition(_home());
    refreshRounds();
    _startBobbing(0.24f);
}

void BTMonsterUI::_attackAction()
{
    _stopMoving();
    _restoreBody();
    setPosition(_home());

    const Action darken = sequence(tintTo(0.2f, {128, 0, 128}), tintTo(0.2f, kWhite),
                                   call(this, &BTMonsterUI::setState, kMonsterUIStateStand));
    // A common monster only darkens, and stands again after 0.4 seconds.
    if (m_pMonster->GetQuality() == kMonsterCommon)
        return m_pBodySprite->run(darken);

    const float height = m_pMonster->IsBoss() ? 100 : 50;
    const Action stomp = sequence(moveBy(0.25f, {0, height}), moveBy(0.2f, {0, -height}),
                                  call([] { CallShakeAction(kShakeAround, &battleUI()); }));
    run(stomp);
    // Body and view run separate actions, so the tint waits out the stomp's 0.45 seconds. Its
    // callback ends the attack after 0.85.
    m_pBodySprite->run(sequence(delay(static_cast<float>(stomp.duration())), darken));
}

void BTMonsterUI::callComMonsterFleeAct()
{
    if (!m_pMonster)
        return;

    _stopMoving();
    _callAdditionalFadeOut();
    // From 200 it runs to -200, from 500 to 900. The shadow can share the action because the move
    // is relative.
    const Action flee = moveBy(0.5f, {position().x <= 320 ? -400 : 400, 0});
    run(flee);
    _shade().run(flee);
}

// Hits

void BTMonsterUI::_byHit(const T_UnitByHit& hit)
{
    // Hits played after the rules have the monster dead show neither number nor jolt;
    // `_checkDeath` still brings the bars down.
    if (!m_pMonster || m_State == kMonsterUIStateDead || m_pMonster->IsDead())
        return;

    setState(kMonsterUIStateByHit);
    _floatNumber(hit.damage, hit.attribute, hit.wordSize, 35);
    rollTo(_hpBar(), m_pMonster->GetHpPercent(), kLeastRollSeconds);

    // This relies on the collision kinds being neighbours in the enum.
    const bool isCollision = hit.hitType >= kHitThrough && hit.hitType <= kHitReboundSpace;
    const Action jolt =
        isCollision ? sequence(moveBy(0.08f, _knockBack(hit, 32)), moveTo(0.08f, _home()), repeat(shiver(0.04f, 5), 3))
                    : sequence(repeat(shiver(0.02f, 7), 3), moveTo(0.2f, _home()));
    _stopMoving();
    // The jolt moves relative to where it starts. Without this, a hit during an earlier jolt would
    // begin off the monster's place.
    setPosition(_home());
    run(sequence(jolt, call(this, &BTMonsterUI::setState, kMonsterUIStateStand)));
    _playHitEffect(hit);
}

ProgressBar& BTMonsterUI::_hpBar() const
{
    return m_pMonster->IsBoss() ? *battleUI().getBattleMenu()->getBossHp() : m_HealthBar->bar();
}

void BTMonsterUI::_catchUpRedHp()
{
    ProgressBar& bar = m_pMonster->IsBoss() ? *battleUI().getBattleMenu()->getBossRedHp() : m_HealthBar->redBar();
    rollTo(bar, m_pMonster->GetHpPercent(), kLeastRollSeconds);
}

void BTMonsterUI::_checkDeath()
{
    // A shot that was under way for long may have had no hit to show any more.
    rollTo(_hpBar(), m_pMonster->GetHpPercent(), kLeastRollSeconds);
    _catchUpRedHp();
    if (!m_pMonster->IsDead())
        return;

    PlayBattleAudioEffect(kSoundMonsterBeaten);
    setState(kMonsterUIStateDead);
}
