#include "ShopRecords.h"
#include "Topic.h"

namespace server {

namespace {

constexpr uint8_t kPriceInCredit = 1;

/// The shop numbers the kinds of its goods in a way of its own.
T_OnlineReward goodsOf(const T_ShopInfo& offer)
{
    using Reward = T_OnlineReward;
    constexpr uint8_t kKinds[] = {
        0, Reward::kCredit, Reward::kManual, Reward::kGold, Reward::kFriendShip, Reward::kItem, Reward::kSoul};
    return {offer.GoodsType < std::size(kKinds) ? kKinds[offer.GoodsType] : kKinds[0], offer.GoodsNum, offer.GoodsID};
}

bool buyFromShop(Session& session, const MSG_REQUEST_SHOP_BUY& request)
{
    const T_ShopInfo* offer = session.tables.getShopInfo(request.entryId);
    require(offer, "the shop has no such offer");

    Account& account = session.account;
    const bool forCredit = offer->PriceType == kPriceInCredit;
    uint8_t& bought = account.shop.boughtToday[offer->ID];
    if (bought >= (forCredit ? vipLevelOf(account).shopBuyTimes : offer->BuyLimit) ||
        !pay(forCredit ? account.credit : account.gold, offer->Price))
        return false;
    ++bought;
    grant(account, goodsOf(*offer));
    session.reply(MSG_RESP_SHOP_BUY{.result = 1});
    return true;
}

void tellVipLevels(Session& session, const MSG_REQUEST_VIP_INFO_ALL&)
{
    session.reply(MSG_RESP_VIP_INFO_ALL{}, vipLevels());
}

/// With zeros, which the client must hear of.
void renewLimits(Session& session, int64_t /*lastDay*/)
{
    for (auto& [offer, bought] : session.account.shop.boughtToday)
        bought = 0;
}

void sendPurchases(Session& session)
{
    session.sendPages<MSG_RESP_PLAYER_DATA_PROPS_STORE>(
        rowsFrom(session.account.shop.boughtToday, [](uint16_t id, uint8_t bought) {
            return ShopCounterRow{id, bought};
        }));
}

} // namespace

Topic shopTopic()
{
    Topic topic;
    topic.routes = {
        route(buyFromShop, MSG_RESP_SHOP_BUY{}),
        readOnly(route(tellVipLevels)),
        always<MSG_REQUEST_CASHSHOP_INFO>(MSG_RESP_CASH_SHOP_INFO{}),
    };
    topic.beginDay = renewLimits;
    topic.sendAtLogin = sendPurchases;
    topic.sendAtMidnight = sendPurchases;
    return topic;
}

} // namespace server
