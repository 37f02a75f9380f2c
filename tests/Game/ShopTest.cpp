#include "Orders.h"
#include "ShellTest.h"
#include "Texts.h"
#include "VipPrivileges.h"
#include "WireRows.h"

#include <gmock/gmock.h>

using namespace testing;

namespace {

TEST(Packs, ThoseListedFirstComeInReverseAndCardsNotAtAll)
{
    const T_GoodsInfo goods[] = {
        {.ID = 1, .MonthCard = 1}, {.ID = 2, .Hot = true}, {.ID = 3}, {.ID = 4, .Hot = true}, {.ID = 5}};
    EXPECT_THAT(packsInDisplayOrder(goods), ElementsAre(&goods[3], &goods[1], &goods[2], &goods[4]));
}

using VipPages = ShellTest;

TEST_F(VipPages, ALineForEachPrivilegeMarksTheDigitsOfItsValues)
{
    const auto digitsOf = [](const Privilege& line) {
        std::string digits;
        for (const int place : line.digits)
            digits += line.text.at(place);
        return digits;
    };

    EXPECT_THAT(privilegesOf({.shown3 = 9, .goldRevives = 1}), IsEmpty());
    const auto lines = privilegesOf({.manualBonus = 120, .finishTaskAtOnce = 1, .shown3 = 12, .shown4 = 34});
    ASSERT_EQ(lines.size(), 3);
    EXPECT_EQ(lines[0].text, formatText(40435, 120));
    EXPECT_EQ(digitsOf(lines[0]), "120");
    EXPECT_EQ(digitsOf(lines[1]), "");
    EXPECT_EQ(digitsOf(lines[2]), "1234");
}

} // namespace
