#pragma once

#include "Clock.h"
#include "SendLink.h"

#include <deque>
#include <functional>
#include <map>
#include <memory>
#include <unordered_map>

class INetClient;

/// The game's one gateway to its servers. It holds the connection, queues the requests that `SendMsg` is given, and
/// hands every message that comes in to the handler of its type.
///
/// Nothing is read or written outside `Progress`, and only `Connect` ever waits.
class NetWorker : public SendLink {
public:
    using Handler = std::function<void(MessageView)>;
    using ClientMaker = std::unique_ptr<INetClient> (*)();

    static NetWorker* Instance();
    NetWorker();
    ~NetWorker() override;

    /// Forgets the requests that haven't left yet.
    bool Init();
    /// Replaces the connection, and with it the queue. Waits up to three seconds; the caller reports a failure.
    bool Connect(const std::string& host, int port);
    void DisConnect();
    bool isConnected() const;
    /// Puts something else in the place of TCP for the connections to come.
    void setClientMaker(ClientMaker maker) { m_MakeClient = maker; }

    /// The pump of a frame: handles up to `most` messages, then sends up to `most` requests. Opens the connection-lost
    /// tip instead when the connection is gone while the shell expects one.
    void Progress(int most);
    /// The tip whose button starts the login again.
    static void showConnectionLost();

    /// Enters the game's handlers, which live in Net/Replies. The game calls it at its start.
    void _init_Msg_Function();
    /// The first handler of a type stays.
    void _register_Msg_Function(uint16_t type, Handler handler);
    /// Drops a message whose type has no handler.
    void _call_Msg_Function(MessageView message);

    /// Whether the player is stuck without the answer to such a request: in the login, or on the way into or out of
    /// a fight. A server that leaves one unanswered for `kVitalAnswerSeconds` counts as lost.
    static bool isVital(uint16_t type);
    static constexpr int kVitalAnswerSeconds = 30;
    /// True, once, after a vital request of this type has been queued on the present connection.
    bool takeOpenRequest(uint16_t type) { return m_OpenRequests.erase(type) != 0; }

private:
    uint32_t nextSequence() override;
    bool queue(MessageBytes request) override;
    void _sendMessage(int most);
    bool isAnswerOverdue() const;

    /// For replies that don't say whom they are about: the oldest request of this type that has no answer yet. All zero
    /// if there is none.
    template <class Record>
    Record takeAnswered()
    {
        return MessageView(takeUnanswered(Record::kType)).template as<Record>();
    }
    MessageBytes takeUnanswered(uint16_t type);

    ClientMaker m_MakeClient;
    std::unique_ptr<INetClient> m_Client;
    std::unordered_map<uint16_t, Handler> m_Handlers;
    /// Encrypted already, oldest first.
    std::deque<MessageBytes> m_SendQueue;
    /// Only of the types that `takeAnswered` is used for. Oldest first.
    std::unordered_map<uint16_t, std::deque<MessageBytes>> m_Unanswered;
    /// When each vital request that has no answer yet was queued, by type.
    std::map<uint16_t, engine::Clock::Moment> m_OpenRequests;

    // The rows of a leaderboard's page whose players have been asked about and haven't arrived yet, by position.
    std::map<uint8_t, int64_t> m_LeaderBoardRows;
    std::map<uint8_t, int64_t> m_DamageRankRows;
    uint32_t m_LeaderBoardPage = 0;

    // The handlers, by the file in Net/Replies that holds them. ReplyTable.cpp says which lower the busy overlay.

    // LoginReplies.cpp
    void _msg_Function_RespDeviceLogin(const struct MSG_RESP_DEVICE_LOGIN&);
    void _msg_Function_Resp_Login_HV(const struct MSG_RESP_LOGIN_HV&);
    void _msg_Function_Resp_Mid_Login_HV(const WithRows<struct MSG_RESP_MID_LOGIN_HV>&);
    void _msg_Function_RespEnterGameError(const struct MSG_RESP_ENTER_GAME_ERROR&);
    void _msg_Function_RespPlayerDataFlag(const struct MSG_RESP_PLAYER_DATA_FLAG&);

