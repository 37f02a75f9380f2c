#pragma once

// One fight, from entering its dungeon to leaving it.

#include "Message.h"
#include "WireRows.h"

constexpr size_t kWavesOnWire = 6;
constexpr size_t kWaveSlotsOnWire = 8;

/// The aid position of a fight without an aid hero.
constexpr uint8_t kNoAid = 255;

/// The kinds of unit that reports and drops name.
enum WireUnitKind : uint8_t { kWireHero = 2, kWireMonster = 3, kWireProp = 6 };

enum E_Currency : uint8_t { kCurrencyGold = 1, kCurrencyCredit, kCurrencyFriendShip, kCurrencyNone };

enum E_DropType : uint32_t { E_DropType_Gold = 1, E_DropType_Item = 3, E_DropType_Hero = 4 };

struct MSG_DUNGEON_MONSTER_DB {
    le<uint16_t> baseId; ///< 0 for an empty slot.
    le<uint32_t> hp;     ///< Counts for a world boss only.
    le<uint16_t> x;
    le<uint16_t> y;
    uint8_t level = 0;
    le<uint32_t> id;
};
static_assert(sizeof(MSG_DUNGEON_MONSTER_DB) == 15);

struct MSG_DUNGEON_PROP_DB {
    le<uint32_t> id;
    le<uint16_t> baseId; ///< 0 for an empty slot.
    le<uint16_t> x;
    le<uint16_t> y;
    uint8_t masterKind = 0;
    le<uint32_t> masterId;
};
static_assert(sizeof(MSG_DUNGEON_PROP_DB) == 15);

struct MSG_DUNGEON_ROUND_DB {
    uint8_t kind = 0;
    le<uint32_t> id;
    le<int32_t> hpChange; ///< Damage is negative.
};
static_assert(sizeof(MSG_DUNGEON_ROUND_DB) == 9);

/// Where an interrupted fight goes on.
struct T_Keep_Dungeon_Stage_DB {
    le<uint16_t> dungeonId; ///< 0 when nothing is kept.
    uint8_t batch = 0;
    le<uint16_t> round;
    uint8_t goldRevives = 0;
    uint8_t creditRevives = 0;
    le<uint32_t> randomParam;
    uint8_t attackerSlot = 0;
    uint8_t aidUses = 0;
    uint8_t finishCondition1 = 0;
    uint8_t finishCondition2 = 0;
};
static_assert(sizeof(T_Keep_Dungeon_Stage_DB) == 15);

struct T_Keep_Dungeon_Hero_DB {
    le<uint32_t> id;
    le<int32_t> hp;
    uint8_t skillRound = 0;
    le<float> x;
    le<float> y;
};
static_assert(sizeof(T_Keep_Dungeon_Hero_DB) == 17);

using KeptHeroes = std::array<T_Keep_Dungeon_Hero_DB, kTeamSize>;

/// What an interrupted fight had already won.
struct T_Drop {
    le<uint32_t> kind; ///< An `E_DropType`.
    le<uint16_t> id;
    le<uint32_t> count;
};
static_assert(sizeof(T_Drop) == 10);

struct MSG_REQUEST_ENTER_DUNGEON : BareRequest<10501> {
    le<uint16_t> dungeonId;
    uint8_t aidPosition = kNoAid;
    le<int64_t> aidUserId;
};
static_assert(sizeof(MSG_REQUEST_ENTER_DUNGEON) == 15);

struct MSG_RESP_ENTER_DUNGEON : Reply<10502> {
    le<uint16_t> dungeonId; ///< 0 refused.
    TeamRows heroes{};
    MSG_HERO_DB aidHero;
    le<uint32_t> randomParam;
};
static_assert(sizeof(MSG_RESP_ENTER_DUNGEON) == 125);

struct MSG_REQUEST_DUNGEON_INFO : Request<10505> {
    le<uint16_t> dungeonId;
};
static_assert(sizeof(MSG_REQUEST_DUNGEON_INFO) == 10);

struct MSG_RESP_DUNGEON_INFO : Reply<10506> {
    le<uint16_t> dungeonId; ///< 0 refused.
    std::array<std::array<MSG_DUNGEON_MONSTER_DB, kWaveSlotsOnWire>, kWavesOnWire> monsters{};
    std::array<std::array<MSG_DUNGEON_PROP_DB, kWaveSlotsOnWire>, kWavesOnWire> props{};
};
static_assert(sizeof(MSG_RESP_DUNGEON_INFO) == 1446);

struct MSG_REQUEST_ENTER_WORLD_DUNGEON : BareRequest<10528> {
    le<uint16_t> dungeonId;
    le<uint32_t> bossId;
    uint8_t aidPosition = kNoAid;
    le<int64_t> aidUserId;
};
static_assert(sizeof(MSG_REQUEST_ENTER_WORLD_DUNGEON) == 19);

