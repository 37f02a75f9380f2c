/*
 * Builds the head-up display and turns taps into changes of the fight. The handlers first check
 * the state of the fight or the screen, then bring the slot panel, the field and the rules into
 * line, while the remaining methods mostly hand a value to the panel that shows it. A launch with
 * a unique skill can be prepared in two ways, by arming the attacker's own or by letting the aid
 * hero stand in, and both set the same flag in battleUI(). init() creates the parts and so has to
 * run before initData(), which fills them from the fight.
 */
#include "BattleMenu.h"

#include "AidButton.h"
#include "BattleRows.h"
#include "BattleRules.h"
#include "BattleUI.h"
#include "BossPanel.h"
#include "CounterStrip.h"
#include "Descriptions.h"
#include "DungeonRows.h"
#include "HeroCard.h"
#include "HeroSlotPanel.h"
#include "Player.h"
#include "Shell.h"
#include "SpeedButton.h"
#include "Toolkit.h"
#include "TurnBanners.h"
#include "hub_events.h"
#include "story_events.h"

namespace {

constexpr uint16_t kTextThreeStarsFirst = 40758;
constexpr uint16_t kTextAutoBattleIsOn = 40760;

constexpr int kStarsForAutoBattle = 3;

bool offersAutoBattle()
{
    const uint8_t fight = CPlayer::Instance()->getFightingType();
    return !battle().IsGuideStage() && (fight == kFightingStory || fight == kFightingWorldBoss);
}

bool isTeachingAidHero()
{
    // Both have to hold: the guide's progress alone doesn't count without its popup on the screen.
    // While they do, the aid hero can be called but not sent back.
    return popups()->isShown(kPopupGuide) && GuideEvents::get().getCurGuidePrg() == kGuideCallHelper;
}

/// Gives the attacker's view and its rings to the hero that the next launch will send.
BTHeroUI& lendAttackerView(const Hero& hero)
{
    battleUI().highlight().refreshAtkSelected();
    BTHeroUI& view = *battleUI().getHeroUI(battle().GetAttackerIdx());
    // The view remains that of the attacker's slot, and just its icon and radius change. Calling
    // this with the attack hero therefore undoes an earlier call with the aid hero.
    view.setHeroIcon(hero.GetBaseID(), hero.GetOjRadius());
    return view;
}

} // namespace

bool CBattleMenu::init()
{
    const Page page(this);
    m_Banners = page.add({}, TurnBanners::create());
    page.picture({320, 105}, "new_ui/battle_baseBG.png");
    m_SpeedBtn = page.add({38, 230}, SpeedButton::create());
    page.button({602, 230}, "new_ui/battleBtn_BG.png", &CBattleMenu::OnSettingBtnClicked)
        .range(1.5f)
        .picture({}, "new_ui/battleBtn_Set.png");
    m_AutoBtn = page.button({600, 900}, "new_ui/AutoBattle_0.png", &CBattleMenu::OnAutoBattleBtnClicked);
    m_Counters = page.add({}, CounterStrip::create());

    for (uint8_t slot = 0; slot < kHeroSlots; ++slot) {
        // The panels stand 127 apart: slot 0 at x 65, slot 1 at 192.
        m_Slots[slot] = page.add({65 + 127.f * slot, 0}, HeroSlotPanel::create(slot));
        // The hero card stays open while the finger rests on the icon. It has to close on a
        // cancelled touch as well as on the end of the press, or it would stay on the screen.
        Placed(this, m_Slots[slot]->icon())
            .on(kLayerEventUpInside, [this, slot] { OnOKBtnClicked(slot); })
            .on(kLayerEventLongPress, [this, slot] { OnOKBtnLongPress(slot); })
            .on(kLayerEventLongPressEnded, [this] { m_PetInfo->close(); })
            .on(kLayerEventCancelled, [this] { m_PetInfo->close(); });
    }
    m_AidBtn = page.add({570, 126}, AidButton::create([this] { OnUseAidHeroBtnClicked(); }));
    m_PetInfo = page.add({}, HeroCard::create());
    m_BossPanel = page.add({}, BossPanel::create());
    return true;
}

