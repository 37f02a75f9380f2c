#pragma once

// What the game's tables leave to a server, and what happens to an account whoever asks.

#include "Account.h"
#include "Calendar.h"
#include "CommonRules.h"
#include "StaticDB.h"

namespace server {

constexpr int32_t kStaminaPerLevelUp = 20;

/// What tasks count: the first number of their conditions.
enum class Deed : uint8_t {
    LogIn = 1,
    WinStage = kConditionWinStage,
    WinStoryStage = 3,
    LevelUpHero,
    OpenEgg,
    SendStamina,
    WinEvent,
    WinElite,
    ClimbTower,
    StrikeBoss,
    TakeHelper,
    RefineHero,
};

/// The marks of achievements that are counted as they happen. The others follow from the account.
enum class Mark : uint16_t { EggsOpened = 8, TowerFloor = 11, BossDamage = 12, BestCombo = 17, Questionnaire = 19 };

std::span<const T_VipInfo> vipLevels();
const T_VipInfo& vipLevelOf(const Account& account);

Account makeNewAccount(const CStaticDB& tables);

/// Takes the price if there is enough.
bool pay(int32_t& purse, int32_t price);
void earn(int32_t& purse, int64_t amount);
void addItem(Account& account, uint16_t item, int count);
/// Takes them if there are enough.
bool takeItem(Account& account, uint16_t item, int count);
/// Takes a hero who is the player's and stands in no place of any formation.
bool takeSpareHero(Account& account, uint32_t hero);
MSG_HERO_DB& addHero(Account& account, uint16_t kind, uint8_t level = 1);
/// With the levels that it brings, and their stamina.
void addExp(Account& account, const CStaticDB& tables, int32_t exp);
void grant(Account& account, const T_OnlineReward& reward);
bool hasRoomForHeroes(const Account& account, const CStaticDB& tables, int count = 1);

int32_t staminaLimit(const Account& account, const CStaticDB& tables);
/// Adds the points that have grown since the last call.
void recoverStamina(Account& account, const CStaticDB& tables);
/// 0 at the limit.
int32_t secondsToNextStamina(const Account& account, const CStaticDB& tables);

bool isTaskOpen(const Account& account, const T_TaskInfo& task);
uint32_t progressOf(const Account& account, const T_TaskInfo& task);
/// Advances the open tasks that wait for this.
void countDeed(Account& account, const CStaticDB& tables, Deed deed);
int32_t markOf(const Account& account, Mark mark);
void addToMark(Account& account, Mark mark, int64_t amount);
/// For a mark that holds the best so far.
void raiseMark(Account& account, Mark mark, int32_t value);

uint8_t starsOf(const Account& account, uint16_t stage);
/// Whether all that comes before a stage of the story is cleared.
bool isStoryStageOpen(const Account& account, const CStaticDB& tables, const T_DungeonInfo& stage);

} // namespace server
