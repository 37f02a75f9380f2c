// The real client without its screens (connection, reply handlers, player model, fight) against the server.

#include "HeadlessPlayer.h"
#include "NetWorker.h"
#include "Player.h"
#include "PveBattle.h"
#include "RealTables.h"
#include "ServerTest.h"
#include "ShellLink.h"
#include "TemporaryFolder.h"
#include "battle_events.h"

using namespace testing;

namespace {

CPlayer& player()
{
    // The reference must not be kept across a Client, because its destructor removes the instance
    // behind it.
    return *CPlayer::Instance();
}

/// One run of the program, from the login on.
class Client : public ShellLink, public BattleResultEvents {
public:
    explicit Client(server::LocalServer& server) : m_Server(server)
    {
        // The handlers go in before the connection opens, and the login comes last. The scene can
        // be checked right away because send() has already let the client handle the reply.
        m_Worker._init_Msg_Function();
        m_Worker.Init();
        EXPECT_TRUE(m_Worker.Connect("127.0.0.1", server.options().loginPort));
        send(MSG_REQUEST_DEVICE_LOGIN{.deviceId = "phone"});
        EXPECT_EQ(m_Scene, kSceneStateLoading);
    }

    ~Client() override
    {
        // Connection and player are dropped together, so the next Client has to learn everything
        // from the server again.
        m_Worker.DisConnect();
        player().forgetLoginData();
        CPlayer::RemoveInstance();
    }

    // Returns after the rounds of settle(), so a test can read the result of a reply straight
    // afterwards.
    void send(const auto& request)
    {
        m_Worker.SendMsg(request);
        settle();
    }

    void enter(uint16_t stage, int64_t helper = 0)
    {
        // Without a helper (id 0) the position is kNoAid, otherwise 1. Stage and position are set
        // before sending, since the reply is handled inside send().
        const uint8_t aidPosition = helper != 0 ? 1 : kNoAid;
        player().setTmpDungeonEnter(stage);
        battle.SetAidPos(aidPosition);
        send(MSG_REQUEST_ENTER_DUNGEON{.dungeonId = stage, .aidPosition = aidPosition, .aidUserId = helper});
    }

    /// To the end of the fight, or to the first launch of that wave.
    void fight(int untilWave = kMaxBatches + 1)
    {
        // Waves count from 0, so fight(1) stops when the second wave is ready to launch. The stop
        // is tested before playFrame(), so that launch is not played. The frame limit ends a fight
        // that never finishes, and settle() lets the last messages through.
        HeadlessPlayer hands(battle, 1);
        const auto isThere = [&] {
            return battle.GetBatch() == untilWave && battle.GetState() == kPveStateHeroAtkReady;
        };
        for (int frames = 0; frames < 100'000 && m_Worker.isConnected() && !isThere() && hands.playFrame(); ++frames)
            exchange();
        settle();
    }

    PveBattle battle;
    int goldDropped = 0;
    int goldWon = 0;

private:
    // The client moves first, so whatever the server answers in its poll reaches the client in the
    // next round at the earliest.
    void exchange()
    {
        m_Worker.Progress(10);
        m_Server.poll();
    }

    void settle()
    {
        // A fixed number of rounds, not a wait for a certain reply: an exchange that needs more
        // than 20 is still under way when this returns.
        for (int frame = 0; frame < 20; ++frame)
            exchange();
    }

    PveBattle* getPveBattle() override { return &battle; }
    bool getConnectStart() const override { return true; }
    // A common tip of whatever kind fails the test, but lets it run on.
    void openCommonTip(const std::string& text, const std::string&, E_Tip_Type) override { ADD_FAILURE() << text; }
    // True only when the scene changes: asking for the same scene twice in a row gives false the
    // second time.
    bool runScene(E_Scene_State scene) override { return std::exchange(m_Scene, scene) != scene; }
    void resetDropNums() override { goldDropped = 0; }
    // Drops add up until the next reset, whereas goldWon below keeps just the last figure
    // reported. Comparing the two shows whether the drops match the reward.
    void addGold(int gold) override { goldDropped += gold; }
    void refreshCarbonInfo(int gold, int, uint8_t, uint16_t) override { goldWon = gold; }

    server::LocalServer& m_Server;
    NetWorker& m_Worker = *NetWorker::Instance();
    E_Scene_State m_Scene = kSceneStateNone;
};

/// What the player would miss.
std::string belongings()
{
    // Call it while a Client lives, as the player goes away with it.
    std::string text = fmt::format("{}: level {}+{}, {} gold, {} friendship, {} stamina, {} stars", player().getName(),
                                   player().getLvl(), player().getExp(), player().getGold(), player().getFriendShip(),
                                   player().getManual(), player().getWouldScore(1, kWorldScoreStars));
    for (const auto& [id, hero] : player().getHeroInfos())
        text += fmt::format(", hero {} of kind {} at {}", id, hero.baseId.get(), hero.level);
    for (const auto& [id, item] : player().getItemInfos())
        text += fmt::format(", {} of item {}", item.count.get(), id);
    return text;
}

class WholeClient : public ServerTest {
protected:
    void restartServer(const std::string& prepared = "")
    {
        // The account file is the same on every call within a test, so a new server finds what the
        // one before it saved.
        start({.accountFile = folder.path("accounts.db"), .preparedAccount = prepared});
    }

