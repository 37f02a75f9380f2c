/*
 * Holds the rules by which an account gains, spends and grows, whichever request is the cause.
 * Each function works directly on the account it is given and tells the client nothing. Purses
 * change through pay and earn, which the larger steps such as addExp and grant build on. Level
 * rows and VIP levels set the limits for stamina and hero slots. Stamina is worked out from a
 * stored moment, so recoverStamina has to run before the stamina or its countdown is read. Tasks
 * move forward through countDeed, while achievement marks are added to or raised on their own.
 */
#include "Economy.h"

#include "Clock.h"

namespace server {

namespace {

std::vector<T_VipInfo> makeVipLevels()
{
    std::vector<T_VipInfo> levels;
    // The charges must rise, because a level's number is its place in this list and vipLevelOf
    // takes the last one reached. Level 4, at 2,000 charged, gets 20 more stamina, 6 shop
    // purchases and 3 task refreshes.
    for (int32_t charged : {0, 60, 300, 1000, 2000, 5000, 10'000, 20'000, 40'000, 80'000, 150'000}) {
        const int level = static_cast<int>(levels.size());
        levels.push_back({.chargeCredit = charged,
                          .level = uint8_t(level),
                          .manualBonus = uint8_t(5 * level),
                          .shopBuyTimes = uint8_t(2 + level),
                          .taskRefreshTimes = uint8_t(1 + level / 2),
                          .finishTaskAtOnce = true,
                          .obtainMoneyTimes = uint8_t(5 + level),
                          .extraDungeonTimes = uint8_t(level / 2),
                          .mysteryRefreshTimes = uint8_t(1 + level),
                          .creditFoster = level >= 2,
                          .goldRevives = uint8_t(1 + level / 2),
                          .creditRevives = uint8_t(2 + level / 2)});
    }
    return levels;
}

// Null when the table has no row for the level. The limits below then count 0 for it, and addExp
// stops.
const T_PlayerInfo* levelRow(const Account& account, const CStaticDB& tables)
{
    return tables.getPlayerInfo(static_cast<uint8_t>(account.level));
}

} // namespace

std::span<const T_VipInfo> vipLevels()
{
    // Built on the first call and kept until the program ends, so the references that vipLevelOf
    // hands out stay valid.
    static const std::vector<T_VipInfo> levels = makeVipLevels();
    return levels;
}

const T_VipInfo& vipLevelOf(const Account& account)
{
    // With 1,500 charged, the loop passes 0, 60, 300 and 1,000 and ends at level 3.
    const T_VipInfo* reached = &vipLevels().front();
    for (const T_VipInfo& level : vipLevels())
        if (account.chargedCredit >= level.chargeCredit)
            reached = &level;
    return *reached;
}

Account makeNewAccount(const CStaticDB& tables)
{
    Account account;
    account.gold = 5000;
    account.credit = 100;
    account.stamina = staminaLimit(account, tables);
    // Stamina starts at its limit, so growth has to be counted from now on.
    account.staminaSince = engine::Clock::epochSeconds();
    addHero(account, kTutorialLeader);
    for (uint16_t kind : kStarterHeroes)
        addHero(account, kind);
    return account;
}

bool pay(int32_t& purse, int32_t price)
{
    // A purse that falls short is left untouched, so callers can simply give up on false.
    if (purse < price)
        return false;
    purse -= price;
    return true;
}

void earn(int32_t& purse, int64_t amount)
{
    // The sum is made in 64 bits and held at INT32_MAX, so a full purse can't wrap round to a
    // negative one. Only the upper end is held; taking is the work of pay.
    purse = static_cast<int32_t>(std::min<int64_t>(purse + amount, INT32_MAX));
}

void addItem(Account& account, uint16_t item, int count)
{
    uint16_t& owned = account.items[item];
    // A negative count takes away, as takeItem does. The sum is an int before it is clamped, so
    // 65,530 and 10 more give 65,535 and not 4.
    owned = static_cast<uint16_t>(std::clamp(owned + count, 0, UINT16_MAX));
}

bool takeItem(Account& account, uint16_t item, int count)
{
    // Asks with contains first, so that a refusal adds no empty entry to the items.
    if (!account.items.contains(item) || account.items.at(item) < count)
        return false;
    addItem(account, item, -count);
    return true;
}

bool takeSpareHero(Account& account, uint32_t hero)
{
    const auto holdsIt = [hero](const auto& places) { return std::ranges::count(places, hero) > 0; };
    // The order matters: the hero is erased only after no formation was found to hold it. An
    // unknown id erases nothing and gives false.
    return std::ranges::none_of(account.formations, holdsIt) && account.heroes.erase(hero) > 0;
}

MSG_HERO_DB& addHero(Account& account, uint16_t kind, uint8_t level)
{
    // The number only counts up, so the id of a hero who is gone is not given to another. The
    // atlas keeps the kind even after the hero is taken.
    const uint32_t id = ++account.lastHeroId;
    account.atlas.insert(kind);
    return account.heroes[id] = {.id = id, .level = level, .baseId = kind};
}

void addExp(Account& account, const CStaticDB& tables, int32_t exp)
{
    earn(account.exp, exp);
    // The row is fetched anew each round because the level has changed. If levels 1 and 2 need 100
    // and 150, then 260 points lead to level 3 with 10 left and 40 stamina gained, even beyond the
    // limit.
    while (const T_PlayerInfo* level = levelRow(account, tables)) {
        const auto needed = static_cast<int32_t>(level->Exp);
        // At the last level the points stop at a full bar. UINT8_MAX is checked too, since
        // levelRow looks levels up as uint8_t and 256 would become 0.
        if (account.level == UINT8_MAX || !tables.getPlayerInfo(level->Lvl + 1)) {
            account.exp = std::min(account.exp, needed);
            return;
        }
        if (!pay(account.exp, needed))
            return;
        ++account.level;
        earn(account.stamina, kStaminaPerLevelUp);
    }
}

void grant(Account& account, const T_OnlineReward& reward)
{
    switch (reward.kind) {
    case T_OnlineReward::kGold: return earn(account.gold, reward.count);
    case T_OnlineReward::kCredit: return earn(account.credit, reward.count);
    case T_OnlineReward::kFriendShip: return earn(account.friendship, reward.count);
    case T_OnlineReward::kManual: return earn(account.stamina, reward.count);
    case T_OnlineReward::kSoul: return earn(account.soul, reward.count);
    case T_OnlineReward::kItem: return addItem(account, reward.id, reward.count);
    case T_OnlineReward::kHero:
        // Room is not checked here, so a caller who must respect the slots asks hasRoomForHeroes
        // first.
        for (int i = 0; i < reward.count; ++i)
            addHero(account, reward.id);
    }
}

bool hasRoomForHeroes(const Account& account, const CStaticDB& tables, int count)
{
    const T_PlayerInfo* level = levelRow(account, tables);
    // The cap holds only for the slots that come with the level; bought ones are added on top.
    const int slots = std::min<int>(level ? level->HeroGrids : 0, kMostHeroSlotsByLevel) + account.boughtHeroSlots;
    return std::ssize(account.heroes) + count <= slots;
}

int32_t staminaLimit(const Account& account, const CStaticDB& tables)
{
    const T_PlayerInfo* level = levelRow(account, tables);
    return (level ? level->ManualMax : 0) + vipLevelOf(account).manualBonus;
}

void recoverStamina(Account& account, const CStaticDB& tables)
{
    const int64_t now = engine::Clock::epochSeconds();
    const int64_t missing = staminaLimit(account, tables) - account.stamina;
    account.staminaSince = std::min(account.staminaSince, now); // the calendar may have been turned back
    const int64_t grown = (now - account.staminaSince) / kSecondsPerStaminaPoint;

    // Suppose a point took 300 seconds: after 700 seconds with 10 missing, 2 are added and the
    // start moves on by 600, so the other 100 still count. At or above the limit nothing is added
    // and the start becomes now. The growth can't be negative here, which clamp needs for its
    // upper bound.
    account.stamina += static_cast<int32_t>(std::clamp<int64_t>(missing, 0, grown));
    account.staminaSince = grown >= missing ? now : account.staminaSince + grown * kSecondsPerStaminaPoint;
}

int32_t secondsToNextStamina(const Account& account, const CStaticDB& tables)
{
    if (account.stamina >= staminaLimit(account, tables))
        return 0;
    // Right only after recoverStamina, which leaves less than one point's time behind
    // staminaSince.
    return static_cast<int32_t>(account.staminaSince + kSecondsPerStaminaPoint - engine::Clock::epochSeconds());
}

bool isTaskOpen(const Account& account, const T_TaskInfo& task)
{
    if (task.Type == kTaskDaily)
        return account.tasks.dealtToday.contains(task.ID) && !account.tasks.doneToday.contains(task.ID);
    return !account.tasks.done.contains(task.ID) && (task.PreID == 0 || account.tasks.done.contains(task.PreID));
}

uint32_t progressOf(const Account& account, const T_TaskInfo& task)
{
    // Won stages are read from the stars and not counted, so a stage cleared before the task
    // opened counts too. The result is 1 or 0.
    if (Deed{task.CondType} == Deed::WinStage)
        return starsOf(account, task.CondParam) > 0;
    const auto& progress = task.Type == kTaskDaily ? account.tasks.progressToday : account.tasks.progress;
    return progress.contains(task.ID) ? progress.at(task.ID) : 0;
}

void countDeed(Account& account, const CStaticDB& tables, Deed deed)
{
    const auto count = [&](std::span<const T_TaskInfo> tasks, std::map<uint16_t, uint32_t>& progress) {
        // One deed may advance several tasks, each by one and no further than its CondValue. A
        // task still waiting for its predecessor gains nothing, and the deed is not made up for
        // later.
        for (const T_TaskInfo& task : tasks)
            if (Deed{task.CondType} == deed && isTaskOpen(account, task) && progress[task.ID] < task.CondValue)
                ++progress[task.ID];
    };
    count(tables.getThreadTaskInfos(), account.tasks.progress);
    count(tables.getDailyTaskInfos(), account.tasks.progressToday);
}

int32_t markOf(const Account& account, Mark mark)
{
    const auto found = account.tasks.achievementValues.find(static_cast<uint16_t>(mark));
    return found != account.tasks.achievementValues.end() ? found->second : 0;
}

void addToMark(Account& account, Mark mark, int64_t amount)
{
    earn(account.tasks.achievementValues[static_cast<uint16_t>(mark)], amount);
}

void raiseMark(Account& account, Mark mark, int32_t value)
{
    int32_t& best = account.tasks.achievementValues[static_cast<uint16_t>(mark)];
    // A mark not held yet starts at 0, and a lower value changes nothing.
    best = std::max(best, value);
}

uint8_t starsOf(const Account& account, uint16_t stage)
{
    return account.stars.contains(stage) ? account.stars.at(stage) : 0;
}

bool isStoryStageOpen(const Account& account, const CStaticDB& tables, const T_DungeonInfo& stage)
{
    for (const T_WorldInfo& world : tables.getWorldInfos()) {
        if (world.Type != kWorldStory)
            continue;
        for (uint16_t id : world.DungeonIDs) {
            // The stage is compared before its stars are checked, so the first stage not yet
            // cleared is itself open. With only the first of three cleared, the second is open and
            // the third is not.
            if (id == stage.ID)
                return true;
            if (starsOf(account, id) == 0)
                return false;
        }
    }
    return false;
}

} // namespace server
