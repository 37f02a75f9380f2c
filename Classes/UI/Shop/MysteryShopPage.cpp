/*
 * Shows the lots dealt by the server, trades them and has them dealt anew, either when the clock
 * ends or for diamonds. New goods arrive through setMysteryShopInfo, which replaces the shop,
 * rebuilds the cells and restarts the clock. m_Asking records what kind of request is under way:
 * it tells a refused paid refresh from a granted one, and keeps the player from acting on goods
 * that are about to change. A trade takes three steps: the click selects a slot and opens a
 * question, a yes sends the request, and callExchangeItems applies the new count.
 */
#include "MysteryShopPage.h"

#include "CommonTexts.h"
#include "CommonTip.h"
#include "CountdownClock.h"
#include "GoodsIcon.h"
#include "Player.h"
#include "Shell.h"
#include "ShopRules.h"
#include "StaticDB.h"
#include "Toolkit.h"
#include "growth_events.h"
#include "hero_events.h"

namespace {

constexpr uint16_t kTextLeft = 40319;
constexpr uint16_t kTextRefresh = 40321;
constexpr uint16_t kTextNoLimit = 40323;
constexpr uint16_t kTextMakeThisTrade = 40352;
constexpr uint16_t kTextNoRefreshLeft = 40451;

struct Purse {
    Currency currency;
    std::string picture;
    std::string name;
};

/// Empty for a currency that only the server knows.
std::optional<Purse> purseOf(const MSG_MYSTERYSHOP_DB& lot)
{
    // A lot whose currency isn't listed here is still shown and can be traded, but without a
    // picture or name for its currency and without a check of funds on this side.
    switch (lot.currency) {
    case kMysteryGold: return Purse{Currency::Gold, rewardPicture(Reward::Gold), rewardName(Reward::Gold)};
    case kMysteryCredit:
        return Purse{Currency::Diamonds, rewardPicture(Reward::Diamonds), rewardName(Reward::Diamonds)};
    case kMysteryJade: return Purse{Currency::Jade, "new_ui/godjade.png", textOf(kTextJade)};
    default: return {};
    }
}

int refreshesLeft()
{
    const int limit = CStaticDB::Instance()->getPlayerAttLimit(kAttLimitMysteryRefresh);
    // Never negative, even if the player has used more refreshes than the present limit allows.
    return std::max(limit - CPlayer::Instance()->getRefreshMysteryShopTimes(), 0);
}

} // namespace

bool MysteryShopPage::init()
{
    const HubFrame frame(this);
    frame.top.picture({320, 710}, "new_ui/MysteryShopSmallBg.png");
    frame.top.picture({78, 710}, "new_ui/HaveGoldJadeNums.png");
    frame.top.picture({225, 710}, "new_ui/MysterySubBg.png");
    frame.top.picture({140, 710}, "new_ui/godjade.png");
    m_Jade = frame.top.text({240, 710}, 57).fit(150);
    const auto refine = frame.top.button({538, 710}, "new_ui/btn_5.png", &MysteryShopPage::_onGotoRefingClicked);
    refine.scale(0.85f).picture({0, 2}, "new_ui/RefingIcon.png");

    m_List = frame.list(228, 448, 117);
    frame.bottom.picture({115, 203}, "new_ui/refreshtimeIcon.png").scale(0.9f);
    m_Clock = frame.bottom.add({205, 203}, CountdownClock::create(56));
    m_Clock->label()->setAnchorPoint({0, 0.5f});
    m_Clock->setEndHandler([this] { onClockEnded(); });
    frame.bottom.picture({115, 170}, "new_ui/RefreshtimesIcon.png").scale(0.9f);
    m_RefreshesLeft = frame.bottom.text({205, 170}, 56).leftEnd();

    const auto refresh = frame.bottom.button({503, 186}, "new_ui/btn_30.png", &MysteryShopPage::_OnRefreshClick);
    refresh.caption(textOf(kTextRefresh), 39, {-42, 2});
    refresh.picture({28, 2}, "new_ui/Icon_Diamonds.png").scale(0.8f);
    m_RefreshPrice = refresh.text({70, 2}, 57).fit(48);
    return true;
}

