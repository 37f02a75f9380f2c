/*
 * Decides which heroes grow, which fight and which are used up. `promiseOf` ranks them by what a
 * fixed budget would make of them, and its best four are evolved, fed and advanced; `strengthOf`
 * ranks them as they are now, and its best four fight. Whoever is neither a favourite nor in the
 * formation is spare, to be eaten or sold. The lists are worked out anew from the account at each
 * step, because each granted request may have changed heroes, items or gold.
 */
#include "GrowthRules.h"
#include "Habits.h"

namespace {

using Heroes = std::vector<MSG_HERO_DB>;

/// A hero is judged by where so much experience and gold would take it.
constexpr int32_t kBudgetOfAPromise = 200'000;
/// Less food than this isn't worth the walk to the hall, unless it fills all places.
constexpr int32_t kSmallestMeal = 2000;
/// Nobody advances with gold that food is waiting for.
constexpr int32_t kGoldBeforeAdvancing = 100'000;

const T_HeroInfo& kindOf(const Seat& seat, const MSG_HERO_DB& hero)
{
    return *seat.tables().getHeroInfo(hero.baseId);
}

// Follows `EvolveID` until it is 0. Every form along one chain gives the same answer, so
// `bestFour` can use it as the mark of a family.
uint16_t lastFormOf(const Seat& seat, uint16_t kind)
{
    const uint16_t next = seat.tables().getHeroInfo(kind)->EvolveID;
    return next != 0 ? lastFormOf(seat, next) : kind;
}

uint32_t powerOf(const Seat& seat, const MSG_HERO_DB& hero)
{
    return seat.tables().getHeroFighter(hero.baseId, hero.level, hero.advance, 0, 0, 0, 0, 0, 0);
}

/// What counts in a fight. The power that the game shows makes too much of health.
uint32_t strengthOf(const Seat& seat, MSG_HERO_DB hero)
{
    const CStaticDB& tables = seat.tables();
    const uint32_t blows = tables.getHeroAttack(hero.baseId, hero.level, hero.advance, 0, 0);
    // The root makes health count for less: twice the attack doubles the strength, twice the
    // health gives only about 1.4 times as much.
    return static_cast<uint32_t>(blows * std::sqrt(tables.getHeroHp(hero.baseId, hero.level, hero.advance, 0, 0)));
}

uint32_t promiseOf(const Seat& seat, MSG_HERO_DB hero)
{
    constexpr int32_t kPortion = 5000;
    // Spends the budget on a copy of the hero, 5000 a pass, so 40 passes at most. Below the level
    // cap a pass feeds; at the cap it evolves and also pays the gold, so an evolution for 20,000
    // uses up 25,000. If the gold would exhaust the budget, the form stays and the loop ends.
    for (int32_t budget = kBudgetOfAPromise; budget > 0; budget -= kPortion) {
        const T_HeroInfo& kind = kindOf(seat, hero);
        if (!isAtLevelCap(seat.tables(), hero))
            hero = afterFeeding(seat.tables(), hero, kPortion);
        else if (kind.EvolveID != 0 && (budget -= kind.EvolveGold) > 0)
            hero.baseId = kind.EvolveID;
    }
    // Nobody drops a comrade for a stranger who is only a little better, least of all one of the first evening.
    const bool isInTeam = std::ranges::count(std::span(seat.account().formations[0]).first(kTeamSize), hero.id.get());
    // At a strength of 1000 a stranger scores 10,000, a member of the team 12,000 and a hero of
    // the first evening 14,000. A stranger must thus be more than 1.2 or 1.4 times as strong to
    // take the place.
    return strengthOf(seat, hero) * (hero.id <= kTeamSize ? 14 : isInTeam ? 12 : 10);
}

/// The first four by that measure, of those who may fight, and no two of one family.
Heroes bestFour(const Seat& seat, uint32_t (*measure)(const Seat&, MSG_HERO_DB))
{
    std::multimap<uint32_t, MSG_HERO_DB, std::greater<>> ranked;
    for (const auto& [id, hero] : seat.account().heroes)
        if (!isGoldHero(hero.baseId) && !isCashHero(hero.baseId))
            ranked.emplace(measure(seat, hero), hero);
    Heroes best;
    std::set<uint16_t> families;
    // Room is checked before the family is entered, and a second hero of a family fails to insert,
    // so the better one stays. Fewer than four come back when there aren't enough families.
    for (const auto& [value, hero] : ranked)
        if (best.size() < kTeamSize && families.insert(lastFormOf(seat, hero.baseId)).second)
            best.push_back(hero);
    return best;
}

Heroes favourites(const Seat& seat)
{
    return bestFour(seat, promiseOf);
}

/// Who is neither a favourite nor in the formation, the most nourishing first.
Heroes spareHeroes(const Seat& seat)
{
    const Heroes kept = favourites(seat);
    Heroes spare;
    // The count covers the whole formation, not just the fighters, so those who stand in bond
    // places aren't eaten or sold either.
    for (const auto& [id, hero] : seat.account().heroes)
        if (std::ranges::count(seat.account().formations[0], id) == 0 &&
            std::ranges::none_of(kept, [id](const MSG_HERO_DB& favourite) { return favourite.id == id; }))
            spare.push_back(hero);
    std::ranges::stable_sort(spare, std::greater(), [&](auto& hero) { return expAsFood(seat.tables(), hero); });
    return spare;
}

int countOf(const Seat& seat, uint16_t item)
{
    return seat.account().items.contains(item) ? seat.account().items.at(item) : 0;
}

/// Fuses what is missing, from what can itself be fused. `stock` is what is left to draw on.
bool planFusions(const Seat& seat, uint16_t item, int count, std::map<uint16_t, int>& stock,
                 std::vector<MSG_REQUEST_FUSION>& plan)
{
    // The bag is looked up only when an item first comes up; after that the calls share what is
    // left, so no piece is planned for twice. With 5 wanted and 3 left, 2 are missing and the
    // stock drops to 0.
    int& left = stock.try_emplace(item, countOf(seat, item)).first->second;
    const int missing = std::max(count - left, 0);
    left -= count - missing;
    if (missing == 0)
        return true;

    // The parts are needed once per missing piece. A false answer leaves `stock` and `plan` half
    // changed, so the caller must drop both.
    const T_FusionInfo* rule = seat.tables().getFusionInfo(seat.tables().getItemInfo(item)->FusionID);
    const auto isAtHand = [&](auto& part) { return planFusions(seat, part.ItemID, part.Num * missing, stock, plan); };
    if (!rule || !std::ranges::all_of(rule->Materials, isAtHand))
        return false;
    // Added after its parts, because the requests are sent in this order and the parts must exist
    // first.
    plan.push_back({.fusionId = rule->ID, .count = uint8_t(missing)});
    return true;
}

/// Nothing while materials are lacking.
std::optional<std::vector<MSG_REQUEST_FUSION>> fusionsToEvolve(const Seat& seat, const MSG_HERO_DB& hero)
{
    // One stock for all materials, as they may need the same parts. An empty plan means that
    // everything is in the bag already, which is not the same as no plan.
    std::map<uint16_t, int> stock;
    std::vector<MSG_REQUEST_FUSION> plan;
    for (const auto& [item, count] : evolutionPrice(kindOf(seat, hero)).materials)
        if (!planFusions(seat, item, count, stock, plan))
            return std::nullopt;
    return plan;
}

bool waitsToEvolve(const Seat& seat, const MSG_HERO_DB& hero)
{
    return isAtLevelCap(seat.tables(), hero) && kindOf(seat, hero).EvolveID != 0 &&
           seat.account().level >= kEvolutionLevel;
}

/// False while an evolution waits only for gold.
bool evolve(Seat& seat)
{
    for (const MSG_HERO_DB& hero : favourites(seat)) {
        const auto fusions = waitsToEvolve(seat, hero) ? fusionsToEvolve(seat, hero) : std::nullopt;
        for (const MSG_REQUEST_FUSION& fusion : fusions.value_or(std::vector<MSG_REQUEST_FUSION>()))
            seat.tryTo(fusion);
        // Reached with the materials planned for, so a refusal is put down to gold. Stopping here
        // also keeps `growHeroes` from spending that gold on food.
        if (fusions && !seat.tryTo(MSG_REQUEST_EVOLUTION_HERO{.heroId = hero.id}))
            return false;
    }
    return true;
}

/// The favourite of the lowest level eats what the gold allows.
bool feed(Seat& seat)
{
    Heroes hungry = favourites(seat);
    std::erase_if(hungry, [&](auto& hero) { return isAtLevelCap(seat.tables(), hero); });
    if (hungry.empty())
        return false;

    // Among equal levels the first wins, which is the most promising, as the favourites come in
    // that order.
    const MSG_HERO_DB eater = std::ranges::min(hungry, {}, &MSG_HERO_DB::level);
    MSG_REQUEST_DEVOUR_HERO meal{.heroId = eater.id};
    int32_t exp = 0;
    for (const MSG_HERO_DB& food : spareHeroes(seat)) {
        const int32_t more = exp + expAsFood(seat.tables(), food);
        // Skips rather than stops, since a smaller hero further on may still be affordable. The
        // cap is tested with the food chosen so far, so the last one may overshoot it, but nothing
        // is added after that. Gold heroes are left for `sellTreasure`.
        if (meal.count == kMostFoodHeroes || isGoldHero(food.baseId) || feedingPrice(more) > seat.account().gold ||
            isAtLevelCap(seat.tables(), afterFeeding(seat.tables(), eater, exp)))
            continue;
        meal.materials[meal.count++] = food.id;
        exp = more;
    }
    // A meal worth 1500 is put off unless it fills all places. False ends the loop in
    // `growHeroes`.
    return (meal.count == kMostFoodHeroes || exp >= kSmallestMeal) && seat.tryTo(meal);
}

void sellTreasure(Seat& seat)
{
    constexpr uint8_t kMostSold = 12;
    MSG_REQUEST_SELL_HERO sale;
    for (const MSG_HERO_DB& hero : spareHeroes(seat))
        if (isGoldHero(hero.baseId) && sale.count < kMostSold)
            sale.heroes[sale.count++] = hero.id;
    if (sale.count > 0)
        seat.tryTo(sale);
}

void composeHeroes(Seat& seat)
{
    // Goes through a copy, because a granted fusion can change the bag during the loop.
    for (const auto& [id, count] : std::map(seat.account().items))
        if (const T_ItemInfo* item = seat.tables().getItemInfo(id); count > 0 && item->Type == kItemFragment)
            seat.tryTo(MSG_REQUEST_FUSION{.fusionId = item->FusionID, .count = 1});
}

void advance(Seat& seat)
{
    // The gold is read again for each hero, as the one before may have spent it.
    for (const MSG_HERO_DB& hero : favourites(seat))
        if (seat.account().level >= kAdvanceLevel && seat.account().gold > kGoldBeforeAdvancing)
            seat.tryTo(MSG_REQUEST_ADVANCE_HERO{.heroId = hero.id});
}

/// Who would complete a bond of the team, as far as the places go.
std::vector<uint32_t> bondMembers(const Seat& seat, const Heroes& team)
{
    std::vector<uint32_t> standing;
    for (const MSG_HERO_DB& hero : team)
        standing.push_back(hero.id);

    for (const MSG_HERO_DB& hero : team) {
        const T_Fetters_Info* family = seat.tables().getFettersInfo(uint8_t(kindOf(seat, hero).FetterID));
        for (const T_Fetters& bond : family->Fetters) {
            // A trial copy: heroes are added for this bond alone, and it replaces `standing` only
            // if the bond is complete and everybody fits. Otherwise the places stay free for the
            // next bond.
            std::vector<uint32_t> with = standing;
            const auto joins = [&](uint16_t member) {
                const auto isMember = [&](uint32_t id) {
                    return kindOf(seat, seat.account().heroes.at(id)).FetterID == member;
                };
                // Adds one hero at most: as soon as the member is present, further heroes of the
                // same kind are passed over. A member who already stands there takes no extra
                // place.
                for (const auto& [id, other] : seat.account().heroes)
                    if (isMember(id) && std::ranges::none_of(with, isMember))
                        with.push_back(id);
                return std::ranges::any_of(with, isMember);
            };
            if (std::ranges::all_of(bond.FetterIDs, joins) && with.size() <= kTeamSize + kFetterSlotsOnWire)
                standing = with;
        }
    }
    // The team was only there to be counted; the answer holds just the heroes added to it.
    return {standing.begin() + std::ssize(team), standing.end()};
}

void arrange(Seat& seat)
{
    const Heroes team = bestFour(seat, strengthOf);
    MSG_REQUEST_FORMATION_HERO fighters;
    std::ranges::transform(team, fighters.heroes.begin(), &MSG_HERO_DB::id);
    MSG_REQUEST_EXTRA_JUNIOR_FORMATION bonds;
    if (seat.account().level >= kBondLevel)
        std::ranges::copy(bondMembers(seat, team), bonds.heroes.begin());

    // Compares regardless of order, so the same heroes in other places cause no request and cost
    // no time.
    const auto differs = [&](const auto& wanted, size_t first) {
        return !std::is_permutation(wanted.begin(), wanted.end(), seat.account().formations[0].begin() + first,
                                    [](uint32_t one, uint32_t other) { return one == other; });
    };
    // One who moves up from a bond place must leave that first.
    if (differs(fighters.heroes, 0) && !seat.tryTo(fighters)) {
        seat.tryTo(MSG_REQUEST_EXTRA_JUNIOR_FORMATION{});
        seat.tryTo(fighters);
    }
    // Compared with the account as it is after the fighters' request, so bonds that were cleared
    // to let someone move up are set again.
    if (differs(bonds.heroes, kTeamSize))
        seat.tryTo(bonds);
}

} // namespace

