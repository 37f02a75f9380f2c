/*
 * Joins the rules of the fight to what the player sees and touches. The frame clock drives the
 * rules, and setState leads each new state to the views, the menu, the banners or the effects that
 * belong to it. Heroes and monsters have one view per slot, built once and filled again as waves
 * come, so a slot number finds both the unit in the rules and its view. Touches aim a shot, but
 * only while the state lets the player choose one. The remaining methods turn the rules' points
 * into the layer's and hand the work to a part.
 */
#include "BattleUI.h"

#include "AngleSel.h"
#include "BattleRules.h"
#include "CommonTexts.h"
#include "CommonTip.h"
#include "Descriptions.h"
#include "FightPictures.h"
#include "Shell.h"
#include "Toolkit.h"
#include "UniqueSkl.h"
#include "battle_events.h"

namespace {

constexpr uint16_t kTextGoOnQuestion = 40549;

/// All skill tips stand in one place, so a new one takes the last one's.
constexpr int kSkillTipTag = 1;
/// After every button.
constexpr int kFieldPriority = 100;
/// The boss's wave lets the warning have the screen for a moment.
constexpr float kBossWaveDelay = 1;

void showBuffs(const Creature& unit, uint8_t extra, UnitView& view)
{
    // The set keeps a state that several buffs share from being tagged twice. The old tags are
    // cleared first, or the sign of a buff that has ended would stay.
    std::set<uint8_t> states;
    unit.GetBuffStates(states, extra);
    view.setBuffTag(UnitView::kClearBuffTags);
    for (uint8_t state : states)
        view.setBuffTag(state);
}

bool isOnField(Vec2 point)
{
    // A point inside the walls is its own nearest point inside, so any difference means that it
    // lies outside.
    return kFieldWalls.nearestInside(toPoint(point)) == toPoint(point);
}

} // namespace

PveBattle& battle()
{
    // There is no check for null, so this may be called only while the shell holds a fight.
    return *ShellLink::get().getPveBattle();
}

CBattleUI& battleUI()
{
    return static_cast<CBattleUI&>(BattleView::get());
}

bool takesPart(const Hero& hero)
{
    // A slot without hero information counts as empty, and its views stay hidden and untouched.
    return hero.GetInfo() && !hero.IsWithdrawn();
}

bool CBattleUI::init()
{
    const Page page(this);
    m_pMapMg = page.add({}, BTMapMg::create()).z(kZMap);
    // The units read the heroes from the fight, so the fight must exist before this view is
    // initialised.
    _buildUnits();
    m_pAngleSel = page.add({}, CAngleSel::create()).z(kZArrow).hidden();

    m_pBattleMenu = CBattleMenu::create();
    addChild(m_pBattleMenu, kZMenu);
    m_pUniqueSkl = CUniqueSkl::create();
    addChild(m_pUniqueSkl, kZCutIn);

    const auto askForNextBatch = [] {
        playClick();
        openTip(kTextGoOnQuestion, kTipNextBatch);
    };
    m_NextBatchBtn = page.button({320, 500}, "new_ui/btn_6.png", askForNextBatch)
                         .caption(textOf(kTextFightOn), 40, {0, 2})
                         .z(kZNextBatch)
                         .hidden();

    setTouchPriority(kFieldPriority);
    setTouchEnabled(true);
    return true;
}

void CBattleUI::_buildUnits()
{
    const Page page(this);
    // Views are made for all slots now, whatever the first wave holds, so later waves only fill
    // and show them.
    for (uint8_t slot = 0; slot < kMonsterSlots; ++slot) {
        m_MonsterUI[slot] = page.add({}, BTMonsterUI::create()).z(kZMonster).hidden();
        m_MonShade[slot] = page.picture({}).z(kZMonsterShade).hidden();
    }
    for (uint8_t slot = 0; slot < kHeroSlots; ++slot) {
        const bool shown = takesPart(*battle().GetHero(slot));
        m_HeroShade[slot] = page.picture(BTHeroUI::kOffstage, "HeroShade.png").z(kZHeroShade - slot).shown(shown);
        // A lower slot gets a higher order, so slot 0 is drawn in front where heroes overlap.
        // Heroes wait off the stage until they walk in.
        m_HeroUI[slot] = page.add(BTHeroUI::kOffstage, BTHeroUI::create()).z(kZHero - slot).shown(shown);
    }
}