void MysteryShopPage::appear()
{
    refreshGodJade();
    showRefreshesLeft();
    m_List->slideRowsIn();
}

void MysteryShopPage::showRefreshesLeft()
{
    m_RefreshesLeft->setNumber(refreshesLeft());
}

void MysteryShopPage::refreshGodJade()
{
    m_Jade->setNumber(CPlayer::Instance()->getGodJade());
}

void MysteryShopPage::_createMysteryCell(uint8_t slot)
{
    const MSG_MYSTERYSHOP_DB& lot = m_Shop->slots[slot];
    // Sold-out lots stay in the list, greyed and with an unusable button.
    const bool soldOut = lot.purchasesLeft == 0;
    const Page cell = Page(this).cell(m_List, slot);
    // The cell is reused for the same slot, so its old contents must go before the new row is
    // added; otherwise the two would lie over each other.
    cell.node()->removeAllChildren();
    if (lot.itemId == 0) // a shop that has never been stocked
        return;
    const Page row = cell.group({305, 58});
    row.picture({}, "new_ui/MysteryShopViewBg.png").color(soldOut ? kGrey : kWhite);
    addGoodsOnRow(row, Reward::Item, lot.itemId, lot.count);

    row.picture({-94, -22}, "new_ui/ShopNum_BG.png");
    if (const auto purse = purseOf(lot))
        row.picture({-168, -22}, purse->picture).scale(0.85f);
    row.text({-80, -22}, 56, std::to_string(lot.price)).fit(130);

    // kNeverSoldOut is a marker in the count's own field, so it is replaced by a text instead of
    // being shown as a number.
    const bool endless = lot.purchasesLeft == kNeverSoldOut;
    const std::string left =
        endless ? textOf(kTextNoLimit) : fmt::format("{} {}", textOf(kTextLeft), lot.purchasesLeft);
    row.text({10, -22}, 35, left).leftEnd().color(soldOut ? kGrey : kWhite).fit(130);

    // The handler holds the slot, not the lot, so after a new deal a click acts on what then lies
    // in that slot.
    const auto trade = row.rowButton({218, 0}, "new_ui/btn_19.png", [this, slot] { _OnExchangeClick(slot); });
    trade.picture({0, 2}, soldOut ? "new_ui/AlreadyExtrange.png" : "new_ui/ExtrangeIcon.png");
    trade->setUsable(!soldOut);
}

// New goods

void MysteryShopPage::setMysteryShopInfo(const MSG_RESP_MYSTER_SHOP_INFO& shop)
{
    // Comes first, while the question still refers to the old goods. The comparison below also
    // needs the old shop, so m_Shop is replaced only after it. Reading m_Shop there is sound
    // because ForDiamonds is set only after isOpen has found goods.
    dropSelection();
    // A refusal is the old shop once more; new goods that are the same are at least counted.
    if (std::exchange(m_Asking, Asking::Nothing) == Asking::ForDiamonds && shop.refreshTimes == m_Shop->refreshTimes &&
        std::memcmp(&shop.slots, &m_Shop->slots, sizeof shop.slots) == 0)
        openTip(kTextFailed);

    m_Shop = shop;
    for (uint8_t slot = 0; slot < shop.slots.size(); ++slot)
        _createMysteryCell(slot);
    // The clock and the price come with the goods, so both are renewed at each deal.
    m_Clock->start(shop.secondsToRefresh);
    m_RefreshPrice->setNumber(shop.refreshPrice);
    appear();
}

void MysteryShopPage::askForGoods()
{
    // The state changes only if the request went out; otherwise the page would wait for an answer
    // that can't come.
    if (sendAndWait(MSG_REQUEST_MYSTERYSHOP_INFO{}))
        m_Asking = Asking::BehindOverlay;
}

void MysteryShopPage::askQuietly(const auto& request)
{
    // An open question about a lot is withdrawn before asking, since the answer may put something
    // else in its slot.
    dropSelection();
    if (SendLink::get().SendMsg(request))
        m_Asking = Asking::Quietly;
}

void MysteryShopPage::checkGoods()
{
    // The running countdown belongs to goods that may be outdated. The next setMysteryShopInfo
    // starts it again.
    m_Clock->stop();
    // A shop that has never been loaded has nothing to check; it is asked for when the player
    // opens its tab.
    if (hasGoods())
        askQuietly(MSG_REQUEST_MYSTERYSHOP_INFO{});
}