    // PlayerDataReplies.cpp
    void _msg_Function_RespPlayerDataBase(const struct MSG_RESP_PLAYER_DATA_BASE&);
    void _msg_Function_RespPlayerDataHero(const WithRows<struct MSG_RESP_PLAYER_DATA_HERO>&);
    void _msg_Function_RespPlayerDataFriend(const WithRows<struct MSG_RESP_PLAYER_DATA_FRIEND>&);
    void _msg_Function_RespPlayerDataItem(const WithRows<struct MSG_RESP_PLAYER_DATA_ITEM>&);
    void _msg_Function_RespPlayerDataHeroGraph(const WithRows<struct MSG_RESP_PLAYER_DATA_HEROGRAPH>&);
    void _msg_Function_RespPlayerDataDungeon(const WithRows<struct MSG_RESP_PLAYER_DATA_DUNGEON>&);
    void _msg_Function_RespPlayerDataExtHero(const WithRows<struct MSG_RESP_PLAYER_DATA_EXT_HERO>&);
    void _msg_Function_RespPlayerDataAid(const WithRows<struct MSG_RESP_PLAYER_DATA_AID>&);
    void _msg_Function_RespPlayerDataKeepDungeon(const WithRows<struct MSG_RESP_PLAYER_DATA_KEEP_DUNGEON>&);
    void _msg_Function_RespPlayerDataPropsStore(const WithRows<struct MSG_RESP_PLAYER_DATA_PROPS_STORE>&);
    void _msg_Function_RespPlayerDataJuniorFormation(const struct MSG_RESP_PLAYER_DATA_JUNIOR_FORMATION&);
    void _msg_Function_RespDungeonStarReward(const struct MSG_RESP_PLAYER_DATA_DUNGEON_STAR_REWARD&);
    void _msg_Function_RespPlayerDataHeroBase(const struct MSG_RESP_PLAYER_DATA_HERO_BASE&);

    // HeroReplies.cpp
    void _msg_Function_RespRandom(const struct MSG_RESP_RANDOM&);
    void _msg_Function_RespEvolutionHero(const struct MSG_RESP_EVOLUTION_HERO&);
    void _msg_Function_RespFormationHero(const struct MSG_RESP_FORMATION_HERO&);
    void _msg_Function_RespAddHeroGraph(const struct MSG_RESP_ADD_HERO_GRAPH&);
    void _msg_Function_RespSellHero(const WithRows<struct MSG_RESP_SELL_HERO>&);
    void _msg_Function_RespDevourHero(const WithRows<struct MSG_RESP_DEVOUR_HERO>&);
    void _msg_Function_RespUnlockHeroGrid(const struct MSG_RESP_UNLOCK_HEROGRID&);
    void _msg_Function_RespCurHeroFormation(const struct MSG_RESP_CUR_HERO_FORMATION&);
    void _msg_Function_RespUpdateHero(const struct MSG_RESP_UPDATE_HERO&);
    void _msg_Function_Advance_Hero(const struct MSG_RESP_ADVANCE_HERO&);
    void _msg_Function_Sacrifice_Hero(const WithRows<struct MSG_RESP_SACRIFICE_HERO>&);
    void _msg_Function_Foster_Hero(const struct MSG_RESP_FOSTER_HERO&);
    void _msg_Function_Foster_Sure(const struct MSG_RESP_FOSTER_SURE&);
    void _msg_Function_Fetter_Formation(const struct MSG_RESP_FETTER_FORMATION&);
    void _msg_Function_Fusion(const struct MSG_RESP_FUSION&);

    // SocialReplies.cpp
    void _msg_Function_RespPlayerDataFriendGifi(const WithRows<struct MSG_RESP_PLAYER_DATA_FRIEND_GIFT>&);
    void _msg_Function_RespPlayerDataFriendGiving(const WithRows<struct MSG_RESP_PLAYER_DATA_FRIEND_GIVING>&);
    void _msg_Function_RespPlayerName(const struct MSG_RESP_PLAYER_NAME&);
    void _msg_Function_RespUpdateWait(const struct MSG_RESP_UPDATE_WAIT&);
    void _msg_Function_RespUpdate(const struct MSG_RESP_UPDATE&);
    void _msg_Function_RespFriendAdd(const struct MSG_RESP_FRIEND_ADD&);
    void _msg_Function_RespFriendGift(const struct MSG_RESP_FRIEND_GIFT&);
    void _msg_Function_RespPlayerFriendReceiveGift(const struct MSG_RESP_FRIEND_RECEIVE_GIFT&);
    void _msg_Function_RespMailData(const WithRows<struct MSG_RESP_MAIL_DATA>&);
    void _msg_Function_RespMailMaxIndex(const struct MSG_RESP_MAIL_MAXINDEX&);

