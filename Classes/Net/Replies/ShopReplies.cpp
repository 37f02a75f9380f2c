/*
 * Books what the server says about items, gold, shops and payments, and brings the screens up to
 * date. The handlers store the new values before they refresh, because the screens read them from
 * the player or their managers. A purchase for real money takes several replies: the order id is
 * handed to the platform, which then starts the purchase, and a later reply books the credit and
 * the month card. The list of goods has a second part to play, as it ends the login with the
 * loading scene.
 */
#include "CommonTexts.h"
#include "PlatformManager.h"
#include "ReplyHelpers.h"
#include "StoreManager.h"
#include "VipManager.h"
#include "activity_events.h"
#include "growth_events.h"
#include "item_events.h"
#include "shop_events.h"

using namespace replies;

namespace {

constexpr uint16_t kTextPurchaseComplete = 40471;
constexpr uint16_t kTextGoldReceived = 40472;
constexpr uint16_t kTextMonthCard = 40761;

/// A key to the customer-service page has five groups.
constexpr int kDashesInServiceToken = 4;

// Takes the sum in 64 bits, so that it can still be seen to be too large. 2147483640 plus 60 gives
// 2147483647, where 32 bits would overflow. Only the upper end is limited.
int32_t atMostInt32(int64_t amount)
{
    return int32_t(std::min<int64_t>(amount, INT32_MAX));
}

// A payment can arrive on any screen, so the layer is checked before the page. Only the page in
// view is brought up to date.
void refreshShownActivity()
{
    if (hub().getLayerState() != kMainLayerActivitiesMain)
        return;
    const ActivitiesMainEvents::Activity page = ActivitiesMainEvents::get().getIdx();
    if (page == ActivitiesMainEvents::kMonthCard)
        MonthCardEvents::get().refresh();
    else if (page == ActivitiesMainEvents::kVipReward)
        VipRewardEvents::get().openSelf();
}

} // namespace

// Items and gold

void NetWorker::_msg_Function_RespUpdateItem(const MSG_RESP_UPDATE_ITEM& reply)
{
    player().setItemNums(reply.item.id, reply.item.count, false);
}

void NetWorker::_msg_Function_Resp_UseItem(const MSG_RESP_ITEM_USE& reply)
{
    // An item id of 0 stands for a refusal, so no reward is shown for it.
    if (reply.itemId == 0) {
        openTip(kTextFailed);
        return;
    }

    // The reply is constant, so the counts are corrected in a copy. What the reward screen gets
    // then never counts beyond the groups and entries that the record has room for.
    MSG_RESP_ITEM_USE use = reply;
    use.groupCount = uint8_t(firstOf(use.groups, use.groupCount).size());
    // The groups share one type and so have the same room, which is why the first can serve as the
    // measure for each size.
    for (uint8_t& size : use.groupSizes)
        size = uint8_t(firstOf(use.groups.front(), size).size());
    ItemMainEvents::get().getItemReward(use);
}

void NetWorker::_msg_Function_RespObtainMoney(const MSG_RESP_OBTAIN_MONEY& reply)
{
    player().setObtainMoneyInfo(reply.usedToday, reply.nextPrice, reply.nextGold);
    floatTip(kTextPurchaseComplete);
    floatTip(formatText(kTextGoldReceived, reply.goldReceived));
    GetGoldEvents::get().RefreshData(reply.streak, reply.streakSeconds);
    GetGoldEvents::get().showInfo();
    // The gold may now cover a price that was out of reach, so the hero screens that show one are
    // refreshed, these two only while they are the layer in view.
    if (hub().getLayerState() == kMainLayerHeroAdvance)
        HeroAdvanceEvents::get().refreshDemandInfo();
    if (hub().getLayerState() == kMainLayerHeroIntensify)
        HeroIntensifyEvents::get().refreshIntensifyOfferingsInfo();
    HeroEvolutionEvents::get().refreshEvolutionInfo();
}

void NetWorker::_msg_Function_RespObtainMoneyInfo(const MSG_RESP_OBTAIN_MONEY_INFO& reply)
{
    player().setObtainMoneyInfo(reply.usedToday, reply.nextPrice, reply.nextGold);
    if (GetGoldEvents::get().isBuying())
        openTip(kTextFailed); // it comes in place of a purchase that is refused
    GetGoldEvents::get().RefreshData(reply.streak, reply.streakSeconds);
    GetGoldEvents::get().showInfo();
}

// The shops

void NetWorker::_msg_Function_RespShopBuy(const MSG_RESP_SHOP_BUY& reply)
{
    // Here 0 means failure, the other way round from the reply to a device login, where 0 means
    // success.
    openTip(reply.result == 0 ? kTextFailed : kTextBought);
    if (reply.result != 0)
        ItemShopEvents::get().RefreshBuyTimes();
}

