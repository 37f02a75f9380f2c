/*
 * Stores what the server reports about the player and refreshes the screens that show it. The
 * lists that come with a login go into the player or the friends manager almost as they arrive,
 * while single values pass through one switch that chooses the setter and, for some kinds, a
 * screen. Heroes have to be stored before formations can be judged, since a slot is checked by
 * looking its hero up. A main formation with missing heroes is repaired by a proposal to the
 * server, not by changing it here.
 */
#include "FriendsManager.h"
#include "PlatformManager.h"
#include "ReplyHelpers.h"
#include "activity_events.h"
#include "dungeon_events.h"
#include "item_events.h"
#include "mode_events.h"
#include "shop_events.h"

using namespace replies;

namespace {

/// Fills the main slots whose heroes the player doesn't own with the oldest heroes that stand in none.
void repairFormation()
{
    // Starts from the formation as it stands, so slots with an owned hero keep their place. If the
    // team is 7, 30, 9, 8 and hero 30 is gone, only slot 1 is vacant. The first hero outside the
    // formation takes it, and the walk stops there.
    const uint8_t formation = player().getCurHeroFormation();
    std::array<uint32_t, kTeamSize> team{};
    std::vector<size_t> vacant;
    for (size_t slot = 0; slot < kTeamSize; ++slot) {
        team[slot] = player().getHeroFormation(formation, int(slot));
        if (!player().getHeroInfo(team[slot]))
            vacant.push_back(slot);
    }
    // A complete team sends nothing, so an ordinary login causes no formation request.
    if (vacant.empty())
        return;

    auto nextSlot = vacant.begin();
    for (const auto& [id, hero] : player().getHeroInfos()) {
        if (nextSlot == vacant.end())
            break;
        // This asks about the stored formation, not about the team being built. That is enough,
        // because the walk meets each hero once and so can't place one twice.
        if (!player().isInCurFormation(id))
            team[*nextSlot++] = id;
    }
    proposeFormation(formation, team);
}

/// A new floor is also how the server says that a sweep is over.
void reachTowerFloor(uint8_t floor)
{
    player().setClimbTowerCurrLevel(floor);
    ClimbTowerEvents& tower = ClimbTowerEvents::get();
    if (tower.isSweep())
        tower.setSweep(false);
    player().setTowerRushTime(0); // also while the tower has not been made
    tower.refresh();
    // The table leaves this holder up after the replies that stop or complete a sweep, so the wait
    // can end here, with the new floor.
    shell().unregisterWaitControl(kWaitTowerSweep);
}

} // namespace

void NetWorker::_msg_Function_RespPlayerDataBase(const MSG_RESP_PLAYER_DATA_BASE& reply)
{
    // It also comes at midnight, and then the server may not have heard yet of the guide that was finished last.
    const bool logsIn = m_OpenRequests.contains(MSG_REQUEST_ENTER_GAME::kType);
    // Has to be read before the record is stored, which overwrites the progress. During a login
    // nothing is carried over, so the server's value stands alone.
    const int32_t finishedGuides = logsIn ? 0 : player().getGuidePrg();
    player().setGDPlayerDataBase(reply);
    // The progress is joined bit by bit, so nothing finished is lost. If binary 011 is held here
    // and the server still says 001, the result is 011.
    player().setGuidePrg(player().getGuidePrg() | finishedGuides);

    PlatformManager::Instance()->UpLoadSDKUserInfo();
    refreshTrophies();
    MonthCardEvents::get().refresh();
}

void NetWorker::_msg_Function_RespPlayerDataHero(const WithRows<MSG_RESP_PLAYER_DATA_HERO>& reply)
{
    player().initAddHeroInfos(reply.rows);
    // Heroes come in pages, and before the last one an owned hero could look missing. A player
    // without guide progress is left out, because the data flag's handler proposes the first team.
    // The progress must be known by now, so the base data has to come before this page.
    if (reply.lastPage == 1 && player().getGuidePrg() != 0)
        repairFormation();
}

void NetWorker::_msg_Function_RespPlayerDataExtHero(const WithRows<MSG_RESP_PLAYER_DATA_EXT_HERO>& reply)
{
    player().initAddExtHeroInfos(reply.rows);
}

void NetWorker::_msg_Function_RespPlayerDataHeroGraph(const WithRows<MSG_RESP_PLAYER_DATA_HEROGRAPH>& reply)
{
    player().initAddHeroGraphs(reply.rows);
}

