#pragma once

// The two replies with which a server begins a fight, made from the tables.

#include <cstdint>
#include <span>

class CStaticDB;
class PveBattle;
struct MSG_RESP_DUNGEON_INFO;
struct MSG_RESP_ENTER_WORLD_DUNGEON;
struct T_DungeonInfo;

struct OfflineHero {
    uint16_t baseId = 0;
    uint8_t level = 1;
};

constexpr uint16_t kOfflineDungeonId = 10000;
constexpr OfflineHero kOfflineTeam[] = {{26}, {93}, {36}, {95}};

enum class ObjectIds {
    Offline, ///< slot + 6 x wave + 1: those of neighbouring waves overlap, and so do monsters' and props'
    Distinct ///< no two alike, as drops need it
};

/// The heroes get the ids 1 to 4. A fifth is the aid hero.
MSG_RESP_ENTER_WORLD_DUNGEON makeEnterRecord(uint16_t dungeonId, std::span<const OfflineHero> team,
                                             uint32_t randParam = 0);

/// A wave gets the first eight of: the stage's props, each followed by its own, then those of its monsters.
MSG_RESP_DUNGEON_INFO makeDungeonContent(const T_DungeonInfo& dungeon, ObjectIds ids, const CStaticDB& tables);

/// Sets the battle up with those two, ready for `Start`. False if the tables lack the stage, a monster or all heroes.
bool setUpOfflineFight(PveBattle& battle, uint16_t dungeonId, std::span<const OfflineHero> team,
                       uint32_t randParam = 0);
