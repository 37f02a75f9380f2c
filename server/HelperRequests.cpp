// The players who offer to lend a hero for a fight: up to three friends first, then made-up strangers.

#include "Clock.h"
#include "DungeonRecords.h"
#include "FriendRules.h"
#include "Helpers.h"
#include "MadeUpPlayers.h"
#include "Topic.h"
#include "UniqueSkills.h"

namespace server {

namespace {

/// Shorter than five fights, or a quick player would use them all up.
constexpr int32_t kSecondsOfSameHelpers = 120;
constexpr size_t kHelpersOnOffer = 5;
/// The other places are for strangers, who may become friends.
constexpr size_t kFriendsFirst = 3;
constexpr int kNewcomersLevel = 3;
/// Far from the ids of the player's own heroes.
constexpr uint32_t kAidHeroId = 900'000'000;

MSG_AID_DB offerOf(const Profile& profile)
{
    const MSG_HERO_DB& hero = profile.heroes[0];
    return {.userId = profile.userId,
            .name = profile.name,
            .baseId = hero.baseId,
            .level = hero.level,
            .advance = hero.advance,
            .fosterHp = hero.fosterHp,
            .fosterAttack = hero.fosterAttack,
            .fosterSpeed = hero.fosterSpeed};
}

/// The tutorial tells newcomers that a helper flies in their hero's place.
bool suits(const Account& account, const Profile& profile, const CStaticDB& tables)
{
    const T_HeroInfo* hero = tables.getHeroInfo(profile.heroes[0].baseId);
    const T_SkillInfo* skill = hero ? tables.getSkillInfo(hero->ActiveSklID) : nullptr;
    return account.level > kNewcomersLevel || !skill || !fight::staysInPlace(*skill);
}

/// Draws from these players until so many helpers are on offer.
void drawFrom(Session& session, std::vector<int64_t>& players, size_t most)
{
    while (!players.empty() && session.helpers.size() < most) {
        std::swap(players[session.realm.random.below(static_cast<int>(players.size()))], players.back());
        if (const MadeUpPlayer* player = findMadeUpPlayer(players.back()))
            catchUp(session, *player);
        if (const std::optional<Profile> profile = neighbourOf(session, players.back());
            profile && suits(session.account, *profile, session.tables))
            session.helpers.push_back(offerOf(*profile));
        players.pop_back();
    }
}

void drawHelpers(Session& session)
{
    const std::set<int64_t>& befriended = session.account.friends.friends;
    std::vector<int64_t> friends(befriended.begin(), befriended.end());
    std::vector<int64_t> strangers;
    for (const MadeUpPlayer& player : madeUpPlayers())
        if (!befriended.contains(player.userId()))
            strangers.push_back(player.userId());

    session.helpers.clear();
    drawFrom(session, friends, kFriendsFirst);
    drawFrom(session, strangers, kHelpersOnOffer);
    drawFrom(session, friends, kHelpersOnOffer);
    session.helpersGoodUntil = engine::Clock::epochSeconds() + kSecondsOfSameHelpers;
}

bool offerHelpers(Session& session, const MSG_REQUEST_AID_PLAYER& request)
{
    require(request.refresh <= 1, "the refresh flag is neither 0 nor 1");
    if (request.refresh && !pay(session.account.gold, kGoldForNewHelpers))
        return false;

    shortenTimer(session.helpersGoodUntil, kSecondsOfSameHelpers);
    if (request.refresh || secondsUntil(session.helpersGoodUntil) == 0)
        drawHelpers(session);
    session.reply(MSG_RESP_AID_PLAYER{.result = 1, .coolDown = secondsUntil(session.helpersGoodUntil)},
                  session.helpers);
    return true;
}

} // namespace

std::optional<MSG_HERO_DB> takeHelper(Session& session, int64_t userId)
{
    const auto found = std::ranges::find_if(session.helpers, [=](auto& helper) { return helper.userId == userId; });
    if (found == session.helpers.end())
        return std::nullopt;
    MSG_HERO_DB hero = lentHero(*found);
    hero.id = kAidHeroId;
    session.helpers.erase(found);
    return hero;
}

void thankHelper(Session& session, int64_t userId)
{
    Account& account = session.account;
    const CGameXML& prices = session.realm.prices;
    earn(account.friendship,
         account.friends.friends.contains(userId) ? prices.getAidFriend() : prices.getUnAidFriend());
    countDeed(account, session.tables, Deed::TakeHelper);
}

Topic helperTopic()
{
    Topic topic;
    topic.routes = {route(offerHelpers, MSG_RESP_AID_PLAYER{})};
    return topic;
}

} // namespace server