void NetWorker::_msg_Function_Myster_Shop_Info(const MSG_RESP_MYSTER_SHOP_INFO& reply)
{
    player().setRefreshMysteryShopTimes(reply.refreshTimes);
    // The shop is made before the goods are handed over, since they may come while the player has
    // not opened it yet.
    auto& shop = hubScreen<ShopMainEvents>(kMainLayerShopMain);
    // Else the overlay is another request's.
    if (!MysteryShopEvents::get().asksQuietly())
        shell().unregisterWaitControl();
    MysteryShopEvents::get().setMysteryShopInfo(reply);
    // New goods also come when the countdown ends, wherever the player is.
    if (shop.getSelectedTab() == ShopMainEvents::kMysteryShop)
        shop.setShopType(ShopMainEvents::kMysteryShop);
}

void NetWorker::_msg_Function_Myster_Shop_Buy(const MSG_RESP_MYSTER_SHOP_BUY& reply)
{
    // A slot outside the shelves is ignored, as it would point at no goods. The table ends the
    // wait even so.
    if (reply.slot < kMysteryShopSlots)
        MysteryShopEvents::get().callExchangeItems(reply.slot, reply.purchasesLeft);
}

// Real money

/// The last reply of a login.
void NetWorker::_msg_Function_RespCashShopInfo(const WithRows<MSG_RESP_CASH_SHOP_INFO>& reply)
{
    // All goods are stored before the scene changes, so the list is complete when loading begins.
    for (const MSG_CASH_SHOP_DB& goods : reply.rows)
        StoreManager::Instance()->AddGoodsInfo(goods);
    shell().closeCommonTip();
    shell().runScene(kSceneStateLoading);
}

void NetWorker::_msg_Function_VipInfoAll(const WithRows<MSG_RESP_VIP_INFO_ALL>& reply)
{
    CVipManager::Instance()->RespVipInfoAll(reply.rows);
    // Follows the VIP data, because the purchase limits depend on it.
    ShopMainEvents::get().refreshLimits();
}

void NetWorker::_msg_Function_Resp_Order_Id(const MSG_RESP_ORDER_ID& reply)
{
    if (reply.orderId.empty())
        return openTip(kTextFailed);
    // The order id must be set first: the purchase takes no argument and relies on what the
    // platform manager holds.
    PlatformManager::Instance()->SetOrderId(reply.orderId.str());
    PlatformManager::Instance()->BuyProduct();
}

void NetWorker::_msg_Function_Resp_DelClientOrder(const MSG_RESP_DEL_CLIENT_ORDER& reply)
{
    PlatformManager::Instance()->DelClientOrder(reply.orderId.str());
}

void NetWorker::_msg_Function_RespPay(const MSG_RESP_PAY& reply)
{
    // Widened to 64 bits before anything is added, so both sums below are exact until they are
    // limited.
    const int64_t bought = reply.credit;
    player().setChargeCredit(atMostInt32(player().getChargeCredit() + bought));
    GameRechargeEvents::get().refresh();
    // The bonus can be spent but doesn't count as charged. With 100 bought and 20 as a bonus, the
    // charged total grows by 100 and the credit by 120.
    player().addCredit(atMostInt32(bought + reply.bonusCredit));
    player().setMonthCardType(reply.monthCardType);
    player().setMonthCardEnd(reply.monthCardEnd);
    player().setMonthCardRecv(reply.monthCardRecv);
    // Comes last, since the month card's page has to find all three of its new values.
    refreshShownActivity();
}

void NetWorker::_msg_Function_RespMonthCardRecv(const MSG_RESP_MONTH_CARD_RECV& reply)
{
    if (reply.credit == 0) {
        openTip(kTextRefused);
        return;
    }
    player().setMonthCardRecv(reply.monthCardRecv);
    MonthCardEvents::get().refresh();
    // The window takes a list, so this one reward is passed as a span of length 1. The span points
    // at a local and is valid only until this handler returns.
    const T_RewardInfos diamonds{T_OnlineReward::kCredit, atMostInt32(reply.credit), 0};
    shell().openRewards(kRewardVip, textOf(kTextMonthCard), textOf(kTextOk), {&diamonds, 1});
}

void NetWorker::_msg_Function_Resp_Csa_Token(const MSG_RESP_CSA_TOKEN& reply)
{
    const std::string token = reply.token.str();
    // Five groups have four dashes between them: "a-b-c-d-e" passes, while "a-b-c" has two and is
    // turned away. A result of 0 is a refusal, whatever the token looks like.
    if (reply.result == 0 || std::count(token.begin(), token.end(), '-') != kDashesInServiceToken) {
        openTip(kTextConnectionTrouble);
        return;
    }
    // Has to come before the page is opened, which takes no argument and relies on the stored
    // token.
    PlatformManager::Instance()->SetMoveServerToken(token);
    PlatformManager::Instance()->OpenMoveServerUI();
}
