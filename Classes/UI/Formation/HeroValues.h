#pragma once

// What the hero page, the formation screen and the comparison card tell of a hero.

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

struct T_HeroInfo;

struct HeroValues {
    const T_HeroInfo* kind = nullptr;
    uint8_t level = 1;
    uint8_t lastLevel = 0;
    uint16_t advance = 0;
    uint32_t hp = 0;
    uint32_t attack = 0;
    float speed = 0;
    uint32_t power = 0;
    /// Of its friend skill, without bonds.
    int32_t skillPower = 0;
};

/// With the bonds of the formation in use. Nothing for a hero that the player or the tables lack.
std::optional<HeroValues> ownedHeroValues(uint32_t hero);
/// As it hatches.
std::optional<HeroValues> freshHeroValues(uint16_t baseId);

std::string speedText(float speed);

struct Ability {
    std::string name;
    std::string resume;
};

/// One that the tables lack is empty; no talent says so.
struct HeroAbilities {
    Ability unique, friendSkill, talent;
    /// Until the unique skill is ready.
    uint8_t rounds = 0;
};

HeroAbilities abilitiesOf(const T_HeroInfo& kind);

struct Bond {
    std::string name;
    std::string resume;
    /// Whether all its members stand in the formation in use.
    bool complete = false;
};

std::vector<Bond> bondsOf(const T_HeroInfo& kind);