/// The same request costs diamonds when it isn't due. So it must not follow another that has just dealt new goods, nor
/// a login, which asks anyway.
void MysteryShopPage::onClockEnded()
{
    if (m_Asking == Asking::Nothing && !ShellLink::get().isOffline())
        askQuietly(MSG_REQUEST_MYSTERYSHOP_REFRESH{});
}

bool MysteryShopPage::isOpen()
{
    // With no quiet request under way, the page is open as soon as it has goods.
    if (!asksQuietly())
        return hasGoods();
    // The player has acted during a quiet request. No second one is sent: the one under way
    // becomes a visible wait, and the click itself is dropped.
    m_Asking = Asking::BehindOverlay;
    ShellLink::get().registerWaitControl();
    return false;
}

void MysteryShopPage::_OnRefreshClick()
{
    playClick();
    // The tap guard is asked first, so a tap that it rejects can't turn a quiet request into a
    // visible wait.
    if (!m_Taps.passes() || !isOpen())
        return;
    // Checked before the funds, so a player with no refreshes left gets that tip whatever the
    // price.
    if (refreshesLeft() == 0)
        return openTip(kTextNoRefreshLeft, kTipGoRecharge2);
    // ForDiamonds makes setMysteryShopInfo compare the answer with the present shop, which is how
    // a refusal is noticed.
    if (checkFunds(Currency::Diamonds, m_Shop->refreshPrice) && sendAndWait(MSG_REQUEST_MYSTERYSHOP_REFRESH{}))
        m_Asking = Asking::ForDiamonds;
}

// Trading

void MysteryShopPage::_OnExchangeClick(uint8_t slot)
{
    playClick();
    // Rows are built only from a stored shop, so m_Shop has a value whenever this button exists.
    const MSG_MYSTERYSHOP_DB& lot = m_Shop->slots[slot];
    const auto purse = purseOf(lot);
    if (!isOpen() || (purse && !checkFunds(purse->currency, lot.price)))
        return;
    // Kept until the question is answered; sendExchangeRequest takes the slot from here.
    m_Selected = slot;
    openTip(formatText(kTextMakeThisTrade, lot.count, goodsName(Reward::Item, lot.itemId), lot.price,
                       purse ? purse->name : ""),
            kTipShopExchange);
}

/// A yes must not buy what has taken the lot's place meanwhile.
void MysteryShopPage::dropSelection()
{
    // Clearing the slot alone would already stop the trade. The tip is closed too, but only if it
    // is showing this question and not another.
    m_Selected.reset();
    if (CCommonTip* tip = popups()->getCommonTip(); tip->asks(kTipShopExchange))
        tip->setShow(false);
}

void MysteryShopPage::sendExchangeRequest()
{
    // Taking the slot out empties m_Selected, so a second yes sends nothing, and neither does a
    // yes after dropSelection.
    if (const auto slot = std::exchange(m_Selected, {}))
        sendAndWait(MSG_REQUEST_MYSTERYSHOP_BUY{.slot = *slot});
}

void MysteryShopPage::callExchangeItems(uint8_t slot, uint8_t purchasesLeft)
{
    // The count of an endless lot doesn't change with a trade, so there is nothing to compare or
    // redraw.
    if (!hasGoods() || m_Shop->slots[slot].purchasesLeft == kNeverSoldOut)
        return;
    // A refusal is the old count once more.
    const bool traded = std::exchange(m_Shop->slots[slot].purchasesLeft, purchasesLeft) != purchasesLeft;
    // With 3 left before, an answer of 2 is a trade and an answer of 3 a refusal.
    traded ? floatTip(kTextBought) : openTip(kTextFailed);
    // Redrawn for its new count, which may also have made it sold out.
    _createMysteryCell(slot);
}

void MysteryShopPage::_onGotoRefingClicked()
{
    playClick();
    HeroListEvents::get().delSel();
    turnTo(kMainLayerHeroRefing);
    HeroRefingEvents::get().SetEnterState(HeroRefingEvents::kFromMysteryShop);
}
