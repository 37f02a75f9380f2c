/*
 * Joins the player's fragments with the hero and fusion tables and sorts them for display.
 */
#include "HeroFragments.h"

#include "Player.h"
#include "StaticDB.h"

#include <algorithm>

std::vector<HeroFragments> ownedFragments()
{
    const CStaticDB& tables = *CStaticDB::Instance();
    std::vector<HeroFragments> owned;
    for (const auto& [key, patch] : CPlayer::Instance()->getHeroPatchInfo()) {
        // The item's NameID serves as the key of its hero.
        const T_HeroInfo* hero = tables.getHeroInfo(patch.item->NameID);
        const T_FusionInfo* rule = tables.getFusionInfo(patch.item->FusionID);
        if (!hero || !rule)
            continue;
        const auto material = std::ranges::find(rule->Materials, patch.item->ID, &T_FusionInfo::Material::ItemID);
        owned.push_back({patch.item, hero, patch.count, material != rule->Materials.end() ? material->Num : 0});
    }

    constexpr int kAboveAllStars = 256;
    // Sorts downwards by the projected number: a composable two-star hero counts 256 and precedes
    // an incomplete five-star one with 5. Equal ones keep their order.
    std::ranges::stable_sort(owned, std::greater(), [](const HeroFragments& fragments) {
        return fragments.isComposable() ? kAboveAllStars : fragments.hero->Star;
    });
    return owned;
}
