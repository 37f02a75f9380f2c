/*
 * Finds what a moving hero touches at its present position and applies the results.
 * progressCollision hands each object to the handler for its kind. The handlers note touches in
 * the hero's HeroLaunch, so that a unique skill acts once on each monster or team-mate in a
 * launch, and HeroCommonAttack turns body contact into damage, effects and combo. Objects also
 * remember which heroes are inside them, which tells entering, passing through and leaving apart;
 * forgetIfOutside drops memories that no longer hold.
 */
#include "HeroCollisions.h"

#include "BattleRows.h"
#include "BattleRules.h"
#include "Descriptions.h"
#include "HeroSkills.h"
#include "HeroTurn.h"
#include "PropRules.h"
#include "PveBattle.h"
#include "UniqueSkills.h"
#include "battle_view.h"

namespace fight {
namespace {

// A pushed team-mate starts at a tenth of the hero's present speed: 6000 points a second give it
// 600.
constexpr float kPushedSpeedShare = 0.1f;
constexpr int kPushedMs = 800;

void onHeroHitMonsterEvent(Hero& hero, Monster& monster)
{
    auto& touched = hero.GetLaunch().hitMonsters;
    if (touched[monster.GetIdx()])
        return;
    // Has to be read before the monster is marked, since none() is false from then on.
    const bool first = touched.none();
    touched.set(monster.GetIdx());

    if (first)
        onFirstTouchOfAKind(hero);
    const T_SkillInfo* skill = hero.GetLaunchSkill();
    if (!skill)
        return;
    // The series of strikes goes to the first monster touched; later ones get only the effect
    // below.
    if (first && skill->UniqueType == kUniqueMultipleAttack)
        heroMultipleAttackStart(hero, monster);
    applyUniqueOnMonster(*skill, monster);
}

/// A hero strikes a weak point once on each way through a monster.
void collideWithMonster(Hero& hero, Monster& monster, T_Point p)
{
    T_Point& lastHit = hero.GetLaunch().lastMonsterHit[monster.GetIdx()];
    auto struckWeakPoint = monster.GetWeakHitters()[hero.GetIdx()];
    const auto crossedWeakPoint = [&] { return monster.IsWeakMove(T_LineSeg(lastHit, p), 0, 1); };
    // Asked before IsCollisionEvt, which can change whether the monster holds the hero. Comparing
    // before and after shows an entry or an exit.
    const bool wasInside = monster.IsInRect(hero);

    if (monster.IsCollisionEvt(p, 0, hero)) {
        onHeroHitMonsterEvent(hero, monster);
        // On entry only the present point is tested. Further in, the whole path since the last hit
        // is, so a fast hero cannot jump over the weak point between two steps.
        const bool weak = !struckWeakPoint && (wasInside ? crossedWeakPoint() : monster.IsWeakCollision(p, 0, 1));
        if (weak)
            struckWeakPoint = true;
        hero.SetSpeedScale(GetHitMonsterSlow(hero.GetAttackType(), hero.GetPassiveType()));
        lastHit = hero.GetPosition();
        HeroCommonAttack(hero, monster, {.weak = weak, .entered = !wasInside});
    } else if (wasInside && !monster.IsInRect(hero)) {
        // The hero has just left. A struck weak point becomes free again for the next way through.
        // One that was only crossed since the last hit counts as a graze, for which bodyDamage
        // gives 0.
        if (struckWeakPoint)
            struckWeakPoint = false;
        else if (crossedWeakPoint())
            HeroCommonAttack(hero, monster, {.hit = false, .weak = true});
    }
}

void collideWithProp(Hero& hero, Prop& prop, T_Point p)
{
    // The collision is asked for last, so a prop that the hero passes untouched is not told of it.
    // An aid hero touches no props at all.
    if (!hero.GetBattle().IsUseAidHeroCur() && !ignores(hero, prop) && prop.IsCollisionEvt(p, 0, hero))
        onHeroHitProp(hero, prop);
}

void onHeroHitHeroEvent(Hero& hero, Hero& mate)
{
    // Sounds at every contact, while what follows the check happens once for each team-mate in a
    // launch.
    PlayBattleAudioEffect(kSoundFriend);
    auto& touched = hero.GetLaunch().hitHeroes;
    if (touched[mate.GetIdx()])
        return;
    if (touched.none())
        onFirstTouchOfAKind(hero);
    touched.set(mate.GetIdx());
    if (const T_SkillInfo* skill = hero.GetLaunchSkill())
        applyUniqueOnMate(hero, *skill, mate);
}

void collideWithMate(Hero& hero, Hero& mate, T_Point p)
{
    // The hero's width is added here, so team-mates meet as bodies; monsters and props are tested
    // against its centre alone.
    if (!mate.IsCollisionEvt(p, hero.GetWidth(), hero))
        return;
    onHeroHitHeroEvent(hero, mate);
    if (!hero.GetLaunch().setsOffFriendSkill[mate.GetIdx()])
        return;

    heroFreSkillIsAttack(hero, mate);
    // A team-mate that was just moved out of a monster stays put, as a push could send it back in.
    if (mate.IsProgressPosOverlap())
        return;
    mate.SetDirection(mate.GetPosition() - p);
    mate.StartSlide(kPushedSpeedShare * static_cast<float>(hero.GetInstantSpeed()), kPushedMs, SlowType::Gradual);
}

int bodyDamage(const Hero& hero, const Monster& monster, BodyHit how, float bonus)
{
    if (!how.hit)
        return 0;
    // A further hit on the weak point without bonuses counts 2 * 2 = 4 times; an entering hit
    // elsewhere counts once.
    const float factor = (how.entered ? 1.f : 2.f) * (how.weak ? hero.GetHitWeakParam() : 1.f);
    const int damage = ScaleAmount(ScaleAmount(hero.GetAttack(), bonus), factor);
    const float taken = monster.GetByHitParam(hero.GetAttackType(), hero.GetAttribute(), hero.GetRace());
    return ScaleAmount(damage, taken * hero.GetAtkUpParam(monster));
}

} // namespace

void forgetIfOutside(const Hero& hero)
{
    const auto update = [&](Object& object, float half = 0) {
        if (!object.IsCollision(hero.GetPosition(), half))
            object.RemoveRectObject(hero);
    };
    PveBattle& battle = hero.GetBattle();
    for (Monster& monster : battle.GetMonsters())
        update(monster);
    for (Prop& prop : battle.GetProps())
        update(prop);
    for (Hero* mate : battle.GetHeroes())
        update(*mate, hero.GetWidth());
}

void progressCollision(Hero& hero)
{
    PveBattle& battle = hero.GetBattle();
    const T_Point p = hero.GetPosition();
    // Objects that still hold the hero are included even if it is now outside, or
    // collideWithMonster would never see it leave.
    const auto isMetOrLeft = [&](const Object& object) { return object.IsCollision(p) || object.IsInRect(hero); };
    // The casts rely on this list holding nothing but monsters and props. Team-mates have their
    // own loop below.
    for (Object* object : battle.SortObjectsByMinDis(p, isMetOrLeft)) {
        if (object->GetType() == kObjectMonster)
            collideWithMonster(hero, static_cast<Monster&>(*object), p);
        else
            collideWithProp(hero, static_cast<Prop&>(*object), p);
    }

    for (Hero* mate : battle.GetHeroes()) {
        if (mate != &hero && !mate->IsDead())
            collideWithMate(hero, *mate, p);
    }
}

void HeroCommonAttack(Hero& hero, Monster& monster, BodyHit how)
{
    if (monster.IsDead())
        return;

    const float bonus = GetAttackBonusByAttType(hero.GetAttribute(), monster.GetAttribute());
    const int damage = bodyDamage(hero, monster, how, bonus);
    hero.RecordHpAlter(monster, monster.AlterHp(-damage));

    const bool fullOnWeakPoint = how.hit && how.weak;
    if (fullOnWeakPoint)
        BattleView::get().playHitWeakEffect(monster.GetWeakPosition(), 0);
    monster.NoticeByHit({.damage = damage,
                         .wordSize = bonus,
                         .hitPos = how.weak ? monster.GetWeakPosition() : hero.GetPosition(),
                         .attribute = hero.GetAttribute(),
                         .hitType = how.hit ? hero.GetAttackType() : uint8_t{kHitWeakPoint}});
    // A graze adds 1 like a plain hit, though it does no damage; only a full hit on the weak point
    // adds 2.
    hero.GetBattle().AddCombo(fullOnWeakPoint ? 2 : 1);
}

bool ignores(const Hero& hero, const Object& object)
{
    return object.GetType() == kObjectProp && hero.IsPropIgnore(static_cast<const Prop&>(object).GetInfo()->TalentType);
}

void onHeroFirstHitEvent(Hero& hero)
{
    // The exchange lets only the first touch of a launch stop the effect. The comparison stands
    // before it, so a hero that is not the attacker never gets the mark.
    if (&hero == hero.GetBattle().GetAttackHero() && !std::exchange(hero.GetLaunch().hitAnything, true))
        hero.GetView().stopLaunghEffect();
}

void onFirstTouchOfAKind(Hero& hero)
{
    hero.GetBattle().SetHitWaitTime(kHitFreezeMs);
    onHeroFirstHitEvent(hero);
}

} // namespace fight