void growHeroes(Seat& seat)
{
    // New heroes come first so that they can be ranked, and the formation is set before anybody is
    // sold or eaten, because that is what protects its members. Sales come before the growth that
    // needs the gold.
    composeHeroes(seat);
    arrange(seat);
    sellTreasure(seat);
    // Evolving applies to heroes at the cap, feeding to those below it, so the two take turns. It
    // ends when an evolution waits for gold or no worthwhile meal is left.
    while (evolve(seat) && feed(seat)) {
    }
    advance(seat);
    // Growth has changed the strengths, so the best four may be others now.
    arrange(seat);
    if (!server::hasRoomForHeroes(seat.account(), seat.tables()))
        seat.tryTo(MSG_REQUEST_UNLOCK_HEROGRID{});
}

Need greatestNeed(const Seat& seat)
{
    // The first favourite that waits to evolve decides: if its materials are there or can be
    // fused, only gold is missing.
    for (const MSG_HERO_DB& hero : favourites(seat))
        if (waitsToEvolve(seat, hero))
            return fusionsToEvolve(seat, hero) ? Need::Gold : Need::Materials;

    int32_t food = 0;
    for (const MSG_HERO_DB& hero : spareHeroes(seat))
        food += expAsFood(seat.tables(), hero);
    // Gold is short if it can't pay for feeding all spare heroes at once; otherwise there is too
    // little to feed.
    return feedingPrice(food) > seat.account().gold ? Need::Gold : Need::Food;
}

std::vector<MSG_HERO_DB> teamOf(const Seat& seat)
{
    Heroes team;
    for (uint32_t id : std::span(seat.account().formations[0]).first(kTeamSize))
        if (id != 0)
            team.push_back(seat.account().heroes.at(id));
    return team;
}

uint32_t powerOf(const Seat& seat)
{
    uint32_t power = 0;
    for (const MSG_HERO_DB& hero : teamOf(seat))
        power += powerOf(seat, hero);
    return power;
}
