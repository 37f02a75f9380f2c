/*
 * Fixes the byte layout of the messages by which heroes are loaded, arranged, drawn, sold and
 * grown. `encode` copies a record out as it lies in memory and `MessageView` copies it back, so
 * the order and width of the fields are the protocol itself, and each static_assert pins their
 * sum. A record with a `Row` type is followed by `count` rows; the other lists are fixed arrays
 * that travel whole, however few entries are used. Sending fills in the sequence number of a
 * `Request`, while a `BareRequest` has none.
 */
#pragma once

// Heroes: owning, drawing, growing and arranging them. A hero is named by its unique id.

#include "PlayerRecords.h"

/// A formation has ten junior ids: the main slots once more, then the fetter slots.
constexpr size_t kFetterSlotsOnWire = 6;

// A hero row takes 23 bytes, so `mostRows` gives (2048 - 6) / 23 = 88 heroes to a message. A
// longer list needs further pages, which is what `lastPage` is for.
struct MSG_RESP_PLAYER_DATA_HERO : Reply<10202> {
    using Row = MSG_HERO_DB;
    uint8_t count = 0;
    uint8_t lastPage = 0;
};
static_assert(sizeof(MSG_RESP_PLAYER_DATA_HERO) == 6);

// Also carries at most 88 rows, but without a `lastPage` nothing in it tells whether another
// message follows.
struct MSG_RESP_PLAYER_DATA_EXT_HERO : Reply<10211> {
    using Row = MSG_HERO_DB;
    uint8_t count = 0;
};
static_assert(sizeof(MSG_RESP_PLAYER_DATA_EXT_HERO) == 5);

/// The atlas; its rows are base ids.
struct MSG_RESP_PLAYER_DATA_HEROGRAPH : Reply<10205> {
    using Row = le<uint16_t>;
    Unread<1> unread;
    // 1021 rows of 2 bytes would fit, but one byte can't count them, so `mostRows` stops at 255.
    uint8_t count = 0;
};
static_assert(sizeof(MSG_RESP_PLAYER_DATA_HEROGRAPH) == 6);

struct MSG_RESP_ADD_HERO_GRAPH : Reply<10308> {
    le<uint16_t> baseId;
};
static_assert(sizeof(MSG_RESP_ADD_HERO_GRAPH) == 6);

/// A new or changed hero.
struct MSG_RESP_UPDATE_HERO : Reply<10317> {
    MSG_HERO_DB hero;
};
static_assert(sizeof(MSG_RESP_UPDATE_HERO) == 27);

struct MSG_REQUEST_FORMATION_HERO : BareRequest<10305> {
    uint8_t formation = 0;
    std::array<le<uint32_t>, kTeamSize> heroes{};
};
static_assert(sizeof(MSG_REQUEST_FORMATION_HERO) == 21);

struct MSG_RESP_FORMATION_HERO : Reply<10306> {
    uint8_t result = 0; ///< 1 accepted.
};
static_assert(sizeof(MSG_RESP_FORMATION_HERO) == 5);

struct MSG_RESP_CUR_HERO_FORMATION : Reply<10316> {
    // Formations number fewer than `kFormationsOnWire`, so 255 can't be mistaken for one of them.
    uint8_t formation = 0; ///< 255 refused.
};
static_assert(sizeof(MSG_RESP_CUR_HERO_FORMATION) == 5);

struct MSG_RESP_PLAYER_DATA_JUNIOR_FORMATION : Reply<10219> {
    std::array<std::array<le<uint32_t>, 10>, kFormationsOnWire> formations{};
};
static_assert(sizeof(MSG_RESP_PLAYER_DATA_JUNIOR_FORMATION) == 164);

struct MSG_REQUEST_EXTRA_JUNIOR_FORMATION : Request<10327> {
    uint8_t formation = 0;
    // Only the fetter slots travel here. Entry i belongs at index 4 + i of the ten junior ids,
    // behind the four main slots.
    std::array<le<uint32_t>, kFetterSlotsOnWire> heroes{};
};
static_assert(sizeof(MSG_REQUEST_EXTRA_JUNIOR_FORMATION) == 33);

struct MSG_RESP_FETTER_FORMATION : Reply<10328> {
    uint8_t result = 0; ///< 1 accepted.
};
static_assert(sizeof(MSG_RESP_FETTER_FORMATION) == 5);

/// An egg draw.
struct MSG_REQUEST_RANDOM : Request<10301> {
    // The numbers go over the wire, so their order must stay. A `price` left at 0 means
    // `kFriendShip`, not an unset price.
    enum Price : uint8_t { kFriendShip, kFree, kCredit };
    uint8_t price = 0;
    uint8_t count = 0;
};
static_assert(sizeof(MSG_REQUEST_RANDOM) == 10);

struct MSG_RESP_RANDOM : Reply<10302> {
    // Starts at 1, so the zeros in unused entries of `kinds` are neither a hero nor an item.
    enum Kind : uint8_t { kHero = 1, kItem };
    uint8_t count = 0; ///< 0 failed.
    le<uint32_t> freeRandomCD;
    Unread<1> unread;
    // The three arrays run in parallel: draw i is `kinds[i]`, `amounts[i]` and `ids[i]`, for i
    // below `count`.
    std::array<uint8_t, 10> kinds{};
    std::array<uint8_t, 10> amounts{};
    std::array<le<uint16_t>, 10> ids{};
};
static_assert(sizeof(MSG_RESP_RANDOM) == 50);

