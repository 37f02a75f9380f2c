#include "HeroMovement.h"

#include "BattleRows.h"
#include "BattleRules.h"
#include "Descriptions.h"
#include "HeroCollisions.h"
#include "PropRules.h"
#include "PveBattle.h"
#include "battle_view.h"

namespace fight {
namespace {

/// Less than the smallest unit is wide, so that nothing is jumped over.
constexpr float kLongestMove = 30;

/// Where a hero has come through the outline of an object, and which sides that point lies on.
struct Entry {
    T_Point position;
    bool onVerticalSide = false;
    bool onHorizontalSide = false;
};

Entry findEntry(const Hero& hero, T_Point from, const Object& object)
{
    const T_Point direction = hero.GetDirection();
    const T_Point centre = object.GetPosition();
    const float sideX = direction.x <= 0 ? centre.x + object.GetWidth() : centre.x - object.GetWidth();
    const float sideY = direction.y <= 0 ? centre.y + object.GetHeight() : centre.y - object.GetHeight();

    // Positions are whole numbers, so a path drawn along the direction could pass by the side that was touched.
    const T_Point to = hero.GetPosition();
    const T_Point way = to - from;
    if (way.x == 0)
        return {{to.x, sideY}, false, true};
    if (way.y == 0)
        return {{sideX, to.y}, true, false};

    const float y = from.y + way.y * (sideX - from.x) / way.x;
    const bool besideIt = std::fabs(from.x - centre.x) > object.GetWidth();
    if (besideIt && y >= centre.y - object.GetHeight() && y <= centre.y + object.GetHeight())
        return {{sideX, y}, true, y == sideY};

    const float x = from.x + way.x * (sideY - from.y) / way.y;
    return {{x, sideY}, x == sideX, true};
}

bool isSolid(const Object& object)
{
    return object.GetType() != kObjectProp || static_cast<const Prop&>(object).GetInfo()->IsBlock != 0;
}

bool reboundsFrom(const Hero& hero, const Object& object)
{
    const T_SkillInfo* skill = hero.GetLaunchSkill();
    if (hero.PassesUnits() || (skill && skill->UniqueType == kUniqueMultipleAttack))
        return false;
    return isSolid(object);
}

/// Puts the hero on the outline of the nearest object that its move has entered, and turns it back there if it
/// rebounds. False if it has entered none.
bool progressCritical(Hero& hero, T_Point from)
{
    const T_Point to = hero.GetPosition();
    const ObjectList entered = hero.GetBattle().SortObjectsByMinDis(to, [&](const Object& object) {
        return object.IsCollision(to) && !object.IsCollision(from) && !ignores(hero, object);
    });
    if (entered.empty())
        return false;

    const Entry entry = findEntry(hero, from, *entered[0]);
    hero.SetPosition(entry.position);
    if (!reboundsFrom(hero, *entered[0]))
        return true;
    if (entry.onVerticalSide)
        hero.OppositeDirX();
    if (entry.onHorizontalSide)
        hero.OppositeDirY();
    return true;
}

/// `exit` is where a hero that passes through walls comes back in.
void onHeroHitWall(Hero& hero, T_Point contact, T_Point exit)
{
    PveBattle& battle = hero.GetBattle();
    BattleView& view = BattleView::get();
    progressWallDamage(hero, contact);

    if (hero.IsProgressCollision() && !hero.PassesWalls()) {
        view.playHitWallEffect(contact);
    } else if (hero.IsProgressCollision()) {
        view.callSpaceEft(contact);
        view.callSpaceEft(exit);
        if (&hero == battle.GetAttackHero()) {
            hero.SetSpeedScale(GetHitSpaceWallSlow(hero.GetAttackType(), hero.GetPassiveType()));
            battle.SetHitWaitTime(kHitFreezeMs);
        }
    }

    PlayBattleAudioEffect(hero.GetAttackType() < kHitThroughSpace ? kSoundWall : kSoundWallHeavy);
    onHeroFirstHitEvent(hero);
}

/// What the two walls of one axis make of a hero's coordinate. Without a hit all three are that coordinate.
struct WallMeeting {
    bool hit;
    float position, contact, exit;
};

WallMeeting meetWalls(float at, bool passes, float least, float most, float lowWall, float highWall)
{
    if (at < least)
        return {true, passes ? most : least, lowWall, highWall};
    if (at > most)
        return {true, passes ? least : most, highWall, lowWall};
    return {false, at, at, at};
}

void keepOnField(Hero& hero)
{
    const T_Point p = hero.GetPosition();
    const bool passes = hero.PassesWalls();
    const WallMeeting x =
        meetWalls(p.x, passes, kHeroBounds.left, kHeroBounds.right, kFieldWalls.left, kFieldWalls.right);
    const WallMeeting y =
        meetWalls(p.y, passes, kHeroBounds.bottom, kHeroBounds.top, kFieldWalls.bottom, kFieldWalls.top);
    if (!x.hit && !y.hit)
        return;

    if (x.hit && !passes)
        hero.OppositeDirX();
    if (y.hit && !passes)
        hero.OppositeDirY();
    hero.SetPosition({x.position, y.position});
    onHeroHitWall(hero, {x.contact, y.contact}, {x.exit, y.exit});
}

/// A hero that rests right on the outline of something counts as inside, and would fly through it in its next launch.
void stepOffOutlines(Hero& hero)
{
    const T_Point p = hero.GetPosition();
    const auto isTouched = [&](const Object& object) { return isSolid(object) && object.IsCollision(p); };
    for (const Object* object : hero.GetBattle().SortObjectsByMinDis(p, isTouched))
        hero.StepOffEdge(*object);
}

} // namespace

void moveHero(Hero& hero, int ms)
{
    const int stepMs = std::min(ms, hero.GetMoveTime());
    float distance = hero.BeginMoveStep(stepMs);
    while (!hero.IsDead() && !hero.IsUniqueWait() && !hero.IsImmediatelyStop()) {
        heroMove(hero, std::min(distance, kLongestMove));
        distance -= kLongestMove;
        if (distance <= 0)
            break;
    }
    if (hero.IsDead())
        return hero.Stop();

    hero.GetView().setState(kHeroUIStateMoving);
    // Positions are whole numbers, so a long slide can fall a few points short. It isn't followed by another.
    if (hero.EndMoveStep(stepMs))
        heroPosIsOverlap(hero, !hero.IsProgressPosOverlap());
    if (hero.GetMoveTime() > 0)
        return;
    hero.Stop();
    stepOffOutlines(hero);
    if (!hero.IsUniqueWait())
        showStanding(hero);
}

void heroMove(Hero& hero, float distance)
{
    const T_Point from = hero.GetPosition();
    hero.SetPosition(from + hero.GetDirection() * distance);

    // One that is only pushed stops at whatever is in its way.
    if (progressCritical(hero, from) && !hero.IsProgressCollision()) {
        hero.InterruptStep();
        hero.Stop();
    }
    keepOnField(hero);
    if (hero.IsProgressCollision())
        progressCollision(hero);
}

bool heroPosIsOverlap(Hero& hero, bool slide)
{
    for (const Monster& monster : hero.GetBattle().GetMonsters()) {
        if (monster.GetHp() > 0 && monster.IsCollision(hero.GetPosition())) {
            hero.NoticePosOverlap(monster, slide);
            return true;
        }
    }
    return false;
}

void showStanding(const Hero& hero)
{
    hero.GetView().resetZOrder();
    hero.GetView().setState(kHeroUIStateStand);
}

} // namespace fight
