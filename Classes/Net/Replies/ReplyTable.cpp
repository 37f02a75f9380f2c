// The table of handlers. A handler's parameter says which type of message it takes and how long that must be, so no
// handler ever sees a byte that didn't arrive.

#include "AllRecords.h"
#include "Log.h"
#include "NetWorker.h"
#include "ShellLink.h"

#include <optional>

namespace {

/// What is done around a handler.
struct Rule {
    /// Who holds the busy overlay up for this reply. It is lowered when the reply is too short to be handled.
    std::optional<E_Wait_Holder> holder;
    // Needs a holder, because the holder is then used without a further check. The helpers below
    // keep to this: one sets both, the others leave this false.
    bool lowersAfterHandler = false;
    // The types of request that let the reply in, one of which must be open. An empty list lets it
    // in at any time.
    std::vector<uint16_t> requests;

    /// For replies that change the screen or the connection: one that is repeated, or that nobody asked for, is
    /// dropped. The requests must be among those of `NetWorker::isVital`.
    template <class... Requests>
    Rule onlyAfter() const
    {
        // Gives a copy with the same holder and the same way of ending the wait, so it can follow
        // any of the helpers below. The pack becomes the list: two request types in the brackets
        // give two entries.
        return {holder, lowersAfterHandler, {Requests::kType...}};
    }
};

/// Nobody waits for it behind the busy overlay.
Rule plain()
{
    // With no holder, a message that is too short is logged and has no other effect.
    return {};
}

/// It ends the wait, whatever it says.
Rule answer(E_Wait_Holder holder = kWaitRequest)
{
    // The wait ends after the handler has returned, so a handler may leave early on a refusal
    // without thinking of the overlay.
    return {holder, true};
}

/// More may have to come, so its handler decides when the wait ends.
Rule step(E_Wait_Holder holder = kWaitRequest)
{
    // The holder is named all the same. When a message is too short no handler runs, and the table
    // has to end the wait in its place.
    return {holder, false};
}

// Knows for one type of parameter how long the message must be and how to turn it into that type.
// This form serves a plain record, and the one below a record that is followed by rows.
template <class Record>
struct Reader {
    static constexpr size_t kShortest = shortestLength<Record>();
    // Doesn't check the length itself. It may be called only once the message has been compared
    // with the shortest length, as the registered function does.
    static Record read(MessageView message) { return message.as<Record>(); }
};

template <class Record>
struct Reader<WithRows<Record>> {
    // Covers the record without any rows, so an empty list is still a valid message and reaches
    // its handler with no rows.
    static constexpr size_t kShortest = shortestLength<Record>();
    static WithRows<Record> read(MessageView message)
    {
        WithRows<Record> reply{message.as<Record>(), message.rowsOf<Record>(), message};
        // The count that was sent is replaced by the number of rows that were really read. If a
        // message announces 10 rows and 3 are read, the handler sees 3, so a loop or a page built
        // on the count stays within the rows.
        reply.count = uint8_t(reply.rows.size());
        return reply;
    }
};

bool wasAskedFor(NetWorker& worker, const Rule& rule)
{
    // A rule without requests is met from the start, and the loop below then has nothing to do.
    bool asked = rule.requests.empty();
    // There is no early exit, and the operator calls the right side even when an earlier request
    // was found. So all the listed requests are taken, and none stays open to let a repeated reply
    // in.
    for (const uint16_t request : rule.requests)
        asked |= worker.takeOpenRequest(request);
    return asked;
}

// Wraps a handler in the checks of its rule and registers it under the type. Length comes first,
// then the request, then the handler, and the order matters: asking for the request also takes it,
// so a message that is too short must be turned away before that.
void enter(NetWorker& worker, uint16_t type, size_t shortest, const Rule& rule, const NetWorker::Handler& handle)
{
    // The rule and the handler are copied, since those passed in are temporaries that end with the
    // call, while the function lives on in the table. The worker is held by reference and has to
    // outlive its table.
    worker._register_Msg_Function(type, [&worker, shortest, rule, handle](MessageView message) {
        if (message.size() < shortest) {
            engine::logProblem("message {} has only {} of {} bytes", message.type(), message.size(), shortest);
            if (rule.holder)
                ShellLink::get().unregisterWaitControl(*rule.holder);
        } else if (!wasAskedFor(worker, rule)) {
            // The overlay isn't touched here. A reply that nobody asked for can't end a wait,
            // because that wait may belong to another request.
            engine::logProblem("message {} answers no request", message.type());
        } else {
            // The request has already been taken at this point, so the handler can send the next
            // one of the same type without this reply using it up.
            handle(message);
            if (rule.lowersAfterHandler)
                ShellLink::get().unregisterWaitControl(*rule.holder);
        }
    });
}

} // namespace

