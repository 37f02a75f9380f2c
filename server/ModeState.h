#pragma once

#include "ModeRules.h"

#include <map>

namespace server {

struct TowerState {
    /// The next to fight; one beyond the top for who has won them all.
    int32_t floor = 1;
    /// The best floor that was ever won.
    int32_t highest = 0;
    // Today's
    int32_t plays = 0;
    int32_t playsBought = 0;
    int32_t resets = 0;
    /// When the sweep arrives; 0 while none runs. `floor` stays where it began until then.
    int64_t sweepEnd = 0;

    bool operator==(const TowerState&) const = default;

    static void eachField(auto& tower, auto field)
    {
        field("floor", tower.floor);
        field("highest", tower.highest);
        field("plays", tower.plays);
        field("playsBought", tower.playsBought);
        field("resets", tower.resets);
        field("sweepEnd", tower.sweepEnd);
    }
};

struct BossState {
    int32_t tries = kMostBossTries;
    /// When the next try comes back; 0 while none is missing.
    int64_t nextTry = 0;
    /// Of today's best try.
    int32_t damage = 0;
    /// Of all tries since Monday.
    int32_t total = 0;
    /// Of the try that is going on, or was broken off. The two above don't have it yet.
    int32_t unbooked = 0;

    static void eachField(auto& boss, auto field)
    {
        field("tries", boss.tries);
        field("nextTry", boss.nextTry);
        field("damage", boss.damage);
        field("total", boss.total);
        field("unbooked", boss.unbooked);
    }
};

/// What is kept of elite stages, events, the tower and the world boss.
struct ModeState {
    // Today's; those of events by stage.
    int32_t eliteWins = 0;
    std::map<uint16_t, uint8_t> eventWins;
    std::map<uint16_t, uint8_t> eventPlaysBought;

    TowerState tower;
    BossState boss;

    static void eachField(auto& modes, auto field)
    {
        field("today.eliteWins", modes.eliteWins);
        field("today.eventWins", modes.eventWins);
        field("today.eventPlaysBought", modes.eventPlaysBought);
        field("tower", modes.tower);
        field("boss", modes.boss);
    }
};

} // namespace server
