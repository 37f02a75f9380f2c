/*
 * Lays out the messages that load the player at login and keep the values current afterwards.
 * `MSG_RESP_PLAYER_DATA_BASE` brings the base values in one fixed record, and
 * `MSG_RESP_PLAYER_DATA_HERO_BASE` then replaces them one at a time. Items and mail come as rows
 * behind their records, while the used item's rewards sit in fixed arrays. The `Unread` fields
 * hold the places of bytes that are not used here; dropping one would shift everything behind it.
 */
#pragma once

// The player: base values, name, tutorial, items, gold exchange and mail.

#include "Message.h"
#include "WireRows.h"

constexpr size_t kFormationsOnWire = 4;

struct MSG_RESP_PLAYER_DATA_BASE : Reply<10201> {
    le<int64_t> userId;
    uint8_t level = 0;
    uint8_t switchPay = 0;
    PlayerName name;
    le<int32_t> exp;
    le<int32_t> gold;
    le<int32_t> soul;
    le<int32_t> credit;
    le<int32_t> chargeCredit;
    Unread<8> unread1;
    le<int32_t> friendShip;
    le<int32_t> manual;
    // Counts from bit 0, unlike `loginRewardsTaken` below: guide 3 is the value 4 here, while day
    // 3 is the value 8 there.
    le<int32_t> guideProgress; ///< Bit n - 1 stands for guide n.
    Unread<4> unread2;
    uint8_t heroCashGrid = 0;
    le<int32_t> loginRewardsTaken; ///< Bit n stands for day n.
    le<int32_t> lastsLogin;
    le<int32_t> sumLogin;
    le<int32_t> manualRecoverTime;
    uint8_t currentFormation = 0;
    // Four formations of four ids, 64 bytes. All of them are sent, whichever one
    // `currentFormation` names.
    std::array<std::array<le<uint32_t>, kTeamSize>, kFormationsOnWire> formations{};
    le<uint32_t> freeRandomCD;
    Unread<4> unread3;
    uint8_t giftsReceived = 0;
    Unread<1> unread4;
    uint8_t elitePlayTimes = 0;
    uint8_t monthCardType = 0;
    le<int64_t> monthCardEnd;
    le<int64_t> monthCardRecv;
    uint8_t towerPlayTimes = 0;
    uint8_t towerResetTimes = 0;
    uint8_t towerCurrentLevel = 0;
    uint8_t towerHighestLevel = 0;
    le<int32_t> towerRushTime;
    uint8_t towerBuyPlayTimes = 0;
    Unread<1> unread5;
    le<int32_t> worldBossTimes;
    le<int32_t> worldBossRecoverTime;
    Unread<1> unread6;
    le<int32_t> godJade;
};
static_assert(sizeof(MSG_RESP_PLAYER_DATA_BASE) == 223);

/// One base value has changed.
struct MSG_RESP_PLAYER_DATA_HERO_BASE : Reply<10250> {
    enum Kind : uint8_t {
        kGold,
        kCredit,
        kManual,
        kExp,
        kLevel,
        kManualRecoverTime,
        kFriendShip,
        kSoul,
        kElitePlayTimes,
        kTowerPlayTimes,
        // The jump leaves 10 to 15 without a name, and the names after it count on from 16, so
        // `kGodJade` is 22. A name inserted in between would renumber those behind it.
        kTowerResetTimes = 16,
        kTowerCurrentLevel,
        kTowerBuyPlayTimes,
        kTowerHighestLevel,
        kWorldBossTimes,
        kWorldBossRecoverTime,
        kGodJade,
    };
    uint8_t kind = 0;
    // Four bytes wide for every kind, although some of these values, such as `level` and
    // `towerPlayTimes`, have only one byte in the base record.
    le<int32_t> value;
};
static_assert(sizeof(MSG_RESP_PLAYER_DATA_HERO_BASE) == 9);

struct MSG_REQUEST_PLAYER_NAME : Request<10251> {
    PlayerName name;
};
static_assert(sizeof(MSG_REQUEST_PLAYER_NAME) == 40);

struct MSG_RESP_PLAYER_NAME : Reply<10252> {
    // Success is 0 here, and `MessageView` also reads missing bytes as 0. Check with `is` first,
    // which demands all 5 bytes, or a cut-off reply looks like an accepted name.
    uint8_t result = 0; ///< 0 accepted.
};
static_assert(sizeof(MSG_RESP_PLAYER_NAME) == 5);

