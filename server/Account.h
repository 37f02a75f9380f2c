#pragma once

#include "ActivityState.h"
#include "BattleRecords.h"
#include "FriendState.h"
#include "GrowthState.h"
#include "MailState.h"
#include "ModeState.h"
#include "ShopState.h"
#include "TaskState.h"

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
    /// Who has lent that hero; 0 for nobody.
    int64_t aidUserId = 0;
    /// Where it would go on: as the client last recorded it, with the revives counted here.
    T_Keep_Dungeon_Stage_DB stage;
    KeptHeroes heroes;
    /// Dropped so far, and the player's only after a win.
    std::vector<T_Drop> loot;
};

/// All that is kept of a player: what every topic works with, and each topic's own state.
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
    int32_t jade = 0;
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

    /// The last day on which the player was here, counted from the epoch by the calendar on the wall.
    int64_t day = 0;
    int32_t daysInARow = 0;
    int32_t daysInAll = 0;

    GrowthState growth;
    ModeState modes;
    FriendState friends;
    MailState mail;
    ShopState shop;
    TaskState tasks;
    ActivityState activities;

    /// Calls `field(key, value)` for all that is stored. A file that lacks a key leaves its default.
    static void eachField(auto& account, auto field)
    {
        field("name", account.name);
        field("level", account.level);
        field("exp", account.exp);
        field("guides", account.guides);
        field("gold", account.gold);
        field("credit", account.credit);
        field("chargedCredit", account.chargedCredit);
        field("friendship", account.friendship);
        field("soul", account.soul);
        field("jade", account.jade);
        field("stamina", account.stamina);
        field("staminaSince", account.staminaSince);
        field("heroes", account.heroes);
        field("lastHeroId", account.lastHeroId);
        field("atlas", account.atlas);
        field("boughtHeroSlots", account.boughtHeroSlots);
        field("formations", account.formations);
        field("formationInUse", account.formationInUse);
        field("items", account.items);
        field("stars", account.stars);
        field("claimedStars", account.claimedStars);
        field("fight.dungeon", account.keptFight.dungeon);
        field("fight.team", account.keptFight.team);
        field("fight.aidHero", account.keptFight.aidHero);
        field("fight.aidPosition", account.keptFight.aidPosition);
        field("fight.aidUserId", account.keptFight.aidUserId);
        field("fight.stage", account.keptFight.stage);
        field("fight.heroes", account.keptFight.heroes);
        field("fight.loot", account.keptFight.loot);
        field("today.number", account.day);
        field("daysInARow", account.daysInARow);
        field("daysInAll", account.daysInAll);

        GrowthState::eachField(account.growth, field);
        ModeState::eachField(account.modes, field);
        FriendState::eachField(account.friends, field);
        MailState::eachField(account.mail, field);
        ShopState::eachField(account.shop, field);
        TaskState::eachField(account.tasks, field);
        ActivityState::eachField(account.activities, field);
    }
};

} // namespace server