/// Every fight is prepared from this record, not only one against a world boss.
struct MSG_RESP_ENTER_WORLD_DUNGEON : Reply<10529> {
    le<uint16_t> dungeonId;
    le<uint32_t> bossId;
    uint8_t state = 0; ///< 1 admitted, else the state of the boss.
    TeamRows heroes{};
    MSG_HERO_DB aidHero;
    le<uint32_t> randomParam;
};
static_assert(sizeof(MSG_RESP_ENTER_WORLD_DUNGEON) == 130);

struct MSG_REQUEST_WORLD_DUNGEON_INFO : Request<10530> {
    le<uint32_t> bossId;
};
static_assert(sizeof(MSG_REQUEST_WORLD_DUNGEON_INFO) == 12);

struct MSG_RESP_WORLD_DUNGEON_INFO : Reply<10531> {
    Unread<4> unread;
    le<uint32_t> currentHp;
    MSG_DUNGEON_MONSTER_DB boss; ///< Its `hp` is the maximum.
};
static_assert(sizeof(MSG_RESP_WORLD_DUNGEON_INFO) == 27);

/// A launch.
struct MSG_REQUEST_DUNGEON_HERO_ATTACK : Request<10507> {
    le<uint32_t> heroId;
    le<int16_t> angle; ///< In degrees.
    uint8_t withSkill = 0;
    uint8_t byAid = 0;
};
static_assert(sizeof(MSG_REQUEST_DUNGEON_HERO_ATTACK) == 16);

/// The changes of health that one unit has caused.
struct MSG_REQUEST_DUNGEON_ROUND_RET : Request<10508> {
    uint8_t reporterKind = 0;
    le<uint32_t> reporterId;
    uint8_t count = 0;
    std::array<MSG_DUNGEON_ROUND_DB, 20> changes{};
};
static_assert(sizeof(MSG_REQUEST_DUNGEON_ROUND_RET) == 194);

/// What a dead monster or a broken prop drops.
struct MSG_RESP_DUNGEON_OBJECT_DEAD : Reply<10509> {
    uint8_t kind = 0;
    le<uint32_t> id;
    uint8_t currency = kCurrencyNone;
    le<uint32_t> amount;
    le<uint16_t> itemId;
    le<uint16_t> itemCount;
    le<uint16_t> heroBaseId;
};
static_assert(sizeof(MSG_RESP_DUNGEON_OBJECT_DEAD) == 20);

struct MSG_REQUEST_RESURGENCE : Request<10329> {
    le<uint32_t> heroId;
    Unread<4> unread;
    uint8_t withGold = 0;      ///< Else with diamonds.
    uint8_t revivesBefore = 0; ///< Bought the same way in this fight.
};
static_assert(sizeof(MSG_REQUEST_RESURGENCE) == 18);

struct MSG_RESP_HERO_REVIVE : Reply<10330> {
    uint8_t result = 0; ///< Bit 0 grants it.
};
static_assert(sizeof(MSG_RESP_HERO_REVIVE) == 5);

struct MSG_REQUEST_RECORD_DUNGEON : Request<10512> {
    T_Keep_Dungeon_Stage_DB stage;
    KeptHeroes heroes{};
};
static_assert(sizeof(MSG_REQUEST_RECORD_DUNGEON) == 91);

struct MSG_RESP_PLAYER_DATA_KEEP_DUNGEON : Reply<10216> {
    using Row = T_Drop;
    Unread<4> unread;
    T_Keep_Dungeon_Stage_DB stage;
    uint8_t replacedPosition = 0;
    KeptHeroes heroes{};
    uint8_t count = 0;
};
static_assert(sizeof(MSG_RESP_PLAYER_DATA_KEEP_DUNGEON) == 93);

/// Resumes the interrupted fight.
struct MSG_REQUEST_KEEP_DUNGEON : Request<10510> {};

/// Gives the interrupted fight up.
struct MSG_REQUEST_DEL_REC_DUNGEON : Request<10511> {};

struct MSG_REQUEST_LEAVE_DUNGEON : BareRequest<10503> {
    le<uint16_t> dungeonId;
    int8_t score = 0; ///< 0 lost, else the stars.
};
static_assert(sizeof(MSG_REQUEST_LEAVE_DUNGEON) == 7);

struct MSG_RESP_LEAVE_DUNGEON : Reply<10504> {
    static constexpr uint8_t kLost = 0;
    static constexpr uint8_t kAbandoned = 255;
    le<uint16_t> dungeonId;
    uint8_t score = 0; ///< Any other is a win.
    le<uint32_t> exp;
    le<uint32_t> gold;
};
static_assert(sizeof(MSG_RESP_LEAVE_DUNGEON) == 15);
