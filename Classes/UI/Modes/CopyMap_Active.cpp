/*
 * Keeps the list of open events, their clocks and the plays of their stages in step with the
 * server. A check each second sends a request when the deadline has passed, and
 * getCopyActiveinfo() turns the reply into rows and running clocks. A clock that runs out calls
 * endEvent(), which removes the event and brings the next request forward. m_Plays goes by stage
 * and m_Clocks by world, and both have to lose an event together with its row in m_List.
 */
#include "CopyMap_Active.h"

#include "CountdownClock.h"
#include "DungeonRecords.h"
#include "Dungeon_Active.h"
#include "Fittings.h"
#include "MainMenu.h"
#include "Shell.h"
#include "StageEntry.h"
#include "StaticDB.h"
#include "Toolkit.h"

namespace {

/// Events may open at any time.
constexpr int kSecondsBetweenRequests = 900;
constexpr uint16_t kTextNoEvents = 41300;

/// Null until an event has been opened.
CDungeon_Active* stageList()
{
    return mainMenu()->isCreateChildLy(kMainLayerDungeonActive) ? mainMenu()->getDungeonActive() : nullptr;
}

} // namespace

bool CopyMap_Active::init()
{
    const HubFrame frame(this);
    m_List = frame.list(145, 590, 130);
    m_EmptyHint = addEmptyHint(Page(this).area(), {320, 445}, kTextNoEvents).hidden();

    sendAndWait(MSG_REQUEST_DUNGEON_ACTIVE{}, kWaitEvents);
    // The first request doesn't go through _sentActiveMsg(), so the deadline is set here too;
    // otherwise the first check might send a second one.
    m_NextRequest.setIn(kSecondsBetweenRequests);
    schedule(&CopyMap_Active::refreshActiveTime, 1);
    return true;
}

/// Without the busy overlay: the player may be anywhere, even in a fight.
void CopyMap_Active::_sentActiveMsg()
{
    SendLink::get().SendMsg(MSG_REQUEST_DUNGEON_ACTIVE{});
    m_NextRequest.setIn(kSecondsBetweenRequests);
}

void CopyMap_Active::refreshActiveTime()
{
    // Reached 900 seconds after the last request, or at the next check when endEvent() has set the
    // deadline to 0.
    if (m_NextRequest.secondsLeft() == 0)
        _sentActiveMsg();
}

void CopyMap_Active::getCopyActiveinfo(const MSG_RESP_DUNGEON_ACTIVE& reply)
{
    const CStaticDB& tables = *CStaticDB::Instance();
    CZRTableView::Keys worlds;
    std::map<unsigned, int> seconds;
    m_Plays.clear();
    for (size_t i = 0; i < reply.count; ++i) {
        const T_DungeonInfo* stage = tables.getDungeonInfo(reply.dungeonIds[i]);
        // Stages without a row, without a world or without time left are dropped here. Later code
        // relies on it and uses the table rows of m_Plays and m_Clocks without a null test.
        if (!stage || !tables.getWorldInfo(stage->WorldID) || reply.secondsLeft[i] == 0)
            continue;
        m_Plays[stage->ID] = {stage->WorldID, reply.playTimes[i], reply.buyTimes[i]};
        // Only the first stage of a world gets in, so an event with three stages makes one row,
        // with the time of the first. The cap keeps the seconds within an int: 3000000000 becomes
        // 2147483647 instead of a negative number.
        if (seconds.try_emplace(stage->WorldID, std::min<uint32_t>(reply.secondsLeft[i], INT32_MAX)).second)
            worlds.push_back(stage->WorldID);
    }

    // Ended events leave before the list is updated, so no clock is kept whose row goes. The last
    // loop would also start such a clock with 0 seconds.
    std::erase_if(m_Clocks, [&](const auto& clock) { return !seconds.contains(clock.first); });
    // Only the worlds handed back need a new row; the others keep theirs and just have their
    // clocks started again below.
    for (unsigned world : m_List->updateContent(worlds))
        m_Clocks[world] = _createActiveViewContent(static_cast<uint16_t>(world));
    for (const auto& [world, clock] : m_Clocks)
        clock->start(seconds[world]);
}

CountdownClock* CopyMap_Active::_createActiveViewContent(uint16_t world)
{
    const T_WorldInfo& event = *CStaticDB::Instance()->getWorldInfo(world);
    const Page cell = Page(this).cell(m_List, world);
    const Page row = cell.rowButton({305, 65}, "new_ui/btn_10.png", [world] { _onActiveIconBtnClicked(world); });
    row.picture({-236, 1}, fmt::format("new_ui/IconActiveType_{}.png", event.IconType)).scale(0.92f);
    row.picture({-20, 22}, "new_ui/CommonName_BG.png");
    row.text({-165, 23}, 43, textOf(event.NameID)).leftEnd().fit(440);
    row.picture({-78, -25}, "new_03/FighterBg.png").scale(0.8f, 1);
    row.picture({-144, -24}, "new_03/ClockIcon.png").scale(0.7f);

    CountdownClock* clock = row.add({-64, -25}, CountdownClock::create(37));
    clock->setEndHandler([this, world] { endEvent(world); });
    return clock;
}

/// The server is asked at once, for an event that ends may be followed by another.
void CopyMap_Active::endEvent(uint16_t world)
{
    // Takes out all stages of the event, so that getCopyActiveTimes() no longer counts their
    // plays.
    std::erase_if(m_Plays, [world](const auto& stage) { return stage.second.world == world; });
    m_Clocks.erase(world);
    m_List->deleteContent(world);
    // Nothing is sent here; the next check, at most about a second away, finds the deadline
    // passed.
    m_NextRequest.setIn(0);
    // Comes after the removals, because the hint and the open stage list both go by m_Clocks.
    refresh();
    CopyMainEvents::get().RefreshActiveNums();
}

void CopyMap_Active::refresh()
{
    m_EmptyHint->setVisible(m_Clocks.empty());
    if (CDungeon_Active* stages = stageList())
        stages->refreshActiveDungeonTimes();
}

uint16_t CopyMap_Active::getCopyActiveTimes() const
{
    int left = 0;
    for (const auto& [stage, plays] : m_Plays)
        left += eventPlaysLeft(*CStaticDB::Instance()->getDungeonInfo(stage));
    return static_cast<uint16_t>(left);
}

void CopyMap_Active::setDungeonPlayTimes(uint16_t dungeon, uint8_t times)
{
    // Without this test the index would add a stage that belongs to no event, with world 0, and
    // its plays would be counted as left.
    if (m_Plays.contains(dungeon))
        m_Plays[dungeon].played = times;
}

void CopyMap_Active::setDungeonBuyTimes(uint16_t dungeon, uint8_t times)
{
    if (m_Plays.contains(dungeon))
        m_Plays[dungeon].bought = times;
}

void CopyMap_Active::_onActiveIconBtnClicked(uint16_t world)
{
    playClick();
    // The world is chosen before the turn, since the stage list refreshes when shown and goes back
    // if its event isn't open.
    mainMenu()->getDungeonActive()->setSelWouldID(world);
    turnTo(kMainLayerDungeonActive);
}
