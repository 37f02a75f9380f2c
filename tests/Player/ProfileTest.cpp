/*
 * Exercises the player's model directly, through its setters and the managers beside it, with no
 * server involved. The Profile tests cover amounts, base data, settings, VIP levels and goods; the
 * Progress tests cover dungeons, helpers, tasks, achievements and login rewards. Many of them feed
 * in counts or sums beyond the valid range and check where the model stops. Small local listeners,
 * which take effect just by being constructed, show what screens are told and at which moment.
 */
#include "DBUtil.h"
#include "DungeonRecords.h"
#include "PlayerLink.h"
#include "PlayerRecords.h"
#include "PlayerTest.h"
#include "SendManager.h"
#include "StoreManager.h"
#include "TemporaryFolder.h"
#include "VipManager.h"
#include "hub_events.h"

using namespace testing;

using Profile = PlayerTest;

TEST_F(Profile, TheHubHearsTheOldAndTheNewAmount)
{
    struct Hub : MainMenuEvents {
        void refreshGold(int32_t before, int32_t now) override { changes.emplace_back(before, now); }
        void refreshCredit(int32_t before, int32_t now) override { changes.emplace_back(before, now); }
        std::vector<std::pair<int32_t, int32_t>> changes;
    };
    player.setGold(200);
    player.setCredit(100);

    // Created after the first amounts are set, so those two changes are not recorded and the list
    // starts with 200 to 500.
    Hub hub;
    player.setGold(500);
    player.addCredit(-30);
    // 70 plus INT32_MAX would overflow; the sum stops at INT32_MAX, and the hub hears that capped
    // amount.
    player.addCredit(INT32_MAX);
    EXPECT_THAT(hub.changes, ElementsAre(Pair(200, 500), Pair(100, 70), Pair(70, INT32_MAX)));
}

TEST_F(Profile, TimeUntilFullStaminaIsNeverNegativeOrStale)
{
    tables->setTable(kStaticPlayerLvl, "1\t100\t50\t20\t0\t0\t0\r");
    player.setLvl(1);
    player.setManualRecoverTime(60);
    // Full is 50. At 40 ten points are missing: 60 seconds for the next one and 180 for each of
    // the other nine, 60 + 1620 = 1680. Values at or above full give 0, even right after a case
    // that left a longer time, and INT32_MIN is capped instead of overflowing.
    for (const auto& [stamina, seconds] : {std::pair{40, 1680}, {50, 0}, {49, 60}, {52, 0}, {INT32_MIN, INT32_MAX}}) {
        player.setManual(stamina);
        player.renewMauRecFullTime();
        EXPECT_EQ(player.getMauRecFullTime(), seconds) << stamina;
    }
}

TEST_F(Profile, BaseDataCannotOverrunNameOrFormations)
{
    // The name fills its field with no room for a terminator, and 200 is far beyond the last
    // formation.
    MSG_RESP_PLAYER_DATA_BASE base{.name = PlayerName::filledWith(std::string(32, 'n')), .currentFormation = 200};
    base.formations[1] = {7, 9, 0, 12};
    base.towerRushTime = 3600;
    player.setGDPlayerDataBase(base);

    // One character is given up for the end of the text, so 31 of the 32 remain.
    EXPECT_EQ(player.getName(), std::string(31, 'n'));
    // An index out of range falls back to the first formation.
    EXPECT_EQ(player.getCurHeroFormation(), 0);
    EXPECT_EQ(player.getHeroFormation(1, 3), 12u);
    EXPECT_EQ(player.getJuniorID(1, 1), 9u);
    // The player reports the current time here, not the 3600 that the message carried.
    EXPECT_EQ(player.getCurTimeRush(), engine::Clock::epochSeconds());
}

TEST_F(Profile, ANewLoginFindsNothingOfTheLastButWhatIsPending)
{
    own(1, 32);
    player.setItemNums(7, 3, false);
    player.addDungeon({.id = 101, .score = 3});
    player.setThreadTaskVal({1, 5});
    player.setThreadTaskFinishId(1);
    player.SetRecvMailDB(true);
    player.setTmpDungeonEnter(102);
    // Friends, VIP levels and goods live in managers of their own, yet forgetting the login has to
    // reach them too.
    CFriendsManager::Instance()->RespFriendsUserID(kFriendAdded, 5);
    CVipManager::Instance()->RespVipInfoAll(std::array{T_VipInfo{}});
    StoreManager::Instance()->AddGoodsInfo({.id = 1});

    player.forgetLoginData();

    // None of the three counts can make up for another, so a single zero proves that heroes, items
    // and dungeon scores are all gone.
    EXPECT_EQ(player.getHeroInfoNums() + player.getItemNums(7) + player.getDungeonScore(101), 0);
    EXPECT_THAT(player.getThreadTaskVal(), IsEmpty());
    EXPECT_FALSE(player.isFinishID(1) || player.IsRecvMailDB());
    // Id 0 counts as finished even when no finished task is recorded.
    EXPECT_TRUE(player.isFinishID(0));
    EXPECT_EQ(CFriendsManager::Instance()->GetFriendsUserIDNum(), 0);
    EXPECT_EQ(CVipManager::Instance()->GetVipInfoNum() + StoreManager::Instance()->getGoodsNum(), 0u);
    // The dungeon the player is about to enter must survive, since a login can happen between
    // choosing it and the server's answer.
    EXPECT_EQ(player.getTmpDungeonEnter(), 102);
}

