// The item shop, the mystery shop, and gold for diamonds.

#include "AllRecords.h"
#include "Clock.h"
#include "Luck.h"
#include "ShopRules.h"
#include "Topic.h"

namespace server {

namespace {

// The item shop

bool buyFromShop(Session& session, const MSG_REQUEST_SHOP_BUY& request)
{
    const T_ShopInfo* offer = session.tables.getShopInfo(request.entryId);
    require(offer, "the shop has no such offer");

    Account& account = session.account;
    // An offer that was not bought before gets its row here, with 0. If the purchase is refused,
    // the attempt takes the row back.
    uint8_t& bought = account.shop.boughtToday[offer->ID];
    // The order matters: pay() takes the money as part of the test, so it comes last, when nothing
    // else can refuse the purchase.
    if (bought >= dailyLimitOf(*offer, &vipLevelOf(account)) ||
        (sellsStamina(*offer) && account.stamina >= kStaminaCeiling) ||
        !pay(offer->PriceType == kShopPriceInCredit ? account.credit : account.gold, offer->Price))
        return false;
    ++bought;
    grant(account, goodsOf(*offer));
    session.reply(MSG_RESP_SHOP_BUY{.result = 1});
    return true;
}

void sendPurchases(Session& session)
{
    // At midnight this runs after renewLimits(), so the client gets a zero for each offer that was
    // bought before.
    session.sendPages<MSG_RESP_PLAYER_DATA_PROPS_STORE>(
        rowsFrom(session.account.shop.boughtToday, [](uint16_t id, uint8_t bought) {
            return ShopCounterRow{id, bought};
        }));
}

// The mystery shop

constexpr int32_t kSecondsToNewGoods = 2 * 60 * 60;
constexpr int32_t kCreditPerRefresh = 20;

/// Goods that differ only in their element, with ids in a row.
struct Ware {
    // The first of `kinds` ids in a row: {3, 5, ...} stands for the items 3 to 7.
    uint16_t firstItem = 0;
    int kinds = 0;
    uint8_t count = 0;
    MysteryCurrency currency = kMysteryGold;
    uint32_t price = 0;
};

constexpr Ware kWares[] = {
    {3, 5, 1, kMysteryGold, 2000},    // beads
    {21, 5, 2, kMysteryGold, 5000},   // ribbons
    {31, 5, 2, kMysteryGold, 10'000}, // medals
    {8, 5, 1, kMysteryCredit, 60},    // hearts
    {41, 1, 1, kMysteryCredit, 120},  // shell splinter
};

MSG_MYSTERYSHOP_DB anyFragments(Session& session)
{
    constexpr int kFewestStars = 3;
    constexpr std::array kWeights = {35, 35, 20, 10};
    constexpr std::array kPrices = {15u, 30u, 100u, 200u};
    // The grade picks both the stars and the price. The weights add up to 100, so grade 2 has a
    // weight of 20 in 100, and gives a hero of 3 + 2 = 5 stars at 100 jade.
    const size_t grade = anyByWeight(session.realm.random, kWeights);
    const T_HeroInfo& hero = anyHeroOfGrade(session.realm.random, session.tables, kFewestStars + int(grade));
    return {fragmentOf(hero), 5, kMysteryJade, kPrices[grade], 1};
}

MSG_MYSTERYSHOP_DB anyWare(Session& session, MysteryCurrency currency)
{
    // Each item is an entry of its own, so a ware with more kinds comes up more often. For credit
    // there are 5 hearts and 1 splinter, which makes 6 entries. The currency must have a row in
    // kWares, or there is nothing to choose from; jade has none.
    std::vector<MSG_MYSTERYSHOP_DB> choice;
    for (const Ware& ware : kWares)
        for (int kind = 0; kind < ware.kinds && ware.currency == currency; ++kind)
            choice.push_back({uint16_t(ware.firstItem + kind), ware.count, currency, ware.price, 1});
    return choice[session.realm.random.below(int(choice.size()))];
}

/// No item comes twice.
void dealMysteryGoods(Session& session)
{
    constexpr MysteryCurrency kSlots[kMysteryShopSlots] = {kMysteryJade, kMysteryJade, kMysteryJade,   kMysteryGold,
                                                           kMysteryGold, kMysteryGold, kMysteryCredit, kMysteryCredit};
    std::vector<MSG_MYSTERYSHOP_DB>& goods = session.account.shop.mysteryGoods;
    // The slot to fill is the number of goods dealt so far. A duplicate isn't added, so the same
    // slot is drawn again. This ends only if each currency has enough different items for its
    // slots: gold has 15 for 3, credit has 6 for 2.
    for (goods.clear(); goods.size() < kMysteryShopSlots;) {
        const MysteryCurrency currency = kSlots[goods.size()];
        const MSG_MYSTERYSHOP_DB next = currency == kMysteryJade ? anyFragments(session) : anyWare(session, currency);
        if (std::ranges::none_of(goods, [&](const auto& dealt) { return dealt.itemId == next.itemId; }))
            goods.push_back(next);
    }
}

bool dealIfDue(Session& session)
{
    int64_t& due = session.account.shop.mysteryGoodsDue;
    // Goods may be dealt slightly early, by the grace. A new player's due time is 0, long past, so
    // the first look at the shop deals at once.
    if (secondsUntil(due) > kSecondsOfGrace)
        return false;
    dealMysteryGoods(session);
    // Counted from now and not from the old due time, so a player who was away for a day gets one
    // new deal, not a dozen.
    due = engine::Clock::epochSeconds() + kSecondsToNewGoods;
    return true;
}

/// Unchanged, it is also the refusal. With 0 seconds the client would never ask for new goods.
constexpr auto mysteryShop = [](const Session& session, const auto&) {
    const ShopState& shop = session.account.shop;
    MSG_RESP_MYSTER_SHOP_INFO info{.refreshTimes = shop.mysteryRefreshesToday,
                                   .secondsToRefresh = std::max(secondsUntil(shop.mysteryGoodsDue), 1),
                                   .refreshPrice = kCreditPerRefresh};
    // Before the first deal there are no goods, and the slots keep their defaults.
    std::copy_n(shop.mysteryGoods.begin(), std::min(shop.mysteryGoods.size(), info.slots.size()), info.slots.begin());
    return info;
};

void tellMysteryShop(Session& session, const MSG_REQUEST_MYSTERYSHOP_INFO& request)
{
    // The outcome doesn't matter here, since the reply shows the goods either way. But a deal
    // changes the account, which is why this route is not a readOnly one.
    dealIfDue(session);
    session.reply(mysteryShop(session, request));
}

bool refreshMysteryShop(Session& session, const MSG_REQUEST_MYSTERYSHOP_REFRESH& request)
{
    Account& account = session.account;
    // When new goods are due anyway, the player gets them free, and it doesn't count as a refresh.
    // A paid refresh leaves the due time as it was.
    if (!dealIfDue(session)) {
        if (account.shop.mysteryRefreshesToday >= vipLevelOf(account).mysteryRefreshTimes ||
            !pay(account.credit, kCreditPerRefresh))
            return false;
        ++account.shop.mysteryRefreshesToday;
        dealMysteryGoods(session);
    }
    session.reply(mysteryShop(session, request));
    return true;
}

/// With the old count, it is also the refusal.
MSG_RESP_MYSTER_SHOP_BUY mysterySlot(const Session& session, const MSG_REQUEST_MYSTERYSHOP_BUY& request)
{
    const auto& goods = session.account.shop.mysteryGoods;
    // As a refusal this may be built without trade() having checked the slot, so a slot beyond the
    // goods answers 0 instead of reading past the end.
    return {.slot = request.slot,
            .purchasesLeft = request.slot < goods.size() ? goods[request.slot].purchasesLeft : uint8_t(0)};
}

bool trade(Session& session, const MSG_REQUEST_MYSTERYSHOP_BUY& request)
{
    Account& account = session.account;
    require(request.slot < account.shop.mysteryGoods.size(), "the mystery shop has no such slot");

    MSG_MYSTERYSHOP_DB& goods = account.shop.mysteryGoods[request.slot];
    // A reference, so that pay() takes from the account itself. Whatever is neither gold nor
    // credit is paid in jade.
    int32_t& purse = goods.currency == kMysteryGold     ? account.gold
                     : goods.currency == kMysteryCredit ? account.credit
                                                        : account.jade;
    // A sold-out slot is tested first, so that it costs nothing.
    if (goods.purchasesLeft == 0 || !pay(purse, int32_t(goods.price)))
        return false;
    --goods.purchasesLeft;
    addItem(account, goods.itemId, goods.count);
    session.reply(mysterySlot(session, request));
    return true;
}

// Gold for diamonds

constexpr int32_t kCreditPerGoldPurchase = 20;
constexpr int32_t kGoldPerPurchase = 8000;
constexpr int32_t kSecondsOfGoldStreak = 600;

/// Also the refusal: the answer to a purchase has no way to say no.
constexpr auto goldOffer = [](const Session& session, const auto&) {
    const ShopState& shop = session.account.shop;
    // Once the time is up the streak is shown as 0, though the account keeps the old count until
    // the next purchase.
    const int32_t seconds = secondsUntil(shop.goldStreakEnd);
    return MSG_RESP_OBTAIN_MONEY_INFO{.usedToday = shop.goldPurchasesToday,
                                      .streak = seconds > 0 ? shop.goldStreak : uint8_t(0),
                                      .streakSeconds = seconds,
                                      .nextPrice = kCreditPerGoldPurchase,
                                      .nextGold = kGoldPerPurchase};
};

void tellGoldOffer(Session& session, const MSG_REQUEST_OBTAIN_MONEY_INFO& request)
{
    session.reply(goldOffer(session, request));
}

bool buyGold(Session& session, const MSG_REQUEST_OBTAIN_MONEY&)
{
    Account& account = session.account;
    ShopState& shop = account.shop;
    if (shop.goldPurchasesToday >= vipLevelOf(account).obtainMoneyTimes || !pay(account.credit, kCreditPerGoldPurchase))
        return false;

    // A streak that has only just ended may still be on the player's screen.
    const int64_t now = engine::Clock::epochSeconds();
    const uint8_t streakShown = now <= shop.goldStreakEnd + kSecondsOfGrace ? shop.goldStreak : 0;
    // The bonus comes from the streak before this purchase. It is in tenths and multiplied first,
    // since whole numbers would lose the fraction: 15 tenths give 8000 * 15 / 10 = 12000, while 15
    // / 10 would be cut to 1.
    const int32_t gold = kGoldPerPurchase * goldTenthsOf(streakShown) / 10;
    earn(account.gold, gold);

    // The 600 seconds run from the first purchase of a streak, and later ones don't extend them. A
    // purchase within the grace is still paid at the old streak, but counts as the first of a new
    // one.
    if (now >= shop.goldStreakEnd) {
        shop.goldStreak = 0;
        shop.goldStreakEnd = now + kSecondsOfGoldStreak;
    }
    shop.goldStreak = std::min<uint8_t>(shop.goldStreak + 1, kLongestGoldStreak);
    ++shop.goldPurchasesToday;
    session.reply(MSG_RESP_OBTAIN_MONEY{.usedToday = shop.goldPurchasesToday,
                                        .streak = shop.goldStreak,
                                        .goldReceived = gold,
                                        .nextPrice = kCreditPerGoldPurchase,
                                        .nextGold = kGoldPerPurchase,
                                        .streakSeconds = secondsUntil(shop.goldStreakEnd)});
    return true;
}

// Time

void renewLimits(Session& session, int64_t /*lastDay*/)
{
    // Only the daily counts start again. The mystery goods, their due time and the gold streak run
    // on past midnight.
    ShopState& shop = session.account.shop;
    // The offers stay listed, since the client must hear of the zeros.
    for (auto& [offer, bought] : shop.boughtToday)
        bought = 0;
    shop.mysteryRefreshesToday = 0;
    shop.goldPurchasesToday = 0;
}

void shortenTimers(Session& session)
{
    // The limits are the longest waits that this code sets for the two timers, so they must change
    // together with them.
    shortenTimer(session.account.shop.mysteryGoodsDue, kSecondsToNewGoods);
    shortenTimer(session.account.shop.goldStreakEnd, kSecondsOfGoldStreak);
}

} // namespace

Topic shopTopic()
{
    Topic topic;
    topic.routes = {
        route(buyFromShop, MSG_RESP_SHOP_BUY{}),   route(tellMysteryShop, mysteryShop),
        route(refreshMysteryShop, mysteryShop),    route(trade, mysterySlot),
        readOnly(route(tellGoldOffer, goldOffer)), route(buyGold, goldOffer),
    };
    // Session::passTime() calls beginDay before passTime, and the midnight messages follow both,
    // so they show the renewed counts.
    topic.beginDay = renewLimits;
    topic.passTime = shortenTimers;
    topic.sendAtLogin = sendPurchases;
    topic.sendAtMidnight = sendPurchases;
    return topic;
}

} // namespace server
