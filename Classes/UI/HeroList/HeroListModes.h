#pragma once

#include "HeroOrder.h"
#include "HeroSelection.h"
#include "hero_events.h"

#include <string_view>

struct MSG_HERO_DB;

/// All that differs between the states of the hero list.
struct HeroListMode {
    /// An owned hero, and the hero whom the state is about: the one who grows, or stands in the slot.
    struct Candidate {
        const MSG_HERO_DB& hero;
        const T_HeroInfo& kind;
        uint32_t target;
    };

    /// Who stands before and behind all the others. Each block is sorted by itself.
    struct Blocks {
        std::vector<uint32_t> pre, secPre, post;
    };

    E_HeroListState state;
    uint16_t titleId;
    E_MainMenuLayer back;
    /// Until the player chooses another.
    E_HeroSortKey sortKey;
    Ticking ticking;
    /// Asks the screen that knows the hero whom the state is about; null if there is none.
    uint32_t (*target)();
    bool (*offers)(const Candidate&);
    Blocks (*blocks)();
    /// The picture that lies over a hero, or nothing.
    std::string_view (*mark)(uint32_t hero, uint32_t target);
    /// What a tap does; null where it ticks.
    void (*pick)(uint32_t hero, uint32_t target);
};

const HeroListMode& heroListMode(E_HeroListState state);

/// The heroes that the list shows, in its order.
std::vector<uint32_t> listedHeroes(const HeroListMode& mode, E_HeroSortKey key, uint32_t target);
