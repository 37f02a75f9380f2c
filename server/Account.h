#pragma once

#include "BattleRecords.h"

#include <map>
#include <set>
#include <string>
#include <vector>

namespace server {

/// A fight from entering its stage on.
struct Fight {
    /// 0 when there is no fight.
    uint16_t dungeon = 0;
    TeamRows team;
    MSG_HERO_DB aidHero;
    uint8_t aidPosition = kNoAid;
    /// Where it would go on: as the client last recorded it, with the revives counted here.
    T_Keep_Dungeon_Stage_DB stage;
    KeptHeroes heroes;
    /// Dropped so far, and the player's only after a win.
    std::vector<T_Drop> loot;
};

/// What begins anew with each day.
struct Today {
    int64_t number = 0;
    std::map<uint16_t, uint32_t> taskProgress;
    std::set<uint16_t> tasksDone;
    std::map<uint16_t, uint8_t> shopPurchases;
};

/// All that is kept of a player. A field that is added here is also added to the list in AccountStore.cpp.
struct Account {
    int64_t userId = 0;
    std::string name;
    int32_t level = 1;
    int32_t exp = 0;
    uint32_t guides = 0;

    int32_t gold = 0;
    int32_t credit = 0;
    int32_t chargedCredit = 0;
    int32_t friendship = 0;
    int32_t soul = 0;
    int32_t stamina = 0;
    /// Since when the next point of stamina has been growing.
    int64_t staminaSince = 0;

    std::map<uint32_t, MSG_HERO_DB> heroes;
    uint32_t lastHeroId = 0;
    std::set<uint16_t> atlas;
    uint8_t boughtHeroSlots = 0;
    /// The four main slots, then the six fetter slots.
    std::array<std::array<uint32_t, 10>, 4> formations = {};
    uint8_t formationInUse = 0;
    std::map<uint16_t, uint16_t> items;

    std::map<uint16_t, uint8_t> stars;
    /// By world: the stars that its last claimed chest asked for.
    std::map<uint8_t, uint8_t> claimedStars;
    /// The fight as it was at the start of its last wave, until it ends.
    Fight keptFight;

    std::set<uint16_t> tasksDone;
    std::map<uint16_t, uint32_t> taskProgress;
    std::map<uint16_t, int32_t> achievementValues;

    Today today;
    int32_t daysInARow = 0;
    int32_t daysInAll = 0;
    /// The day on which the row of online rewards began, how many are taken, and when the next is due (0 until asked).
    int64_t onlineRewardDay = 0;
    uint32_t onlineRewardsTaken = 0;
    int64_t onlineRewardDue = 0;
};

} // namespace server
