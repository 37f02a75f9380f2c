/*
 * Sells and opens eggs that hold either a whole hero or fragments of one. openEggs checks the
 * order, the room and the payment, has hatchAll draw the contents, then puts them into the account
 * and the reply. The odds depend on the way of paying, and a batch is sure to hold a rare hero.
 * The free egg hangs on a due time in the account's shop, which the payment, the reply and the
 * base data share.
 */
#include "Clock.h"
#include "HeroRecords.h"
#include "Luck.h"
#include "ShopRules.h"
#include "Topic.h"

namespace server {

namespace {

using Draw = MSG_REQUEST_RANDOM;
using Hatched = MSG_RESP_RANDOM;

constexpr int32_t kSecondsToFreeEgg = 8 * 60 * 60;

struct EggOdds {
    /// In percent: fragments, then heroes of 1 to 6 stars.
    std::array<int, 7> weights;
    uint8_t fragments = 0;
    int fewestFragmentStars = 0;
    int mostFragmentStars = 0;
};

// Each row adds up to 100. This egg gives fragments in 15 of 100 cases, 3 at a time, of a hero
// with 2 to 3 stars.
constexpr EggOdds kFriendshipEgg{{15, 55, 25, 5, 0, 0, 0}, 3, 2, 3};
constexpr EggOdds kDiamondEgg{{10, 0, 25, 45, 15, 4, 1}, 10, 4, 6};

struct Content {
    const T_HeroInfo* hero = nullptr;
    /// 0 for the whole hero.
    uint8_t fragments = 0;
};

Content hatch(Session& session, const EggOdds& odds)
{
    engine::Random& random = session.realm.random;
    // The index drawn is also the number of stars, with 0 left for fragments.
    if (const size_t stars = anyByWeight(random, odds.weights); stars > 0)
        return {&anyHeroOfGrade(random, session.tables, int(stars))};
    const int stars = anyBetween(random, odds.fewestFragmentStars, odds.mostFragmentStars);
    return {&anyHeroOfGrade(random, session.tables, stars), odds.fragments};
}

bool isRare(const Content& content)
{
    // Fragments don't count, however many stars their hero has.
    return content.fragments == 0 && content.hero->Star >= kRareStars;
}

std::vector<Content> hatchAll(Session& session, const Draw& draw)
{
    // The free egg has the odds of the diamond egg too.
    const EggOdds& odds = draw.price == Draw::kFriendShip ? kFriendshipEgg : kDiamondEgg;
    std::vector<Content> contents(draw.count);
    std::ranges::generate(contents, [&] { return hatch(session, odds); });

    if (draw.count == kEggsInABatch && std::ranges::none_of(contents, isRare)) {
        // Only one egg, at a random place, is drawn again until it is rare. The odds must give
        // whole heroes of kRareStars or more some weight, or this would never end.
        Content& promised = contents[session.realm.random.below(draw.count)];
        while (!isRare(promised))
            promised = hatch(session, odds);
    }
    return contents;
}

bool payForEggs(Session& session, const Draw& draw)
{
    Account& account = session.account;
    const CGameXML& prices = session.realm.prices;
    if (draw.price == Draw::kFriendShip)
        return pay(account.friendship, prices.getTwistedFreOnce());
    if (draw.price == Draw::kCredit)
        return pay(account.credit, draw.count == 1 ? prices.getTwistedDiaOnce() : prices.getTwistedDiaMul());

    const int64_t due = std::exchange(account.shop.freeEggDue, engine::Clock::epochSeconds() + kSecondsToFreeEgg);
    return secondsUntil(due) <= kSecondsOfGrace;
}

/// Also the refusal.
Hatched nothingHatched(const Session& session, const Draw&)
{
    return {.freeRandomCD = uint32_t(secondsUntil(session.account.shop.freeEggDue))};
}

bool openEggs(Session& session, const Draw& draw)
{
    const bool isBatch = draw.count == kEggsInABatch && draw.price == Draw::kCredit;
    require(draw.price <= Draw::kCredit && (draw.count == 1 || isBatch), "there is no such egg");
    Account& account = session.account;
    // Room is needed for each egg as if it held a hero, since the contents are drawn later. It is
    // checked before the payment, so full slots cost nothing.
    if (!hasRoomForHeroes(account, session.tables, draw.count) || !payForEggs(session, draw))
        return false;

    // Made after the payment, so that a free egg's reply carries the new countdown.
    Hatched reply = nothingHatched(session, draw);
    for (const auto& [hero, fragments] : hatchAll(session, draw)) {
        if (fragments > 0)
            addItem(account, fragmentOf(*hero), fragments);
        else
            addHero(account, hero->ID);
        // Counted per egg, because one call advances a task by only one.
        countDeed(account, session.tables, Deed::OpenEgg);

        reply.kinds[reply.count] = fragments > 0 ? Hatched::kItem : Hatched::kHero;
        reply.ids[reply.count] = fragments > 0 ? fragmentOf(*hero) : hero->ID;
        // A whole hero has 0 fragments and is shown as 1.
        reply.amounts[reply.count] = std::max<uint8_t>(fragments, 1);
        ++reply.count;
    }
    addToMark(account, Mark::EggsOpened, draw.count);
    session.reply(reply);
    return true;
}

void shortenFreeEgg(Session& session)
{
    shortenTimer(session.account.shop.freeEggDue, kSecondsToFreeEgg);
}

void fillFreeEgg(const Session& session, MSG_RESP_PLAYER_DATA_BASE& base)
{
    base.freeRandomCD = secondsUntil(session.account.shop.freeEggDue);
}

} // namespace

Topic eggTopic()
{
    Topic topic;
    // The refusal is given as a function, because its countdown depends on the session.
    topic.routes = {route(openEggs, nothingHatched)};
    topic.passTime = shortenFreeEgg;
    topic.fillBaseData = fillFreeEgg;
    return topic;
}

} // namespace server
