/*
 * Lays out messages as packed structs whose bytes match the wire, so a record can be sent or read
 * without converting field by field. The base template fixes the message number and the header,
 * which the asserted sizes show to be 4 bytes for a Reply and 8 for a Request. Field order and
 * width are therefore the format, and each size assertion stops the build when an edit changes the
 * total. Replies that name a Row have a count and a fixed head, while their rows lie outside the
 * struct and its asserted size. Unread members hold the place of bytes that have no named use
 * here.
 */
#pragma once

// Around the fights: progress, aid, event dungeons, sweeps, the tower, the world boss and the leaderboards.

#include "BattleRecords.h"

struct MSG_RESP_PLAYER_DATA_DUNGEON : Reply<10206> {
    using Row = MSG_DUNGEON_DB;
    Unread<1> unread;
    uint8_t count = 0;
};
static_assert(sizeof(MSG_RESP_PLAYER_DATA_DUNGEON) == 6);

struct MSG_RESP_PLAYER_DATA_DUNGEON_STAR_REWARD : Reply<10220> {
    // Counts the used entries of two parallel arrays, so worlds[i] belongs with stars[i]. Both
    // hold 30, and a larger count must not be used as an index bound.
    uint8_t count = 0;
    std::array<uint8_t, 30> worlds{};
    std::array<le<uint16_t>, 30> stars{}; ///< Of the last chest taken in each world.
};
static_assert(sizeof(MSG_RESP_PLAYER_DATA_DUNGEON_STAR_REWARD) == 95);

struct MSG_REQUEST_DUNGEON_STAR_REWARD : Request<10526> {
    uint8_t worldId = 0;
};
static_assert(sizeof(MSG_REQUEST_DUNGEON_STAR_REWARD) == 9);

struct MSG_RESP_DUNGEON_STAR_REWARD : Reply<10527> {
    uint8_t worldId = 0; ///< 0 refused.
};
static_assert(sizeof(MSG_RESP_DUNGEON_STAR_REWARD) == 5);

struct MSG_RESP_PLAYER_DATA_AID : Reply<10215> {
    using Row = MSG_AID_DB;
    le<uint32_t> coolDown; ///< Seconds until the list may be refreshed.
    uint8_t count = 0;
};
static_assert(sizeof(MSG_RESP_PLAYER_DATA_AID) == 9);

struct MSG_REQUEST_AID_PLAYER : Request<10257> {
    uint8_t refresh = 0;
};
static_assert(sizeof(MSG_REQUEST_AID_PLAYER) == 9);

struct MSG_RESP_AID_PLAYER : Reply<10258> {
    using Row = MSG_AID_DB;
    uint8_t result = 0; ///< 1 done.
    uint8_t count = 0;
    // Comes after the count here but before it in MSG_RESP_PLAYER_DATA_AID, and is signed here
    // only. The two replies share a row type, yet neither can be read through the other's layout.
    le<int32_t> coolDown;
};
static_assert(sizeof(MSG_RESP_AID_PLAYER) == 10);

// Has no fields, so its number is the whole message.
struct MSG_RESP_AID_GAP_TIME : Reply<10259> {};

struct MSG_REQUEST_DUNGEON_ACTIVE : Request<10520> {};

/// The open event dungeons.
struct MSG_RESP_DUNGEON_ACTIVE : Reply<10521> {
    // One count serves all four arrays, and entry i of each describes the same dungeon. The arrays
    // are sent at full length whatever the count: 4 + 1 + 100 + 200 + 50 + 50 = 405 bytes.
    uint8_t count = 0;
    std::array<le<uint16_t>, 50> dungeonIds{};
    std::array<le<uint32_t>, 50> secondsLeft{};
    std::array<uint8_t, 50> playTimes{};
    std::array<uint8_t, 50> buyTimes{};
};
static_assert(sizeof(MSG_RESP_DUNGEON_ACTIVE) == 405);

struct MSG_REQUEST_DUNGEON_BUY : Request<10522> {
    le<uint16_t> dungeonId;
    uint8_t times = 1;
};
static_assert(sizeof(MSG_REQUEST_DUNGEON_BUY) == 11);

struct MSG_RESP_DUNGEON_BUY : Reply<10523> {
    uint8_t times = 0; ///< 0 refused.
};
static_assert(sizeof(MSG_RESP_DUNGEON_BUY) == 5);

