// What a list of 200 heroes costs the main thread: to build, to scroll for a frame, and to put a finger on.
// Mesa's no-op driver is used unless GALLIUM_NOOP says otherwise.

#include "Clock.h"
#include "Display.h"
#include "HeroPortrait.h"
#include "StaticDB.h"
#include "Toolkit.h"

#include <benchmark/benchmark.h>

namespace {

constexpr unsigned kHeroes = 200;
constexpr unsigned kColumns = 5;
constexpr Vec2 kOnTheList{320, 480};

// Builds the whole list in a new scene, with the 200 heroes in 40 rows of five, and steps once.
// That step counts towards the time of build.
CZRTableView* showHeroes()
{
    director().runScene(Scene::create());
    const Page page(director().runningScene());
    CZRTableView* list = page.list({20, 200}, {600, 560}, {600, 125}, kHeroes / kColumns);

    const auto kinds = CStaticDB::Instance()->getHeroInfos();
    for (unsigned index = 0; index < kHeroes; ++index) {
        // Begins again with the first kind when the table holds fewer than 200.
        const T_HeroInfo& hero = kinds[index % kinds.size()];
        // Hero 7 goes into row 1, column 2, at x = 66 + 116 * 2 = 298.
        const auto slot = page.cell(list, index / kColumns).rowButton({66 + 116 * (index % kColumns), 70}, kIconGloss);
        slot.add({}, HeroPortrait::create(hero.ID, {.attribute = true, .friendSkill = true, .stars = true}));
        slot.text({-25, -25}, 34, "Lv60");
        slot.text({0, -60}, 35, textOf(hero.NameID)).fit(110);
    }
    director().step();
    return list;
}

void build(benchmark::State& state)
{
    showHeroes(); // loads the pictures
    for (auto _ : state)
        showHeroes();
}

void scrollOneFrame(benchmark::State& state)
{
    CZRTableView* list = showHeroes();
    TouchDispatcher& finger = director().touches();
    Vec2 point = kOnTheList;
    Vec2 way{0, 20};
    // The finger stays down for the whole case, so all frames belong to one drag.
    finger.begin(point);
    for (auto _ : state) {
        // Turns back at either end of the list, so that each frame has something to scroll however
        // many the library asks for.
        if (way.y > 0 ? list->fraction() >= 1 : list->fraction() <= 0)
            way = -way;
        finger.move(point += way);
        director().step();
        state.counters["draw calls"] = director().draw();
    }
    finger.cancel();
}

void touch(benchmark::State& state)
{
    showHeroes();
    for (auto _ : state) {
        director().touches().begin(kOnTheList);
        // Lifts the finger again, so that the next round can begin a new touch.
        director().touches().cancel();
    }
}

BENCHMARK(build)->Unit(benchmark::kMillisecond);
BENCHMARK(scrollOneFrame)->Unit(benchmark::kMillisecond);
BENCHMARK(touch)->Unit(benchmark::kMillisecond);

} // namespace

int main(int argc, char** argv)
{
    setenv("GALLIUM_NOOP", "1", false);
    Display::goOffscreen();
    Clock::useFrameTime();
    if (!director().openView("bench", kDesignSize))
        return 1;
    CStaticDB::Instance()->loadAll();
    // Loaded ahead of the cases, so that no timed loop pays for it.
    loadSheet("Pet/Pet_0.plist");

    benchmark::Initialize(&argc, argv);
    benchmark::RunSpecifiedBenchmarks();
    director().reset();
}
