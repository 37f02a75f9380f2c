/*
 * Ranks heroes by one number per key, and supplies the key's name and the value shown in a cell.
 * Both directions share `measureOf`, since `strongestFirst` folds the ascending keys onto the
 * first nine: `kHeroSortStarAsc` is 11, and 11 % 9 gives 2, `kHeroSortStar`. Only `sortHeroes`
 * looks at the direction.
 */
#include "HeroOrder.h"

#include "CommonTexts.h"
#include "GrowthRules.h"
#include "HeroValues.h"
#include "Player.h"
#include "Texts.h"

#include <algorithm>

namespace {

constexpr uint16_t kTextFightPower = 40048;
constexpr uint16_t kTextStars = 40059;
constexpr uint16_t kTextLevel = 40060;
constexpr uint16_t kTextAttribute = 40061;
constexpr uint16_t kTextFriendSkill = 40182;
constexpr uint16_t kTextExperience = 40551;

/// The larger, the stronger.
int64_t measureOf(uint32_t id, E_HeroSortKey key)
{
    const CPlayer& player = *CPlayer::Instance();
    const CStaticDB& tables = *CStaticDB::Instance();
    const MSG_HERO_DB& hero = *player.getHeroInfo(id);
    switch (strongestFirst(key)) {
    case kHeroSortLevel: return hero.level;
    case kHeroSortFighter: return player.getHeroFighter(id);
    case kHeroSortStar: return tables.getHeroStarByBaseId(hero.baseId);
    case kHeroSortHp: return player.getHeroHp(id);
    case kHeroSortAttack: return player.getHeroAttack(id);
    // Scaled so that two decimals survive the cast: 1.25 becomes 125 and ranks above 1.2.
    case kHeroSortSpeed: return static_cast<int64_t>(player.getHeroSpeed(id) * 100);
    // Negated, so that the lower number ranks first.
    case kHeroSortAttribute: return -tables.getHeroInfo(hero.baseId)->Attribute;
    case kHeroSortSkill: return -tables.getFreSklTypeByHeroBaseID(hero.baseId);
    default: return expAsFood(tables, hero);
    }
}

} // namespace

const std::string& sortKeyName(E_HeroSortKey key)
{
    // Indexed by key, so the order must match the first nine of the enum.
    constexpr uint16_t kNames[] = {kTextLevel, kTextFightPower, kTextStars,       kTextHp,        kTextAttack,
                                   kTextSpeed, kTextAttribute,  kTextFriendSkill, kTextExperience};
    return textOf(kNames[strongestFirst(key)]);
}

std::string sortValueText(uint32_t hero, E_HeroSortKey key)
{
    switch (strongestFirst(key)) {
    case kHeroSortFighter:
    case kHeroSortHp:
    case kHeroSortAttack:
    case kHeroSortExp: return std::to_string(measureOf(hero, key));
    case kHeroSortSpeed: return speedText(CPlayer::Instance()->getHeroSpeed(hero));
    default: return {};
    }
}

void sortHeroes(std::span<uint32_t> heroes, E_HeroSortKey key)
{
    const int direction = key == strongestFirst(key) ? 1 : -1;
    std::vector<std::tuple<int64_t, size_t, uint32_t>> ranks;
    // The running index settles ties before the id does. It is not negated, so equals keep the
    // same order in both directions.
    for (uint32_t hero : heroes)
        ranks.emplace_back(direction * measureOf(hero, key), ranks.size(), hero);
    std::ranges::sort(ranks, std::greater());
    std::ranges::transform(ranks, heroes.begin(), [](const auto& rank) { return std::get<uint32_t>(rank); });
}
