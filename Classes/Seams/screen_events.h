#pragma once

// One seam for each screen that a reply or the player model talks to. A screen derives from its seam, and so is
// reached for as long as it exists. `refresh` stands for the screen's `setUpdate(true, 0)`.

#include "Seam.h"
#include "shell_types.h"

#include <cstdint>
#include <map>
#include <span>
#include <string>
#include <vector>

struct MSG_AID_DB;
struct MSG_MYSTERYSHOP_DB;
struct MSG_RESP_CUT_PEACH_INFO;
struct MSG_RESP_DUNGEON_ACTIVE;
struct MSG_RESP_ITEM_USE;
struct MSG_RESP_MONSIGNING;
struct MSG_RESP_OBTAIN_ONLINE_REWARD;
struct MSG_RESP_ONLINE_REWARD_INFO;
struct MSG_RESP_PLAYER_BASEINFO;
struct MSG_RESP_UPDATE_CUT_PEACH_RESULT;
struct MSG_RESP_VIP_REWARD_INFO;
struct T_NextWorldBossDB;
struct T_OnlineReward;
struct T_WorldBossDungeon_DB;
struct T_WorldBossRank_DB;

// Start-up and login

class MidAddressEvents : public Seam<MidAddressEvents> {
public:
    /// A middle server has accepted the account.
    virtual void SetRespMidServer(bool) {}
    /// Whether the list of middle servers has been downloaded and read.
    virtual bool getCompleteInit() const { return false; }
    virtual void ConnectMidServer() {}
    virtual bool isRespMidServer() const { return false; }
};

class ModeSelEvents : public Seam<ModeSelEvents> {
public:
    virtual void SetEnterBtnVisible(bool) {}
    /// Each name is followed by a hash sign.
    virtual void addSrvList(const std::string& /*names*/) {}
};

class DownXMLEvents : public Seam<DownXMLEvents> {
public:
    /// The announcement of the server's configuration.
    virtual std::string getGameNotice() const { return {}; }
    virtual std::string getUpdateUrl() const { return {}; }
    /// Connects to a login server and logs the device in.
    virtual void startConnect() {}
};

class CurlResDownEvents : public Seam<CurlResDownEvents> {
public:
    /// Once this is off, later checks for patches go straight on to the login.
    virtual void setUpdateTipShow(bool) {}
};

class InitSelPetEvents : public Seam<InitSelPetEvents> {
public:
    virtual uint8_t getSelIdx() const { return 0; }
};

// The hub

class MainMenuEvents : public Seam<MainMenuEvents> {
public:
    enum Button { kHome = 1, kHeroes, kDungeons, kShop, kFriends };
    enum Counter { kGoldCounter = 1, kDiamondCounter };
    struct Point {
        float x = 0;
        float y = 0;
    };

    virtual void setLayerState(E_MainMenuLayer) {}
    virtual E_MainMenuLayer getLayerState() const { return kMainLayerNone; }
    /// The old child screen has left: the new one may be shown.
    virtual void setLayerShow() {}
    /// The new child screen has arrived: touches may pass again.
    virtual void closeLayerChgShield() {}
    virtual void refreshLvl() {}
    virtual void refreshName() {}
    virtual void refreshExp() {}
    virtual void refreshGold(int32_t /*before*/, int32_t /*now*/) {}
    virtual void refreshCredit(int32_t /*before*/, int32_t /*now*/) {}
    virtual void refreshManual() {}
    virtual void setFriendsTip() {}
    virtual bool isCreateChildLy(E_MainMenuLayer) const { return false; }
    /// Makes a child screen that a reply is meant for, unless it exists or the game has no such screen.
    virtual void createChildLayer(E_MainMenuLayer) {}
    /// The player model has been filled anew after a reconnect: pointers into the old one are void.
    virtual void refreshAfterLogin() {}
    /// Switches the hub as that button of the bottom bar does.
    virtual void actionMainBtn(Button) {}
    virtual void refreshManualRecoverTime() {}
    virtual Point getCurrencyPos(Counter) const { return {}; }
    /// Lets the counter's icon bounce.
    virtual void currencyAciton(Counter) {}
};

