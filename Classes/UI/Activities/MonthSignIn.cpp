/*
 * Lays out the month's rewards in rows of five and lets the player sign for the next one. The
 * month's record belongs to CPlayer; its signedDays holds one bit for each signed day, and the
 * number of set bits is the slot of the next reward. checkMonthSign opens the calendar if today
 * can still be signed, or else goes straight on to checkSign. A click on the glowing day sends the
 * request, and respMonSign books the day, hides the calendar and opens the reward.
 */
#include "MonthSignIn.h"

#include "Claims.h"
#include "CommonTexts.h"
#include "Fittings.h"
#include "Player.h"
#include "RewardTile.h"
#include "Toolkit.h"
#include "Utilities.h"
#include "hub_events.h"

#include <bit>

namespace {

constexpr int kDaysPerRow = 5;
constexpr Size kView{600, 532};
constexpr Size kRow{600, 166};

constexpr uint16_t kTextSignedTitle = 40723;
constexpr uint16_t kTextNotSignedToday = 40724;
constexpr uint16_t kTextSignedToday = 40725;

MSG_RESP_MONTHSIGNING_INFO& month()
{
    return *CPlayer::Instance()->getMonthSignIngInfo();
}

uint32_t todaysBit()
{
    // Day 1 is bit 0 and day 31 is bit 30.
    return 1u << (GetCurTime(kTimeDay) - 1);
}

int signedCount()
{
    // Rewards follow the number of signed days and not the date. With days 1, 2 and 5 signed the
    // count is 3, so slot 3, the fourth reward, comes next.
    return std::popcount(uint32_t{month().signedDays});
}

bool isTodaySigned()
{
    return (month().signedDays & todaysBit()) != 0;
}

bool canSign()
{
    // The first condition keeps the next slot inside the month's rewards.
    return signedCount() < month().days && !isTodaySigned();
}

} // namespace

bool CMonthSignIn::init()
{
    const auto frame = PopupFrame(this).picture({320, 480}, "new_03/ItemsBG.png");
    addPopupTitlePicture(frame, "new_ui/TextIcon_18.png");
    m_Calendar = frame.list({17.5f, 62}, kView, kRow);
    frame.picture({105, 36}, "new_ui/TextIcon_19.png");
    m_SignedDays = frame.text({185, 37}, 39).leftEnd();
    m_Status = frame.text({600, 37}, 37).rightEnd().fit(360);
    addCloseButton(frame, &CMonthSignIn::OnCloseBtnClicked);
    return true;
}

void CMonthSignIn::checkMonthSign()
{
    if (!canSign())
        return TeamDisplayEvents::get().checkSign();
    setShow(true);
    // Set only on this path, so a calendar opened in another way doesn't start the checks when it
    // closes.
    m_Greets = true;
}

void CMonthSignIn::onShow(unsigned)
{
    refresh();
}

void CMonthSignIn::onHide()
{
    m_Greets = false;
    m_Calendar->clear();
}

void CMonthSignIn::refresh()
{
    // A hidden calendar needs no update, since onShow builds it from the current record.
    if (!isVisible())
        return;
    m_SignedDays->setNumber(signedCount());
    m_Status->setString(textOf(isTodaySigned() ? kTextSignedToday : kTextNotSignedToday));
    createMonthSign();
}

void CMonthSignIn::createMonthSign()
{
    m_Calendar->clear();
    for (int first = 0; first < month().days; first += kDaysPerRow) {
        const Page row = Page(this).newCell(m_Calendar);
        row.panel(kRow.middle(), "new_ui/PlayerInfoLvBG.png", {600, 160});
        // The last row may be short: with 31 days it starts at slot 30 and holds one tile.
        for (int slot = first; slot < std::min<int>(first + kDaysPerRow, month().days); ++slot)
            addDay(row, slot);
    }

    // Later in the month the day that comes next would lie out of sight; it gets the second row of the view.
    const float rowsAbove = static_cast<float>(std::max(signedCount() / kDaysPerRow - 1, 0));
    // The list takes a fraction of the unseen height. With 7 rows, 1162 points high, 630 are
    // unseen; 12 signed days put 1 row above, so it scrolls to 166 / 630, about 0.26. With 29
    // signed days 4 rows would be 664 points, so the fraction is capped at 1.
    if (const float unseen = m_Calendar->containerSize().height - kView.height; unseen > 0)
        m_Calendar->scrollToFraction(std::min(rowsAbove * kRow.height / unseen, 1.f));
}

void CMonthSignIn::addDay(const Page& row, int slot)
{
    const Vec2 place{72 + 114 * static_cast<float>(slot % kDaysPerRow), 97};
    const Page day = row.group(place);
    const auto tile = day.add({}, RewardTile::create(RewardTile::kNamed));
    tile->setReward(kRewardMonthSignIn, {month().kinds[slot], month().amounts[slot], month().ids[slot]});

    // At most one tile gets the button, and none does once today is signed.
    if (slot == signedCount() && canSign()) {
        const auto glow =
            day.rowButton({}, "new_ui/FrameAnimat_1.png", &CMonthSignIn::OnRewardBgBtnClicked).scale(1.45f);
        glow.picture({}).run(forever(animate(numberedPictures("new_ui/FrameAnimat_", 1, 16), 0.1f)));
        glow.opacity(0); // its own picture only tells where it can be touched
    }
    if (slot < signedCount()) {
        tile->greyOut();
        day.picture({0, 6}, "new_03/Hook.png");
    } else if (const uint8_t vipLevel = month().vipLevels[slot]; vipLevel != 0) {
        day.picture({0, 42}, "new_ui/MonSignVipBg.png").scale(1, 0.7f);
        day.picture({-14, 42}, "new_ui/MonSignVipText.png");
        day.text({10, 42}, 37, std::to_string(vipLevel)).color(kGold).leftEnd();
    }
}

void CMonthSignIn::OnRewardBgBtnClicked()
{
    playClick();
    sendAndWait(MSG_REQUEST_MONTHSIGNING{});
}

void CMonthSignIn::respMonSign(const MSG_RESP_MONSIGNING& reply)
{
    if (reply.result != 0) {
        floatTip(kTextRefused);
        return leaveUnsigned();
    }
    // Booked here so that canSign turns false at once, without waiting for a new month record.
    month().signedDays = month().signedDays | todaysBit();
    setShow(false);
    // The reward's button goes on to the home screen's checks.
    const T_RewardInfos reward{reply.kind, reply.amount, reply.id};
    ShellLink::get().openRewards(kRewardMonthSignIn, textOf(kTextSignedTitle), textOf(kTextOk), {&reward, 1});
}

void CMonthSignIn::OnCloseBtnClicked()
{
    playClick();
    leaveUnsigned();
}

void CMonthSignIn::leaveUnsigned()
{
    // Read before hiding, because onHide clears the flag.
    const bool greets = m_Greets;
    setShow(false);
    if (greets)
        TeamDisplayEvents::get().checkSign();
}
