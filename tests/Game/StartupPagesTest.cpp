/*
 * Feeds text to the readers used at startup: the address of the configuration, the configuration
 * itself, the list of middle servers and the list of patches. The inputs are mostly damaged or
 * odd, and show which parts are skipped and when the whole is refused.
 */
#include "StartupPages.h"

#include "LogCapture.h"

#include <gmock/gmock.h>

using testing::ElementsAre;
using testing::IsEmpty;

TEST(ConfigurationUrl, KeepsHostAndFile)
{
    // Folders are dropped and a missing scheme is added. Without a host or a file the result is
    // empty.
    const std::pair<const char*, const char*> cases[] = {
        {"http://h:81/x.php", "http://h:81/x.php"},
        {"http://h/d/e/x.php", "http://h/x.php"},
        {"h/x.php", "http://h/x.php"},
        {"http://h", ""},
        {"/etc/passwd", ""},
        {"", ""},
    };
    for (const auto& [address, url] : cases)
        EXPECT_EQ(configurationUrl(address), url) << address;
}

TEST(Configuration, TheLastGameDecidesAndAllGiveServers)
{
    // What stands before the first Game is ignored, while Any after it counts in spite of its tag.
    // B overrides what it names, even with an empty notice, and leaves ad_mobile_support as A set
    // it.
    const auto info = readGameInfo(R"(<R><Other><notice>never</notice></Other>
        <Game Name="A"><isMaintain>1</isMaintain><notice>first</notice><ad_mobile_support>1</ad_mobile_support>
            <LoginServer><S><IP>a</IP><PORT>1</PORT></S><S><PORT>5</PORT></S><S><IP>x</IP><PORT>70000</PORT></S></LoginServer></Game>
        <Any Name="B"><isMaintain>0</isMaintain><notice/><version>0.5.0</version>
            <LoginServer><T><IP>b</IP><PORT>2x</PORT></T></LoginServer></Any></R>)");
    ASSERT_TRUE(info);
    EXPECT_EQ(info->Name, "B");
    EXPECT_FALSE(info->isMaintain);
    EXPECT_EQ(info->notice, "");
    EXPECT_EQ(info->version, "0.5.0");
    EXPECT_TRUE(info->ad_mobile_support);
    // An entry without an IP and a port beyond 16 bits are left out; "2x" is read up to the x.
    EXPECT_THAT(info->LoginServer, ElementsAre(ServerAddress{"a", 1}, ServerAddress{"b", 2}));
}

TEST(Configuration, WhatIsNoneIsRefused)
{
    LogCapture log;
    std::string deep;
    for (int level = 0; level < 3000; ++level)
        deep += "<a>";
    // Well formed, but refused for its size.
    const std::string oversized = "<R><Game><notice>" + std::string(11000, 'x') + "</notice></Game></R>";
    for (const std::string& text :
         std::vector<std::string>{"", "<html>Sorry</html>", "<R><Game><vers", deep, oversized})
        EXPECT_FALSE(readGameInfo(text)) << text.substr(0, 20);
}

TEST(MidAddresses, AreTheEntriesFromTheFirstListOn)
{
    // X stands before the first List, and the second List has no IP.
    EXPECT_THAT(readMidAddresses(R"(<R><G><X IP="no" Port="9"/><List IP="a" Port="1"/><List Port="3"/>
                                       <Y IP="b" Port="2"/></G></R>)"),
                ElementsAre(ServerAddress{"a", 1}, ServerAddress{"b", 2}));
    EXPECT_THAT(readMidAddresses("<R/>"), IsEmpty());
}

TEST(PatchList, QueuesTheLaterPatchesOfThisBuildInOrder)
{
    // One line of 10232 bytes, so that the patch after it would end at byte 10246, which is too
    // far to be read.
    const std::string filler = "#" + std::string(10230, 'x') + "\n";
    // The queue is sorted by number, so 3 comes before 10, and patch 1 is left out because it is
    // already installed. Of two lines for one patch the later wins. A last line without its line
    // break counts as cut off, and a name with no space after it is read as empty.
    const std::pair<std::string, PatchQueue> cases[] = {
        {"0.4.0.10 c - -\n0.4.0.1 a - -\n0.4.0.3 b - -\n", {{3, "b"}, {10, "c"}}},
        {"0.4.0.3 old - -\r\n0.4.0.3 new - - \n", {{3, "new"}}},
        {"0.3.9.7 a - -\n0.4.0 a - -\n0.4.00.7 a - -\n0.4.0.x a - -\n0.4.0.-4 a - -\n", {}},
        {"#httpurl word \n#0.4.0.5 a - -\n\n", {}},
        {"0.4.0.2 a - -\n0.4.0.5 cut - -", {{2, "a"}}},
        {"0.4.0.5 unended\n", {{5, ""}}},
        {filler + "0.4.0.5 a - -\n", {}},
    };
    for (const auto& [list, queue] : cases)
        EXPECT_EQ(readPatchList(list, "0.4.0", 1), queue) << list.substr(0, 60);
}
