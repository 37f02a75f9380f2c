// Whatever a task or an achievement asks for is counted by the request that does it.

#include "MadeUpPlayers.h"
#include "ServerTest.h"
#include "Session.h"

using namespace testing;
using server::Deed;

namespace {

// The last stage of the island that starts at 101. With 101 to 107 prepared as won, this is the
// one win that completes it.
constexpr uint16_t kLastOfFirstIsland = 108;
constexpr uint16_t kFirstElite = 2001;
constexpr uint16_t kEventStage = 3001;
constexpr uint16_t kFirstFloor = 4001;
constexpr uint16_t kBossStage = 6001;
/// The fifth hero is spare, and fit to be refined.
const std::string kPlayer = "tutorial done; level 4; stamina 400; gold 100000; diamonds 10000; hero 32 1 5; ";

class Deeds : public ServerTest {
protected:
    using Doing = std::function<void()>;

    const CStaticDB& tables() { return server->realm().tables; }
    RawClient& client() { return clients.back(); }

    // Each call makes a fresh account, because the device name is taken from the number of clients
    // so far. The reference is to the account the server is playing with, so what a test writes
    // into it counts from the next request on. From here on client() is the new connection.
    server::Account& logInAnew(const std::string& lines)
    {
        const std::string device = fmt::format("phone{}", clients.size());
        const int64_t id = logIn(kPlayer + lines, device.c_str()).last<MSG_RESP_PLAYER_DATA_BASE>().userId;
        return server->realm().playing.at(id)->account;
    }

    // Enters and leaves with three stars. Neither answer is checked here, so a refused entry shows
    // only in what the caller tests afterwards.
    void win(uint16_t stage, uint8_t aidPosition = kNoAid, int64_t helper = 0)
    {
        client().send(MSG_REQUEST_ENTER_DUNGEON{.dungeonId = stage, .aidPosition = aidPosition, .aidUserId = helper});
        client().send(MSG_REQUEST_LEAVE_DUNGEON{.dungeonId = stage, .score = 3});
    }

    // The list has to be asked for before the entry, since a helper is accepted only from those on
    // offer.
    void winWithHelper()
    {
        client().send(MSG_REQUEST_AID_PLAYER{});
        win(101, 1, client().rows<MSG_RESP_AID_PLAYER>().at(0).userId);
    }

    // The boss's id comes from the fight's own information, so it can be asked for only after
    // entering. Damage travels as a negative change of health: 6000 is sent as -6000.
    void strikeBoss(int32_t damage)
    {
        client().send(MSG_REQUEST_ENTER_WORLD_DUNGEON{.dungeonId = kBossStage, .bossId = 1});
        const auto boss = client().ask<MSG_RESP_WORLD_DUNGEON_INFO>(MSG_REQUEST_WORLD_DUNGEON_INFO{.bossId = 1}).boss;
        const MSG_DUNGEON_ROUND_DB blow{kWireMonster, boss.id, -damage};
        client().send(MSG_REQUEST_DUNGEON_ROUND_RET{.reporterKind = kWireHero, .count = 1, .changes = {blow}});
        client().send(MSG_REQUEST_LEAVE_DUNGEON{.dungeonId = kBossStage});
    }

    void openEggs(uint8_t count)
    {
        client().send(MSG_REQUEST_RANDOM{.price = MSG_REQUEST_RANDOM::kCredit, .count = count});
    }

    // Returns the id so that a gift can follow at once.
    int64_t makeFriend()
    {
        const server::MadeUpPlayer& friendly = server::madeUpPlayers().back();
        client().send(MSG_REQUEST_FRIEND_ADD{.name = friendly.name});
        return friendly.userId();
    }

    // Gives each question one option, "A". The count is raised only after both arrays have been
    // filled for the same question, so it ends as the number of answers.
    void answerQuestions()
    {
        MSG_REQUEST_UPLOAD_QUESTIONNAIRE sheet;
        while (sheet.questionCount < tables().GetPlayerQuestionInfos().size()) {
            sheet.optionCounts[sheet.questionCount] = 1;
            sheet.answers[sheet.questionCount++] = "A";
        }
        client().send(sheet);
    }

