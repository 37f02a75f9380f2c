/*
 * Turns the friend and unique skills of heroes into shots, buffs and healing. A skill that shoots
 * fills a burst in the hero's shots, which updateHeroShots has to run down step by step. Each shot
 * that comes due is built as a short-lived HeroShot, which finds the monsters and books the
 * damage. A bomb can come back to heroFreSkillIsAttack for team-mates in its range, so that skills
 * set each other off in a chain.
 */
#include "HeroSkills.h"

#include "BattleRows.h"
#include "BattleRules.h"
#include "Descriptions.h"
#include "HeroHealth.h"
#include "PveBattle.h"
#include "SkillShot.h"

namespace fight {
namespace {

constexpr int kTouchShotWaitMs = 100;
constexpr uint16_t kHealTipText = 5001;
/// A homing shot lands on one of this many places of the side that it comes to.
constexpr uint32_t kTrackPlaces = 18;

enum class Source { FriendSkill, UniqueSkill };

// The row isn't checked here: callers have tested it for null or hold a burst that was loaded from
// it.
const T_SkillInfo& skillOf(const Hero& hero, Source source)
{
    return *(source == Source::UniqueSkill ? hero.GetUniqueSkill() : hero.GetFreSkill());
}

class HeroShot final : public SkillShot {
public:
    HeroShot(Hero& hero, Source source, SkillBurst& burst, uint8_t number)
        : SkillShot(hero, skillOf(hero, source), burst,
                    source == Source::UniqueSkill ? hero.GetUniqueAttack() : hero.GetFreAttack(), number),
          m_Hero(hero), m_Source(source)
    {
    }

private:
    Targets _targets() const override { return _asTargets(m_Battle.GetLivingMonsters()); }
    Targets _targetsNearestFirst() const override { return _asTargets(m_Battle.SortMonstersByMinDis(m_Origin)); }
    Creature* _nearestTarget() const override { return m_Battle.GetMonsterByDis(m_Origin, kNearest); }
    Creature* _randomTarget(uint32_t seed) const override { return m_Battle.GetRandMonster(seed); }

    T_Point _trackImpact(const Creature& target, uint32_t seed) const override
    {
        // The place runs from 0 to 17 tenths, so on a monster with a half size of 50 the shot
        // lands between 50 and about -35 along the side that it comes to.
        const uint8_t side = GetSurfacePointAtPoint(m_Origin, target.GetPosition(), target.GetCollisionR(), seed);
        return target.GetPosition() +
               static_cast<const Monster&>(target).GetSurfaceEdgePosition(side, seed % kTrackPlaces);
    }

    std::optional<T_Point> _rayDirection() const override
    {
        // A unique laser follows the hero's own direction. A friend laser aims at a monster picked
        // by the seed, which the skill's ID shifts.
        if (m_Source == Source::UniqueSkill)
            return m_Hero.GetDirection();
        return _directionTo(_randomTarget(_seed() + m_Skill.ID));
    }

    void _afterBlast() override
    {
        if (m_Skill.Type != kSkillTypeBomb)
            return;
        // The bomber is passed as the toucher and the team-mate as the owner, so it is the mate's
        // skill that goes off, within this very call.
        for (Hero* mate : m_Battle.GetLivingHeroes()) {
            if (mate != &m_Hero && mate->IsCollision(m_Origin, m_Skill.Range))
                heroFreSkillIsAttack(m_Hero, *mate, true);
        }
    }

    int _onHit(Creature& target, int damage, bool weak, float delay) override
    {
        // A hit on the weak point counts twice in the combo, once here and once below, and is the
        // only one whose damage is scaled.
        m_Battle.AddCombo(1);
        if (!weak)
            return damage;
        m_Battle.AddCombo(1);
        BattleView::get().playHitWeakEffect(static_cast<Monster&>(target).GetWeakPosition(), delay);
        return ScaleAmount(damage, m_Hero.GetHitWeakParam());
    }

    void _dealDamage(Creature& target, int damage) override { m_Hero.RecordHpAlter(target, target.AlterHp(-damage)); }

