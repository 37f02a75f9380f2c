#pragma once

// The rows that messages of several topics embed, and that the game keeps as they came.

#include "WireFields.h"

constexpr size_t kTeamSize = 4;

using PlayerName = FixedText<32>;

struct MSG_HERO_DB {
    le<uint32_t> id; ///< Unique among the player's heroes; 0 marks an empty slot.
    uint8_t level = 0;
    le<uint16_t> baseId;  ///< The row in the hero table.
    le<uint16_t> advance; ///< Stage x 100 + step.
    le<uint16_t> fosterHp;
    le<uint16_t> fosterAttack;
    le<uint16_t> fosterSpeed;
    le<uint32_t> exp; ///< Gathered within the current level.
    Unread<4> unread;
};
static_assert(sizeof(MSG_HERO_DB) == 23);

using TeamRows = std::array<MSG_HERO_DB, kTeamSize>;

/// Another player who lends a hero for a fight.
struct MSG_AID_DB {
    le<int64_t> userId;
    PlayerName name;
    Unread<4> unread;
    le<uint16_t> baseId;
    uint8_t level = 0;
    le<uint16_t> advance;
    le<uint16_t> fosterHp;
    le<uint16_t> fosterAttack;
    le<uint16_t> fosterSpeed;
};
static_assert(sizeof(MSG_AID_DB) == 55);

struct MSG_MAIL_DB {
    enum State : uint8_t { kUnread, kRead, kTaken };
    le<int64_t> id;
    le<int64_t> sendTime;
    le<int64_t> senderId; ///< 0 for a mail from the game.
    PlayerName senderName;
    FixedText<64> title;
    FixedText<256> body;
    FixedText<64> attachments; ///< Entries "kind,count,id" with a hash sign between them.
    uint8_t state = kUnread;
};
static_assert(sizeof(MSG_MAIL_DB) == 441);

struct MSG_DAILYTASK_DB {
    le<uint16_t> id;
    uint8_t taken = 0;
    le<uint32_t> progress;
};
static_assert(sizeof(MSG_DAILYTASK_DB) == 7);

struct MSG_TASK_DB {
    le<uint16_t> id;
    le<uint32_t> progress;
};
static_assert(sizeof(MSG_TASK_DB) == 6);

/// A cleared dungeon.
struct MSG_DUNGEON_DB {
    le<uint16_t> id;
    Unread<1> unread;
    int8_t score = 0;
};
static_assert(sizeof(MSG_DUNGEON_DB) == 4);

struct MSG_ITEM_DB {
    le<uint16_t> id;
    le<uint16_t> count;
};
static_assert(sizeof(MSG_ITEM_DB) == 4);

/// One entry of a reward: of the online reward, a used item or a VIP level.
struct T_OnlineReward {
    enum Kind : uint8_t { kGold = 1, kCredit, kHero, kItem, kFriendShip, kManual, kSoul };
    uint8_t kind = 0;
    le<int32_t> count;
    le<uint16_t> id; ///< Of the hero or item.
};
static_assert(sizeof(T_OnlineReward) == 7);

struct T_FriendGift {
    le<int32_t> id; ///< Only its low byte is sent back.
    le<int32_t> time;
    Unread<4> unread;
    le<int64_t> senderId;
    le<int32_t> amount;
};
static_assert(sizeof(T_FriendGift) == 24);

/// One VIP level with its privileges. The `shown` fields only appear on its page.
struct T_VipInfo {
    le<int32_t> chargeCredit; ///< Bought diamonds that the level needs.
    uint8_t level = 0;
    uint8_t manualBonus = 0;
    uint8_t shopBuyTimes = 0;
    Unread<1> unread1;
    uint8_t taskRefreshTimes = 0;
    uint8_t finishTaskAtOnce = 0;
    uint8_t obtainMoneyTimes = 0;
    uint8_t shown1 = 0;
    uint8_t shown2 = 0;
    uint8_t extraDungeonTimes = 0;
    uint8_t mysteryRefreshTimes = 0;
    uint8_t creditFoster = 0;
    uint8_t shown3 = 0;
    uint8_t shown4 = 0;
    uint8_t shown5 = 0;
    Unread<2> unread2;
    uint8_t goldRevives = 0;
    uint8_t creditRevives = 0;
    Unread<1> unread3;
};
static_assert(sizeof(T_VipInfo) == 24);

struct MSG_CASH_SHOP_DB {
    le<uint16_t> id;
    uint8_t monthCard = 0;
    uint8_t hot = 0;
    FixedText<64> productId; ///< At the payment service.
    le<float> price;
    le<int32_t> credit;
    le<int32_t> bonusCredit;
    uint8_t extra = 0;
    Unread<2> unread;
};
static_assert(sizeof(MSG_CASH_SHOP_DB) == 83);

struct MSG_MYSTERYSHOP_DB {
    le<uint16_t> itemId;
    uint8_t count = 0;
    uint8_t currency = 0; ///< 1 gold, 2 diamonds, else god jade.
    le<uint32_t> price;
    uint8_t purchasesLeft = 0; ///< 255 never runs out.
};
static_assert(sizeof(MSG_MYSTERYSHOP_DB) == 9);
