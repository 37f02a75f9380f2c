/*
 * Checks how the store loads its tables from the package, from patch files and from damaged text.
 * The fixture's provide encrypts a text and puts it in a temporary folder, where it takes the
 * place of the packaged file; the store then deciphers and parses it, and the test reads rows back
 * and compares the captured log. Tests that need no file hand their rows straight to the store
 * through fill or setTable.
 */
#include "LogCapture.h"
#include "OwnTables.h"
#include "RealTables.h"
#include "ShellLink.h"
#include "Sol.h"
#include "TemporaryFolder.h"
#include "Texts.h"

#include <random>

using namespace testing;

namespace {

class Loading : public OwnTables {
protected:
    void provide(const char* table, std::string text, const Sol& cipher = *Sol::Instance())
    {
        cipher.EncryptData(text);
        folder.provide(fmt::format("data/{}.csv", table), text);
    }

    static std::string plainText(const char* table)
    {
        std::string text = engine::Files::read(fmt::format("data/{}.csv", table)).value();
        Sol::Instance()->DecryptData(text);
        return text;
    }

    TemporaryFolder folder;
    LogCapture log;
};

} // namespace

TEST(PackedTables, LoadWithoutAFault)
{
    RealTables tables;
    for (const T_HeroInfo& hero : tables->getHeroInfos()) {
        EXPECT_NE(textOf(hero.NameID), "");
        EXPECT_TRUE(tables->getSkillInfo(hero.ActiveSklID));
        EXPECT_GT(tables->getHeroHpMax(hero.ID), tables->getHeroHp(hero.ID, 1, 0, 0, 0));
    }
    for (const T_DungeonInfo& stage : tables->getDungeonInfos())
        EXPECT_TRUE(tables->getMonsterInfo(stage.Monsters[0][0].MonsterID)) << stage.ID;
    EXPECT_GT(tables->getHeroInfoNums(), 100);
    EXPECT_GT(tables->getClimbTowerInfosNum(), 0);

    int withLineBreak = 0;
    // The counter wraps from 65535 to 0, so the loop tries each id but 0. A backslash and an "n"
    // in the file must have become a real line break.
    for (uint16_t id = 1; id != 0; ++id) {
        ASSERT_EQ(textOf(id).find("\\n"), std::string::npos) << id;
        withLineBreak += textOf(id).find('\n') != std::string::npos;
    }
    EXPECT_GT(withLineBreak, 0);
}

TEST_F(Loading, TakesOneStepATableAndNeverStartsOver)
{
    // One call loads one table, adds one to units and answers true only with the last. The heroes
    // come with the second step.
    for (int step = 1; step <= kStaticTableCount; ++step) {
        int units = 0;
        EXPECT_EQ(db.init(units), step == kStaticTableCount);
        EXPECT_EQ(units, 1);
        EXPECT_EQ(db.getHeroInfoNums() > 0, step >= 2);
    }
    EXPECT_EQ(textOf(40007), "") << "the start tables have no step of their own";
    EXPECT_THAT(log.infos, SizeIs(26));

    // A finished store leaves units alone. 300 calls are more than a step count of one byte could
    // take without wrapping.
    for (int call = 0, units = 7; call < 300; ++call)
        ASSERT_TRUE(db.init(units) && units == 7);
    EXPECT_THAT(log.infos, SizeIs(26));
}

TEST_F(Loading, TheDisplayTestHasFilesOfItsOwn)
{
    struct Shell : ShellLink {
        bool isDisplayTest() const override { return true; }
    } shell;
    // Nothing passes the shell on; its ShellLink base makes it known, so it must exist by now.
    db.initBattleCsvPath();
    db.loadAll();
    EXPECT_THAT(log.infos, Contains(HasSubstr("data/back_")).Times(6));
    EXPECT_THAT(log.problems, IsEmpty());
}

TEST_F(Loading, APatchReplacesTheStartTables)
{
    db.initMapResume();
    // Taken after the first load, to show that the second doesn't append the same task ids again.
    const size_t tasks = db.getThreadTaskID().size();
    provide("mapresume", "1\tnew\r\n");
    EXPECT_TRUE(db.initMapResume());
    EXPECT_EQ(textOf(1), "new");
    EXPECT_EQ(textOf(40007), "");
    EXPECT_EQ(db.getThreadTaskID().size(), tasks);
}

TEST_F(Loading, AMissingTextIsAProblem)
{
    EXPECT_EQ(textOf(0) + textOf(65000), "");
    EXPECT_THAT(log.takeProblems(), ElementsAre("there is no text 65000"));
}

