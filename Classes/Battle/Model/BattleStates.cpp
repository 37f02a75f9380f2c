// What happens on entering each state of a fight, and which state it asks for next.

#include "BattleReports.h"
#include "Descriptions.h"
#include "HeroMovement.h"
#include "HeroTurn.h"
#include "PlayerLink.h"
#include "PropRules.h"
#include "PveBattle.h"
#include "ShellLink.h"
#include "Talents.h"
#include "Tips.h"
#include "battle_view.h"
#include "story_events.h"

namespace {

// How long the screen needs, in milliseconds.
constexpr int kShortPauseMs = 500;
constexpr int kLongPauseMs = 1000;
constexpr int kWaveArrivalMs = 3600;
constexpr int kBossArrivalMs = 4600;
constexpr int kCutInMs = 3000;
constexpr int kMonsterBannerMs = 2000;
constexpr int kFailureMs = 2000;
constexpr int kVictoryMs = 5000;

constexpr uint16_t kTextPracticeWon = 41801;
constexpr uint16_t kTextPracticeLost = 41802;

constexpr uint8_t kDimmed = 120;
constexpr uint8_t kOpaque = 255;

// A stage counts as new as long as the player has no score in it. The plot dialogues open only
// then, and not in a battle test.
bool isFirstVisit(const PveBattle& battle)
{
    return !ShellLink::get().isBattleTest() && PlayerLink::get().getDungeonScore(battle.GetBaseID()) == 0;
}

bool hasDeadBoss(std::span<const Monster> monsters)
{
    return std::any_of(monsters.begin(), monsters.end(),
                       [](const Monster& monster) { return monster.IsBoss() && monster.IsDead(); });
}

} // namespace

void PveBattle::SetState(E_PveBattle_State state)
{
    // Once the end is being reported, a state that was asked for earlier may still fall due. It is
    // ignored, and only the set-up of a new fight leads out of here.
    if (m_State == kPveStateSendOverMsgToSrv && state != kPveStateInitData)
        return;

    m_State = state;
    switch (state) {
    case kPveStateNone: return;
    case kPveStateInitData: return _enterInitData();
    case kPveStateBatchUpdate: return _enterBatchUpdate();
    case kPveStateInitRoundUpdate: return GetBatch() == 0 ? _enterFirstBatch() : _enterLaterBatch();
    case kPveStateHeroAtkChange: return _enterHeroAtkChange();
    case kPveStateHeroAtkReady: return _enterHeroAtkReady();
    case kPveStateHeroUniqueSklEftWait: return _enterUniqueSklEftWait();
    case kPveStateHeroAttack: return _enterHeroAttack();
    case kPveStateHeroRoundOver: return _enterHeroRoundOver();
    case kPveStateRoundCalt: return _enterRoundCalt();
    case kPveStateMonsterAtkReady: return _enterMonsterAtkReady();
    case kPveStateMonsterAttack: return _enterMonsterAttack();
    case kPveStateMonsterAtkOver: return _enterMonsterAtkOver();
    case kPveStateBatchOver: return _enterBatchOver();
    case kPveStateFailure: return _enterFailure();
    case kPveStateVictory: return _enterVictory();
    case kPveStateSendOverMsgToSrv: return _enterSendOverMsg();
    }
}

void PveBattle::_enterInitData()
{
    // A kept fight keeps its attacker, also a fallen one: a later wave begins with the next.
    const HeroList living = GetLivingHeroes();
    if (!GetAttackHero() || (GetBatch() == 0 && GetAttackHero()->IsDead()))
        m_Progress.attacker = living.empty() ? 0 : living[0]->GetIdx();
    _progressIsBossComing();

    ShellLink::get().createBattleLayer();
    BattleView::get().setState(kBTUIStateInitData);
    // With nobody alive the fight goes straight to the defeat, where a revival can still save it.
    // With an open story this method asks for no next state, so the fight stands still for the
    // moment.
    if (living.empty())
        ProgressState(kPveStateFailure);
    else if (!ShellLink::get().isBattleTest() && StoryResumeEvents::get().isOpen())
        StoryResumeEvents::get().setEnabled(true);
    else
        ProgressState(kPveStateBatchUpdate);
}

void PveBattle::_enterBatchUpdate()
{
    // Monsters come before props, because a prop looks up its master by kind and id while it is
    // set up, and that master may be a monster of this wave.
    _updateBatchMonsterData();
    _updateBatchPropData();
    PlayBattleAudioEffect(kSoundWaveArrives);
    BattleView::get().setState(kBTUIStateBatchUpdate);
    fight::progressPropRound(*this, 0);
    ProgressState(kPveStateInitRoundUpdate, m_bBossBatch ? kBossArrivalMs : kWaveArrivalMs);
}

