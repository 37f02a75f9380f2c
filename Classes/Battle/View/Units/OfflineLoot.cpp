/*
 * Makes up the drops of the offline fight. Ordinary loot and boss treasure share `rollLoot`, which
 * walks a table of chances and calls the matching method of the battle's drops. The boss's fall is
 * returned as an action, so its coins and treasure appear when the caller runs it.
 */
#include "OfflineLoot.h"

#include "BattleUI.h"
#include "Monster.h"
#include "Random.h"
#include "Toolkit.h"

namespace {

struct Chance {
    int percent;
    void (BattleDrops::*drop)(Vec2, uint16_t);
};

// The percentages of a table must not add up to more than 100; what is left drops nothing. Here
// that is 53, for elites 30, and for treasure 70.
constexpr Chance kCommonLoot[] = {{7, &BattleDrops::callDropEggAction},
                                  {10, &BattleDrops::callDropItemAction},
                                  {30, &BattleDrops::callDropGoldAction}};
constexpr Chance kEliteLoot[] = {{10, &BattleDrops::callDropEggAction},
                                 {15, &BattleDrops::callDropItemAction},
                                 {45, &BattleDrops::callDropGoldAction}};
constexpr Chance kTreasure[] = {{5, &BattleDrops::callDropDiamondAction},
                                {10, &BattleDrops::callDropEggAction},
                                {15, &BattleDrops::callDropItemAction}};

/// Each roll drops one thing at most.
void rollLoot(std::span<const Chance> chances, int rolls, Vec2 at, uint16_t range)
{
    for (int i = 0; i < rolls; ++i) {
        int roll = Random::shared().below(100);
        for (const Chance& chance : chances) {
            // Each entry takes its share off the roll, and the one that brings it below zero wins.
            // A common roll of 12 becomes 5 after the eggs and -5 after the items, so an item
            // drops.
            if ((roll -= chance.percent) < 0) {
                (battleUI().drops().*chance.drop)(at, range);
                break;
            }
        }
    }
}

/// Along each axis 50 points either way, or as often none.
Vec2 randomHop()
{
    const auto step = [] { return 50 * static_cast<int>(Random::shared().between(-2, 2)); };
    return {step(), step()};
}

void sprayCoins(Vec2 at, int wave)
{
    constexpr int kCoins = 17;
    constexpr int kCoinsBehind = 9;
    constexpr int kZFirstWave = 307;

    const Action turn = forever(animate(numberedPictures("DropGold_", 1, 8), 0.03f));
    for (int i = 0; i < kCoins; ++i) {
        // Steps of 24 degrees from the left over the top: coins 0 to 8 cover 180 down to -12 and
        // go behind, the rest go in front. Fifteen fill the circle, so the last two repeat the
        // first two directions.
        const Vec2 outwards = directionOf(180 - 24.f * i);
        const Action bounce = sequence(jumpBy(1, outwards * 30, 40, 1), jumpBy(0.7f, randomHop(), 60, 1),
                                       together(jumpBy(0.7f, randomHop(), 60, 1), blink(0.7f, 10)));
        Page(&battleUI())
            .picture(at + outwards * 50, "DropGold_1.png")
            .z(i < kCoinsBehind ? kZMap : kZFirstWave - wave)
            .scale(0.8f)
            .hidden()
            .run(turn)
            .run(sequence(delay(0.02f * i), show(), bounce, removeSelf()));
    }
}

} // namespace

void dropOfflineLoot(const Monster& monster, Vec2 at)
{
    rollLoot(monster.GetQuality() == kMonsterCommon ? kCommonLoot : kEliteLoot, 5, at, monster.GetCollisionR());
}

Action offlineBossFall(const Monster& boss, Vec2 at)
{
    // Position, wave and range are captured by value, because these calls run later, when the
    // monster may be gone.
    const auto coins = [at](int wave) { return call([=] { sprayCoins(at, wave); }); };
    const Action treasure = call([at, range = boss.GetCollisionR()] { rollLoot(kTreasure, 10, at, range); });
    return sequence(coins(0), delay(0.45f), coins(1), delay(0.45f), coins(2), treasure);
}