void CBattleMenu::initData()
{
    m_AutoBtn->setVisible(offersAutoBattle());
    _showAutoBattle();
    for (HeroSlotPanel* slot : m_Slots)
        slot->initData();
    // Without an aid hero the button keeps the absent state that create() gave it.
    if (battle().GetAidPos() != kNoSlot)
        m_AidBtn->setHero(battle().GetAidHero()->GetBaseID());
    setRound(battle().GetRound());
    m_SpeedBtn->restore();
}

// Health

void CBattleMenu::refreshHeroHp(uint8_t slot, int hp, int maxHp)
{
    m_Slots[slot]->refreshHp(hp, maxHp);
}

void CBattleMenu::refreshHeroRedHp(uint8_t slot, int hp, int maxHp)
{
    m_Slots[slot]->refreshRedHp(hp, maxHp);
}

void CBattleMenu::setHeroHp(uint8_t slot, int hp)
{
    m_Slots[slot]->setHp(hp);
    // Only this method reports a death to the field; the two refresh methods above move the bars
    // without doing so. The test is for exactly 0, so callers have to pass health that is cut off
    // at 0.
    if (hp == 0)
        battleUI().callHeroDeathAct(slot);
}

void CBattleMenu::callHitHeroHeadAction(uint8_t slot)
{
    m_Slots[slot]->shake();
}

void CBattleMenu::setHeroDieBtnState(uint8_t slot, bool dead)
{
    m_Slots[slot]->setDead(dead);
}

void CBattleMenu::setHeroReviveLbVisible(uint8_t slot)
{
    m_Slots[slot]->setReviveMarked(true);
}

void CBattleMenu::hideSoloHeroReviveLb(uint8_t slot)
{
    m_Slots[slot]->setReviveMarked(false);
}

// The attacker and its unique skill

void CBattleMenu::refreshRound(uint8_t slot)
{
    // The aid hero counts its rounds without a slot.
    if (slot < kHeroSlots)
        m_Slots[slot]->refreshRound();
}

void CBattleMenu::refreshAtkSelected()
{
    // Goes through all slots, so that the former attacker loses its mark.
    for (uint8_t slot = 0; slot < kHeroSlots; ++slot)
        m_Slots[slot]->setAttacker(slot == battle().GetAttackerIdx());
}

void CBattleMenu::callRoundsMaxAct()
{
    _attackerPanel().announceReadySkill();
}

HeroSlotPanel& CBattleMenu::_attackerPanel() const
{
    // The index isn't checked, so this needs an attacker that has a slot.
    return *m_Slots[battle().GetAttackerIdx()];
}

void CBattleMenu::OnOKBtnClicked(uint8_t slot)
{
    playClick();
    // Comes before the checks of the screen's state, so a revive can be asked for outside the
    // hero's turn too. In the guide stage the tap does nothing.
    if (battle().GetHero(slot)->IsDead()) {
        if (!battle().IsGuideStage())
            battleUI().revival().offerRevive(slot);
        return;
    }
    // The skill can be armed or disarmed only while the screen waits for the attacker's launch,
    // only from the attacker's own slot, and only once it is ready.
    if (battleUI().getState() != kBTUIStateHeroAtkSelected || slot != battle().GetAttackerIdx() ||
        !m_Slots[slot]->isSkillReady())
        return;

    // The guide waits for this tap, so it counts neither before the guide has asked for it nor twice.
    const bool isLesson = battle().GetBaseID() == kUniqueSkillLessonStage && battle().GetRound() == 1;
    if (isLesson && (battle().GetState() != kPveStateHeroAtkReady || battleUI().isDoUniqueSkl()))
        return;

    if (battleUI().isDoUniqueSkl())
        _disarmUniqueSkill();
    else
        UseUniqueSkill();
}

void CBattleMenu::OnOKBtnLongPress(uint8_t slot)
{
    // Both tests are needed, because m_AidSlot keeps its old value after the aid hero has been
    // called back.
    const Hero& hero = m_UseAidHero && slot == m_AidSlot ? *battle().GetAidHero() : *battle().GetHero(slot);
    // The icon's position is relative to its panel, so the panel's own position is added.
    m_PetInfo->open(hero, m_Slots[slot]->position() + m_Slots[slot]->icon()->position());
}