// The first wave goes to the launch without passing through `_enterHeroAtkChange`. So neither the
// round nor the attacker moves on, and the wave's round is set to 1 by hand.
void PveBattle::_enterFirstBatch()
{
    m_Progress.batchRound = 1;
    m_Progress.firstBatchPending = false;
    fight::progressPropRound(*this, 1);
    m_Stars.checkAtStart();
    fight::progressTalentTime(*this, kTalentOnFirstBatch, 1);
    _offerLaunch();
}

void PveBattle::_enterLaterBatch()
{
    // 0 means that the wave's first round has not been counted yet. `_enterHeroAtkChange` raises
    // it to 1, even if the last launch was the aid hero's.
    m_Progress.batchRound = 0;
    for (Hero* hero : GetLivingHeroes()) {
        hero->ClearPosOverlap();
        if (fight::heroPosIsOverlap(*hero, false))
            hero->GetView().setState(kHeroUIStateMoving);
    }

    // The server knows already where a resumed fight begins.
    if (!std::exchange(m_Progress.firstBatchPending, false))
        fight::sendKeptFight(*this);
    fight::progressTalentTime(*this, kTalentOnLaterBatch, 0);
    BattleView::get().setState(kBTUIStateInitRoundUpdate);
    ProgressState(kPveStateHeroAtkChange, kShortPauseMs);
}

/// The aid hero's launch was an extra one: the round stays the same, and the hero that it stood in for comes next. But
/// a wave always begins with its own first round.
void PveBattle::_enterHeroAtkChange()
{
    if (!IsUseAidHeroCur())
        ++m_Progress.round;
    if (!IsUseAidHeroCur() || m_Progress.batchRound == 0) {
        ++m_Progress.batchRound;
        fight::progressPropRound(*this, m_Progress.batchRound);
        fight::progressTalentTime(*this, kTalentOnRound, m_Progress.batchRound);
    }
    // Moves on with each turn, also after an aid hero's launch and for a hero that is dead.
    m_WeakPlan.advance();
    // After an aid hero's launch the attacker's slot is left alone, so the hero it stood in for
    // launches next. Guide stages move on in either case.
    if (!IsUseAidHeroCur() || IsGuideStage())
        _chooseNextAttacker();
    if (!IsUseAidHeroCur())
        BattleView::get().getBattleMenu()->setRound(GetRound());

    // The turn of a fallen hero passes without a launch, and the monsters still count it.
    if (GetAttackHero()->IsDead())
        ProgressState(kPveStateRoundCalt, kShortPauseMs);
    else
        _offerLaunch();
    // Cleared last, since the conditions above ask who made the launch that is over, but before
    // the next state is entered after its pause, or that would still count as the aid hero's.
    m_Turn.useAidHero = false;
}

/// Only the tutorial passes over the slots of the dead.
void PveBattle::_chooseNextAttacker()
{
    // Without the check for a living hero the loop below would never end when all are dead. The
    // slots go round, so 3 is followed by 0.
    const bool skipsTheDead = IsGuideStage() && GetLiveHeroNum() > 0;
    do
        m_Progress.attacker = (m_Progress.attacker + 1) % kHeroSlots;
    while (skipsTheDead && GetAttackHero()->IsDead());
}

void PveBattle::_offerLaunch()
{
    BattleView::get().setState(kBTUIStateHeroAtkSelected);
    // Dims the props that this attacker ignores; `_enterHeroRoundOver` makes them opaque again.
    fight::setIgnoredPropsOpacity(*GetAttackHero(), kDimmed);
    ProgressState(kPveStateHeroAtkReady, kShortPauseMs);
}

void PveBattle::_enterHeroAtkReady()
{
    for (Monster* monster : GetLivingMonsters()) {
        if (monster->IsWeak())
            m_WeakPlan.show(*monster);
        // A monster's attack buff loses a round on each entry to this state: one with 2 rounds
        // left goes down to 1 here and is dropped the next time.
        monster->CaltBuffRound(BuffPhase::Attack);
        monster->RefreshBuffIcons();
    }

    const E_Plot_Moment moment = GetBatch() == 0 ? kPlotAtStart : kPlotAtWave;
    // The order of the conditions matters: on a later visit `openPlot` is not even called. A
    // dialogue that opens also holds back auto battle below.
    const bool inDialogue = isFirstVisit(*this) && PlotEvents::get().openPlot(m_BaseID, moment, GetBatch());
    if (!ShellLink::get().isPopupShown(kPopupPlot))
        OfferGuide(); // one that starts ends auto battle
    if (m_bAutoBattle && !inDialogue)
        BattleView::get().StartAutoBattle();
}