    TemporaryFolder folder;
    RealTables tables;
};

} // namespace

TEST_F(WholeClient, ANewPlayerFindsEverythingAsItWasAfterARestartOfBoth)
{
    std::string before;
    restartServer();
    {
        Client client(*server);
        // Only stage 1 is entered by request; the loop checks that the battle has moved on to
        // stages 2 to 4 by itself.
        client.enter(1);
        for (uint16_t stage = 1; stage <= 4; ++stage) {
            ASSERT_EQ(client.battle.GetBaseID(), stage) << "each leads into the next";
            client.fight();
        }
        client.send(MSG_REQUEST_COMPLETE_TASK{.taskId = kStarterHeroTask, .starterIndex = 1});
        player().setTempName("Wren");
        client.send(MSG_REQUEST_PLAYER_NAME{.name = "Wren"});

        for (uint16_t stage = 101; stage <= 104; ++stage) {
            // Must come before enter(), which takes its helper from the player that this reply has
            // filled.
            client.send(MSG_REQUEST_AID_PLAYER{});
            client.enter(stage, player().getBestAid().userId);
            client.fight();
            ASSERT_GT(player().getDungeonScore(stage), 0);
            EXPECT_EQ(client.goldWon, tables->getDungeonInfo(stage)->Gold);
            EXPECT_EQ(client.goldDropped, client.goldWon);
        }
        before = belongings();
    }

    restartServer();
    Client client(*server);
    EXPECT_EQ(belongings(), before);
    // Equality alone would also hold for two empty accounts, so the text itself is checked for
    // progress.
    EXPECT_THAT(before, AllOf(StartsWith("Wren: level 3"), HasSubstr("of kind 35 at 3"), HasSubstr("of item")));
    EXPECT_TRUE(player().isFinishInitSel());
}

TEST_F(WholeClient, AFightCutOffInItsSecondWaveIsResumed)
{
    int goldOfFirstWave = 0;
    restartServer("tutorial done");
    {
        Client client(*server);
        client.enter(101);
        // Leaving the block after this disconnects the client in the middle of the fight.
        client.fight(1);
        goldOfFirstWave = client.goldDropped;
    }

    std::string before;
    // No prepared account this time: the fight has to come back from the account file.
    restartServer();
    {
        Client client(*server);
        ASSERT_EQ(player().getKeepDungeonStageInfo()->dungeonId, 101);
        player().setTmpDungeonEnter(101);
        client.send(MSG_REQUEST_KEEP_DUNGEON{});
        EXPECT_EQ(client.battle.GetBatch(), 1);
        // A new Client starts with 0 gold, so this amount can only have been reported again while
        // resuming.
        EXPECT_EQ(client.goldDropped, goldOfFirstWave);

        client.fight();
        EXPECT_EQ(client.goldDropped, client.goldWon);
        before = belongings();
    }

    // Logs in once more to the same running server: the rewards have stayed, and dungeon 0 means
    // that no fight is left to resume.
    Client client(*server);
    EXPECT_EQ(belongings(), before);
    EXPECT_EQ(player().getKeepDungeonStageInfo()->dungeonId, 0);
}

/// Traps, bombs and every kind of skill must leave reports that the server takes and that add up.
TEST_F(WholeClient, AllOfTheStoryIsPlayedWithoutAMalformedRequest)
{
    for (uint16_t world = 1; world <= tables->getStoryDungeonNums(); ++world) {
        std::string prepared = "tutorial done;level 50;stages 101 1108 1";
        // The team is chosen for the stage numbered world * 100 + 1, so 301 for world 3. Levels
        // are capped by the hero's stars: 50 becomes 40 where the table allows 40.
        for (const OfflineHero& hero : suitedTeam(world * 100 + 1))
            prepared +=
                fmt::format(";hero {} {}", hero.baseId,
                            std::min(hero.level, tables->getHeroMaxLvl(tables->getHeroStarByBaseId(hero.baseId))));
        start({.preparedAccount = prepared});

        Client client(*server);
        for (uint16_t stage : tables->getWorldInfo(world)->DungeonIDs) {
            client.enter(stage);
            client.fight();
            // A fight that ends without a score is accepted, and its gold is not compared.
            if (client.battle.getScore() > 0) {
                EXPECT_EQ(client.goldDropped, tables->getDungeonInfo(stage)->Gold) << stage;
            }
        }
    }
}