// The clock

void CBattleUI::setUpdate(bool show, unsigned)
{
    if (show)
        scheduleUpdate();
    else
        unscheduleUpdate();
}

void CBattleUI::update(float seconds)
{
    // Before the first state, and whenever it is set back to none, neither the rules nor the
    // helpers below move on.
    if (m_UIState == kBTUIStateNone)
        return;
    // The rules count whole milliseconds: a frame of 1/60 second passes 16. They go first, so the
    // helpers see the state after this step.
    battle().Update(static_cast<uint32_t>(seconds * 1000));
    m_AutoTurn.update(seconds);
    m_Speech.chatter(seconds);
    m_SlowMotion.update(seconds);
}

// The states

void CBattleUI::setState(E_BattleUI_State state)
{
    // The state is stored before its handler runs, so code called from the handler already sees
    // the new one. callHeroDeathAct relies on this to enter defeat only once.
    m_UIState = state;
    if (state == kBTUIStateHeroUniqueSklEftWait || state == kBTUIStateHeroAttack)
        m_Speech.close(); // it would cover the action

    // A state without a case is only recorded; update and the touch handlers still go by it.
    switch (state) {
    case kBTUIStateInitData: return _enterInitData();
    case kBTUIStateBatchUpdate: return _enterBatchUpdate();
    case kBTUIStateInitRoundUpdate: return _enterInitRoundUpdate();
    case kBTUIStateHeroAtkSelected: return _enterHeroAtkSelected();
    case kBTUIStateHeroUniqueSklEftWait: return _enterUniqueSklEftWait();
    case kBTUIStateHeroAttack: return _enterHeroAttack();
    case kBTUIStateHeroRoundOver:
        m_HeroUI[battle().GetAttackerIdx()]->stopUniquePu();
        return popups()->noticeGuideContinue();
    case kBTUIStateMonsterAtkReady: return m_pBattleMenu->playMonsterRoundEffect();
    case kBTUIStateBatchOver: return m_Banners.announceNextWave();
    case kBTUIStateNextBatchWait: return setNextBatchBtnVisible(true);
    case kBTUIStateFailure: return _setAllHeroStates(kHeroUIStateFallen);
    case kBTUIStateVictory: return _setAllHeroStates(kHeroUIStateVictory);
    default: return;
    }
}

void CBattleUI::_enterInitData()
{
    // The pictures are loaded and the menu filled before the scene runs, so the banner that
    // follows starts on a prepared screen.
    preloadFightPictures();
    m_pBattleMenu->initData();
    gameManager()->runScene(kSceneStateBattle);
    m_Banners.announceStart();
    if (!gameManager()->isBattleTest())
        BattleResultEvents::get().refreshBattleInfo();
}

void CBattleUI::_enterBatchUpdate()
{
    // The clock keeps running during the delay, and the scene is built from what the rules hold
    // when it ends.
    if (battle().IsBossBatch())
        run(sequence(delay(kBossWaveDelay), call(this, &CBattleUI::_generateScene)));
    else
        _generateScene();
}

