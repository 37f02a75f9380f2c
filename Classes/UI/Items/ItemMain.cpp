/*
 * Switches between two lists that share the screen, both made in init, with the bag visible at
 * first. The visibility of the bag is also the record of the current tab, by which RefreshItemNum
 * picks the list to update.
 */
#include "ItemMain.h"

#include "AllRecords.h"
#include "CommonTexts.h"
#include "Item.h"
#include "ItemMain_Bag.h"
#include "Player.h"
#include "ShopRules.h"
#include "TabBar.h"
#include "Toolkit.h"

namespace {

constexpr uint16_t kTextPlentyOfStamina = 40541;
constexpr uint16_t kTextBag = 41510;
constexpr uint16_t kTextYouReceived = 40744;

} // namespace

bool ItemMain::init()
{
    m_Bag = Page(this).add({}, ItemMain_Bag::create());
    m_Props = Page(this).add({}, CItem::create()).hidden();

    const HubFrame frame(this);
    const std::string captions[] = {textOf(kTextBag), textOf(kTextFuse)};
    m_Tabs = frame.top.add({178, 775}, TabBar::create(captions, {}));
    // The bar counts its tabs from zero, so kBag is added here and taken off again in
    // SetItemMainType.
    m_Tabs->setChangeHandler([this](int index) { SetItemMainType(Tab(kBag + index)); });
    frame.backTo(kMainLayerTeamDisplay);
    return true;
}

void ItemMain::SetItemMainType(Tab tab)
{
    m_Tabs->select(tab - kBag);
    m_Bag->setVisible(tab == kBag);
    m_Props->setVisible(tab == kProps);
    RefreshItemNum();
}

void ItemMain::RefreshItemNum()
{
    // A hidden screen skips the work, as onShow catches up.
    if (isVisible())
        m_Bag->isVisible() ? m_Bag->RefreshBagItemNum() : m_Props->RefreshItemNum();
}

void ItemMain::getItemReward(const MSG_RESP_ITEM_USE& use)
{
    if (use.itemId == kHoneyCake && CPlayer::Instance()->getManual() > kStaminaCeiling)
        return openTip(kTextPlentyOfStamina);

    std::vector<T_RewardInfos> rewards;
    // The groups are flattened into one list in their order, taking from each only as many entries
    // as its size says.
    for (size_t group = 0; group < use.groupCount; ++group)
        for (const T_OnlineReward& gift : firstOf(use.groups[group], use.groupSizes[group]))
            rewards.push_back({gift.kind, gift.count, gift.id});
    ShellLink::get().openRewards(kRewardBagItem, textOf(kTextYouReceived), textOf(kTextOk), rewards);
}
