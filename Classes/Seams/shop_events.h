#pragma once

// The seams of the shop, its three pages and its eggs.

#include "Seam.h"

#include <cstdint>

struct MSG_RESP_MYSTER_SHOP_INFO;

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

    /// Selects a tab. Its page follows at once, or when the server has said what is on it.
    virtual void ChangeShopTitleState(Tab) {}
    virtual Tab getSelectedTab() const { return kEggs; }
    /// Selects a tab and shows its page as it is.
    virtual void setShopType(Tab) {}
    /// A login or midnight has brought other counts and clocks.
    virtual void beginDay() {}
    /// The VIP levels have come, after all else that a login brings.
    virtual void refreshLimits() {}
};

class EggPageEvents : public Seam<EggPageEvents> {
public:
    /// Whether the free egg is on offer.
    virtual bool getEggFree() const { return false; }
    virtual void eggCountDown() {}
    virtual void refreshFriendship() {}
};

class ItemShopEvents : public Seam<ItemShopEvents> {
public:
    virtual void sentBuyItemMsg(uint16_t /*offer*/) {}
    /// The offer that was asked for last has been bought.
    virtual void RefreshBuyTimes() {}
};

class MysteryShopEvents : public Seam<MysteryShopEvents> {
public:
    /// Whether the shop has asked for its goods by itself, so that no busy overlay waits for them.
    virtual bool asksQuietly() const { return false; }
    virtual void setMysteryShopInfo(const MSG_RESP_MYSTER_SHOP_INFO&) {}
    virtual void sendExchangeRequest() {}
    virtual void callExchangeItems(uint8_t /*slot*/, uint8_t /*purchasesLeft*/) {}
    virtual void refreshGodJade() {}
};