// MSG_RESP_AID_GAP_TIME and MSG_RESP_VIP_INFO tell the game nothing, and are dropped like any unknown type.
void NetWorker::_init_Msg_Function()
{
    // The record is deduced from the handler's parameter, so the type's number, the shortest
    // length and the reader always come from the same record. For the leaderboard it is deduced as
    // the record with rows, which picks the second reader. A handler that doesn't take its record
    // by constant reference won't compile here.
    const auto add = [this]<class Record>(void (NetWorker::*handler)(const Record&), const Rule& rule) {
        enter(*this, Record::kType, Reader<Record>::kShortest, rule,
              [this, handler](MessageView message) { (this->*handler)(Reader<Record>::read(message)); });
    };

    // The handler begins by closing the connection, so a repeated reply would cut the link to the
    // game server that the first one has opened.
    add(&NetWorker::_msg_Function_RespDeviceLogin, plain().onlyAfter<MSG_REQUEST_DEVICE_LOGIN>());
    add(&NetWorker::_msg_Function_Resp_Login_HV, answer());
    // This one too can close the connection or change the scene, which must happen once for each
    // request.
    add(&NetWorker::_msg_Function_Resp_Mid_Login_HV, plain().onlyAfter<MSG_REQUEST_MID_LOGIN_HV>());
    add(&NetWorker::_msg_Function_RespEnterGameError, plain());
    // Has no request in its rule although it belongs to one. The handler takes the enter request
    // itself after looking at the flag, while a rule would use it up on a reply with any flag.
    add(&NetWorker::_msg_Function_RespPlayerDataFlag, plain());

    add(&NetWorker::_msg_Function_RespPlayerDataBase, plain());
    add(&NetWorker::_msg_Function_RespPlayerDataHero, plain());
    add(&NetWorker::_msg_Function_RespPlayerDataFriend, plain());
    add(&NetWorker::_msg_Function_RespPlayerDataItem, plain());
    add(&NetWorker::_msg_Function_RespPlayerDataHeroGraph, plain());
    add(&NetWorker::_msg_Function_RespPlayerDataDungeon, plain());
    add(&NetWorker::_msg_Function_RespPlayerDataExtHero, plain());
    add(&NetWorker::_msg_Function_RespPlayerDataAid, plain());
    add(&NetWorker::_msg_Function_RespPlayerDataKeepDungeon, plain());
    add(&NetWorker::_msg_Function_RespPlayerDataPropsStore, plain());
    add(&NetWorker::_msg_Function_RespPlayerDataJuniorFormation, plain());
    add(&NetWorker::_msg_Function_RespDungeonStarReward, plain());
    add(&NetWorker::_msg_Function_RespPlayerDataHeroBase, plain());

    add(&NetWorker::_msg_Function_RespRandom, answer());
    add(&NetWorker::_msg_Function_RespEvolutionHero, answer());
    add(&NetWorker::_msg_Function_RespFormationHero, answer());
    add(&NetWorker::_msg_Function_RespAddHeroGraph, plain());
    add(&NetWorker::_msg_Function_RespSellHero, answer());
    add(&NetWorker::_msg_Function_RespDevourHero, answer());
    add(&NetWorker::_msg_Function_RespUnlockHeroGrid, answer());
    // Replies with a holder of their own end just that wait, and leave a general request's overlay
    // as it is.
    add(&NetWorker::_msg_Function_RespCurHeroFormation, answer(kWaitFormation));
    add(&NetWorker::_msg_Function_RespUpdateHero, plain());
    add(&NetWorker::_msg_Function_Advance_Hero, answer());
    add(&NetWorker::_msg_Function_Sacrifice_Hero, answer());
    add(&NetWorker::_msg_Function_Foster_Hero, answer());
    add(&NetWorker::_msg_Function_Foster_Sure, answer());
    add(&NetWorker::_msg_Function_Fetter_Formation, answer());
    add(&NetWorker::_msg_Function_Fusion, answer());

    add(&NetWorker::_msg_Function_RespPlayerDataFriendGifi, plain());
    add(&NetWorker::_msg_Function_RespPlayerDataFriendGiving, plain());
    add(&NetWorker::_msg_Function_RespPlayerName, answer(kWaitPlayerName));
    add(&NetWorker::_msg_Function_RespUpdateWait, plain());
    add(&NetWorker::_msg_Function_RespUpdate, plain());
    add(&NetWorker::_msg_Function_RespFriendAdd, answer());
    add(&NetWorker::_msg_Function_RespFriendGift, answer());
    add(&NetWorker::_msg_Function_RespPlayerFriendReceiveGift, step(kWaitReceiveGift));
    add(&NetWorker::_msg_Function_RespMailData, plain());
    add(&NetWorker::_msg_Function_RespMailMaxIndex, plain());

    add(&NetWorker::_msg_Function_RespPlayerDataAchievement, plain());
    add(&NetWorker::_msg_Function_RespPlayerDataAchievementFinished, plain());
    add(&NetWorker::_msg_Function_RespPlayerDataTask, plain());
    add(&NetWorker::_msg_Function_RespPlayerDataTaskFinished, plain());
    add(&NetWorker::_msg_Function_RespPlayerDataDailyTask, plain());
    add(&NetWorker::_msg_Function_RespAchievementComplete, answer());
    add(&NetWorker::_msg_Function_RespPlayerDataAchievementUpdate, plain());
    add(&NetWorker::_msg_Function_RespAcceptTask, step());
    // A repeated reply is dropped before its handler, and then it doesn't end the wait either.
    add(&NetWorker::_msg_Function_RespCompleteTask, answer().onlyAfter<MSG_REQUEST_COMPLETE_TASK>());
    add(&NetWorker::_msg_Function_RespRefreshDailyTask, answer());
    add(&NetWorker::_msg_Function_RespUpdateTask, plain());

    add(&NetWorker::_msg_Function_Hero_Revive, answer());
    // Either of two requests leads to this reply. One open request is enough to let it in, and
    // both kinds are closed by it.
    add(&NetWorker::_msg_Function_RespEnterDungeon,
        step().onlyAfter<MSG_REQUEST_ENTER_DUNGEON, MSG_REQUEST_KEEP_DUNGEON>());
    add(&NetWorker::_msg_Function_RespLeaveDungeon, step().onlyAfter<MSG_REQUEST_LEAVE_DUNGEON>());
    add(&NetWorker::_msg_Function_RespDungeonInfo, step().onlyAfter<MSG_REQUEST_DUNGEON_INFO>());
    add(&NetWorker::_msg_Function_RespDungeonObjectDead, plain());
    add(&NetWorker::_msg_Function_Clean_Out, answer());
    add(&NetWorker::_msg_Function_RespEnterWorldDungeon, step().onlyAfter<MSG_REQUEST_ENTER_WORLD_DUNGEON>());
    add(&NetWorker::_msg_Function_RespWorldDungeonInfo, step().onlyAfter<MSG_REQUEST_WORLD_DUNGEON_INFO>());

    add(&NetWorker::_msg_Function_RespAidPlayer, answer());
    add(&NetWorker::_msg_Function_RespActiveDungeon, answer(kWaitEvents));
    add(&NetWorker::_msg_Function_RespDungeonBuy, answer());
    add(&NetWorker::_msg_Function_Dungeon_Star_Reward, answer());
    add(&NetWorker::_msg_Function_WorldBoss_Info, answer(kWaitBoss));
    add(&NetWorker::_msg_Function_RespBuyClimbTowerTimes, step());
    add(&NetWorker::_msg_Function_RespClimbTower, answer());
    add(&NetWorker::_msg_Function_RespRushClimbTowerDungeon, answer());
    // The wait for a sweep isn't ended by the table after these two. The new tower floor, which
    // comes among the player's single values, ends it.
    add(&NetWorker::_msg_Function_RespStopRushTowerDungeon, step(kWaitTowerSweep));
    add(&NetWorker::_msg_Function_RespCompleteRushTowerDungeon, step(kWaitTowerSweep));
    add(&NetWorker::_msg_Function_BossDare_Time, answer());
    add(&NetWorker::_msg_Function_BossRank_Data, plain());
    add(&NetWorker::_msg_Function_BossRanking_Data, plain());
    add(&NetWorker::_msg_Function_DeathRanking_Data, plain());

    // A page is only the first half: its handler asks about each player, and the answers to that,
    // entered next, end the wait when the last row is filled.
    add(&NetWorker::_msg_Function_Leader_Board, step());
    add(&NetWorker::_msg_Function_RespPlayerBaseInfo, step());
    add(&NetWorker::_msg_Function_Request_Damage_Rank, answer(kWaitDamageRank));
    add(&NetWorker::_msg_Function_RespTowerRank, step());

    // New goods can also come without the player asking. The handler has to tell the two cases
    // apart, so the table mustn't end the wait for it.
    add(&NetWorker::_msg_Function_Myster_Shop_Info, step());
    add(&NetWorker::_msg_Function_Myster_Shop_Buy, answer());
    add(&NetWorker::_msg_Function_RespUpdateItem, plain());
    add(&NetWorker::_msg_Function_RespObtainMoney, answer());
    add(&NetWorker::_msg_Function_RespObtainMoneyInfo, answer());
    add(&NetWorker::_msg_Function_RespShopBuy, answer());
    add(&NetWorker::_msg_Function_RespMonthCardRecv, answer());
    // Its reply starts the loading scene, so one that comes unasked would take the player out of
    // the game's current screen.
    add(&NetWorker::_msg_Function_RespCashShopInfo, plain().onlyAfter<MSG_REQUEST_CASHSHOP_INFO>());
    add(&NetWorker::_msg_Function_RespPay, plain());
    add(&NetWorker::_msg_Function_VipInfoAll, plain());
    add(&NetWorker::_msg_Function_Resp_Order_Id, answer());
    add(&NetWorker::_msg_Function_Resp_UseItem, answer());
    add(&NetWorker::_msg_Function_Resp_Csa_Token, answer());
    add(&NetWorker::_msg_Function_Resp_DelClientOrder, plain());

    add(&NetWorker::_msg_Function_RespLastsLoginReward, answer());
    add(&NetWorker::_msg_Function_Resp_Online_Reward_Info, plain());
    add(&NetWorker::_msg_Function_Resp_Obtain_Online_Reward, answer());
    add(&NetWorker::_msg_Function_Resp_CutPeachInfo, answer());
    add(&NetWorker::_msg_Function_Resp_EnterCutPeach, answer());
    add(&NetWorker::_msg_Function_Resp_VipRewardInfo, answer());
    add(&NetWorker::_msg_Function_Resp_ObtainVipReward, answer());
    add(&NetWorker::_msg_Function_Resp_UpdateCutPeachResult, answer());
    add(&NetWorker::_msg_Function_Resp_MonthSigningInfo, plain());
    add(&NetWorker::_msg_Function_Resp_MonSigning, answer());
    add(&NetWorker::_msg_Function_Resp_Upload_Questionaire, answer());
}