TEST_F(Profile, SoundSwitchesOutliveTheProgram)
{
    TemporaryFolder folder;
    player.init();
    EXPECT_TRUE(player.isOpenSound() && player.isOpenAudioEffect());
    player.setOpenSound(false);
    EXPECT_FALSE(PlayerLink::get().isOpenSound());
    // Drops the open database, so the settings below have to come from what was stored and not
    // from memory.
    CDBUtil::RemoveInstance();

    // A second settings object plays the part of the next program start.
    PlayerSettings nextStart;
    nextStart.init();
    EXPECT_FALSE(nextStart.isOpenSound());
    EXPECT_TRUE(nextStart.isOpenAudioEffect());
    // Lets go of the database before the folder leaves scope at the end of the test.
    CDBUtil::RemoveInstance();
}

TEST_F(Profile, VipLevelFollowsTheChargedCredit)
{
    CVipManager& vip = *CVipManager::Instance();
    // The rows arrive unsorted on purpose; the lookup may not rely on their order.
    vip.RespVipInfoAll(std::array{T_VipInfo{300, 2}, T_VipInfo{10, 0}, T_VipInfo{60, 1}});
    EXPECT_EQ(vip.GetPlayerVipInfo(&player), nullptr);
    // The highest threshold not above the charge decides: 59 still misses 60 and stays at level 0,
    // while 1000 is past 300 and gets level 2.
    for (const auto& [charged, level] : {std::pair{10, 0}, {59, 0}, {60, 1}, {1000, 2}}) {
        player.setChargeCredit(charged);
        EXPECT_EQ(PlayerLink::get().getVipInfo()->level, level) << charged;
    }

    vip.RespVipInfoAll({});
    EXPECT_EQ(vip.GetPlayerVipInfo(&player), nullptr);
    // An empty list removes the levels, but the highest level seen before stays known.
    EXPECT_EQ(vip.GetVipMaxLvl(), 2);
}

TEST_F(Profile, GoodsAreFoundByTheLowByteOfTheirId)
{
    StoreManager& store = *StoreManager::Instance();
    store.AddGoodsInfo({.id = 5});
    // 261 is 256 + 5, so its low byte is 5 and it takes the place of the goods added before. The
    // 70 letters are cut to the 64 that the field holds.
    store.AddGoodsInfo({.id = 261, .productId = FixedText<64>::filledWith(std::string(70, 'p'))});
    EXPECT_EQ(store.getGoodsInfo(5)->ProductID, std::string(64, 'p'));
    EXPECT_EQ(store.getGoodsInfo(6), nullptr);
}

using Progress = PlayerTest;

TEST_F(Progress, AWorldCountsItsBestStarsUpToTheFirstGap)
{
    // Stage 101 keeps 3 although 2 follows, and 102 rises from 1 to 2. Stage 103 is missing, so
    // 104 is not counted: 3 + 2 = 5 stars from 2 stages.
    for (const auto& [stage, stars] : {std::pair{101, 3}, {101, 2}, {102, 1}, {102, 2}, {104, 3}})
        player.addDungeon({.id = uint16_t(stage), .score = int8_t(stars)});
    EXPECT_EQ(player.getWouldScore(1, kWorldScoreStars), 5);
    EXPECT_EQ(player.getWouldScore(1, kWorldScoreStages), 2);
    EXPECT_EQ(player.getWouldScore(250, kWorldScoreStars), 0);
}

TEST_F(Progress, CountsFromTheServerStopAtTheRecordsEnd)
{
    // The count claims far more entries than the arrays hold. Reading must stop at their end but
    // still include the last entry, which is why the data sits there.
    MSG_RESP_PLAYER_DATA_DUNGEON_STAR_REWARD chests{.count = 255};
    chests.worlds.back() = 3;
    chests.stars.back() = 16;
    player.initDungeonStarReward(chests);
    EXPECT_EQ(player.getDungeonStarReward(3), 16);

    player.setMonthSigningInfo({.days = 255});
    // 255 days are cut to 35.
    EXPECT_EQ(player.getMonthSignIngInfo()->days, 35);
}

