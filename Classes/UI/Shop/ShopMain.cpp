/*
 * Holds the three shop pages and shows one of them at a time. There are two notions of the current
 * tab: the one raised in the tab bar, and m_Page, whose contents are visible. They differ while
 * the mystery shop is waiting for its first goods. ChangeShopTitleState handles a choice of tab
 * and setShopType makes the switch, while onShow draws whichever page is then set.
 */
#include "ShopMain.h"

#include "EggPage.h"
#include "ItemShopPage.h"
#include "MysteryShopPage.h"
#include "Shell.h"
#include "TabBar.h"
#include "Toolkit.h"

namespace {

constexpr uint16_t kTextEggs = 40041;
constexpr uint16_t kTextItems = 40294;
constexpr uint16_t kTextMystery = 40340;

constexpr int kGuideEggs = 19;

} // namespace

bool CShopMain::init()
{
    const Page page(this);
    m_Eggs = page.add({}, EggPage::create());
    m_Items = page.add({}, ItemShopPage::create());
    m_Mystery = page.add({}, MysteryShopPage::create());

    const HubFrame frame(this);
    const std::string captions[] = {textOf(kTextEggs), textOf(kTextItems), textOf(kTextMystery)};
    m_Tabs = frame.top.add({102, 775}, TabBar::create(captions, {}));
    m_Tabs->setChangeHandler([this](int tab) { ChangeShopTitleState(Tab(tab)); });
    frame.top.button({578, 792}, "new_ui/btn_23.png", &CShopMain::_OnRechargeClick)
        .picture({0, 2}, "new_ui/Recharge.png");
    return true;
}

void CShopMain::onShow(unsigned)
{
    showPage();
    if (m_Page == kEggs)
        popups()->openGuide(kGuideEggs);
}

void CShopMain::onHide()
{
    // Going back to the eggs here makes them the default for the next opening, unless setShopType
    // is called before it.
    setShopType(kEggs);
}

void CShopMain::ChangeShopTitleState(Tab tab)
{
    m_Tabs->select(tab);
    // Without goods the mystery page would be empty, so the old page stays in view and only the
    // tab is raised. The switch itself needs a later call of setShopType.
    if (tab == kMysteryShop && !m_Mystery->hasGoods())
        m_Mystery->askForGoods();
    else
        setShopType(tab);
}

ShopMainEvents::Tab CShopMain::getSelectedTab() const
{
    return Tab(m_Tabs->selected());
}

void CShopMain::setShopType(Tab tab)
{
    m_Tabs->select(tab);
    // The tab is stored in any case. A page appears at once only if it is new and the shop is
    // visible; a hidden shop leaves that to onShow.
    if (std::exchange(m_Page, tab) != tab && isVisible())
        showPage();
}

void CShopMain::showPage()
{
    // Visibility is set for all three before the chosen page fills itself and slides its rows in.
    m_Eggs->setVisible(m_Page == kEggs);
    m_Items->setVisible(m_Page == kItemShop);
    m_Mystery->setVisible(m_Page == kMysteryShop);
    switch (m_Page) {
    case kEggs: return m_Eggs->appear();
    case kItemShop: return m_Items->appear();
    case kMysteryShop: return m_Mystery->appear();
    }
}

void CShopMain::beginDay()
{
    m_Tabs->select(m_Page); // the mystery shop's may be raised for an answer that was lost
    m_Eggs->eggCountDown();
    m_Eggs->refreshFriendship();
    m_Mystery->checkGoods();
    // The daily counts on both pages are redrawn from the player's data, so that data must be
    // reset before this runs.
    refreshLimits();
}

void CShopMain::refreshLimits()
{
    m_Items->showBuysLeft();
    m_Mystery->showRefreshesLeft();
}

void CShopMain::_OnRechargeClick()
{
    playClick();
    popups()->openPopup(kPopupGameRecharge);
}
