/*
 * Feeds small hand-written tables to the static database and checks which field each column
 * reaches and what odd cells turn into. A test fills one or more tables through the fixture, then
 * reads the records back from db. Columns are split by '|', and lists inside a cell by marks such
 * as ',', ':', ';' and '#'. Several inputs are too large for their field or too long for their
 * slots, so the expected values also fix where numbers are cut and entries dropped.
 */
#include "OwnTables.h"

using namespace testing;
using Columns = OwnTables;

namespace {

/// The row "1|2|3 ...", in which every column tells its own place.
std::string countingRow(int columns)
{
    // The first column doubles as the key of the record, which is why the wide tables are read
    // back with id 1.
    std::string text = "1";
    for (int column = 2; column <= columns; ++column)
        text += "|" + std::to_string(column);
    return text + "\n";
}

} // namespace

TEST_F(Columns, OfTheWideTablesReachTheirFields)
{
    // A field's value is its column counted from one, so 15 means index 14 in row(), which counts
    // from zero. The skill's Interval is the exception: column 12 is expected as 120, ten times
    // the cell.
    EXPECT_EQ(fill(kStaticHero, countingRow(33)), "");
    EXPECT_EQ(fill(kStaticSkill, countingRow(22)), "");
    EXPECT_EQ(fill(kStaticProp, countingRow(26)), "");
    EXPECT_EQ(fill(kStaticDungeon, countingRow(25)), "");

    const T_HeroInfo& hero = *db.getHeroInfo(1);
    EXPECT_THAT((std::vector<uint32_t>{hero.PassiveSklAtkStep, hero.SellPrice, hero.TempleStone, hero.LeaderShip,
                                       hero.FosterSpeedMax}),
                ElementsAre(15, 17, 24, 25, 31));
    const T_SkillInfo& skill = *db.getSkillInfo(1);
    EXPECT_THAT((std::vector<int>{skill.Round, skill.Width, skill.Interval, skill.EffectParam2, skill.PropID}),
                ElementsAre(4, 11, 120, 20, 22));
    const T_PropInfo& prop = *db.getPropInfo(1);
    EXPECT_THAT((std::vector<int>{prop.IsOnce, prop.DropProps.at(0).PropID, prop.Width, prop.TalkID}),
                ElementsAre(16, 22, 23, 26));
    const T_DungeonInfo& stage = *db.getDungeonInfo(1);
    EXPECT_THAT((std::vector<int>{stage.Manual, stage.Exp, stage.MapStyle, stage.Props[0][0].PropID, stage.FightingType,
                                  stage.BuyPrice, stage.SweepItemID}),
                ElementsAre(5, 8, 12, 14, 15, 17, 25));
}

TEST_F(Columns, Heroes)
{
    // Four evolve slots exist, so 5:5 is dropped, while the empty third entry keeps its place as
    // 0. An entry without a colon gives its number as the amount too, cut to a byte: 3002 - 11 *
    // 256 = 186. Likewise 70000 becomes 4464 in 16 bits and 300 becomes 44 in 8. Zero talents are
    // skipped.
    fill(kStaticHero, row({{0, "1"}, {21, "3001:2,3002,,4:4,5:5"}, {25, "70000"}, {31, "300"}, {32, "12,0,7"}}));
    const T_HeroInfo& hero = *db.getHeroInfo(1);
    EXPECT_THAT(hero.EvolveItemID, ElementsAre(3001, 3002, 0, 4));
    EXPECT_THAT(hero.EvolveItemNum, ElementsAre(2, 186, 0, 4));
    EXPECT_EQ(hero.AdvanceHp, 4464u);
    EXPECT_EQ(hero.FetterID, 44);
    EXPECT_THAT(hero.TalentIDs, ElementsAre(12, 7));
}

TEST_F(Columns, AdvanceLadder)
{
    // The ';' at the end of the first list yields one more pair of zeros. Here 70000 stays whole,
    // and the 6 without a colon gets the amount 0, not 6.
    fill(kStaticHeroAdvance, "1|0|1:500;2:300;|2:70000|5:2,6#7:3|1\n2|0|||0|0\n1|1|||_|0\n");
    EXPECT_THAT(*db.getHeroAdvanceInfo(0, 0),
                FieldsAre(1, ElementsAre(Pair(1, 500), Pair(2, 300), Pair(0, 0)), ElementsAre(Pair(2, 70000)),
                          ElementsAre(ElementsAre(Pair(5, 2), Pair(6, 0)), ElementsAre(Pair(7, 3))), 1));
    // The first argument counts from zero and the table from one: (1, 0) finds the row that starts
    // with 2|0.
    EXPECT_THAT(*db.getHeroAdvanceInfo(1, 0), FieldsAre(2, IsEmpty(), IsEmpty(), IsEmpty(), 0));
    EXPECT_EQ(db.getHeroAdvanceTrainSize(0), 2);
    EXPECT_EQ(db.getHeroAdvanceInfo(0, 2), nullptr);
    EXPECT_EQ(db.getHeroAdvanceInfo(255, 0), nullptr);
    EXPECT_EQ(db.getHeroAdvenceLvMax(), 2);
}

