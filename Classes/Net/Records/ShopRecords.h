/*
 * Lays out what is bought and paid for: counters and contents of the shops, orders and their
 * purchase records, VIP rewards and the month card, and the reports about the device. A payment
 * runs from an order id, through the pieces of a purchase record, to `MSG_RESP_PAY`, which brings
 * the new credit and month card values. Texts have a fixed width and normally travel in full.
 * Where a reply may end early, `kShortest` lowers the length that `MessageView::is` asks for.
 */
#pragma once

// Shops, payments, VIP levels, and what the host reports about itself.

#include "Message.h"
#include "WireRows.h"

constexpr size_t kMysteryShopSlots = 8;

// Rows are read in place from the message bytes, which needs an alignment of 1. With a plain
// `uint16_t` the row would be padded to 4 bytes instead of 3.
struct ShopCounterRow {
    le<uint16_t> entryId;
    uint8_t boughtToday = 0;
};
static_assert(sizeof(ShopCounterRow) == 3);

struct MSG_RESP_PLAYER_DATA_PROPS_STORE : Reply<10217> {
    using Row = ShopCounterRow;
    uint8_t count = 0;
};
static_assert(sizeof(MSG_RESP_PLAYER_DATA_PROPS_STORE) == 5);

struct MSG_REQUEST_SHOP_BUY : Request<10950> {
    le<uint16_t> entryId;
};
static_assert(sizeof(MSG_REQUEST_SHOP_BUY) == 10);

struct MSG_RESP_SHOP_BUY : Reply<10951> {
    uint8_t result = 0; ///< 0 refused.
};
static_assert(sizeof(MSG_RESP_SHOP_BUY) == 5);

struct MSG_REQUEST_MYSTERYSHOP_INFO : Request<10450> {};

/// Is answered with the new contents.
struct MSG_REQUEST_MYSTERYSHOP_REFRESH : Request<10454> {};

struct MSG_RESP_MYSTER_SHOP_INFO : Reply<10451> {
    uint8_t refreshTimes = 0;
    le<int32_t> secondsToRefresh;
    le<int32_t> refreshPrice;
    // Always eight slots of 9 bytes, with no count, so an empty slot must be told by its contents.
    std::array<MSG_MYSTERYSHOP_DB, kMysteryShopSlots> slots{};
};
static_assert(sizeof(MSG_RESP_MYSTER_SHOP_INFO) == 85);

struct MSG_REQUEST_MYSTERYSHOP_BUY : Request<10452> {
    uint8_t slot = 0;
};
static_assert(sizeof(MSG_REQUEST_MYSTERYSHOP_BUY) == 9);

struct MSG_RESP_MYSTER_SHOP_BUY : Reply<10453> {
    uint8_t slot = 0;
    uint8_t purchasesLeft = 0;
};
static_assert(sizeof(MSG_RESP_MYSTER_SHOP_BUY) == 6);

struct MSG_REQUEST_MONTHCARD_RECV : Request<10952> {};

struct MSG_RESP_MONTH_CARD_RECV : Reply<10953> {
    le<uint32_t> credit;
    le<int64_t> monthCardRecv;
};
static_assert(sizeof(MSG_RESP_MONTH_CARD_RECV) == 16);

struct MSG_REQUEST_CASHSHOP_INFO : Request<10954> {};

/// Ends the login.
struct MSG_RESP_CASH_SHOP_INFO : Reply<10955> {
    using Row = MSG_CASH_SHOP_DB;
    uint8_t count = 0;
};
static_assert(sizeof(MSG_RESP_CASH_SHOP_INFO) == 5);

struct MSG_REQUEST_ORDER_ID : Request<12101> {
    uint8_t platformType = 0;
    uint8_t goodsId = 0;
};
static_assert(sizeof(MSG_REQUEST_ORDER_ID) == 10);

struct MSG_RESP_ORDER_ID : Reply<12102> {
    Unread<1> unread;
    FixedText<64> orderId;
};
static_assert(sizeof(MSG_RESP_ORDER_ID) == 69);