    // Moving the clock alone tells nobody anything; listening gives the server its turn to notice
    // the new day.
    void passDay()
    {
        engine::Clock::advance(server::kSecondsPerDay);
        client().listen();
    }
};

} // namespace

TEST_F(Deeds, EachDailyTaskIsMovedByItsRequest)
{
    // LogIn has no entry, as the login itself fulfils it. A kind of task that the tables gain and
    // this map lacks makes at() throw. Hero 5 is used up by two of these, which works because each
    // task gets its own account.
    const std::map<Deed, Doing> doings = {
        {Deed::WinStoryStage, [&] { win(101); }},
        {Deed::LevelUpHero, [&] { client().send(MSG_REQUEST_DEVOUR_HERO{.heroId = 1, .count = 1, .materials = {5}}); }},
        {Deed::OpenEgg, [&] { openEggs(1); }},
        {Deed::SendStamina, [&] { client().send(MSG_REQUEST_FRIEND_GIFT{.userId = makeFriend()}); }},
        {Deed::WinEvent, [&] { win(kEventStage); }},
        {Deed::WinElite, [&] { win(kFirstElite); }},
        {Deed::ClimbTower, [&] { win(kFirstFloor); }},
        {Deed::StrikeBoss, [&] { strikeBoss(1); }},
        {Deed::TakeHelper, [&] { winWithHelper(); }},
        {Deed::RefineHero, [&] { client().send(MSG_REQUEST_SACRIFICE_HERO{.count = 1, .heroes = {5}}); }},
    };
    for (const T_TaskInfo& task : tables().getDailyTaskInfos()) {
        SCOPED_TRACE(task.ID);
        server::Account& account = logInAnew("stages 101 108 1");
        // Puts the task among today's whatever the draw was, so the result doesn't depend on luck.
        account.tasks.dealtToday.insert(task.ID);
        if (Deed{task.CondType} != Deed::LogIn) {
            EXPECT_EQ(server::progressOf(account, task), 0u);
            doings.at(Deed{task.CondType})();
            EXPECT_THAT(
                client().all<MSG_RESP_UPDATE_TASK>(),
                Contains(AllOf(Field(&MSG_RESP_UPDATE_TASK::taskId, task.ID), Field(&MSG_RESP_UPDATE_TASK::value, 1))));
        }
        EXPECT_EQ(server::progressOf(account, task), 1u);
    }
}

// Walks the story stages and the main line side by side. The task iterator moves on only when the
// stage its task names has been won, so both tables must list their stages in the same order.
TEST_F(Deeds, TheWholeMainLineIsWonAndClaimed)
{
    server::Account& account = logInAnew("");
    auto task = tables().getThreadTaskInfos().begin();
    for (const T_DungeonInfo& stage : tables().getDungeonInfos()) {
        if (tables().getWorldInfo(stage.WorldID)->Type != kWorldStory)
            continue;
        // Reads the iterator at the time of the call, so both calls for a stage ask for the same
        // task. A refusal answers with task 0.
        const auto claims = [&] {
            return client().ask<MSG_RESP_COMPLETE_TASK>(MSG_REQUEST_COMPLETE_TASK{.taskId = task->ID}).taskId != 0;
        };
        // Filled up before each stage, or the cost of all those fights would stop the walk.
        account.stamina = 100;
        EXPECT_FALSE(claims()) << task->ID;
        win(stage.ID);
        if (stage.ID == task->CondParam) {
            EXPECT_TRUE(claims()) << task->ID;
            ++task;
        }
    }
    // A task whose stage never came up would have held the iterator back.
    EXPECT_EQ(task, tables().getThreadTaskInfos().end());
}

