#pragma once

// From no connection to a player on a game server. The three login requests travel unencrypted.

#include "Message.h"

constexpr int32_t kLoginAccepted = 200;

/// What the login server hands out and the game server wants back unchanged.
using LoginStamp = std::array<uint8_t, 8>;
using LoginToken = std::array<uint8_t, 32>;

struct MSG_REQUEST_MID_LOGIN_HV : BareRequest<8700> {
    uint8_t version = 1;
    FixedText<128> uid; ///< The user name up to its first at sign.
    FixedText<128> userName;
    FixedText<128> token;
    FixedText<64> channel;
    FixedText<64> appChannel;
    FixedText<64> device;
};
static_assert(sizeof(MSG_REQUEST_MID_LOGIN_HV) == 581);

struct MSG_RESP_MID_LOGIN_HV : Reply<8701> {
    using Row = FixedText<64>; ///< The second address of each server.
    static constexpr size_t kMostRows = 10;
    le<int32_t> code;
    Unread<4> unread1;
    FixedText<128> accountId; ///< In decimal.
    FixedText<128> userName;
    Unread<128> unread2;
    uint8_t count = 0;
    std::array<FixedText<32>, kMostRows> names{};
    std::array<FixedText<64>, kMostRows> addresses{}; ///< Where each server's configuration is.
};
static_assert(sizeof(MSG_RESP_MID_LOGIN_HV) == 1357);

struct MSG_RESP_LOGIN_HV : Reply<1006> {
    static constexpr size_t kShortest = 12;
    le<int32_t> code;
    le<int32_t> subCode;
    FixedText<128> number; ///< In decimal.
};
static_assert(sizeof(MSG_RESP_LOGIN_HV) == 140);

struct MSG_REQUEST_DEVICE_LOGIN : BareRequest<1003> {
    FixedText<64> deviceId;
    FixedText<128> uid; ///< Of a publisher account, else empty.
};
static_assert(sizeof(MSG_REQUEST_DEVICE_LOGIN) == 196);

struct MSG_RESP_DEVICE_LOGIN : Reply<1004> {
    le<int64_t> userId;
    LoginStamp stamp{};
    uint8_t result = 0; ///< 0 accepted.
    uint8_t dbServerId = 0;
    le<uint32_t> port;
    FixedText<16> address;
    LoginToken token{};
};
static_assert(sizeof(MSG_RESP_DEVICE_LOGIN) == 74);

struct MSG_REQUEST_ENTER_GAME : BareRequest<10100> {
    le<int64_t> userId;
    LoginStamp stamp{};
    uint8_t dbServerId = 0;
    LoginToken token{};
    FixedText<128> deviceModel;
    FixedText<128> osName;
    FixedText<128> osVersion;
    FixedText<64> mac;
    FixedText<128> udid;
    FixedText<128> advertiserId;
    FixedText<128> uid;
    FixedText<128> userName;
    FixedText<128> aid; ///< In decimal.
    FixedText<64> channel;
    FixedText<64> appChannel;
    FixedText<32> version;
    FixedText<128> accountId;
    FixedText<128> oldAccountId;
    FixedText<64> isp;
    FixedText<12> networkType;
    le<uint16_t> screenWidth;
    le<uint16_t> screenHeight;
};
static_assert(sizeof(MSG_REQUEST_ENTER_GAME) == 1637);

struct MSG_RESP_ENTER_GAME_ERROR : Reply<10101> {
    uint8_t code = 0;
};
static_assert(sizeof(MSG_RESP_ENTER_GAME_ERROR) == 5);

struct MSG_RESP_PLAYER_DATA_FLAG : Reply<10200> {
    uint8_t flag = 0; ///< 1 ends the player's data.
};
static_assert(sizeof(MSG_RESP_PLAYER_DATA_FLAG) == 5);

/// The heartbeat.
struct MSG_REQUEST_ACTIVE : Request<10010> {};
