#pragma once

#include "Seam.h"

#include <cstdint>
#include <optional>
#include <string>

struct T_Fetter_DB;
struct T_Keep_Dungeon_Hero_DB;
struct T_Keep_Dungeon_Stage_DB;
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

    // For a fight

    virtual int32_t getGold() const { return 0; }
    virtual int32_t getCredit() const { return 0; }
    /// An `E_Fighting_Type`.
    virtual uint8_t getFightingType() const { return 0; }
    virtual uint8_t getDungeonScore(uint16_t /*dungeon*/) const { return 0; }
    /// Fills in what its bonds give an owned hero in the formation in use.
    virtual void getFetterBonus(uint32_t /*uniqueId*/, T_Fetter_DB& /*bonus*/) const {}
    /// The combo with which a launch has ended.
    virtual void reportCombo(int /*combo*/) {}

    // The interrupted fight that the server has kept

    virtual const T_Keep_Dungeon_Stage_DB* getKeepDungeonStageInfo() const { return nullptr; }
    virtual const T_Keep_Dungeon_Hero_DB* getDungeonHeroDB(int /*slot*/) const { return nullptr; }
    /// Its aid position.
    virtual uint8_t getLastReplacePos() const { return 255; }
    virtual void clearKeepDungeonInfo() {}
};
