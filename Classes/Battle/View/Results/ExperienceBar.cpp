/*
 * Shows a level with its experience and animates the way from one standing to another as a chain
 * of fills. Both the animation and the direct jump draw through `_showExp`, which looks up what
 * the level needs each time. A jump stops the running chain first, so it can end a count at any
 * point.
 */
#include "ExperienceBar.h"

#include "Player.h"
#include "StaticDB.h"
#include "Toolkit.h"

#include <cmath>

namespace {

int neededAt(int level)
{
    return static_cast<int>(CStaticDB::Instance()->getPlayerLvlTotalExp(static_cast<uint8_t>(level)));
}

} // namespace

Standing Standing::now()
{
    return {CPlayer::Instance()->getLvl(), CPlayer::Instance()->getExp()};
}

ExperienceBar* ExperienceBar::create(Standing standing)
{
    auto* row = make<ExperienceBar>();
    const Page page(row);
    page.picture({122, -2}, "new_ui/icon_Lv.png").scale(0.9f);
    row->m_LvlLabel = page.text({165, 0}, 59).fit(50);
    page.picture({380, 0}, "new_ui/ResultPro_ExpBG.png");
    row->m_ExpBar = page.bar({380, 0}, "new_ui/ResultPro_ExpBal.png").color({255, 239, 0});
    row->m_ExpLabel = page.text({380, 0}, 59);
    row->jumpTo(standing);
    return row;
}

void ExperienceBar::countUp(Standing from, Standing to)
{
    // From level 3 with 40 to level 5 with 10 there are three fills: 40 up to the need of level 3,
    // 0 up to that of level 4, then 0 to 10. `VictoryShow` relies on this count of levels gained
    // plus one for its timing.
    std::vector<Action> steps;
    int exp = from.exp;
    for (int level = from.level; level < to.level; ++level) {
        steps.push_back(_fill(level, std::exchange(exp, 0), neededAt(level)));
        steps.push_back(call(m_LvlLabel, &CZRLabelFont::setNumber, level + 1));
    }
    steps.push_back(_fill(to.level, exp, to.exp));
    run(sequenceOf(std::move(steps)));
}

Action ExperienceBar::_fill(int level, int from, int to)
{
    return tween(kFillTime, [=, this](Node&) {
        return [=, this](float share) { _showExp(level, static_cast<int>(std::lerp(from, to, share))); };
    });
}

void ExperienceBar::jumpTo(Standing standing)
{
    stopAllActions();
    m_LvlLabel->setNumber(standing.level);
    _showExp(standing.level, standing.exp);
}

void ExperienceBar::_showExp(int level, int exp)
{
    const int needed = neededAt(level);
    // A level that needs nothing shows a full bar, which also avoids dividing by zero.
    m_ExpBar->setPercentage(needed > 0 ? static_cast<float>(exp) * 100 / static_cast<float>(needed) : 100);
    m_ExpLabel->setString(fmt::format("{}/{}", exp, needed));
}
