/*
 * Lists the offers of the shop table and sells them. The rows are built when the page first
 * appears; after that only their labels of remaining purchases change. A click leads to
 * sentBuyItemMsg, which checks funds, stamina and the daily limit before it asks the server, and
 * RefreshBuyTimes then counts the purchase for the offer remembered in m_AskedFor.
 */
#include "ItemShopPage.h"

#include "GoodsIcon.h"
#include "Player.h"
#include "ShopRecords.h"
#include "ShopRules.h"
#include "StaticDB.h"
#include "Toolkit.h"
#include "VipManager.h"

namespace {

constexpr uint16_t kTextTooFewDiamonds = 40087;
constexpr uint16_t kTextBuysLeft = 40449;
constexpr uint16_t kTextNoBuysLeft = 40450;
constexpr uint16_t kTextPlentyOfStamina = 40541;

int buysLeftOf(const T_ShopInfo& offer)
{
    const CPlayer* player = CPlayer::Instance();
    const int limit = dailyLimitOf(offer, CVipManager::Instance()->GetPlayerVipInfo(player));
    // The limit depends on the offer and the VIP level. If more was bought than it allows, the
    // answer is 0 rather than a negative number.
    return std::max(limit - player->getBuyTimes(offer.ID), 0);
}

} // namespace

bool ItemShopPage::init()
{
    m_List = HubFrame(this).list(150, 590, 120);
    return true;
}

void ItemShopPage::appear()
{
    // The label map doubles as the mark that the rows exist, so a second appear doesn't add them
    // again.
    if (m_BuysLeft.empty())
        for (const T_ShopInfo& offer : CStaticDB::Instance()->getShopInfos())
            _createItemCell(offer);
    showBuysLeft();
    m_List->slideRowsIn();
}

void ItemShopPage::_createItemCell(const T_ShopInfo& offer)
{
    const Page row = Page(this).newCell(m_List).group({305, 60});
    row.picture({}, "new_ui/btn_7.png");
    const T_OnlineReward goods = goodsOf(offer);
    addGoodsOnRow(row, Reward{goods.kind}, goods.id, goods.count);
    m_BuysLeft[offer.ID] = row.text({-184, -20}, 37).leftEnd();

    // The id is captured by value, because the handler outlives this call.
    const auto buy = row.rowButton({218, 0}, "new_ui/btn_19.png", [this, id = offer.ID] { OnBuyItemClick(id); });
    buy.picture({-34, 2}, "new_ui/Icon_Diamonds.png").scale(0.8f);
    buy.text({20, 2}, 58, std::to_string(offer.Price)).fit(72);
}

void ItemShopPage::showBuysLeft()
{
    for (const auto& [id, label] : m_BuysLeft) {
        // The ids in the map were taken from the same table, so the lookup finds them.
        const int left = buysLeftOf(*CStaticDB::Instance()->getShopInfo(id));
        label->setString(formatText(kTextBuysLeft, left));
        label->setColor(left > 0 ? kGold : kGrey);
    }
}

void ItemShopPage::OnBuyItemClick(uint16_t id)
{
    playClick();
    sentBuyItemMsg(id);
}

void ItemShopPage::sentBuyItemMsg(uint16_t id)
{
    const T_ShopInfo* offer = CStaticDB::Instance()->getShopInfo(id);
    if (!offer)
        return logProblem("the shop has no offer {}", id);
    // The first check that fails picks the tip, and nothing is sent.
    if (offer->PriceType == kShopPriceInCredit && !canAfford(Currency::Diamonds, offer->Price))
        return openTip(kTextTooFewDiamonds, kTipGoRecharge);
    if (sellsStamina(*offer) && CPlayer::Instance()->getManual() >= kStaminaCeiling)
        return openTip(kTextPlentyOfStamina, kTipGoDungeons);
    if (buysLeftOf(*offer) == 0)
        return openTip(kTextNoBuysLeft);

    // Remembered only if the request went out, since RefreshBuyTimes is given no id and relies on
    // this one.
    if (sendAndWait(MSG_REQUEST_SHOP_BUY{.entryId = id}))
        m_AskedFor = id;
}

void ItemShopPage::RefreshBuyTimes()
{
    CPlayer& player = *CPlayer::Instance();
    // The count is raised locally, then all labels are redrawn from it.
    player.setBuyTimes(m_AskedFor, uint8_t(player.getBuyTimes(m_AskedFor) + 1));
    showBuysLeft();
}
