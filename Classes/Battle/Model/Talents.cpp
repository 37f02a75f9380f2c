/*
 * Lets the talents of heroes act when their moment comes. progressTalentTime() passes each hero of
 * the team to ProgressHeroTalent(), which picks the talents whose trigger fits and gives them to
 * applyTalent(). There the effect type decides who is affected and what the shared numbers mean:
 * Round can be how long a buff lasts or by how much a turn is shifted.
 */
#include "Talents.h"

#include "HeroHealth.h"
#include "PveBattle.h"
#include "StaticDB.h"

namespace fight {
namespace {

std::span<const uint16_t> talentIdsOf(const Hero& hero)
{
    // An empty place gives an empty span, so callers can loop without a test. The span doesn't own
    // the IDs.
    return hero.GetInfo() ? std::span(hero.GetInfo()->TalentIDs) : std::span<const uint16_t>();
}

void applyTalent(const T_TalentInfo& talent, Hero& owner)
{
    PveBattle& battle = owner.GetBattle();
    const T_RoundBuff buff = {talent.EffectParam, talent.Value1, talent.Value2, talent.Round};
    // Value1 is a percentage when it heals: 30 becomes 0.3.
    const float healing = talent.Value1 / 100.f;
    switch (talent.EffectType) {
    case kTalentBuffSelf: return owner.InsertBuffEffect(buff, false);
    case kTalentHastenSelf: return owner.NoticeRoundSub(talent.Round);
    case kTalentHealSelf: return restoreHeroHp(owner, healing);
    case kTalentHealHeroes: return restoreAllHp(battle, healing);
    case kTalentBuffHeroes:
        // Effects on a group pass over the fallen, while those on the owner don't ask whether it
        // lives.
        for (Hero* hero : battle.GetLivingHeroes())
            hero->InsertBuffEffect(buff, false);
        return;
    case kTalentHastenHeroes:
        for (Hero* hero : battle.GetLivingHeroes())
            hero->NoticeRoundSub(talent.Round);
        return;
    case kTalentBuffMonsters:
        for (Monster* monster : battle.GetLivingMonsters())
            monster->InsertBuffEffect(buff, false);
        return;
    case kTalentDelayMonsters:
        for (Monster* monster : battle.GetLivingMonsters())
            monster->AddRound(talent.Round);
        return;
    }
}

} // namespace

void ProgressHeroTalent(E_Talent_Trigger trigger, uint32_t round, Hero& hero)
{
    for (uint16_t id : talentIdsOf(hero)) {
        const T_TalentInfo* talent = CStaticDB::Instance()->getTalentInfo(id);
        // TriggerParam counts only for kTalentOnRound: with 3 the talent acts in round 3 alone.
        // Other triggers ignore the round.
        if (talent && talent->TriggerType == trigger && (trigger != kTalentOnRound || talent->TriggerParam == round))
            applyTalent(*talent, hero);
    }
}

void progressTalentTime(PveBattle& battle, E_Talent_Trigger trigger, uint32_t round)
{
    for (Hero* hero : battle.GetHeroes())
        ProgressHeroTalent(trigger, round, *hero);
}

} // namespace fight