TEST_F(Columns, TheFirstZeroEndsAStarsLevels)
{
    fill(kStaticHeroExp, "1|5|100|1|1|1|1\n2|0|200|1|1|1|1\n3|0|300|1|1|1|1\n4|0||1|1|1|1\n");
    EXPECT_EQ(db.getHeroMaxLvl(1), 2);
    EXPECT_EQ(db.getHeroMaxLvl(2), 4);
    // This column holds no zero at all, and then the answer is 1, not the number of rows.
    EXPECT_EQ(db.getHeroMaxLvl(3), 1);
    // The sum of the levels below the one asked for: 100 + 200 = 300 for level 3. Level 255 lies
    // beyond the table and gets the full 600.
    EXPECT_EQ(db.getHeroLvlTotalExp(2, 3), 300u);
    EXPECT_EQ(db.getHeroLvlTotalExp(2, 0), 0u);
    EXPECT_EQ(db.getHeroLvlTotalExp(2, 255), 600u);
    EXPECT_EQ(db.getHeroExpInfo(0, 1), 0u);
    EXPECT_EQ(db.getHeroExpInfo(7, 1), 0u);
}

TEST_F(Columns, MonstersTellZeroFromEmptyFromUnread)
{
    // The fifth part of a skill is ignored and an empty skill keeps its place. A lone "0" in the
    // second row still makes one skill but leaves both drop lists empty, while "0,0" makes two
    // item drops. An empty hero drop cell gives one pair of zeros, and a blank scale means 1.0
    // where 150 means 1.5.
    fill(kStaticMonster, row({{0, "1"},
                              {6, "3001:70000:100:200:9,,3"},
                              {8, "0,0"},
                              {9, "101:5,102"},
                              {11, "150"},
                              {14, "501:320:400"}}) +
                             row({{0, "2"}, {6, "0"}, {8, "0"}, {9, ""}, {16, "0"}, {18, "7,0,9"}}));

    const T_MonsterInfo& first = *db.getMonsterInfo(1);
    EXPECT_THAT(first.Skills,
                ElementsAre(FieldsAre(3001, 4464, 100, 200), FieldsAre(0, 0, 0, 0), FieldsAre(3, 0, 0, 0)));
    EXPECT_THAT(first.ItemDrops, SizeIs(2));
    EXPECT_THAT(first.HeroDrops, ElementsAre(Pair(101, 5), Pair(102, 102)));
    EXPECT_THAT(first.DropProps, ElementsAre(FieldsAre(501, 320, 400)));
    EXPECT_EQ(first.Scale, 1.5f);

    const T_MonsterInfo& second = *db.getMonsterInfo(2);
    EXPECT_THAT(second.Skills, SizeIs(1));
    EXPECT_THAT(second.ItemDrops, IsEmpty());
    EXPECT_THAT(second.HeroDrops, ElementsAre(Pair(0, 0)));
    EXPECT_THAT(second.DropProps2, IsEmpty());
    EXPECT_THAT(second.TalkIDs, ElementsAre(7, 9));
    EXPECT_EQ(second.Scale, 1.0f);
}

TEST_F(Columns, TheBlastOfAMultipleAttackIsATypeOfItsOwn)
{
    // Both rows have 3 in column 13; only together with 1 in column 5 does it make type 10.
    fill(kStaticSkill, row({{0, "1"}, {5, "1"}, {13, "3"}}) + row({{0, "2"}, {5, "2"}, {13, "3"}}));
    EXPECT_EQ(db.getFreSklTypeBySklID(1), 10);
    EXPECT_EQ(db.getFreSklTypeBySklID(2), 2);
}

TEST_F(Columns, WeakPointPlansHaveAnyLength)
{
    EXPECT_EQ(fill(kStaticWeakShow, "0|2:5|0|4:7\n1|3\n5|1:1\n"), "");
    T_WeakShowPos place;
    EXPECT_TRUE(db.getWeakShowPos(0, 1, place));
    // Position 1 is 4:7 because the cell "0" between is skipped. A failed lookup leaves place as
    // it was, which the next check relies on.
    EXPECT_FALSE(db.getWeakShowPos(0, 2, place));
    EXPECT_THAT(place, FieldsAre(4, 7));
    EXPECT_EQ(db.getWeakInfoTotal(), 3u) << "plan 5 lies beyond the count";
}

