// Every reply and push, spelled out as the servers send it, through a real socket into one running client.

#include "FriendsManager.h"
#include "PlatformManager.h"
#include "ReplyTest.h"
#include "StoreManager.h"
#include "VipManager.h"
#include "activity_events.h"
#include "battle_events.h"
#include "dungeon_events.h"
#include "growth_events.h"
#include "hero_events.h"
#include "hub_events.h"
#include "item_events.h"
#include "mode_events.h"
#include "shop_events.h"
#include "social_events.h"
#include "task_events.h"

#include <numeric>

namespace {

// Its eight bytes differ, so an id that is read from a wrong offset, in the wrong byte order or
// cut to 32 bits cannot pass for it.
constexpr int64_t kUser = 0x0102030405060708;

/// Hears for the screens that get values straight from a reply, and writes them down in the order of their coming.
struct Screens : MainMenuEvents,
                 TeamDisplayEvents,
                 HeroListEvents,
                 HeroFosterEvents,
                 BattleResultEvents,
                 BattleDefeatEvents,
                 CopyMapActiveEvents,
                 DungeonNormalEvents,
                 ClimbTowerEvents,
                 TowerRankEvents,
                 WorldBossEvents,
                 BossAwardRankEvents,
                 BossHarmRankEvents,
                 RankMainEvents,
                 MysteryShopEvents,
                 ItemMainEvents,
                 GetGoldEvents,
                 EatPeachEvents,
                 VipRewardEvents,
                 MonthSignInEvents,
                 MailMainEvents {
    using Rewards = std::span<const T_OnlineReward>;

    // The fold over the comma operator pushes from left to right and widens each number with its
    // sign: a uint8_t of 255 stays 255, an int16_t of -3 stays -3 and a bool becomes 0 or 1.
    void note(auto... numbers) { (values.push_back(int64_t(numbers)), ...); }
    // Adds three numbers per reward and no mark for how many there were, so the length of the list
    // tells it: a state, a time and one reward make the five values {1, 2, 3, 4, 5} of entries
    // 12301 and 12303.
    void noteAll(Rewards rewards)
    {
        for (const T_OnlineReward& reward : rewards)
            note(reward.kind, reward.count, reward.id);
    }

    // clang-format off
    uint8_t getTempStarNum() const override { return 12; }
    // Lies near the top of a byte, so adding to it wraps: entry 10523 brings 3 and expects {1},
    // since 254 + 3 = 257, which a uint8_t holds as 1.
    uint8_t getDungeonBuyTimes(uint16_t) const override { return 254; }
    // Lends out the map itself, not a copy: the rows of a damage ranking are written into it, and
    // entry 10653 then looks for damage 4 in row 0.
    std::map<uint8_t, T_BossHramData>* getBossHramRankMap() override { return &damageRows; }
    void initOnlineRewardInfo(const MSG_RESP_ONLINE_REWARD_INFO& r, Rewards all) override { note(r.state, r.seconds); noteAll(all); }
    void refreshOnlineRewardInfo(const MSG_RESP_OBTAIN_ONLINE_REWARD& r, Rewards all) override { note(r.state, r.seconds); noteAll(all); }
    void callFetterFormationReply(bool accepted) override { note(accepted); }
    // Entry 10323 sends the byte -3 and expects {1, -3, 5, 0}, so the sign must survive on the way
    // to int16_t. The hero's fosterHp is still 6 at that point; new values reach the model with
    // entry 10325.
    void AddChangeInfo(uint32_t hero, int16_t hp, int16_t attack, int16_t speed) override { note(hero, hp, attack, speed); }
    void addGold(int gold) override { note(gold); }
    // Gets no count, so several pieces arrive as several calls: entry 10509 drops two of item 2006
    // and expects {50, 2006, 2006, 32}, gold first and the hero last.
    void addItem(uint16_t item) override { note(item); }
    void addHero(uint16_t hero) override { note(hero); }
    // The arguments come in another order than on the wire. Entry 10504 holds dungeon 101, score
    // 3, exp 20 and gold 100 at rising offsets, and expects {100, 20, 3, 101}.
    void refreshCarbonInfo(int gold, int exp, uint8_t score, uint16_t dungeon) override { note(gold, exp, score, dungeon); }
    void refreshDefeatInfo(uint16_t dungeon) override { note(dungeon); }
    // Reads index 1 of four parallel arrays, which depends on the width of their elements: the ids
    // start at offset 5 with two bytes each, so the second stands at 7. The count is limited too:
    // entry 10521 claims 99 and expects 50, the number of slots.
    void getCopyActiveinfo(const MSG_RESP_DUNGEON_ACTIVE& r) override { note(r.count, r.dungeonIds[1], r.secondsLeft[1], r.playTimes[1], r.buyTimes[1]); }
    void setDungeonBuyTimes(uint16_t, uint8_t times) override { note(times); }
    void setSweepInfo(int32_t seconds) override { note(seconds); }
    // Carries no values, so the 1 stands for the call itself.
    void sentDungeonMsg() override { note(1); }
    // Entry 12208 expects {3, 2, 1, 4}: pages from offset 13, page from 9, rows from 4 and the own
    // rank from 5.
    void refreshRankPage(uint8_t pages, uint8_t page, uint8_t rows, uint16_t own) override { note(pages, page, rows, own); }
    // The fourth hero is the last record of the reply: 23 bytes from offset 118 end at 141, the
    // full length of entry 10254. Finding 32 there needs the right size for what lies before it.
    void refreshPlayerInfo(const MSG_RESP_PLAYER_BASEINFO& r) override { note(r.userId, r.level, r.towerHighestLevel, r.heroes[3].baseId); }
    // Entry 10651 makes four calls from one reply, and its twelve expected values show their
    // order: {1, 2, 3, 1} from here, {4, 5} from setNextBossInfo, {6, 7, 8, 9} from refreshData
    // and {6, 8} from refreshHarm, which repeats the two damages.
    void getWroldBossListData(std::span<const T_WorldBossDungeon_DB> all, bool build) override { note(all[0].bossId, all[0].dungeonId, all[0].positions[1].monsterId, build); }
    void setNextBossInfo(const T_NextWorldBossDB& next) override { note(next.seconds, next.weekday); }
    void updateBossState(uint8_t state) override { note(state); }
    void refreshData(const T_WorldBossRank_DB& r) override { note(r.damage, r.rank, r.totalDamage, r.totalRank); }
    void refreshHarm(uint32_t damage, uint32_t total) override { note(damage, total); }
    void refreshRanking(uint32_t rank, uint32_t total) override { note(rank, total); }
    // Tells only of the page; the rows of the same reply go into the map from getBossHramRankMap.
    void setHarmRankData(uint32_t boss, uint8_t page, uint8_t last) override { note(boss, page, last); }
    void setPlayerRankInfo(uint32_t rank, uint32_t page, uint32_t value) override { note(rank, page, value); }
    // Slot 7 is the last of eight with nine bytes each: 13 + 7 * 9 = 76, where entry 10451 puts
    // the item id, and the slot's last byte at 84 ends the message.
    void setMysteryShopInfo(const MSG_RESP_MYSTER_SHOP_INFO& r) override { const auto& s = r.slots[7]; note(s.itemId, s.count, s.currency, s.price, s.purchasesLeft, r.secondsToRefresh, r.refreshPrice); }
    void callExchangeItems(uint8_t slot, uint8_t left) override { note(slot, left); }
    // Counts from the wire are limited to the arrays: entry 12305 claims 200 groups and a size of
    // 200, and expects 5 and 10. Its 9 lies at 12 + 70 + 14 + 1 = 97, which skips one group of ten
    // seven-byte items, two items of the next group and the byte before the count.
    void getItemReward(const MSG_RESP_ITEM_USE& r) override { note(r.groupCount, r.groupSizes[1], r.groups[1][2].count); }
    void RefreshData(uint8_t streak, int32_t seconds) override { note(streak, seconds); }
    // Hours and minutes are four separate pairs, not one record per time window. Index 1 of each
    // stands at 14, 16, 18 and 20 in entry 12307; a layout by window would mix up the 4, 5, 6 and
    // 7.
    void respCutPeachInfo(const MSG_RESP_CUT_PEACH_INFO& r) override { note(r.playedToday, r.goldPerCut, r.open, r.startHours[1], r.startMinutes[1], r.endHours[1], r.endMinutes[1]); }
    void respEnterCutPeach(bool admitted) override { note(admitted); }
    // The first value lies behind the second on the wire: entry 12315 puts 2 at offset 9 and 3 at
    // offset 5, and expects {1, 2, 3}.
    void respUpdateCutPeachResult(const MSG_RESP_UPDATE_CUT_PEACH_RESULT& r) override { note(r.result, r.firstValue, r.secondValue); }
    void respVipRewardInfo(const MSG_RESP_VIP_REWARD_INFO& r, Rewards all) override { note(r.result, r.taken); noteAll(all); }
    void respObtainVipReward(bool granted) override { note(granted); }
    void respMonSign(const MSG_RESP_MONSIGNING& r) override { note(r.result, r.kind, r.id, r.amount); }
    void JudgeRefresh(int64_t index) override { note(index); }
    // clang-format on

    std::vector<int64_t> values;
    std::map<uint8_t, T_BossHramData> damageRows;
};

/// What is left of the busy overlay after a reply.
enum Wait { kStays = -1, kEnds = kWaitRequest };

struct Case {
    Wire message;
    // kStays, or the one E_Wait_Holder that the reply ends; it is an int because -1 is no holder.
    int lowers;
    /// What the model, or whoever else was meant, holds afterwards.
    std::function<bool()> holds;
    // Optional. Runs ahead of the clearing in the test, so the requests it sends do not count as
    // effects of the reply.
    std::function<void()> before;
};

// Turns a condition into a function that is evaluated only after the reply has arrived. It
// captures by reference and outlives catalogue(), so the condition may use members and statics but
// no locals of that function; entries that need achievement or daily later are written with [=]
// instead. A comma outside parentheses would split the macro argument.
#define HOLDS(condition) [&] { return condition; }

struct ReplyCatalogue : ReplyTest {
    // Compares the whole list, so a call too many or in another order fails as well as a missing
    // one.
    bool saw(std::vector<int64_t> values) const { return screens.values == values; }
    bool tip(uint16_t text) const { return !shell.tips.empty() && shell.tips.back() == textOf(text); }
    // Reading takes the requests away from the server, so an entry can ask only once. An empty
    // list demands that the client kept silent.
    bool sent(std::vector<uint16_t> types) { return requestTypes() == types; }
    std::vector<Case> catalogue();

