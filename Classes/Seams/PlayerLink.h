#pragma once

#include "Seam.h"

#include <cstdint>
#include <optional>
#include <string>

struct T_VipInfo;

/// What the rooms below the player model, and the rules of a fight, ask of the player.
class PlayerLink : public Seam<PlayerLink> {
public:
    // For the formulas of the tables

    virtual uint8_t getLvl() const { return 0; }
    /// Null without a VIP level.
    virtual const T_VipInfo* getVipInfo() const { return nullptr; }
    /// The kind of an owned hero; 0 if the player has no such hero.
    virtual uint16_t getHeroBaseID(uint32_t /*uniqueId*/) const { return 0; }
    virtual bool IsFormationHeroByFetterID(uint8_t /*formation*/, uint8_t /*fetterId*/) const { return false; }

    // For sound and host

    virtual bool isOpenSound() const { return true; }
    virtual bool isOpenAudioEffect() const { return true; }
    virtual std::string getName() const { return {}; }
    /// The goods of the cash shop that the player has chosen.
    virtual uint8_t getGoodsId() const { return 0; }
    /// Nothing for goods that the shop doesn't have.
    virtual std::optional<float> getGoodsPrice(uint8_t /*goods*/) const { return std::nullopt; }
};
