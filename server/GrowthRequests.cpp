/*
 * Handles the requests that make heroes stronger or trade them for jade: feeding, evolving,
 * advancing, training and refining. The handlers look heroes up in the session's account, check
 * the rules, take what it costs, change the record and reply; one that answers false does so
 * before any reply. Training is spread over two requests: a rolled result waits in
 * growth.trainingResults until it is added to the hero or dropped. The handlers leave here as the
 * routes of one topic.
 */
#include "GrowthRules.h"
#include "HeroRecords.h"
#include "Luck.h"
#include "Topic.h"

namespace server {

namespace {

struct Range {
    int lowest = 0;
    int highest = 0;
};

/// What one roll of training changes. Paid in diamonds, it never takes away.
constexpr Range kHpRoll{-4, 12};
constexpr Range kAttackRoll{-1, 2};
constexpr Range kSpeedRoll{-2, 6};

// The pointer leads into the account itself, so writing through it changes the hero for good, and
// it dangles once that hero is taken away. Null means that the player has no such hero.
MSG_HERO_DB* findHero(Account& account, uint32_t id)
{
    const auto found = account.heroes.find(id);
    return found != account.heroes.end() ? &found->second : nullptr;
}

/// Takes a spare hero, and answers what it was.
std::optional<MSG_HERO_DB> consume(Account& account, uint32_t id)
{
    const MSG_HERO_DB* owned = findHero(account, id);
    // The copy has to be made before takeSpareHero, as the pointer leads to the very record that
    // is taken.
    const MSG_HERO_DB hero = owned ? *owned : MSG_HERO_DB{};
    return takeSpareHero(account, id) ? std::optional(hero) : std::nullopt;
}

/// All of a price but its offering.
bool charge(Account& account, const GrowthPrice& price)
{
    const auto take = [&](const auto& material) { return takeItem(account, material.item, material.count); };
    // The chain stops at the first part that can't be paid, so the later ones are then left alone.
    // A price without materials passes all_of.
    return pay(account.gold, price.gold) && pay(account.soul, price.soul) && pay(account.credit, price.diamonds) &&
           std::ranges::all_of(price.materials, take);
}

bool feed(Session& session, const MSG_REQUEST_DEVOUR_HERO& request)
{
    // This also guards the call of first() below, which is undefined for a count beyond the array.
    require(request.count >= 1 && request.count <= kMostFoodHeroes, "a hero is fed one to six others");
    Account& account = session.account;
    MSG_HERO_DB* hero = findHero(account, request.heroId);
    if (!hero || isAtLevelCap(session.tables, *hero))
        return false;

    const auto eaten = std::span(request.materials).first(request.count);
    int32_t exp = 0;
    for (uint32_t id : eaten) {
        // A hero can't eat itself: that would take away the record that the pointer above leads
        // to. An id listed twice fails as well, since its hero is gone by then.
        const auto food = id != request.heroId ? consume(account, id) : std::nullopt;
        if (!food)
            return false;
        exp += expAsFood(session.tables, *food);
    }
    // The price depends on the experience of all the food together, so it can only be paid after
    // the loop.
    if (!pay(account.gold, feedingPrice(exp)))
        return false;

    *hero = afterFeeding(session.tables, *hero, exp);
    // One feeding is one deed, however many heroes were eaten.
    countDeed(account, session.tables, Deed::LevelUpHero);
    session.reply(MSG_RESP_DEVOUR_HERO{.heroId = hero->id, .level = hero->level, .exp = hero->exp}, eaten);
    return true;
}

bool evolve(Session& session, const MSG_REQUEST_EVOLUTION_HERO& request)
{
    Account& account = session.account;
    MSG_HERO_DB* hero = findHero(account, request.heroId);
    const T_HeroInfo* kind = hero ? session.tables.getHeroInfo(hero->baseId) : nullptr;
    // The order matters: kind is null for an unknown hero, an EvolveID of 0 means that there is no
    // further form, and charge comes last so that a refusal on other grounds costs nothing.
    if (!kind || kind->EvolveID == 0 || !isAtLevelCap(session.tables, *hero) || !charge(account, evolutionPrice(*kind)))
        return false;

    // Only the kind changes here; level and training stay in the record. The pointer to the old
    // kind's row remains good for the next line.
    hero->baseId = kind->EvolveID;
    account.atlas.insert(kind->EvolveID);
    session.reply(MSG_RESP_EVOLUTION_HERO{.hero = *hero});
    return true;
}

bool advance(Session& session, const MSG_REQUEST_ADVANCE_HERO& request)
{
    Account& account = session.account;
    MSG_HERO_DB* hero = findHero(account, request.heroId);
    const auto price = hero ? advancePrice(session.tables, *hero) : std::nullopt;
    // The client drops whatever hero it has offered, so one that isn't needed is refused too.
    if (!price || price->needsOffering != (request.materialId != 0) || !charge(account, *price))
        return false;
    if (price->needsOffering) {
        // Offering the hero itself is refused before consume, or the hero pointer would dangle.
        // The family is compared on the copy that consume returns, because the offering has left
        // the account by then.
        const auto offering = request.materialId != hero->id ? consume(account, request.materialId) : std::nullopt;
        if (!offering || !areOfOneFamily(session.tables, *hero, *offering))
            return false;
    }

    hero->advance = nextAdvance(hero->advance);
    session.reply(
        MSG_RESP_ADVANCE_HERO{.result = 1, .stage = advanceStage(hero->advance), .step = advanceStep(hero->advance)});
    return true;
}

// Rolls the changes and stores them, but leaves the hero as it is until the player decides.
// Training with credit also needs a VIP level that allows it, and the price is taken last, after
// the other checks.
bool train(Session& session, const MSG_REQUEST_FOSTER_HERO& request)
{
    require(std::ranges::count(kTrainingRolls, request.times) > 0, "training comes in 1, 5 or 10 rolls");
    Account& account = session.account;
    const MSG_HERO_DB* hero = findHero(account, request.heroId);
    if (!hero || isFullyTrained(session.tables, *hero) || (request.withCredit && !vipLevelOf(account).creditFoster) ||
        !charge(account, trainingPrice(session.realm.prices, request.withCredit, request.times)))
        return false;

    // Answers the change that really fits, not the sum rolled. With a value of 95, a cap of 100
    // and a sum of 12 it is 5; with a value of 3 and a sum of -8 it is -3. A value already above
    // its cap isn't pulled down to it, as the larger of both is the limit. Ten rolls of at most 12
    // make 120, which still fits int8_t; wider ranges or more rolls would need a wider type.
    const auto roll = [&](Range range, int value, uint32_t cap) {
        const int lowest = request.withCredit ? 0 : range.lowest;
        int change = 0;
        for (int i = 0; i < request.times; ++i)
            change += anyBetween(session.realm.random, lowest, range.highest);
        return static_cast<int8_t>(std::clamp(value + change, 0, std::max<int>(cap, value)) - value);
    };
    const T_HeroInfo& kind = *session.tables.getHeroInfo(hero->baseId);
    // Braces are evaluated from left to right, so hp is rolled before attack and speed. Another
    // order would give other results for the same seed.
    const MSG_RESP_FOSTER_HERO result{.result = 1,
                                      .hpChange = roll(kHpRoll, hero->fosterHp, kind.FosterHpMax),
                                      .attackChange = roll(kAttackRoll, hero->fosterAttack, kind.FosterAttackMax),
                                      .speedChange = roll(kSpeedRoll, hero->fosterSpeed, kind.FosterSpeedMax)};

    auto& held = account.growth.trainingResults;
    // Heroes may have been eaten, sold or refined since their roll, and their results would
    // otherwise pile up.
    std::erase_if(held, [&](const auto& entry) { return !account.heroes.contains(entry.first); });
    // A new roll replaces one that was not decided on; the two are not added up.
    held[hero->id] = {result.hpChange, result.attackChange, result.speedChange};
    session.reply(result);
    return true;
}

bool keepTraining(Session& session, const MSG_REQUEST_FOSTER_SURE& request)
{
    MSG_HERO_DB* hero = findHero(session.account, request.heroId);
    if (!hero)
        return false;

    // Without a result the totals are answered all the same: the first answer may have been lost on its way.
    if (const auto held = session.account.growth.trainingResults.extract(hero->id)) {
        // The entry has been extracted from the map, so a repeated request adds nothing more.
        const auto [hp, attack, speed] = held.mapped();
        // The changes may be negative. They were clamped against the totals at the time of the
        // roll, so a total that hasn't changed since can't drop below 0: 3 with a change of -3
        // becomes 0.
        hero->fosterHp = static_cast<uint16_t>(hero->fosterHp + hp);
        hero->fosterAttack = static_cast<uint16_t>(hero->fosterAttack + attack);
        hero->fosterSpeed = static_cast<uint16_t>(hero->fosterSpeed + speed);
    }
    session.reply(MSG_RESP_FOSTER_SURE{
        .result = 1, .hp = hero->fosterHp, .attack = hero->fosterAttack, .speed = hero->fosterSpeed});
    return true;
}

// Sends no reply and can't fail; without a stored result it does nothing.
void giveUpTraining(Session& session, const MSG_REQUEST_FOSTER_GIVEUP& request)
{
    session.account.growth.trainingResults.erase(request.heroId);
}

bool refine(Session& session, const MSG_REQUEST_SACRIFICE_HERO& request)
{
    require(request.count >= 1 && request.count <= kMostRefinedHeroes, "one to five heroes are refined at once");
    const auto refined = std::span(request.heroes).first(request.count);
    for (uint32_t id : refined) {
        const auto hero = consume(session.account, id);
        const T_HeroInfo* kind = hero ? session.tables.getHeroInfo(hero->baseId) : nullptr;
        // The kind is judged from the copy, after the hero has been taken.
        if (!kind || !canBeRefined(*kind))
            return false;
        earn(session.account.jade, kind->TempleStone);
        // Counted for each hero, unlike feeding, which counts once per request.
        countDeed(session.account, session.tables, Deed::RefineHero);
    }
    session.reply(MSG_RESP_SACRIFICE_HERO{}, refined);
    return true;
}

/// `advance HERO VALUE` and `training HERO HP ATTACK SPEED`, where the first hero is 1.
bool prepareGrowth(Account& account, const CStaticDB& tables, const std::string& word, std::span<const int32_t> numbers)
{
    // The caller has to pass at least one number, the hero's id.
    MSG_HERO_DB* hero = findHero(account, numbers[0]);
    if (hero && word == "advance" && numbers.size() == 2) {
        hero->advance = static_cast<uint16_t>(numbers[1]);
        // The number packs a stage and a step. The answer is whether the tables have a row for
        // that pair.
        return tables.getHeroAdvanceInfo(advanceStage(hero->advance), advanceStep(hero->advance));
    }
    if (hero && word == "training" && numbers.size() == 4) {
        hero->fosterHp = static_cast<uint16_t>(numbers[1]);
        hero->fosterAttack = static_cast<uint16_t>(numbers[2]);
        hero->fosterSpeed = static_cast<uint16_t>(numbers[3]);
        return true;
    }
    return false;
}

} // namespace

Topic growthTopic()
{
    // The client shows nothing for a reply without rows.
    const MessageBytes nothingRefined = encode(MSG_RESP_SACRIFICE_HERO{}, std::vector<le<uint32_t>>(1));

    Topic topic;
    topic.routes = {
        route(feed, MSG_RESP_DEVOUR_HERO{}),
        route(evolve, MSG_RESP_EVOLUTION_HERO{}),
        route(advance, MSG_RESP_ADVANCE_HERO{}),
        route(train, MSG_RESP_FOSTER_HERO{}),
        route(keepTraining, MSG_RESP_FOSTER_SURE{}),
        route(giveUpTraining),
        route(refine, nothingRefined),
    };
    topic.prepare = prepareGrowth;
    return topic;
}

} // namespace server