void CBattleUI::_generateScene()
{
    m_pMapMg->generate();

    // Hero views are filled only for the first wave, when the heroes walk in from outside. Later
    // waves keep the views as they are and just let them walk.
    const bool first = battle().IsInitBatchUpdate();
    for (uint8_t slot = 0; slot < kHeroSlots; ++slot) {
        if (first && takesPart(*battle().GetHero(slot)))
            m_HeroUI[slot]->initData(slot);
    }
    _setAllHeroStates(first ? kHeroUIStateWalkIn : kHeroUIStateWalk);

    // The new wave may fill fewer or other slots than the last, so every monster view is cleared
    // before the living ones are shown. Without this, monsters and weak points of the old wave
    // would stay on the field.
    for (uint8_t slot = 0; slot < kMonsterSlots; ++slot) {
        m_MonsterUI[slot]->setVisible(false);
        m_MonsterUI[slot]->setWeakEnabled(false, {});
        m_MonShade[slot]->setVisible(false);
    }
    for (const Monster* monster : battle().GetLivingMonsters()) {
        m_MonsterUI[monster->GetIdx()]->initData(monster->GetIdx());
        m_MonsterUI[monster->GetIdx()]->setState(kMonsterUIStateShow);
    }
}

/// The rules may have moved a hero out of the way of the new wave.
void CBattleUI::_enterInitRoundUpdate()
{
    for (const Hero* hero : battle().GetLivingHeroes())
        m_HeroUI[hero->GetIdx()]->resetPosition();
}

void CBattleUI::_enterHeroAtkSelected()
{
    // The borrowed hero goes back first, because the menu's flag decides who getLaunchHero names,
    // and the new turn must start with the player's own.
    if (m_pBattleMenu->isUseAidHero())
        _takeAidHeroBack();
    m_Highlight.refreshAtkSelected();
    // The first teleport of the new shot takes its full time again.
    m_Effects.resetConveyCount();

    m_pBattleMenu->playPlayerRoundEffect();
    m_pBattleMenu->refreshAtkSelected();
    m_pBattleMenu->setAidHeroBtnShow();
    m_pBattleMenu->callRoundsMaxAct();
}

void CBattleUI::_takeAidHeroBack()
{
    m_pBattleMenu->setUseAidHero(false);
    m_pBattleMenu->cancleAidHeroIcon();

    // The slot was noted when the shot started. The fight's present attacker may be another hero
    // by now, and the wrong view would get its icon back.
    const Hero& own = *battle().GetHero(m_LaunchedSlot);
    m_HeroUI[m_LaunchedSlot]->resetPosition();
    m_HeroUI[m_LaunchedSlot]->setHeroIcon(own.GetBaseID(), own.GetOjRadius());
    m_AidHero.HideAidHeroUI();
}

void CBattleUI::_enterUniqueSklEftWait()
{
    removeChildByTag(kSkillTipTag); // it would stand across the cut-in's title
    m_pUniqueSkl->start(*battle().GetAttackHero());
}

void CBattleUI::_enterHeroAttack()
{
    // The slot is kept beyond this state for _takeAidHeroBack, which runs when the next choice
    // begins.
    const uint8_t slot = m_LaunchedSlot = battle().GetAttackerIdx();
    // The marks of aiming and the cut-in must be gone before the hero starts to move.
    m_Highlight.closeAtkSelected();
    m_pUniqueSkl->end();
    m_HeroUI[slot]->setState(kHeroUIStateAttack);

    // A borrowed hero took the shot in place of the slot's own, so that one's round display isn't
    // refreshed.
    if (m_pBattleMenu->isUseAidHero())
        m_AidHero.stopAidHeroPu();
    else
        m_pBattleMenu->refreshRound(slot);
    m_pBattleMenu->resetHeroIcon(slot);
}

void CBattleUI::_setAllHeroStates(E_HeroUI_State state)
{
    for (uint8_t slot = 0; slot < kHeroSlots; ++slot) {
        // Only taking part is checked, not health, so the fallen get the new state as well.
        if (takesPart(*battle().GetHero(slot)))
            m_HeroUI[slot]->setState(state);
    }
}

void CBattleUI::setNextBatchBtnVisible(bool visible)
{
    m_NextBatchBtn->setVisible(visible);
    // When the button goes, its open question goes too, or the player could still answer it. A tip
    // that asks something else stays open.
    if (CCommonTip* tip = popups()->getCommonTip(); !visible && tip->asks(kTipNextBatch))
        tip->setShow(false);
}

