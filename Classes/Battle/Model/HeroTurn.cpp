/*
 * Launches heroes and moves them on until the round is over. A launch sets the direction,
 * refreshes the modifiers and starts the movement; from then on heroUpdate has to be called with
 * the time that has passed. In a multiple attack the hero stops instead: heroMultipleCommonAttack
 * sets a wait, and updateMultipleAttack strikes when it has run out and calls it again.
 */
#include "HeroTurn.h"

#include "BattleRows.h"
#include "Descriptions.h"
#include "HeroCollisions.h"
#include "HeroMovement.h"
#include "HeroSkills.h"
#include "PveBattle.h"
#include "UniqueSkills.h"
#include "battle_view.h"

namespace fight {
namespace {

constexpr int kStrikeIntervalMs = 140;
/// The pause before the shots that close a multiple attack.
constexpr int kFinishingShotsWaitMs = 500;

void heroMultipleCommonAttack(Hero& hero)
{
    const T_SkillInfo& skill = *hero.GetUniqueSkill();
    const bool endsWithShots = skill.Type != kSkillTypeNone;
    auto& attack = hero.GetLaunch().multiple;
    if (attack.strikesLeft > 0) {
        hero.GetView().multipleAttacksAction();
        --attack.strikesLeft;
        // With three strikes the waits are 140, 140 and then 500 ms if shots follow. Without shots
        // the last wait is 0, which ends the attack.
        attack.waitMs = attack.strikesLeft > 0 ? kStrikeIntervalMs : endsWithShots ? kFinishingShotsWaitMs : 0;
    } else if (endsWithShots) {
        hero.AddUniqueAtkUpParam(skill.EffectParam2);
        heroStaticUniqueFreSkillAttack(hero);
    }

    if (!hero.IsUniqueWait())
        showStanding(hero);
}

void updateMultipleAttack(Hero& hero, int ms)
{
    auto& attack = hero.GetLaunch().multiple;
    // A wait of 0 means that nothing is pending. Time beyond the wait is dropped, so a long step
    // brings one strike at most.
    if (attack.waitMs <= 0 || (attack.waitMs -= ms) > 0)
        return;
    HeroCommonAttack(hero, *hero.GetBattle().GetMonster(attack.target), {});
    attack.waitMs = 0;
    heroMultipleCommonAttack(hero);
}

} // namespace

void heroAttack(Hero& hero, T_Point direction, bool unique)
{
    hero.SetDirection(direction);
    hero.UpdateWhenAttackStart();
    hero.GetLaunch().setsOffFriendSkill.set();
    if (!hero.GetBattle().IsUseAidHeroCur())
        hero.CaltBuffRound(BuffPhase::Attack);

    if (unique) {
        PlayBattleAudioEffect(kSoundUniqueFling);
        hero.GetLaunch().unique = true;
        if (applyUniqueAtLaunch(hero) == AfterLaunch::Stays)
            return;
    }
    hero.StartLaunch(unique ? SlowType::AtTheEnd : SlowType::Gradual);
}

void heroByOrderAttack(Hero& hero, T_Point direction)
{
    hero.SetDirection(direction);
    hero.UpdateWhenAttackStart();
    hero.StartLaunch(SlowType::Gradual);
}

void heroMultipleAttackStart(Hero& hero, const Monster& target)
{
    hero.Stop();
    if (target.IsCollision(hero.GetPosition()))
        hero.NoticePosOverlap(target, true);
    // EffectParam1 is cut to eight bits, so it has to lie between 0 and 255.
    hero.GetLaunch().multiple = {.target = target.GetIdx(),
                                 .strikesLeft = static_cast<uint8_t>(hero.GetUniqueSkill()->EffectParam1)};
    heroMultipleCommonAttack(hero);
}

void heroUpdate(Hero& hero, int ms)
{
    if (hero.IsDead())
        return;
    updateMultipleAttack(hero, ms);
    if (hero.GetMoveTime() > 0)
        moveHero(hero, ms);
    // Asked again because the hero can die on its way, and the dead fire nothing more.
    if (!hero.IsDead())
        updateHeroShots(hero, ms);
}

bool isHeroRoundOver(PveBattle& battle)
{
    const auto& heroes = battle.GetHeroes();
    const auto monsters = battle.GetMonsters();
    // A dying monster holds the round open until its countdown has run out.
    return std::all_of(heroes.begin(), heroes.end(),
                       [](const Hero* hero) { return hero->IsDead() || hero->IsAttackOver(); }) &&
           std::none_of(monsters.begin(), monsters.end(), [](const Monster& monster) { return monster.IsDying(); });
}

} // namespace fight
