#pragma once

#include "Node.h"
#include "hub_events.h"

class CZRLabelFont;
struct NextOnlineReward;

/// The home screen's gift for time spent in the game: a button with a countdown. The server keeps the schedule. The
/// button is hidden until that has told of a gift, and again when none is left.
class OnlineReward : public engine::Node {
public:
    static OnlineReward* create() { return engine::makeWithInit<OnlineReward>(); }
    bool init() override;

    /// Asks the server, unless that has answered before.
    void requestInfo() const;
    /// After a new login, when a claim may have been granted whose answer was lost.
    void requestInfoAnew();
    void takeInfo(const MSG_RESP_ONLINE_REWARD_INFO& reply, std::span<const T_OnlineReward> gift);
    void takeClaimReply(const MSG_RESP_OBTAIN_ONLINE_REWARD& reply, std::span<const T_OnlineReward> nextGift);
    void countDown(float seconds);

private:
    void offer(const NextOnlineReward& next, bool isDue);
    void scheOnlineTime();
    void OnlineRewardBtnClicked();

    CZRLabelFont* m_Time = nullptr;
    std::vector<T_RewardInfos> m_Gift;
    float m_SecondsLeft = 0;
    bool m_Informed = false;
};
