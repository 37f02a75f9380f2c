#pragma once

// What the store holds; not for other rooms.

#include "StaticDB.h"

#include <algorithm>
#include <map>

/// Rows in the order of their keys. The key is the field `field`, cut to the width of `Key`.
template <class Row, auto field = &Row::ID, class Key = uint16_t>
class KeyedRows {
public:
    /// The first row with a key stays: a later one is dropped, and the answer is false.
    bool add(Row row)
    {
        const auto place = placeOf(keyOf(row));
        if (place != m_Rows.end() && keyOf(*place) == keyOf(row))
            return false;
        m_Rows.insert(place, std::move(row));
        return true;
    }

    const Row* find(Key key) const
    {
        const auto place = placeOf(key);
        return place != m_Rows.end() && keyOf(*place) == key ? &*place : nullptr;
    }
    Row* find(Key key) { return const_cast<Row*>(std::as_const(*this).find(key)); }

    /// The first row for which `matches` holds.
    const Row* findIf(auto matches) const
    {
        const auto place = std::find_if(m_Rows.begin(), m_Rows.end(), matches);
        return place != m_Rows.end() ? &*place : nullptr;
    }

    std::span<const Row> rows() const { return m_Rows; }
    uint16_t count() const { return static_cast<uint16_t>(m_Rows.size()); }

private:
    static Key keyOf(const Row& row) { return static_cast<Key>(row.*field); }

    auto placeOf(Key key) const
    {
        return std::partition_point(m_Rows.begin(), m_Rows.end(), [key](const Row& row) { return keyOf(row) < key; });
    }

    std::vector<Row> m_Rows;
};

// The tables that are more than keyed rows. Each takes its rows one by one, in the order of the file.

struct AdvanceLadder {
    void add(T_HeroAdvanceInfo step);

    std::map<int, std::vector<T_HeroAdvanceInfo>> stages;
};

struct HeroLevels {
    void add(T_HeroExpInfo level);

    KeyedRows<T_HeroExpInfo, &T_HeroExpInfo::Lvl> byLevel;
    std::map<int, uint8_t> lastLevelByStar;
};

struct Worlds {
    void add(T_WorldInfo world);

    KeyedRows<T_WorldInfo, &T_WorldInfo::ID, uint8_t> byId;
    std::vector<uint8_t> story;
};

struct Dungeons {
    void add(T_DungeonInfo stage);

    KeyedRows<T_DungeonInfo> byId;
    std::map<uint16_t, uint16_t> idByTowerFloor;
};

struct Tasks {
    void add(T_TaskInfo task);

    KeyedRows<T_TaskInfo> thread;
    KeyedRows<T_TaskInfo> daily;
    KeyedRows<T_TaskInfo> others;
    std::vector<uint16_t> threadIds;
};

struct Guides {
    void add(T_GuidePage page);

    KeyedRows<T_Guide> byId;
};

struct Plots {
    void add(T_PlotPageInfo page);

    KeyedRows<T_PlotInfo> byId;
};

template <class Row>
struct ListedRows {
    void add(Row row) { rows.push_back(std::move(row)); }

    std::vector<Row> rows;
};

struct StaticTables {
    KeyedRows<T_MapresumeInfo> texts;
    KeyedRows<T_HeroInfo> heroes;
    AdvanceLadder advance;
    HeroLevels heroLevels;
    KeyedRows<T_MonsterInfo> monsters;
    KeyedRows<T_SkillInfo> skills;
    KeyedRows<T_ItemInfo> items;
    KeyedRows<T_PlayerInfo, &T_PlayerInfo::Lvl> playerLevels;
    Worlds worlds;
    Dungeons dungeons;
    KeyedRows<T_AchievementInfo> achievements;
    Tasks tasks;
    KeyedRows<T_ShopInfo> shop;
    KeyedRows<T_DailyReward, &T_DailyReward::Day> dailyRewards;
    Guides guides;
    KeyedRows<T_WeakInfo> weakPlans;
    KeyedRows<T_FusionInfo> fusions;
    KeyedRows<T_Fetters_Info, &T_Fetters_Info::ID, uint8_t> fetters;
    KeyedRows<T_DungeonReward_Info, &T_DungeonReward_Info::WorldID> dungeonRewards;
    KeyedRows<T_PropInfo> props;
    KeyedRows<T_TowerRewardInfos> towerRewards;
    KeyedRows<T_TalentInfo> talents;
    Plots plots;
    ListedRows<T_AccumulativeHarmRank> bossSumRanks;
    ListedRows<T_HarmAwardRank> bossAddRanks;
    ListedRows<T_HarmAwardRank> bossMaxRanks;
    KeyedRows<T_RandLastNameInfos> lastNames;
    KeyedRows<T_RandNameInfos> names;
    KeyedRows<T_PlayerQuestionInfo> questions;
};
