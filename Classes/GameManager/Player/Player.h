#pragma once

#include "PlayerAchievements.h"
#include "PlayerDungeons.h"
#include "PlayerFormations.h"
#include "PlayerGoods.h"
#include "PlayerHeroes.h"
#include "PlayerNews.h"
#include "PlayerProfile.h"
#include "PlayerSettings.h"
#include "PlayerTasks.h"
#include "Singleton.h"

#include <memory>

class PlayerAnswers;
struct MSG_RESP_PLAYER_DATA_BASE;
struct T_AchievementInfo;
struct T_Fetter_DB;

/// All that the server tells about the player who is logged in: replies write it, screens read it.
///
/// Each topic is a base class with a header of its own. Here stands only what needs more than one of them.
class CPlayer : public Singleton<CPlayer>,
                public PlayerProfile,
                public PlayerSettings,
                public PlayerHeroes,
                public PlayerFormations,
                public PlayerDungeons,
                public PlayerTasks,
                public PlayerAchievements,
                public PlayerGoods,
                public PlayerNews {
public:
    CPlayer();
    ~CPlayer();

    /// Empties what a login fills, friends, VIP table and cash shop too, so that nothing of the last one lingers.
    void forgetLoginData();
    void setGDPlayerDataBase(const MSG_RESP_PLAYER_DATA_BASE& reply);

    /// How many heroes the player may own.
    int getHeroGrids() const;

    /// A locked hero isn't given away. The device keeps the locks of each account, from one login to the next; no two
    /// heroes of an account ever have the same id.
    bool isHeroLock(uint32_t hero) const;
    void setHeroLock(uint32_t hero, bool locked);

    int32_t progressTowards(const T_AchievementInfo& achievement) const;
    /// Counts the achievements that are ready to be claimed, and tells the screens.
    void achieveTipInfo();
    uint16_t getAchieveTipNum() const { return m_AchievementsReady; }

    /// Whether a hero of this family stands in one of the ten places of the formation.
    bool IsFormationHeroByFetterID(uint8_t formation, uint8_t fetterId) const;
    /// What bonds add to a hero; nothing unless it stands in a main slot of this formation.
    T_Fetter_DB getFetterUpgradeValue(uint32_t hero, uint8_t formation) const;

    // A hero's stats with the bonds of a formation, at its own level or at another. 0 for a hero that the player
    // doesn't own, but `getHeroHpByLv` answers 1.
    uint32_t getHeroHp(uint32_t hero, uint8_t formation = kCurFormation) const;
    uint32_t getHeroAttack(uint32_t hero, uint8_t formation = kCurFormation) const;
    float getHeroSpeed(uint32_t hero, uint8_t formation = kCurFormation) const;
    int32_t getHeroFreSklAtk(uint32_t hero, uint8_t formation = kCurFormation) const;
    uint32_t getHeroFighter(uint32_t hero, uint8_t formation = kCurFormation) const;
    uint32_t getHeroHpByLv(uint32_t hero, uint8_t level, uint8_t formation = kCurFormation) const;
    uint32_t getHeroAttackByLv(uint32_t hero, uint8_t level, uint8_t formation = kCurFormation) const;
    float getHeroSpeedByLv(uint32_t hero, uint8_t level, uint8_t formation = kCurFormation) const;
    int32_t getHeroFreSklAtkByLv(uint32_t hero, uint8_t level, uint8_t formation = kCurFormation) const;
    uint32_t getHeroFighterByLv(uint32_t hero, uint8_t level, uint8_t formation = kCurFormation) const;

private:
    uint8_t levelOf(uint32_t hero) const;

    std::unique_ptr<PlayerAnswers> m_Answers;
    uint16_t m_AchievementsReady = 0;
};