void CBattleMenu::UseUniqueSkill()
{
    const uint8_t slot = battle().GetAttackerIdx();
    const T_SkillInfo* skill = battle().GetHero(slot)->GetUniqueSkill();
    // Leaves before anything has changed, so no skill is ever half armed.
    if (!skill)
        return;
    if (battle().GetBaseID() == kUniqueSkillLessonStage && popups()->isShown(kPopupGuide))
        popups()->noticeGuideContinue();

    PlayBattleAudioEffect(kSoundUniqueReady);
    // Whatever is switched on from here has its counterpart in _disarmUniqueSkill(). An effect
    // added here has to be ended there too, or it would go on after the player changes their mind.
    m_Slots[slot]->setArmed(true);
    CBattleUI& field = battleUI();
    field.setDoUniqueSkl(true);
    field.updateHeroBuffStateUI(kObjectHero, slot, GetBuffTypeByUniqueSklType(skill->UniqueType));
    field.getHeroUI(slot)->startUniquePu();
    field.getHeroUI(slot)->callHeroUniqueAct();
}

void CBattleMenu::_disarmUniqueSkill()
{
    // Asks for the attacker anew instead of remembering the armed slot, so this has to run before
    // the attacker changes.
    const uint8_t slot = battle().GetAttackerIdx();
    m_Slots[slot]->setArmed(false);
    CBattleUI& field = battleUI();
    field.setDoUniqueSkl(false);
    field.updateHeroBuffStateUI(kObjectHero, slot, kBuffNone);
    field.getHeroUI(slot)->stopUniquePu();
    field.getHeroUI(slot)->stopHeroUniqueAct();
}

void CBattleMenu::resetHeroIcon(uint8_t slot)
{
    // Clears the slot's mark alone. Unlike _disarmUniqueSkill() it leaves the launch flag, the
    // buff and the hero's animation untouched.
    m_Slots[slot]->setArmed(false);
}

// The aid hero

void CBattleMenu::OnUseAidHeroBtnClicked()
{
    if (battle().GetState() != kPveStateHeroAtkReady)
        return;

    playClick();
    // A tap on a used button passes both tests without a match and has no effect beyond the click.
    if (m_AidBtn->state() == AidButton::State::Available)
        UseAidHero();
    else if (m_AidBtn->state() == AidButton::State::StandingIn && !isTeachingAidHero())
        _callAidHeroBack();
}

void CBattleMenu::UseAidHero()
{
    if (isTeachingAidHero())
        popups()->noticeGuideContinue();
    // Has to come before _setAidStandsIn(): the other way round, disarming would clear the launch
    // flag that has just been set for the aid hero.
    if (_attackerPanel().isArmed())
        _disarmUniqueSkill();

    const Hero& aid = *battle().GetAidHero();
    _setAidStandsIn(true);
    // Noted so that cancleAidHeroIcon() finds the right slot even if another hero is the attacker
    // by then.
    m_AidSlot = battle().GetAttackerIdx();
    m_Slots[m_AidSlot]->setStandIn(&aid);

    BTHeroUI& view = lendAttackerView(aid);
    view.callHeroUniqueAct();
    battleUI().aidHero().callAidHeroPu(view.position());
    battleUI().aidHero().CallAidHeroUI();
}

void CBattleMenu::_callAidHeroBack()
{
    _setAidStandsIn(false);
    cancleAidHeroIcon();

    lendAttackerView(*battle().GetAttackHero()).stopHeroUniqueAct();
    battleUI().aidHero().stopAidHeroPu();
    battleUI().aidHero().HideAidHeroUI();
}

/// The aid hero always goes with its unique skill.
void CBattleMenu::_setAidStandsIn(bool standsIn)
{
    // The menu, the button, the rules and the field each keep their own record of this choice.
    // They are set together so that the button can't show one hero while the launch sends another.
    m_UseAidHero = standsIn;
    m_AidBtn->setState(standsIn ? AidButton::State::StandingIn : AidButton::State::Available);
    battle().SetUseAidHeroCur(standsIn);
    battleUI().setDoUniqueSkl(standsIn);
}