// Aiming

bool CBattleUI::onTouchBegan(const Touch& touch)
{
    const Vec2 point = toNodeSpace(touch.location);
    // Refusing the touch here means that its moves and its end aren't delivered, so the handlers
    // below need no checks of their own. Points outside the walls are left to whatever else takes
    // touches.
    if (battle().IsAutoBattle() || m_UIState != kBTUIStateHeroAtkSelected || !isOnField(point))
        return false;
    m_pAngleSel->touchBagan(point);
    return true;
}

void CBattleUI::onTouchMoved(const Touch& touch)
{
    m_pAngleSel->touchMoved(toNodeSpace(touch.location));
}

void CBattleUI::onTouchEnded(const Touch&)
{
    m_pAngleSel->touchEnded();
}

void CBattleUI::onTouchCancelled(const Touch&)
{
    m_pAngleSel->touchCancelled();
}

const Hero& CBattleUI::getLaunchHero() const
{
    // While the menu has the borrowed hero switched in, that one is launched, though the turn
    // still belongs to the attacker's slot.
    return m_pBattleMenu->isUseAidHero() ? *battle().GetAidHero() : *battle().GetAttackHero();
}

void CBattleUI::setFreSklVisible(bool show)
{
    for (uint8_t slot = 0; slot < kHeroSlots; ++slot) {
        // The attacker's own sign is left as it is. A dead hero's sign is hidden even when the
        // others are shown.
        if (slot != battle().GetAttackerIdx())
            m_HeroUI[slot]->setFreSklVisible(show && !battle().GetHero(slot)->IsDead());
    }
}

// The units

void CBattleUI::callHeroDeathAct(uint8_t slot)
{
    // Its health rolls down for a while, and it may have been healed by then.
    const Hero& hero = *battle().GetHero(slot);
    if (!hero.IsDead() || !takesPart(hero))
        return;

    BTHeroUI* view = m_HeroUI[slot];
    view->setState(kHeroUIStateFallen);
    // The fallen hero moves from its slot's own order to the one shared with the fallen.
    view->setZOrder(kZFallen);
    m_pBattleMenu->setHeroDieBtnState(slot, true);
    m_Effects.playHeroDieEft(slot, toVec(hero.GetPosition()) + Vec2(0, 40));

    // Several heroes can fall at nearly the same time. The check of the state keeps the sound of
    // defeat and the change of state from coming twice.
    if (battle().GetLiveHeroNum() == 0 && m_UIState != kBTUIStateFailure) {
        PlayBattleAudioEffect(kSoundDefeat);
        setState(kBTUIStateFailure);
    }
}

void CBattleUI::callComMonstersFleeAct()
{
    for (const Monster* monster : battle().GetLivingMonsters()) {
        // Monsters of any other quality stay where they are.
        if (monster->GetQuality() == kMonsterCommon)
            m_MonsterUI[monster->GetIdx()]->callComMonsterFleeAct();
    }
}

void CBattleUI::updateHeroHpUI(uint8_t slot)
{
    const Hero& hero = *battle().GetHero(slot);
    // The menu's two displays and the view on the field are refreshed together, from the same
    // values, so that they agree.
    m_pBattleMenu->refreshHeroHp(slot, hero.GetHp(), hero.GetMaxHp());
    m_pBattleMenu->refreshHeroRedHp(slot, hero.GetHp(), hero.GetMaxHp());
    m_HeroUI[slot]->refreshHeroBattleHp();
}

void CBattleUI::updateAllHeroHpUI()
{
    // Fallen heroes are skipped and keep what they last showed.
    for (const Hero* hero : battle().GetLivingHeroes())
        updateHeroHpUI(hero->GetIdx());
}

void CBattleUI::updateHeroBuffStateUI(E_Object_Type side, uint8_t slot, uint8_t extra)
{
    // Slots are numbered separately on each side, so the side decides which unit and view are
    // meant. Other kinds of objects have no buff signs and are ignored.
    if (side == kObjectHero)
        showBuffs(*battle().GetHero(slot), extra, *m_HeroUI[slot]);
    else if (side == kObjectMonster)
        showBuffs(*battle().GetMonster(slot), extra, *m_MonsterUI[slot]);
}