TEST_F(Columns, StagesDropWhatTheirSlotsCannotHold)
{
    // '#' parts the waves and ',' the monsters. Three empty waves lie between the 9 and the 6, so
    // 6 opens wave 5. Only two star conditions fit, and 6:6 is lost.
    fill(kStaticDungeon, row({{0, "1"}, {6, "1001:100:200:3,,1002#1,2,3,4,5,6,7,8,9####6#7"}, {10, "2:3,5:1000,6:6"}}));
    const T_DungeonInfo& stage = *db.getDungeonInfo(1);
    EXPECT_THAT(stage.Monsters[0][0], FieldsAre(1001, 100, 200, 3));
    EXPECT_THAT(stage.Monsters[0][2], FieldsAre(1002, 0, 0, 0));
    EXPECT_EQ(stage.Monsters[1][7].MonsterID, 8);
    EXPECT_EQ(stage.Monsters[2][0].MonsterID, 0);
    EXPECT_EQ(stage.Monsters[5][0].MonsterID, 6);
    EXPECT_THAT(stage.StarType, ElementsAre(2, 5));
    EXPECT_THAT(stage.StarValue, ElementsAre(3, 1000));
    EXPECT_EQ(stage.Exp, 0);
}

TEST_F(Columns, TheTowerKeepsTheFirstStageOfAFloor)
{
    const auto floor = [](const char* id, const char* number) { return row({{0, id}, {3, number}, {14, "4"}}); };
    // Floor 1 stays with stage 9, which comes first in the file, though the list of stages is
    // sorted and starts with 3. The third row repeats 9 and adds no floor.
    fill(kStaticDungeon, floor("9", "1") + floor("3", "1") + floor("9", "2"));
    EXPECT_EQ(db.getClimbTowerInfos(1), db.getDungeonInfo(9));
    EXPECT_EQ(db.getClimbTowerInfosNum(), 1);
    EXPECT_EQ(db.getDungeonInfos().front().ID, 3);
}

TEST_F(Columns, WorldsAreKeyedByTheirLowByteAndToldInFileOrder)
{
    // 257 is 0x101 with the low byte 1, so it collides with the second row, which came first and
    // stays. The colon after 102 adds a third dungeon of 0.
    fill(kStaticWorld, "3|30|0|1|0|101:102:|0|5|6\n1|10|0|1|0|_|0|0|0\n257|99|0|2|0||0|0|0\n");
    EXPECT_THAT(*db.getWorldInfo(0x103), FieldsAre(3, 30, 1, 0, ElementsAre(101, 102, 0), 5, 6));
    EXPECT_EQ(db.getWorldInfo(257)->NameID, 10);
    EXPECT_THAT((std::array{db.getStoryDungeonID(0), db.getStoryDungeonID(1), db.getStoryDungeonID(2)}),
                ElementsAre(3, 1, 0));
}

TEST_F(Columns, ListsSideBySideStayEquallyLong)
{
    fill(kStaticDungeonReward, "1|10:1:500,30:2\n");
    EXPECT_THAT(*db.getDungeonRewardInfo(1), FieldsAre(1, ElementsAre(10, 30), ElementsAre(1, 2), ElementsAre(500, 0)));

    fill(kStaticDailyReward, "1|1,2:20\n");
    EXPECT_THAT(*db.getDailyInfo(1), FieldsAre(1, ElementsAre(1, 2), ElementsAre(0, 20)));

    // Of the two goals the last one counts. Reward kind 5 packs item and amount into one number:
    // 30001005 is item 30001, five times. Kind 1 has only an amount, and missing parts become 0.
    fill(kStaticTask, "7|1|2|1|6|0|1:0:5,2:1001:1|1:5000,4:301,2,5:30001005|0\n");
    EXPECT_THAT(*db.getTask(7), FieldsAre(7, 1, 2, 1, 6, 2, 1001, 1, ElementsAre(1, 4, 2, 5),
                                          ElementsAre(0, 301, 0, 30001), ElementsAre(5000, 1, 0, 5)));
}

TEST_F(Columns, GoodsAndRewards)
{
    fill(kStaticFusion, "4|2:10005:3|30001:5,30002:1|1:2500|0\n5|1|||0\n");
    EXPECT_THAT(*db.getFusionInfo(4), FieldsAre(4, 2, 1, 2500, ElementsAre(FieldsAre(30001, 5), FieldsAre(30002, 1))));
    EXPECT_THAT(db.getFusionInfo(5)->Materials, IsEmpty());

    fill(kStaticShop, "2|1:50:0|5:10:30001|3\n");
    EXPECT_THAT(*db.getShopInfo(2), FieldsAre(2, 1, 50, 30001, 5, 10, 3));

    // A list, not a map: both rows with key 5 are kept.
    fill(kStaticBossAddRank, "4:10|1:100000:0,4:2:30001\n5|_\n5|_\n");
    ASSERT_EQ(db.getBossAddRankVct().size(), 3u);
    EXPECT_THAT(db.getBossAddRankVct()[0],
                FieldsAre(4, 10, ElementsAre(FieldsAre(1, 100000, 0), FieldsAre(4, 2, 30001))));
    EXPECT_THAT(db.getBossAddRankVct()[1], FieldsAre(5, 0, IsEmpty()));
    EXPECT_TRUE(db.getBossMaxRankVct().empty());
}

