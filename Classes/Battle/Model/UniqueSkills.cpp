/*
 * Carries out the special effects of unique skills at three moments: at the launch, on hitting a
 * monster and on touching a mate. buffHero() and hinderMonster() serve both launch and contact,
 * and each does nothing for a UniqueType that isn't its own, so callers can offer a skill to both.
 * Launch effects take their rounds from LaunchRound, those on contact from HitRound.
 */
#include "UniqueSkills.h"

#include "BattleRows.h"
#include "BattleRules.h"
#include "HeroHealth.h"
#include "HeroSkills.h"
#include "HeroTurn.h"
#include "PveBattle.h"

namespace fight {
namespace {

/// As `Count` of a skill with an effect at the launch: that effect is all, and the hero stays where it is.
constexpr uint16_t kStaysInPlace = 1;
constexpr int kLaunchEffectShowMs = 1000;

T_RoundBuff buffOf(const T_SkillInfo& skill, uint8_t type, uint8_t rounds)
{
    return {type, skill.EffectParam1, skill.EffectParam2, rounds};
}

void buffHero(const T_SkillInfo& skill, Hero& hero, uint8_t rounds)
{
    // For this kind the skill's Type is the type of the buff. Other kinds are translated, and 0
    // means that there is no buff to give.
    if (skill.UniqueType == kUniqueBuffHeroes)
        hero.InsertBuffEffect(buffOf(skill, skill.Type, rounds), true);
    else if (const E_Buff_Type type = GetBuffTypeByUniqueSklType(skill.UniqueType))
        hero.InsertBuffEffect(buffOf(skill, type, rounds), true);
}

void hinderMonster(const T_SkillInfo& skill, Monster& monster, uint8_t rounds, bool applyNow)
{
    // The rounds are added to the monster's wait here, but are how long the buff lasts below. A
    // delay has no use for applyNow.
    if (skill.UniqueType == kUniqueDelayMonsters)
        monster.AddRound(rounds);
    else if (skill.UniqueType == kUniqueBuffMonsters)
        monster.InsertBuffEffect(buffOf(skill, skill.Type, rounds), applyNow);
}

/// The hero itself, or the monster nearest to it.
void reachOne(const T_SkillInfo& skill, Hero& hero)
{
    if (skill.UniqueType == kUniqueHeal)
        restoreHeroHp(hero, skill.EffectParam1 / 100.f);
    buffHero(skill, hero, skill.LaunchRound);
    // There may be no monster left to hinder.
    if (Monster* nearest = hero.GetBattle().GetMonsterByDis(hero.GetPosition(), kNearest))
        hinderMonster(skill, *nearest, skill.LaunchRound, true);
}

void reachAll(const T_SkillInfo& skill, PveBattle& battle)
{
    if (skill.UniqueType == kUniqueHeal)
        restoreAllHp(battle, skill.EffectParam1 / 100.f);
    for (Hero* hero : battle.GetLivingHeroes())
        buffHero(skill, *hero, skill.LaunchRound);
    for (Monster* monster : battle.GetLivingMonsters())
        hinderMonster(skill, *monster, skill.LaunchRound, true);
}

} // namespace

bool staysInPlace(const T_SkillInfo& skill)
{
    // A Count of 1 keeps the hero in place only together with an effect at the launch; without one
    // the hero moves.
    const bool actsAtLaunch = skill.LaunchTarget != kLaunchTargetNone;
    return skill.UniqueType == kUniqueFireInPlace || (actsAtLaunch && skill.Count == kStaysInPlace);
}

AfterLaunch applyUniqueAtLaunch(Hero& hero)
{
    const T_SkillInfo* skill = hero.GetUniqueSkill();
    if (!skill)
        return AfterLaunch::Moves;

    if (skill->UniqueType == kUniqueFireInPlace) {
        // The attack bonus is added first, so that it is there when the shots are fired. This
        // branch returns before any launch target is looked at.
        hero.AddUniqueAtkUpParam(skill->EffectParam1);
        heroStaticUniqueFreSkillAttack(hero);
        return AfterLaunch::Stays;
    }

    if (skill->LaunchTarget == kLaunchTargetOne)
        reachOne(*skill, hero);
    else if (skill->LaunchTarget == kLaunchTargetAll)
        reachAll(*skill, hero.GetBattle());

    if (!staysInPlace(*skill))
        return AfterLaunch::Moves;
    // The hero doesn't move, so the round is held for a second to let the effect be seen.
    hero.GetBattle().SetWaitTime(kPveStateHeroRoundOver, kLaunchEffectShowMs);
    return AfterLaunch::Stays;
}

void applyUniqueOnMonster(const T_SkillInfo& skill, Monster& monster)
{
    if (!skill.HitEffect)
        return;
    // Weakening has a fixed buff type, whatever Type the skill has.
    if (skill.UniqueType == kUniqueWeakenMonsters)
        monster.InsertBuffEffect(buffOf(skill, kBuffAttackDown, skill.HitRound), false);
    else
        hinderMonster(skill, monster, skill.HitRound, false);
}

void applyUniqueOnMate(Hero& hero, const T_SkillInfo& skill, Hero& mate)
{
    if (skill.UniqueType == kUniqueFireOnTouch) {
        hero.AddUniqueAtkUpParam(skill.EffectParam1);
        heroHitUniqueFreSkillAttack(hero);
    } else if (skill.UniqueType == kUniqueLaunchMates) {
        // The mate's bit is cleared before it is sent off, so it is no longer marked in this
        // launch when it starts to move.
        hero.GetLaunch().setsOffFriendSkill.reset(mate.GetIdx());
        // The direction points from the mate to the hero: a mate at (40, 50) and a hero at (100,
        // 50) give (60, 0).
        heroByOrderAttack(mate, hero.GetPosition() - mate.GetPosition());
    } else if (skill.HitEffect && skill.UniqueType == kUniqueHeal) {
        // Healing by touch uses EffectParam2, healing at the launch EffectParam1, so one skill can
        // have two strengths.
        restoreHeroHp(mate, skill.EffectParam2 / 100.f);
    } else if (skill.HitEffect) {
        buffHero(skill, mate, skill.HitRound);
    }
}

} // namespace fight
