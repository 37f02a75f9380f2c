/*
 * Matches deaths with the drops that belong to them and sends those drops flying across the layer.
 * Whichever of the two comes first is stored under the object's number: drops in the map, deaths
 * without drops in the list. When the second one comes, the stored entry is taken out, so it can't
 * be matched twice. Gold, eggs and items end their flight by updating the battle menu, while
 * diamonds just disappear at their goal.
 */
#include "BattleDrops.h"

#include "BattleUI.h"
#include "Descriptions.h"
#include "EffectQueue.h"
#include "Random.h"
#include "Toolkit.h"

namespace {

/// A count comes from the server. More flights than this show nothing more, and the counter gets them all.
constexpr int kMostFlights = 20;

constexpr Vec2 kGoldCounter{110, 40};
constexpr Vec2 kEggCounter{240, 40};
constexpr Vec2 kItemCounter{370, 40};
constexpr Vec2 kDiamondGoal{500, 100};

/// Up to `range` to either side, and about that far above.
Vec2 scatter(Vec2 start, int range)
{
    Random& random = Random::shared();
    // With a range of 60, the point lies up to 60 to the left or right and about 30 to 90 above
    // the start.
    return start + Vec2{random.below(2 * range) - range, random.below(range) + range / 2};
}

/// Clockwise from straight up.
float _getRotateAngle(Vec2 from, Vec2 to)
{
    // The vector's angle is 90 for straight up, which becomes 0 here, and 0 for right, which
    // becomes 90.
    return 90 - GetVectorAngle(toPoint(to - from));
}

Action hop(float height, float wobble)
{
    // The jump ends where it began, so a following flight can start from the same point. The
    // wobble starts just before the top and undoes itself.
    return together(jumpBy(1, {}, height, 1), sequence(delay(0.4f), rotateBy(0.1f, wobble), rotateBy(0.1f, -wobble)));
}

int totalOf(E_Fall_Type counter)
{
    const BattleResultEvents& result = BattleResultEvents::get();
    return counter == kFallGold  ? result.getGoldNum()
           : counter == kFallEgg ? result.getHeroNum()
                                 : result.getItemsNum();
}

Action arrival(E_Fall_Type counter)
{
    // Each landing writes the whole total instead of adding one, so neither the order of the
    // flights nor the cap on their number can make the counter wrong. A battle test leaves the
    // number alone but still plays the counter's effects.
    const auto count = [counter] {
        CBattleMenu* menu = battleUI().getBattleMenu();
        if (!ShellLink::get().isBattleTest())
            menu->changeFallNum(totalOf(counter), counter);
        menu->callDropEft(counter);
        menu->callBattleFallIconAct(counter);
    };
    return sequence(call(count), removeSelf());
}

/// Eggs and items hop, rest, and then tumble to their counter in a wide bow.
Action tumble(Vec2 start, uint16_t range, Vec2 goal, E_Fall_Type counter)
{
    // The bow passes from a scattered point towards the middle of the screen, so several drops
    // from one place spread out before they meet at the counter.
    return sequence(hop(range, 30), delay(0.5f),
                    together(bezierTo(1, scatter(start, range), {320, 300}, goal), rotateBy(1, -360)),
                    arrival(counter));
}

} // namespace

void BattleDrops::noticeDeath(uint32_t object)
{
    // Extracting also removes the entry, so the same drops can't fly a second time.
    const auto known = m_BattleDrops.extract(object);
    if (!known)
        return m_MonsterDieIDs.push_back(object);
    for (const T_BattleDrop& drop : known.mapped())
        callDropAction(drop);
}

uint32_t BattleDrops::getMonsterDieID(uint32_t object)
{
    // A match is used up by the call, and 0 means that no such death is waiting. Only the first
    // entry is removed if the number is listed twice.
    const auto found = std::ranges::find(m_MonsterDieIDs, object);
    if (found == m_MonsterDieIDs.end())
        return 0;
    m_MonsterDieIDs.erase(found);
    return object;
}

