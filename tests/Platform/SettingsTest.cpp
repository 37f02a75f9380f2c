// The settings database and the settings files of the package.

#include "AddressTable.h"
#include "DBUtil.h"
#include "GameXML.h"
#include "ZRBase64.h"
#include "ZRKeys.h"

#include "LogCapture.h"
#include "TemporaryFolder.h"

#include <gmock/gmock.h>

#include <csignal>

using namespace testing;

namespace {

struct Settings : Test {
    // Both singletons are dropped while the folder still exists, so the next test doesn't inherit
    // an open database or prices that were already read.
    ~Settings() override
    {
        CDBUtil::RemoveInstance();
        CGameXML::RemoveInstance();
    }

    // Acts as a restart of the game: the old instance is dropped first, so whatever is read
    // afterwards comes from the file. It may be called again on a file that already has the table.
    static CDBUtil& start()
    {
        CDBUtil::RemoveInstance();
        CDBUtil& database = *CDBUtil::Instance();
        database.InitDB("save.db");
        database.createTable("create table MyTable(strKey, value)", "MyTable");
        return database;
    }

    TemporaryFolder folder;
    LogCapture log;
};

TEST_F(Settings, TheStoredFormNeverChanges)
{
    // These texts are what saved databases contain. If a change to the wrapping alters them,
    // settings that were stored before can't be read any more.
    EXPECT_EQ(EncryptZRBase64Key("true", "Dtfg"), "kLkJBt18cy1vZtrSwWc=");
    EXPECT_EQ(EncryptZRBase64Key("false", "DFrw"), "kUwJBt1WTtOjwdvFdLeE");
}

TEST_F(Settings, OnlyWhatChecksOutIsUnwrapped)
{
    std::string value;
    // The value grows by one byte each time, so the round trip covers all lengths from 1 to 256
    // and all byte values, the zero byte included.
    for (int byte = 255; byte >= 0; --byte) {
        value += static_cast<char>(byte);
        ASSERT_EQ(DecryptZRBase64Key(EncryptZRBase64Key(value, "Dtfg"), "Dtfg"), value);
    }
    const std::string stored = EncryptZRBase64Key("false", "Dtfg");
    // A longer key with the same beginning and end unwraps the text too, and characters added
    // behind it are ignored. A different key, padding in the middle or a frame built by hand gives
    // an empty text.
    EXPECT_EQ(DecryptZRBase64Key(stored, "Dt-other-fg"), "false");
    EXPECT_EQ(DecryptZRBase64Key(stored + "!rest", "Dtfg"), "false");
    EXPECT_EQ(DecryptZRBase64Key(stored, "DFrw"), "");
    EXPECT_EQ(DecryptZRBase64Key(std::string(stored).insert(8, "="), "Dtfg"), "");
    EXPECT_EQ(DecryptZRBase64Key(EncryptBase64Key("Dt...false...fg"), "Dtfg"), "");
}

TEST_F(Settings, AKeyHasOneRowAndIsNeverPartOfAStatement)
{
    CDBUtil& database = start();
    EXPECT_TRUE(GetBoolForZRKey("Dtfg", true));
    SetBoolForZRKey("Dtfg", true);
    SetBoolForZRKey("Dtfg", false);
    // If the key were pasted into the statement, its quotes would make the condition true for
    // every row. Bound as a value it is a key like the others, which the count of two rows below
    // confirms. The number is read past the leading space and ends at the first other character,
    // so " 42 eggs" gives 42.
    SetStringForZRKey("' or ''='", " 42 eggs");

    EXPECT_FALSE(GetBoolForZRKey("Dtfg", true));
    EXPECT_EQ(GetIntegerForZRKey("' or ''='", 0), 42);
    EXPECT_EQ(database.getDataCount("select * from MyTable", {}), 2);

    // Goes around the setter, which would have replaced the row, to get two rows with one key.
    database.insertData("insert into MyTable values(?, ?)", {"Dtfg", EncryptZRBase64Key("true", "Dtfg")});
    EXPECT_TRUE(GetBoolForZRKey("Dtfg", false)) << "the last row counts";
    EXPECT_THAT(log.problems, IsEmpty());
}

TEST_F(Settings, RowsAndTablesGoWhenTheyAreThere)
{
    CDBUtil& database = start();
    SetBoolForZRKey("Dtfg", true);
    SetBoolForZRKey("DFrw", true);
    database.deleteData("delete from MyTable where strKey = ?", {"Dtfg"});
    EXPECT_FALSE(database.dateisExist("Dtfg"));
    EXPECT_TRUE(database.dateisExist("DFrw"));

    // The second round finds no table, and dropping it again must not be logged as a problem.
    for (int time = 0; time < 2; ++time)
        database.deleteTable("drop table MyTable", "MyTable");
    EXPECT_FALSE(database.tableisExist("MyTable"));
    EXPECT_THAT(log.problems, IsEmpty());
}

TEST_F(Settings, ASettingSurvivesAKilledProcess)
{
    // The kill leaves no time for destructors or a late flush, so the value must be in the file by
    // the time the setter returns. This runs in a child process; the parent then opens the same
    // file.
    const auto setAndDie = [] {
        start();
        SetBoolForZRKey("DFrw", false);
        std::raise(SIGKILL);
    };
    EXPECT_EXIT(setAndDie(), KilledBySignal(SIGKILL), "");
    start();
    EXPECT_FALSE(GetBoolForZRKey("DFrw", true));
}

TEST_F(Settings, ADamagedDatabaseIsReplacedWithOneLine)
{
    start();
    SetBoolForZRKey("Dtfg", false);
    const std::string sound = engine::Files::read(folder.path("save.db")).value();
    const size_t half = sound.size() / 2;

    // The damage is a file that was no database at all, one that was cut off and one whose
    // beginning is intact. The last can't be recognised by its first bytes.
    for (const std::string& damaged :
         {std::string(5000, 'x'), sound.substr(0, half), sound.substr(0, half) + std::string(half, '\x7f')}) {
        folder.write("save.db", damaged);
        start();
        // The stored false is lost with the old file, so the default comes back. The new file must
        // then hold a value across a restart, and the two starts together log only one line.
        EXPECT_TRUE(GetBoolForZRKey("Dtfg", true));
        SetBoolForZRKey("Dtfg", false);
        start();
        EXPECT_FALSE(GetBoolForZRKey("Dtfg", true));
        EXPECT_THAT(log.takeProblems(), ElementsAre(HasSubstr("save.db")));
    }
}

TEST_F(Settings, WithoutAConnectionEverythingFailsQuietly)
{
    // The folder doesn't exist, so no database can be opened there. Reads then return the caller's
    // default and changes return false.
    CDBUtil::Instance()->InitDB("no/such/folder.db");
    EXPECT_EQ(GetIntegerForZRKey("Count", 3), 3);
    EXPECT_FALSE(CDBUtil::Instance()->updateData("update MyTable set value = 1", {}));
    EXPECT_THAT(log.problems, ElementsAre(StartsWith("Fail, result"), StartsWith("save.db: changing a row failed")));
}

TEST_F(Settings, ThePackageHasEveryPriceAndAddress)
{
    // No file is provided here, so this reads the ones that ship with the package. An empty log
    // means that no price was missed.
    CGameXML::Instance()->init();
    AddressTable addresses;
    addresses._initAddress();
    addresses.setUrlid(4);
    EXPECT_THAT(addresses.getChosenAddress(kAddressServerConfig), StartsWith("http"));
    EXPECT_NE(CGameXML::Instance()->getMonthCardInfo(1), nullptr);
    EXPECT_THAT(log.problems, IsEmpty());
}

TEST_F(Settings, PricesOfAnotherVersionKeepWhatFits)
{
    // The prices are kept in narrow fields: 70000 becomes 70000 - 65536 = 4464 and 300 becomes 300
    // - 256 = 44. A list that is too short is filled up with zeros. Only the element that is there
    // but empty gets a line in the log.
    folder.provide("game.xml", R"(<g><New><FosterHero>1</FosterHero></New>
        <Credit_Consume><FosterHero>70000</FosterHero><FinishTask/></Credit_Consume>
        <Gold_Consume><DevourHero>100,200</DevourHero><FosterHero>9</FosterHero></Gold_Consume>
        <Other><HeroFosterItem>5001,3</HeroFosterItem><ClimbTowerPlayTimes>300</ClimbTowerPlayTimes></Other></g>)");
    // Of two cards with the same type the later one counts.
    folder.provide("monthcard.xml", R"(<c><a Type="1" Days="7"/><b Type="1" Days="30"/></c>)");
    CGameXML& prices = *CGameXML::Instance();
    prices.init();

    EXPECT_EQ(prices.getFosterHero(), 4464);
    EXPECT_EQ(prices.getFosterHeroGold(), 9);
    EXPECT_EQ(prices.getHeroFosterItem(), 3);
    EXPECT_EQ(prices.getGameXML()->ClimbTowerPlayTimes, 44);
    EXPECT_THAT(prices.getGameXML()->DevourHero, ElementsAre(100, 200, 0, 0, 0));
    EXPECT_EQ(prices.getMonthCardInfo(1)->Days, 30);
    EXPECT_EQ(prices.getMonthCardInfo(3), nullptr);
    EXPECT_THAT(log.problems, ElementsAre(HasSubstr("Credit_Consume/FinishTask")));
}

TEST_F(Settings, AnAlternativeCountsOnlyWhenASeparatorEndsIt)
{
    // The second entry takes the place of the first; its id 257 is 1 in eight bits. Alternatives
    // are counted from 1, so 0 finds nothing, 2 is the empty one between two separators, and
    // "four" is left out because no separator follows it.
    folder.provide("Config.xml", R"(<c><a id="1" file="old#"/><b id="257" file="one##three#four"/><c/></c>)");
    AddressTable addresses;
    addresses._initAddress();
    unsigned index = 0;
    for (const char* expected : {"", "one", "", "three", ""}) {
        addresses.setUrlid(index++);
        EXPECT_EQ(addresses.getChosenAddress(kAddressServerConfig), expected);
    }
}

} // namespace
