#pragma once

#include "Layer.h"
#include "shop_events.h"

#include <map>

class CZRLabelFont;
class CZRTableView;
struct T_ShopInfo;

/// The offers of the shop table, each with what is left of it today.
class ItemShopPage : public engine::Layer, public ItemShopEvents {
public:
    static ItemShopPage* create() { return engine::makeWithInit<ItemShopPage>(); }
    bool init() override;

    /// Fills the page and lets its rows slide in.
    void appear();
    void showBuysLeft();

    void sentBuyItemMsg(uint16_t id) override;
    void RefreshBuyTimes() override;

private:
    void _createItemCell(const T_ShopInfo& offer);
    void OnBuyItemClick(uint16_t id);

    CZRTableView* m_List = nullptr;
    /// By offer; empty until the page is first shown.
    std::map<uint16_t, CZRLabelFont*> m_BuysLeft;
    uint16_t m_AskedFor = 0;
};
