/*
 * Sends the client the replies that belong to the main screens and checks texts, requests, guides
 * and the wait overlay. Some replies do not say whom they concern, so the tests first queue the
 * matching requests with ask. Mail and leaderboard data arrive in several messages, and the tests
 * check that nothing is shown or filed before the last one. Wire builds a raw message from its
 * type and size and fills fields by byte offset; untouched bytes are 0.
 */
#include "ReplyTest.h"
#include "hub_events.h"
#include "story_events.h"

namespace {

using HubReplies = ReplyTest;

TEST_F(HubReplies, RefusalsShowTheirTextAndChangeNothing)
{
    // The advance reply does not carry the hero, so a request must be open for the refusal to have
    // someone it could wrongly change.
    ask(MSG_REQUEST_ADVANCE_HERO{.heroId = 1});
    player().addHeroInfo({.id = 1, .advance = 209});

    // The result follows the four header bytes. Several of these replies are refusals simply
    // because that byte stays 0, while others need a certain value to select their text.
    const std::pair<Wire, uint16_t> refusals[] = {
        {Wire(10306, 5), 40137},
        {Wire(10306, 5).u8(4, 2), 40137},
        {Wire(10316, 5).u8(4, 255), 40139},
        {Wire(10316, 5).u8(4, 4), 40139},
        {Wire(10319, 7), 40267},
        {Wire(10252, 5).u8(4, 1), 40639},
        {Wire(10252, 5).u8(4, 9), 40638},
        {Wire(10256, 5), 40135},
        {Wire(10523, 5), 40145},
        {Wire(10651, 45).u8(4, 255), 40692},
        {Wire(10602, 6), 40143},
        {Wire(10953, 16), 40143},
        {Wire(10653, 11), 40559},
        {Wire(10806, 5), 40217},
        {Wire(10951, 5), 40145},
        {Wire(12305, 362), 40145},
        {Wire(12406, 13).u8(4, 1).text(5, "a-b-c-d"), 40109},
    };
    for (const auto& [refusal, text] : refusals) {
        shell.tips.clear();
        receive(refusal);
        EXPECT_THAT(shell.tips, ElementsAre(textOf(text))) << refusal.type();
    }
    EXPECT_THAT(shell.popups, IsEmpty());
    EXPECT_EQ(player().getCurHeroFormation(), 0);
    // An advance wrongly applied to hero 1 would show as a value other than 209.
    EXPECT_EQ(player().getHeroInfo(1)->advance, 209);
}

TEST_F(HubReplies, AnswersThatNameNobodyBelongToTheOldestRequest)
{
    own({1, 2});
    player().SetRecvLastsLoginReward(0);
    // Leaves two open requests of each kind, first for 1 and then for 2.
    for (const uint32_t each : {1, 2}) {
        ask(MSG_REQUEST_LASTSLOGIN_REWARD{.day = each});
        ask(MSG_REQUEST_FOSTER_SURE{.heroId = each});
    }
    receive(Wire(10256, 5).u8(4, 1));
    // A refusal must use up its request as well. If it did not, the 120 that follows would go to
    // hero 1 instead of hero 2.
    receive(Wire(10325, 11)); // refused
    EXPECT_EQ(player().GetRecvLastsLoginReward(), 1 << 1);
    receive(Wire(10256, 5).u8(4, 1));
    // The result is at byte 4 and the new value at byte 5.
    receive(Wire(10325, 11).u8(4, 1).u16(5, 120));
    EXPECT_EQ(player().GetRecvLastsLoginReward(), 1 << 1 | 1 << 2);
    EXPECT_EQ(player().getHeroInfo(1)->fosterHp, 0);
    EXPECT_EQ(player().getHeroInfo(2)->fosterHp, 120);
}

TEST_F(HubReplies, RefiningNothingPromisesNoYield)
{
    receive(encode(MSG_RESP_SACRIFICE_HERO{}, {0, 0}));
    // With both yields at 0, a tip announcing a gain of 0 must not appear.
    EXPECT_THAT(shell.tips, testing::Not(testing::Contains(formatText(40234, 0))));
}

TEST_F(HubReplies, NamingLeadsOnToTheTeamGuideOnlyWithAHeroToSpare)
{
    struct : GuideEvents {
        bool isGuideFinished(int guide) const override { return guide == finished; }
        int finished = 0;
    } guides;
    // The reply carries no name, so the player takes over the temporary one set here.
    const auto name = [this] {
        player().setTempName("Ann");
        receive(encode(MSG_RESP_PLAYER_NAME{}));
    };
    // Four heroes just fill a formation and leave none to swap in, so guides 7 and 8 are marked
    // finished together with 6.
    own({1, 2, 3, 4});
    name();
    EXPECT_THAT(shell.finishedGuides, ElementsAre(6, 7, 8));
    // The fifth hero is the one to spare.
    own({5});
    name();
    guides.finished = kGuideTeam;
    name();
    EXPECT_THAT(shell.openedGuides, ElementsAre(7, 8));

    // No temporary name is set this time, and the reply must not blank the name the player has.
    receive(encode(MSG_RESP_PLAYER_NAME{}));
    EXPECT_EQ(player().getName(), "Ann");
}

TEST_F(HubReplies, AnOlderListOfMailTakesBackNothingThatThePlayerHasDone)
{
    const auto list =
        encode(MSG_RESP_MAIL_DATA{.lastPage = 1}, {{.id = 1}, {.id = 2, .state = 1}, {.id = 3}, {.id = 4}});
    receive(list);
    player().setMailState(1, MSG_MAIL_DB::kRead);
    player().setMailState(2, MSG_MAIL_DB::kTaken);
    player().DelMailDBs(3);
    // The same list comes again with its old states: mail 1 unread, 2 not taken, 3 still there.
    // What the player did since then wins, so only mail 4 counts as unread.
    receive(list);
    EXPECT_EQ(player().GetMailDB(2)->state, MSG_MAIL_DB::kTaken);
    EXPECT_EQ(player().GetMailDB(3), nullptr);
    EXPECT_EQ(shell.unreadMail, 1u);

    // After a new login the server's list is the truth again, so 1, 3 and 4 are unread.
    player().forgetLoginData();
    receive(list);
    EXPECT_EQ(shell.unreadMail, 3u);
}

TEST_F(HubReplies, MailPagesReplaceTheMailboxTogether)
{
    player().SetMailDB({.id = 99});
    receive(encode(MSG_RESP_MAIL_DATA{}, {{.id = 1}, {.id = 2, .state = 1}, {.id = 3, .state = 2}}));
    // The first page is only collected; the count stays untouched until the page marked as last
    // arrives.
    EXPECT_EQ(shell.unreadMail, 0u);
    receive(encode(MSG_RESP_MAIL_DATA{.lastPage = 1}, {{.id = 4}, {.id = 5, .state = 1}}));
    // Mail 99 is gone because the collected pages replace the whole box. Of the five, 1 and 4 are
    // unread.
    EXPECT_EQ(player().GetMailDBs().size(), 5u);
    EXPECT_EQ(shell.unreadMail, 2u);

    // An empty last page is a valid answer and clears the mailbox.
    receive(encode(MSG_RESP_MAIL_DATA{.lastPage = 1}));
    EXPECT_THAT(player().GetMailDBs(), IsEmpty());
}

TEST_F(HubReplies, AnEmptyLeaderboardEndsTheWait)
{
    ask(MSG_REQUEST_BATTLE_RANK{});
    // With no players listed, no player details will follow to end the wait, so this reply has to
    // do it itself.
    receive(encode(MSG_RESP_LEADER_BOARD{}));
    EXPECT_THAT(shell.waits, IsEmpty());
}

TEST_F(HubReplies, ALeaderboardPageIsFiledWhenItsLastPlayerHasArrived)
{
    ask<MSG_REQUEST_BATTLE_RANK>();
    receive(encode(MSG_RESP_LEADER_BOARD{.page = 3}, {70, 71, 72}));
    // The page holds only ids, so details are requested for each of the three.
    EXPECT_THAT(requestTypes(), ElementsAre(10253, 10253, 10253));

    // The details arrive out of order, and the overlay must stay until the third has come.
    for (const int64_t user : {72, 70, 71}) {
        EXPECT_TRUE(waiting());
        receive(encode(
            MSG_RESP_PLAYER_BASEINFO{.userId = user, .purpose = kPurposeLeaderBoard, .name = std::to_string(user)}));
    }
    EXPECT_FALSE(waiting());
    // The page keeps the server's ranking: 72 is third although its details came first.
    EXPECT_EQ(player().getMapRankPlayerInfo(3).at(2).name, "72");
}

TEST_F(HubReplies, AReplyForAnAbsentScreenLeavesNoOverlay)
{
    for (const Wire& reply :
         {Wire(12202, 5).u8(4, 1), Wire(12208, 25).u8(4, 1), Wire(10254, 141).u8(12, 4), Wire(12307, 21)}) {
        // Raises the overlay by hand, as no request is made here.
        shell.waits = {kWaitRequest};
        receive(reply);
        EXPECT_FALSE(waiting()) << reply.type();
    }
}

TEST_F(HubReplies, PushesMakeNoScreen)
{
    struct Hub : MainMenuEvents {
        // Pushed values may update screens that exist but must not create one.
        void createChildLayer(E_MainMenuLayer layer) override { ADD_FAILURE() << "made screen " << int(layer); }
    } hub;
    // Each value is 100 plus its kind, so a number that lands in the wrong field can be recognised
    // below.
    for (uint8_t kind = 0; kind < 25; ++kind)
        receive(encode(MSG_RESP_PLAYER_DATA_HERO_BASE{.kind = kind, .value = 100 + kind}));
    receive(encode(MSG_RESP_BOSS_RANK_DATA{}));
    receive(encode(MSG_RESP_DEATH_RANKING_DATA{}));

    const CPlayer& p = player();
    const std::vector<int> held = {p.getGold(),
                                   p.getCredit(),
                                   p.getManual(),
                                   p.getExp(),
                                   p.getLvl(),
                                   p.getManualRecoverTime(),
                                   p.getFriendShip(),
                                   p.getSoul(),
                                   p.getEliteDungeonPlayTimes(),
                                   p.getClimbTowerPlayTimes(),
                                   p.getClimbTowerResetTimes(),
                                   p.getClimbTowerCurrLevel(),
                                   p.getClimbTowerBuyPlayTimes(),
                                   p.getClimbTowerHighestLevel(),
                                   p.getWorldBossTimes(),
                                   p.getWorldBossRecoverTime(),
                                   p.getGodJade()};
    EXPECT_THAT(held, ElementsAre(100, 101, 102, 103, 104, 105, 106, 107, 108, 109, 116, 117, 118, 119, 120, 121, 122));
}

} // namespace
