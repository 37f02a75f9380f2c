/*
 * Lists the packs of diamonds under the player's VIP header. The rows are built once, in init(),
 * from the goods known at that moment; refresh() renews the header alone. Opening the popup shows
 * a tip and hides it again. A row's button passes the pack's number on to orderGoods(), and the
 * benefits button swaps this popup for the VIP one.
 */
#include "GameRecharge.h"

#include "CommonTexts.h"
#include "Fittings.h"
#include "Orders.h"
#include "Shell.h"
#include "Toolkit.h"
#include "VipHeader.h"
#include "VipManager.h"

namespace {

constexpr uint16_t kTextVipBenefits = 40355;
constexpr uint16_t kTextTopUpIsClosed = 40672;

std::string_view pictureOfPack(int32_t diamonds)
{
    // The limits belong to the larger picture: 499 gets the first, 500 the second and 1000 the
    // third.
    return diamonds < 500    ? "new_ui/LotDiamond_1.png"
           : diamonds < 1000 ? "new_ui/LotDiamond_2.png"
                             : "new_ui/LotDiamond_3.png";
}

} // namespace

bool GameRecharge::init()
{
    const PopupFrame frame(this);
    const Page board = frame.picture({320, 500}, "new_ui/PlayerInfoBG.png");
    addPopupTitle(board, textOf(kTextTopUp));
    m_Vip = frame.add({320, 760}, VipHeader::create());
    frame.button({530, 706}, "new_ui/btn_5.png", textOf(kTextVipBenefits), &GameRecharge::_OnVIPPrivilegeClick);
    frame.panel({320, 396}, "new_ui/RechargeCellBG.png", {580, 542});
    m_List = frame.list({40, 135}, {560, 524}, {560, 120});
    for (const T_GoodsInfo* pack : packsInDisplayOrder(StoreManager::Instance()->GetGoodsInfo()))
        _createRechargeCell(*pack);
    addCloseButton(board, &GameRecharge::close);
    return true;
}

void GameRecharge::_createRechargeCell(const T_GoodsInfo& goods)
{
    // The origin is the middle of a cell of 560 by 120, so the offsets below may be negative.
    const Page row = Page(this).newCell(m_List).group({280, 60});
    row.picture({}, "new_ui/btn_20.png");
    row.picture({-210, 0}, "new_ui/ShopGoodsBG.png");
    row.picture({-210, 0}, pictureOfPack(goods.Point)).scale(0.9f);
    if (goods.Extra == 1) {
        row.picture({-226, 16}, "new_ui/TextBg.png");
        row.picture({-236, 26}, "new_ui/TextIcon_24.png").rotation(-45);
    }

    const bool hasBonus = goods.GivingPoint > 0;
    // With a bonus the plate moves up by 20 to make room for a second line at -24; without one it
    // stays in the middle of the row.
    const Page plate = row.group({-35, hasBonus ? 20 : 0});
    plate.picture({}, "new_ui/MonthCardNameBG.png");
    plate.picture({-92, 0}, "new_ui/Icon_Diamonds.png").scale(0.85f);
    plate.text({-62, 0}, 60, std::to_string(goods.Point)).leftEnd();
    if (hasBonus) {
        row.picture({-115, -24}, "new_03/GiveIcon.png");
        row.picture({-62, -24}, "new_ui/Icon_Diamonds.png").scale(0.7f);
        row.text({-42, -24}, 56, std::to_string(goods.GivingPoint)).leftEnd().color(kGold);
    }

    // Copies the number instead of keeping the reference, since the button is pressed long after
    // this call has returned.
    const auto buy = row.rowButton({185, 0}, "new_ui/btn_6.png", [this, id = goods.ID] { OnBuyRechargeClick(id); });
    buy.picture({-45, 2}, "new_ui/MonneyIcon.png");
    // Two decimals in any case, so a price of 5 reads 5.00.
    buy.text({14, 2}, 41, fmt::format("{:.2f}", goods.CurPrice)).fit(88);
}

void GameRecharge::onShow(unsigned)
{
    floatTip(kTextTopUpIsClosed);
    // Hiding doesn't end the method: the header is still renewed if VIP data is there, and
    // otherwise a second tip appears.
    setShow(false);
    if (CVipManager::Instance()->GetVipInfoNum() > 0)
        refresh();
    else
        floatTip(kTextEntering);
}

void GameRecharge::refresh()
{
    m_Vip->refresh();
}

void GameRecharge::OnBuyRechargeClick(uint16_t goods)
{
    playClick();
    orderGoods(goods);
}

void GameRecharge::_OnVIPPrivilegeClick()
{
    // Closes itself first, so that the two popups, which lead to each other, don't pile up.
    close();
    popups()->openPopup(kPopupGameVip);
}
