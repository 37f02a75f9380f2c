/*
 * Checks what the shop sells and trades: eggs with heroes, offers, mystery goods, gold, usable
 * items, fusions and paid orders. Prepared accounts set the starting purse, and the tests compare
 * replies and pushed values with the game tables or with fixed prices. A refusal has to come as
 * one lone message, which shows that no change to purse or items was pushed with it. The long runs
 * of draws are repeatable, because the server starts with the same seed.
 */
#include "Luck.h"
#include "ServerTest.h"
#include "ShopRules.h"
#include "StaticDB.h"

using namespace testing;

namespace {

using Draw = MSG_REQUEST_RANDOM;
using Hatched = MSG_RESP_RANDOM;
using Mystery = MSG_RESP_MYSTER_SHOP_INFO;

constexpr int kHour = 60 * 60;

class Shop : public ServerTest {
protected:
    const CStaticDB& tables()
    {
        if (m_Tables.getHeroInfos().empty())
            m_Tables.loadAll();
        return m_Tables;
    }

    /// The stars of the hero in an egg, or 0 for fragments.
    int starsIn(const Hatched& eggs, size_t egg)
    {
        return eggs.kinds[egg] == Hatched::kHero ? tables().getHeroInfo(eggs.ids[egg])->Star : 0;
    }

    /// Many draws, by as many new players as their hero slots need.
    std::vector<Hatched> drawMany(Draw draw, size_t times)
    {
        std::vector<Hatched> draws;
        while (draws.size() < times) {
            // Dropping the earlier connections first keeps one player at a time. A new device
            // makes a new account, which draws until a refusal ends the inner loop; `draw` must be
            // one that a fresh account can pay for, or the outer loop wouldn't end.
            clients.clear();
            const std::string device = "phone" + std::to_string(++m_Players);
            RawClient& client = logIn("level 40;diamonds 100000;friendship 100000", device.c_str());
            for (Hatched eggs; draws.size() < times && (eggs = client.ask<Hatched>(draw)).count > 0;)
                draws.push_back(eggs);
        }
        return draws;
    }

