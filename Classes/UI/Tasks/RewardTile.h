#pragma once

#include "RewardIcons.h"

/// A reward in a frame of 100 points, with its count in the frame and perhaps its name below. A hero has the frame of
/// its quality.
class RewardTile : public engine::Node {
public:
    enum Naming { kUnnamed, kNamed };
    static RewardTile* create(Naming naming);

    void setReward(E_Reward_Type source, const T_RewardInfos& reward);
    /// For one that has been taken.
    void greyOut();

private:
    engine::Sprite* m_Frame = nullptr;
    engine::Sprite* m_Icon = nullptr;
    CZRLabelFont* m_Count = nullptr;
    CZRLabelFont* m_Name = nullptr;
};