class TeamDisplayEvents : public Seam<TeamDisplayEvents> {
public:
    virtual void setTaskTipShow() {}
    virtual void setAchiTipShow() {}
    virtual void setMailTipShow() {}
    virtual void initOnlineRewardInfo(const MSG_RESP_ONLINE_REWARD_INFO&, std::span<const T_OnlineReward>) {}
    virtual void refreshOnlineRewardInfo(const MSG_RESP_OBTAIN_ONLINE_REWARD&, std::span<const T_OnlineReward>) {}
    /// The checks of a first visit: name, tutorial, an interrupted fight.
    virtual void checkSign() {}
    /// Starts the guide that the player's level has made due.
    virtual void checkGuide() {}
    /// Counts the time to the next online reward down.
    virtual void setOnlineTimeShow(float /*secondsPassed*/) {}
};

class SettingSoundEvents : public Seam<SettingSoundEvents> {
public:
    /// Whether the pop-up is opened in a fight, where it also offers to leave that.
    virtual void setEnterBattle(bool) {}
};

// Tutorial and story

class GuideEvents : public Seam<GuideEvents> {
public:
    virtual bool isInGuide() const { return false; }
    virtual void setInGuide(bool) {}
    /// The number of the guide that is running.
    virtual int getCurGuidePrg() const { return 0; }
    virtual bool isGuideFinished(int /*guide*/) const { return true; }
    virtual void startGuide(int /*guide*/) {}
    virtual void requGuideFinished(int /*guide*/) {}
    virtual void addCurOperationPrg() {}
    virtual void setGuideNext() {}
};

class CartoonEvents : public Seam<CartoonEvents> {
public:
    virtual void showCartoon(uint8_t /*number*/) {}
};

/// When in a fight a dialogue plays.
enum E_Plot_Moment : uint8_t { kPlotAtStart, kPlotAtWave, kPlotAtEnd };

class PlotEvents : public Seam<PlotEvents> {
public:
    /// False if the stage has no dialogue for that moment. One that opens at the end sends the leave request itself.
    virtual bool openPlot(uint16_t /*dungeon*/, E_Plot_Moment, uint8_t /*batch*/) { return false; }
    virtual void clearPlay() {}
};

class StoryResumeEvents : public Seam<StoryResumeEvents> {
public:
    virtual void setResume(uint16_t /*dungeon*/) {}
    virtual bool isOpen() const { return false; }
    /// While this is on, the fight waits for the summary, which moves it on to its first wave when it closes.
    virtual void setEnabled(bool) {}
};

// Heroes

/// What the hero list is open for.
enum E_HeroListState : uint8_t {
    kHeroListBrowse = 1,
    kHeroListSell = 2,
    kHeroListSacrifice = 3,
    kHeroListAdvanceTarget = 5,
    kHeroListAdvanceOfferings = 6,
    kHeroListFosterTarget = 7,
    kHeroListIntensifyTarget = 9,
    kHeroListIntensify = 10,
    kHeroListIntensifyOfferings = 11,
    kHeroListFetter = 12,
    kHeroListEvolutionTarget = 13,
    kHeroListFormationTarget = 14,
};

class HeroListEvents : public Seam<HeroListEvents> {
public:
    enum Tab { kHeroes, kFragments };

    virtual void refresh() {}
    virtual void initListInfo() {}
    virtual void refreshHeroPatchView() {}
    virtual void setEggAddGrids(bool) {}
    virtual void addGirdsNum(int /*cells*/, bool) {}
    virtual void delSel() {}
    /// What refining the selected heroes yields.
    virtual uint16_t getTemplesStone() const { return 0; }
    virtual void deleteHeroPatchCell() {}
    virtual void callFetterFormationReply(bool /*accepted*/) {}
    virtual void changeSceneState(Tab) {}
    virtual void setHeroListState(E_HeroListState) {}
    virtual E_HeroListState getHeroListState() const { return kHeroListBrowse; }
    virtual void sentSellHeroMsg() {}
    virtual void sentIntensifyMsg() {}
    virtual void sendRefingMsg() {}
    /// Hero 0 empties the chosen slot.
    virtual void sendFetterFormation(uint32_t /*hero*/) {}
};

/// From where the hero's page was opened, and so where its back button leads.
enum E_HeroInfoEnter : uint8_t { kHeroInfoEnterBattleResult = 1, kHeroInfoEnterDungeonCheck };

