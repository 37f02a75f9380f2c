/*
 * Checks the order of the packs on sale, how the mystery shop page reads the answer to a refresh,
 * and the lines that describe VIP privileges. The page is driven by hand-made replies, and the
 * requests that its button sends are counted.
 */
#include "MysteryShopPage.h"
#include "Orders.h"
#include "Player.h"
#include "ShellTest.h"
#include "Texts.h"
#include "VipManager.h"
#include "VipPrivileges.h"
#include "WireRows.h"

#include <gmock/gmock.h>

using namespace testing;

namespace {

TEST(Packs, ThoseListedFirstComeInReverseAndCardsNotAtAll)
{
    const T_GoodsInfo goods[] = {
        {.ID = 1, .MonthCard = 1}, {.ID = 2, .Hot = true}, {.ID = 3}, {.ID = 4, .Hot = true}, {.ID = 5}};
    // The hot ones come last to first (4, 2), the others in their own order (3, 5). The result
    // points into goods, so the array has to outlive it.
    EXPECT_THAT(packsInDisplayOrder(goods), ElementsAre(&goods[3], &goods[1], &goods[2], &goods[4]));
}

using MysteryShop = ShellTest;

/// By chance the goods can be the same ones; only then the local server can't show it.
TEST_F(MysteryShop, APaidRefreshIsToldFromARefusalByItsCount)
{
    load();
    const T_VipInfo allowance{.mysteryRefreshTimes = 9};
    CVipManager::Instance()->RespVipInfoAll({&allowance, 1});
    CPlayer::Instance()->setCredit(100);
    auto* page = add(MysteryShopPage::create());
    MSG_RESP_MYSTER_SHOP_INFO shop{.secondsToRefresh = 7200, .refreshPrice = 20};
    shop.slots[0] = {.itemId = 3, .count = 1};
    // This first reply sets the count of 0 that later ones are compared with.
    page->setMysteryShopInfo(shop);

    // A reply that still says 0 is a refusal and brings a tip; 1 means that the refresh was
    // granted, though the slots are the same.
    for (const auto& [refreshes, tip] : {std::pair{0, int(kTipInfo)}, {1, 0}}) {
        tap({503, 186});
        shop.refreshTimes = uint8_t(refreshes);
        page->setMysteryShopInfo(shop);
        EXPECT_EQ(shownTip(), tip) << refreshes;
        // Tip and waiting overlay would both take the next tap.
        popups()->getCommonTip()->setShow(false);
        stateCenter()->setWaitShow(false);
        wait(1);
    }
    EXPECT_EQ(sent->all<MSG_REQUEST_MYSTERYSHOP_REFRESH>().size(), 2);
}

using VipPages = ShellTest;

TEST_F(VipPages, ALineForEachPrivilegeMarksTheDigitsOfItsValues)
{
    const auto digitsOf = [](const Privilege& line) {
        std::string digits;
        // The places are indices into the text; at() throws if one lies outside.
        for (const int place : line.digits)
            digits += line.text.at(place);
        return digits;
    };

    // A value in shown3 makes no line without shown4; with both, as below, they share one line.
    EXPECT_THAT(privilegesOf({.shown3 = 9, .goldRevives = 1}), IsEmpty());
    const auto lines = privilegesOf({.manualBonus = 120, .finishTaskAtOnce = 1, .shown3 = 12, .shown4 = 34});
    ASSERT_EQ(lines.size(), 3);
    EXPECT_EQ(lines[0].text, formatText(40435, 120));
    EXPECT_EQ(digitsOf(lines[0]), "120");
    EXPECT_EQ(digitsOf(lines[1]), "");
    EXPECT_EQ(digitsOf(lines[2]), "1234");
}

} // namespace
