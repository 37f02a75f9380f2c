// A leaderboard's page names only user ids. Each of those players is asked about, and the page is shown when the
// last has arrived.

#include "CommonTexts.h"
#include "FriendsManager.h"
#include "ReplyHelpers.h"
#include "mode_events.h"

using namespace replies;

namespace {

constexpr uint16_t kTextNoRankingYet = 40559;

using AwaitedRows = std::map<uint8_t, int64_t>;

// The purpose comes back with the answer, and the handler of the player's base info chooses the
// board by it.
void askAbout(int64_t user, E_BaseInfo_Purpose purpose)
{
    SendLink::get().SendMsg(MSG_REQUEST_PLAYER_BASEINFO{.purpose = purpose, .userId = user});
}

/// The position of the row that has waited for this player, and no longer does.
std::optional<uint8_t> takeRow(AwaitedRows& rows, const MSG_RESP_PLAYER_BASEINFO& info)
{
    // The answer names a player and not a place on the page, so the map is searched by its values.
    const auto row =
        std::find_if(rows.begin(), rows.end(), [&](const auto& entry) { return entry.second == info.userId; });
    // A failed answer takes no row away, nor does one about a player who isn't awaited, such as
    // one from a page that has been replaced since.
    if (info.result != 0 || row == rows.end())
        return std::nullopt;
    // Copied first, because erasing the row makes the iterator invalid.
    const uint8_t position = row->first;
    rows.erase(row);
    return position;
}

/// True while the page goes on waiting for other players.
bool fillArenaRow(AwaitedRows& rows, uint32_t page, const MSG_RESP_PLAYER_BASEINFO& info)
{
    const auto position = takeRow(rows, info);
    // Ends the wait rather than prolonging it: a player who can't be matched must not leave the
    // busy overlay up.
    if (!position)
        return false;
    player().saveRankPlayersInfo(*position, {info.heroes, info.level, info.name.str()});
    // On a page of three players the first two answers stop here and return true. The third
    // empties the map, and only then is the page saved and shown.
    if (!rows.empty())
        return true;

    player().saveRankPlayerInfo(page);
    RankMainEvents::get().refreshLeaderBoardInfo();
    return false;
}

/// True while the page goes on waiting for other players.
bool fillDamageRow(AwaitedRows& rows, const MSG_RESP_PLAYER_BASEINFO& info)
{
    // The row is taken before the board is checked, so an answered player no longer counts as
    // awaited even when there is no board to write to.
    const auto position = takeRow(rows, info);
    auto* board = BossHarmRankEvents::get().getBossHramRankMap();
    if (!position || !board)
        return false;
    (*board)[*position].name = info.name.str();
    if (!rows.empty())
        return true;

    BossHarmRankEvents::get().refreshBossHarmLeaderBoard();
    hub().setLayerState(kMainLayerBossHarmRank);
    return false;
}

} // namespace

void NetWorker::_msg_Function_Leader_Board(const WithRows<MSG_RESP_LEADER_BOARD>& reply)
{
    if (reply.page == MSG_RESP_LEADER_BOARD::kNoData || reply.ownRank == MSG_RESP_LEADER_BOARD::kNoData)
        openTip(kTextRefused);
    // Without rows nobody is asked about, so no later answer could end the wait. It has to end
    // here, since the table leaves it to the handler.
    if (reply.rows.empty()) {
        shell().unregisterWaitControl();
        return;
    }

    auto& screen = hubScreen<RankMainEvents>(kMainLayerRankMain);
    screen.setPlayerRankInfo(reply.ownRank, reply.page, reply.ownValue);
    // A screen whose page is still -1 takes the one that has arrived. Otherwise the page it is on
    // stays selected.
    if (screen.getCurPage() == -1)
        screen.setPlayerRankPage(int(reply.page));

    // The answers about single players don't name the page, so it is remembered until the last of
    // them is in.
    m_LeaderBoardPage = reply.page;
    // Rows left from a page that never became complete would keep this one waiting for players who
    // aren't on it.
    m_LeaderBoardRows.clear();
    for (uint8_t position = 0; const int64_t user : reply.rows) {
        // The row is noted before the question goes out, so the answer is sure to find it.
        m_LeaderBoardRows[position++] = user;
        askAbout(user, kPurposeLeaderBoard);
    }
}

void NetWorker::_msg_Function_Request_Damage_Rank(const WithRows<MSG_RESP_REQUEST_DAMAGE_RANK>& reply)
{
    if (reply.rows.empty()) {
        openTip(kTextNoRankingYet);
        return;
    }

    auto& screen = hubScreen<BossHarmRankEvents>(kMainLayerBossHarmRank);
    screen.setHarmRankData(reply.bossId, reply.page, reply.lastPage);
    auto* board = screen.getBossHramRankMap();
    if (!board)
        return;

    m_DamageRankRows.clear();
    for (uint8_t position = 0; const DamageRankRow& row : reply.rows) {
        (*board)[position] = {.userId = row.userId, .damage = row.damage};
        // The board already holds the user and the damage at this position. The same position is
        // noted here, so that the name can be added when the player's info comes.
        m_DamageRankRows[position++] = row.userId;
        askAbout(row.userId, kPurposeDamageRank);
    }
}

void NetWorker::_msg_Function_RespTowerRank(const WithRows<MSG_RESP_TOWER_RANK>& reply)
{
    // The screen may have been closed since the request, and then there is nothing to fill and
    // nobody to ask about.
    if (reply.rows.empty() || !TowerRankEvents::exists()) {
        shell().unregisterWaitControl();
        return;
    }
    TowerRankEvents::get().refreshRankPage(reply.pages, reply.page, reply.count, reply.ownRank);
    // No rows are kept for this board. Each answer goes to the tower's own screen, which matches
    // it to its list.
    for (const int64_t user : reply.rows)
        askAbout(user, kPurposeTowerRank);
}

void NetWorker::_msg_Function_RespPlayerBaseInfo(const MSG_RESP_PLAYER_BASEINFO& reply)
{
    bool stillWaiting = false;
    switch (reply.purpose) {
    case kPurposeFriend:
    case kPurposeApplicant:
    case kPurposeSearch: return CFriendsManager::Instance()->RespFriendsBaseInfo(reply); // which has its own holders
    case kPurposeLeaderBoard: stillWaiting = fillArenaRow(m_LeaderBoardRows, m_LeaderBoardPage, reply); break;
    case kPurposeDamageRank: stillWaiting = fillDamageRow(m_DamageRankRows, reply); break;
    case kPurposeTowerRank:
        // While that screen exists the wait is left to it. Without one, this handler ends the wait
        // itself.
        stillWaiting = TowerRankEvents::exists();
        TowerRankEvents::get().refreshPlayerInfo(reply);
        break;
    default: break;
    }
    if (!stillWaiting)
        shell().unregisterWaitControl();
}