void NetWorker::_msg_Function_RespPlayerDataJuniorFormation(const MSG_RESP_PLAYER_DATA_JUNIOR_FORMATION& reply)
{
    // Only the slots behind the main ones are set here. A hero who isn't owned leaves a 0 in the
    // slot, and unlike the main slots these are emptied without asking the server.
    for (uint8_t formation = 0; formation < reply.formations.size(); ++formation) {
        const auto& heroes = reply.formations[formation];
        for (uint8_t slot = kTeamSize; slot < heroes.size(); ++slot)
            player().setJuniorFormaiton(formation, slot, player().getHeroInfo(heroes[slot]) ? heroes[slot].get() : 0);
    }
}

void NetWorker::_msg_Function_RespPlayerDataFriend(const WithRows<MSG_RESP_PLAYER_DATA_FRIEND>& reply)
{
    CFriendsManager::Instance()->InitFriendsUserID(firstOf(reply.friends, reply.friendCount), reply.rows);
}

void NetWorker::_msg_Function_RespPlayerDataItem(const WithRows<MSG_RESP_PLAYER_DATA_ITEM>& reply)
{
    player().initAddItemInfos(reply.rows);
}

/// Comes at each login and at midnight.
void NetWorker::_msg_Function_RespPlayerDataPropsStore(const WithRows<MSG_RESP_PLAYER_DATA_PROPS_STORE>& reply)
{
    // The counters are stored before the shops begin their day, so what they show next rests on
    // the new numbers.
    for (const ShopCounterRow& counter : reply.rows)
        player().setBuyTimes(counter.entryId, counter.boughtToday);
    ShopMainEvents::get().beginDay();
    GetGoldEvents::get().beginDay();
}

void NetWorker::_msg_Function_RespPlayerDataDungeon(const WithRows<MSG_RESP_PLAYER_DATA_DUNGEON>& reply)
{
    player().initAddDungeon(reply.rows);
}

void NetWorker::_msg_Function_RespDungeonStarReward(const MSG_RESP_PLAYER_DATA_DUNGEON_STAR_REWARD& reply)
{
    player().initDungeonStarReward(reply);
}

void NetWorker::_msg_Function_RespPlayerDataAid(const WithRows<MSG_RESP_PLAYER_DATA_AID>& reply)
{
    player().initAidInfos(reply.rows, reply.coolDown);
}

void NetWorker::_msg_Function_RespPlayerDataKeepDungeon(const WithRows<MSG_RESP_PLAYER_DATA_KEEP_DUNGEON>& reply)
{
    player().SaveKeepDungeon(reply, reply.rows);
}

/// Refreshes only screens that exist: one that was made for a push would start asking the server for its data.
void NetWorker::_msg_Function_RespPlayerDataHeroBase(const MSG_RESP_PLAYER_DATA_HERO_BASE& reply)
{
    using enum MSG_RESP_PLAYER_DATA_HERO_BASE::Kind;
    CPlayer& model = player();
    const int32_t value = reply.value;
    // For the kinds whose setters take a byte. It keeps the lowest eight bits, so 12 stays 12,
    // while 257 would become 1.
    const auto lowByte = uint8_t(value);

    // Most currencies and levels only change the model here. Where a screen follows, the value is
    // stored first, because the refresh takes no argument and has to find it there.
    switch (reply.kind) {
    case kGold: model.setGold(value); break;
    case kCredit: model.setCredit(value); break;
    case kManual: model.setManual(value); break;
    case kExp: model.setExp(value); break;
    case kLevel: model.setLvl(lowByte); break;
    case kFriendShip: model.setFriendShip(value); break;
    case kSoul: model.setSoul(value); break;
    case kTowerResetTimes: model.setClimbTowerResetTimes(lowByte); break;
    case kTowerCurrentLevel: reachTowerFloor(lowByte); break;
    case kTowerBuyPlayTimes: model.setClimbTowerBuyPlayTimes(lowByte); break;
    case kTowerHighestLevel: model.setClimbTowerHighestLevel(lowByte); break;
    case kManualRecoverTime:
        model.setManualRecoverTime(value);
        // The time at which the stock is full is derived from the recover time, so it must be
        // worked out again after each change of it.
        model.renewMauRecFullTime();
        break;
    case kElitePlayTimes:
        model.setEliteDungeonPlayTimes(lowByte);
        CopyMapEliteEvents::get().refresh();
        break;
    case kTowerPlayTimes:
        model.setClimbTowerPlayTimes(lowByte);
        ClimbTowerEvents::get().refreshPlayTime();
        break;
    case kWorldBossTimes:
        model.setWorldBossTimes(value);
        WorldBossEvents::get().RefreshBossNums();
        break;
    case kWorldBossRecoverTime:
        model.setWorldBossRecoverTime(value);
        WorldBossEvents::get().RefreshBossTime();
        break;
    case kGodJade:
        model.setGodJade(value);
        MysteryShopEvents::get().refreshGodJade();
        break;
    // A kind without a case changes nothing, so the server may send one that this switch doesn't
    // know.
    default: break;
    }
}