/// The first four stages each have the guide of their own number. That of the weak point waits for a turn in which
/// there is no other.
void PveBattle::OfferGuide()
{
    ShellLink& shell = ShellLink::get();
    if (shell.isBattleTest())
        return;

    const uint16_t stage = GetBaseID();
    if (stage == 1 || stage == 2 || stage == 4) {
        shell.openGuide(stage);
    } else if (stage == 3 && GetRound() == 2) {
        // Opened and finished at once, and only in round 2. In its other rounds stage 3 offers no
        // guide of its own, nor that of the aid hero.
        shell.openGuide(stage);
        shell.finishGuide(stage);
    } else if (stage != 3 && GetAidPos() != kNoSlot && GetUseAidHeroNum() == 0) {
        shell.openGuide(kGuideCallHelper);
    }

    if (!shell.isPopupShown(kPopupGuide) && std::ranges::any_of(GetLivingMonsters(), &Monster::ShowsWeakPoint))
        shell.openGuide(kGuideWeakPoint);
}

void PveBattle::_enterUniqueSklEftWait()
{
    BattleView::get().setState(kBTUIStateHeroUniqueSklEftWait);
    ProgressState(kPveStateHeroAttack, kCutInMs);
}

// Asks for no next state, because the launch takes as long as it takes. The combo is cleared
// before the launch, so it counts the hits of this one alone.
void PveBattle::_enterHeroAttack()
{
    m_Turn.combo = 0;
    fight::heroAttack(*GetAttackHero(), m_Turn.direction, m_Turn.unique);
    BattleView::get().setState(kBTUIStateHeroAttack);
}

void PveBattle::_enterHeroRoundOver()
{
    for (const Monster* monster : GetLivingMonsters())
        monster->GetView().setState(kMonsterUIStateHpAlter);
    PlayerLink::get().reportCombo(GetCombo());
    m_Stars.check(kStarCombo);
    BattleView::get().hideCombo();

    // When the aid hero has launched, the hero it replaced returns here and takes over from it.
    // This comes before the updates below, so that they already reach the hero that has returned.
    if (Hero* own = _restoreOwnHero())
        own->TakeBackFrom(*GetAidHero());
    for (Hero* hero : GetHeroes())
        hero->UpdateWhenRoundOver();
    for (Monster& monster : GetMonsters())
        monster.UpdateWhenRoundOver();
    fight::setIgnoredPropsOpacity(*GetAttackHero(), kOpaque);

    BattleView::get().setState(kBTUIStateHeroRoundOver);
    ProgressState(kPveStateRoundCalt, kShortPauseMs);
}

void PveBattle::_enterRoundCalt()
{
    BattleView& view = BattleView::get();
    // Counted before the checks below, so a launch that ends the wave or the fight still brings
    // the skills a round nearer. An aid hero's launch counts for nobody.
    if (!IsUseAidHeroCur())
        _noticeHeroSklRoundSub();
    view.setDoUniqueSkl(false);

    // Defeat is checked before the end of the wave: if one launch costs the last health and also
    // kills the last monster, the fight goes to the failure.
    if (GetHp() <= 0)
        return ProgressState(kPveStateFailure, kLongPauseMs);
    if (_endsBatch())
        return;
    // After an aid hero's launch the monsters neither count a round nor attack.
    if (IsUseAidHeroCur()) {
        view.setState(kBTUIStateRoundCal);
        return ProgressState(kPveStateHeroAtkChange, kLongPauseMs);
    }

    for (Monster* monster : GetLivingMonsters())
        monster->NoticeRoundSub(1);
    view.setState(kBTUIStateRoundCal);
    ProgressState(kPveStateMonsterAtkReady);
}

/// The others flee when their boss is dead.
bool PveBattle::_endsBatch()
{
    // True means that the next state has already been asked for, so the caller must not ask for
    // another. An empty field goes on at once, while fleeing monsters get a short pause.
    const bool isDeserted = GetLivingMonsters().empty();
    if (!isDeserted && !hasDeadBoss(GetMonsters()))
        return false;
    if (!isDeserted)
        BattleView::get().callComMonstersFleeAct();
    ProgressState(kPveStateBatchOver, isDeserted ? 0 : kShortPauseMs);
    return true;
}

/// A unique skill that has just been used begins to count with the next round.
void PveBattle::_noticeHeroSklRoundSub()
{
    // If the attacker has used its unique skill in this turn, the other living heroes count a
    // round and it does not.
    for (Hero* hero : GetLivingHeroes()) {
        if (hero != GetAttackHero() || !m_Turn.unique)
            hero->NoticeRoundSub(1);
    }
}

