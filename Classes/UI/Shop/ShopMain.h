#pragma once

#include "HubScreen.h"
#include "shop_events.h"

class EggPage;
class ItemShopPage;
class MysteryShopPage;
class TabBar;

/// The shop: a tab each for eggs, items and the mystery shop. It opens on the eggs unless it is told otherwise.
class CShopMain : public HubScreen, public ShopMainEvents {
public:
    static CShopMain* create() { return engine::makeWithInit<CShopMain>(); }
    bool init() override;

    void ChangeShopTitleState(Tab tab) override;
    Tab getSelectedTab() const override;
    void setShopType(Tab tab) override;
    void beginDay() override;
    void refreshLimits() override;

private:
    void onShow(unsigned) override;
    void onHide() override;
    void showPage();
    void _OnRechargeClick();

    TabBar* m_Tabs = nullptr;
    EggPage* m_Eggs = nullptr;
    ItemShopPage* m_Items = nullptr;
    MysteryShopPage* m_Mystery = nullptr;
    Tab m_Page = kEggs;
};
