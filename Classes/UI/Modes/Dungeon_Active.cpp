/*
 * Shows the stages of one chosen event. setSelWouldID() builds the rows, and
 * refreshActiveDungeonTimes() fills in what changes, on each showing and whenever the event tab
 * refreshes.
 */
#include "Dungeon_Active.h"

#include "CopyMain.h"
#include "CopyMap_Active.h"
#include "EventStageRow.h"
#include "MainMenu.h"
#include "Shell.h"
#include "StaticDB.h"
#include "TeamPower.h"
#include "Toolkit.h"

bool CDungeon_Active::init()
{
    const HubFrame frame(this);
    m_Title = frame.title();
    m_List = frame.list(145, 590, 130);
    frame.backTo(kMainLayerCopyMain);
    return true;
}

void CDungeon_Active::setSelWouldID(uint16_t world)
{
    const T_WorldInfo* event = CStaticDB::Instance()->getWorldInfo(world);
    if (!event || world == m_World)
        return;

    m_World = world;
    m_Title->setString(textOf(event->NameID));
    // These pointers lead into the cells of the list, so they are dropped along with them.
    m_Rows.clear();
    m_List->clear();
    // The difficulty rises only for stages that the table has: if the second of three is missing,
    // the others get 1 and 2.
    for (int difficulty = 1; uint16_t id : event->DungeonIDs)
        if (const T_DungeonInfo* stage = CStaticDB::Instance()->getDungeonInfo(id))
            m_Rows.push_back(Page(this).newCell(m_List).add({305, 65}, EventStageRow::create(*stage, difficulty++)));
}

void CDungeon_Active::refreshActiveDungeonTimes()
{
    const bool isCurrent = mainMenu()->getLayerState() == kMainLayerDungeonActive;
    // Leaves only if this screen is the one on show; otherwise an event's end would pull the
    // player away from somewhere else.
    if (isCurrent && !mainMenu()->getCopyMain()->getCopyMapActive()->_isHaveCopyActive(m_World))
        return turnTo(kMainLayerCopyMain);

    const uint32_t power = powerOfTeam();
    for (EventStageRow* row : m_Rows)
        row->refresh(power);
}
