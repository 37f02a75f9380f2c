#pragma once

#include "BattleRecords.h"
#include "Deadline.h"

#include <map>
#include <span>
#include <vector>

struct MSG_RESP_PLAYER_DATA_DUNGEON_STAR_REWARD;

/// What `getWouldScore` adds up.
enum E_World_Score_Kind : uint8_t { kWorldScoreStars, kWorldScoreStages };

/// Stars, helpers on offer, the interrupted fight and the day's counters. A part of `CPlayer`.
class PlayerDungeons {
public:
    using AidMap = std::map<int64_t, MSG_AID_DB>;

    void initAddDungeon(std::span<const MSG_DUNGEON_DB> cleared);
    /// Records a win; a better score of the past stays.
    void addDungeon(const MSG_DUNGEON_DB& cleared);
    /// The best stars; 0 for a dungeon that was never cleared.
    uint8_t getDungeonScore(uint16_t dungeon) const;
    /// Stars or stages of a world, as far as its stages are cleared without a gap.
    uint8_t getWouldScore(uint16_t world, uint8_t kind) const;

    void initDungeonStarReward(const MSG_RESP_PLAYER_DATA_DUNGEON_STAR_REWARD& reply);
    /// The stars that the last claimed chest of a world asked for; 0 while none is claimed.
    uint16_t getDungeonStarReward(uint8_t world) const;
    void setDungeonStarReward(uint8_t world, uint16_t stars) { m_ClaimedStars[world] = stars; }

    void initAidInfos(std::span<const MSG_AID_DB> helpers, uint32_t secondsToRefresh);
    void addAidInfos(const MSG_AID_DB& helper);
    void delAidInfos(int64_t userId) { m_Helpers.erase(userId); }
    void delAllAidInfos() { m_Helpers.clear(); }
    const AidMap& getAidInfos() const { return m_Helpers; }
    size_t getAidNum() const { return m_Helpers.size(); }
    /// The first of the strongest helpers; an empty record when there is none.
    MSG_AID_DB getBestAid() const;
    void setAidCoolDownTime(uint32_t secondsFromNow);
    /// The time (seconds since the epoch) from which a new list of helpers may be asked for.
    uint32_t getAidCoolDownTime() const { return m_HelpersRefreshTime; }

    /// Takes the fight that the server kept; one of dungeon 0 says that there is none.
    void SaveKeepDungeon(const MSG_RESP_PLAYER_DATA_KEEP_DUNGEON& reply, std::span<const T_Drop> drops);
    void clearKeepDungeonInfo();
    /// Never null; its dungeon is 0 when no fight is kept.
    const T_Keep_Dungeon_Stage_DB* getKeepDungeonStageInfo() const { return &m_Kept.stage; }
    /// Null for a slot outside 0 to 3.
    const T_Keep_Dungeon_Hero_DB* getDungeonHeroDB(int slot) const;
    uint8_t getLastReplacePos() const { return m_Kept.aidSlot; }
    const std::vector<T_Drop>& GetLastDrop() const { return m_Kept.drops; }

    /// The dungeons whose requests wait for their replies.
    uint16_t getTmpDungeonEnter() const { return m_Entering; }
    void setTmpDungeonEnter(uint16_t dungeon) { m_Entering = dungeon; }
    uint16_t getBuyDungeonID() const { return m_Buying; }
    void setBuyDungeonID(uint16_t dungeon) { m_Buying = dungeon; }

    uint8_t getEliteDungeonPlayTimes() const { return m_ElitePlays; }
    void setEliteDungeonPlayTimes(uint8_t plays) { m_ElitePlays = plays; }

    uint8_t getClimbTowerPlayTimes() const { return m_Tower.plays; }
    void setClimbTowerPlayTimes(uint8_t plays) { m_Tower.plays = plays; }
    uint16_t getClimbTowerBuyPlayTimes() const { return m_Tower.playsBought; }
    void setClimbTowerBuyPlayTimes(uint8_t plays) { m_Tower.playsBought = plays; }
    uint8_t getClimbTowerResetTimes() const { return m_Tower.resets; }
    void setClimbTowerResetTimes(uint8_t resets) { m_Tower.resets = resets; }
    uint8_t getClimbTowerCurrLevel() const { return m_Tower.floor; }
    void setClimbTowerCurrLevel(uint8_t floor) { m_Tower.floor = floor; }
    uint8_t getClimbTowerHighestLevel() const { return m_Tower.highestFloor; }
    void setClimbTowerHighestLevel(uint8_t floor) { m_Tower.highestFloor = floor; }
    int64_t getTowerRushTime() const { return m_Tower.sweepTime; }
    /// A sweep that runs (more than 0) also notes when it was heard of: `getCurTimeRush`.
    void setTowerRushTime(int64_t time);
    int64_t getCurTimeRush() const { return m_Tower.sweepHeardAt; }
    void setCurTimeRush(int64_t time) { m_Tower.sweepHeardAt = time; }

    int32_t getWorldBossTimes() const { return m_WorldBoss.tries; }
    void setWorldBossTimes(int32_t tries) { m_WorldBoss.tries = tries; }
    /// The seconds that are left until a try comes back.
    int32_t getWorldBossRecoverTime() const { return static_cast<int32_t>(m_WorldBoss.nextTry.secondsLeft()); }
    void setWorldBossRecoverTime(int32_t seconds) { m_WorldBoss.nextTry.setIn(seconds); }

protected:
    void forgetDungeons();

private:
    std::map<uint16_t, uint8_t> m_Scores;
    std::map<uint8_t, uint16_t> m_ClaimedStars;
    AidMap m_Helpers;
    uint32_t m_HelpersRefreshTime = 0;
    uint16_t m_Entering = 0;
    uint16_t m_Buying = 0;
    uint8_t m_ElitePlays = 0;

    struct {
        T_Keep_Dungeon_Stage_DB stage;
        uint8_t aidSlot = kNoAid;
        KeptHeroes heroes;
        std::vector<T_Drop> drops;
    } m_Kept;

    struct {
        uint8_t plays = 0;
        uint8_t playsBought = 0;
        uint8_t resets = 0;
        uint8_t floor = 0;
        uint8_t highestFloor = 0;
        int64_t sweepTime = 0;
        int64_t sweepHeardAt = 0;
    } m_Tower;

    struct {
        int32_t tries = 0;
        Deadline nextTry;
    } m_WorldBoss;
};
