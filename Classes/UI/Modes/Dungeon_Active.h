#pragma once

#include "HubScreen.h"

#include <vector>

class CZRLabelFont;
class CZRTableView;
class EventStageRow;

/// The stages of one event.
class CDungeon_Active : public HubScreen {
public:
    static CDungeon_Active* create() { return engine::makeWithInit<CDungeon_Active>(); }
    bool init() override;

    void setSelWouldID(uint16_t world);
    /// Shows what the event tab knows. The list of an event that has ended gives way to the dungeon screen.
    void refreshActiveDungeonTimes();

private:
    void onShow(unsigned) override { refreshActiveDungeonTimes(); }

    uint16_t m_World = 0;
    CZRLabelFont* m_Title = nullptr;
    CZRTableView* m_List = nullptr;
    std::vector<EventStageRow*> m_Rows;
};
