#pragma once

#include "RewardIcons.h"
#include "ScreenHelpers.h"

enum E_Egg_Type : uint8_t { kFriendshipEgg = 1, kDiamondEgg, kTenEggs };

struct EggOffer {
    Currency currency = Currency::Diamonds;
    Reward icon = Reward::Diamonds;
    int32_t price = 0;
    uint8_t eggs = 1;
};

EggOffer eggOfferOf(E_Egg_Type type);

/// Asks the server to open it, or tells the player what is missing.
void sentTwisted(E_Egg_Type type);
