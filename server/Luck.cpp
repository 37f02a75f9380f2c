#include "Luck.h"

#include "CommonRules.h"
#include "ShopRules.h"

#include <numeric>

namespace server {

namespace {

/// The story's guide hatches from no egg. He is the reward for its last lamps.
constexpr uint16_t kWick = 126;
constexpr uint16_t kFirstFragment = 10'000;

/// Who is lucky enough for a rare hero gets one who fights.
bool mayBeDrawn(const T_HeroInfo& hero)
{
    const bool fights = !isGoldHero(hero.ID) && !isCashHero(hero.ID);
    return hero.ID != kWick && (fights || hero.Star < kRareStars);
}

} // namespace

int anyBetween(engine::Random& random, int lowest, int highest)
{
    return lowest + random.below(highest - lowest + 1);
}

size_t anyByWeight(engine::Random& random, std::span<const int> weights)
{
    int lot = random.below(std::accumulate(weights.begin(), weights.end(), 0));
    size_t index = 0;
    while (index + 1 < weights.size() && lot >= weights[index])
        lot -= weights[index++];
    return index;
}

const T_HeroInfo& anyHeroOfGrade(engine::Random& random, const CStaticDB& tables, int stars)
{
    std::vector<const T_HeroInfo*> ofGrade;
    for (const T_HeroInfo& hero : tables.getHeroInfos())
        if (hero.Star == stars && mayBeDrawn(hero))
            ofGrade.push_back(&hero);
    return *ofGrade.at(random.below(int(ofGrade.size())));
}

uint16_t fragmentOf(const T_HeroInfo& hero)
{
    return kFirstFragment + hero.ID;
}

} // namespace server
