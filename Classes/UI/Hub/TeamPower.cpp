#include "TeamPower.h"

#include "Player.h"

uint32_t powerOfTeam()
{
    const CPlayer& player = *CPlayer::Instance();
    uint32_t power = 0;
    for (int slot = 0; slot < CPlayer::kMainSlots; ++slot)
        power += player.getHeroFighter(player.getHeroFormation(player.getCurHeroFormation(), slot));
    return power;
}
