#pragma once

// Other players: who they are, friendships and gifts.

#include "Message.h"
#include "WireRows.h"

/// Who asks about another player. The reply echoes it.
enum E_BaseInfo_Purpose : uint8_t {
    kPurposeFriend = 1,
    kPurposeLeaderBoard,
    kPurposeDamageRank,
    kPurposeTowerRank,
    kPurposeApplicant,
    kPurposeSearch,
};

struct MSG_REQUEST_PLAYER_BASEINFO : BareRequest<10253> {
    uint8_t purpose = 0;
    le<uint32_t> sequence;
    le<int64_t> userId;
    PlayerName name;
};
static_assert(sizeof(MSG_REQUEST_PLAYER_BASEINFO) == 49);

struct MSG_RESP_PLAYER_BASEINFO : Reply<10254> {
    le<int64_t> userId;
    uint8_t purpose = 0;
    uint8_t result = 0; ///< 0 found.
    uint8_t level = 0;
    Unread<1> unread;
    PlayerName name;
    uint8_t towerHighestLevel = 0;
    TeamRows heroes{};
};
static_assert(sizeof(MSG_RESP_PLAYER_BASEINFO) == 141);

/// The friends, and as its rows those who ask to become one.
struct MSG_RESP_PLAYER_DATA_FRIEND : Reply<10203> {
    using Row = le<int64_t>;
    uint8_t friendCount = 0;
    uint8_t count = 0;
    std::array<le<int64_t>, 100> friends{};
};
static_assert(sizeof(MSG_RESP_PLAYER_DATA_FRIEND) == 806);

enum FriendChange : uint8_t { kFriendRemoved, kFriendAdded };

/// The list of applicants has changed.
struct MSG_RESP_UPDATE_WAIT : Reply<10400> {
    uint8_t change = 0;
    le<int64_t> userId;
};
static_assert(sizeof(MSG_RESP_UPDATE_WAIT) == 13);

/// The list of friends has changed.
struct MSG_RESP_UPDATE : Reply<10401> {
    uint8_t change = 0;
    le<int64_t> userId;
};
static_assert(sizeof(MSG_RESP_UPDATE) == 13);

struct MSG_REQUEST_FRIEND_ADD : Request<10410> {
    Unread<8> unread;
    PlayerName name;
};
static_assert(sizeof(MSG_REQUEST_FRIEND_ADD) == 48);

struct MSG_RESP_FRIEND_ADD : Reply<10411> {
    uint8_t result = 0; ///< 0 passed on, 2 friends already, else refused.
};
static_assert(sizeof(MSG_RESP_FRIEND_ADD) == 5);

struct MSG_REQUEST_FRIEND_AGREE : Request<10412> {
    le<int64_t> userId;
};
static_assert(sizeof(MSG_REQUEST_FRIEND_AGREE) == 16);

struct MSG_REQUEST_FRIEND_REJECT : Request<10414> {
    le<int64_t> userId;
};
static_assert(sizeof(MSG_REQUEST_FRIEND_REJECT) == 16);

struct MSG_REQUEST_FRIEND_DEL : Request<10416> {
    le<int64_t> userId;
    uint8_t dbServerId = 0;
};
static_assert(sizeof(MSG_REQUEST_FRIEND_DEL) == 17);

/// The gifts that wait.
struct MSG_RESP_PLAYER_DATA_FRIEND_GIFT : Reply<10212> {
    using Row = T_FriendGift;
    uint8_t count = 0;
};
static_assert(sizeof(MSG_RESP_PLAYER_DATA_FRIEND_GIFT) == 5);

/// The friends who have had their gift today.
struct MSG_RESP_PLAYER_DATA_FRIEND_GIVING : Reply<10213> {
    using Row = le<int64_t>;
    uint8_t count = 0;
};
static_assert(sizeof(MSG_RESP_PLAYER_DATA_FRIEND_GIVING) == 5);

struct MSG_REQUEST_FRIEND_GIFT : Request<10418> {
    uint8_t dbServerId = 0;
    le<int64_t> userId;
};
static_assert(sizeof(MSG_REQUEST_FRIEND_GIFT) == 17);

struct MSG_RESP_FRIEND_GIFT : Reply<10419> {
    uint8_t result = 0; ///< 0 refused.
    le<int64_t> userId;
};
static_assert(sizeof(MSG_RESP_FRIEND_GIFT) == 13);

struct MSG_REQUEST_FRIEND_RECEIVE_GIFT : Request<10420> {
    uint8_t giftId = 0;
    uint8_t dbServerId = 0;
};
static_assert(sizeof(MSG_REQUEST_FRIEND_RECEIVE_GIFT) == 10);

struct MSG_RESP_FRIEND_RECEIVE_GIFT : Reply<10421> {
    uint8_t result = 0; ///< 0 refused.
    uint8_t giftId = 0;
};
static_assert(sizeof(MSG_RESP_FRIEND_RECEIVE_GIFT) == 6);
