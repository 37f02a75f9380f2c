// The gifts of stamina: the second topic of `CFriendsManager`.

#include "FriendRules.h"
#include "FriendsManager.h"
#include "Player.h"
#include "PlayerHelpers.h"
#include "SendLink.h"
#include "ShopRules.h"
#include "hub_events.h"
#include "social_events.h"

namespace {

constexpr uint16_t kTextCollected = 40136;
constexpr uint16_t kTextSent = 40220;
constexpr uint16_t kTextNoRoomForStamina = 40426;
constexpr uint16_t kTextDailyLimitTitle = 40427;
constexpr uint16_t kTextDailyLimit = 40509;
constexpr uint16_t kTextGiftIsGone = 40510;
constexpr uint16_t kTextNotSent = 40679;
constexpr uint16_t kTextRunDone = 40680;
constexpr uint16_t kTextRunEndsFull = 40681;
constexpr uint16_t kTextRunEndsAtLimit = 40682;

/// A request has one byte for the id. Cut to that, a larger one would name another gift.
bool canBeAskedFor(int32_t gift)
{
    // For example, 300 cut to one byte would ask for gift 44.
    return gift >= 0 && gift <= UINT8_MAX;
}

} // namespace

void CFriendsManager::RespGivingUserID(UserIds givenToday)
{
    // Replaces the whole set, so users from an earlier list do not linger.
    m_GivenToday = {givenToday.begin(), givenToday.end()};
    showWhoMayBeGiven();
}

void CFriendsManager::showWhoMayBeGiven() const
{
    FriendsEvents::get().refreshGivingBtns();
    FriendFunctionEvents::get().setManualBtnState();
}

bool CFriendsManager::RequestGiving(int64_t user)
{
    // Nothing is sent and no wait is raised for a user who has had today's gift.
    if (IsGivingUserID(user))
        return false;
    SendLink::get().SendMsg(MSG_REQUEST_FRIEND_GIFT{.dbServerId = CPlayer::Instance()->getDBSrvID(), .userId = user});
    ShellLink::get().registerWaitControl();
    return true;
}

void CFriendsManager::RespGiving(bool sent, int64_t user)
{
    if (sent) {
        AddGivingUserID(user);
        FriendsEvents::get().closeGivingBtn(user);
        FriendFunctionEvents::get().setManualBtnState();
        // During a run the return gifts go out without a tip each.
        if (!m_Run.going)
            floatTip(kTextSent);
    } else {
        showWhoMayBeGiven();
        floatTip(kTextNotSent);
    }
    // Taken back on both outcomes, to match the wait raised in RequestGiving.
    ShellLink::get().unregisterWaitControl();
}

void CFriendsManager::RespGift(std::span<const T_FriendGift> gifts)
{
    // Keyed by id, so a gift that is reported twice is still counted once.
    for (const T_FriendGift& gift : gifts)
        m_Gifts[gift.id] = gift;
    GivingEvents::get().checkGiftCell();
    showGiftCount();
}

void CFriendsManager::showGiftCount() const
{
    MainMenuEvents::get().setFriendsTip();
    GivingEvents::get().refreshResidualInfo();
    FriendsEvents::get().refreshFriendGivingTipInfo();
}

uint8_t CFriendsManager::GetGiftNum() const
{
    // Capped and not cut: 300 gifts give 255, where a plain cast would give 44.
    return static_cast<uint8_t>(std::min<size_t>(m_Gifts.size(), UINT8_MAX));
}

/// Tells the player why not.
bool CFriendsManager::mayCollect()
{
    // Stamina is checked before the daily limit, so a player who has reached both hears about
    // stamina.
    if (CPlayer::Instance()->getManual() >= kStaminaCeiling) {
        if (m_Run.going)
            floatTip(formatText(kTextRunEndsFull, m_Run.collected));
        else
            floatTip(kTextNoRoomForStamina, TipColor::Red);
        return false;
    }
    if (m_CollectedToday >= kGiftsPerDay) {
        if (m_Run.going)
            openTip(formatText(kTextRunEndsAtLimit, m_Run.collected));
        else
            openTip(kTextDailyLimit, kTipInfo, kTextDailyLimitTitle);
        return false;
    }
    return true;
}

bool CFriendsManager::RequestReceiveGift(int32_t gift)
{
    // Any refusal ends the run. It is reset after mayCollect, whose text still needs the number
    // collected.
    if (!canBeAskedFor(gift) || !mayCollect()) {
        m_Run = {};
        return false;
    }
    SendLink::get().SendMsg(MSG_REQUEST_FRIEND_RECEIVE_GIFT{.giftId = static_cast<uint8_t>(gift),
                                                            .dbServerId = CPlayer::Instance()->getDBSrvID()});
    ShellLink::get().registerWaitControl(kWaitReceiveGift);
    return true;
}

void CFriendsManager::RequestAllReceiveGift()
{
    // Gifts that a request cannot name are passed over, or the run would stop at the first of
    // them.
    const auto next =
        std::find_if(m_Gifts.begin(), m_Gifts.end(), [](const auto& entry) { return canBeAskedFor(entry.first); });
    if (next == m_Gifts.end()) {
        // The total is told when a run has used up its gifts; a first press with nothing to
        // collect stays silent.
        if (m_Run.going)
            floatTip(formatText(kTextRunDone, m_Run.collected));
        m_Run = {};
        return;
    }

    // Set before the request, so that mayCollect picks the texts of a run.
    m_Run.going = true;
    const int64_t sender = next->second.senderId;
    // Each sender gets one return gift per run: with two gifts from the same friend, the second
    // insert fails and nothing more is sent. A refused request stops before the insert, since it
    // has just reset the run.
    if (RequestReceiveGift(next->first) && m_Run.thanked.insert(sender).second)
        RequestGiving(sender);
}

void CFriendsManager::RespReceiveGift(bool collected, uint8_t gift)
{
    // First, because the next gift of a run raises it again.
    ShellLink::get().unregisterWaitControl(kWaitReceiveGift);
    if (!collected) {
        floatTip(kTextGiftIsGone, TipColor::Red);
        m_Run = {};
        return;
    }

    floatTip(kTextCollected);
    ++m_CollectedToday;
    // Must come before the run goes on, or the search would find this same gift again.
    DelGiftInfo(gift);
    if (m_Run.going) {
        // Counted before the next request, because that call may end the run and tell the total.
        ++m_Run.collected;
        RequestAllReceiveGift();
    }
}

void CFriendsManager::DelGiftInfo(int gift)
{
    // An unknown id changes nothing, so the screens are left alone.
    if (m_Gifts.erase(gift) == 0)
        return;
    GivingEvents::get().delGiftCell(gift);
    showGiftCount();
}
