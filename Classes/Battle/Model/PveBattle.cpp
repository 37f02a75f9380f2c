// The steps of a fight, and what the player does to it. Its set-up is in BattleSetup.cpp, its states in
// BattleStates.cpp.

#include "PveBattle.h"
#include "CommonRules.h"

#include "BattleReports.h"
#include "BattleRules.h"
#include "HeroHealth.h"
#include "HeroTurn.h"
#include "PlayerLink.h"
#include "Tips.h"
#include "battle_view.h"

namespace {

constexpr uint16_t kTextWaitForYourTurn = 40126;

} // namespace

void PveBattle::Update(uint32_t ms)
{
    constexpr auto kStep = static_cast<uint32_t>(kBattleStepMs);
    while (ms > 0 && m_State != kPveStateSendOverMsgToSrv) {
        if (m_HitWaitTime > 0) {
            // The rest of this frame's time is discarded, not carried over. As the test is made
            // before each step, a freeze that a step asks for holds from the very next one.
            m_HitWaitTime = std::max(m_HitWaitTime - kBattleStepMs, 0);
            return;
        }
        // The remainder joins the carry, and `ms` becomes one whole step so that the subtraction
        // below ends on exactly 0. If a step were 10 ms, a frame of 25 with 7 carried over would
        // run two steps, then a third from 5 + 7, and keep 2.
        if (ms < kStep) {
            m_FillFrameDt += std::exchange(ms, kStep);
            if (m_FillFrameDt < kStep)
                return;
            m_FillFrameDt -= kStep;
        }
        _step();
        ms -= kStep;
    }
}

// The units move first, so the end of a round is noticed in the same step as the last movement.
// The waiting states come after that.
void PveBattle::_step()
{
    for (Hero* hero : GetHeroes())
        fight::heroUpdate(*hero, kBattleStepMs);
    for (Monster& monster : GetMonsters())
        fight::monsterUpdate(monster, kBattleStepMs);

    if (m_State == kPveStateHeroAttack && fight::isHeroRoundOver(*this)) {
        for (Hero* hero : GetHeroes())
            hero->SendSrvRoundMsg();
        ProgressState(kPveStateHeroRoundOver);
    } else if (m_State == kPveStateMonsterAttack && m_MonsterRound.isOver(*this)) {
        ProgressState(kPveStateMonsterAtkOver);
    }

    // A state that is entered here may ask for a later one, whose wait then already counts this step.
    for (int number = kPveStateInitData; number <= kPveStateSendOverMsgToSrv; ++number) {
        const auto state = static_cast<E_PveBattle_State>(number);
        if (m_UIWaits.advance(state, kBattleStepMs))
            SetState(state);
    }
}

void PveBattle::ProgressState(E_PveBattle_State state, int ms)
{
    // Holding comes before arming, so that arm already sees this wait and the state isn't entered
    // at once.
    m_UIWaits.hold(state, ms);
    if (!m_UIWaits.arm(state))
        SetState(state);
}

void PveBattle::UINoticeHeroAttack(int16_t angle, bool unique)
{
    if (m_State != kPveStateHeroAtkReady)
        return floatTip(kTextWaitForYourTurn);

    m_Turn.direction = GetAngleVector(angle);
    // A launch without `unique` also cancels the choice of the aid hero, which has to be made
    // again next time.
    m_Turn.useAidHero = m_Turn.useAidHero && unique && m_AidPos != kNoSlot;
    // An aid launch always counts as unique. The attacker's own skill needs a countdown of 0;
    // asked for earlier, it becomes a plain launch.
    m_Turn.unique = m_Turn.useAidHero || (unique && GetAttackHero()->GetSklRound() == 0);
    if (m_Turn.useAidHero) {
        _sendAidHero(GetAttackerIdx());
        ++m_Progress.aidLaunches;
    } else if (m_Turn.unique) {
        GetAttackHero()->NoticeRoundReset();
    }

    if (m_Turn.unique)
        m_Stars.check(kStarNoUniqueSkill);
    fight::sendLaunch(*this, angle, m_Turn.unique);
    SetState(m_Turn.unique ? kPveStateHeroUniqueSklEftWait : kPveStateHeroAttack);
}

bool PveBattle::IsWorldBossFight() const
{
    return PlayerLink::get().getFightingType() == kFightingWorldBoss;
}

void PveBattle::AddCombo(uint8_t hits)
{
    m_Turn.combo += hits;
    BattleView::get().showCombo(m_Turn.combo);
}

void PveBattle::AddBossByHitValue(int damage)
{
    // Added in 64 bits, so that the sum is capped and can't overflow.
    m_Progress.bossDamage = SaturateToInt(int64_t{m_Progress.bossDamage} + damage);
    BattleView::get().updateWorldBossHurt(m_Progress.bossDamage);
}

std::optional<ReviveOffer> PveBattle::GetReviveOffer(uint8_t slot) const
{
    const bool waits = m_State == kPveStateHeroAtkReady || IsNextBatchWait();
    if (!waits || GetAcceptedRevive() || slot >= kHeroSlots || !GetHero(slot)->HasFallen() || IsWorldBossFight())
        return std::nullopt;

    const bool forGold = IsNextBatchWait();
    const uint8_t bought = forGold ? m_Progress.goldRevives : m_Progress.creditRevives;
    // Each kind has its own rising price: with two gold revives bought, the next costs three times
    // kGoldPerRevive.
    return ReviveOffer{slot, forGold, bought, (bought + 1) * (forGold ? kGoldPerRevive : kCreditPerRevive)};
}

bool PveBattle::IsHeroCanRevive(const ReviveOffer& offer) const
{
    const PlayerLink& player = PlayerLink::get();
    return (offer.forGold ? player.getGold() : player.getCredit()) >= offer.price;
}

bool PveBattle::AcceptReviveOffer(const ReviveOffer& offer)
{
    // The offer is worked out again and compared in every field. One shown during the player's
    // turn thus fails between waves, where currency and price differ, and so does a second one
    // while the first is unanswered.
    if (GetReviveOffer(offer.slot) != offer)
        return false;
    m_Progress.acceptedRevive = offer;
    return true;
}

void PveBattle::CallHeroRevive()
{
    // Taken out at once, so a repeated answer finds nothing to grant.
    const std::optional<ReviveOffer> offer = std::exchange(m_Progress.acceptedRevive, std::nullopt);
    if (!offer || m_State > kPveStateFailure)
        return;

    BattleView::get().callHeroReviveSuccessClue(offer->slot, offer->price, offer->forGold);
    ++(offer->forGold ? m_Progress.goldRevives : m_Progress.creditRevives);
    Hero& hero = *GetHero(offer->slot);
    if (!hero.HasFallen()) // a skill has been quicker than the server
        return fight::restoreHeroHp(hero, 1);
    hero.Reset();
    hero.Rise();

    // Enters the state a second time so that its entry runs again, now with a living hero and no
    // offer pending.
    if (m_State == kPveStateFailure)
        return SetState(kPveStateFailure);
    // With the whole team standing there is nobody left to revive, so the next wave starts without
    // the button.
    if (IsNextBatchWait() && GetLiveHeroNum() == kHeroSlots) {
        BattleView::get().setNextBatchBtnVisible(false);
        CallNextBatchEvent();
    }
}

void PveBattle::DropAcceptedRevive()
{
    // The exchange must stay in front: with the state tested first, a refusal in any other state
    // would leave the offer in place, and GetReviveOffer would make no more.
    if (std::exchange(m_Progress.acceptedRevive, std::nullopt) && m_State == kPveStateFailure)
        SetState(kPveStateFailure);
}