TEST_F(Loading, BadRowsAreToldOnceAndCostNoOthers)
{
    // A "\r" ends a row; a "\n" right after it is dropped, but one inside a field is kept. Of two
    // equal ids the first wins, and "_" is an empty text. A row with a field too many is a fault
    // but is kept. 65539 is 65536 + 3, so its row is reported and still turns up as text 3.
    const struct {
        std::string rows, fault, third;
    } cases[] = {
        {"1\ta\r3\tc\nd\r", "", "c\nd"},
        {"1\ta\r\n3\tc\r\n3\ttwin\r\n", "", "c"},
        {"1\ta\r\n3\t_\r\n", "", ""},
        {"1\ta\r\n3\tc", "row 2 is cut off", ""},
        {"1\ta\r2\r3\tc\tx\r", "row 2 has 1 fields instead of 2 (and 1 more)", "c"},
        {"1\ta\r65539\tc\r", "row 2 holds the number 65539, which doesn't fit its column", "c"},
        {"1\ta\r2\tb\x01\r3\tc\r", "row 2 is damaged", "c"},
    };
    for (const auto& [rows, fault, third] : cases) {
        provide("mapresume", rows);
        EXPECT_EQ(db.initMapResume(), fault.empty()) << rows;
        if (fault.empty())
            EXPECT_THAT(log.takeProblems(), IsEmpty());
        else
            EXPECT_THAT(log.takeProblems(), ElementsAre("_load_DB data/mapresume.csv error: " + fault));
        EXPECT_EQ(textOf(1), "a");
        EXPECT_EQ(textOf(3), third);
        EXPECT_THAT(log.takeProblems(), testing::Each("there is no text 3"));
        // The store is new for this test, so this row was loaded by initMapResume as well,
        // whatever became of the texts.
        EXPECT_TRUE(db.getPlayerInfo(1));
    }
}

TEST_F(Loading, AFileCutInTheMiddleOfABlockKeepsItsWholeRows)
{
    // 1003 is odd, so the cut can't fall on a border between blocks of an even size.
    folder.provide("data/hero.csv", engine::Files::read("data/hero.csv")->substr(0, 1003));
    db.loadAll();
    EXPECT_THAT(log.problems, ElementsAre(HasSubstr("hero.csv")));
    EXPECT_TRUE(db.getHeroInfo(5));
}

TEST_F(Loading, AWrongKeyGivesOneComplaintAndNoRows)
{
    for (const char* table : {"hero", "last_name", "name"})
        provide(table, plainText(table), Sol("whatever"));
    db.loadAll();
    EXPECT_THAT(log.problems, ElementsAre(HasSubstr("key")));
    EXPECT_EQ(db.getHeroInfoNums(), 0);

    std::string name;
    db.GetOneRandName(name);
    EXPECT_EQ(name, "");
}

TEST_F(Loading, RandomNamesComeFromBothTables)
{
    fill(kStaticLastName, "1|Ash\n2|Elm\n");
    fill(kStaticName, "1|wick\n2|moth\n");
    std::set<std::string> drawn;
    std::string name;
    // If the four names are equally likely, 100 draws miss one with a chance of about 4 x
    // 0.75^100, or one in 10^12.
    for (int draw = 0; draw < 100; ++draw) {
        db.GetOneRandName(name);
        drawn.insert(name);
    }
    EXPECT_THAT(drawn, ElementsAre("Ashmoth", "Ashwick", "Elmmoth", "Elmwick"));
}

/// Worth most under the sanitizers.
TEST_F(Loading, NoSoupOfSeparatorsHarmsAnyTable)
{
    // Repeated pieces are drawn more often: a tab is 3 of the 15. The last number is too big for
    // 64 bits. The fixed seed gives the same soup on each run.
    const std::string pieces[] = {
        "\t", "\t", "\t", ",", ",", ":", ":", "#", ";", "_", "0", "1", "4", "-7", "99999999999999999999"};
    std::mt19937 random(1);
    std::string rows;
    for (int i = 1; i <= 20000; ++i)
        rows += i % 200 == 0 ? "\r" : pieces[random() % std::size(pieces)];

    for (int type = 0; type < kStaticTableCount; ++type)
        EXPECT_NE(db.setTable(E_StaticDB_Type(type), rows), "");
    for (const T_HeroInfo& hero : db.getHeroInfos())
        db.getHeroFighter(hero.ID, 0, 65535, INT32_MIN, INT32_MAX, -1e30f, 65535, 65535, 65535);
}