/// Sweeps a stage.
struct MSG_REQUEST_RUSH_DUNGEON : Request<10524> {
    le<uint16_t> dungeonId;
};
static_assert(sizeof(MSG_REQUEST_RUSH_DUNGEON) == 10);

struct MSG_RESP_CLEAN_OUT : Reply<10525> {
    le<uint16_t> dungeonId; ///< 0 refused.
    // No count comes with these two lists, so all 60 places of each are always present and only
    // their values can tell which are used.
    std::array<le<uint16_t>, 60> heroBaseIds{};
    std::array<le<uint16_t>, 60> itemIds{};
    // Keeps gold at byte 366, after 4 + 2 + 120 + 120 + 120. Without it gold and exp would be read
    // 120 bytes too early.
    Unread<120> unread;
    le<uint32_t> gold;
    le<uint32_t> exp;
};
static_assert(sizeof(MSG_RESP_CLEAN_OUT) == 374);

// The tower

struct MSG_REQUEST_BUY_CLIMBTOWER_TIMES : Request<12201> {
    le<uint16_t> dungeonId;
    uint8_t times = 1;
};
static_assert(sizeof(MSG_REQUEST_BUY_CLIMBTOWER_TIMES) == 11);

struct MSG_RESP_BUY_CLIMB_TOWER_TIMES : Reply<12202> {
    uint8_t result = 0; ///< 0 refused.
};
static_assert(sizeof(MSG_RESP_BUY_CLIMB_TOWER_TIMES) == 5);

struct MSG_REQUEST_RESET_CLIMBTOWER : Request<12203> {};

struct MSG_RESP_CLIMB_TOWER : Reply<12204> {
    uint8_t result = 0; ///< 0 refused.
};
static_assert(sizeof(MSG_RESP_CLIMB_TOWER) == 5);

struct MSG_REQUEST_RUSH_CLIMBTOWER_DUNGEON : Request<12205> {};

struct MSG_RESP_RUSH_CLIMBTOWER_DUNGEON : Reply<12206> {
    Unread<1> unread;
    // The seconds start at byte 5, after the 4-byte header and one unread byte. Unlike the stop
    // and complete replies, this one names no result.
    le<int32_t> seconds;
};
static_assert(sizeof(MSG_RESP_RUSH_CLIMBTOWER_DUNGEON) == 9);

struct MSG_REQUEST_STOP_RUSH_TOWER_DUNGEON : Request<12209> {};

struct MSG_RESP_STOP_RUSH_TOWER_DUNGEON : Reply<12210> {
    uint8_t result = 0; ///< 0 refused.
};
static_assert(sizeof(MSG_RESP_STOP_RUSH_TOWER_DUNGEON) == 5);

struct MSG_REQUEST_COMPLETE_RUSH_TOWER_DUNGEON : Request<12211> {};

struct MSG_RESP_COMPLETE_RUSH_TOWER_DUNGEON : Reply<12212> {
    uint8_t result = 0; ///< 0 refused.
};
static_assert(sizeof(MSG_RESP_COMPLETE_RUSH_TOWER_DUNGEON) == 5);

struct MSG_REQUEST_TOWER_RANK : Request<12207> {
    le<int32_t> page;
};
static_assert(sizeof(MSG_REQUEST_TOWER_RANK) == 12);

struct MSG_RESP_TOWER_RANK : Reply<12208> {
    using Row = le<int64_t>;
    static constexpr size_t kMostRows = 10;
    uint8_t count = 0;
    le<uint16_t> ownRank; ///< 0 unranked.
    Unread<2> unread1;
    // The request carries the page in four bytes, but only one byte is read here and the three
    // after it are skipped. Pages above 255 can't be told apart, and the same holds for the number
    // of pages.
    uint8_t page = 0;
    Unread<3> unread2;
    uint8_t pages = 0;
    Unread<3> unread3;
};
static_assert(sizeof(MSG_RESP_TOWER_RANK) == 17);

// The world boss

struct T_NextWorldBossDB {
    Unread<2> unread;
    // Starts at byte 2, where a plain uint32_t would be padded to byte 4. The asserted size of 7
    // holds only because le has no alignment of its own.
    le<uint32_t> seconds;
    uint8_t weekday = 0;
};
static_assert(sizeof(T_NextWorldBossDB) == 7);

/// The player's standing.
struct T_WorldBossRank_DB {
    le<uint32_t> damage;
    le<uint32_t> rank;
    le<uint32_t> totalDamage;
    le<uint32_t> totalRank;
};
static_assert(sizeof(T_WorldBossRank_DB) == 16);