struct MSG_REQUEST_PLAYER_GUIDE : Request<10270> {
    le<uint32_t> progress; ///< The whole set of finished guides.
    Unread<4> unread;
};
static_assert(sizeof(MSG_REQUEST_PLAYER_GUIDE) == 16);

struct MSG_RESP_PLAYER_DATA_ITEM : Reply<10204> {
    using Row = MSG_ITEM_DB;
    uint8_t count = 0;
    Unread<1> unread;
};
static_assert(sizeof(MSG_RESP_PLAYER_DATA_ITEM) == 6);

struct MSG_RESP_UPDATE_ITEM : Reply<10701> {
    MSG_ITEM_DB item;
};
static_assert(sizeof(MSG_RESP_UPDATE_ITEM) == 8);

struct MSG_REQUEST_ITEM_USE : Request<12304> {
    le<uint16_t> itemId;
    uint8_t count = 1;
};
static_assert(sizeof(MSG_REQUEST_ITEM_USE) == 11);

struct MSG_RESP_ITEM_USE : Reply<12305> {
    le<uint16_t> itemId; ///< 0 refused.
    // Must not exceed 5, nor any entry of `groupSizes` 10, since those are the bounds of the
    // arrays below.
    uint8_t groupCount = 0;
    std::array<uint8_t, 5> groupSizes{};
    // Unused places are sent too, so each group starts 70 bytes after the one before. Entry 2 of
    // group 1 is at 12 + (10 + 2) * 7 = 96.
    std::array<std::array<T_OnlineReward, 10>, 5> groups{};
};
static_assert(sizeof(MSG_RESP_ITEM_USE) == 362);

struct MSG_REQUEST_OBTAIN_MONEY : Request<10750> {};

struct MSG_RESP_OBTAIN_MONEY : Reply<10751> {
    uint8_t usedToday = 0;
    uint8_t streak = 0;
    le<int32_t> goldReceived;
    le<int32_t> nextPrice;
    le<int32_t> nextGold;
    le<int32_t> streakSeconds;
};
static_assert(sizeof(MSG_RESP_OBTAIN_MONEY) == 22);

struct MSG_REQUEST_OBTAIN_MONEY_INFO : Request<10752> {};

// Not a prefix of `MSG_RESP_OBTAIN_MONEY`: `streakSeconds` is at offset 6 here and at 18 there,
// while `nextPrice` and `nextGold` are at 10 and 14 in both.
struct MSG_RESP_OBTAIN_MONEY_INFO : Reply<10753> {
    uint8_t usedToday = 0;
    uint8_t streak = 0;
    le<int32_t> streakSeconds;
    le<int32_t> nextPrice;
    le<int32_t> nextGold;
};
static_assert(sizeof(MSG_RESP_OBTAIN_MONEY_INFO) == 18);

struct MSG_REQUEST_MAIL_DATA : Request<10901> {};

/// One of the pages that together carry the whole mailbox.
struct MSG_RESP_MAIL_DATA : Reply<10902> {
    using Row = MSG_MAIL_DB;
    // Comes before `count`, the other way round than in `MSG_RESP_PLAYER_DATA_HERO`, so the two
    // page heads can't share code that goes by offset.
    uint8_t lastPage = 0;
    uint8_t count = 0;
};
static_assert(sizeof(MSG_RESP_MAIL_DATA) == 6);

struct MSG_REQUEST_MAIL_DEL : Request<10905> {
    le<int64_t> mailId;
};
static_assert(sizeof(MSG_REQUEST_MAIL_DEL) == 16);

struct MSG_REQUEST_MAIL_READ : Request<10907> {
    le<int64_t> mailId;
};
static_assert(sizeof(MSG_REQUEST_MAIL_READ) == 16);

struct MSG_REQUEST_MAIL_RECEIVE : Request<10909> {
    le<int64_t> mailId;
};
static_assert(sizeof(MSG_REQUEST_MAIL_RECEIVE) == 16);

struct MSG_REQUEST_MAIL_MAXINDEX : Request<10912> {};

struct MSG_RESP_MAIL_MAXINDEX : Reply<10913> {
    le<int64_t> index;
};
static_assert(sizeof(MSG_RESP_MAIL_MAXINDEX) == 12);
