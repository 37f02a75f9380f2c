/*
 * Keeps two circles of users, friends and applicants, in step with the server and the friends
 * screen. A user's id arrives first; the details are then asked for with a purpose, and the answer
 * is routed by that purpose to a circle or to the search. Details are stored while the friends
 * screen exists, and RequestAllFriendsBaseInfo asks for those still lacking. The player's own
 * removals and replies to applicants are applied at once, without waiting for the server.
 * Accepting sets a flag that the next answer with details clears.
 */
#include "FriendsManager.h"

#include "CommonTexts.h"
#include "FriendRules.h"
#include "OneLine.h"
#include "Player.h"
#include "PlayerHelpers.h"
#include "SendLink.h"
#include "Utf8.h"
#include "hub_events.h"
#include "social_events.h"
#include "task_events.h"

namespace {

constexpr uint16_t kTextNoSuchName = 40134;
constexpr uint16_t kTextRequestSent = 40142;
constexpr uint16_t kTextNewFriend = 40533;
constexpr uint16_t kTextFriendsAlready = 40564;
constexpr uint16_t kTextListFull = 40565;

bool isWorthShowing(const MSG_RESP_PLAYER_BASEINFO& info)
{
    // An answer counts as showable when the player exists and the first hero slot is filled.
    return info.result != kNoSuchPlayer && info.heroes[0].baseId != 0;
}

} // namespace

PlayerName nameField(std::string_view name)
{
    // Leaves one byte of the field free: a field of 32 bytes would take at most 31 of the name.
    return engine::Utf8::fitting(name, sizeof(PlayerName) - 1);
}

bool CFriendsManager::Circle::contains(int64_t user) const
{
    return std::find(users.begin(), users.end(), user) != users.end();
}

bool CFriendsManager::Circle::add(int64_t user)
{
    // False for a user already in the circle, which lets callers skip the follow-up work for a
    // repeated message.
    if (contains(user))
        return false;
    users.push_back(user);
    return true;
}

bool CFriendsManager::Circle::remove(int64_t user)
{
    // Nothing is awaited for a user who has left. The stored details are not touched here; the
    // callers delete them.
    awaited.erase(user);
    return std::erase(users, user) != 0;
}

void CFriendsManager::InitFriendsUserID(UserIds friends, UserIds applicants)
{
    for (int64_t user : friends)
        m_Friends.add(user);
    for (int64_t user : applicants)
        m_Applicants.add(user);
}

void CFriendsManager::RespFriendsUserID(uint8_t operation, int64_t user)
{
    if (operation == kFriendRemoved)
        removeFriend(user);
    else if (operation == kFriendAdded)
        addFriend(user);

    // The number of friends is the progress of an achievement.
    if (MainMenuEvents::get().getLayerState() == kMainLayerAchiAndRewardMain)
        AchiAndRewardMainEvents::get().refresh();
}

void CFriendsManager::addFriend(int64_t user)
{
    // A repeated message ends here, before a second request for the details.
    if (!m_Friends.add(user))
        return;
    // While an agreement is pending the player expects the new friend, so no announcement is
    // noted. Otherwise the user is remembered until the details bring a name to show.
    if (!m_Accepting)
        m_Unannounced.insert(user);
    RequestFriendsBaseInfo(user, "", kPurposeFriend);
}

void CFriendsManager::removeFriend(int64_t user)
{
    // RequestDelFriends has already removed the user, so a later word of it from the server ends
    // here.
    if (!m_Friends.remove(user))
        return;
    DelFriendsBaseInfo(user);
    FriendsEvents::get().delFriendsCell(user);
    FriendsEvents::get().SetFriendNum(static_cast<uint8_t>(GetFriendsUserIDNum()));

    // The ids are gathered first because DelGiftInfo erases from m_Gifts, which would break a loop
    // still running over it.
    std::vector<int32_t> theirGifts;
    for (const auto& [id, gift] : m_Gifts)
        if (gift.senderId == user)
            theirGifts.push_back(id);
    for (int32_t gift : theirGifts)
        DelGiftInfo(gift);
}

