/*
 * Shows a hero's experience as two bars on the same spot, the front one for what it has and the
 * back one for what a feeding brings. preview and climb both begin with show, which ends earlier
 * movement and resets the bars, so either may interrupt the other.
 */
#include "LevelBar.h"

#include "GrowthRules.h"
#include "HeroStats.h"
#include "Toolkit.h"

namespace {

constexpr float kSecondsPerFill = 0.5f;
constexpr float kFull = 100;

/// Full at the cap.
float percentOfLevel(const MSG_HERO_DB& hero)
{
    const CStaticDB& tables = *CStaticDB::Instance();
    const uint32_t needed = tables.getHeroExpInfo(tables.getHeroStarByBaseId(hero.baseId), hero.level);
    // No needed experience means a full bar, which also avoids a division by zero. 30 of 120 gives
    // 25.
    return needed == 0 ? kFull : static_cast<float>(hero.exp) * kFull / static_cast<float>(needed);
}

} // namespace

LevelBar* LevelBar::create()
{
    auto* bar = make<LevelBar>();
    const Page page(bar);
    page.picture({-255, 0}, "new_ui/NowLv_Font.png");
    bar->m_Level = page.text({-194, 0}, 42).color(kGold);
    page.picture({}, "new_ui/ResultPro_ExpBG.png").scale(0.92f, 1);
    // Added before m_Exp, so that it lies behind it.
    bar->m_ExpAfter = page.bar({}, "new_ui/SifyExpPro_BG.png");
    bar->m_Exp = page.bar({}, "new_ui/SifyExpBal_BG.png");
    page.picture({212, 0}, "new_ui/MaxLv_Font.png");
    bar->m_LevelAfter = page.text({272, 0}, 42).color(kGold);
    return bar;
}

void LevelBar::show(const MSG_HERO_DB& hero)
{
    stopRolling(m_LevelAfter);
    m_Level->setNumber(hero.level);
    m_LevelAfter->setNumber(hero.level);
    for (ProgressBar* bar : {m_Exp, m_ExpAfter}) {
        bar->stopAllActions();
        // A blink may have been stopped halfway through its fade.
        bar->setOpacity(255);
        bar->setPercentage(percentOfLevel(hero));
    }
}

void LevelBar::preview(const MSG_HERO_DB& before, const MSG_HERO_DB& after)
{
    show(before);
    rollNumber(m_LevelAfter, before.level, after.level);
    // After a level gain the new experience belongs to another level, so the rest of this bar is
    // shown as won.
    m_ExpAfter->setPercentage(after.level > before.level ? kFull : percentOfLevel(after));
    m_ExpAfter->run(forever(sequence(fadeTo(0.25f, 100), fadeTo(0.25f, 255))));
}

void LevelBar::climb(const MSG_HERO_DB& before, const MSG_HERO_DB& after)
{
    show(before);
    m_LevelAfter->setNumber(after.level);
    m_ExpAfter->setPercentage(kFull);

    const float last = percentOfLevel(after);
    std::vector<Action> steps;
    float from = percentOfLevel(before);
    for (int level = before.level + 1; level <= after.level; ++level) {
        // The first fill starts where the hero stood, the later ones at 0. From level 3 at 40
        // percent to level 5 the bar runs 40 to 100, then 0 to 100, then 0 to the remainder.
        steps.push_back(progressFromTo(kSecondsPerFill, std::exchange(from, 0), kFull));
        steps.push_back(call(this, &LevelBar::reach, level));
    }
    steps.push_back(call(m_ExpAfter, &ProgressBar::setPercentage, last));
    // At the cap the last stretch is left out. Otherwise its time follows the target: 50 percent
    // takes a quarter of a second.
    if (!isAtLevelCap(*CStaticDB::Instance(), after))
        steps.push_back(progressFromTo(kSecondsPerFill * last / kFull, from, last));
    // One sequence on one bar, so that show can cancel the whole climb, the pending calls of reach
    // included.
    m_Exp->run(sequenceOf(std::move(steps)));
}

void LevelBar::reach(int level)
{
    m_Level->setNumber(level);
    m_Level->run(sequence(scaleTo(0.08f, 1.5f), scaleTo(0.2f, 1)));
}
