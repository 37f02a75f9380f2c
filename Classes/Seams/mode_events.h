#pragma once

// The seams of the tower, the world boss and the arena.

#include "Seam.h"

#include <cstdint>
#include <map>
#include <span>
#include <string>

struct MSG_RESP_PLAYER_BASEINFO;
struct T_NextWorldBossDB;
struct T_WorldBossDungeon_DB;
struct T_WorldBossRank_DB;

class ClimbTowerEvents : public Seam<ClimbTowerEvents> {
public:
    virtual void refresh() {}
    virtual void refreshPlayTime() {}
    /// Whether its next refresh shows what the last floor gave.
    virtual void setShowReward(bool) {}
    virtual bool isSweep() const { return false; }
    virtual void setSweep(bool) {}
    virtual void setSweepInfo(int32_t /*secondsLeft*/) {}
    /// Enters the current floor.
    virtual void sentDungeonMsg() {}
    /// The floor that the running sweep has reached.
    virtual uint8_t getSweepLevel() const { return 0; }
    virtual uint16_t getDungeonID() const { return 0; }
    virtual void sendResetMsg() {}
};

class TowerRankEvents : public Seam<TowerRankEvents> {
public:
    virtual void refreshRankPage(uint8_t /*pages*/, uint8_t /*page*/, uint8_t /*rows*/, uint16_t /*ownRank*/) {}
    /// Lowers the busy overlay once it has every row.
    virtual void refreshPlayerInfo(const MSG_RESP_PLAYER_BASEINFO&) {}
};

class WorldBossEvents : public Seam<WorldBossEvents> {
public:
    virtual void setHaveInfo(bool) {}
    /// Null while there is none.
    virtual const T_WorldBossDungeon_DB* getNowWorldBoss() const { return nullptr; }
    virtual void getWroldBossListData(std::span<const T_WorldBossDungeon_DB>, bool /*buildView*/) {}
    virtual void setNextBossInfo(const T_NextWorldBossDB&) {}
    virtual void setBossState(uint8_t) {}
    virtual void updateBossState(uint8_t) {}
    virtual void refreshHarm(uint32_t /*damage*/, uint32_t /*totalDamage*/) {}
    virtual void RefreshBossNums() {}
    virtual void RefreshBossTime() {}
};

class BossAwardRankEvents : public Seam<BossAwardRankEvents> {
public:
    virtual void refreshData(const T_WorldBossRank_DB&) {}
    virtual void refreshHarm(uint32_t /*damage*/, uint32_t /*totalDamage*/) {}
    virtual void refreshRanking(uint32_t /*rank*/, uint32_t /*totalRank*/) {}
};

/// One row of the damage leaderboard.
struct T_BossHramData {
    std::string name;
    int64_t userId = 0;
    uint32_t damage = 0;
};

class BossHarmRankEvents : public Seam<BossHarmRankEvents> {
public:
    virtual void setHarmRankData(uint32_t /*boss*/, uint8_t /*page*/, uint8_t /*lastPage*/) {}
    virtual std::map<uint8_t, T_BossHramData>* getBossHramRankMap() { return nullptr; }
    virtual void refreshBossHarmLeaderBoard() {}
};

class RankMainEvents : public Seam<RankMainEvents> {
public:
    virtual void setPlayerRankInfo(uint32_t /*rank*/, uint32_t /*page*/, uint32_t /*value*/) {}
    /// -1 before the first page.
    virtual int getCurPage() const { return -1; }
    virtual void setPlayerRankPage(int) {}
    virtual void refreshLeaderBoardInfo() {}
};
