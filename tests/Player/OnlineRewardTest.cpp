/*
 * Walks one reward manager through asking for the gift and then taking it, checking that each
 * request raises the wait overlay and each reply removes it.
 */
#include "OnlineRewardManager.h"
#include "PlayerTest.h"

using namespace testing;

using OnlineRewards = PlayerTest;

TEST_F(OnlineRewards, EachReplyEndsItsWaitAndReplacesTheGift)
{
    const T_OnlineReward gift[] = {{T_OnlineReward::kGold, 500}, {T_OnlineReward::kItem, 2, 30010}};
    COnlineRewardManager rewards;
    EXPECT_EQ(rewards.next().state, NextOnlineReward::kUnknown);

    rewards.RequestOnlineRewardInfo();
    EXPECT_THAT(shell.waits, ElementsAre(kWaitRequest));
    rewards.RespOnlineRewardInfo({.state = 0, .seconds = 60}, gift);
    EXPECT_THAT(shell.waits, IsEmpty());
    EXPECT_THAT(rewards.next().gift, SizeIs(2));

    rewards.RequestObtainOnlineReward();
    EXPECT_THAT(shell.waits, ElementsAre(kWaitRequest));
    // Hands over only the second gift, so a manager that appended instead of replacing would end
    // up with three.
    rewards.RespObtainOnlineReward({.state = 1, .seconds = 300}, std::span(gift).last(1));
    EXPECT_THAT(shell.waits, IsEmpty());
    EXPECT_THAT(rewards.next(), FieldsAre(1, 300, ElementsAre(T_RewardInfos{T_OnlineReward::kItem, 2, 30010})));
}