    /// A refusal comes alone: nothing was pushed.
    template <class Reply>
    Reply refusalOf(RawClient& client, const auto& request)
    {
        const auto reply = client.ask<Reply>(request);
        EXPECT_EQ(client.heard.size(), 1);
        return reply;
    }

private:
    CStaticDB m_Tables;
    int m_Players = 0;
};

TEST_F(Shop, EggsKeepToTheirOdds)
{
    constexpr size_t kDraws = 1500;
    // The index is the number of stars, with 0 for fragments, and each row adds up to 1.
    const std::pair<Draw, std::array<double, 7>> kEggs[] = {
        {{.price = Draw::kFriendShip, .count = 1}, {.15, .55, .25, .05, 0, 0, 0}},
        {{.price = Draw::kCredit, .count = 1}, {.10, 0, .25, .45, .15, .04, .01}},
    };
    for (const auto& [draw, odds] : kEggs) {
        std::array<int, 7> found{};
        for (const Hatched& egg : drawMany(draw, kDraws)) {
            ++found[starsIn(egg, 0)];
            if (egg.kinds[0] == Hatched::kItem) {
                // A fragment item names its hero, whose stars set the size of the pile: 10 from
                // four stars up, else 3.
                const int stars = tables().getHeroInfo(tables().getItemInfo(egg.ids[0])->NameID)->Star;
                EXPECT_EQ(egg.amounts[0], stars >= 4 ? 10 : 3);
                EXPECT_EQ(stars >= 4, draw.price == Draw::kCredit);
            }
        }
        for (size_t stars = 0; stars < odds.size(); ++stars) {
            // The standard deviation of a binomial count. For odds of .15 it is sqrt(1500 * .15 *
            // .85), about 13.8, so the expected 225 may be off by about 48; for odds of 0 the
            // margin is 0 and a single find fails.
            const double deviation = std::sqrt(kDraws * odds[stars] * (1 - odds[stars]));
            EXPECT_NEAR(found[stars], kDraws * odds[stars], 3.5 * deviation) << stars << " stars";
        }
    }
}

TEST_F(Shop, AllHeroesAreDrawnButWickAndTheRareOnesWhoNeverFight)
{
    std::set<uint16_t> drawn;
    engine::Random random;
    for (int stars = 1; stars <= 6; ++stars)
        for (int i = 0; i < 2000; ++i)
            drawn.insert(server::anyHeroOfGrade(random, tables(), stars).ID);

    std::vector<uint16_t> others;
    for (const T_HeroInfo& hero : tables().getHeroInfos())
        if (!drawn.contains(hero.ID))
            others.push_back(hero.ID);
    EXPECT_THAT(others, ElementsAre(97, 98, 99, 100, 101, 126)) << "as data/check.py has it";
}

TEST_F(Shop, TenEggsHoldARareHero)
{
    for (const Hatched& eggs : drawMany({.price = Draw::kCredit, .count = 10}, 100)) {
        // Fragments count as 0 stars, so a whole hero has to bring the four.
        int best = 0;
        for (size_t egg = 0; egg < eggs.count; ++egg)
            best = std::max(best, starsIn(eggs, egg));
        EXPECT_EQ(eggs.count, 10);
        EXPECT_GE(best, 4);
    }
}

TEST_F(Shop, EggsNeedTheirPriceAndTheirSlots)
{
    RawClient& client = logIn("level 40;diamonds 2679;friendship 99");
    // 2679 pays for one egg at 280, but not for ten.
    EXPECT_EQ(refusalOf<Hatched>(client, Draw{.price = Draw::kCredit, .count = 10}).count, 0);
    EXPECT_EQ(refusalOf<Hatched>(client, Draw{.price = Draw::kFriendShip, .count = 1}).count, 0);
    client.send(Draw{.price = Draw::kCredit, .count = 1});
    EXPECT_EQ(client.pushed(Value::kCredit), 2679 - 280);

    RawClient& crowded = logIn("level 40;diamonds 9000;hero 1 1 41", "crowded");
    // It isn't the diamonds that fail here: the 41 extra heroes leave no room for ten more.
    EXPECT_EQ(refusalOf<Hatched>(crowded, Draw{.price = Draw::kCredit, .count = 10}).count, 0);
}

TEST_F(Shop, TheFreeEggReturnsAfterEightHours)
{
    const Draw free{.price = Draw::kFree, .count = 1};
    RawClient& client = logIn("diamonds 0");
    EXPECT_EQ(client.ask<Hatched>(free).freeRandomCD, 8 * kHour);
    engine::Clock::advance(kHour);
    EXPECT_EQ(client.ask<Hatched>(free).count, 0);
    EXPECT_EQ(logIn().last<MSG_RESP_PLAYER_DATA_BASE>().freeRandomCD, 7 * kHour);
    // With the hour before it, this is two seconds short of eight hours, and the egg is granted
    // already.
    engine::Clock::advance(7 * kHour - 2);
    EXPECT_EQ(logIn().ask<Hatched>(free).count, 1);
}

TEST_F(Shop, OnlyStaminaHasTheVipLimitAndACeiling)
{
    RawClient& client = logIn("diamonds 9000;stamina 499");
    const auto timesSold = [&](uint16_t offer) {
        int sold = 0;
        while (client.ask<MSG_RESP_SHOP_BUY>(MSG_REQUEST_SHOP_BUY{.entryId = offer}).result)
            ++sold;
        return sold;
    };
    // One purchase takes stamina from 499 to its ceiling, so the next is refused; offer 2 sells up
    // to its table limit.
    EXPECT_EQ(timesSold(1), 1);
    EXPECT_EQ(timesSold(2), tables().getShopInfo(2)->BuyLimit);
}

TEST_F(Shop, MysteryGoodsAreTradedOnceAndRenewedByTimeOrDiamonds)
{
    RawClient& client = logIn("diamonds 50;jade 0;gold 10000");
    const Mystery first = client.ask<Mystery>(MSG_REQUEST_MYSTERYSHOP_INFO{});
    const MSG_REQUEST_MYSTERYSHOP_BUY forJade{.slot = 0}, forGold{.slot = 3};
    EXPECT_EQ(refusalOf<MSG_RESP_MYSTER_SHOP_BUY>(client, forJade).purchasesLeft, 1);
    EXPECT_EQ(client.ask<MSG_RESP_MYSTER_SHOP_BUY>(forGold).purchasesLeft, 0);
    EXPECT_EQ(client.pushed(Value::kGold), 10'000 - first.slots[3].price);
    EXPECT_EQ(client.last<MSG_RESP_UPDATE_ITEM>().item.id, first.slots[3].itemId);
    refusalOf<MSG_RESP_MYSTER_SHOP_BUY>(client, forGold);

    engine::Clock::advance(60);
    const Mystery paid = client.ask<Mystery>(MSG_REQUEST_MYSTERYSHOP_REFRESH{});
    EXPECT_EQ(client.pushed(Value::kCredit), 30);
    EXPECT_EQ(paid.slots[3].purchasesLeft, 1);
    // A paid renewal leaves the timer running: just the 60 seconds are gone from it.
    EXPECT_EQ(paid.secondsToRefresh, 2 * kHour - 60);
    EXPECT_EQ(encode(refusalOf<Mystery>(client, MSG_REQUEST_MYSTERYSHOP_REFRESH{})), encode(paid)) << "one a day";

    // 60 s + 2 h - 62 s is two seconds before the timer ends; the renewal is free by then and
    // starts a full two hours.
    engine::Clock::advance(2 * kHour - 62);
    RawClient& later = logIn();
    EXPECT_EQ(later.ask<Mystery>(MSG_REQUEST_MYSTERYSHOP_REFRESH{}).secondsToRefresh, 2 * kHour);
    EXPECT_EQ(later.pushed(Value::kCredit), -1);
}

TEST_F(Shop, TheGoldStreakGrowsToFiveAndEnds)
{
    RawClient& client = logIn("vip 3;diamonds 1000");
    std::vector<int32_t> paid;
    // Seconds before each request. The pay grows by 800 a step from 8000 to 12,000 and stays
    // there; the long wait of 543 seconds puts it back to 8000.
    for (int seconds : {0, 10, 10, 10, 10, 10, 10, 543}) {
        engine::Clock::advance(seconds);
        paid.push_back(client.ask<MSG_RESP_OBTAIN_MONEY>(MSG_REQUEST_OBTAIN_MONEY{}).goldReceived);
    }
    EXPECT_THAT(paid, ElementsAre(8000, 8800, 9600, 10'400, 11'200, 12'000, 12'000, 8000));
    // The ninth request is refused, with a reply of another type than the eight that were paid.
    EXPECT_EQ(refusalOf<MSG_RESP_OBTAIN_MONEY_INFO>(client, MSG_REQUEST_OBTAIN_MONEY{}).usedToday, 8);
}

TEST_F(Shop, AnItemThatCanNotBeUsedIsKept)
{
    RawClient& client = logIn("stamina 500;hero 1 1 200;item 30001 1;item 30002 1;item 30005 1");
    for (uint16_t item : std::array<uint16_t, 4>{kHoneyCake, kMoonChest, kBlueGiftEgg, 30003})
        EXPECT_EQ(refusalOf<MSG_RESP_ITEM_USE>(client, MSG_REQUEST_ITEM_USE{.itemId = item}).itemId, 0);
}

TEST_F(Shop, EveryUsableItemGivesSomething)
{
    std::vector<uint16_t> usable;
    std::string lines;
    for (const T_ItemInfo& item : tables().getItemInfos()) {
        if (item.Flag) {
            usable.push_back(item.ID);
            lines += "item " + std::to_string(item.ID) + " 2;";
        }
    }
    RawClient& client = logIn(lines);
    for (uint16_t item : usable) {
        const auto used = client.ask<MSG_RESP_ITEM_USE>(MSG_REQUEST_ITEM_USE{.itemId = item});
        EXPECT_EQ(used.groupSizes[0], counterpartOf(item) ? 2 : 1) << item;
    }
    // Using either half of a pair takes one of both. The loop has used each half once, so the two
    // of each are gone.
    EXPECT_EQ(client.ask<MSG_RESP_ITEM_USE>(MSG_REQUEST_ITEM_USE{.itemId = kMoonChest}).itemId, 0) << "both went twice";
}

TEST_F(Shop, AFusionHappensWhollyOrNotAtAll)
{
    RawClient& client = logIn("gold 1200;item 2 15;item 8 1;item 10001 5");
    // Fusion 3 takes five of item 2, so three would use up just the fifteen, and it is the gold
    // that falls short; four would need twenty. Two of 10001 would need ten items.
    for (const auto& [rule, count] : {std::pair<uint16_t, uint8_t>{3, 3}, {3, 4}, {13, 1}, {10001, 2}})
        EXPECT_EQ(refusalOf<MSG_RESP_FUSION>(client, MSG_REQUEST_FUSION{.fusionId = rule, .count = count}).fusionId, 0);

    client.send(MSG_REQUEST_FUSION{.fusionId = 3, .count = 2});
    client.send(MSG_REQUEST_FUSION{.fusionId = 10001, .count = 1});
    RawClient& later = logIn();
    std::map<uint16_t, uint16_t> items;
    for (const MSG_ITEM_DB& item : later.rows<MSG_RESP_PLAYER_DATA_ITEM>())
        items[item.id] = item.count;
    // The spent item stays in the list with a count of 0.
    EXPECT_THAT(items, ElementsAre(Pair(2, 5), Pair(3, 2), Pair(8, 1), Pair(10001, 0)));
    EXPECT_EQ(later.last<MSG_RESP_PLAYER_DATA_BASE>().gold, 200);
    EXPECT_EQ(later.rows<MSG_RESP_PLAYER_DATA_HERO>().back().baseId, 1);
}

TEST_F(Shop, AReceiptCreditsItsOrderOnceAndOnlyForItsOwner)
{
    RawClient& client = logIn("diamonds 0;card 1 10");
    const int64_t end = client.last<MSG_RESP_PLAYER_DATA_BASE>().monthCardEnd;
    MSG_REQUEST_HV_PAY_CHECK receipt{.orderId =
                                         client.ask<MSG_RESP_ORDER_ID>(MSG_REQUEST_ORDER_ID{.goodsId = 12}).orderId};
    const auto answersTo = [&](RawClient& sender) {
        sender.heard.clear();
        sender.send(receipt);
        std::vector<uint16_t> types;
        for (MessageView message : sender.heard)
            types.push_back(message.type());
        return types;
    };

    EXPECT_THAT(answersTo(client), IsEmpty()) << "more pieces follow";
    receipt.lastPiece = 1;
    EXPECT_THAT(answersTo(logIn("", "stranger")), IsEmpty());
    EXPECT_THAT(answersTo(client), ElementsAre(MSG_RESP_PAY::kType, Value::kType, MSG_RESP_DEL_CLIENT_ORDER::kType));
    EXPECT_EQ(client.last<MSG_RESP_PAY>().monthCardType, 2);
    // The 30 days are added to the end of the card that still runs, not to today.
    EXPECT_EQ(client.last<MSG_RESP_PAY>().monthCardEnd, end + 30 * 24 * kHour);
    // A receipt already credited is answered with the deletion alone, so the client drops its
    // order and the total stays at 600 diamonds.
    EXPECT_THAT(answersTo(logIn()), ElementsAre(MSG_RESP_DEL_CLIENT_ORDER::kType));
    EXPECT_EQ(logIn().last<MSG_RESP_PLAYER_DATA_BASE>().credit, 600);
}

} // namespace
