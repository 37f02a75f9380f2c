/*
 * Shows the month card's remaining days, its reward and whether it can be claimed today. refresh()
 * works all three out from CPlayer, while the claim button only sends the request and leaves the
 * view as it is.
 */
#include "MonthCard.h"

#include "Days.h"
#include "GameXML.h"
#include "Player.h"
#include "RewardTile.h"
#include "ShopRecords.h"
#include "Toolkit.h"

namespace {

/// Who has no card is shown what this one would bring.
constexpr uint8_t kFirstCard = 1;

} // namespace

bool CMonthCard::init()
{
    const Page poster = addPoster();
    poster.picture({540, 662}, "new_ui/GodWiner.png").scale(0.8f);
    poster.picture({90, 665}, "new_ui/MonthGirl.png");
    poster.picture({312, 692}, "new_ui/TextIcon_15.png");
    poster.picture({312, 635}, "new_ui/TextIcon_26.png");

    const Page tray = addTray("new_ui/TextIcon_25.png");
    tray.picture({470, 344}, "new_ui/TextIcon_12.png");
    m_Days = tray.text({535, 345}, 39).color(kGold).leftEnd();
    m_Diamonds = tray.add({96, 266}, RewardTile::create(RewardTile::kNamed));
    return true;
}

void CMonthCard::refresh()
{
    const CPlayer& player = *CPlayer::Instance();
    // An end date in the past counts as 0 days, which below means no card.
    const int64_t daysLeft = std::max<int64_t>(daysUntil(player.getMonthCardEnd()), 0);
    m_Days->setNumber(daysLeft);
    // If no card is found for the type, the tile keeps what it showed.
    if (const St_MonthCard* card =
            CGameXML::Instance()->getMonthCardInfo(daysLeft > 0 ? player.getMonthCardType() : kFirstCard))
        m_Diamonds->setReward(kRewardVip, {T_OnlineReward::kCredit, card->Credit});

    // The day of the last claim is looked at only while a card is running.
    if (daysLeft == 0)
        showClaim(Claim::NotEntitled);
    else
        showClaim(isToday(player.getMonthCardRecv()) ? Claim::Taken : Claim::Open);
}

void CMonthCard::OnReceiveBtnClicked()
{
    playClick();
    sendAndWait(MSG_REQUEST_MONTHCARD_RECV{});
}
