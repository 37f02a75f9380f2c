/*
 * Follows a login from the first server's answer through the move to the game server to the
 * arrival of the player's data. A local test peer plays both servers: admission points the client
 * back at it, and enterGame stops once the second connection is accepted. The tests also check
 * that a new login clears the model, while data or answers repeated within the same session do
 * not.
 */
#include "PlatformManager.h"
#include "ReplyTest.h"
#include "StoreManager.h"
#include "boot_events.h"

namespace {

struct ModeScreen : ModeSelEvents {
    void addSrvList(const std::string& list) override { names = list; }

    std::string names;
};

struct LoginReplies : ReplyTest {
    MSG_RESP_DEVICE_LOGIN admission() const { return {.port = server.port(), .address = TestPeer::kHost}; }

    /// Up to the moment when the game server starts sending the player's data.
    void enterGame()
    {
        ask<MSG_REQUEST_DEVICE_LOGIN>();
        receive(encode(admission()));
        ASSERT_TRUE(server.accept());
    }
};

TEST_F(LoginReplies, SeveralServersAreOfferedAndOnlyAsManyAsArrived)
{
    ModeScreen screen;
    ask<MSG_REQUEST_MID_LOGIN_HV>();
    // Four names are filled in but only three server entries follow them.
    MessageBytes reply =
        encode(MSG_RESP_MID_LOGIN_HV{.code = 200, .userName = "ann", .names = {"a", "b", "c", "d"}}, {"x", "y", "z"});
    // Overwrites one byte of the finished message with 200; the screen must still list just the
    // three servers that arrived.
    reply[396] = 200;
    receive(reply);

    EXPECT_EQ(screen.names, "a#b#c#");
    EXPECT_EQ(PlatformManager::Instance()->GetUID(), "");
    EXPECT_FALSE(worker.isConnected());
    EXPECT_THAT(shell.tips, IsEmpty());
}

TEST_F(LoginReplies, ARefusalSaysWhyAndLeavesNoConnection)
{
    for (const auto& [result, text] : {std::pair{1, 40618}, {2, 40619}, {3, 40620}, {7, 40658}}) {
        // Each refusal closes the connection, so every round needs a new one.
        connect();
        shell.tips.clear();
        ask<MSG_REQUEST_DEVICE_LOGIN>();
        receive(Wire(1004, 74).u8(20, result));
        EXPECT_THAT(shell.tips, ElementsAre(textOf(text)));
        EXPECT_FALSE(worker.isConnected());
    }
}

TEST_F(LoginReplies, StampAndTokenGoBackUnchangedEvenWhenTheLoginServerClosesAtOnce)
{
    ask<MSG_REQUEST_DEVICE_LOGIN>();
    MSG_RESP_DEVICE_LOGIN reply = admission();
    // The bytes differ at both ends, so a change in their order on the way back would be noticed.
    reply.stamp = {1, 0, 0, 0, 0, 0, 0, 8};
    reply.token.fill(0xFF);
    server.say(encode(reply));
    // Closes before the client has read anything, so it finds the answer and the end of the
    // connection together and must handle the answer first.
    server.hangUp();
    worker.Progress(10);

    ASSERT_TRUE(server.accept());
    const auto enter = request<MSG_REQUEST_ENTER_GAME>();
    EXPECT_EQ(enter.stamp, reply.stamp);
    EXPECT_EQ(enter.token, reply.token);
    EXPECT_EQ(enter.version.view(), g_strVer);
    // The login server hanging up is expected here and must not be reported as a lost connection.
    EXPECT_EQ(shell.lostTips, 0);
}

TEST_F(LoginReplies, AnUnreachableGameServerOpensTheTip)
{
    ask<MSG_REQUEST_DEVICE_LOGIN>();
    // The temporary peer is destroyed at the end of this statement, which leaves a port where
    // nobody listens.
    const uint16_t closedPort = TestPeer().port();
    receive(Wire(1004, 74).u32(22, closedPort).text(26, TestPeer::kHost));
    EXPECT_EQ(shell.lostTips, 1);
}

TEST_F(LoginReplies, TheLoginIdStaysOutOfTheLog)
{
    receive(Wire(1006, 23).u32(4, 200).text(12, "2000000000"));
    // The id is the received number plus 1000000000: 3000000000 does not fit a signed 32-bit
    // number and wraps to -1294967296.
    EXPECT_EQ(shell.deviceId, "-1294967296");
    // Searches for the digits without the sign, so the id is found in any wording.
    EXPECT_THAT(log.infos, testing::Each(testing::Not(testing::HasSubstr("1294967296"))));
}

TEST_F(LoginReplies, ANewPlayersTeamIsLedByTheTutorialsHero)
{
    enterGame();
    receive(encode(MSG_RESP_PLAYER_DATA_HERO{.lastPage = 1},
                   {{.id = 5, .baseId = 32}, {.id = 6, .baseId = 122}, {.id = 7, .baseId = 35}}));
    receive(encode(MSG_RESP_PLAYER_DATA_FLAG{.flag = 0}));
    // The flag 0 triggers nothing; the one message here is the request to enter the game.
    EXPECT_THAT(requestTypes(), ElementsAre(10100));

    receive(encode(MSG_RESP_PLAYER_DATA_FLAG{.flag = 1}));
    const auto heard = requests();
    ASSERT_EQ(heard.size(), 4u);
    // Hero 6, of base 122, moves to the front, the others keep their order, and the fourth place
    // stays empty as 0.
    EXPECT_THAT(MessageView(heard[0]).as<MSG_REQUEST_FORMATION_HERO>().heroes, ElementsAre(6, 5, 7, 0));
}

TEST_F(LoginReplies, TheLastHeroPageRepairsTheFormation)
{
    receive(encode(MSG_RESP_PLAYER_DATA_BASE{.guideProgress = 1, .formations = {{{7, 0, 9, 12}}}}));
    receive(encode(MSG_RESP_PLAYER_DATA_HERO{}, {{.id = 3}, {.id = 7}}));
    // More heroes may follow, so a missing one cannot be judged yet and nothing is repaired.
    EXPECT_THAT(requests(), IsEmpty());

    receive(encode(MSG_RESP_PLAYER_DATA_HERO{.lastPage = 1}, {{.id = 12}, {.id = 20}}));
    // 7 and 12 are owned and keep their places. The empty second place gets 3, and 9, which the
    // player does not own, gives way to 20.
    EXPECT_THAT(request<MSG_REQUEST_FORMATION_HERO>().heroes, ElementsAre(7, 3, 20, 12));
    // The repaired formation is read back after the server has accepted it.
    receive(encode(MSG_RESP_FORMATION_HERO{.result = 1}));
    EXPECT_EQ(player().getHeroFormation(0, 2), 20u);
}

TEST_F(LoginReplies, ANewLoginStartsFromAnEmptyModel)
{
    own({1});
    enterGame();
    EXPECT_EQ(player().getHeroInfoNums(), 0);
}

TEST_F(LoginReplies, MidnightTakesBackNoGuideButANewLoginDoes)
{
    constexpr int32_t kKnown = 0b001;
    constexpr int32_t kJustFinished = 0b100;
    player().setGuidePrg(kKnown | kJustFinished);
    // Arrives without a new login, so the older progress is merged and the guide finished since
    // then stays.
    receive(encode(MSG_RESP_PLAYER_DATA_BASE{.guideProgress = kKnown}));
    EXPECT_EQ(player().getGuidePrg(), kKnown | kJustFinished);

    enterGame();
    receive(encode(MSG_RESP_PLAYER_DATA_BASE{.guideProgress = kKnown}));
    // After a new login the server's value replaces the local one, and the extra bit is gone.
    EXPECT_EQ(player().getGuidePrg(), kKnown);
}

TEST_F(LoginReplies, AServerThatRepeatsTheLoginDoesNotStartItAgain)
{
    enterGame();
    const MessageBytes series[] = {encode(MSG_RESP_PLAYER_DATA_FLAG{.flag = 1}),
                                   encode(MSG_RESP_CASH_SHOP_INFO{}, {{.id = 1}})};
    for (const MessageBytes& message : series)
        receive(message);
    // Added after the first login, so a second clearing of the model would remove this hero.
    own({1});
    requests();

    // The server repeats its admission and then the data that normally completes a login.
    receive(encode(admission()));
    for (const MessageBytes& message : series)
        receive(message);
    EXPECT_THAT(requests(), IsEmpty());
    EXPECT_THAT(shell.scenes, ElementsAre(kSceneStateLoading));
    EXPECT_EQ(StoreManager::Instance()->getGoodsNum(), 1u);
    EXPECT_EQ(player().getHeroInfoNums(), 1);

    // Lets time pass, so that a reconnect or timeout started by the repeated admission would show.
    engine::Clock::advance(1000);
    worker.Progress(10);
    EXPECT_TRUE(worker.isConnected());
}

} // namespace