void CFriendsManager::RespFriendsWaitUserID(uint8_t operation, int64_t user)
{
    // The operation is tested before the circle is touched, so at most one of the two is true.
    // Both stay false when the message brings nothing new, and then no tip is refreshed.
    const bool removed = operation == kFriendRemoved && m_Applicants.remove(user);
    const bool added = operation == kFriendAdded && m_Applicants.add(user);
    if (added)
        RequestFriendsBaseInfo(user, "", kPurposeApplicant);
    if (removed) {
        DelFriendsWaitBaseInfo(user);
        FriendsEvents::get().delFriendsWaitCell(user);
    }
    if (added || removed) {
        MainMenuEvents::get().setFriendsTip();
        FriendsEvents::get().refreshFriendWaitTipInfo();
    }
}

void CFriendsManager::RequestFriendsBaseInfo(int64_t user, std::string_view name, uint8_t purpose)
{
    SendLink::get().SendMsg(MSG_REQUEST_PLAYER_BASEINFO{.purpose = purpose, .userId = user, .name = nameField(name)});
}

void CFriendsManager::RequestAllFriendsBaseInfo(bool behindOverlay)
{
    const auto askAboutUnknown = [&](Circle& circle, E_BaseInfo_Purpose purpose, E_Wait_Holder holder) {
        for (int64_t user : circle.users) {
            // Details already held are not asked for again, so a second call costs requests just
            // for the users still lacking them.
            if (circle.infos.contains(user))
                continue;
            RequestFriendsBaseInfo(user, "", purpose);
            // takeFriendInfo and takeApplicantInfo strike the user off again, and lift the overlay
            // when the set is empty.
            circle.awaited.insert(user);
            if (behindOverlay)
                ShellLink::get().registerWaitControl(holder);
        }
    };
    askAboutUnknown(m_Friends, kPurposeFriend, kWaitFriendsInfo);
    askAboutUnknown(m_Applicants, kPurposeApplicant, kWaitRequestersInfo);
}

void CFriendsManager::RespFriendsBaseInfo(const MSG_RESP_PLAYER_BASEINFO& info)
{
    // Whatever its purpose, an answer lifts this wait and clears the accepting flag, because the
    // exchange below is evaluated first. The failure text needs the flag, the applicant purpose
    // and the missing player together.
    ShellLink::get().unregisterWaitControl(kWaitAgreeFriend);
    // This is how a server says that the agreement has come to nothing.
    if (std::exchange(m_Accepting, false) && info.purpose == kPurposeApplicant && info.result == kNoSuchPlayer)
        openTip(kTextRequestFailed);

    if (info.purpose == kPurposeFriend)
        takeFriendInfo(info);
    else if (info.purpose == kPurposeApplicant)
        takeApplicantInfo(info);
    else if (info.purpose == kPurposeSearch)
        takeSearchResult(info);
}

void CFriendsManager::takeFriendInfo(const MSG_RESP_PLAYER_BASEINFO& info)
{
    // The user may have been removed while the answer was on its way, so membership is checked
    // again.
    if (isWorthShowing(info) && IsInFriendsUserID(info.userId)) {
        if (IsNewFriends(info.userId))
            floatTip(formatText(kTextNewFriend, asOneLine(info.name.view())));
        // Without the screen the details are not stored, so the next full request asks for them
        // again. With it, a first answer adds a cell and a later one refreshes the cell that is
        // there.
        if (FriendsEvents::exists()) {
            if (m_Friends.infos.insert_or_assign(info.userId, info).second)
                FriendsEvents::get().addFriendsCell(info);
            else
                FriendsEvents::get().refreshFriendsInfo(kPurposeFriend, info);
        }
    }

    // Every answer counts, or one friend who has left the game would hold the overlay up for good.
    m_Friends.awaited.erase(info.userId);
    // With two friends awaited, the first answer leaves one in the set and the second empties it.
    // An answer nobody awaited, as after addFriend, also gets here when the set is empty and
    // updates the number of friends.
    if (m_Friends.awaited.empty()) {
        FriendsEvents::get().SetFriendNum(static_cast<uint8_t>(GetFriendsUserIDNum()));
        ShellLink::get().unregisterWaitControl(kWaitFriendsInfo);
    }
}

