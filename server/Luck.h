#pragma once

// Drawing lots.

#include "Random.h"
#include "StaticDB.h"

namespace server {

/// A number from `lowest` to `highest`, both included.
int anyBetween(engine::Random& random, int lowest, int highest);
/// An index of `weights`, each as likely as its share of their sum.
size_t anyByWeight(engine::Random& random, std::span<const int> weights);

/// Any kind of hero of that many stars that eggs and shops may hold.
const T_HeroInfo& anyHeroOfGrade(engine::Random& random, const CStaticDB& tables, int stars);
uint16_t fragmentOf(const T_HeroInfo& hero);

} // namespace server