TEST_F(Columns, TasksAreFiledByGroup)
{
    const auto task = [](const char* id, const char* name, const char* type) {
        return row({{0, id}, {1, name}, {3, type}});
    };
    // Task 5 comes three times: the first row of type 1 wins over the earlier one of type 2 and
    // the later one of type 1.
    fill(kStaticTask, task("5", "1", "2") + task("5", "2", "1") + task("5", "3", "1") + task("2", "4", "1") +
                          task("8", "5", "2") + task("9", "6", "0"));
    EXPECT_EQ(db.getTask(5)->NameID, 2);
    EXPECT_EQ(db.getTask(9)->NameID, 6);
    EXPECT_EQ(db.getThreadById(8), nullptr);
    EXPECT_THAT(db.getThreadTaskID(), ElementsAre(5, 2));
    EXPECT_EQ(db.getThreadTaskInfos().front().ID, 2);
}

TEST_F(Columns, AchievementsFormChains)
{
    fill(kStaticAchievement,
         "4|0|0|3:10001|7|3|0:2:100\n1|0|0|1:5|7|1|0:0:10\n2|0|0|1:5|3|1|0:0:1\n3|0|0|1:5|7|2|0:0:50\n");
    EXPECT_THAT(db.getAchievementMark(), ElementsAre(7, 3));
    EXPECT_EQ(db.getNumsByMark(7), 3);
    EXPECT_THAT(*db.getAchievementInfoByMark(7, 3), FieldsAre(4, 0, 0, 3, 10001, 7, 3, 2, 100));
    // 257 must not be cut to a byte, or it would find step 1.
    EXPECT_EQ(db.getAchievementInfoByMark(7, 257), nullptr);
    for (const auto& [value, step] : {std::pair{5, 1}, {60, 2}, {100, 3}})
        EXPECT_EQ(db.getSubMarkByMarkAndValue(7, value), step);
}

TEST_F(Columns, PagesAreGatheredUnderTheirFirstRow)
{
    const std::string manyLines = "20001," + std::string(300, ',') + "301";
    // The second number of a position cell decides what its last two mean: after 0 they are a
    // size, 80 by 60, and after 2 a second point, 500 and 250. The run of empty line numbers is
    // skipped.
    fill(kStaticGuide, "7|10|" + manyLines + "|1:0:320:480:80:60|2\n4|0||255|0\n7|12||2:2:100:200:500:250|0\n");
    EXPECT_THAT(
        db.getGuideInfo(7)->Pages,
        ElementsAre(FieldsAre(7, 10, ElementsAre(20001, 301), 1, 0, FieldsAre(320, 480), FieldsAre(0, 0), 80, 60, 2),
                    FieldsAre(7, 12, IsEmpty(), 2, 2, FieldsAre(100, 200), FieldsAre(500, 250), 0, 0, 0)));
    EXPECT_EQ(db.getGuideInfoByLv(10), db.getGuideInfo(7));
    // Level 12 belongs to a later page, and only the first page's level finds a guide.
    EXPECT_EQ(db.getGuideInfoByLv(12), nullptr);
    EXPECT_EQ(db.getGuideInfoByLv(0), nullptr);

    // Commas and colons in spoken text are not separators.
    fill(kStaticPlot, "12|1|2|126|Wick|One, two: three|0\n11|0|0|1|A|B|0\n12|0|0|1|C|D|9\n");
    EXPECT_THAT(*db.getPlotInfo(12),
                FieldsAre(12, 1, 2, ElementsAre(FieldsAre(12, 1, 2, 126, "Wick", "One, two: three", 0), _)));
}

TEST_F(Columns, Questions)
{
    // Answers are split by '#' alone, and the empty one in the middle keeps its place so that the
    // numbering holds.
    fill(kStaticQuestion, "1|Well?|Yes, sure##No|2\n2|And?|_|0\n");
    EXPECT_THAT(db.GetPlayerQuestionInfos()[0], FieldsAre(1, "Well?", ElementsAre("Yes, sure", "", "No"), 2));
    EXPECT_EQ(db.GetPlayerQuestionAllNum(), 5);
}
