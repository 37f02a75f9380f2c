#pragma once

// What screens and their rules ask about the heroes of the player.

#include "Player.h"
#include "ShopRules.h"
#include "StaticDB.h"

/// A hero of the player and its kind, for the length of one function.
struct OwnedHero {
    const MSG_HERO_DB& record;
    const T_HeroInfo& kind;
};

/// Nothing for a hero that the player or the tables lack.
inline std::optional<OwnedHero> findOwnedHero(uint32_t hero)
{
    const MSG_HERO_DB* record = CPlayer::Instance()->getHeroInfo(hero);
    const T_HeroInfo* kind = record ? CStaticDB::Instance()->getHeroInfo(record->baseId) : nullptr;
    return kind ? std::optional(OwnedHero{*record, *kind}) : std::nullopt;
}

/// Null for the same.
inline const T_HeroInfo* kindOfHero(uint32_t hero)
{
    const auto owned = findOwnedHero(hero);
    return owned ? &owned->kind : nullptr;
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

/// Whether the player may lose this hero for good: sold, refined, fed or offered to another.
inline bool mayBeGivenAway(uint32_t hero)
{
    return kindOfHero(hero) && !standsInAFormation(hero) && !CPlayer::Instance()->isHeroLock(hero);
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
    return kind.Star >= kRareStars;
}