/// One piece of a purchase record.
struct MSG_REQUEST_HV_PAY_CHECK : Request<12250> {
    // The record goes out in several messages when its text is longer than `rest`: this one
    // already takes 1674 of the 2048 bytes that `encode` allows, and a second field of that size
    // would not fit.
    uint8_t lastPiece = 0;
    uint8_t paymentKind = 0;
    FixedText<64> orderId;
    FixedText<64> secondField;
    FixedText<512> thirdField;
    FixedText<1024> rest;
};
static_assert(sizeof(MSG_REQUEST_HV_PAY_CHECK) == 1674);

struct MSG_RESP_PAY : Reply<11000> {
    // Skipped, but it must keep its size, because it puts `credit` at offset 132.
    Unread<128> unread1;
    le<uint32_t> credit;
    le<uint32_t> bonusCredit;
    Unread<4> unread2;
    uint8_t monthCardType = 0;
    le<int64_t> monthCardEnd;
    le<int64_t> monthCardRecv;
};
static_assert(sizeof(MSG_RESP_PAY) == 161);

struct MSG_RESP_DEL_CLIENT_ORDER : Reply<12407> {
    // The header and one byte, enough for an empty id with its zero. An id of three letters may
    // come as 4 + 3 + 1 = 8 bytes, and `MessageView::as` fills the rest of the field with zeros.
    static constexpr size_t kShortest = 5;
    FixedText<64> orderId;
};
static_assert(sizeof(MSG_RESP_DEL_CLIENT_ORDER) == 68);

struct MSG_RESP_VIP_INFO : Reply<11101> {};

struct MSG_REQUEST_VIP_INFO_ALL : Request<11102> {};

struct MSG_RESP_VIP_INFO_ALL : Reply<11103> {
    using Row = T_VipInfo;
    uint8_t count = 0;
};
static_assert(sizeof(MSG_RESP_VIP_INFO_ALL) == 5);

struct MSG_REQUEST_VIP_REWARD_INFO : Request<12311> {};

struct MSG_RESP_VIP_REWARD_INFO : Reply<12312> {
    using Row = T_OnlineReward;
    // Keeps the message to 8 + 5 * 7 = 43 bytes. `rowsOf` ignores rows beyond the fifth, whatever
    // `count` says.
    static constexpr size_t kMostRows = 5;
    uint8_t result = 0; ///< 0 refused.
    uint8_t taken = 0;
    Unread<1> unread;
    uint8_t count = 0;
};
static_assert(sizeof(MSG_RESP_VIP_REWARD_INFO) == 8);

struct MSG_REQUEST_OBTAIN_VIP_REWARD : Request<12313> {};

struct MSG_RESP_OBTAIN_VIP_REWARD : Reply<12314> {
    uint8_t result = 0; ///< 0 refused.
};
static_assert(sizeof(MSG_RESP_OBTAIN_VIP_REWARD) == 5);

/// Asks for the key to the customer-service page.
struct MSG_REQUEST_CSA_TOKEN : Request<12405> {};

struct MSG_RESP_CSA_TOKEN : Reply<12406> {
    // Reaches just past `result`, so a refusal may leave out the token altogether.
    static constexpr size_t kShortest = 5;
    uint8_t result = 0; ///< 0 refused.
    FixedText<135> token;
};
static_assert(sizeof(MSG_RESP_CSA_TOKEN) == 140);

// Shared by the two log messages below, which differ only in their type. A change here alters
// both, and both go without a sequence number.
struct DeviceReport {
    le<uint32_t> number; ///< The host passes it with its event.
    FixedText<128> deviceModel;
    FixedText<128> osName;
    FixedText<128> osVersion;
    FixedText<64> mac;
    FixedText<128> uid;
    FixedText<64> channel;
    FixedText<32> version;
};
static_assert(sizeof(DeviceReport) == 676);

struct MSG_REQUEST_LOG_INSTALL : BareRequest<12001> {
    DeviceReport report;
};
static_assert(sizeof(MSG_REQUEST_LOG_INSTALL) == 680);

struct MSG_REQUEST_LOG_ACTIVE : BareRequest<12002> {
    DeviceReport report;
};
static_assert(sizeof(MSG_REQUEST_LOG_ACTIVE) == 680);