TEST_F(Deeds, EachChainOfAchievementsIsMovedByItsRequest)
{
    // One win serves three chains: its experience lifts the level, it is the eighth stage of the
    // island, and its three stars make 7 * 3 + 3 = 24.
    const auto winLastStage = [&] { win(kLastOfFirstIsland); };
    const std::map<uint16_t, Doing> doings = {
        {kMarkPlayerLevel, winLastStage},
        {kMarkWorldStages, winLastStage},
        {kMarkWorldStars, winLastStage},
        {kMarkFriends, [&] { makeFriend(); }},
        {kMarkLoginDays, [&] { passDay(), passDay(); }},
        {uint16_t(server::Mark::EggsOpened), [&] { openEggs(10); }},
        {uint16_t(server::Mark::TowerFloor),
         [&] {
             // The floors are climbed from the first upwards, 4001 to 4005.
             for (uint16_t floor = kFirstFloor; floor < kFirstFloor + 5; ++floor)
                 win(floor);
         }},
        {uint16_t(server::Mark::BossDamage), [&] { strikeBoss(6000), strikeBoss(4000); }},
        {kMarkBestCombo, [&] { client().send(MSG_REQUEST_ACHIEVEMENT_UPDATE{.mark = kMarkBestCombo, .value = 10}); }},
        {kMarkAtlas, [&] { openEggs(10), openEggs(10); }},
        {kMarkQuestionnaire, [&] { answerQuestions(); }},
    };
    for (uint16_t mark : tables().getAchievementMark()) {
        const MSG_REQUEST_ACHIEVEMENT_COMPLETE claim{.achievementId = tables().getAchievementInfoByMark(mark, 1)->ID};
        // The experience is one point short of the threshold, so any gain crosses it. The bought
        // slots make room for the twenty heroes that the atlas chain draws from eggs.
        logInAnew(fmt::format("stages 101 107 3; exp {}", tables().getPlayerInfo(4)->Exp - 1)).boughtHeroSlots = 50;
        // The first goal must be refused before the deed, or the claim after it would prove
        // nothing about the deed.
        EXPECT_EQ(client().ask<MSG_RESP_ACHIEVEMENT_COMPLETE>(claim).achievementId, 0) << mark;
        doings.at(mark)();
        EXPECT_EQ(client().ask<MSG_RESP_ACHIEVEMENT_COMPLETE>(claim).achievementId, claim.achievementId) << mark;
    }
}

TEST_F(Deeds, NoAchievementAsksForMoreThanTheGameHas)
{
    const auto floors = std::ssize(tables().getWorldInfo(tables().getDungeonInfo(kFirstFloor)->WorldID)->DungeonIDs);
    for (uint16_t mark : tables().getAchievementMark()) {
        // Goals are numbered from 1 without gaps, and the first lookup that finds nothing ends the
        // chain.
        for (uint16_t stage = 1; const T_AchievementInfo* goal = tables().getAchievementInfoByMark(mark, stage);
             ++stage) {
            // Looked up only when called, because CondParam is the number of a world for some
            // marks only.
            const auto stages = [&] {
                return std::ssize(tables().getWorldInfo(uint16_t(goal->CondParam))->DungeonIDs);
            };
            // A mark without a case below has no limit that the tables could tell.
            int64_t most = INT32_MAX;
            switch (mark) {
            // The cast wraps, but a goal of 260 still fails: it is looked up as level 4 and then
            // compared with 255. A level without a row gives 0 and fails too.
            case kMarkPlayerLevel: most = tables().getPlayerInfo(uint8_t(goal->CondValue)) ? UINT8_MAX : 0; break;
            case kMarkChargedCredit: most = 0; break; // the top-up is closed
            case kMarkWorldStages: most = stages(); break;
            case kMarkWorldStars: most = stages() * kStarsPerStage; break;
            case kMarkFriends: most = std::ssize(server::madeUpPlayers()); break;
            case uint16_t(server::Mark::TowerFloor): most = floors; break;
            case kMarkAtlas: most = std::ssize(tables().getHeroInfos()) - 1; break; // the guide never joins
            }
            EXPECT_LE(goal->CondValue, most) << goal->ID;
        }
    }
}
