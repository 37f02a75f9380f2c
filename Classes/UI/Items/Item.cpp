/*
 * Lays out a card for each prop that falls in one of the tiers, and keeps its count label by item
 * id. The labels stay without a number until RefreshItemNum fills them from the player's items.
 * Pressing a card opens the fusion popup with that id.
 */
#include "Item.h"

#include "GoodsIcon.h"
#include "Player.h"
#include "Shell.h"
#include "StaticDB.h"
#include "Toolkit.h"

namespace {

/// Props with ids in a row.
struct Tier {
    uint16_t first = 0;
    int count = 0;
    Color nameColor;
    std::string_view card = "new_ui/Reinsel_Frame.png";
};

/// From the bottom up.
constexpr Tier kTiers[] = {{2, 1, kWhite}, {3, 5, kGold}, {8, 5, kGold}, {13, 1, kCoral, "new_ui/ItemIcon_BG.png"}};

void _onItemBtnSelClicked(uint16_t id)
{
    playClick();
    // A prop without a fusion only clicks.
    if (CStaticDB::Instance()->getItemInfo(id)->FusionID != 0)
        popups()->getPopup(kPopupItemFunsion)->setShow(true, id);
}

} // namespace

bool CItem::init()
{
    const Page board = Page(this).area(kKeepBottom);
    for (const T_ItemInfo& item : CStaticDB::Instance()->getItemInfos())
        if (item.Type == kItemProp)
            _createProp(board, item);
    return true;
}

void CItem::_createProp(const Page& board, const T_ItemInfo& item)
{
    const Tier* tier = std::ranges::find_if(
        kTiers, [&](const Tier& each) { return item.ID >= each.first && item.ID < each.first + each.count; });
    if (tier == std::end(kTiers))
        return;

    // The row of five starting at id 3 puts its cards 118 apart: id 3 at x 84, id 5 at 320 and id
    // 7 at 556. Extra screen height spreads the rows, a fifth of it more for each.
    const auto level = float(tier - kTiers);
    const Vec2 place(320 + 59 * (2 * (item.ID - tier->first) + 1 - tier->count),
                     225 + 146 * level + GetAdaptiveAddHeight() * (level + 1) / 5);
    const auto card = board.button(place, tier->card, [id = item.ID] { _onItemBtnSelClicked(id); });
    card->image()->setScaleY(140 / card->getButtonSize().height);
    addGoodsIcon(card, {0, -1}, Reward::Item, item.ID).scale(0.72f);
    card.text({0, 50}, 34, textOf(item.NameID)).color(tier->nameColor).fit(card->getButtonSize().width - 26);
    m_Counts[item.ID] = card.text({0, -51}, 53);
}

void CItem::RefreshItemNum()
{
    for (const auto& [id, label] : m_Counts)
        label->setNumber(CPlayer::Instance()->getItemNums(id));
}