class HeroInfoEvents : public Seam<HeroInfoEvents> {
public:
    virtual void SetEnterState(E_HeroInfoEnter) {}
    /// The child screen from which it is being opened.
    virtual void setLayerStateBef(E_MainMenuLayer) {}
    virtual void initHeroInfoByBaseId(uint16_t /*baseId*/) {}
};

class HeroIntensifyEvents : public Seam<HeroIntensifyEvents> {
public:
    virtual void refresh() {}
    virtual void refreshIntensifyAfterInfo() {}
    virtual void setTargetID(uint32_t /*hero*/) {}
    virtual void refreshIntensifytargetInfo() {}
};

class HeroEvolutionEvents : public Seam<HeroEvolutionEvents> {
public:
    virtual uint32_t getTargetID() const { return 0; }
};

class HeroRefingEvents : public Seam<HeroRefingEvents> {
public:
    virtual void refresh() {}
};

class HeroMenuEvents : public Seam<HeroMenuEvents> {
public:
    virtual void changeHero() {}
    /// Goes back to its first page.
    virtual void initShow() {}
};

class HeroAtlasEvents : public Seam<HeroAtlasEvents> {
public:
    virtual void refreshPetInfo(uint16_t /*baseId*/) {}
};

class HeroAdvanceEvents : public Seam<HeroAdvanceEvents> {
public:
    virtual uint32_t getTargetID() const { return 0; }
    virtual void respAdvanceInfo() {}
    virtual void refreshDemandInfo() {}
};

class HeroFosterEvents : public Seam<HeroFosterEvents> {
public:
    virtual uint32_t getFosterTargetID() const { return 0; }
    virtual void AddChangeInfo(uint32_t /*hero*/, int16_t /*hp*/, int16_t /*attack*/, int16_t /*speed*/) {}
    virtual void DeleteChangeInfo(uint32_t /*hero*/) {}
    virtual void FosterInfo(uint32_t /*hero*/, int16_t /*hp*/, int16_t /*attack*/, int16_t /*speed*/, bool /*anew*/) {}
    virtual void sentGiveUpMsg() {}
};

// The fight. What its rules tell the screen is in battle_view.h.

/// The three counters of what a fight has won.
enum E_Fall_Type : uint16_t { kFallGold = 1, kFallEgg = 2, kFallItem = 3 };

/// Pickups that spring from a dead monster or a broken prop.
struct T_BattleDrop {
    enum Kind : uint8_t { kGold, kDiamond, kEgg, kItem };

    float x = 0;
    float y = 0;
    uint16_t count = 0;
    uint16_t height = 0; ///< of the jump
    Kind kind = kGold;
    uint16_t id = 0; ///< of the item or hero
};

class BattleUIEvents : public Seam<BattleUIEvents> {
public:
    /// The id itself once that unit's death has been played, which is then forgotten; else 0.
    virtual uint32_t getMonsterDieID(uint32_t /*object*/) { return 0; }
    virtual void callDropAction(const T_BattleDrop&) {}
    /// Keeps the drops until that unit's death has been played.
    virtual void insertBattleDrop(uint32_t /*object*/, const std::vector<T_BattleDrop>&) {}
};

class BattleMenuEvents : public Seam<BattleMenuEvents> {
public:
    virtual void changeFallNum(int /*total*/, E_Fall_Type) {}
    virtual void CloseAutoBattle() {}
};

class BattleResultEvents : public Seam<BattleResultEvents> {
public:
    virtual void resetDropNums() {}
    /// Notes the player's level, experience and stamina before a fight or a sweep.
    virtual void refreshBattleInfo() {}
    virtual void addGold(int) {}
    virtual void addItem(uint16_t /*item*/) {}
    virtual void addHero(uint16_t /*baseId*/) {}
    virtual int getGoldNum() const { return 0; }
    virtual int getItemsNum() const { return 0; }
    virtual int getHeroNum() const { return 0; }
    virtual void refreshCarbonInfo(int /*gold*/, int /*exp*/, uint8_t /*score*/, uint16_t /*dungeon*/) {}
    virtual void setCleanOut(bool) {}
    /// Whether the fight's helper is offered as a friend after the victory.
    virtual void setIsHaveYrjpFriend(bool) {}
    /// Takes an `E_Fighting_Type`.
    virtual void setEvaluateIcon(uint8_t) {}
};

