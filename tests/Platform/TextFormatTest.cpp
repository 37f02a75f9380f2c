/*
 * Checks that formatString fills printf-like placeholders by the type of each argument and leaves
 * those that don't fit as they stand, and that word() looks texts up in the package.
 */
#include "TextFormat.h"

#include "TemporaryFolder.h"

#include <gtest/gtest.h>

TEST(TextFormat, FillsInNumbersAndTexts)
{
    EXPECT_EQ(formatString("%s has %d of %u (%i%%)", std::string("Ann"), -3, uint8_t{200}, 7),
              "Ann has -3 of 200 (7%)");
    EXPECT_EQ(formatString("%lld %I64d %lu", INT64_MIN, INT64_MAX, UINT64_MAX),
              "-9223372036854775808 9223372036854775807 18446744073709551615");
    EXPECT_EQ(formatString("%.2f %f %.0f %.1f", 0.994f, 1.5, 2.6, 4), "0.99 1.500000 3 4.0");
    EXPECT_EQ(formatString("%02d:%02d|%4d|%-4d|%+d|%05d|%.3d|%02X", 5, 59, 7, 7, 7, -42, -4, 10),
              "05:59|   7|7   |+7|-0042|-004|0A");
    // Width and precision count characters, not bytes: the two Chinese characters take six bytes
    // and still get two spaces.
    EXPECT_EQ(formatString("%4s|%-4s|%.1s", "钻石", "ab", "钻石"), "  钻石|ab  |钻");
}

TEST(TextFormat, PrintsWhatDoesNotFitAsItStands)
{
    EXPECT_EQ(formatString("20% stronger for %d rounds, 5% damage, 100%", 3),
              "20% stronger for 3 rounds, 5% damage, 100%");
    // An argument that doesn't fit is used up along with its placeholder, so "three" still reaches
    // the third one.
    EXPECT_EQ(formatString("%s and %d and %s", 1, "two", "three"), "%s and %d and three");
    EXPECT_EQ(formatString("%d %d %s", 1), "1 %d %s");
    EXPECT_EQ(formatString("%n %p %*d %999999999d %.", 1), "%n %p %*d %999999999d %.");
    // Text that was filled in isn't searched for placeholders again, and a null pointer prints
    // nothing.
    EXPECT_EQ(formatString("%s{}%s", "%d{}", static_cast<const char*>(nullptr), 3), "%d{}{}");
}

TEST(TextFormat, WordsComeFromThePackageAndFollowAPatch)
{
    EXPECT_EQ(word("取  消"), "Cancel");
    EXPECT_EQ(word("速度&力量强化"), "Speed & attack up");
    EXPECT_EQ(word("unknown"), "unknown");

    const TemporaryFolder folder;
    folder.provide("words.xml", R"(<words><word text="取  消">Never  mind</word></words>)");
    EXPECT_EQ(word("取  消"), "Never  mind");
}