void BattleDrops::insertBattleDrop(uint32_t object, const std::vector<T_BattleDrop>& drops)
{
    // Storing starts no flight, and replaces a list already kept for this object. For a death that
    // has already shown, getMonsterDieID gives the number and the drops go to callDropAction
    // instead.
    m_BattleDrops[object] = drops;
}

void BattleDrops::callDropAction(const T_BattleDrop& drop)
{
    const Vec2 start{drop.x, drop.y};
    // A count of 50 starts 20 flights and a count of zero none. They all start at the same moment
    // and differ by their scatter.
    for (int flight = 0; flight < std::min<int>(drop.count, kMostFlights); ++flight) {
        switch (drop.kind) {
        case T_BattleDrop::kGold: callDropGoldAction(start, drop.height); break;
        case T_BattleDrop::kDiamond: callDropDiamondAction(start, drop.height); break;
        case T_BattleDrop::kEgg: callDropEggAction(start, drop.height); break;
        case T_BattleDrop::kItem: callDropItemAction(start, drop.height); break;
        }
    }
}

void BattleDrops::callDropGoldAction(Vec2 start, uint16_t range)
{
    EffectQueue::playParticle("Particle/GoldStart.plist", &m_Layer, start, kZDrop);
    const auto coin = Page(&m_Layer).picture(start, "DropGold_1.png").z(kZDrop).scale(0.8f);
    coin.particles({}, "BattleSkill/DropGoldPu_0.plist");
    coin.run(forever(animate(numberedPictures("DropGold_", 1, 8), 0.03f)));
    // The spinning runs forever beside this sequence and ends only because the arrival removes the
    // coin. The jump comes back to the start, where the spline begins.
    coin.run(sequence(jumpBy(0.5f, {}, range, 1), splineThrough(1, {start, scatter(start, range), kGoldCounter}),
                      arrival(kFallGold)));
}

void BattleDrops::callDropDiamondAction(Vec2 start, uint16_t range)
{
    callGlint(start);
    const Vec2 bend = scatter(start, range);
    // The diamond turns first towards the bend and then from the bend towards the goal. Both turns
    // are done after 0.6 seconds, well before the 1.5 seconds of flight.
    const Action turns =
        sequence(rotateTo(0.3f, _getRotateAngle(start, bend)), rotateTo(0.3f, _getRotateAngle(bend, kDiamondGoal)));
    const auto diamond = Page(&m_Layer).picture(start, "new_ui/Icon_Diamonds.png").z(kZDrop);
    // There is no arrival step here, because no counter of the menu belongs to diamonds.
    diamond.run(sequence(hop(2.f * range, 40), together(splineThrough(1.5f, {start, bend, kDiamondGoal}), turns),
                         removeSelf()));
}

void BattleDrops::callDropEggAction(Vec2 start, uint16_t range)
{
    PlayBattleAudioEffect(kSoundEggDrop);
    callGlint(start);
    const auto egg = Page(&m_Layer).picture(start, "new_ui/battleIcon_2.png").z(kZDrop).anchor({0.5f, 0});
    egg.run(tumble(start, range, kEggCounter, kFallEgg));
}

void BattleDrops::callDropItemAction(Vec2 start, uint16_t range)
{
    callGlint(start);
    const auto item = Page(&m_Layer).picture(start, "new_ui/battleIcon_3.png").z(kZDrop).anchor({0.5f, 0}).scale(0.8f);
    item.run(tumble(start, range, kItemCounter, kFallItem));
}

void BattleDrops::callGlint(Vec2 position)
{
    EffectQueue::playParticle("Particle/GoldStart.plist", &m_Layer, position, kZDrop);
    const auto glint = Page(&m_Layer).picture(position, "Glint.png").z(kZDrop).scale(0);
    // Growing, resting and shrinking take 0.05 + 0.9 + 0.05 seconds, the same one second as the
    // turn, so the glint is gone when the turn ends.
    glint.run(together(rotateBy(1, 90), sequence(scaleTo(0.05f, 4), delay(0.9f), scaleTo(0.05f, 0), removeSelf())));
}
