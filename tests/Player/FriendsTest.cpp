/*
 * Plays the server's answers to the friends manager and checks the requests, tips, waiting
 * overlays and rows that follow. Most answers change what the manager does next: one about a
 * received gift, for example, can set off the request for the next gift. The order of the calls in
 * a test is therefore part of what it checks.
 */
#include "PlayerTest.h"
#include "hub_events.h"
#include "social_events.h"

using namespace testing;

namespace {

struct Screens : MainMenuEvents, FriendsEvents {
    void addFriendsCell(const MSG_RESP_PLAYER_BASEINFO& info) override { rows.push_back(info.userId); }
    std::vector<int64_t> rows;
};

class Friends : public PlayerTest {
protected:
    static MSG_RESP_PLAYER_BASEINFO infoOf(int64_t user, uint8_t purpose = kPurposeFriend)
    {
        return {.userId = user, .purpose = purpose, .name = "Wren", .heroes = {{{.id = 1, .baseId = 32}}}};
    }

    /// Gift n is from user 100 + n.
    void receiveGifts(int count)
    {
        // The gifts arrive with the highest id first, so the rising order that the tests expect
        // has to come from the manager.
        for (int id = count; id > 0; --id)
            friends.RespGift(std::array{T_FriendGift{.id = id, .senderId = 100 + id}});
    }

    // Holds all requests since the test began, in the order they were sent, not just the latest
    // ones.
    std::vector<int> giftsAskedFor() const
    {
        std::vector<int> ids;
        for (const auto& request : sent.all<MSG_REQUEST_FRIEND_RECEIVE_GIFT>())
            ids.push_back(request.giftId);
        return ids;
    }

    Screens screens;
    CFriendsManager& friends = *CFriendsManager::Instance();
};

} // namespace

TEST_F(Friends, OnlyThoseWhoAcceptedThePlayerAreAnnouncedAndOnlyOnce)
{
    // User 5 asked the player and the player agreed, so there is nothing to announce. User 6 was
    // not on the waiting list, which means that they accepted the player's own request.
    friends.RespFriendsWaitUserID(kFriendAdded, 5);
    friends.RequestFriendsAgree(5);
    friends.RespFriendsUserID(kFriendAdded, 5);
    friends.RespFriendsBaseInfo(infoOf(5));
    EXPECT_THAT(shell.takeTips(), IsEmpty());
    EXPECT_THAT(shell.waits, IsEmpty());
    EXPECT_FALSE(friends.IsInFriendsWaitUserID(5));

    // The second round repeats the same answers and must add neither a tip nor a row.
    for (int repeat = 0; repeat < 2; ++repeat) {
        friends.RespFriendsUserID(kFriendAdded, 6);
        friends.RespFriendsBaseInfo(infoOf(6));
    }
    EXPECT_THAT(shell.takeTips(), ElementsAre(formatText(40533, "Wren")));
    EXPECT_THAT(screens.rows, ElementsAre(5, 6));
}

TEST_F(Friends, TheOverlayWaitsForEveryAnswerAndAnyAnswerCounts)
{
    // User 3 is listed twice but is asked about once, so three requests go out for four entries.
    friends.InitFriendsUserID(std::array<le<int64_t>, 4>{1, 2, 3, 3}, {});
    friends.RequestAllFriendsBaseInfo();
    EXPECT_THAT(sent.messages, SizeIs(3));

    friends.RespFriendsBaseInfo(infoOf(1));
    // A refusal counts as an answer, and so does the reply without a name below; otherwise the
    // overlay would stay up for good. Neither gets a row.
    friends.RespFriendsBaseInfo({.userId = 2, .purpose = kPurposeFriend, .result = 1});
    EXPECT_THAT(shell.waits, ElementsAre(kWaitFriendsInfo));
    friends.RespFriendsBaseInfo({.userId = 3, .purpose = kPurposeFriend});
    EXPECT_THAT(shell.waits, IsEmpty());
    EXPECT_THAT(screens.rows, ElementsAre(1));
}

TEST_F(Friends, ASearchTellsOfAnUnknownNameAndSparesNeedlessRequests)
{
    friends.RespFriendsBaseInfo({.purpose = kPurposeSearch, .result = 1});
    EXPECT_THAT(shell.takeTips(), ElementsAre(textOf(40134)));

    player.setName("Me");
    // The player's own name and that of someone who is already a friend are both stopped before a
    // request; the two attempts together give one tip.
    friends.RequestFriendsApply("Me");
    friends.InitFriendsUserID(std::array<le<int64_t>, 1>{8}, {});
    friends.RespFriendsBaseInfo(infoOf(8, kPurposeSearch));
    friends.RequestFriendsApply("Wren");
    EXPECT_THAT(shell.takeTips(), ElementsAre(textOf(40564)));
    EXPECT_THAT(sent.messages, IsEmpty());

    // The name is the same as before, but the search has now found user 9, who isn't a friend. The
    // request goes out, so the check goes by the user found and not by the name.
    friends.RespFriendsBaseInfo(infoOf(9, kPurposeSearch));
    friends.RequestFriendsApply("Wren");
    EXPECT_THAT(sent.types(), ElementsAre(MSG_REQUEST_FRIEND_ADD::kType));
}