    Hero& m_Hero;
    Source m_Source;
};

bool hasShots(const T_SkillInfo* skill)
{
    return skill && skill->Type != kSkillTypeNone && skill->Type != kSkillTypeBuff && skill->Type != kSkillTypeHeal &&
           skill->Type != kSkillTypeRoundSub;
}

/// Fires the first shot at once and leaves the others in `burst`. A rebound laser sets out along `direction`.
void release(Hero& hero, Source source, SkillBurst& burst, T_Point direction)
{
    const T_SkillInfo& skill = skillOf(hero, source);
    // With Times 3 two shots are left over. With Times 0 or 1 there are none, but the first is
    // fired all the same.
    const auto further = static_cast<uint8_t>(std::max(skill.Times - 1, 0));
    // Has to be filled before the shot is built, as the shot is handed this burst. Whatever an
    // earlier release had left in it is lost.
    burst = {further, skill.Interval, hero.GetPosition(), direction};
    HeroShot(hero, source, burst, 0).fire();
    PlaySkillAudioEffect(skill.Type);
}

void updateBurst(Hero& hero, Source source, SkillBurst& burst, int ms)
{
    if (!burst.advance(ms))
        return;
    const T_SkillInfo& skill = skillOf(hero, source);
    // The number comes from the shots left, so countShot has to follow. With Times 3 and 2 left
    // this is shot 1, the one after the first.
    HeroShot(hero, source, burst, skill.Times - burst.shotsLeft).fire();
    burst.countShot(skill);
}

/// The buff, which stands in `UniqueType`, lasts for this launch only.
void giveFriendBuff(const T_SkillInfo& skill, const Hero& giver, Hero& taker)
{
    BattleView& view = BattleView::get();
    const uint8_t buff = skill.UniqueType;
    taker.InsertBuffEffect({buff, skill.EffectParam1, skill.EffectParam2, 0}, true);
    if (buff == kBuffSpeedUp) {
        // The row holds a percentage: 50 boosts by 0.5.
        taker.Boost(skill.EffectParam1 / 100.f);
        view.playBuffReleaseEft(kBuffReleaseSpeed, giver.GetPosition());
    } else if (buff == kBuffAttackUp) {
        view.playBuffReleaseEft(kBuffReleaseAttack, giver.GetPosition());
    }
    if (const uint16_t textId = GetBuffTipTextID(buff))
        view.showSkillTip(textId);
}

void giveFriendHealing(const Hero& giver, Hero& taker)
{
    restoreHeroHp(taker, 0, giver.GetFreAttack());
    BattleView::get().playBuffReleaseEft(kBuffReleaseHeal, giver.GetPosition());
    BattleView::get().showSkillTip(kHealTipText);
}

/// A team-mate whose blast sets off another's laser may not have moved yet.
T_Point laserDirection(const Hero& toucher)
{
    const T_Point way = toucher.GetDirection();
    return way != T_Point{} ? way : toucher.GetBattle().GetAttackHero()->GetDirection();
}

} // namespace

void heroFreSkillIsAttack(Hero& toucher, Hero& owner, bool byBlast)
{
    const T_SkillInfo* skill = owner.GetFreSkill();
    // The flag is set before anything fires, because a bomb can lead back here for the same owner.
    // That ends a chain of bombs that lie in each other's range.
    if (!skill || std::exchange(owner.GetShots().friendSkillUsed, true))
        return;

    switch (skill->Type) {
    case kSkillTypeBuff:
        return byBlast ? giveFriendBuff(*skill, toucher, owner) : giveFriendBuff(*skill, owner, toucher);
    case kSkillTypeHeal: return giveFriendHealing(owner, toucher);
    case kSkillTypeRoundSub: return toucher.NoticeRoundSub(skill->LaunchRound);
    default: return release(owner, Source::FriendSkill, owner.GetShots().friendSkill, laserDirection(toucher));
    }
}

void heroStaticUniqueFreSkillAttack(Hero& hero)
{
    if (hasShots(hero.GetUniqueSkill()))
        release(hero, Source::UniqueSkill, hero.GetShots().unique[0], hero.GetDirection());
}

void heroHitUniqueFreSkillAttack(Hero& hero)
{
    const T_SkillInfo* skill = hero.GetUniqueSkill();
    HeroShots& shots = hero.GetShots();
    // Each touch takes a burst of its own, so that it doesn't cut short the shots of the one
    // before. Once all are taken, further touches do nothing.
    if (!hasShots(skill) || shots.uniqueUsed >= shots.unique.size())
        return;
    PlaySkillAudioEffect(skill->Type);
    // The first shot waits too, so the burst holds the full Times and the numbers start at 0.
    // Place and direction are noted now, as the hero may move on during the wait.
    shots.unique[shots.uniqueUsed++] = {skill->Times, kTouchShotWaitMs, hero.GetPosition(), hero.GetDirection()};
}

void updateHeroShots(Hero& hero, int ms)
{
    updateBurst(hero, Source::FriendSkill, hero.GetShots().friendSkill, ms);
    for (SkillBurst& burst : hero.GetShots().unique)
        updateBurst(hero, Source::UniqueSkill, burst, ms);
}

} // namespace fight
