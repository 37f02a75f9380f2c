/*
 * Derives price, currency and number of eggs from an egg type, and checks a purchase against them
 * before the request goes out.
 */
#include "EggOffers.h"

#include "EggTwisted.h"
#include "GameXML.h"
#include "HeroRecords.h"
#include "Shell.h"
#include "ShopRules.h"
#include "TipActions.h"

EggOffer eggOfferOf(E_Egg_Type type)
{
    const CGameXML& prices = *CGameXML::Instance();
    switch (type) {
    case kFriendshipEgg: return {Currency::Friendship, Reward::Friendship, prices.getTwistedFreOnce()};
    // Fields not named keep their defaults: diamonds, and one egg.
    case kDiamondEgg: return {.price = prices.getTwistedDiaOnce()};
    default: return {.price = prices.getTwistedDiaMul(), .eggs = kEggsInABatch};
    }
}

void sentTwisted(E_Egg_Type type)
{
    using Draw = MSG_REQUEST_RANDOM;
    const EggOffer offer = eggOfferOf(type);
    // A free egg skips the check of funds, but not the one for room.
    const bool isFree = type == kDiamondEgg && EggPageEvents::get().getEggFree();
    if (!isFree && !checkFunds(offer.currency, offer.price))
        return;
    if (!tip_actions::checkRoomForHeroes(offer.eggs))
        return;

    // Set before the request, so that the reply finds the right count and type.
    popups()->getEggTwisted()->setEggNum(offer.eggs, type);
    const Draw::Price price = isFree ? Draw::kFree : type == kFriendshipEgg ? Draw::kFriendShip : Draw::kCredit;
    sendAndWait(Draw{.price = price, .count = offer.eggs});
}
