#pragma once

// The seams of the screens round a fight. What its rules tell the field is in battle_view.h.

#include "Seam.h"

#include <cstdint>
#include <vector>

/// The three counters of what a fight has won.
enum E_Fall_Type : uint16_t { kFallGold = 1, kFallEgg = 2, kFallItem = 3 };

/// Pickups that spring from a dead monster or a broken prop.
struct T_BattleDrop {
    enum Kind : uint8_t { kGold, kDiamond, kEgg, kItem };

    float x = 0;
    float y = 0;
    uint16_t count = 0;
    uint16_t height = 0; ///< of the jump
    Kind kind = kGold;
    uint16_t id = 0; ///< of the item or hero
};

class BattleUIEvents : public Seam<BattleUIEvents> {
public:
    /// The id itself once that unit's death has been played, which is then forgotten; else 0.
    virtual uint32_t getMonsterDieID(uint32_t /*object*/) { return 0; }
    virtual void callDropAction(const T_BattleDrop&) {}
    /// Keeps the drops until that unit's death has been played.
    virtual void insertBattleDrop(uint32_t /*object*/, const std::vector<T_BattleDrop>&) {}
};

class BattleMenuEvents : public Seam<BattleMenuEvents> {
public:
    virtual void changeFallNum(int /*total*/, E_Fall_Type) {}
    virtual void CloseAutoBattle() {}
};

class BattleResultEvents : public Seam<BattleResultEvents> {
public:
    virtual void resetDropNums() {}
    /// Notes the player's level, experience and stamina before a fight or a sweep.
    virtual void refreshBattleInfo() {}
    virtual void addGold(int) {}
    virtual void addItem(uint16_t /*item*/) {}
    virtual void addHero(uint16_t /*baseId*/) {}
    virtual int getGoldNum() const { return 0; }
    virtual int getItemsNum() const { return 0; }
    virtual int getHeroNum() const { return 0; }
    virtual void refreshCarbonInfo(int /*gold*/, int /*exp*/, uint8_t /*score*/, uint16_t /*dungeon*/) {}
    virtual void setCleanOut(bool) {}
    /// Whether the fight's helper is offered as a friend after the victory.
    virtual void setIsHaveYrjpFriend(bool) {}
    /// Takes an `E_Fighting_Type`.
    virtual void setEvaluateIcon(uint8_t) {}
    /// The player has gone from it to a won hero's page, and won't come back.
    virtual void dropKeptState() {}
};

class BattleDefeatEvents : public Seam<BattleDefeatEvents> {
public:
    virtual void refreshDefeatInfo(uint16_t /*dungeon*/) {}
};