TEST_F(Progress, TheFirstOfTheStrongestHelpersIsTheBest)
{
    EXPECT_EQ(player.getBestAid().userId, 0);
    const MSG_AID_DB helpers[] = {{.userId = 9, .baseId = 32, .level = 5},
                                  {.userId = 7, .baseId = 32, .level = 5},
                                  {.userId = 1, .baseId = 32, .level = 4}};
    player.initAidInfos(helpers, 60);
    // 9 and 7 share the top level and 9 arrives earlier, yet 7 is chosen, so the order of arrival
    // does not settle a tie.
    EXPECT_EQ(player.getBestAid().userId, 7);
    EXPECT_EQ(player.getAidCoolDownTime(), engine::Clock::epochSeconds() + 60);
}

TEST_F(Progress, AKeptFightOfNoDungeonEndsTheOneBefore)
{
    player.SaveKeepDungeon({.stage = {.dungeonId = 103}, .replacedPosition = 1}, std::array{T_Drop{1, 0, 50}});
    EXPECT_EQ(player.getKeepDungeonStageInfo()->dungeonId, 103);
    EXPECT_THAT(player.GetLastDrop(), SizeIs(1));

    // A dungeon id of 0 means that no fight is kept, so saving such a record must also wipe the
    // one for 103.
    player.SaveKeepDungeon({}, {});
    EXPECT_EQ(player.getKeepDungeonStageInfo()->dungeonId, 0);
}

TEST_F(Progress, TheTaskDotSeesTheNewValue)
{
    struct Home : TeamDisplayEvents {
        // Reads the value during the event itself, so it sees 4 only if the player stores the
        // value before telling the screen.
        void setTaskTipShow() override { seen = CPlayer::Instance()->getTaskValue(502); }
        int32_t seen = 0;
    } home;
    // The entry with id 0 is an empty slot and is skipped, which leaves two tasks.
    player.refreshDailyTaskInfos(std::array{MSG_DAILYTASK_DB{501}, MSG_DAILYTASK_DB{0}, MSG_DAILYTASK_DB{502}}, 0);
    // A task without a reported value reads as -1, which differs from a progress of 0.
    EXPECT_EQ(player.getTaskValue(502), -1);

    player.refreshTaskValue(502, 4);
    EXPECT_EQ(home.seen, 4);
    EXPECT_THAT(player.getDailyTaskInfos(), SizeIs(2));
    EXPECT_EQ(player.getDailyTaskInfos().at(502).progress, 4u);
}

TEST_F(Progress, AchievementsAreReadyWhenTheirNextStageIsReached)
{
    tables->setTable(kStaticAchievement, "1\t0\t0\t2:1\t1\t1\t0:0:5\r2\t0\t0\t2:1\t1\t2\t0:0:20\r"
                                         "3\t0\t0\t2:1\t5\t1\t0:1:3\r4\t0\t0\t2:1\t17\t1\t0:0:10\r");
    const auto ready = [&] {
        player.achieveTipInfo();
        return player.getAchieveTipNum();
    };
    // 999 is not in the table and must do no harm.
    player.SaveCompleteAchievementID(std::array<le<uint16_t>, 2>{1, 999});
    player.setCompleteAchiMark();
    player.setLvl(19);
    // Achievement 1 is done, and its successor needs level 20, so 19 is one short.
    EXPECT_EQ(ready(), 0);

    player.setLvl(20);
    player.addDungeon({.id = 101, .score = 3});
    player.UpdateAchievement(17, 10);
    // Level 20 makes achievement 2 ready, the three stars make 3 ready, and the value 10 makes 4
    // ready.
    EXPECT_EQ(ready(), 3);

    player.UpdateCompleteAchievement(2);
    EXPECT_EQ(ready(), 2);
}

TEST_F(Progress, LoginRewardsWaitUntilTaken)
{
    player.setLastsLogin(3);
    // Bit n stands for day n, so day 2 is already taken and days 1 and 3 wait.
    player.SetRecvLastsLoginReward(0b0100);
    EXPECT_EQ(player.getDailyLogTipNum(), 2);
    // Taking day 3 twice lowers the count once.
    for (const auto& [day, waiting] : {std::pair{3, 1}, {3, 1}, {1, 0}}) {
        player.takeLoginReward(day);
        EXPECT_EQ(player.getDailyLogTipNum(), waiting);
    }
    player.setLastsLogin(10);
    // Rewards end with day seven, so ten days in a row leave 7 - 3 = 4 waiting.
    EXPECT_EQ(player.getDailyLogTipNum(), 4);
}

TEST_F(Progress, OnlyABetterComboIsReported)
{
    player.UpdateAchievement(kMarkBestCombo, 12);
    CSendManager::Instance()->SendToServer(kSendTypeCombo, 12);
    // 12 only equals the best combo and is held back; 13 beats it and is the single message sent.
    CSendManager::Instance()->SendToServer(kSendTypeCombo, 13);
    ASSERT_THAT(sent.messages, SizeIs(1));
    EXPECT_EQ(sent.all<MSG_REQUEST_ACHIEVEMENT_UPDATE>()[0].value, 13u);
}