    // TaskReplies.cpp
    void _msg_Function_RespPlayerDataAchievement(const WithRows<struct MSG_RESP_PLAYER_DATA_ACHIEVEMENT>&);
    void
    _msg_Function_RespPlayerDataAchievementFinished(const WithRows<struct MSG_RESP_PLAYER_DATA_ACHIEVEMENTFINISHED>&);
    void _msg_Function_RespPlayerDataTask(const WithRows<struct MSG_RESP_PLAYER_DATA_TASK>&);
    void _msg_Function_RespPlayerDataTaskFinished(const WithRows<struct MSG_RESP_PLAYER_DATA_TASK_FINISHED>&);
    void _msg_Function_RespPlayerDataDailyTask(const WithRows<struct MSG_RESP_PLAYER_DATA_DAILY_TASK>&);
    void _msg_Function_RespAchievementComplete(const struct MSG_RESP_ACHIEVEMENT_COMPLETE&);
    void _msg_Function_RespPlayerDataAchievementUpdate(const struct MSG_RESP_ACHIEVEMENT_UPDATE&);
    void _msg_Function_RespAcceptTask(const struct MSG_RESP_ACCEPT_TASK&);
    void _msg_Function_RespCompleteTask(const struct MSG_RESP_COMPLETE_TASK&);
    void _msg_Function_RespRefreshDailyTask(const struct MSG_RESP_REFRESH_DAILY_TASK&);
    void _msg_Function_RespUpdateTask(const struct MSG_RESP_UPDATE_TASK&);

    // BattleReplies.cpp
    void _msg_Function_Hero_Revive(const struct MSG_RESP_HERO_REVIVE&);
    void _msg_Function_RespEnterDungeon(const struct MSG_RESP_ENTER_DUNGEON&);
    void _msg_Function_RespLeaveDungeon(const struct MSG_RESP_LEAVE_DUNGEON&);
    void _msg_Function_RespDungeonInfo(const struct MSG_RESP_DUNGEON_INFO&);
    void _msg_Function_RespDungeonObjectDead(const struct MSG_RESP_DUNGEON_OBJECT_DEAD&);
    void _msg_Function_Clean_Out(const struct MSG_RESP_CLEAN_OUT&);
    void _msg_Function_RespEnterWorldDungeon(const struct MSG_RESP_ENTER_WORLD_DUNGEON&);
    void _msg_Function_RespWorldDungeonInfo(const struct MSG_RESP_WORLD_DUNGEON_INFO&);

    // DungeonReplies.cpp
    void _msg_Function_RespAidPlayer(const WithRows<struct MSG_RESP_AID_PLAYER>&);
    void _msg_Function_RespActiveDungeon(const struct MSG_RESP_DUNGEON_ACTIVE&);
    void _msg_Function_RespDungeonBuy(const struct MSG_RESP_DUNGEON_BUY&);
    void _msg_Function_Dungeon_Star_Reward(const struct MSG_RESP_DUNGEON_STAR_REWARD&);
    void _msg_Function_WorldBoss_Info(const WithRows<struct MSG_RESP_WORLDBOSS_INFO>&);
    void _msg_Function_RespBuyClimbTowerTimes(const struct MSG_RESP_BUY_CLIMB_TOWER_TIMES&);
    void _msg_Function_RespClimbTower(const struct MSG_RESP_CLIMB_TOWER&);
    void _msg_Function_RespRushClimbTowerDungeon(const struct MSG_RESP_RUSH_CLIMBTOWER_DUNGEON&);
    void _msg_Function_RespStopRushTowerDungeon(const struct MSG_RESP_STOP_RUSH_TOWER_DUNGEON&);
    void _msg_Function_RespCompleteRushTowerDungeon(const struct MSG_RESP_COMPLETE_RUSH_TOWER_DUNGEON&);
    void _msg_Function_BossDare_Time(const struct MSG_RESP_BOSS_DARE_TIME&);
    void _msg_Function_BossRank_Data(const struct MSG_RESP_BOSS_RANK_DATA&);
    void _msg_Function_BossRanking_Data(const struct MSG_RESP_BOSS_RANKING_DATA&);
    void _msg_Function_DeathRanking_Data(const struct MSG_RESP_DEATH_RANKING_DATA&);

