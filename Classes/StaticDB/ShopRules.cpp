/*
 * Translates shop offers into the numbering of rewards and finds their daily limits.
 */
#include "ShopRules.h"

T_OnlineReward goodsOf(const T_ShopInfo& offer)
{
    using Gift = T_OnlineReward;
    // Indexed by `GoodsType`, so the order matters: 3 gives gold, while 0 or anything above 6
    // gives kind 0.
    constexpr uint8_t kKinds[] = {0,           Gift::kCredit, Gift::kManual, Gift::kGold, Gift::kFriendShip,
                                  Gift::kItem, Gift::kSoul};
    return {offer.GoodsType < std::size(kKinds) ? kKinds[offer.GoodsType] : kKinds[0], offer.GoodsNum, offer.GoodsID};
}

bool sellsStamina(const T_ShopInfo& offer)
{
    return goodsOf(offer).kind == T_OnlineReward::kManual;
}

int dailyLimitOf(const T_ShopInfo& offer, const T_VipInfo* vip)
{
    // Stamina ignores `BuyLimit`; the VIP row alone decides.
    if (!sellsStamina(offer))
        return offer.BuyLimit;
    return vip ? vip->shopBuyTimes : 0;
}