class BattleDefeatEvents : public Seam<BattleDefeatEvents> {
public:
    virtual void refreshDefeatInfo(uint16_t /*dungeon*/) {}
};

// Dungeons. `refresh(dungeon)` stands for `setUpdate(true, dungeon)`.

class CopyMainEvents : public Seam<CopyMainEvents> {
public:
    virtual void RefreshActiveNums() {}
    virtual void setCopyType(E_Copy_Type) {}
};

class CopyMapNormalEvents : public Seam<CopyMapNormalEvents> {
public:
    virtual void refresh(uint16_t /*dungeon*/) {}
    /// Whether the last refresh has opened a new world.
    virtual bool getIsfirstpass() const { return false; }
    virtual void setIsfirstpass(bool) {}
};

class CopyMapEliteEvents : public Seam<CopyMapEliteEvents> {
public:
    /// The stage that the player has chosen.
    virtual uint16_t getEliteID() const { return 0; }
    virtual void refresh(uint16_t /*dungeon*/) {}
};

class CopyMapActiveEvents : public Seam<CopyMapActiveEvents> {
public:
    virtual void refresh() {}
    virtual void getCopyActiveinfo(const MSG_RESP_DUNGEON_ACTIVE&) {}
    /// The plays that are left of all events together.
    virtual uint16_t getCopyActiveTimes() const { return 0; }
    virtual uint8_t getDungeonPlayTimes(uint16_t /*dungeon*/) const { return 0; }
    virtual void setDungeonPlayTimes(uint16_t /*dungeon*/, uint8_t /*times*/) {}
    virtual uint8_t getDungeonBuyTimes(uint16_t /*dungeon*/) const { return 0; }
    virtual void setDungeonBuyTimes(uint16_t /*dungeon*/, uint8_t /*times*/) {}
    virtual void refreshActiveTime(float /*secondsPassed*/) {}
};

class DungeonNormalEvents : public Seam<DungeonNormalEvents> {
public:
    /// Is called while the player model still holds the old score.
    virtual void refreshDungeonById(uint16_t /*dungeon*/, uint8_t /*score*/) {}
    virtual void refreshAllStarNum() {}
    /// The stars of the chest that is being claimed.
    virtual uint8_t getTempStarNum() const { return 0; }
    virtual void refreshRewardInfo() {}
    /// Starts the guide to the first chest, if that is due.
    virtual void openRewardGuide() {}
};

class ReinSelEvents : public Seam<ReinSelEvents> {
public:
    virtual void refreshReinforementInfo() {}
};

class ReadyInfoEvents : public Seam<ReadyInfoEvents> {
public:
    /// The fight doesn't take place, so its helper isn't offered as a friend after the next one.
    virtual void entryRefused() {}
};

// Tower, world boss and arena

class ClimbTowerEvents : public Seam<ClimbTowerEvents> {
public:
    virtual void refresh() {}
    virtual void refreshPlayTime() {}
    /// Whether its next refresh shows what the last floor gave.
    virtual void setShowReward(bool) {}
    virtual bool isSweep() const { return false; }
    virtual void setSweep(bool) {}
    virtual void setSweepInfo(int32_t /*secondsLeft*/) {}
    /// Enters the current floor.
    virtual void sentDungeonMsg() {}
    virtual void refreshSweepTime(int /*secondsPassed*/) {}
    /// The floor that the running sweep has reached.
    virtual uint8_t getSweepLevel() const { return 0; }
    virtual uint16_t getDungeonID() const { return 0; }
    virtual void sendResetMsg() {}
};

class TowerRankEvents : public Seam<TowerRankEvents> {
public:
    virtual void refreshRankPage(uint8_t /*pages*/, uint8_t /*page*/, uint8_t /*rows*/, uint16_t /*ownRank*/) {}
    /// Lowers the busy overlay once it has every row.
    virtual void refreshPlayerInfo(const MSG_RESP_PLAYER_BASEINFO&) {}
};

class WorldBossEvents : public Seam<WorldBossEvents> {
public:
    virtual void setHaveInfo(bool) {}
    /// Null while there is none.
    virtual const T_WorldBossDungeon_DB* getNowWorldBoss() const { return nullptr; }
    virtual void getWroldBossListData(std::span<const T_WorldBossDungeon_DB>, bool /*buildView*/) {}
    virtual void setNextBossInfo(const T_NextWorldBossDB&) {}
    virtual void setBossState(uint8_t) {}
    virtual void updateBossState(uint8_t) {}
    virtual void refreshHarm(uint32_t /*damage*/, uint32_t /*totalDamage*/) {}
    virtual void RefreshBossNums() {}
    virtual void RefreshBossTime() {}
};