void CBattleMenu::cancleAidHeroIcon()
{
    // Needs an earlier UseAidHero(), as m_AidSlot starts as kNoSlot, which is no valid index.
    m_Slots[m_AidSlot]->setStandIn(nullptr);
}

void CBattleMenu::setAidHeroBtnShow()
{
    if (battle().GetAidPos() != kNoSlot && battle().GetUseAidHeroNum() > 0)
        m_AidBtn->setState(AidButton::State::Used);
}

// Settings and auto battle

void CBattleMenu::OnSettingBtnClicked()
{
    if (battle().IsAutoBattle())
        return floatTip(kTextAutoBattleIsOn);
    // Relies on the order of the enum: a state added after kPveStateFailure will keep the settings
    // shut as well.
    if (battle().GetState() >= kPveStateFailure)
        return;

    playClick();
    // In a battle test this button starts the test afresh. The screen that this menu belongs to
    // has then been removed, so the function returns without touching its members again.
    if (gameManager()->isBattleTest()) {
        gameManager()->removeBattleUI();
        gameManager()->initBattleTest();
        return;
    }
    SettingSoundEvents::get().setEnterBattle(true);
    popups()->openPopup(kPopupSettingSound);
}

void CBattleMenu::OnAutoBattleBtnClicked()
{
    const CPlayer& player = *CPlayer::Instance();
    // Battle tests and world boss fights are exempt from the star condition. For other fights a
    // score of 2 is refused and 3 is enough.
    const bool earnsStars = !gameManager()->isBattleTest() && !battle().IsWorldBossFight();
    if (earnsStars && player.getDungeonScore(battle().GetBaseID()) < kStarsForAutoBattle)
        return floatTip(kTextThreeStarsFirst);
    if (battleUI().IsAutoBattleIng())
        return;
    if (battle().IsAutoBattle())
        return CloseAutoBattle();

    // The flag is set in whatever state the fight is. An automatic turn starts right away only if
    // the fight is waiting for a launch.
    battle().SetAutoBattle(true);
    _showAutoBattle();
    if (battle().GetState() == kPveStateHeroAtkReady)
        battleUI().StartAutoBattle();
}

void CBattleMenu::CloseAutoBattle()
{
    // Clears the mode, but doesn't itself stop an automatic turn that is already running.
    battle().SetAutoBattle(false);
    _showAutoBattle();
}

void CBattleMenu::_showAutoBattle()
{
    m_AutoBtn->setNormalStateTexName(battle().IsAutoBattle() ? "new_ui/AutoBattle_1.png" : "new_ui/AutoBattle_0.png");
}

// Rounds, waves and drops

void CBattleMenu::playPlayerRoundEffect()
{
    m_Banners->play(TurnBanners::kHeroes);
}

void CBattleMenu::playMonsterRoundEffect()
{
    m_Banners->play(TurnBanners::kMonsters);
}

void CBattleMenu::setRound(uint32_t round)
{
    m_Counters->setRound(round);
}

void CBattleMenu::setBattleTimeNum(uint8_t wave, uint8_t waves)
{
    m_Counters->setWave(wave, waves);
}

void CBattleMenu::changeFallNum(int total, E_Fall_Type kind)
{
    m_Counters->rollTo(total, kind);
}

void CBattleMenu::callDropEft(E_Fall_Type kind)
{
    m_Counters->sparkle(kind);
}

void CBattleMenu::callBattleFallIconAct(E_Fall_Type kind)
{
    m_Counters->bounce(kind);
}

// The boss's health

void CBattleMenu::callBossHpAction()
{
    m_BossPanel->arrive();
}

void CBattleMenu::callBossDieHpAction(bool beaten)
{
    m_BossPanel->leave(beaten);
}

ProgressBar* CBattleMenu::getBossHp() const
{
    // Hands out the panel's own bar, so the caller moves it directly and not through this class.
    return m_BossPanel->bar();
}

ProgressBar* CBattleMenu::getBossRedHp() const
{
    return m_BossPanel->trailingBar();
}
