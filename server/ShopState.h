#pragma once

#include "WireRows.h"

#include <map>
#include <vector>

namespace server {

/// The times are seconds since the epoch, and all is 0 for a player who never had a card.
struct MonthCardState {
    uint8_t type = 0;
    /// The card holds on the calendar days before this moment's.
    int64_t end = 0;
    int64_t lastClaim = 0;

    static void eachField(auto& card, auto field)
    {
        field("type", card.type);
        field("end", card.end);
        field("lastClaim", card.lastClaim);
    }
};

struct Order {
    uint8_t goods = 0;
    bool credited = false;

    static void eachField(auto& order, auto field)
    {
        field("goods", order.goods);
        field("credited", order.credited);
    }
};

/// What is kept of shops and purchases.
struct ShopState {
    int64_t freeEggDue = 0;
    /// By offer.
    std::map<uint16_t, uint8_t> boughtToday;

    /// Empty until the player first looks.
    std::vector<MSG_MYSTERYSHOP_DB> mysteryGoods;
    int64_t mysteryGoodsDue = 0;
    uint8_t mysteryRefreshesToday = 0;

    uint8_t goldPurchasesToday = 0;
    uint8_t goldStreak = 0;
    int64_t goldStreakEnd = 0;

    /// By order id.
    std::map<std::string, Order> orders;
    MonthCardState card;

    static void eachField(auto& state, auto field)
    {
        field("freeEggDue", state.freeEggDue);
        field("today.shopPurchases", state.boughtToday);
        field("mysteryGoods", state.mysteryGoods);
        field("mysteryGoodsDue", state.mysteryGoodsDue);
        field("today.mysteryRefreshes", state.mysteryRefreshesToday);
        field("today.goldPurchases", state.goldPurchasesToday);
        field("goldStreak", state.goldStreak);
        field("goldStreakEnd", state.goldStreakEnd);
        field("orders", state.orders);
        field("monthCard", state.card);
    }
};

} // namespace server