class BossAwardRankEvents : public Seam<BossAwardRankEvents> {
public:
    virtual void refreshData(const T_WorldBossRank_DB&) {}
    virtual void refreshHarm(uint32_t /*damage*/, uint32_t /*totalDamage*/) {}
    virtual void refreshRanking(uint32_t /*rank*/, uint32_t /*totalRank*/) {}
};

/// One row of the damage leaderboard.
struct T_BossHramData {
    std::string name;
    int64_t userId = 0;
    uint32_t damage = 0;
};

class BossHarmRankEvents : public Seam<BossHarmRankEvents> {
public:
    virtual void setHarmRankData(uint32_t /*boss*/, uint8_t /*page*/, uint8_t /*lastPage*/) {}
    virtual std::map<uint8_t, T_BossHramData>* getBossHramRankMap() { return nullptr; }
    virtual void refreshBossHarmLeaderBoard() {}
};

class RankMainEvents : public Seam<RankMainEvents> {
public:
    virtual void setPlayerRankInfo(uint32_t /*rank*/, uint32_t /*page*/, uint32_t /*value*/) {}
    /// -1 before the first page.
    virtual int getCurPage() const { return -1; }
    virtual void setPlayerRankPage(int) {}
    virtual void refreshLeaderBoardInfo() {}
};

// Shops and items

/// One thing that came out of an egg.
struct T_EggInfo {
    uint16_t id = 0;  ///< of the hero or item
    uint8_t kind = 0; ///< 1 hero, 2 item
    uint8_t count = 0;
};

class EggTwistedEvents : public Seam<EggTwistedEvents> {
public:
    virtual void clearEggContainer() {}
    virtual void addItemID(const T_EggInfo&) {}
};

class ShopMainEvents : public Seam<ShopMainEvents> {
public:
    enum Tab { kEggs, kItemShop, kMysteryShop };

    /// Whether the free egg was on offer.
    virtual bool getEggFree() const { return false; }
    virtual void eggCountDown() {}
    virtual void refreshFriendship() {}
    virtual void refreshGodJade() {}
    virtual void RefreshBuyTimes() {}
    virtual void cleanMysteryShopInfo() {}
    virtual void setMysteryShopInfo(const MSG_MYSTERYSHOP_DB&) {}
    virtual void setCountDownTime(int32_t /*seconds*/) {}
    virtual void setSpendNum(int32_t /*price*/) {}
    virtual void createMysteryView() {}
    virtual Tab getSelectedTab() const { return kEggs; }
    virtual void setShopType(Tab) {}
    virtual void callExchangeItems(uint8_t /*slot*/, uint8_t /*purchasesLeft*/) {}
    virtual void ChangeShopTitleState(Tab) {}
    virtual void RefreshShopCountDownTime(unsigned /*secondsPassed*/) {}
    virtual void sentBuyItemMsg(uint16_t /*goods*/) {}
    virtual void sendExchangeRequest() {}
};

class GameRechargeEvents : public Seam<GameRechargeEvents> {
public:
    virtual void refresh() {}
};

class ItemMainEvents : public Seam<ItemMainEvents> {
public:
    enum Tab { kBag = 1, kProps };

    virtual void RefreshItemNum(uint16_t /*item*/, uint16_t /*count*/) {}
    virtual void RefreshItemBagNum(uint16_t /*item*/) {}
    /// Has the bag list what a used item gave.
    virtual void getItemReward(const MSG_RESP_ITEM_USE&) {}
    virtual void SetItemMainType(Tab) {}
};

class ItemFunsionEvents : public Seam<ItemFunsionEvents> {
public:
    /// Shows the same fusion with the new counts.
    virtual void refresh() {}
};

class GetGoldEvents : public Seam<GetGoldEvents> {
public:
    virtual void RefreshData(uint8_t /*usedToday*/, uint8_t /*streak*/, int32_t /*streakSeconds*/) {}
    virtual void showInfo() {}
};

// Tasks and achievements