    Screens screens;
};

// clang-format off
std::vector<Case> ReplyCatalogue::catalogue()
{
    // Fetches the player anew at each call, because the fixture removes the instance after a test
    // and a kept pointer would dangle in the next. Static, so that the functions in the returned
    // entries can still use it after catalogue() has ended.
    static const auto p = [] { return CPlayer::Instance(); };
    static const auto friends = [] { return CFriendsManager::Instance(); };
    // Returns a copy, or an empty record for a hero that is not owned. A check on a missing hero
    // then fails by its values instead of following a null pointer; entries that expect a hero to
    // be gone ask getHeroInfo itself.
    static const auto hero = [](uint32_t id) { return p()->getHeroInfo(id) ? *p()->getHeroInfo(id) : MSG_HERO_DB{}; };
    const auto result = [](uint16_t type, uint8_t value) { return Wire(type, 5).u8(4, value); };
    // Taken from the real tables rather than written out. Entry 10208 completes this first step
    // and 10602 the one with the next ID, so the table must number these two steps in a row.
    const T_AchievementInfo* achievement = tables->getAchievementInfoByMark(tables->getAchievementMark().front(), 1);
    const uint16_t daily = tables->getDailyTaskInfos().front().ID;

    return {
        // The login
        {Wire(8701, 1357 + 64).u32(4, 200).text(12, "77").text(140, "ann@home").u8(396, 1).text(397, "One").text(717, "url").text(1357, "second"), kStays,
         HOLDS(PlatformManager::Instance()->GetAID() == 77 && PlatformManager::Instance()->GetUID() == "ann" && shell.addresses[1] == "url#" && shell.addresses[3] == "second#" && shell.scenes.back() == kSceneStateDownXML),
         [&] { ask<MSG_REQUEST_MID_LOGIN_HV>(); }},
        {Wire(1006, 15).u32(4, 200).text(12, "42"), kEnds, HOLDS(shell.deviceId == "1000000042" && request<MSG_REQUEST_DEVICE_LOGIN>().deviceId.view() == "1000000042")},
        {Wire(1004, 74).u64(4, kUser).u8(21, 3).u32(22, 0x10000 + server.port()).text(26, TestPeer::kHost), kStays,
         HOLDS(p()->getUserID() == kUser && p()->getDBSrvID() == 3 && server.accept() && sent({10100}))},
        {Wire(10201, 223).u64(4, kUser).u8(12, 9).text(14, "Ann").u32(46, 11).u32(50, 12).u32(54, 13).u32(58, 14).u32(62, 15).u32(74, 16)
             .u32(78, 17).u32(82, 18).u8(90, 19).u32(91, 20).u32(95, 21).u32(99, 22).u32(103, 23).u8(107, 1).u32(124, 1).u32(172, 24).u8(180, 25)
             .u8(182, 26).u8(183, 27).u64(184, 28).u64(192, 29).u8(200, 30).u8(201, 31).u8(202, 32).u8(203, 33).u32(204, 34).u8(208, 35)
             .u32(210, 36).u32(214, 37).u32(219, 38), kStays,
         [&] {
             // The getters stand in the order of the numbers in the message, so two swapped fields
             // would break the run. One reply feeds two models here: the gifts received are read
             // from the friends manager. The list was empty before, so a call to a screen would
             // show up as well.
             screens.note(p()->getExp(), p()->getGold(), p()->getSoul(), p()->getCredit(), p()->getChargeCredit(), p()->getFriendShip(), p()->getManual(),
                 p()->getGuidePrg(), p()->getHeroCashGrid(), p()->GetRecvLastsLoginReward(), p()->getLastsLogin(), p()->getSumLogin(), p()->getManualRecoverTime(),
                 p()->getFreeRandomCD(), friends()->GetReceiveGiftNum(), p()->getEliteDungeonPlayTimes(), p()->getMonthCardType(), p()->getMonthCardEnd(),
                 p()->getMonthCardRecv(), p()->getClimbTowerPlayTimes(), p()->getClimbTowerResetTimes(), p()->getClimbTowerCurrLevel(), p()->getClimbTowerHighestLevel(),
                 p()->getTowerRushTime(), p()->getClimbTowerBuyPlayTimes(), p()->getWorldBossTimes(), p()->getWorldBossRecoverTime(), p()->getGodJade());
             // Filled with 11 to 11 + 27 = 38, one number per getter above. A new getter needs a
             // new value in the message and a larger size here.
             std::vector<int64_t> expected(28);
             std::iota(expected.begin(), expected.end(), 11);
             return saw(expected) && p()->getLvl() == 9 && p()->getName() == "Ann" && p()->getCurHeroFormation() == 1 && p()->getHeroFormation(1, 0) == 1;
         }},
        {Wire(10202, 6 + 2 * 23).u8(4, 2).hero(6, 1, 32, 5).u16(13, 102).u16(15, 6).u16(17, 7).u16(19, 8).u32(21, 9).hero(29, 2, 35), kStays,
         HOLDS(hero(1).level == 5 && hero(1).advance == 102 && hero(1).fosterHp == 6 && hero(1).fosterAttack == 7 && hero(1).fosterSpeed == 8 && hero(1).exp == 9 && hero(2).baseId == 35)},
        {Wire(10211, 5 + 3 * 23).u8(4, 3).hero(5, 3, 38).hero(28, 4, 38).hero(51, 5, 38), kStays, HOLDS(p()->getHeroInfoNums() == 5)},
        {Wire(10205, 8).u8(5, 1).u16(6, 26), kStays, HOLDS(p()->getHeroAtlas().contains(26))},
        {Wire(10219, 164).u32(4 + 80 + 16, 2).u32(4 + 80 + 36, 99), kStays, HOLDS(p()->getJuniorID(2, 4) == 2 && p()->getJuniorID(2, 9) == 0)},
        {Wire(10204, 10).u8(4, 1).u16(6, 2006).u16(8, 7), kStays, HOLDS(p()->getItemNums(2006) == 7)},
        {Wire(10206, 10).u8(5, 1).u16(6, 102).u8(9, 2), kStays, HOLDS(p()->getDungeonScore(102) == 2)},
        {Wire(10220, 95).u8(4, 2).u8(6, 3).u16(37, 18), kStays, HOLDS(p()->getDungeonStarReward(3) == 18)},
        {Wire(10207, 14).u8(5, 1).u16(6, 17).u32(10, 40), kStays, HOLDS(p()->getAchieveValue(17) == 40)},
        {Wire(10208, 8).u8(5, 1).u16(6, achievement->ID), kStays, [=] { p()->setCompleteAchiMark(); return p()->getCompleteStage(achievement->Mark) == 1; }},
        {Wire(10209, 18).u8(5, 2).u16(6, 2).u32(8, 5).u16(12, daily), kStays, HOLDS(p()->getThreadTaskVal().size() == 1 && p()->getThreadTaskVal()[0].progress == 5)},
        {Wire(10210, 10).u8(5, 2).u16(6, 10000).u16(8, 1), kStays, HOLDS(p()->isFinishInitSel() && p()->isFinishID(1) && request<MSG_REQUEST_ACCEPT_TASK>().taskId == 2)},
        {Wire(10214, 13).u8(4, 2).u8(5, 1).u16(6, daily).u32(9, 4), kStays, [=] { return p()->getRefreshDailyTaskTimes() == 2 && p()->getDailyTaskInfos().at(daily).progress == 4; }},
        {Wire(10215, 9 + 55).u32(4, 60).u8(8, 1).u64(9, kUser).text(17, "Bob").u16(53, 32).u8(55, 7), kStays,
         HOLDS(p()->getAidInfos().at(kUser).name.view() == "Bob" && p()->getAidInfos().at(kUser).level == 7 && p()->getAidCoolDownTime() == engine::Clock::epochSeconds() + 60)},
        {Wire(10203, 814).u8(4, 2).u8(5, 1).u64(6, 70).u64(14, 71).u64(806, 72), kStays, HOLDS(friends()->IsInFriendsUserID(71) && friends()->IsInFriendsWaitUserID(72))},
        {Wire(10212, 29).u8(4, 1).u32(5, 9).u64(17, 70).u32(25, 5), kStays, HOLDS(friends()->GetGiftInfos().at(9).senderId == 70 && friends()->GetGiftInfos().at(9).amount == 5)},
        {Wire(10213, 13).u8(4, 1).u64(5, 70), kStays, HOLDS(friends()->IsGivingUserID(70))},
        {Wire(10216, 103).u16(8, 103).u8(23, 2).u32(41, 6).u32(45, 50).u8(92, 1).u32(93, 1).u32(99, 30), kStays,
         HOLDS(p()->getKeepDungeonStageInfo()->dungeonId == 103 && p()->getLastReplacePos() == 2 && p()->getDungeonHeroDB(1)->hp == 50 && p()->GetLastDrop().at(0).count == 30)},
        {Wire(10217, 8).u8(4, 1).u16(5, 3).u8(7, 2), kStays, HOLDS(p()->getBuyTimes(3) == 2)},
        {result(10200, 1), kStays, HOLDS(sent({12320, 11102, 10954}))},
        {Wire(12321, 227).u8(4, 30).u16(77, 5).u32(223, 3), kStays, HOLDS(p()->getMonthSignIngInfo()->amounts[1] == 5 && p()->getMonthSignIngInfo()->signedDays == 3)},
        {Wire(11103, 29).u8(4, 1).u32(5, 10).u8(9, 1).u8(26, 4).u8(27, 5), kStays, HOLDS(CVipManager::Instance()->GetPlayerVipInfo(p())->goldRevives == 4)},
        {Wire(10955, 88).u8(4, 1).u16(5, 6).text(9, "gems").u32(77, 60).u32(81, 6), kStays,
         HOLDS(StoreManager::Instance()->getGoodsInfo(6)->ProductID == "gems" && StoreManager::Instance()->getGoodsInfo(6)->GivingPoint == 6 && shell.scenes.back() == kSceneStateLoading)},

        // The player
        {Wire(10250, 9).u8(4, 4).u32(5, 291), kStays, HOLDS(p()->getLvl() == 35)},
        {result(10252, 0), kWaitPlayerName, HOLDS(p()->getName() == "Cleo" && tip(40132)), [] { p()->setTempName("Cleo"); }},
        {result(10256, 1), kEnds, HOLDS(p()->GetRecvLastsLoginReward() == 1 << 3), [&] { p()->SetRecvLastsLoginReward(0); ask(MSG_REQUEST_LASTSLOGIN_REWARD{.day = 3}); }},
        {Wire(10701, 8).u16(4, 2006).u16(6, 3), kStays, HOLDS(p()->getItemNums(2006) == 3)},
        {Wire(12305, 362).u16(4, 2006).u8(6, 200).u8(8, 200).u32(12 + 70 + 14 + 1, 9), kEnds, HOLDS(saw({5, 10, 9}))},
        {Wire(10751, 22).u8(4, 1).u8(5, 2).u32(6, 3).u32(10, 4).u32(14, 5).u32(18, 6), kEnds, HOLDS(saw({2, 6}) && p()->getObtainMoneyInfo().gold == 5 && shell.tips.back() == formatText(40472, 3))},
        {Wire(10753, 18).u8(4, 1).u8(5, 2).u32(6, 3).u32(10, 7), kEnds, HOLDS(saw({2, 3}) && p()->getObtainMoneyInfo().price == 7)},
        {Wire(10902, 447).u8(4, 1).u8(5, 1).u64(6, 8).text(62, "Hello"), kStays, HOLDS(p()->GetMailDB(8)->title.view() == "Hello" && shell.unreadMail == 1)},
        {Wire(10913, 12).u64(4, kUser), kStays, HOLDS(saw({kUser}))},

        // Heroes
        {Wire(10302, 50).u8(4, 1).u8(10, 1).u8(20, 1).u16(30, 32), kEnds, HOLDS(shell.popups[kPopupEggTwisted])},
        {Wire(10304, 27).hero(4, 2, 36), kEnds, HOLDS(hero(2).baseId == 36), [] { p()->setTempEvolutionID(2); }},
        {result(10306, 1), kEnds, HOLDS(p()->getHeroFormation(0, 1) == 2), [] { p()->setTempCurHeroFormation(0); p()->setTmpHeroFormation(1, 2); }},
        {Wire(10308, 6).u16(4, 93), kStays, HOLDS(p()->getHeroAtlas().contains(93))},
        {Wire(10310, 9).u8(4, 1).u32(5, 3), kEnds, HOLDS(!p()->getHeroInfo(3))},
        {Wire(10312, 18).u32(4, 1).u8(8, 6).u8(9, 1).u32(10, 77).u32(14, 4), kEnds, HOLDS(hero(1).level == 6 && hero(1).exp == 77 && !p()->getHeroInfo(4))},
        {result(10314, 5), kEnds, HOLDS(p()->getHeroCashGrid() == 24)},
        {result(10316, 2), kWaitFormation, HOLDS(p()->getCurHeroFormation() == 2 && tip(40140))},
        {Wire(10317, 27).hero(4, 6, 26), kStays, HOLDS(hero(6).baseId == 26)},
        {Wire(10319, 7).u8(4, 1).u8(5, 3).u8(6, 4), kEnds, HOLDS(hero(1).advance == 304 && !p()->getHeroInfo(6) && tip(40712)),
         [&] { ask(MSG_REQUEST_ADVANCE_HERO{.heroId = 1, .materialId = 6}); }},
        {Wire(10321, 9).u8(4, 1).u32(5, 5), kEnds, HOLDS(!p()->getHeroInfo(5) && shell.tips.front() == formatText(40234, 0))},
        {Wire(10323, 8).u8(4, 1).u8(5, -3).u8(6, 5), kEnds, HOLDS(saw({1, -3, 5, 0}) && hero(1).fosterHp == 6), [&] { ask(MSG_REQUEST_FOSTER_HERO{.heroId = 1}); }},
        {Wire(10325, 11).u8(4, 1).u16(5, 120).u16(7, 80).u16(9, 30), kEnds, HOLDS(hero(1).fosterHp == 120 && hero(1).fosterAttack == 80 && hero(1).fosterSpeed == 30),
         [&] { ask(MSG_REQUEST_FOSTER_SURE{.heroId = 1}); }},
        {result(10328, 1), kEnds, HOLDS(saw({1}))},
        {Wire(10351, 6), kEnds, HOLDS(tip(40462))},

        // Friends
        {Wire(10400, 13).u8(4, 1).u64(5, 73), kStays, HOLDS(friends()->IsInFriendsWaitUserID(73))},
        {Wire(10401, 13).u8(4, 0).u64(5, 71), kStays, HOLDS(!friends()->IsInFriendsUserID(71))},
        {Wire(10254, 141).u8(12, 6).u8(13, 1), kStays, HOLDS(tip(40134))},
        {result(10411, 1), kEnds, HOLDS(tip(40141))},
        {Wire(10419, 13).u8(4, 1).u64(5, 74), kEnds, HOLDS(friends()->IsGivingUserID(74))},
        {Wire(10421, 6).u8(4, 1).u8(5, 9), kWaitReceiveGift, HOLDS(friends()->GetGiftInfos().empty())},

        // Tasks and activities
        {Wire(10602, 6).u16(4, achievement->ID + 1), kEnds, [=] { return p()->getCompleteStage(achievement->Mark) == 2; }},
        {Wire(10604, 12).u32(4, 17).u32(8, 55), kStays, HOLDS(p()->getAchieveValue(17) == 55)},
        {Wire(10802, 6), kEnds, HOLDS(sent({}))},
        {Wire(10804, 6).u16(4, 2), kEnds, HOLDS(p()->isFinishID(2)), [&] { ask<MSG_REQUEST_COMPLETE_TASK>(); }},
        {result(10806, 1), kEnds, HOLDS(tip(40216))},
        {Wire(10808, 10).u16(4, 3).u32(6, 8), kStays, HOLDS(p()->getTaskValue(3) == 8)},
        {Wire(12301, 17).u8(4, 1).u32(5, 2).u8(9, 1).u8(10, 3).u32(11, 4).u16(15, 5), kStays, HOLDS(saw({1, 2, 3, 4, 5}))},
        {Wire(12303, 17).u8(4, 1).u32(5, 2).u8(9, 1).u8(10, 3).u32(11, 4).u16(15, 5), kEnds, HOLDS(saw({1, 2, 3, 4, 5}))},
        {Wire(12307, 21).u8(4, 1).u32(5, 2).u32(9, 3).u8(14, 4).u8(16, 5).u8(18, 6).u8(20, 7), kEnds, HOLDS(saw({1, 2, 3, 4, 5, 6, 7}))},
        {result(12309, 1), kEnds, HOLDS(saw({1}))},
        {Wire(12315, 13).u8(4, 1).u32(9, 2).u32(5, 3), kEnds, HOLDS(saw({1, 2, 3}))},
        {Wire(12312, 15).u8(4, 1).u8(5, 2).u8(7, 1).u8(8, 3).u32(9, 4).u16(13, 5), kEnds, HOLDS(saw({1, 2, 3, 4, 5}))},
        {result(12314, 1), kEnds, HOLDS(saw({1}))},
        {Wire(12323, 10).u8(5, 1).u16(6, 2).u16(8, 3), kEnds, HOLDS(saw({0, 1, 2, 3}))},
        {result(12402, 1), kEnds, HOLDS(tip(40753) && shell.popups.contains(kPopupGameQuestion))},

        // Shops
        {result(10951, 1), kEnds, HOLDS(tip(40179))},
        {Wire(10451, 85).u8(4, 2).u32(5, 6).u32(9, 7).u16(76, 1).u8(78, 2).u8(79, 3).u32(80, 4).u8(84, 5), kEnds, HOLDS(saw({1, 2, 3, 4, 5, 6, 7}) && p()->getRefreshMysteryShopTimes() == 2)},
        {Wire(10453, 6).u8(4, 7).u8(5, 255), kEnds, HOLDS(saw({7, 255}))},
        {Wire(10953, 16).u32(4, 100).u64(8, kUser), kEnds, HOLDS(p()->getMonthCardRecv() == kUser)},
        {Wire(11000, 161).u32(132, 300).u32(136, 30).u8(144, 1).u64(145, 2).u64(153, 3), kStays,
         HOLDS(p()->getChargeCredit() == 315 && p()->getCredit() == 344 && p()->getMonthCardType() == 1 && p()->getMonthCardEnd() == 2 && p()->getMonthCardRecv() == 3)},
        {Wire(12102, 69).text(5, "order"), kEnds, HOLDS(PlatformManager::Instance()->GetOrderId() == "order")},
        {Wire(12406, 15).u8(4, 1).text(5, "a-b-c-d-e"), kEnds, HOLDS(shell.tips.empty() && !PlatformManager::Instance()->IsReGetMSToken())},
        {Wire(12407, 10).text(4, "order"), kStays, HOLDS(sent({}))},
        {Wire(11101, 4), kStays, HOLDS(sent({}))},

        // Dungeons and fights
        {Wire(10258, 65).u8(4, 1).u8(5, 1).u32(6, 90).u64(10, 75), kEnds, HOLDS(p()->getAidNum() == 1 && p()->getAidInfos().contains(75))},
        {Wire(10259, 4), kStays, HOLDS(sent({}))},
        {Wire(10521, 405).u8(4, 99).u16(7, 1).u32(109, 2).u8(306, 3).u8(356, 4), kWaitEvents, HOLDS(saw({50, 1, 2, 3, 4}))},
        {result(10523, 3), kEnds, HOLDS(saw({1}) && tip(40179))},
        {Wire(10525, 374).u16(4, 101).u16(6, 2).u16(126, 1).u16(244, 3).u32(366, 4).u32(370, 5), kEnds, HOLDS(saw({1, 2, 3, 4, 5, 2, 101}) && shell.popups[kPopupBattleResult])},
        {result(10527, 1), kEnds, HOLDS(p()->getDungeonStarReward(1) == 12)},
        {Wire(10502, 125).u16(4, 101).hero(6, 1, 32).hero(75, 2, 35).hero(98, 9, 38).u32(121, 1234), kStays,
         HOLDS(battle.GetBaseID() == 101 && battle.GetRandParam() == 1234 && request<MSG_REQUEST_DUNGEON_INFO>().dungeonId == 101),
         [&] { p()->setTmpDungeonEnter(101); ask<MSG_REQUEST_ENTER_DUNGEON>(); }},
        {Wire(10506, 1446).u16(4, 101).u16(6, 101).u16(12, 320).u16(14, 700).u8(16, 1).u32(17, 11).u32(726, 21).u16(730, 1).u16(732, 130), kEnds,
         HOLDS(battle.GetState() != kPveStateNone && battle.GetMonsterDBByID(11)->y == 700 && battle.GetPropDBByID(21)->x == 130)},
        {Wire(10509, 20).u8(4, 3).u32(5, 11).u8(9, 1).u32(10, 50).u16(14, 2006).u16(16, 2).u16(18, 32), kStays, HOLDS(saw({50, 2006, 2006, 32}) && p()->getItemNums(2006) == 5)},
        {result(10330, 1), kEnds, HOLDS(sent({}))},
        {Wire(10504, 15).u16(4, 101).u8(6, 3).u32(7, 20).u32(11, 100), kEnds, HOLDS(saw({100, 20, 3, 101}) && p()->getDungeonScore(101) == 3), [&] { ask<MSG_REQUEST_LEAVE_DUNGEON>(); }},
        {Wire(10529, 130).u16(4, 102).u32(6, 5).u8(10, 1).hero(11, 1, 32).u32(126, 99), kStays,
         HOLDS(battle.GetRandParam() == 99 && request<MSG_REQUEST_WORLD_DUNGEON_INFO>().bossId == 5), [&] { ask<MSG_REQUEST_ENTER_WORLD_DUNGEON>(); }},
        {Wire(10531, 27).u32(8, 400).u16(12, 101).u32(14, 500).u8(22, 1).u32(23, 31), kEnds, HOLDS(battle.GetMonsterDBByID(31)->hp == 500)},

        // Tower, world boss and leaderboards
        {result(12202, 1), kStays, HOLDS(saw({1}))},
        {result(12204, 1), kEnds, HOLDS(tip(40581))},
        {Wire(12206, 9).u32(5, 90), kEnds, HOLDS(saw({90}))},
        {result(12210, 0), kWaitTowerSweep, HOLDS(tip(40141))},
        {result(12212, 1), kStays, HOLDS(shell.tips.empty())},
        {Wire(12208, 25).u8(4, 1).u16(5, 4).u8(9, 2).u8(13, 3).u64(17, kUser), kStays, HOLDS(saw({3, 2, 1, 4}) && request<MSG_REQUEST_PLAYER_BASEINFO>().userId == kUser)},
        {Wire(10254, 141).u64(4, kUser).u8(12, 4).u8(14, 9).u8(48, 20).hero(118, 1, 32), kStays, HOLDS(saw({kUser, 9, 20, 32}))},
        {Wire(10651, 189).u8(4, 1).u32(7, 4).u8(11, 5).u8(12, 1).u8(13, 1).u32(14, 1).u16(18, 2).u16(67, 3).u32(29, 6).u32(33, 7).u32(37, 8).u32(41, 9), kWaitBoss,
         HOLDS(saw({1, 2, 3, 1, 4, 5, 6, 7, 8, 9, 6, 8}))},
        {result(12253, 0), kEnds, HOLDS(tip(40145))},
        {Wire(12254, 16).u32(8, 1).u32(12, 2), kStays, HOLDS(saw({1, 2, 1, 2}))},
        {Wire(12257, 13).u8(4, 1).u32(5, 2).u32(9, 3), kStays, HOLDS(saw({2, 3}))},
        {result(12258, 2), kStays, HOLDS(saw({2}))},
        {Wire(10653, 23).u32(4, 1).u8(8, 1).u8(9, 2).u8(10, 3).u64(11, kUser).u32(19, 4), kWaitDamageRank, HOLDS(saw({1, 2, 3}) && screens.damageRows[0].damage == 4 && sent({10253}))},
        {Wire(10151, 25).u8(4, 1).u32(5, 1).u32(9, 2).u32(13, 3).u64(17, kUser), kStays, HOLDS(saw({1, 2, 3}) && sent({10253}))},

        {result(10101, 1), kStays, HOLDS(!worker.isConnected() && shell.lostTips == 1)},
    };
}
// clang-format on

TEST_F(ReplyCatalogue, EveryReplyReachesWhomItIsMeantFor)
{
    // All eight are up before each reply, so an entry proves both that its own wait ends and that
    // the others are left alone.
    const std::set<E_Wait_Holder> allHolders = {kWaitRequest,    kWaitFormation,   kWaitPlayerName, kWaitDamageRank,
                                                kWaitTowerSweep, kWaitReceiveGift, kWaitEvents,     kWaitBoss};
    std::set<uint16_t> types;
    // The entries share one client and build on each other, so their order matters. Entry 10201
    // sets the credits to 14 and 15; entry 11000 brings 300 and 30 and expects 14 + 330 = 344 and
    // 15 + 300 = 315. Entry 10101 ends the connection and therefore must stay last.
    for (const Case& reply : catalogue()) {
        SCOPED_TRACE(reply.message.type());
        if (reply.before)
            reply.before();
        // Called for its effect: it empties the server of what the last reply or the preparation
        // made the client send, so that sent() and request() see only the answer to this one.
        requests();
        // Scenes are not cleared here, so entries look at the newest one only.
        screens.values.clear();
        shell.tips.clear();
        shell.popups.clear();
        shell.waits = allHolders;

        receive(reply.message);
        EXPECT_TRUE(reply.holds()) << testing::PrintToString(screens.values);
        // For kStays the set remains whole: the reply must not end a wait that belongs to
        // something else.
        std::set<E_Wait_Holder> left = allHolders;
        if (reply.lowers != kStays)
            left.erase(E_Wait_Holder(reply.lowers));
        EXPECT_EQ(shell.waits, left);
        EXPECT_THAT(log.takeProblems(), IsEmpty());
        types.insert(reply.message.type());
    }
    // There are 108 entries but 107 types: 10254 stands twice, once ending in a tip and once in
    // refreshPlayerInfo. A new type needs a new number here.
    EXPECT_EQ(types.size(), 107u);
}

// Needs no clearing: the entries serve only for their type and wait, before and holds are not
// called, and the checks after the loop look at what has piled up over the whole run.
TEST_F(ReplyCatalogue, AReplyThatIsCutShortChangesNothingAndEndsItsWait)
{
    for (const Case& reply : catalogue()) {
        SCOPED_TRACE(reply.message.type());
        // Raises just the wait that the entry would end. For kStays the maximum turns -1 into
        // kWaitRequest; this needs kWaitRequest to be the smallest holder, or other entries would
        // get the wrong wait.
        shell.waits = {E_Wait_Holder(std::max<int>(reply.lowers, kWaitRequest))};
        // The header alone, without a body. For 10259 and 11101 that is the whole message, and
        // they too must leave no trace below.
        receive(Wire(reply.message.type(), 4));
        EXPECT_TRUE(reply.lowers == kStays || shell.waits.empty());
    }
    EXPECT_THAT(screens.values, IsEmpty());
    EXPECT_THAT(shell.tips, IsEmpty());
    EXPECT_THAT(shell.scenes, IsEmpty());
    EXPECT_THAT(requests(), IsEmpty());
}

} // namespace
