/*
 * Arranges the player's heroes in formations, sells them, sells room for more, and tells the
 * client which ones there are. A formation is one array: the team stands in the first kTeamSize
 * places and the fetter slots follow. Both arranging requests go through the same check, so a hero
 * can't stand in both parts. The full lists go out at login, and later only what differs from
 * session.known.
 */
#include "HeroRecords.h"
#include "Topic.h"

namespace server {

namespace {

/// Puts heroes into the places of a formation from `first` on, unless one is not the player's or would stand twice.
bool place(Account& account, uint8_t formation, size_t first, std::span<const le<uint32_t>> heroes)
{
    require(formation < account.formations.size(), "there is no such formation");
    // This is a copy, so a refused arrangement leaves the stored one as it was. It also brings
    // along the places that the request doesn't mention.
    auto places = account.formations[formation];
    // The caller has to see to it that the heroes fit behind first.
    std::ranges::copy(heroes, places.begin() + first);
    // A 0 is an empty place and may repeat. The count runs over the whole formation: if hero 7
    // stands in a fetter slot, a team with 7 is refused until that slot is cleared.
    for (uint32_t hero : heroes)
        if (hero != 0 && (!account.heroes.contains(hero) || std::ranges::count(places, hero) > 1))
            return false;
    account.formations[formation] = places;
    return true;
}

bool arrangeFormation(Session& session, const MSG_REQUEST_FORMATION_HERO& request)
{
    // A team needs at least one hero.
    const bool isEmpty = std::ranges::all_of(request.heroes, [](uint32_t hero) { return hero == 0; });
    if (isEmpty || !place(session.account, request.formation, 0, request.heroes))
        return false;
    session.reply(MSG_RESP_FORMATION_HERO{.result = 1});
    return true;
}

bool arrangeFetterSlots(Session& session, const MSG_REQUEST_EXTRA_JUNIOR_FORMATION& request)
{
    // Unlike a team, these slots may all be 0, which clears them.
    if (!place(session.account, request.formation, kTeamSize, request.heroes))
        return false;
    session.reply(MSG_RESP_FETTER_FORMATION{.result = 1});
    return true;
}

bool buyHeroSlots(Session& session, const MSG_REQUEST_UNLOCK_HEROGRID& request)
{
    require(request.slots == kHeroSlotsPerPurchase, "slots come in fives");
    Account& account = session.account;
    // The limit is looked at before the payment, so nothing is paid once it is reached. It is
    // compared before the slots are added, so it has to be a multiple of a purchase if the total
    // is never to pass it.
    if (account.boughtHeroSlots >= kMostBoughtHeroSlots || !pay(account.credit, session.realm.prices.getUnlockGrid()))
        return false;
    account.boughtHeroSlots += request.slots;
    session.reply(MSG_RESP_UNLOCK_HEROGRID{.slots = request.slots});
    return true;
}

bool sellHeroes(Session& session, const MSG_REQUEST_SELL_HERO& request)
{
    require(request.count >= 1 && request.count <= kMostSoldHeroes, "a sale is of 1 to 12 heroes");
    Account& account = session.account;
    const auto sold = std::span(request.heroes).first(request.count);
    for (uint32_t hero : sold) {
        const auto owned = account.heroes.find(hero);
        const T_HeroInfo* kind =
            owned != account.heroes.end() ? session.tables.getHeroInfo(owned->second.baseId) : nullptr;
        // The row of the tables outlives the sale, but the iterator doesn't: nothing may be read
        // through it after takeSpareHero. An id listed twice is not found the second time.
        if (!kind || !takeSpareHero(account, hero))
            return false;
        earn(account.gold, kind->SellPrice);
    }
    session.reply(MSG_RESP_SELL_HERO{}, sold);
    return true;
}

// Copies only the team's places; the fetter slots reach the client through sendHeroes.
void fillFormations(const Session& session, MSG_RESP_PLAYER_DATA_BASE& base)
{
    const Account& account = session.account;
    base.heroCashGrid = account.boughtHeroSlots;
    base.currentFormation = account.formationInUse;
    for (size_t formation = 0; formation < kFormationsOnWire; ++formation)
        std::copy_n(account.formations[formation].begin(), kTeamSize, base.formations[formation].begin());
}

void sendHeroes(Session& session)
{
    const Account& account = session.account;
    session.sendPages<MSG_RESP_PLAYER_DATA_HERO>(
        rowsFrom(account.heroes, [](uint32_t, const MSG_HERO_DB& hero) { return hero; }));
    session.sendPages<MSG_RESP_PLAYER_DATA_HEROGRAPH>({account.atlas.begin(), account.atlas.end()});

    MSG_RESP_PLAYER_DATA_JUNIOR_FORMATION places;
    // Whole formations are copied here, team and fetter slots together.
    for (size_t formation = 0; formation < kFormationsOnWire; ++formation)
        std::ranges::copy(account.formations[formation], places.formations[formation].begin());
    session.send(places);
}

/// Heroes leave only through the ids in a reply.
void pushHeroes(Session& session)
{
    eachChange(session.account.heroes, session.known.heroes,
               [&](uint32_t, const MSG_HERO_DB& hero) { session.send(MSG_RESP_UPDATE_HERO{.hero = hero}); });
    // Only additions are looked for. An evolved hero's new kind, for example, is announced here.
    for (uint16_t kind : session.account.atlas)
        if (!session.known.atlas.contains(kind))
            session.send(MSG_RESP_ADD_HERO_GRAPH{.baseId = kind});
}

} // namespace

// Besides its routes this topic fills the base data, sends the lists at login and pushes changes.
Topic heroTopic()
{
    Topic topic;
    topic.routes = {
        route(arrangeFormation, MSG_RESP_FORMATION_HERO{}),
        route(arrangeFetterSlots, MSG_RESP_FETTER_FORMATION{}),
        route(sellHeroes, MSG_RESP_SELL_HERO{}),
        route(buyHeroSlots, MSG_RESP_UNLOCK_HEROGRID{}),
    };
    topic.fillBaseData = fillFormations;
    topic.sendAtLogin = sendHeroes;
    topic.pushChanges = pushHeroes;
    return topic;
}

} // namespace server