class TaskEvents : public Seam<TaskEvents> {
public:
    virtual void refreshDailyTaskInfo() {}
    virtual void refreshDailyTaskPrg(uint16_t /*task*/, int32_t /*value*/) {}
    virtual void refreshThreadTaskVal(uint16_t /*task*/, int32_t /*value*/) {}
    virtual void refreshDailyTaskGetInfo(uint16_t /*task*/) {}
    virtual void refreshCurThreadTaskInfo(uint16_t /*finishedTask*/) {}
    /// Pays for finishing the chosen daily task at once.
    virtual void finishedTaskSoon() {}
};

class AchiAndRewardMainEvents : public Seam<AchiAndRewardMainEvents> {
public:
    enum Page { kLoginRewards, kAchievements };

    virtual void refresh() {}
    virtual void refreshTipInfo(Page) {}
};

class AchievementEvents : public Seam<AchievementEvents> {
public:
    virtual void refreshCurValue(uint16_t /*mark*/, int32_t /*value*/) {}
    virtual void refreshCurInfo(uint16_t /*mark*/, uint8_t /*stage*/, bool /*justClaimed*/) {}
};

class DailyLogEvents : public Seam<DailyLogEvents> {
public:
    virtual void refreshGetState() {}
};

// Activities

class ActivitiesMainEvents : public Seam<ActivitiesMainEvents> {
public:
    enum Page { kEatPeach, kMonthCard, kVipReward };

    virtual Page getIdx() const { return kEatPeach; }
    virtual void setContentShow(Page) {}
};

class EatPeachEvents : public Seam<EatPeachEvents> {
public:
    virtual void respCutPeachInfo(const MSG_RESP_CUT_PEACH_INFO&) {}
    virtual void respEnterCutPeach(bool /*admitted*/) {}
    virtual void respUpdateCutPeachResult(const MSG_RESP_UPDATE_CUT_PEACH_RESULT&) {}
    /// Ends a running game and waits for the next.
    virtual void initData() {}
};

class MonthCardEvents : public Seam<MonthCardEvents> {
public:
    virtual void refresh() {}
};

class VipRewardEvents : public Seam<VipRewardEvents> {
public:
    virtual void openSelf() {}
    virtual void respVipRewardInfo(const MSG_RESP_VIP_REWARD_INFO&, std::span<const T_OnlineReward>) {}
    virtual void respObtainVipReward(bool /*granted*/) {}
};

class MonthSignInEvents : public Seam<MonthSignInEvents> {
public:
    /// Offers today's sign-in, after which the home screen makes its own checks. Without a sign-in they come at once.
    virtual void checkMonthSign() { TeamDisplayEvents::get().checkSign(); }
    virtual void respMonSign(const MSG_RESP_MONSIGNING&) {}
};

// Friends and mail

class FriendsEvents : public Seam<FriendsEvents> {
public:
    virtual void addFriendsCell(const MSG_RESP_PLAYER_BASEINFO&) {}
    virtual void addFriendsWaitCell(const MSG_RESP_PLAYER_BASEINFO&) {}
    virtual void refreshFriendsInfo(uint8_t /*purpose*/, const MSG_RESP_PLAYER_BASEINFO&) {}
    virtual void delFriendsCell(int64_t /*user*/) {}
    virtual void SetFriendNum(uint8_t) {}
    virtual void initSearchInfo() {}
    virtual void setApplyBtnShow(bool) {}
    virtual void closeGivingBtn(int64_t /*user*/) {}
    virtual void refreshFriendWaitTipInfo() {}
    virtual void refreshFriendGivingTipInfo() {}
};

class AddYrjpFriendEvents : public Seam<AddYrjpFriendEvents> {
public:
    /// The helper who is offered as a friend after the victory.
    virtual void setReinInfo(const MSG_AID_DB&) {}
};

class GivingEvents : public Seam<GivingEvents> {
public:
    virtual void delGiftCell(int /*gift*/) {}
    virtual void refreshResidualInfo() {}
};

class FriendFunctionEvents : public Seam<FriendFunctionEvents> {
public:
    virtual void setManualBtnState() {}
};

class MailMainEvents : public Seam<MailMainEvents> {
public:
    virtual void JudgeRefresh(int64_t /*highestIndex*/) {}
    virtual void DellSelectMail() {}
    virtual void DelAllMail() {}
};
