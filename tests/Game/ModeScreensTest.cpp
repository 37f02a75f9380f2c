// What the screens make of answers that the local server never gives.

#include "AllRecords.h"
#include "MainMenu.h"
#include "ModeProgress.h"
#include "ModeRules.h"
#include "StaticDB.h"

#include "ShellTest.h"
#include "dungeon_events.h"
#include "mode_events.h"

namespace {

struct ModeScreensTest : ShellTest {
    ModeScreensTest() { load(); }

    struct Entry {
        uint16_t stage;
        uint32_t seconds;
        uint8_t played;
    };

    // Packs the entries into one reply and hands it to the layer, which is created first so that
    // there is a screen to receive it.
    static CopyMapActiveEvents& eventsAfter(std::initializer_list<Entry> entries)
    {
        MSG_RESP_DUNGEON_ACTIVE reply;
        // The count serves as the index, so it may grow only with the last of the three
        // assignments; otherwise one entry would be spread over two slots.
        for (const auto& [stage, seconds, played] : entries) {
            reply.dungeonIds[reply.count] = stage;
            reply.secondsLeft[reply.count] = seconds;
            reply.playTimes[reply.count++] = played;
        }
        mainMenu()->createChildLayer(kMainLayerCopyMain);
        CopyMapActiveEvents::get().getCopyActiveinfo(reply);
        return CopyMapActiveEvents::get();
    }
};

TEST_F(ModeScreensTest, EachListOfEventsReplacesTheLastAndPlaysNeverGoBelowNone)
{
    const int aDay = CStaticDB::Instance()->getDungeonInfo(3001)->DayTimes;
    // 200 plays leave 0 and not a negative number, one play leaves aDay - 1, and none leaves aDay:
    // together 2 * aDay - 1.
    EXPECT_EQ(eventsAfter({{3001, 60, 200}, {3002, 60, 1}, {3011, UINT32_MAX, 0}}).getCopyActiveTimes(), 2 * aDay - 1);

    // Of the second list just 3001 counts: 9999 adds nothing, nor does 3021 with no seconds left.
    CopyMapActiveEvents& events = eventsAfter({{3001, 60, 0}, {9999, 60, 0}, {3021, 0, 0}});
    EXPECT_EQ(events.getCopyActiveTimes(), aDay);
    // 3002 was in the first list but not in the second, so setting its plays must not bring it
    // back.
    events.setDungeonPlayTimes(3002, 2);
    EXPECT_EQ(events.getDungeonPlayTimes(3002), 0);
}

TEST_F(ModeScreensTest, TheBossIsTheLowestOfTheLatestList)
{
    mainMenu()->createChildLayer(kMainLayerWorldBoss);
    WorldBossEvents& screen = WorldBossEvents::get();
    EXPECT_FALSE(screen.getNowWorldBoss());

    const T_WorldBossDungeon_DB bosses[] = {{1, 6001}, {9, 6001}, {4, 6001}};
    // The lists passed with true replace each other, which leaves {9, 4}. The one passed with
    // false changes nothing, or boss 1 would be the lowest.
    screen.getWroldBossListData(bosses, true);
    screen.getWroldBossListData(std::span(bosses).subspan(1), true);
    screen.getWroldBossListData(bosses, false);
    EXPECT_EQ(screen.getNowWorldBoss()->bossId, 4u);
}

TEST_F(ModeScreensTest, TheTowersBoardGetsOverAPlayerWhoNeverArrived)
{
    TowerRankEvents& board = TowerRankEvents::get();
    // Ten rows are announced and nine arrive. The next page must start its own count: it opens at
    // its second row, and a row too many does no harm.
    board.refreshRankPage(2, 1, 10, 0);
    for (int row = 0; row < 9; ++row)
        board.refreshPlayerInfo({});

    board.refreshRankPage(2, 2, 2, 0);
    board.refreshPlayerInfo({});
    EXPECT_FALSE(popups()->isShown(kPopupTowerRank));
    board.refreshPlayerInfo({});
    EXPECT_TRUE(popups()->isShown(kPopupTowerRank));
    board.refreshPlayerInfo({});
}

TEST_F(ModeScreensTest, ARangeOfRanksIsWordedByItsEnds)
{
    EXPECT_EQ(ranksText({11, 11}), "Rank 11");
    EXPECT_EQ(ranksText({11, 20}), "Rank 11 to 20");
    // An end of 0 means that the range is open.
    EXPECT_EQ(ranksText({51, 0}), "Rank 51 and below");
}

TEST(Sweep, StaysBetweenItsFirstAndItsLastFloor)
{
    // Ten floors at 30 seconds each make 300 seconds. With 271 left no floor is done yet, with 270
    // one is, and with 1 left 299 / 30 gives nine. Times outside 0 to 300 are held at the first or
    // the last floor.
    const std::pair<int, int> floorBySecondsLeft[] = {{9999, 10}, {300, 10}, {271, 10}, {270, 11}, {1, 19}, {-500, 20}};
    for (const auto& [seconds, floor] : floorBySecondsLeft)
        EXPECT_EQ(sweptFloor(10, 20, seconds), floor) << seconds;
}

} // namespace