void PveBattle::_enterMonsterAtkReady()
{
    // If no monster has an attack to make, the banner and its pause are left out and the next
    // hero's turn begins.
    if (!m_MonsterRound.begin(*this))
        return ProgressState(kPveStateHeroAtkChange);
    BattleView::get().setState(kBTUIStateMonsterAtkReady);
    ProgressState(kPveStateMonsterAttack, kMonsterBannerMs);
}

void PveBattle::_enterMonsterAttack()
{
    BattleView::get().setState(kBTUIStateMonsterAttack);
    m_MonsterRound.attackWithNext(*this);
}

void PveBattle::_enterMonsterAtkOver()
{
    BattleView::get().setState(kBTUIStateMonsterAtkOver);
    ProgressState(GetHp() <= 0 ? kPveStateFailure : kPveStateHeroAtkChange, kLongPauseMs);
}

void PveBattle::_enterBatchOver()
{
    // Raised first, so it now names the coming wave. With `m_MaxBatch` 2 the waves are 0 to 2, and
    // the end of the last makes it 3, which is the victory.
    ++m_Progress.batch;
    for (Hero* hero : GetHeroes()) {
        hero->ClearRoundBuffs();
        hero->RefreshBuffIcons();
    }
    if (GetBatch() > m_MaxBatch)
        return ProgressState(kPveStateVictory);

    BattleView::get().getPropUIMg()->clearWithCleanup(true);
    // Set before the call below, since `CallNextBatchEvent` does nothing without it. If a hero has
    // fallen, the fight waits for that call to come from elsewhere.
    m_Progress.waitsForNextBatch = true;
    if (GetLiveHeroNum() < kHeroSlots)
        BattleView::get().setState(kBTUIStateNextBatchWait);
    else
        CallNextBatchEvent();
}

void PveBattle::CallNextBatchEvent()
{
    // Taking the flag away makes a second call do nothing, so one wave can't be started twice.
    if (!std::exchange(m_Progress.waitsForNextBatch, false))
        return;
    _progressIsBossComing();
    PlayBattleAudioEffect(kSoundWaveNext);
    BattleView::get().setState(kBTUIStateBatchOver);
    ProgressState(kPveStateBatchUpdate, kLongPauseMs);
}

/// A revival that has been paid for may still turn the defeat away, so the fight waits for the answer, which enters
/// this state again.
void PveBattle::_enterFailure()
{
    if (GetAcceptedRevive())
        return ShellLink::get().registerWaitControl();
    if (GetHp() <= 0)
        return ProgressState(kPveStateSendOverMsgToSrv, kFailureMs);
    // A revival has brought health back. The launch before it may have cleared the wave, which
    // `_enterRoundCalt` did not look at because it found the defeat first, so that is made up for
    // here.
    if (!_endsBatch())
        ProgressState(kPveStateHeroAtkChange);
}

void PveBattle::_enterVictory()
{
    // The stars are settled before the score is taken from them. A score above 0 is how
    // `_enterSendOverMsg` tells a victory from a defeat.
    m_Stars.checkAtVictory();
    m_Progress.score = m_Stars.score();
    PlayBattleAudioEffect(kSoundVictory);
    BattleView::get().setState(kBTUIStateVictory);
    ProgressState(kPveStateSendOverMsgToSrv, kVictoryMs);
}

void PveBattle::_enterSendOverMsg()
{
    m_UIWaits = {};
    m_Progress.waitsForNextBatch = false;
    // The player may leave in the middle of a launch, and what has been dealt to a world boss counts.
    for (Hero* hero : GetHeroes())
        hero->SendSrvRoundMsg();
    DropAcceptedRevive();
    _restoreOwnHero();
    ShellLink::get().abandonGuide(); // its last line may still wait for a tap
    BattleView::get().getPropUIMg()->clearWithCleanup(true);

    // A battle test ends with a tip, and `ReportEnd` is not called.
    if (ShellLink::get().isBattleTest())
        return openTip(getScore() > 0 ? kTextPracticeWon : kTextPracticeLost, kTipPracticeOver);
    // While the closing dialogue is open nothing is reported from here; without one the report
    // goes out at once.
    if (getScore() > 0 && isFirstVisit(*this) && PlotEvents::get().openPlot(m_BaseID, kPlotAtEnd, 0))
        return;
    ReportEnd();
}

void PveBattle::ReportEnd() const
{
    ShellLink& shell = ShellLink::get();
    shell.registerWaitControl();
    shell.setPopupShow(kPopupSettingSound, false);
    fight::sendLeave(*this);
}