    // RankingReplies.cpp
    void _msg_Function_Leader_Board(const WithRows<struct MSG_RESP_LEADER_BOARD>&);
    void _msg_Function_RespPlayerBaseInfo(const struct MSG_RESP_PLAYER_BASEINFO&);
    void _msg_Function_Request_Damage_Rank(const WithRows<struct MSG_RESP_REQUEST_DAMAGE_RANK>&);
    void _msg_Function_RespTowerRank(const WithRows<struct MSG_RESP_TOWER_RANK>&);

    // ShopReplies.cpp
    void _msg_Function_Myster_Shop_Info(const struct MSG_RESP_MYSTER_SHOP_INFO&);
    void _msg_Function_Myster_Shop_Buy(const struct MSG_RESP_MYSTER_SHOP_BUY&);
    void _msg_Function_RespUpdateItem(const struct MSG_RESP_UPDATE_ITEM&);
    void _msg_Function_RespObtainMoney(const struct MSG_RESP_OBTAIN_MONEY&);
    void _msg_Function_RespObtainMoneyInfo(const struct MSG_RESP_OBTAIN_MONEY_INFO&);
    void _msg_Function_RespShopBuy(const struct MSG_RESP_SHOP_BUY&);
    void _msg_Function_RespMonthCardRecv(const struct MSG_RESP_MONTH_CARD_RECV&);
    void _msg_Function_RespCashShopInfo(const WithRows<struct MSG_RESP_CASH_SHOP_INFO>&);
    void _msg_Function_RespPay(const struct MSG_RESP_PAY&);
    void _msg_Function_VipInfoAll(const WithRows<struct MSG_RESP_VIP_INFO_ALL>&);
    void _msg_Function_Resp_Order_Id(const struct MSG_RESP_ORDER_ID&);
    void _msg_Function_Resp_UseItem(const struct MSG_RESP_ITEM_USE&);
    void _msg_Function_Resp_Csa_Token(const struct MSG_RESP_CSA_TOKEN&);
    void _msg_Function_Resp_DelClientOrder(const struct MSG_RESP_DEL_CLIENT_ORDER&);

    // ActivityReplies.cpp
    void _msg_Function_RespLastsLoginReward(const struct MSG_RESP_LASTS_LOGIN_REWARD&);
    void _msg_Function_Resp_Online_Reward_Info(const WithRows<struct MSG_RESP_ONLINE_REWARD_INFO>&);
    void _msg_Function_Resp_Obtain_Online_Reward(const WithRows<struct MSG_RESP_OBTAIN_ONLINE_REWARD>&);
    void _msg_Function_Resp_CutPeachInfo(const struct MSG_RESP_CUT_PEACH_INFO&);
    void _msg_Function_Resp_EnterCutPeach(const struct MSG_RESP_ENTER_CUT_PEACH&);
    void _msg_Function_Resp_VipRewardInfo(const WithRows<struct MSG_RESP_VIP_REWARD_INFO>&);
    void _msg_Function_Resp_ObtainVipReward(const struct MSG_RESP_OBTAIN_VIP_REWARD&);
    void _msg_Function_Resp_UpdateCutPeachResult(const struct MSG_RESP_UPDATE_CUT_PEACH_RESULT&);
    void _msg_Function_Resp_MonthSigningInfo(const struct MSG_RESP_MONTHSIGNING_INFO&);
    void _msg_Function_Resp_MonSigning(const struct MSG_RESP_MONSIGNING&);
    void _msg_Function_Resp_Upload_Questionaire(const struct MSG_RESP_UPLOAD_QUESTIONAIRE&);
};
