/*
 * Files each row as it arrives and derives the extra lists and maps that the lookups read. The
 * order of arrival matters, since the first row with a key wins and lists grow at the end.
 */
#include "StaticTables.h"

void AdvanceLadder::add(T_HeroAdvanceInfo step)
{
    stages[step.AdvanceLv].push_back(std::move(step));
}

/// The first level that asks no experience of a star is that star's last.
void HeroLevels::add(T_HeroExpInfo level)
{
    for (size_t i = 0; i < level.Exp.size(); ++i) {
        if (level.Exp[i] == 0)
            lastLevelByStar.try_emplace(static_cast<int>(i + 1), level.Lvl);
    }
    byLevel.add(std::move(level));
}

void Worlds::add(T_WorldInfo world)
{
    if (world.Type == kWorldStory)
        story.push_back(static_cast<uint8_t>(world.ID));
    byId.add(std::move(world));
}

void Dungeons::add(T_DungeonInfo stage)
{
    // A repeated ID is dropped below, so it must not claim a floor either.
    if (stage.FightingType == kFightingTower && !byId.find(stage.ID))
        idByTowerFloor.try_emplace(stage.PreID, stage.ID);
    byId.add(std::move(stage));
}

void Tasks::add(T_TaskInfo task)
{
    const uint16_t id = task.ID;
    if (task.Type == kTaskDaily)
        daily.add(std::move(task));
    else if (task.Type != kTaskThread)
        others.add(std::move(task));
    else if (thread.add(std::move(task)))
        threadIds.push_back(id);
}

void Guides::add(T_GuidePage page)
{
    // Takes effect only for the first page of a guide, whose level counts. Afterwards the row
    // exists, so the lookup cannot fail.
    byId.add({.ID = page.GuideID, .Lv = page.Lv});
    byId.find(page.GuideID)->Pages.push_back(std::move(page));
}

void Plots::add(T_PlotPageInfo page)
{
    byId.add({.ID = page.PlotID, .Slot = page.Slot, .SubSlot = page.SubSlot});
    byId.find(page.PlotID)->Pages.push_back(std::move(page));
}
