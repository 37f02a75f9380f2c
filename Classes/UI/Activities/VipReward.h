#pragma once

#include "PatronPage.h"
#include "activity_events.h"
#include "shell_types.h"

#include <array>
#include <optional>
#include <vector>

class RewardTile;

/// The gift of the player's VIP level. The server is asked for it once for each level.
class CVipReward : public PatronPage, public VipRewardEvents {
public:
    static CVipReward* create() { return engine::makeWithInit<CVipReward>(); }
    bool init() override;

    void openSelf() override;
    void respVipRewardInfo(const MSG_RESP_VIP_REWARD_INFO& reply, std::span<const T_OnlineReward> gifts) override;
    void respObtainVipReward(bool granted) override;
    /// The next opening asks again: a claim may have been booked whose answer was lost.
    void forget() { m_Level.reset(); }

private:
    void _checkVipLv();
    void OnReceiveBtnClicked() override;

    std::array<RewardTile*, 5> m_Tiles{};
    engine::Node* m_NeedsLevel = nullptr;
    /// The level to which the rest belongs.
    std::optional<uint8_t> m_Level;
    std::vector<T_RewardInfos> m_Gifts;
    bool m_Taken = false;
};
