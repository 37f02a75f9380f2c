#pragma once

#include <array>
#include <cstdint>
#include <vector>

enum E_Fighting_Type : uint8_t {
    kFightingNone,
    kFightingStory,
    kFightingEvent,
    kFightingElite,
    kFightingTower,
    kFightingWorldBoss,
};

/// What a star of a stage asks for; the stage gives the value that goes with it.
enum E_Star_Type : uint8_t {
    kStarWin,
    kStarFree, ///< always met, and without a text
    kStarOnlyAttribute,
    kStarWithoutAttribute,
    kStarOnlyAttackType,
    kStarOnlyRace,
    kStarMostStars, ///< no hero has more stars
    kStarMostRounds,
    kStarHpAtEnd, ///< in per cent
    kStarHpThroughout,
    kStarCombo,
    kStarNoUniqueSkill,
    kStarHeroesAlive,
};

/// Worlds of any other type are events.
enum E_World_Type : uint8_t { kWorldStory = 1, kWorldElite };

/// An island of the story, or another row of stages (world.tsv).
struct T_WorldInfo {
    uint16_t ID = 0;
    uint16_t NameID = 0;
    uint8_t Type = 0;                 ///< `E_World_Type`
    uint8_t IconType = 0;             ///< the picture of an event
    std::vector<uint16_t> DungeonIDs; ///< in the order of play
    uint16_t PosX = 0;                ///< its place on the story map
    uint16_t PosY = 0;
};

struct T_DungeonMonsterInfo {
    uint16_t MonsterID = 0; ///< 0 in an empty slot
    uint16_t X = 0;
    uint16_t Y = 0;
    uint8_t Lvl = 0;
};

struct T_DungeonPropInfo {
    uint16_t PropID = 0; ///< 0 in an empty slot
    uint16_t X = 0;
    uint16_t Y = 0;
};

/// A stage (dungeon.tsv).
struct T_DungeonInfo {
    /// Six waves of eight slots.
    template <class Slot>
    using Waves = std::array<std::array<Slot, 8>, 6>;

    uint16_t ID = 0;
    uint16_t NameID = 0;
    uint8_t WorldID = 0;
    uint16_t PreID = 0; ///< the story stage that opens an elite stage; the floor of a tower stage
    uint8_t Manual = 0; ///< the stamina that it costs
    Waves<T_DungeonMonsterInfo> Monsters = {};
    uint16_t Exp = 0;
    uint16_t Gold = 0;
    uint8_t DayTimes = 0;                 ///< free plays a day of an event
    std::array<uint8_t, 2> StarType = {}; ///< `E_Star_Type` of the second and the third star
    std::array<uint16_t, 2> StarValue = {};
    uint8_t MapStyle = 0;
    Waves<T_DungeonPropInfo> Props = {};
    uint16_t BuyPrice = 0; ///< diamonds for one more play
    uint8_t BuyTimes = 0;  ///< plays a day that can be bought
    uint8_t MusicType = 0;
    uint32_t NeedFighter = 0; ///< the advised fighting power
    uint16_t HeroID = 0;      ///< the portrait of an elite or tower stage
    uint16_t ResumeID = 0;    ///< the summary shown before the first fight; 0 for none
    E_Fighting_Type FightingType = kFightingNone;
    std::vector<uint16_t> PlotIDs; ///< may hold zeros, which mean nothing
    uint32_t SoulStone = 0;
    uint16_t SweepItemID = 0;
};

constexpr uint8_t kChestOfGold = 1;

/// The chests of a world (dungeon_reward.tsv). The three lists are equally long.
struct T_DungeonReward_Info {
    uint8_t WorldID = 0;
    std::vector<uint8_t> Stars;
    std::vector<uint8_t> Types; ///< `kChestOfGold`, else diamonds
    std::vector<uint16_t> Nums;
};
