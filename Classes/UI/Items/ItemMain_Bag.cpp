/*
 * Keeps a row for each owned item and sends the request to use one. RefreshBagItemNum first brings
 * the list in line with the player's items and then writes the counts, so a row is built with an
 * empty count label. A press on a row's button passes local checks before the request goes out.
 */
#include "ItemMain_Bag.h"

#include "AllRecords.h"
#include "CommonTexts.h"
#include "Fittings.h"
#include "GoodsIcon.h"
#include "Player.h"
#include "ShopRules.h"
#include "StaticDB.h"
#include "TipActions.h"
#include "Toolkit.h"

namespace {

constexpr uint16_t kTextOwnedCount = 40091;
constexpr uint16_t kTextNoRoomForStamina = 40426;
constexpr uint16_t kTextUse = 40717;
constexpr uint16_t kTextNeedsCounterpart = 40718;
constexpr uint16_t kTextEmptyBag = 41511;

constexpr int kCountTag = 1;

/// The highest id first.
CZRTableView::Keys itemsInBag()
{
    CZRTableView::Keys ids;
    for (const auto& [id, owned] : CPlayer::Instance()->getItemInfos()) {
        const T_ItemInfo* item = CStaticDB::Instance()->getItemInfo(id);
        // Items used up and ids without a record are left out here, so the row builder can rely on
        // finding a record.
        if (owned.count > 0 && item && item->Type != kItemFragment)
            ids.insert(ids.begin(), id);
    }
    return ids;
}

} // namespace

bool ItemMain_Bag::init()
{
    m_List = HubFrame(this).list(150, 590, 150);
    m_EmptyHint = addEmptyHint(Page(this).area(), {320, 445}, kTextEmptyBag);
    return true;
}

void ItemMain_Bag::RefreshBagItemNum()
{
    // Only the ids that updateContent returns get a new row; the loop after it updates the counts
    // of old and new rows alike.
    for (const unsigned id : m_List->updateContent(itemsInBag()))
        _createBagViewContent(uint16_t(id));
    for (const unsigned id : m_List->keys()) {
        // The cast relies on kCountTag being given to a label, as _createBagViewContent does.
        auto* count = static_cast<CZRLabelFont*>(m_List->getCellContent(id)->childByTag(kCountTag));
        count->setString(fmt::format("{} {}", textOf(kTextOwnedCount), CPlayer::Instance()->getItemNums(uint16_t(id))));
    }
    m_EmptyHint->setVisible(m_List->keys().empty());
}

void ItemMain_Bag::_createBagViewContent(uint16_t id)
{
    const T_ItemInfo& item = *CStaticDB::Instance()->getItemInfo(id);
    const Page row = Page(this).cell(m_List, id);
    row.panel({305, 75}, "new_ui/PlayerInfoLvBG.png", {604, 144});
    addGoodsIcon(row, {72, 75}, Reward::Item, id);
    row.picture({179, 113}, fmt::format("new_ui/ItemBagitemName_{}.png", item.Type));
    row.text({230, 113}, 41, textOf(item.NameID)).leftEnd().fit(220);
    row.text({586, 113}, 37).rightEnd().color(kGold).fit(125).tag(kCountTag);

    // A usable item's description ends at x 448 to leave room for the button; otherwise it runs on
    // to 588.
    const float width = item.Flag ? 312 : 452;
    row.panel({136 + width / 2, 56}, "new_ui/ItemBagBG.png", {width, 72});
    row.text({136 + width / 2, 57}, 34, textOf(item.ResumeID), {width - 20, 66}, Align::MiddleLeft);
    if (item.Flag)
        row.rowButton({522, 56}, "new_ui/btn_19.png", [this, id] { _onUseItemBtnClicked(id); })
            .caption(textOf(kTextUse), 41, {0, 2});
}

void ItemMain_Bag::_onUseItemBtnClicked(uint16_t id)
{
    playClick();
    const CPlayer& player = *CPlayer::Instance();
    // Some items need another one beside them. A counterpart of 0 means that there is none to look
    // for, and owning one is enough.
    if (const uint16_t counterpart = counterpartOf(id); counterpart != 0 && player.getItemNums(counterpart) == 0) {
        const std::string text = formatText(kTextNeedsCounterpart, rewardName(Reward::Item, counterpart));
        return openTip(text, kTipInfo, kTextFailed);
    }
    // Already being at the ceiling is enough to refuse the cake, before anything is sent.
    if (id == kHoneyCake && player.getManual() >= kStaminaCeiling)
        return openTip(kTextNoRoomForStamina);
    // These two eggs go ahead only when there is room for one more hero.
    if ((id == kBlueGiftEgg || id == kVioletGiftEgg) && !tip_actions::checkRoomForHeroes(1))
        return;
    sendAndWait(MSG_REQUEST_ITEM_USE{.itemId = id});
}
