#pragma once

#include "HubScreen.h"
#include "item_events.h"

class CItem;
class ItemMain_Bag;
class TabBar;

/// The player's items: a tab for the bag and one for the props that fuse. It opens on the tab that it showed last.
class ItemMain : public HubScreen, public ItemMainEvents {
public:
    static ItemMain* create() { return engine::makeWithInit<ItemMain>(); }
    bool init() override;

    void SetItemMainType(Tab tab) override;
    void RefreshItemNum() override;
    void getItemReward(const MSG_RESP_ITEM_USE& use) override;

private:
    void onShow(unsigned) override { RefreshItemNum(); }

    TabBar* m_Tabs = nullptr;
    ItemMain_Bag* m_Bag = nullptr;
    CItem* m_Props = nullptr;
};
