/*
 * Sells gold for diamonds in a popup that opens once the server's offer is known. showInfo either
 * requests that offer or fills the labels and shows the popup; RefreshData stores the streak and
 * starts its clock, but leaves the drawing to _setInfo. The buy button checks the purchases left
 * and the diamonds before it sends a request, and a failed check closes the popup with a tip. The
 * price, the gold and the day's count are read from CPlayer at the time of use, so they must be up
 * to date there before _setInfo runs.
 */
#include "GetGold.h"

#include "AllRecords.h"
#include "CountdownClock.h"
#include "Fittings.h"
#include "Player.h"
#include "Toolkit.h"
#include "VipManager.h"

namespace {

constexpr uint16_t kTextTooFewDiamonds = 40087;
constexpr uint16_t kTextLeftToday = 40469;
constexpr uint16_t kTextNoneLeft = 40470;
constexpr uint16_t kTextBuy = 40667;
constexpr uint16_t kTextDecline = 40668;
constexpr uint16_t kTextPrompt = 40669;

int purchasesADay()
{
    // A player without a VIP record gets no purchases at all.
    const T_VipInfo* vip = CVipManager::Instance()->GetPlayerVipInfo(CPlayer::Instance());
    return vip ? vip->obtainMoneyTimes : 0;
}

int purchasesLeft()
{
    // The allowance may be below what was already used, so the difference stops at zero: 3 allowed
    // and 4 used gives 0, not -1.
    return std::max(purchasesADay() - CPlayer::Instance()->getObtainMoneyInfo().usedToday, 0);
}

} // namespace

bool CGetGold::init()
{
    const PopupFrame frame(this);
    addPopupTitlePicture(frame.picture({320, 515}, "new_ui/GetGoldBG.png"), "new_ui/WealthTitle.png");
    frame.picture({130, 595}, "new_ui/GodWealth.png").scale(0.85f);
    frame.text({400, 640}, 39, textOf(kTextPrompt)).fit(360);
    frame.picture({400, 590}, "new_ui/GoldPrompt_2.png");
    frame.picture({245, 590}, "new_ui/Icon_Diamonds.png");
    m_Price = frame.text({293, 590}, 41).fit(52);
    frame.picture({342, 590}, "new_ui/ArrowIcon.png").scale(0.6f);
    frame.picture({390, 590}, "new_ui/Icon_Golds.png");
    m_Gold = frame.text({418, 590}, 41).leftEnd().color(kGold).fit(155);
    m_Uses = frame.text({400, 542}, 35).fit(360);

    frame.picture({245, 485}, "new_ui/WealthTitle_2.png");
    frame.picture({380, 485}, "new_ui/GoldTime_BG.png");
    m_Clock = frame.add({380, 485}, CountdownClock::create(54));
    // When the clock ends the streak is over, and this redraw takes the hearts and the higher rate
    // away.
    m_Clock->setEndHandler([this] { _setInfo(); });
    // A full heart lies over an empty one at the same place, so hiding it shows the empty one.
    // Centres are 78 apart: 164, 242, 320 and so on.
    for (int step = 0; Node * &heart : m_Hearts) {
        const Vec2 place(164 + 78 * step++, 428);
        frame.picture(place, "new_ui/Heart_Empty.png");
        heart = frame.picture(place, "new_ui/heart.png").scale(0.95f);
    }
    frame.picture({320, 375}, "new_ui/GoldPrompt_1.png");

    frame.button({445, 312}, "new_ui/btn_6.png", textOf(kTextBuy), &CGetGold::OnSureBtnClick);
    frame.button({195, 312}, "new_ui/btn_5.png", textOf(kTextDecline), [this] { setShow(false); });
    return true;
}

void CGetGold::showInfo()
{
    // Without an offer this call only asks for one; the popup opens on a later call, after
    // RefreshData has set the flag.
    if (!m_HasInfo) {
        sendAndWait(MSG_REQUEST_OBTAIN_MONEY_INFO{});
        return;
    }
    _setInfo();
    setShow(true);
}

void CGetGold::RefreshData(uint8_t streak, int32_t streakSeconds)
{
    m_HasInfo = true;
    m_IsBuying = false;
    m_Streak = streak;
    m_Clock->start(streakSeconds);
}

void CGetGold::beginDay()
{
    // The old offer no longer counts. An open popup asks for the new one at once, a closed one
    // when it is next shown.
    m_HasInfo = false;
    m_IsBuying = false;
    if (isVisible())
        showInfo();
}

void CGetGold::_setInfo()
{
    const St_ObtainMoneyInfo offer = CPlayer::Instance()->getObtainMoneyInfo();
    // m_Streak keeps its last value after the clock has ended, so it counts only while the clock
    // runs.
    const uint8_t streak = m_Clock->isCounting() ? m_Streak : 0;
    m_Uses->setString(formatText(kTextLeftToday, purchasesLeft(), purchasesADay()));
    m_Price->setNumber(offer.price);
    m_Price->setColor(priceColor(canAfford(Currency::Diamonds, offer.price)));
    // The rate is held in tenths: 15 is shown as "x 1.5".
    m_Gold->setString(fmt::format("{} x {:.1f}", offer.gold, goldTenthsOf(streak) / 10.0));
    for (size_t step = 0; step < m_Hearts.size(); ++step)
        m_Hearts[step]->setVisible(step < streak);
}

void CGetGold::OnSureBtnClick()
{
    playClick();
    if (!m_Taps.passes())
        return;
    if (purchasesLeft() == 0)
        return refuse(kTextNoneLeft);
    if (!canAfford(Currency::Diamonds, CPlayer::Instance()->getObtainMoneyInfo().price))
        return refuse(kTextTooFewDiamonds);
    // Stays false if the request didn't go out. RefreshData and beginDay clear it.
    m_IsBuying = sendAndWait(MSG_REQUEST_OBTAIN_MONEY{});
}

void CGetGold::refuse(uint16_t textId)
{
    openTip(textId, kTipGoRecharge);
    setShow(false);
}
