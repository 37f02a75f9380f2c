#pragma once

// The seams of the items, the top-up and buying gold.

#include "Seam.h"

#include <cstdint>

struct MSG_RESP_ITEM_USE;

class GameRechargeEvents : public Seam<GameRechargeEvents> {
public:
    virtual void refresh() {}
};

class ItemMainEvents : public Seam<ItemMainEvents> {
public:
    enum Tab { kBag = 1, kProps };

    virtual void RefreshItemNum(uint16_t /*item*/, uint16_t /*count*/) {}
    virtual void RefreshItemBagNum(uint16_t /*item*/) {}
    /// Has the bag list what a used item gave.
    virtual void getItemReward(const MSG_RESP_ITEM_USE&) {}
    virtual void SetItemMainType(Tab) {}
};

class ItemFunsionEvents : public Seam<ItemFunsionEvents> {
public:
    /// Shows the same fusion with the new counts.
    virtual void refresh() {}
};

class GetGoldEvents : public Seam<GetGoldEvents> {
public:
    virtual void RefreshData(uint8_t /*usedToday*/, uint8_t /*streak*/, int32_t /*streakSeconds*/) {}
    virtual void showInfo() {}
};
