// Diamonds and month cards from the host's shop. No money is involved: any receipt for an order is believed.

#include "Clock.h"
#include "ShopRecords.h"
#include "Topic.h"

#include <fmt/format.h>

namespace server {

namespace {

using Goods = MSG_CASH_SHOP_DB;

// One shared list, built at the first call and kept from then on, so the references that
// goodsWithId hands out stay good. The shop page, the orders and the "card" line of a prepared
// account all read it.
const std::vector<Goods>& allGoods()
{
    // Ids must stay unique, for goodsWithId takes the first match. An order keeps the id alone, so
    // giving an id other contents also changes what an order that isn't credited yet will deliver.
    static const std::vector<Goods> goods = {
        {.id = 1, .productId = "diamonds.60", .price = 0.99f, .credit = 60},
        {.id = 2, .productId = "diamonds.300", .price = 4.99f, .credit = 300, .bonusCredit = 15},
        {.id = 3, .hot = 1, .productId = "diamonds.980", .price = 14.99f, .credit = 980, .bonusCredit = 80, .extra = 1},
        {.id = 4, .productId = "diamonds.1980", .price = 29.99f, .credit = 1980, .bonusCredit = 200},
        {.id = 5, .productId = "diamonds.3280", .price = 49.99f, .credit = 3280, .bonusCredit = 420},
        {.id = 6, .productId = "diamonds.6480", .price = 99.99f, .credit = 6480, .bonusCredit = 1000},
        {.id = 11, .monthCard = 1, .productId = "card.1", .price = 4.99f, .credit = 300},
        {.id = 12, .monthCard = 2, .productId = "card.2", .price = 9.99f, .credit = 600},
        {.id = 13, .monthCard = 3, .productId = "card.3", .price = 19.99f, .credit = 1200},
        {.id = 14, .monthCard = 4, .productId = "card.4", .price = 32.99f, .credit = 2000},
        {.id = 15, .monthCard = 5, .productId = "card.5", .price = 49.99f, .credit = 3000},
    };
    return goods;
}

// Fails `require` for an id that isn't in the list, so callers need no check of their own.
const Goods& goodsWithId(uint8_t id)
{
    const auto goods = std::ranges::find_if(allGoods(), [id](const Goods& each) { return each.id == id; });
    require(goods != allGoods().end(), "there are no such goods");
    return *goods;
}

void tellGoods(Session& session, const MSG_REQUEST_CASHSHOP_INFO&)
{
    session.reply(MSG_RESP_CASH_SHOP_INFO{}, allGoods());
}

void tellVipLevels(Session& session, const MSG_REQUEST_VIP_INFO_ALL&)
{
    session.reply(MSG_RESP_VIP_INFO_ALL{}, vipLevels());
}

void placeOrder(Session& session, const MSG_REQUEST_ORDER_ID& request)
{
    // Called for its check alone: an unknown id must fail before an order is stored, because
    // takeReceipt looks the same id up again.
    goodsWithId(request.goodsId);
    auto& orders = session.account.shop.orders;
    // The count tells apart two orders of the same second, since the map grows with each. The
    // third order of user 7 at second 1000 becomes "7-1000-3".
    const std::string id =
        fmt::format("{}-{}-{}", session.account.userId, engine::Clock::epochSeconds(), orders.size() + 1);
    orders[id] = {.goods = request.goodsId};
    session.reply(MSG_RESP_ORDER_ID{.orderId = id});
}

/// A card that still runs keeps its days.
void extendCard(MonthCardState& card, uint8_t type, int32_t days)
{
    card.type = type;
    // With 3 days left, 30 more make 33; a card that has run out gets its 30 from now. The days
    // are widened before the multiplication, so the product can't overflow 32 bits.
    card.end = std::max(card.end, engine::Clock::epochSeconds()) + int64_t{days} * kSecondsPerDay;
}

void deliver(Session& session, const Goods& goods)
{
    Account& account = session.account;
    MonthCardState& card = account.shop.card;
    // The bonus is spendable but doesn't count as charged: goods 2 add 315 to the credit and 300
    // to the charged credit.
    earn(account.credit, goods.credit + goods.bonusCredit);
    earn(account.chargedCredit, goods.credit);
    if (const St_MonthCard* bought = session.realm.prices.getMonthCardInfo(goods.monthCard))
        extendCard(card, bought->Type, bought->Days);

    // The client adds these diamonds by itself, so the push of the new total must not come first.
    session.send(MSG_RESP_PAY{.credit = uint32_t(goods.credit),
                              .bonusCredit = uint32_t(goods.bonusCredit),
                              .monthCardType = card.type,
                              .monthCardEnd = card.end,
                              .monthCardRecv = card.lastClaim});
}

/// The device keeps a receipt until it hears of its order. One for an unknown order may be that of another account on
/// the same device, so it gets no answer.
bool takeReceipt(Session& session, const MSG_REQUEST_HV_PAY_CHECK& piece)
{
    const auto order = session.account.shop.orders.find(piece.orderId.str());
    // Pieces before the last are passed over, because the order id is all that is used of a
    // receipt.
    if (!piece.lastPiece || order == session.account.shop.orders.end())
        return false;

    // The flag is set and its old value read in one step. A receipt that comes again therefore
    // pays nothing more, yet still gets the reply below. For this the order has to stay in the map
    // after it is credited.
    if (!std::exchange(order->second.credited, true))
        deliver(session, goodsWithId(order->second.goods));
    session.reply(MSG_RESP_DEL_CLIENT_ORDER{.orderId = piece.orderId});
    return true;
}

// These are the same three values that `deliver` sends after a purchase, so a new field of the
// card belongs in both places.
void fillCard(const Session& session, MSG_RESP_PLAYER_DATA_BASE& base)
{
    const MonthCardState& card = session.account.shop.card;
    base.monthCardType = card.type;
    base.monthCardEnd = card.end;
    base.monthCardRecv = card.lastClaim;
}

bool prepareCard(Account& account, const CStaticDB&, const std::string& word, std::span<const int32_t> numbers)
{
    // The test for 0 keeps "card 0 30" from matching goods that are no card. Reading the first
    // number is fine only because the count of numbers is checked before this is called.
    const auto sellsIt = [&](const Goods& goods) { return goods.monthCard != 0 && goods.monthCard == numbers[0]; };
    if (word != "card" || numbers.size() != 2 || std::ranges::none_of(allGoods(), sellsIt))
        return false;
    // Cleared first, so that the days count from now: "card 2 30" means 30 days, whatever card the
    // account had before.
    account.shop.card = {};
    extendCard(account.shop.card, uint8_t(numbers[0]), numbers[1]);
    return true;
}

} // namespace

Topic purchaseTopic()
{
    Topic topic;
    topic.routes = {
        readOnly(route(tellGoods)),
        readOnly(route(tellVipLevels)),
        route(placeOrder, MSG_RESP_ORDER_ID{}),
        route(takeReceipt),
    };
    topic.fillBaseData = fillCard;
    topic.prepare = prepareCard;
    return topic;
}

} // namespace server
