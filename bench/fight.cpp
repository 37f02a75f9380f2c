// How fast the rules of a fight run, and that a step asks nothing of the heap.

#include "BattleRecords.h"
#include "HeadlessPlayer.h"
#include "HeroTurn.h"
#include "Log.h"
#include "PveBattle.h"
#include "StaticDB.h"

#include <benchmark/benchmark.h>

#include <cstdlib>

namespace {

size_t g_Allocations = 0;

/// Eight monsters, two of them elites, over eight props that stay: rocks, brakes, pads and redirectors.
void fillCrowdedField(PveBattle& battle)
{
    constexpr uint16_t kProps[] = {1, 3, 5, 15, 2, 4, 16, 5};
    MSG_RESP_DUNGEON_INFO content;
    for (uint16_t slot = 0; slot < kMonsterSlots; ++slot) {
        const uint16_t x = 100 + slot % 4 * 147;
        const uint16_t row = slot / 4;
        content.monsters[0][slot] = {.baseId = slot % 4 == 1 ? 114 : 101, .x = x, .y = 600 + row * 170, .id = slot + 1};
        content.props[0][slot] = {.id = slot + 11, .baseId = kProps[slot], .x = x, .y = 400 + row * 120};
    }

    battle.InitDungeonData(makeEnterRecord(101, kOfflineTeam));
    battle.InitMonsterData(content);
    battle.InitPropData(content);
    battle.Start();
    while (battle.GetState() != kPveStateHeroAtkReady)
        battle.Update(kBattleStepMs);
}

/// Launches the heroes anew long before they slow down, with the field as it was.
void relaunch(PveBattle& battle, int& angle)
{
    for (Monster& monster : battle.GetMonsters())
        monster.SetHp(INT32_MAX, INT32_MAX);
    for (Prop& prop : battle.GetProps())
        prop.Create({});
    for (Hero* hero : battle.GetHeroes()) {
        angle = (angle + 47) % 360;
        hero->UpdateWhenRoundOver();
        fight::heroByOrderAttack(*hero, GetAngleVector(static_cast<float>(angle)));
    }
}

void fourHeroesInACrowd(benchmark::State& state)
{
    constexpr int kStepsOfALaunch = 40;
    PveBattle battle;
    fillCrowdedField(battle);

    int angle = 0;
    int steps = 0;
    const size_t allocationsBefore = g_Allocations;
    for (auto _ : state) {
        if (steps++ % kStepsOfALaunch == 0)
            relaunch(battle, angle);
        battle.SetHitWaitTime(0); // so that every call is a step
        battle.Update(kBattleStepMs);
    }
    const auto allocations = static_cast<double>(g_Allocations - allocationsBefore);
    state.counters["allocations"] = allocations;
    state.SetItemsProcessed(state.iterations());
}
BENCHMARK(fourHeroesInACrowd);

void aWholeBossStage(benchmark::State& state)
{
    constexpr uint16_t kStage = 508;
    PveBattle battle;
    uint32_t seed = 0;
    for (auto _ : state) {
        setUpOfflineFight(battle, kStage, suitedTeam(kStage), ++seed);
        battle.Start();
        HeadlessPlayer(battle, seed).playToEnd();
    }
}
BENCHMARK(aWholeBossStage)->Unit(benchmark::kMicrosecond);

} // namespace

// Kept out of line, or the compiler takes the `free` below for a mismatch with `new`.
[[gnu::noinline]] void* operator new(size_t size)
{
    ++g_Allocations;
    return std::malloc(size);
}

[[gnu::noinline]] void operator delete(void* memory) noexcept
{
    std::free(memory);
}

void operator delete(void* memory, size_t) noexcept
{
    operator delete(memory);
}

int main(int count, char** words)
{
    engine::setLogListener([](engine::LogLevel, std::string_view) {});
    CStaticDB::Instance()->loadAll();
    benchmark::Initialize(&count, words);
    benchmark::RunSpecifiedBenchmarks();
}
