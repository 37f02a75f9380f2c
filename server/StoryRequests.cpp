/*
 * Pays out the chests that a world's stars open, and tells the client at login of its stars and
 * claimed chests. For each world the account keeps the star threshold of the last chest claimed,
 * and the next chest is worked out from that.
 */
#include "DungeonRecords.h"
#include "Topic.h"

namespace server {

namespace {

int starsInWorld(const Account& account, const T_WorldInfo& world)
{
    int stars = 0;
    for (uint16_t stage : world.DungeonIDs)
        stars += starsOf(account, stage);
    return stars;
}

/// The request names the world only: its chests open in order.
bool claimStarChest(Session& session, const MSG_REQUEST_DUNGEON_STAR_REWARD& request)
{
    const T_WorldInfo* world = session.tables.getWorldInfo(request.worldId);
    const T_DungeonReward_Info* chests = session.tables.getDungeonRewardInfo(request.worldId);
    require(world && chests, "there is no such world with chests");

    Account& account = session.account;
    // Taken after the check, so an unknown world gets no entry.
    uint8_t& claimed = account.claimedStars[request.worldId];
    // The first threshold above the last one claimed, which needs Stars in rising order. With 10,
    // 20, 30 and 10 claimed, the next is 20; with 0 claimed it is 10.
    const auto next = std::ranges::upper_bound(chests->Stars, claimed);
    if (next == chests->Stars.end() || starsInWorld(account, *world) < *next)
        return false;

    // Types and Nums are read at the same place as the threshold.
    const auto chest = static_cast<size_t>(next - chests->Stars.begin());
    earn(chests->Types[chest] == kChestOfGold ? account.gold : account.credit, chests->Nums[chest]);
    // The threshold is kept, not the player's stars, so no chest is skipped when several are open.
    claimed = *next;
    session.reply(MSG_RESP_DUNGEON_STAR_REWARD{.worldId = request.worldId});
    return true;
}

void sendProgress(Session& session)
{
    const Account& account = session.account;
    session.sendPages<MSG_RESP_PLAYER_DATA_DUNGEON>(rowsFrom(account.stars, [](uint16_t id, uint8_t stars) {
        return MSG_DUNGEON_DB{.id = id, .score = static_cast<int8_t>(stars)};
    }));

    MSG_RESP_PLAYER_DATA_DUNGEON_STAR_REWARD chests;
    for (const auto& [world, stars] : account.claimedStars) {
        // The record has a fixed number of places; worlds beyond it are left out.
        if (chests.count == chests.worlds.size())
            break;
        chests.worlds[chests.count] = world;
        chests.stars[chests.count++] = stars;
    }
    session.send(chests);
}

} // namespace

Topic storyTopic()
{
    Topic topic;
    topic.routes = {
        route(claimStarChest, MSG_RESP_DUNGEON_STAR_REWARD{}),
    };
    topic.sendAtLogin = sendProgress;
    return topic;
}

} // namespace server