// Tips

void CBattleUI::showSkillTip(uint16_t textId)
{
    removeChildByTag(kSkillTipTag);
    // The x of 0 is only provisional, since the width is known once the label exists. At one and a
    // half times its size a centred tip reaches 0.75 of its width to the right: one 200 points
    // wide is placed at 470 and ends at 620.
    CZRLabelFont* tip = CStateCenter::setPositionTip(88, {0, 770}, textOf(textId), this, false, 0, 1, 1);
    tip->setTag(kSkillTipTag);
    // The tip swells by half, and must stay on the screen.
    tip->setPositionX(620 - tip->textSize().width * 0.75f);
}

void CBattleUI::showMonsterTip(std::string_view text, T_Point position, float rise)
{
    CStateCenter::setPositionTip(40, toVec(position), text, this, false, rise, 1, 1);
}

// What its parts show

void CBattleUI::playHitWallEffect(T_Point position)
{
    // The rules give places as T_Point and the effects want Vec2, so this method and those like it
    // below convert the point and pass the rest on unchanged.
    m_Effects.playHitWallEffect(toVec(position));
}

void CBattleUI::callSpaceEft(T_Point position)
{
    m_Effects.callSpaceEft(toVec(position));
}

void CBattleUI::playHitWeakEffect(T_Point position, float delay)
{
    m_Effects.playHitWeakEffect(toVec(position), delay);
}

void CBattleUI::playBuffReleaseEft(E_Buff_Release kind, T_Point position)
{
    m_Effects.playBuffReleaseEft(kind, toVec(position));
}

void CBattleUI::playHealEffect(T_Point position)
{
    m_Effects.playHealEffect(toVec(position));
}

void CBattleUI::callHeroHitConveyAct(const Hero& hero, T_Point from, T_Point entry, T_Point exit)
{
    // More than a picture: the effect ends the fight's wait for the hit, so leaving it out would
    // also leave out that signal.
    m_Effects.callHeroHitConveyAct(hero, toVec(from), toVec(entry), toVec(exit));
}

void CBattleUI::playBombEffect(T_Point position, uint8_t attribute, int zOrder)
{
    m_Skills.playBombEffect(toVec(position), attribute, zOrder);
}

void CBattleUI::playTrackEffect(const SkillLook& look, T_Point from, T_Point to)
{
    m_Skills.playTrackEffect(look, toVec(from), toVec(to));
}

void CBattleUI::playSpreadEffect(const SkillLook& look, T_Point position, float interval)
{
    m_Skills.playSpreadEffect(look, toVec(position), interval);
}

void CBattleUI::playShockWaveEffect(const SkillLook& look, T_Point position, std::span<const float> angles)
{
    // The span only refers to the caller's angles, which must therefore stay alive during the
    // call.
    m_Skills.playShockWaveEffect(look, toVec(position), angles);
}

void CBattleUI::playLaserEffect(const SkillLook& look, T_Point position, E_Skill_Type pattern, uint16_t length)
{
    m_Skills.playLaserEffect(look, toVec(position), pattern, length);
}

void CBattleUI::playRayLaserEffect(const SkillLook& look, T_Point position, float angle, uint16_t length)
{
    m_Skills.playRayLaserEffect(look, toVec(position), angle, length);
}

void CBattleUI::callHeroReviveSuccessClue(uint8_t slot, int price, bool forGold)
{
    // The slot is enough here, as no place on the field is passed.
    m_Revival.callHeroReviveSuccessClue(slot, price, forGold);
}

void CBattleUI::playHeroReviveEft(T_Point position)
{
    // This plays the particles only. The hero's view, its order and the halo from callHeroDeathAct
    // aren't changed by it.
    m_Effects.playHeroReviveEft(toVec(position));
}
