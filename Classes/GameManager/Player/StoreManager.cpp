/*
 * Turns each cash shop record into an entry, keeps the entries in order of arrival and registers
 * the record with the platform.
 */
#include "StoreManager.h"

#include "PlatformManager.h"
#include "WireRows.h"

void StoreManager::AddGoodsInfo(const MSG_CASH_SHOP_DB& record)
{
    m_Goods.push_back({.ID = record.id,
                       .ProductID = record.productId.str(),
                       .CurPrice = record.price,
                       .Point = record.credit,
                       .GivingPoint = record.bonusCredit,
                       .MonthCard = record.monthCard,
                       .Hot = record.hot != 0,
                       .Extra = record.extra});
    PlatformManager::Instance()->RegProduct(record);
}

const T_GoodsInfo* StoreManager::getGoodsInfo(uint8_t id) const
{
    // Ids 5 and 261 share the low byte 5, so searching from the back finds whichever came later.
    // The pointer leads into the vector, and adding goods may invalidate it.
    const auto found = std::find_if(m_Goods.rbegin(), m_Goods.rend(),
                                    [id](const T_GoodsInfo& goods) { return static_cast<uint8_t>(goods.ID) == id; });
    return found == m_Goods.rend() ? nullptr : &*found;
}
