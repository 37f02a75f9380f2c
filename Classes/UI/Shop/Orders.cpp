/*
 * Lists the packs of diamonds and starts their purchase by asking the server for an order.
 */
#include "Orders.h"

#include "DoubleTapGuard.h"
#include "PlatformManager.h"
#include "Player.h"
#include "ScreenHelpers.h"
#include "ShopRecords.h"

// Month cards are left out. The pointers refer to the caller's records, which must outlive the
// result. Hot packs go in at the front: A, hot B, hot C becomes C, B, A.
std::vector<const T_GoodsInfo*> packsInDisplayOrder(std::span<const T_GoodsInfo> goods)
{
    std::vector<const T_GoodsInfo*> packs;
    for (const T_GoodsInfo& each : goods)
        if (each.MonthCard == 0)
            packs.insert(each.Hot ? packs.begin() : packs.end(), &each);
    return packs;
}

void orderGoods(uint16_t id)
{
    // An order has one byte for the id, so a larger one would buy other goods.
    if (id > UINT8_MAX || !StoreManager::Instance()->getGoodsInfo(uint8_t(id)))
        return;
    // Static, so one guard covers the orders of all callers.
    static DoubleTapGuard taps;
    if (!taps.passes())
        return;
    CPlayer::Instance()->setGoodsId(uint8_t(id));
    sendAndWait(
        MSG_REQUEST_ORDER_ID{.platformType = PlatformManager::Instance()->GetPlatformType(), .goodsId = uint8_t(id)});
}