struct T_WorldBossPos_DB {
    Unread<4> unread1;
    le<uint16_t> monsterId;
    Unread<12> unread2;
};
static_assert(sizeof(T_WorldBossPos_DB) == 18);

struct T_WorldBossDungeon_DB {
    le<uint32_t> bossId;
    le<uint16_t> dungeonId;
    Unread<9> unread;
    T_WorldBossRank_DB standing;
    // Always eight places of 18 bytes, 144 of the 175 in each row. A change to T_WorldBossPos_DB
    // therefore moves every later row as well.
    std::array<T_WorldBossPos_DB, 8> positions{};
};
static_assert(sizeof(T_WorldBossDungeon_DB) == 175);

struct MSG_REQUEST_WORLDBOSS_INFO : Request<10650> {};

struct MSG_RESP_WORLDBOSS_INFO : Reply<10651> {
    using Row = T_WorldBossDungeon_DB;
    // The values run from 0 for kClosed to 2 for kOver. The state field is a plain byte that
    // starts at 0, so an unfilled record reads as closed, not as kUnknown.
    enum State : uint8_t { kClosed, kOpen, kOver, kUnknown = 255 };
    uint8_t state = 0;
    T_NextWorldBossDB next;
    uint8_t buildView = 0;
    // Counts rows of 175 bytes that the 14 bytes of this head leave out, so two rows add 350.
    uint8_t count = 0;
};
static_assert(sizeof(MSG_RESP_WORLDBOSS_INFO) == 14);

struct MSG_REQUEST_INCREASE_WORLDBOSS_TIMES : Request<12252> {};

struct MSG_RESP_BOSS_DARE_TIME : Reply<12253> {
    uint8_t result = 0; ///< 0 refused.
};
static_assert(sizeof(MSG_RESP_BOSS_DARE_TIME) == 5);

struct MSG_RESP_BOSS_RANK_DATA : Reply<12254> {
    Unread<4> unread;
    le<uint32_t> damage;
    le<uint32_t> totalDamage;
};
static_assert(sizeof(MSG_RESP_BOSS_RANK_DATA) == 16);

struct MSG_REQUEST_WORLDBOSS_MYRANK_INFO : Request<12256> {};

struct MSG_RESP_BOSS_RANKING_DATA : Reply<12257> {
    uint8_t valid = 0;
    le<uint32_t> rank;
    le<uint32_t> totalRank;
};
static_assert(sizeof(MSG_RESP_BOSS_RANKING_DATA) == 13);

struct MSG_RESP_DEATH_RANKING_DATA : Reply<12258> {
    uint8_t state = 0; ///< 1 the boss is killed, 2 the event is over.
};
static_assert(sizeof(MSG_RESP_DEATH_RANKING_DATA) == 5);

struct MSG_REQUEST_DAMAGE_RANK : Request<10652> {
    le<uint32_t> bossId;
    Unread<1> unread;
    le<uint32_t> page;
};
static_assert(sizeof(MSG_REQUEST_DAMAGE_RANK) == 17);

struct DamageRankRow {
    le<int64_t> userId;
    le<uint32_t> damage;
};
static_assert(sizeof(DamageRankRow) == 12);

struct MSG_RESP_REQUEST_DAMAGE_RANK : Reply<10653> {
    using Row = DamageRankRow;
    le<uint32_t> bossId;
    uint8_t count = 0;
    // One byte, although MSG_REQUEST_DAMAGE_RANK asks with four, so the reply can name no page
    // above 255.
    uint8_t page = 0;
    uint8_t lastPage = 0;
};
static_assert(sizeof(MSG_RESP_REQUEST_DAMAGE_RANK) == 11);

// The arena

struct MSG_REQUEST_BATTLE_RANK : Request<10150> {
    le<uint32_t> page;
};
static_assert(sizeof(MSG_REQUEST_BATTLE_RANK) == 12);

struct MSG_RESP_LEADER_BOARD : Reply<10151> {
    using Row = le<int64_t>;
    // The largest 32-bit value, which keeps it distinct from 0.
    static constexpr uint32_t kNoData = UINT32_MAX;
    uint8_t count = 0;
    le<uint32_t> ownRank;
    le<uint32_t> page;
    le<uint32_t> ownValue; ///< The number of the last page.
};
static_assert(sizeof(MSG_RESP_LEADER_BOARD) == 17);
