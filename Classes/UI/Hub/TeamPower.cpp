/*
 * Adds up getHeroFighter over the main slots, afresh on each call.
 */
#include "TeamPower.h"

#include "OwnedHeroes.h"

uint32_t powerOfTeam()
{
    uint32_t power = 0;
    for (int slot = 0; slot < CPlayer::kMainSlots; ++slot)
        power += CPlayer::Instance()->getHeroFighter(teamHero(slot));
    return power;
}
