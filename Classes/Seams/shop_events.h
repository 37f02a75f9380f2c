#pragma once

// The seams of the shop and its eggs.

#include "Seam.h"

#include <cstdint>

struct MSG_MYSTERYSHOP_DB;

/// One thing that came out of an egg.
struct T_EggInfo {
    uint16_t id = 0;  ///< of the hero or item
    uint8_t kind = 0; ///< 1 hero, 2 item
    uint8_t count = 0;
};

class EggTwistedEvents : public Seam<EggTwistedEvents> {
public:
    virtual void clearEggContainer() {}
    virtual void addItemID(const T_EggInfo&) {}
};

class ShopMainEvents : public Seam<ShopMainEvents> {
public:
    enum Tab { kEggs, kItemShop, kMysteryShop };

    /// Whether the free egg was on offer.
    virtual bool getEggFree() const { return false; }
    virtual void eggCountDown() {}
    virtual void refreshFriendship() {}
    virtual void refreshGodJade() {}
    virtual void RefreshBuyTimes() {}
    virtual void cleanMysteryShopInfo() {}
    virtual void setMysteryShopInfo(const MSG_MYSTERYSHOP_DB&) {}
    virtual void setCountDownTime(int32_t /*seconds*/) {}
    virtual void setSpendNum(int32_t /*price*/) {}
    virtual void createMysteryView() {}
    virtual Tab getSelectedTab() const { return kEggs; }
    virtual void setShopType(Tab) {}
    virtual void callExchangeItems(uint8_t /*slot*/, uint8_t /*purchasesLeft*/) {}
    virtual void ChangeShopTitleState(Tab) {}
    virtual void RefreshShopCountDownTime(unsigned /*secondsPassed*/) {}
    virtual void sentBuyItemMsg(uint16_t /*goods*/) {}
    virtual void sendExchangeRequest() {}
};