TEST_F(Friends, ALongNameIsCutAtAWholeCharacter)
{
    // The letter at the end takes two bytes, 32 in all. Cutting at 31 would leave half of it, so
    // it is dropped altogether.
    friends.RequestFriendsApply(std::string(30, 'a') + "é");
    EXPECT_EQ(sent.all<MSG_REQUEST_FRIEND_ADD>().at(0).name.str(), std::string(30, 'a'));
}

TEST_F(Friends, ARemovedFriendTakesTheirGiftsAlong)
{
    friends.InitFriendsUserID(std::array<le<int64_t>, 2>{101, 102}, {});
    receiveGifts(2);
    player.setDBSrvID(4);
    // Gift 1 is from user 101 and goes with them, while gift 2 from user 102 stays.
    friends.SetDelUserID(101);
    friends.RequestDelFriends();
    EXPECT_THAT(friends.GetGiftInfos(), ElementsAre(Key(2)));
    EXPECT_EQ(sent.all<MSG_REQUEST_FRIEND_DEL>().at(0).dbServerId, 4);
}

TEST_F(Friends, AllGiftsAreCollectedOneByOneAndReturned)
{
    receiveGifts(3);
    // A second gift from user 103. Together with user 102, who has already been given one today,
    // this leaves only 101 and 103 to be given something in return.
    friends.RespGift(std::array{T_FriendGift{.id = 4, .senderId = 103}});
    friends.AddGivingUserID(102);
    friends.RequestAllReceiveGift();
    for (uint8_t gift = 1; gift <= 4; ++gift) {
        // Each answer sets off exactly one further request, so there are as many requests as the
        // number of the gift that is due.
        EXPECT_THAT(giftsAskedFor(), SizeIs(gift));
        EXPECT_THAT(shell.waits, Contains(kWaitReceiveGift));
        friends.RespReceiveGift(true, gift);
    }
    EXPECT_THAT(giftsAskedFor(), ElementsAre(1, 2, 3, 4));
    EXPECT_THAT(sent.all<MSG_REQUEST_FRIEND_GIFT>(), SizeIs(2)) << "one to each who hasn't had any today";
    EXPECT_EQ(shell.tips.back(), formatText(40680, 4));
    EXPECT_THAT(shell.waits, Not(Contains(kWaitReceiveGift)));
}

TEST_F(Friends, AGiftWhoseIdDoesNotFitTheRequestIsLeftAlone)
{
    // The request has room for ids up to 255 only: 257 would arrive as 1 and collect another gift.
    // The run passes over both ids that don't fit, and its tip counts one gift.
    friends.RespGift(std::array{T_FriendGift{.id = -1}, T_FriendGift{.id = 2}, T_FriendGift{.id = 257}});
    EXPECT_FALSE(friends.RequestReceiveGift(257));
    friends.RequestAllReceiveGift();
    friends.RespReceiveGift(true, 2);
    EXPECT_THAT(giftsAskedFor(), ElementsAre(2));
    EXPECT_EQ(shell.tips.back(), formatText(40680, 1));
}

TEST_F(Friends, ARefusalEndsTheRun)
{
    receiveGifts(3);
    friends.RequestAllReceiveGift();
    friends.RespReceiveGift(false, 1);
    // This is a single request after the run has ended, so its success must not go on to gift 3.
    friends.RequestReceiveGift(2);
    friends.RespReceiveGift(true, 2);
    EXPECT_THAT(giftsAskedFor(), ElementsAre(1, 2));
}

TEST_F(Friends, StaminaAndTheDailyLimitStopCollecting)
{
    receiveGifts(3);
    player.setManual(499);
    // 28 gifts were received today, and the two collected here make 30, the daily limit. Stamina
    // of 499 still allows a start, and 500 stops the run after gift 1.
    friends.SetReceiveGiftNum(28);
    friends.RequestAllReceiveGift();
    player.setManual(500);
    friends.RespReceiveGift(true, 1);
    EXPECT_EQ(shell.tips.back(), formatText(40681, 1));

    player.setManual(0);
    friends.RequestAllReceiveGift();
    friends.RespReceiveGift(true, 2);
    EXPECT_EQ(shell.tips.back(), formatText(40682, 1));
    // At the daily limit a single request is turned down as well, with a tip of its own.
    EXPECT_FALSE(friends.RequestReceiveGift(3));
    EXPECT_EQ(shell.tips.back(), textOf(40509));
    EXPECT_THAT(giftsAskedFor(), ElementsAre(1, 2));
}
