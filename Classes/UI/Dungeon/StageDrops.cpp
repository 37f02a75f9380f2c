/*
 * Collects what a stage's monsters can leave by walking its waves and looking up each monster in
 * the static tables. Within a monster, items come before heroes.
 */
#include "StageDrops.h"

#include "StaticDB.h"

namespace {

constexpr size_t kMostDrops = 10;

void addDropsOf(const T_MonsterInfo& monster, std::vector<StageDrop>& drops)
{
    const auto add = [&](StageDrop drop) {
        // Skips empty ids and repeats; with ten entries at most, a linear search is enough.
        if (drop.id != 0 && drops.size() < kMostDrops && std::ranges::find(drops, drop) == drops.end())
            drops.push_back(drop);
    };
    for (const T_ItemDrop& item : monster.ItemDrops)
        add({Reward::Item, item.ItemID});
    for (const auto& hero : monster.HeroDrops)
        add({Reward::Hero, hero.first});
}

} // namespace

std::vector<StageDrop> dropsOf(const T_DungeonInfo& stage)
{
    std::vector<StageDrop> drops;
    for (const auto& wave : stage.Monsters) {
        for (const T_DungeonMonsterInfo& slot : wave) {
            // A zero ends the wave, not the stage: of the slots 5, 7, 0, 9 only 5 and 7 are read,
            // then the next wave follows.
            if (slot.MonsterID == 0)
                break;
            if (const T_MonsterInfo* monster = CStaticDB::Instance()->getMonsterInfo(slot.MonsterID))
                addDropsOf(*monster, drops);
        }
    }
    return drops;
}
