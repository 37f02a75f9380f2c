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

    /// The count of some item has changed.
    virtual void RefreshItemNum() {}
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
    virtual void RefreshData(uint8_t /*streak*/, int32_t /*streakSeconds*/) {}
    /// Opens the pop-up, once the server has named its price.
    virtual void showInfo() {}
    /// Whether a purchase waits for its answer.
    virtual bool isBuying() const { return false; }
    /// A login or midnight has made what the server said out of date.
    virtual void beginDay() {}
};
