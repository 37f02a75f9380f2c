#pragma once

// What screens and their rules ask about the heroes of the player.

#include "Player.h"
#include "StaticDB.h"

/// Null for a hero that the player doesn't own, or whose kind the tables lack.
inline const T_HeroInfo* kindOfHero(uint32_t hero)
{
    const MSG_HERO_DB* record = CPlayer::Instance()->getHeroInfo(hero);
    return record ? CStaticDB::Instance()->getHeroInfo(record->baseId) : nullptr;
}

/// Who stands in a main slot of the formation in use; 0 for nobody.
inline uint32_t teamHero(int slot)
{
    const CPlayer& player = *CPlayer::Instance();
    return player.getHeroFormation(player.getCurHeroFormation(), slot);
}

/// The same for its bond slots.
inline uint32_t bondHero(int slot)
{
    const CPlayer& player = *CPlayer::Instance();
    return player.getJuniorID(player.getCurHeroFormation(), static_cast<uint8_t>(CPlayer::kMainSlots + slot));
}

/// In a main slot or a bond slot of any formation.
inline bool standsInAFormation(uint32_t hero)
{
    return CPlayer::Instance()->isInFormation(hero) || CPlayer::Instance()->isInJuniorFormation(hero);
}

inline bool isGoldKind(const T_HeroInfo& kind)
{
    return CPlayer::IsGoldHero(kind.ID);
}

inline bool isCashKind(const T_HeroInfo& kind)
{
    return CPlayer::IsCashHero(kind.ID);
}

/// The player is asked before such a hero is given up.
inline bool isGoodKind(const T_HeroInfo& kind)
{
    return kind.Star >= 4;
}
