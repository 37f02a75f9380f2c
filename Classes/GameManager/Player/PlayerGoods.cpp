/*
 * Holds the counts of the player's items and today's purchases, and shows the result of opening
 * eggs. Counts arrive in bulk through initAddItemInfos or singly through setItemNums, and only the
 * latter tells the screens. The fragment view is built anew from the items on each call.
 */
#include "PlayerGoods.h"

#include "HeroRecords.h"
#include "PlayerHelpers.h"
#include "StaticDB.h"
#include "hero_events.h"
#include "item_events.h"
#include "shop_events.h"

namespace {

constexpr uint16_t kTextDrawFailed = 40159;

} // namespace

void PlayerGoods::forgetGoods()
{
    m_Items.clear();
    m_BoughtToday.clear();
}

void PlayerGoods::initAddItemInfos(std::span<const MSG_ITEM_DB> items)
{
    for (const MSG_ITEM_DB& item : items)
        m_Items[item.id] = item;
}

// With 5 in the bag, a count of 3 makes 8 when adding and 3 when not. An item that drops to 0
// keeps its entry.
void PlayerGoods::setItemNums(uint16_t item, uint16_t count, bool add)
{
    const auto now = static_cast<uint16_t>(add ? getItemNums(item) + count : count);
    m_Items[item] = {item, now};
    ItemMainEvents::get().RefreshItemNum();
}

uint16_t PlayerGoods::getItemNums(uint16_t item) const
{
    return valueIn(m_Items, item).count;
}

std::map<uint16_t, T_HeroPatchInfo> PlayerGoods::getHeroPatchInfo() const
{
    std::map<uint16_t, T_HeroPatchInfo> fragments;
    for (const auto& [id, item] : m_Items) {
        const T_ItemInfo* row = CStaticDB::Instance()->getItemInfo(id);
        // The key is the size before insertion, so skipped items leave no gaps in 0, 1, 2.
        if (row && row->Type == kItemFragment && item.count != 0)
            fragments.emplace(static_cast<uint16_t>(fragments.size()), T_HeroPatchInfo{row, item.count});
    }
    return fragments;
}

uint8_t PlayerGoods::getBuyTimes(uint16_t shopEntry) const
{
    return valueIn(m_BoughtToday, shopEntry);
}

void PlayerGoods::respRandomInfo(const MSG_RESP_RANDOM& reply)
{
    if (reply.count == 0) {
        openTip(kTextDrawFailed);
        ShellLink::get().unregisterWaitControl();
        return;
    }

    EggTwistedEvents::get().clearEggContainer();
    const auto ids = firstOf(reply.ids, reply.count);
    for (size_t i = 0; i < ids.size(); ++i)
        EggTwistedEvents::get().addItemID({ids[i], reply.kinds[i], reply.amounts[i]});
    HeroListEvents::get().initListInfo();
    HeroListEvents::get().refreshHeroPatchView();
    ShellLink::get().setPopupShow(kPopupEggTwisted, true);

    if (EggPageEvents::get().getEggFree() && reply.freeRandomCD != 0) {
        // Set before the countdown starts, so that getFreeRandomCD already gives the new time.
        setFreeRandomCD(reply.freeRandomCD);
        EggPageEvents::get().eggCountDown();
    }
    EggPageEvents::get().refreshFriendship();
    ShellLink::get().unregisterWaitControl();
}
