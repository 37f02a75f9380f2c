/*
 * Asks for the online reward and for its payout, and keeps what the latest reply says of the next
 * one. Both replies replace the whole record, gift list included, before they lift the wait.
 */
#include "OnlineRewardManager.h"

#include "SendLink.h"
#include "ShellLink.h"

void COnlineRewardManager::RequestOnlineRewardInfo() const
{
    // A wait is registered only when SendMsg reports success, because a request that never left
    // brings no reply to lift it.
    if (SendLink::get().SendMsg(MSG_REQUEST_ONLINE_REWARD_INFO{}))
        ShellLink::get().registerWaitControl();
}

void COnlineRewardManager::RequestObtainOnlineReward() const
{
    if (SendLink::get().SendMsg(MSG_REQUEST_OBTAIN_ONLINE_REWARD{}))
        ShellLink::get().registerWaitControl();
}

void COnlineRewardManager::RespOnlineRewardInfo(const MSG_RESP_ONLINE_REWARD_INFO& reply,
                                                std::span<const T_OnlineReward> gift)
{
    m_Next = NextOnlineReward::of(reply, gift);
    ShellLink::get().unregisterWaitControl();
}

void COnlineRewardManager::RespObtainOnlineReward(const MSG_RESP_OBTAIN_ONLINE_REWARD& reply,
                                                  std::span<const T_OnlineReward> gift)
{
    m_Next = NextOnlineReward::of(reply, gift);
    ShellLink::get().unregisterWaitControl();
}
