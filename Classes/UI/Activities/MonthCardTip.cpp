/*
 * Fills the pop-up anew at each showing from the player's card type and the store's goods. Cards
 * are addressed by their distance from the player's own: 0 steps is the renewal, 1 step the
 * upgrade. The same distance leads to the card, to its price and, on a click, to the goods that
 * are ordered. The nodes are made once in init, and onShow then only changes texts, position and
 * visibility.
 */
#include "MonthCardTip.h"

#include "Fittings.h"
#include "GameXML.h"
#include "Orders.h"
#include "Player.h"
#include "StoreManager.h"
#include "Toolkit.h"

namespace {

constexpr int kPriority = -26;
constexpr float kLeftOffer = 160;
constexpr float kOnlyOffer = 295;

constexpr uint16_t kTextTitle = 40597;
constexpr uint16_t kTextRenewCaption = 40598;
constexpr uint16_t kTextUpgradeCaption = 40599;
constexpr uint16_t kTextRenewalHeading = 40600;
constexpr uint16_t kTextUpgradeHeading = 40601;
constexpr uint16_t kTextDays = 40602;
constexpr uint16_t kTextUpgrade = 40603;
constexpr uint16_t kTextNoUpgrade = 40604;
constexpr uint16_t kTextBetterCards = 40632;

/// The card that is so many steps better than the player's. Null when there is none, or the player has no card.
const St_MonthCard* cardAbove(int steps)
{
    // The sum is taken as an int, so type 255 plus one step gives 256 and is turned away here
    // instead of wrapping round to 0 in the cast.
    const int own = CPlayer::Instance()->getMonthCardType();
    if (own == 0 || own + steps > UINT8_MAX)
        return nullptr;
    return CGameXML::Instance()->getMonthCardInfo(static_cast<uint8_t>(own + steps));
}

// The first goods whose MonthCard equals the card's type win. A null card matches nothing, so
// callers may pass the answer of cardAbove unchecked.
const T_GoodsInfo* goodsOf(const St_MonthCard* card)
{
    for (const T_GoodsInfo& goods : StoreManager::Instance()->GetGoodsInfo())
        if (card && goods.MonthCard == card->Type)
            return &goods;
    return nullptr;
}

std::string priceOf(const St_MonthCard* card)
{
    const T_GoodsInfo* goods = goodsOf(card);
    return goods ? fmt::format("{:.2f}", goods->CurPrice) : std::string();
}

// Looks the card up at the click, so the order follows the card that the player holds at that
// moment. Without matching goods, or with an ID of 0, only the click is heard.
void orderCard(int stepsAbove)
{
    playClick();
    if (const T_GoodsInfo* goods = goodsOf(cardAbove(stepsAbove)); goods && goods->ID != 0)
        orderGoods(goods->ID);
}

} // namespace

bool CMonthCardTip::init()
{
    const auto frame = PopupFrame(this, kPriority).picture({320, 500}, "new_ui/PromptFrame_BG.png");
    m_Frame = frame;
    addPopupTitle(frame, textOf(kTextTitle));
    frame.text({145, 256}, 39, textOf(kTextRenewalHeading)).color(kGold).rightEnd();
    m_Days = frame.text({160, 256}, 39).leftEnd().fit(395);
    frame.text({145, 220}, 39, textOf(kTextUpgradeHeading)).color(kGold).rightEnd();
    m_UpgradeText = frame.text({160, 220}, 39).leftEnd().fit(395);
    m_BetterCards = frame.text({295, 180}, 37).fit(520);

    // Icon and price are placed relative to the offer's group, so onShow can move or hide a whole
    // offer through its node alone.
    const auto addOffer = [&](float x, uint16_t caption, int stepsAbove) {
        const auto offer = frame.group({x, 115});
        offer.button({}, "new_ui/btn_High.png", textOf(caption), [stepsAbove] { orderCard(stepsAbove); });
        offer.picture({-36, -66}, "new_ui/MonneyIcon.png");
        return Offer{offer, offer.text({-18, -66}, 43).leftEnd()};
    };
    m_Renewal = addOffer(kLeftOffer, kTextRenewCaption, 0);
    m_Upgrade = addOffer(430, kTextUpgradeCaption, 1);
    setTouchEnabled(true);
    return true;
}

void CMonthCardTip::onShow(unsigned)
{
    const St_MonthCard* own = cardAbove(0);
    if (!own)
        return;
    const St_MonthCard* next = cardAbove(1);
    // Counts upwards until the first type without a card. With own type 1 and cards up to type 3,
    // steps 1 and 2 are found and step 3 is null, which gives 2.
    int betterCards = 0;
    while (cardAbove(betterCards + 1))
        ++betterCards;

    m_Days->setString(formatText(kTextDays, own->Days));
    // The first number is what the upgrade adds: with 30 credit now and 50 on the next card, the
    // text gets 20 and 30.
    m_UpgradeText->setString(next ? formatText(kTextUpgrade, next->Credit - own->Credit, own->Credit)
                                  : textOf(kTextNoUpgrade));
    m_BetterCards->setString(formatText(kTextBetterCards, betterCards, own->Type));
    m_Renewal.price->setString(priceOf(own));
    // Set in both cases, because an earlier showing may have left the renewal in the other place.
    m_Renewal.node->setPositionX(next ? kLeftOffer : kOnlyOffer);
    m_Upgrade.price->setString(priceOf(next));
    m_Upgrade.node->setVisible(next != nullptr);
}

bool CMonthCardTip::onTouchBegan(const Touch& touch)
{
    // The bounding box is in the coordinates of the frame's parent, so the touch is converted to
    // that space first. A touch inside the frame isn't claimed; one outside closes the pop-up.
    if (m_Frame->boundingBox().contains(m_Frame->parent()->toNodeSpace(touch.location)))
        return false;
    setShow(false);
    return true;
}
