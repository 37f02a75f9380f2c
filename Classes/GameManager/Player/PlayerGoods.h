#pragma once

#include "Deadline.h"
#include "WireRows.h"

#include <map>
#include <span>

struct MSG_RESP_RANDOM;
struct T_ItemInfo;

/// The state of the exchange of diamonds for gold.
struct St_ObtainMoneyInfo {
    uint8_t usedToday = 0;
    int32_t price = 0;
    int32_t gold = 0;
};

/// Fragments of one hero.
struct T_HeroPatchInfo {
    const T_ItemInfo* item = nullptr;
    uint16_t count = 0;
};

/// The bag, and what was bought today. A part of `CPlayer`.
class PlayerGoods {
public:
    void initAddItemInfos(std::span<const MSG_ITEM_DB> items);
    /// Sets the count of an item, or adds to it.
    void setItemNums(uint16_t item, uint16_t count, bool add);
    uint16_t getItemNums(uint16_t item) const;
    const std::map<uint16_t, MSG_ITEM_DB>& getItemInfos() const { return m_Items; }
    /// The hero fragments among the items, by their position 0, 1, 2 ... in the order of the items.
    std::map<uint16_t, T_HeroPatchInfo> getHeroPatchInfo() const;

    uint8_t getBuyTimes(uint16_t shopEntry) const;
    void setBuyTimes(uint16_t shopEntry, uint8_t times) { m_BoughtToday[shopEntry] = times; }
    uint8_t getRefreshMysteryShopTimes() const { return m_MysteryShopRefreshes; }
    void setRefreshMysteryShopTimes(uint8_t times) { m_MysteryShopRefreshes = times; }
    St_ObtainMoneyInfo getObtainMoneyInfo() const { return m_Exchange; }
    void setObtainMoneyInfo(uint8_t usedToday, int32_t price, int32_t gold) { m_Exchange = {usedToday, price, gold}; }
    /// The goods of the cash shop that the player chose to buy.
    uint8_t getGoodsId() const { return m_ChosenGoods; }
    void setGoodsId(uint8_t goods) { m_ChosenGoods = goods; }

    /// Applies the reply to opening eggs; what hatched has come by its own messages.
    void respRandomInfo(const MSG_RESP_RANDOM& reply);
    /// The seconds that are left until the free egg.
    uint32_t getFreeRandomCD() const { return static_cast<uint32_t>(m_FreeEgg.secondsLeft()); }
    void setFreeRandomCD(uint32_t seconds) { m_FreeEgg.setIn(seconds); }

protected:
    void forgetGoods();

private:
    std::map<uint16_t, MSG_ITEM_DB> m_Items;
    std::map<uint16_t, uint8_t> m_BoughtToday;
    St_ObtainMoneyInfo m_Exchange;
    uint8_t m_MysteryShopRefreshes = 0;
    uint8_t m_ChosenGoods = 0;
    Deadline m_FreeEgg;
};
