/*
 * Pins down the small helpers for times, rounding, splitting, version numbers and protected
 * pictures, mostly at the edges of their ranges. The clock is set by hand, so the times don't
 * depend on when the test runs.
 */
#include "Utilities.h"

#include "Clock.h"
#include "Sol.h"

#include "TemporaryFolder.h"

#include <gmock/gmock.h>

using testing::ElementsAre;

TEST(Utilities, TimesAndCountdowns)
{
    // This is two seconds before the end of a leap day. The selectors 0 and 8 select nothing and
    // give 0.
    engine::Clock::useFrameTime(1709251198);
    std::vector<int64_t> parts;
    for (int selector = 0; selector <= 8; ++selector)
        parts.push_back(GetCurTime(selector));
    EXPECT_THAT(parts, ElementsAre(0, 2024, 2, 29, 23, 59, 58, 1709251198, 0));

    EXPECT_EQ(GetDisplayTime_Hour(3725), "01:02:05");
    EXPECT_EQ(GetDisplayTime_Hour(360000), "100:00:00");
    EXPECT_EQ(GetDisplayTime_Minute(3725), "62:05");

    std::array<short, 3> time{9, 9, 9};
    // Below a minute only the seconds are written and the nines stay, so a caller must set the
    // other two beforehand.
    SecTimeToHourTime(time[0], time[1], time[2], 59);
    EXPECT_THAT(time, ElementsAre(9, 9, 59));
    SecTimeToHourTime(time[0], time[1], time[2], 3600);
    EXPECT_THAT(time, ElementsAre(1, 0, 0));
}

TEST(Utilities, Numbers)
{
    // Negative numbers round the other way than the names suggest: -0.5 goes up in size to -1 and
    // -2.9 down to -2. Numbers too large are held at the limit, and NaN gives 0.
    EXPECT_THAT((std::array{zrceilf(-0.5f), zrceilf(2.1f), zrceilf(2), zrfloorf(-2.9f), zrceilf(1e30f), zrceilf(NAN)}),
                ElementsAre(-1, 3, 2, -2, INT32_MAX, 0));
    EXPECT_EQ(ShowOverflowData(999'999), "999999");
    EXPECT_EQ(ShowOverflowData(1'234'567), "1.23m");
}

TEST(Utilities, Splitting)
{
    std::vector<std::string> pieces;
    EXPECT_EQ(GetSubStr(";a;;b;", ';', pieces), 5);
    EXPECT_THAT(pieces, ElementsAre("", "a", "", "b", ""));
    EXPECT_EQ(GetSubStr("whole", ';', pieces), 1);
    EXPECT_EQ(GetSubStr("", ';', pieces), 0);

    std::string text = "x,y";
    EXPECT_EQ(GetCompartStr(text, ","), "x");
    // Without a separator nothing is taken, and the last part stays in the text for the caller.
    EXPECT_EQ(GetCompartStr(text, ","), "");
    EXPECT_EQ(text, "y");
}

TEST(Utilities, VersionsCompareByTheirParts)
{
    EXPECT_GT(Version_StrToInt("0.10.0"), Version_StrToInt("0.4.0"));
    // Each part has three decimal places, so 1.2.3 gives 1,002,003, and a fourth part is ignored.
    const std::pair<const char*, int> cases[] = {
        {"1.2.3.9", 1'002'003},      {"1.2.", 1'002'000}, {"2", 2'000'000}, {"", 0}, {"beta", 0},
        {"99999999999.1", INT32_MAX}};
    for (const auto& [text, number] : cases)
        EXPECT_EQ(Version_StrToInt(text), number) << text;
}

TEST(Utilities, AProtectedPictureHasAPlainHeadAndTail)
{
    const TemporaryFolder folder;
    std::string block = "8 bytes!";
    Sol::Instance()->EncryptData(block);
    const std::string head(100, 'h');

    // Only the eight bytes after the first 100 are encrypted. A file too short for that is
    // returned unchanged.
    EXPECT_EQ(readEncryptedImage(folder.write("a.png", head + block + "tail")), head + "8 bytes!tail");
    EXPECT_EQ(readEncryptedImage(folder.write("b.png", "short")), "short");
    EXPECT_EQ(readEncryptedImage("absent.png"), std::nullopt);
}
