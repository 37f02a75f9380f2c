// Looking at other players: one by one, and in the arena's ranking.

#include "DungeonRecords.h"
#include "FriendRules.h"
#include "MadeUpPlayers.h"
#include "PlayerPower.h"
#include "Topic.h"

namespace server {

namespace {

using Board = MSG_RESP_LEADER_BOARD;

bool tellProfile(Session& session, const MSG_REQUEST_PLAYER_BASEINFO& request)
{
    // This takes the purposes as one unbroken range, so a new one must lie between these two or
    // move a bound.
    require(request.purpose >= kPurposeFriend && request.purpose <= kPurposeSearch, "no such purpose");
    // An id wins over a name; the name is looked up only when the id is 0.
    const int64_t userId = request.userId != 0 ? request.userId.get() : userIdOf(session.realm, request.name.str());
    const bool isNeighbour =
        request.purpose == kPurposeFriend || request.purpose == kPurposeApplicant || request.purpose == kPurposeSearch;
    std::optional<Profile> profile = isNeighbour ? neighbourOf(session, userId) : profileOf(session.realm, userId);
    if (!profile)
        return false;
    profile->purpose = request.purpose;
    session.reply(*profile);
    return true;
}

// A function instead of a fixed message, because the refusal repeats the id and purpose that were
// asked for. After a search by name that id is 0.
Profile nobody(const Session&, const MSG_REQUEST_PLAYER_BASEINFO& request)
{
    return {.userId = request.userId, .purpose = request.purpose, .result = kNoSuchPlayer};
}

/// User ids, the strongest team first.
std::vector<int64_t> arenaRanking(const Realm& realm)
{
    // A multimap, since players of equal power must all keep their row; they stay in the order in
    // which they were added.
    std::multimap<uint32_t, int64_t, std::greater<>> byPower;
    for (const Profile& profile : allProfiles(realm))
        byPower.emplace(arenaPower(realm.tables, profile.heroes), profile.userId);
    return rowsFrom(byPower, [](uint32_t, int64_t userId) { return userId; });
}

bool tellArenaPage(Session& session, const MSG_REQUEST_BATTLE_RANK& request)
{
    const std::vector<int64_t> ranking = arenaRanking(session.realm);
    // For a player who isn't in the ranking the search ends at the end, which makes this equal to
    // the size.
    const auto own = static_cast<uint32_t>(std::ranges::find(ranking, session.account.userId) - ranking.begin());
    const bool isRanked = own < ranking.size();
    const auto lastPage = static_cast<uint32_t>((ranking.size() - 1) / kRanksPerPage);
    // kNoData asks for the page with the player's own row. Rows and pages count from 0: with ten
    // ranks a page, row 23 is on page 2.
    const uint32_t page = request.page == Board::kNoData && isRanked ? own / kRanksPerPage : request.page.get();
    if (page > lastPage)
        return false;

    // The rank that is told counts from 1, unlike the page beside it. The number of the last page
    // travels in ownValue.
    session.reply(Board{.ownRank = isRanked ? own + 1 : Board::kNoData, .page = page, .ownValue = lastPage},
                  pageOf(ranking, page, kRanksPerPage));
    return true;
}

} // namespace

Topic rankingTopic()
{
    Topic topic;
    topic.routes = {
        readOnly(route(tellProfile, nobody)),
        readOnly(route(tellArenaPage, Board{.ownRank = Board::kNoData, .page = Board::kNoData})),
    };
    return topic;
}

} // namespace server
