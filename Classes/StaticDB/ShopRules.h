#pragma once

// What the shops and the bag go by, on the screens and on the server.

#include "GoodsRows.h"
#include "WireRows.h"

/// From this much stamina on, none can be bought, eaten or collected as a gift.
constexpr int32_t kStaminaCeiling = 500;

// Eggs

constexpr uint8_t kEggsInABatch = 10;
/// A hero of so many stars is rare, and every batch of eggs holds one.
constexpr uint8_t kRareStars = 4;

// The item shop

constexpr uint8_t kShopPriceInCredit = 1;
/// The offer that is made where stamina is missing.
constexpr uint16_t kStaminaGoods = 1;

/// What an offer sells, in the numbering of rewards.
T_OnlineReward goodsOf(const T_ShopInfo& offer);
bool sellsStamina(const T_ShopInfo& offer);
/// `vip` is null for a player without a VIP level.
int dailyLimitOf(const T_ShopInfo& offer, const T_VipInfo* vip);

// The mystery shop

enum MysteryCurrency : uint8_t { kMysteryGold = 1, kMysteryCredit, kMysteryJade };
constexpr uint8_t kNeverSoldOut = 255;

// Buying gold

constexpr uint8_t kLongestGoldStreak = 5;

/// Each purchase of a streak adds a tenth to the next.
constexpr int goldTenthsOf(uint8_t streak)
{
    return 10 + streak;
}

// The bag

constexpr uint16_t kHoneyCake = 30001;
constexpr uint16_t kBlueGiftEgg = 30005;
constexpr uint16_t kVioletGiftEgg = 30006;
/// These two are only used together.
constexpr uint16_t kMoonChest = 30002;
constexpr uint16_t kMoonKey = 50001;

/// What is used up together with an item; 0 for nothing.
constexpr uint16_t counterpartOf(uint16_t item)
{
    return item == kMoonChest ? kMoonKey : item == kMoonKey ? kMoonChest : 0;
}

// Fusion

constexpr uint8_t kFusionOfItem = 1;
constexpr uint8_t kFusionOfHero = 2;
constexpr uint8_t kFusionCostsGold = 1;
