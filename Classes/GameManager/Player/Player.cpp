/*
 * Holds the parts of the player model that need several topics at once. A login empties the old
 * account's data, then one large reply is spread over the setters of the base classes and the
 * friends manager. Hero capacity, hero locks and claimable achievements are worked out on demand
 * from that state, the static tables and the device's store.
 */
#include "Player.h"

#include "CommonRules.h"
#include "FriendsManager.h"
#include "PlayerAnswers.h"
#include "PlayerRecords.h"
#include "StaticDB.h"
#include "Store.h"
#include "StoreManager.h"
#include "VipManager.h"
#include "hub_events.h"
#include "task_events.h"

#include <fmt/core.h>

namespace {

/// Two servers may give the same number to different players.
std::string lockKey(const CPlayer& player, uint32_t hero)
{
    // Server 2, user 15 and hero 7 give "HeroLock_2_15_7". Locks already on the device are found
    // only by this exact pattern, so changing it loses them.
    return fmt::format("HeroLock_{}_{}_{}", player.getDBSrvID(), player.getUserID(), hero);
}

} // namespace

// The base classes are complete by now, and PlayerAnswers just keeps the reference, so handing out
// the unfinished object is fine as long as its constructor calls nothing on it.
CPlayer::CPlayer() : m_Answers(std::make_unique<PlayerAnswers>(*this)) {}

// Defined here because the header only declares PlayerAnswers, and unique_ptr needs the complete
// type to delete it.
CPlayer::~CPlayer() = default;

void CPlayer::forgetLoginData()
{
    // Has to run before the replies of the new login are taken in, or it would wipe what they have
    // just filled.
    forgetHeroes();
    forgetFormations();
    forgetDungeons();
    forgetTasks();
    forgetAchievements();
    forgetGoods();
    forgetMailDeeds();
    // These managers live outside the player object, so the forget functions above don't reach
    // them.
    CFriendsManager::RemoveInstance();
    CVipManager::RemoveInstance();
    StoreManager::RemoveInstance();
}

void CPlayer::setGDPlayerDataBase(const MSG_RESP_PLAYER_DATA_BASE& reply)
{
    setUserID(reply.userId);
    setLvl(reply.level);
    setName(reply.name.view());
    setExp(reply.exp);
    setGold(reply.gold);
    setCredit(reply.credit);
    setFriendShip(reply.friendShip);
    setManual(reply.manual);
    setManualRecoverTime(reply.manualRecoverTime);
    setSoul(reply.soul);
    setGodJade(reply.godJade);
    setChargeCredit(reply.chargeCredit);
    setGuidePrg(reply.guideProgress);

    setMonthCardType(reply.monthCardType);
    setMonthCardEnd(reply.monthCardEnd);
    setMonthCardRecv(reply.monthCardRecv);
    setLastsLogin(reply.lastsLogin);
    setSumLogin(reply.sumLogin);
    SetRecvLastsLoginReward(reply.loginRewardsTaken);
    setFreeRandomCD(reply.freeRandomCD);
    CFriendsManager::Instance()->SetReceiveGiftNum(reply.giftsReceived);

    setEliteDungeonPlayTimes(reply.elitePlayTimes);
    setClimbTowerBuyPlayTimes(reply.towerBuyPlayTimes);
    setClimbTowerCurrLevel(reply.towerCurrentLevel);
    setClimbTowerHighestLevel(reply.towerHighestLevel);
    setClimbTowerPlayTimes(reply.towerPlayTimes);
    setClimbTowerResetTimes(reply.towerResetTimes);
    setTowerRushTime(reply.towerRushTime);
    setWorldBossTimes(reply.worldBossTimes);
    setWorldBossRecoverTime(reply.worldBossRecoverTime);

    setHeroCashGrid(reply.heroCashGrid);
    setCurHeroFormation(reply.currentFormation);
    for (uint8_t formation = 0; formation < kFormations; ++formation)
        for (uint8_t slot = 0; slot < kMainSlots; ++slot)
            setJuniorFormaiton(formation, slot, reply.formations[formation][slot]);
}

int CPlayer::getHeroGrids() const
{
    // The cap limits only the part that comes with the level; cash slots are added on top. If the
    // cap were 100, a row of 120 with 10 cash slots would give 110. A level without a row counts
    // as 0.
    const T_PlayerInfo* level = CStaticDB::Instance()->getPlayerInfo(getLvl());
    return std::min<int>(level ? level->HeroGrids : 0, kMostHeroSlotsByLevel) + getHeroCashGrid();
}

bool CPlayer::isHeroLock(uint32_t hero) const
{
    return engine::Store::has(lockKey(*this, hero));
}

void CPlayer::setHeroLock(uint32_t hero, bool locked)
{
    // isHeroLock asks only whether the key exists, so unlocking must remove it; a stored false
    // would still read as locked.
    if (locked)
        engine::Store::setBool(lockKey(*this, hero), true);
    else
        engine::Store::remove(lockKey(*this, hero));
}

void CPlayer::achieveTipInfo()
{
    const CStaticDB* tables = CStaticDB::Instance();
    m_AchievementsReady = 0;
    for (uint16_t mark : tables->getAchievementMark()) {
        // Each chain adds at most one, for the stage right after the last completed one. With 2 of
        // 5 stages done, stage 3 is tested; with 5 of 5 the chain is skipped.
        const int32_t done = getCompleteStage(mark);
        if (done >= tables->getNumsByMark(mark))
            continue;
        const T_AchievementInfo* next = tables->getAchievementInfoByMark(mark, static_cast<uint16_t>(done + 1));
        if (next && progressTowards(*next) >= next->CondValue)
            ++m_AchievementsReady;
    }
    // Sent after the loop, so that a listener who reads getAchieveTipNum gets the final count.
    TeamDisplayEvents::get().setAchiTipShow();
    AchiAndRewardMainEvents::get().refreshTipInfo(AchiAndRewardMainEvents::kAchievements);
}

int32_t CPlayer::progressTowards(const T_AchievementInfo& achievement) const
{
    // Only the two world marks use this value.
    const auto world = static_cast<uint16_t>(achievement.CondParam);
    switch (achievement.Mark) {
    case kMarkPlayerLevel: return getLvl();
    case kMarkChargedCredit: return getChargeCredit();
    case kMarkWorldStages: return getWouldScore(world, kWorldScoreStages);
    case kMarkWorldStars: return getWouldScore(world, kWorldScoreStars);
    case kMarkFriends: return CFriendsManager::Instance()->GetFriendsUserIDNum();
    case kMarkLoginDays: return getSumLogin();
    case kMarkAtlas: return getHeroAtlasNums();
    default: return getAchieveValue(static_cast<int32_t>(achievement.Mark));
    }
}
