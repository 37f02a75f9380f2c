/*
 * Works out what feeding, evolving, advancing and training do to a hero and what they cost, by
 * combining its record with the static tables. Nothing here changes the player's data: prices come
 * back as a `GrowthPrice`, and feeding returns an altered copy of the hero. The level cap hangs on
 * the star of the hero's kind, and feeding goes by it at each level gained.
 */
#include "GrowthRules.h"

#include "CommonRules.h"
#include "GameXML.h"

namespace {

constexpr uint8_t kPaidInSoulStones = 1;
constexpr uint8_t kLeastStarsToRefine = 3;

} // namespace

uint8_t levelCapOf(const CStaticDB& tables, const MSG_HERO_DB& hero)
{
    return tables.getHeroMaxLvl(tables.getHeroStarByBaseId(hero.baseId));
}

bool isAtLevelCap(const CStaticDB& tables, const MSG_HERO_DB& hero)
{
    return hero.level >= levelCapOf(tables, hero);
}

int32_t expAsFood(const CStaticDB& tables, const MSG_HERO_DB& food)
{
    const T_HeroInfo* kind = tables.getHeroInfo(food.baseId);
    if (!kind)
        return 0;
    // At level 1 the kind's `DevourExp` counts and gathered experience is ignored; above it
    // `DevourExp` plays no part.
    if (food.level <= 1)
        return static_cast<int32_t>(kind->DevourExp);
    // Half of all experience put in, rounded down: 1000 for the levels plus 41 gives 520.
    return static_cast<int32_t>((tables.getHeroLvlTotalExp(kind->Star, food.level) + food.exp) / 2);
}

MSG_HERO_DB afterFeeding(const CStaticDB& tables, MSG_HERO_DB hero, int32_t exp)
{
    const uint8_t stars = tables.getHeroStarByBaseId(hero.baseId);
    uint32_t pool = hero.exp + static_cast<uint32_t>(exp);
    // `exp` counts within the level, so each level is paid from the pool in turn. With costs of
    // 100 and 150, a pool of 300 gains two levels and leaves 50. The cap has to end the loop,
    // because a cost of 0 would always be met.
    while (!isAtLevelCap(tables, hero) && pool >= tables.getHeroExpInfo(stars, hero.level))
        pool -= tables.getHeroExpInfo(stars, hero.level++);
    hero.exp = isAtLevelCap(tables, hero) ? 0 : pool;
    return hero;
}

GrowthPrice evolutionPrice(const T_HeroInfo& kind)
{
    GrowthPrice price{.gold = static_cast<int32_t>(kind.EvolveGold)};
    for (size_t i = 0; i < kind.EvolveItemID.size(); ++i)
        if (kind.EvolveItemID[i] != 0)
            price.materials.push_back({kind.EvolveItemID[i], kind.EvolveItemNum[i]});
    return price;
}

std::optional<GrowthPrice> advancePrice(const CStaticDB& tables, const MSG_HERO_DB& hero)
{
    // Step 9 rolls over into the next stage: 109 is followed by 200. A missing row means the
    // ladder has ended.
    const uint16_t next = nextAdvance(hero.advance);
    const T_HeroAdvanceInfo* row = tables.getHeroAdvanceInfo(advanceStage(next), advanceStep(next));
    const T_HeroInfo* kind = tables.getHeroInfo(hero.baseId);
    if (!row || !kind || kind->Star < kLeastStarsToAdvance)
        return std::nullopt;

    GrowthPrice price{.needsOffering = row->NeedOffering != 0};
    // Only the first cost entry is read; a currency other than soul stones counts as gold.
    if (!row->Cost.empty())
        (row->Cost[0].first == kPaidInSoulStones ? price.soul : price.gold) = row->Cost[0].second;
    // Attribute 1 takes group 0. An attribute of 0 wraps round to a huge index, fails the test and
    // adds no materials.
    if (const size_t group = kind->Attribute - 1u; group < row->Items.size())
        for (const auto& [item, count] : row->Items[group])
            price.materials.push_back({item, count});
    return price;
}

bool areOfOneFamily(const CStaticDB& tables, const MSG_HERO_DB& one, const MSG_HERO_DB& other)
{
    const T_HeroInfo* first = tables.getHeroInfo(one.baseId);
    const T_HeroInfo* second = tables.getHeroInfo(other.baseId);
    return first && second && first->FetterID == second->FetterID;
}

GrowthPrice trainingPrice(const CGameXML& prices, bool withDiamonds, int rolls)
{
    if (withDiamonds)
        return {.diamonds = prices.getFosterHero() * rolls};
    return {.gold = prices.getFosterHeroGold() * rolls,
            .materials = {{prices.getHeroFosterItemID(), prices.getHeroFosterItem() * rolls}}};
}

bool isFullyTrained(const CStaticDB& tables, const MSG_HERO_DB& hero)
{
    const T_HeroInfo* kind = tables.getHeroInfo(hero.baseId);
    // An unknown kind counts as fully trained; a known one must reach all three limits.
    return !kind || (hero.fosterHp >= kind->FosterHpMax && hero.fosterAttack >= kind->FosterAttackMax &&
                     hero.fosterSpeed >= kind->FosterSpeedMax);
}

bool canBeRefined(const T_HeroInfo& kind)
{
    return kind.Star >= kLeastStarsToRefine && !isGoldHero(kind.ID) && !isCashHero(kind.ID);
}