void CFriendsManager::takeApplicantInfo(const MSG_RESP_PLAYER_BASEINFO& info)
{
    if (isWorthShowing(info) && IsInFriendsWaitUserID(info.userId) && FriendsEvents::exists()) {
        if (m_Applicants.infos.insert_or_assign(info.userId, info).second)
            FriendsEvents::get().addFriendsWaitCell(info);
        else
            FriendsEvents::get().refreshFriendsInfo(kPurposeApplicant, info);
    }

    // Outside the check above, so an answer that cannot be shown still counts towards lifting the
    // overlay.
    m_Applicants.awaited.erase(info.userId);
    if (m_Applicants.awaited.empty())
        ShellLink::get().unregisterWaitControl(kWaitRequestersInfo);
}

void CFriendsManager::takeSearchResult(const MSG_RESP_PLAYER_BASEINFO& info)
{
    if (info.result == kNoSuchPlayer) {
        openTip(kTextNoSuchName);
        FriendsEvents::get().initSearchInfo();
    } else if (isWorthShowing(info)) {
        // Kept for RequestFriendsApply, which compares it with the friends. A player who exists
        // but has no first hero leaves it, and the screen, unchanged.
        m_Found = info.userId;
        FriendsEvents::get().refreshFriendsInfo(kPurposeSearch, info);
    }
}

const MSG_RESP_PLAYER_BASEINFO* CFriendsManager::GetFriendsBaseInfo(int64_t user) const
{
    return findIn(m_Friends.infos, user);
}

void CFriendsManager::RequestFriendsApply(std::string_view name)
{
    // Applying to oneself is ignored without a message.
    if (name == CPlayer::Instance()->getName())
        return;
    if (IsInFriendsUserID(m_Found)) {
        FriendsEvents::get().setApplyBtnShow(false);
        openTip(kTextFriendsAlready);
        return;
    }
    SendLink::get().SendMsg(MSG_REQUEST_FRIEND_ADD{.name = nameField(name)});
    ShellLink::get().registerWaitControl();
}

void CFriendsManager::RespFriendsApply(uint8_t result)
{
    // The result is the index: 0 gives the text for a request sent and 3 the one for a full list.
    // From 4 on no text is shown, but the wait is still taken back.
    static constexpr std::array<uint16_t, 4> kTextByResult = {kTextRequestSent, kTextRequestFailed, kTextFriendsAlready,
                                                              kTextListFull};

    if (result == kRequestPassedOn && MainMenuEvents::get().getLayerState() == kMainLayerFriends)
        FriendsEvents::get().setApplyBtnShow(false);
    if (result < kTextByResult.size())
        openTip(kTextByResult[result]);
    ShellLink::get().unregisterWaitControl();
}

void CFriendsManager::RequestFriendsAgree(int64_t user)
{
    SendLink::get().SendMsg(MSG_REQUEST_FRIEND_AGREE{.userId = user});
    ShellLink::get().registerWaitControl(kWaitAgreeFriend);
    // Makes addFriend skip the announcement, and lets RespFriendsBaseInfo recognise an agreement
    // that failed.
    m_Accepting = true;
    // Takes the applicant off the list straight away; if the server reports the same removal
    // later, it finds nobody to remove.
    RespFriendsWaitUserID(kFriendRemoved, user);
}

void CFriendsManager::RequestFriendsReject(int64_t user)
{
    SendLink::get().SendMsg(MSG_REQUEST_FRIEND_REJECT{.userId = user});
    RespFriendsWaitUserID(kFriendRemoved, user);
}

void CFriendsManager::RequestDelFriends()
{
    SendLink::get().SendMsg(
        MSG_REQUEST_FRIEND_DEL{.userId = m_ToRemove, .dbServerId = CPlayer::Instance()->getDBSrvID()});
    // Runs the same path as a removal told by the server, so the cell, the details and the
    // friend's gifts go as well.
    RespFriendsUserID(kFriendRemoved, m_ToRemove);
}
