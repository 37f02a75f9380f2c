#pragma once

#include "Node.h"
#include "RewardIcons.h"

#include <functional>

class CZRButton;
class CZRLabelFont;

/// A reward for the stars of a world, above the number of stars that it asks for.
class StarChest : public engine::Node {
public:
    enum State { kOutOfReach, kClaimable, kClaimed };

    static StarChest* create(std::function<void()> onClaim);

    void setReward(Reward reward, int amount, int stars);
    void setState(State state);

private:
    CZRButton* m_Button = nullptr;
    engine::Sprite* m_Frame = nullptr;
    engine::Sprite* m_Star = nullptr;
    engine::Sprite* m_ClaimedMark = nullptr;
    engine::Sprite* m_Glow = nullptr;
    CZRLabelFont* m_StarsNeeded = nullptr;
    CZRLabelFont* m_Amount = nullptr;
};
