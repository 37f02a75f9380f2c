/*
 * Handles replies about helpers, event dungeons, star rewards, the climbing tower and the world
 * boss. Replies either update the player's data and then refresh the screens that show it, or go
 * to those screens directly. Several carry just a result or a number, and the rest is read from
 * what the player or the open screen still holds, such as the dungeon being bought. World boss
 * data spans two screens, the boss screen and the award ranking, so damage figures are given to
 * both.
 */
#include "CommonTexts.h"
#include "ReplyHelpers.h"
#include "dungeon_events.h"
#include "mode_events.h"

#include <cstddef>

using namespace replies;

namespace {

constexpr uint16_t kTextResetFailed = 40578;
constexpr uint16_t kTextTowerReset = 40581;
constexpr uint16_t kTextBossUnknown = 40692;

CopyMapActiveEvents& eventTab()
{
    return hubScreen<CopyMapActiveEvents>(kMainLayerCopyMain);
}

void refreshEventTab()
{
    eventTab().refresh();
    CopyMainEvents::get().RefreshActiveNums();
}

/// When the server agrees, the push of the new floor ends the sweep and the wait.
void endSweepEarly(uint8_t result)
{
    if (result != 0)
        return;
    floatTip(kTextRequestFailed);
    // Names the sweep's own wait, so that other waits stay up.
    shell().unregisterWaitControl(kWaitTowerSweep);
}

} // namespace

void NetWorker::_msg_Function_RespAidPlayer(const WithRows<MSG_RESP_AID_PLAYER>& reply)
{
    // The list is replaced as a whole. A failed or empty reply keeps the earlier helpers, and the
    // selection screen opens in either case.
    if (reply.result == 1 && !reply.rows.empty()) {
        player().delAllAidInfos();
        for (const MSG_AID_DB& helper : reply.rows)
            player().addAidInfos(helper);
        player().setAidCoolDownTime(uint32_t(reply.coolDown));
        ReinSelEvents::get().refreshReinforementInfo();
    }
    hub().setLayerState(kMainLayerReinSel);
}

void NetWorker::_msg_Function_RespActiveDungeon(const MSG_RESP_DUNGEON_ACTIVE& reply)
{
    // Copied because the reply is const and its count has to be cut to the places that exist: with
    // an array of 8, a claimed 20 becomes 8.
    MSG_RESP_DUNGEON_ACTIVE list = reply;
    list.count = uint8_t(firstOf(reply.dungeonIds, reply.count).size());
    eventTab().getCopyActiveinfo(list);
    refreshEventTab();
}

void NetWorker::_msg_Function_RespDungeonBuy(const MSG_RESP_DUNGEON_BUY& reply)
{
    if (reply.times == 0) {
        openTip(kTextFailed);
        return;
    }
    // The reply tells how many times were bought but not for which dungeon; the player has kept
    // that id since the purchase.
    const uint16_t dungeon = player().getBuyDungeonID();
    CopyMapActiveEvents& tab = eventTab();
    // The bought times are added to those known: 2 before and 3 in the reply make 5.
    tab.setDungeonBuyTimes(dungeon, uint8_t(tab.getDungeonBuyTimes(dungeon) + reply.times));
    openTip(kTextBought);
    refreshEventTab();
}

void NetWorker::_msg_Function_Dungeon_Star_Reward(const MSG_RESP_DUNGEON_STAR_REWARD& reply)
{
    // The star number booked below is held by the stage screen, so without that screen there is
    // nothing to book.
    if (reply.worldId == 0 || !DungeonNormalEvents::exists())
        return;
    player().setDungeonStarReward(reply.worldId, DungeonNormalEvents::get().getTempStarNum());
    DungeonNormalEvents::get().refreshRewardInfo();
}

// The tower

void NetWorker::_msg_Function_RespClimbTower(const MSG_RESP_CLIMB_TOWER& reply)
{
    floatTip(reply.result == 0 ? kTextResetFailed : kTextTowerReset);
}

void NetWorker::_msg_Function_RespBuyClimbTowerTimes(const MSG_RESP_BUY_CLIMB_TOWER_TIMES& reply)
{
    // After a purchase the tower's data is asked for again, and the wait stays up for it. In the
    // other cases no further request goes out, so the wait ends here.
    if (reply.result != 0 && ClimbTowerEvents::exists())
        ClimbTowerEvents::get().sentDungeonMsg();
    else
        shell().unregisterWaitControl();
}

void NetWorker::_msg_Function_RespRushClimbTowerDungeon(const MSG_RESP_RUSH_CLIMBTOWER_DUNGEON& reply)
{
    ClimbTowerEvents::get().setSweepInfo(reply.seconds);
}

void NetWorker::_msg_Function_RespStopRushTowerDungeon(const MSG_RESP_STOP_RUSH_TOWER_DUNGEON& reply)
{
    endSweepEarly(reply.result);
}

void NetWorker::_msg_Function_RespCompleteRushTowerDungeon(const MSG_RESP_COMPLETE_RUSH_TOWER_DUNGEON& reply)
{
    endSweepEarly(reply.result);
}

// The world boss

void NetWorker::_msg_Function_WorldBoss_Info(const WithRows<MSG_RESP_WORLDBOSS_INFO>& reply)
{
    if (reply.state == MSG_RESP_WORLDBOSS_INFO::kUnknown) {
        openTip(kTextBossUnknown);
        return;
    }

    // The standing lies inside the first boss, and in the same place when there is none.
    const auto standing =
        reply.whole.at<T_WorldBossRank_DB>(sizeof(MSG_RESP_WORLDBOSS_INFO) + offsetof(T_WorldBossDungeon_DB, standing));
    WorldBossEvents& screen = WorldBossEvents::get();
    // Counterpart of setHaveInfo(false) in the refused world dungeon entry. An unknown boss
    // returns above and leaves the mark as it was.
    screen.setHaveInfo(true);
    screen.getWroldBossListData(reply.rows, reply.buildView == 1);
    screen.setNextBossInfo(reply.next);
    screen.setBossState(reply.state);
    BossAwardRankEvents::get().refreshData(standing);
    screen.refreshHarm(standing.damage, standing.totalDamage);
}

void NetWorker::_msg_Function_BossDare_Time(const MSG_RESP_BOSS_DARE_TIME& reply)
{
    openTip(reply.result == 0 ? kTextFailed : kTextBought);
}

void NetWorker::_msg_Function_BossRank_Data(const MSG_RESP_BOSS_RANK_DATA& reply)
{
    BossAwardRankEvents::get().refreshHarm(reply.damage, reply.totalDamage);
    WorldBossEvents::get().refreshHarm(reply.damage, reply.totalDamage);
}

void NetWorker::_msg_Function_BossRanking_Data(const MSG_RESP_BOSS_RANKING_DATA& reply)
{
    // A ranking that isn't marked valid leaves the shown one in place.
    if (reply.valid == 1)
        BossAwardRankEvents::get().refreshRanking(reply.rank, reply.totalRank);
}

void NetWorker::_msg_Function_DeathRanking_Data(const MSG_RESP_DEATH_RANKING_DATA& reply)
{
    WorldBossEvents::get().updateBossState(reply.state);
}
