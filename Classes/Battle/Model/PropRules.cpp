/*
 * Decides when props enter and leave the field and what they do to heroes. progressPropRound is
 * the clock: it creates what is due and ages the rest, while skills, deaths and destroyed props
 * bring in others through the master link. A collision goes through onHeroHitProp, which notes the
 * touch, lets the prop act on the hero and then lets the hero damage the prop. Wall traps take a
 * separate path from the wall contact, and bombs go off from Prop::AlterHp.
 */
#include "PropRules.h"

#include "BattleRows.h"
#include "BattleRules.h"
#include "HeroCollisions.h"
#include "HeroHealth.h"
#include "HeroSkills.h"
#include "PveBattle.h"
#include "battle_view.h"

namespace fight {
namespace {

/// Where the picture of a prop comes from that nobody has thrown.
constexpr T_Point kDefaultOrigin = {400, 700};
constexpr int kTeleportFreezeMs = 1200;
constexpr int kBombZOrder = 206;
constexpr uint8_t kBombAttribute = 1;
/// The category under which talents name wall traps, whatever their rows say.
constexpr uint8_t kWallTrapCategory = 1;

/// As `Spe`: a bomb that counts down by itself, a healing pad for the whole team.
constexpr uint8_t kSpeSwitchedOn = 1;

bool isDue(const Prop& prop, uint32_t round)
{
    const T_PropInfo* info = prop.GetInfo();
    if (!info || info->IsSkillCreate() || info->IsObjectDie())
        return false;

    const Object* master = prop.getMaster();
    // A prop owned by another prop or a hero is never due by round, and a monster's only while the
    // monster lives. The type test has to come first, since the cast relies on it.
    if (master && (master->GetType() != kObjectMonster || static_cast<const Monster*>(master)->GetHp() <= 0))
        return false;

    // Without an interval the prop comes once. Returning here also keeps a zero out of the modulo
    // below.
    if (info->AppearInterval == 0)
        return round == info->AppearRound;
    // An AppearRound of 0 counts as 1 here, so an interval of 3 gives rounds 1, 4 and 7, but not
    // the arrival. Testing `round >= first` beforehand keeps the unsigned subtraction from
    // wrapping.
    const uint32_t first = std::max<uint32_t>(info->AppearRound, 1);
    return round >= first && (round - first) % info->AppearInterval == 0;
}

// The record gets the change that took effect, the view the full blow: 50 damage on 20 Hp is
// recorded as -20 and shown as 50. Nothing is recorded or shown for a prop that can't be damaged.
void damageProp(Prop& prop, int damage, Hero& hero)
{
    const int change = prop.AlterHp(-damage);
    if (change == 0)
        return;
    hero.RecordHpAlter(prop, change);
    if (PropView* view = prop.GetView())
        view->setHp(damage, kPropHpDamage, hero.GetPosition());
}

// For a bomb, Hp is the fuse instead of the stay: one that is switched on loses 1 a round, so with
// 3 Hp it goes off at the third ageing. Other bombs don't age.
void age(Prop& prop)
{
    if (prop.GetInfo()->Type != kPropBomb)
        prop.AutoSubExistRound();
    else if (prop.GetInfo()->Spe == kSpeSwitchedOn)
        damageProp(prop, 1, *prop.GetBattle().GetHero(0)); // somebody has to report it
}

void showEffect(const Prop& prop, const Hero& hero)
{
    if (PropView* view = prop.GetView())
        view->makeEffect(hero);
}

/// Deals the damage of a trap or bomb, and answers it.
int hurt(Hero& hero, const T_PropInfo& info, float bonus)
{
    // Param1 is a percentage of the hero's full Hp and Param2 a fixed extra: 1000 Hp with 10 and
    // 50 make 150 before scaling. Each step is stored as a whole number, so merging the factors
    // could change the result.
    int damage = TruncateToInt(static_cast<float>(hero.GetMaxHp()) * info.Param1 / 100 + info.Param2);
    damage = ScaleAmount(damage, bonus);
    damage = ScaleAmount(damage, hero.GetByHitParam(kHitOther, info.Spe, 0));
    alterHp(-damage, hero, hero);
    return damage;
}

void springFloorTrap(Hero& hero, const T_PropInfo& info)
{
    const float bonus = GetAttackBonusByAttType(info.Spe, hero.GetAttribute());
    const int damage = hurt(hero, info, bonus);
    hero.GetView().callFloatWord(-damage, info.Spe, bonus);
    BattleView::get().updateHeroHpUI(hero.GetIdx());
}

void brake(Hero& hero, const T_PropInfo& info)
{
    hero.InterruptStep();
    // A Param2 of 40 slows the hero to 0.4, and 0 means a full stop.
    if (info.Param2 != 0)
        hero.SetSpeedScale(info.Param2 / 100.f);
    else
        hero.Stop();
}

void heal(Hero& hero, const T_PropInfo& info)
{
    if (info.Spe == kSpeSwitchedOn)
        restoreAllHp(hero.GetBattle(), info.Param1 / 100.f, info.Param2);
    else
        restoreHeroHp(hero, info.Param1 / 100.f, info.Param2);
}

void giveBuff(Hero& hero, const T_PropInfo& info)
{
    hero.InsertBuffEffect({info.Spe, info.Param1, info.Param2, info.Round}, true);
    if (info.Spe == kBuffSpeedUp)
        hero.Boost(info.Param1 / 100.f);
}

/// Ends the hero's step and takes the toll of a teleporter or redirector. Answers the point that it leads to.
T_Point divert(Hero& hero, const T_PropInfo& info)
{
    hero.InterruptStep();
    // Spe is the percentage of speed lost: 30 leaves a scale of 0.7.
    hero.SetSpeedScale(1 - info.Spe / 100.f);
    return {static_cast<float>(info.Param1), static_cast<float>(info.Param2)};
}

Prop* getPropByPos(PveBattle& battle, T_Point p, E_Prop_Type type)
{
    for (Prop& prop : battle.GetProps()) {
        if (prop.IsAffect() && prop.GetInfo()->Type == type && prop.IsCollision(p))
            return &prop;
    }
    return nullptr;
}

// Moves the hero to the point in the row, whether or not another teleporter stands there. The
// contacts of the old place are dropped on both sides, the hero's and the entry's, because the
// hero is no longer touching anything there.
void teleport(Hero& hero, Prop& entry)
{
    PveBattle& battle = hero.GetBattle();
    const T_Point from = hero.GetPosition();
    const T_Point to = divert(hero, *entry.GetInfo());
    hero.SetPosition(to);
    hero.ClearInRectObject();
    entry.RemoveRectObject(hero);
    if (Prop* exit = getPropByPos(battle, to, kPropTeleport))
        exit->AddRectObject(hero); // or it would send the hero straight back
    for (Monster& monster : battle.GetMonsters())
        monster.GetWeakHitters().reset(hero.GetIdx());

    battle.SetHitWaitTime(kTeleportFreezeMs);
    BattleView::get().callHeroHitConveyAct(hero, from, entry.GetPosition(), to);
}

void noteTouch(Hero& hero, const Prop& prop)
{
    auto& touched = hero.GetLaunch().hitProps;
    const uint8_t type = prop.GetInfo()->Type;
    // Has to be asked before the bit is set below. Later in the launch, only friend-skill, heal
    // and buff props freeze the fight, and each of them just once however often the hero comes
    // back to it.
    if (touched.none())
        onFirstTouchOfAKind(hero);
    else if (!touched[prop.GetIdx()] && (type == kPropFriendSkill || type == kPropHeal || type == kPropBuff))
        hero.GetBattle().SetHitWaitTime(kHitFreezeMs);
    touched.set(prop.GetIdx());
}

void actOnHero(Prop& prop, Hero& hero)
{
    const T_PropInfo& info = *prop.GetInfo();
    switch (info.Type) {
    case kPropFloorTrap: springFloorTrap(hero, info); break;
    case kPropBrake: brake(hero, info); break;
    case kPropFriendSkill: heroFreSkillIsAttack(hero, hero); break;
    case kPropHeal: heal(hero, info); break;
    case kPropTeleport: teleport(hero, prop); break;
    case kPropBuff: giveBuff(hero, info); break;
    // The row holds a point on the field, so the new direction runs from the prop to that point,
    // not from the hero.
    case kPropRedirect: hero.SetDirection(divert(hero, info) - prop.GetPosition()); break;
    // Bombs and wall traps end here too: touching one does nothing to the hero at this stage and
    // shows no effect.
    default: return;
    }
    showEffect(prop, hero);
}

void strike(Prop& prop, Hero& hero)
{
    const T_PropInfo& info = *prop.GetInfo();
    // A row with 0 Hp can't be damaged, and a bomb can be struck only if it blocks the way.
    if (info.Hp == 0 || (info.Type == kPropBomb && info.IsBlock != 1))
        return;
    // With FixedDamage the Hp counts hits: 3 Hp withstand two touches and give way at the third,
    // whatever the hero's attack.
    damageProp(prop, info.FixedDamage ? 1 : ScaleAmount(hero.GetAttack(), 1 + hero.GetPropAtkUpParam(info.TalentType)),
               hero);
}

// A wall trap's position is no point: x names the wall, and y is where the trap starts along it.
// From 100 with a radius of 30 it covers 100 to 160, both ends included. The contact must carry
// the wall's exact coordinate, since it is compared without tolerance.
bool coversContact(const Prop& trap, T_Point contact)
{
    const float start = trap.GetPosition().y;
    const auto covers = [&](float along) {
        return start == kWholeWall || (along >= start && along <= start + 2.f * trap.GetOjRadius());
    };
    switch (TruncateToInt(trap.GetPosition().x)) {
    case kWallTop: return contact.y == kFieldWalls.top && covers(contact.x);
    case kWallBottom: return contact.y == kFieldWalls.bottom && covers(contact.x);
    case kWallLeft: return contact.x == kFieldWalls.left && covers(contact.y);
    case kWallRight: return contact.x == kFieldWalls.right && covers(contact.y);
    default: return true;
    }
}

} // namespace

void progressPropRound(PveBattle& battle, uint32_t round)
{
    for (Prop& prop : battle.GetProps()) {
        // Being due goes before ageing, so a prop that comes round again while still standing is
        // renewed and doesn't lose a round. Only the arrival of a later wave drops its props in.
        if (isDue(prop, round))
            prop.Create(kDefaultOrigin, battle.GetBatch() > 0 && round == 0);
        else if (prop.IsAffect())
            age(prop);
    }
}

void CreateByProps(const Prop& destroyed)
{
    if (destroyed.GetInfo()->DropProps.empty())
        return;
    // Ownership is compared by address, so masters must stay where they are in memory for as long
    // as props point to them.
    for (Prop& prop : destroyed.GetBattle().GetProps()) {
        if (prop.getMaster() == &destroyed)
            prop.Create({});
    }
}

void createSkillProps(const Monster& monster)
{
    for (Prop& prop : monster.GetBattle().GetProps()) {
        // Props without a row stay in their slots, so GetInfo has to be tested before it is used.
        // Props still standing from an earlier use get their full Hp and stay back.
        if (prop.getMaster() == &monster && prop.GetInfo() && !prop.GetInfo()->IsObjectDie())
            prop.Create(monster.GetPosition());
    }
}

void DelMonsterProps(const Monster& monster)
{
    for (Prop& prop : monster.GetBattle().GetProps()) {
        if (prop.getMaster() != &monster || !prop.GetInfo())
            continue;
        if (prop.GetInfo()->IsObjectDie())
            prop.Create(monster.GetPosition());
        else if (prop.IsAffect())
            prop.Remove();
    }
}

void PropBomb(const Prop& bomb)
{
    const T_PropInfo& info = *bomb.GetInfo();
    // In a bomb's row, Round holds the reach of the blast.
    const uint8_t reach = info.Round;
    for (Hero* hero : bomb.GetBattle().GetLivingHeroes()) {
        if (!hero->IsCollision(bomb.GetPosition(), reach))
            continue;
        // hurt takes the Hp as this argument is built; the notice reports the loss as a negative
        // number. The 1 means that a bomb gets no attribute bonus.
        hero->NoticeByHit({.damage = -hurt(*hero, info, 1),
                           .hitPos = bomb.GetPosition(),
                           .attribute = kBombAttribute,
                           .skillType = kSkillTypeBomb,
                           .delay = 0.05f});
        showEffect(bomb, *hero);
    }
    BattleView::get().playBombEffect(bomb.GetPosition(), kBombAttribute, kBombZOrder);
}

void setIgnoredPropsOpacity(const Hero& hero, uint8_t opacity)
{
    for (const Prop& prop : hero.GetBattle().GetProps()) {
        if (PropView* view = prop.GetView(); view && ignores(hero, prop))
            view->SetPropOpacity(prop.GetInfo()->Type, opacity);
    }
}

void onHeroHitProp(Hero& hero, Prop& prop)
{
    const T_PropInfo& info = *prop.GetInfo();
    noteTouch(hero, prop);
    actOnHero(prop, hero);
    strike(prop, hero);

    if (info.IsBlock == 1)
        hero.SetSpeedScale(GetHitPropSlow(hero.GetAttackType(), hero.GetPassiveType()));
    if (info.IsOnce != 1)
        return;
    // Sets a single-use bomb off at the first touch, whatever Hp it has left. If strike has
    // already destroyed it, its Hp is 0 and AlterHp does nothing, so it can't explode twice.
    if (info.Type == kPropBomb)
        prop.AlterHp(-prop.GetHp());
    prop.Remove();
}

void progressWallDamage(Hero& hero, T_Point contact)
{
    PveBattle& battle = hero.GetBattle();
    if (battle.IsUseAidHeroCur() || &hero != battle.GetAttackHero() || hero.IsPropIgnore(kWallTrapCategory))
        return;

    for (const Prop& trap : battle.GetProps()) {
        if (!trap.IsAffect() || trap.GetInfo()->Type != kPropWallTrap || !coversContact(trap, contact))
            continue;
        const T_PropInfo& info = *trap.GetInfo();
        const float bonus = GetAttackBonusByAttType(info.Spe, hero.GetAttribute());
        hero.NoticeByHit(
            {.damage = -hurt(hero, info, bonus), .wordSize = bonus, .hitPos = contact, .attribute = info.Spe});
        BattleView::get().updateHeroHpUI(hero.GetIdx());
        // One contact springs one trap at most, the first in slot order, even where several
        // overlap.
        return;
    }
}

} // namespace fight
