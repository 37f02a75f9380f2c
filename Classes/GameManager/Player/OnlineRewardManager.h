#pragma once

#include "TaskRecords.h"
#include "shell_types.h"

#include <span>
#include <vector>

/// What both replies about the online reward say of the next one.
struct NextOnlineReward {
    static constexpr uint8_t kUnknown = 3;

    template <class Reply>
    static NextOnlineReward of(const Reply& reply, std::span<const T_OnlineReward> rows)
    {
        NextOnlineReward next{reply.state, reply.seconds};
        for (const T_OnlineReward& row : rows)
            next.gift.push_back({row.kind, row.count, row.id});
        return next;
    }

    uint8_t state = kUnknown; ///< as the reply has it
    int32_t seconds = 0;
    std::vector<T_RewardInfos> gift;
};

/// The online reward for whoever has no button of the home screen to keep it.
class COnlineRewardManager {
public:
    void RequestOnlineRewardInfo() const;
    void RequestObtainOnlineReward() const;
    void RespOnlineRewardInfo(const MSG_RESP_ONLINE_REWARD_INFO& reply, std::span<const T_OnlineReward> gift);
    void RespObtainOnlineReward(const MSG_RESP_OBTAIN_ONLINE_REWARD& reply, std::span<const T_OnlineReward> gift);

    const NextOnlineReward& next() const { return m_Next; }

private:
    NextOnlineReward m_Next;
};