struct MSG_REQUEST_EVOLUTION_HERO : BareRequest<10303> {
    le<uint32_t> heroId;
};
static_assert(sizeof(MSG_REQUEST_EVOLUTION_HERO) == 8);

struct MSG_RESP_EVOLUTION_HERO : Reply<10304> {
    MSG_HERO_DB hero; ///< Its id is 0 after a failure.
};
static_assert(sizeof(MSG_RESP_EVOLUTION_HERO) == 27);

struct MSG_REQUEST_SELL_HERO : Request<10309> {
    uint8_t count = 0;
    // All 20 places are sent even for one hero, 89 bytes each time; `count` tells how many of them
    // matter.
    std::array<le<uint32_t>, 20> heroes{};
};
static_assert(sizeof(MSG_REQUEST_SELL_HERO) == 89);

struct MSG_RESP_SELL_HERO : Reply<10310> {
    using Row = le<uint32_t>;
    uint8_t count = 0; ///< 0 failed.
};
static_assert(sizeof(MSG_RESP_SELL_HERO) == 5);

/// A level-up that eats other heroes.
struct MSG_REQUEST_DEVOUR_HERO : BareRequest<10311> {
    le<uint32_t> heroId;
    uint8_t count = 0;
    std::array<le<uint32_t>, 6> materials{};
    // Stands behind the whole array, at offset 33, whether one material is named or six.
    uint8_t autoSelected = 0;
};
static_assert(sizeof(MSG_REQUEST_DEVOUR_HERO) == 34);

struct MSG_RESP_DEVOUR_HERO : Reply<10312> {
    using Row = le<uint32_t>;
    // As many rows as the request has materials. Without this limit `mostRows` would allow 255.
    static constexpr size_t kMostRows = 6;
    le<uint32_t> heroId; ///< 0 failed.
    uint8_t level = 0;
    uint8_t count = 0;
    le<uint32_t> exp;
};
static_assert(sizeof(MSG_RESP_DEVOUR_HERO) == 14);

struct MSG_REQUEST_UNLOCK_HEROGRID : BareRequest<10313> {
    uint8_t slots = 5;
};
static_assert(sizeof(MSG_REQUEST_UNLOCK_HEROGRID) == 5);

struct MSG_RESP_UNLOCK_HEROGRID : Reply<10314> {
    uint8_t slots = 0; ///< 0 failed.
};
static_assert(sizeof(MSG_RESP_UNLOCK_HEROGRID) == 5);

struct MSG_REQUEST_ADVANCE_HERO : Request<10318> {
    le<uint32_t> heroId;
    le<uint32_t> materialId;
};
static_assert(sizeof(MSG_REQUEST_ADVANCE_HERO) == 16);

struct MSG_RESP_ADVANCE_HERO : Reply<10319> {
    uint8_t result = 0; ///< 1 done.
    uint8_t stage = 0;
    uint8_t step = 0;
};
static_assert(sizeof(MSG_RESP_ADVANCE_HERO) == 7);

/// Refining.
struct MSG_REQUEST_SACRIFICE_HERO : Request<10320> {
    Unread<1> unread;
    uint8_t count = 0;
    std::array<le<uint32_t>, 5> heroes{};
};
static_assert(sizeof(MSG_REQUEST_SACRIFICE_HERO) == 30);

struct MSG_RESP_SACRIFICE_HERO : Reply<10321> {
    using Row = le<uint32_t>; ///< 0 for a hero that wasn't refined.
    // Matches the five places of the request. A hero that wasn't refined still takes a row, so
    // `count` is not the number of successes.
    static constexpr size_t kMostRows = 5;
    uint8_t count = 0;
};
static_assert(sizeof(MSG_RESP_SACRIFICE_HERO) == 5);

/// Training. Its result counts only when the player keeps it.
struct MSG_REQUEST_FOSTER_HERO : Request<10322> {
    uint8_t withCredit = 0;
    uint8_t times = 0;
    le<uint32_t> heroId;
};
static_assert(sizeof(MSG_REQUEST_FOSTER_HERO) == 14);

struct MSG_RESP_FOSTER_HERO : Reply<10323> {
    uint8_t result = 0; ///< 1 done.
    // The changes are signed, so training can also lower a value, by 128 at most.
    int8_t hpChange = 0;
    int8_t attackChange = 0;
    int8_t speedChange = 0;
};
static_assert(sizeof(MSG_RESP_FOSTER_HERO) == 8);

struct MSG_REQUEST_FOSTER_SURE : Request<10324> {
    le<uint32_t> heroId;
};
static_assert(sizeof(MSG_REQUEST_FOSTER_SURE) == 12);

struct MSG_RESP_FOSTER_SURE : Reply<10325> {
    uint8_t result = 0; ///< 1 done.
    le<uint16_t> hp;
    le<uint16_t> attack;
    le<uint16_t> speed;
};
static_assert(sizeof(MSG_RESP_FOSTER_SURE) == 11);

struct MSG_REQUEST_FOSTER_GIVEUP : Request<10326> {
    le<uint32_t> heroId;
};
static_assert(sizeof(MSG_REQUEST_FOSTER_GIVEUP) == 12);

struct MSG_REQUEST_FUSION : Request<10350> {
    le<uint16_t> fusionId;
    uint8_t count = 0;
};
static_assert(sizeof(MSG_REQUEST_FUSION) == 11);

struct MSG_RESP_FUSION : Reply<10351> {
    le<uint16_t> fusionId; ///< 0 failed.
};
static_assert(sizeof(MSG_RESP_FUSION) == 6);
