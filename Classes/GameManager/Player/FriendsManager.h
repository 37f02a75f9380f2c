#pragma once

#include "FriendRecords.h"
#include "Singleton.h"

#include <map>
#include <set>
#include <span>
#include <string_view>
#include <vector>

/// A name for a request, cut at the last whole character that fits.
PlayerName nameField(std::string_view name);

/// The player's friends, those who ask to become one, and the gifts of stamina that go between them.
class CFriendsManager : public Singleton<CFriendsManager> {
public:
    using UserIds = std::span<const le<int64_t>>;

    void InitFriendsUserID(UserIds friends, UserIds applicants);
    bool IsInFriendsUserID(int64_t user) const { return m_Friends.contains(user); }
    bool IsInFriendsWaitUserID(int64_t user) const { return m_Applicants.contains(user); }
    uint16_t GetFriendsUserIDNum() const { return static_cast<uint16_t>(m_Friends.users.size()); }
    uint16_t GetFriendsWaitUserIDNum() const { return static_cast<uint16_t>(m_Applicants.users.size()); }
    /// True once for a friend who accepted the player's request.
    bool IsNewFriends(int64_t user) { return m_Unannounced.erase(user) != 0; }
    /// A change of the friends, or of the applicants: operation 0 removes, 1 adds.
    void RespFriendsUserID(uint8_t operation, int64_t user);
    void RespFriendsWaitUserID(uint8_t operation, int64_t user);

    /// Asks for name, level and heroes of a player, by id or by name; `purpose` is an `E_BaseInfo_Purpose`.
    void RequestFriendsBaseInfo(int64_t user, std::string_view name, uint8_t purpose);
    /// Asks about every friend and applicant of whom nothing is known yet.
    void RequestAllFriendsBaseInfo(bool behindOverlay = true);
    void RespFriendsBaseInfo(const MSG_RESP_PLAYER_BASEINFO& info);
    /// Null for a friend whom the friends screen has not shown yet.
    const MSG_RESP_PLAYER_BASEINFO* GetFriendsBaseInfo(int64_t user) const;
    void DelFriendsBaseInfo(int64_t user) { m_Friends.infos.erase(user); }
    void DelFriendsWaitBaseInfo(int64_t user) { m_Applicants.infos.erase(user); }

    void RequestFriendsApply(std::string_view name);
    void RespFriendsApply(uint8_t result);
    void RequestFriendsAgree(int64_t user);
    void RequestFriendsReject(int64_t user);
    /// Names the friend whom `RequestDelFriends` removes once the player has confirmed it.
    void SetDelUserID(int64_t user) { m_ToRemove = user; }
    void RequestDelFriends();

    // Giving: once a day to each friend.
    /// The whole list, which replaces the last.
    void RespGivingUserID(UserIds givenToday);
    void AddGivingUserID(int64_t user) { m_GivenToday.insert(user); }
    bool IsGivingUserID(int64_t user) const { return m_GivenToday.contains(user); }
    bool RequestGiving(int64_t user);
    void RespGiving(bool sent, int64_t user);

    // Collecting.
    void RespGift(std::span<const T_FriendGift> gifts);
    const std::map<int32_t, T_FriendGift>& GetGiftInfos() const { return m_Gifts; }
    uint8_t GetGiftNum() const;
    uint8_t GetReceiveGiftNum() const { return m_CollectedToday; }
    void SetReceiveGiftNum(uint8_t collected) { m_CollectedToday = collected; }
    /// False if nothing was sent.
    bool RequestReceiveGift(int32_t gift);
    /// Collects the gifts one after the other, and gives one back to each sender.
    void RequestAllReceiveGift();
    void RespReceiveGift(bool collected, uint8_t gift);
    void DelGiftInfo(int gift);

private:
    /// The friends, or the applicants.
    struct Circle {
        bool contains(int64_t user) const;
        bool add(int64_t user);
        bool remove(int64_t user);

        std::vector<int64_t> users;
        /// What the friends screen shows; filled only while it exists.
        std::map<int64_t, MSG_RESP_PLAYER_BASEINFO> infos;
        /// Those whose answers the busy overlay waits for.
        std::set<int64_t> awaited;
    };

    void addFriend(int64_t user);
    void removeFriend(int64_t user);
    void takeFriendInfo(const MSG_RESP_PLAYER_BASEINFO& info);
    void takeApplicantInfo(const MSG_RESP_PLAYER_BASEINFO& info);
    void takeSearchResult(const MSG_RESP_PLAYER_BASEINFO& info);
    bool mayCollect();
    void showGiftCount() const;
    void showWhoMayBeGiven() const;

    Circle m_Friends;
    Circle m_Applicants;
    std::set<int64_t> m_Unannounced;
    int64_t m_Found = 0;
    int64_t m_ToRemove = 0;
    /// The player has just accepted somebody, who therefore needs no announcement.
    bool m_Accepting = false;

    std::set<int64_t> m_GivenToday;
    std::map<int32_t, T_FriendGift> m_Gifts;
    uint8_t m_CollectedToday = 0;

    /// The collecting of all gifts.
    struct Run {
        bool going = false;
        int collected = 0;
        std::set<int64_t> thanked; ///< their answers may still be on the way
    } m_Run;
};
