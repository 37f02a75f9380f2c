#pragma once

#include "Singleton.h"

#include <cstdint>
#include <string>
#include <vector>

struct MSG_CASH_SHOP_DB;

/// Something sold for real money: diamonds or a month card.
struct T_GoodsInfo {
    uint16_t ID = 0;
    std::string ProductID;
    float CurPrice = 0;
    int32_t Point = 0;
    int32_t GivingPoint = 0;
    uint8_t MonthCard = 0;
    bool Hot = false;  ///< listed first
    uint8_t Extra = 0; ///< not 0 for goods with a badge
};

/// The goods of the cash shop, which the server sends at the end of each login.
class StoreManager : public Singleton<StoreManager> {
public:
    /// Keeps the goods and makes them known to the host, which runs the payment.
    void AddGoodsInfo(const MSG_CASH_SHOP_DB& record);
    const std::vector<T_GoodsInfo>& GetGoodsInfo() const { return m_Goods; }
    size_t getGoodsNum() const { return m_Goods.size(); }
    /// Orders name goods by the low byte of their id; of two that share it the later is meant. Null when unknown.
    const T_GoodsInfo* getGoodsInfo(uint8_t id) const;

private:
    std::vector<T_GoodsInfo> m_Goods;
};
