/*
 * Keeps dungeon stars, claimed star chests, helpers on offer, the interrupted fight and the tower
 * sweep. Login replies fill the maps, and wins then raise single scores. World totals and the best
 * helper are computed anew at each call from these maps and the static tables.
 */
#include "PlayerDungeons.h"

#include "Clock.h"
#include "DungeonRecords.h"
#include "FriendRules.h"
#include "PlayerHelpers.h"
#include "PlayerPower.h"
#include "StaticDB.h"

namespace {

uint8_t starsOf(const MSG_DUNGEON_DB& cleared)
{
    // Negative scores count as 0; cast directly, -1 would become 255 stars.
    return static_cast<uint8_t>(std::max<int8_t>(cleared.score, 0));
}

} // namespace

void PlayerDungeons::forgetDungeons()
{
    // The elite, tower and world boss counters aren't reset here; setGDPlayerDataBase overwrites
    // them at login.
    m_Scores.clear();
    m_ClaimedStars.clear();
    m_Helpers.clear();
    m_HelpersRefreshTime = 0;
    clearKeepDungeonInfo();
}

void PlayerDungeons::initAddDungeon(std::span<const MSG_DUNGEON_DB> cleared)
{
    for (const MSG_DUNGEON_DB& dungeon : cleared)
        m_Scores[dungeon.id] = starsOf(dungeon);
}

void PlayerDungeons::addDungeon(const MSG_DUNGEON_DB& cleared)
{
    // The first win creates the entry with 0, so the maximum below works without a special case. A
    // best of 3 stays 3 after a win with 2.
    uint8_t& best = m_Scores[cleared.id];
    best = std::max(best, starsOf(cleared));
}

uint8_t PlayerDungeons::getDungeonScore(uint16_t dungeon) const
{
    return valueIn(m_Scores, dungeon);
}

uint8_t PlayerDungeons::getWouldScore(uint16_t world, uint8_t kind) const
{
    const T_WorldInfo* row = CStaticDB::Instance()->getWorldInfo(world);
    if (!row)
        return 0;

    // Stages count in the order of the row, up to the first without stars. Stars of 3, 2, 0, 3 add
    // up to 5, or to 2 stages; the last 3 is left out.
    uint8_t total = 0;
    for (uint16_t dungeon : row->DungeonIDs) {
        const uint8_t stars = getDungeonScore(dungeon);
        if (stars == 0)
            break;
        total += kind == kWorldScoreStages ? 1 : stars;
    }
    return total;
}

void PlayerDungeons::initDungeonStarReward(const MSG_RESP_PLAYER_DATA_DUNGEON_STAR_REWARD& reply)
{
    // Worlds and stars are parallel arrays: entry i of one belongs to entry i of the other.
    const auto worlds = firstOf(reply.worlds, reply.count);
    for (size_t i = 0; i < worlds.size(); ++i)
        setDungeonStarReward(worlds[i], reply.stars[i]);
}

uint16_t PlayerDungeons::getDungeonStarReward(uint8_t world) const
{
    return valueIn(m_ClaimedStars, world);
}

void PlayerDungeons::initAidInfos(std::span<const MSG_AID_DB> helpers, uint32_t secondsToRefresh)
{
    delAllAidInfos();
    for (const MSG_AID_DB& helper : helpers)
        addAidInfos(helper);
    setAidCoolDownTime(secondsToRefresh);
}

void PlayerDungeons::addAidInfos(const MSG_AID_DB& helper)
{
    // Keyed by user, so a second record of the same helper replaces the first.
    m_Helpers[helper.userId] = helper;
}

MSG_AID_DB PlayerDungeons::getBestAid() const
{
    MSG_AID_DB best;
    uint32_t bestPower = 0;
    for (const auto& [userId, helper] : m_Helpers) {
        const uint32_t power = powerOf(*CStaticDB::Instance(), lentHero(helper));
        // Strictly greater, so among equals the smallest user id wins: powers of 500, 800, 800
        // pick the second. A helper with power 0 is never picked.
        if (power > bestPower) {
            best = helper;
            bestPower = power;
        }
    }
    return best;
}

void PlayerDungeons::setAidCoolDownTime(uint32_t secondsFromNow)
{
    // Stores a point in time instead of a duration, so nothing has to count down.
    m_HelpersRefreshTime = static_cast<uint32_t>(engine::Clock::epochSeconds() + secondsFromNow);
}

void PlayerDungeons::SaveKeepDungeon(const MSG_RESP_PLAYER_DATA_KEEP_DUNGEON& reply, std::span<const T_Drop> drops)
{
    if (reply.stage.dungeonId == 0) {
        clearKeepDungeonInfo();
        return;
    }
    m_Kept = {reply.stage, reply.replacedPosition, reply.heroes, {drops.begin(), drops.end()}};
}

void PlayerDungeons::clearKeepDungeonInfo()
{
    // Only the dungeon id is reset. Heroes, drops and the helper's slot keep their old values
    // until the next save, so check the stage's dungeon before reading them.
    m_Kept.stage.dungeonId = 0;
}

const T_Keep_Dungeon_Hero_DB* PlayerDungeons::getDungeonHeroDB(int slot) const
{
    return slot >= 0 && slot < std::ssize(m_Kept.heroes) ? &m_Kept.heroes[slot] : nullptr;
}

void PlayerDungeons::setTowerRushTime(int64_t time)
{
    m_Tower.sweepTime = time;
    // With 0 or less, the moment noted for an earlier sweep stays as it was.
    if (time > 0)
        setCurTimeRush(engine::Clock::epochSeconds());
}
