#pragma once

#include "Node.h"

namespace engine {
class ProgressBar;
}
class CZRLabelFont;
struct T_VipInfo;

/// The player's VIP level and the way to the next, in two lines. Its position is the middle of the first; the second
/// leaves room for a button at its right.
class VipHeader : public engine::Node {
public:
    static VipHeader* create();

    /// Answers the player's level, or null when the VIP table has none or lacks the next.
    const T_VipInfo* refresh();

private:
    CZRLabelFont* m_Level = nullptr;
    engine::ProgressBar* m_Bar = nullptr;
    engine::Node* m_WayToNext = nullptr;
    CZRLabelFont* m_Credit = nullptr;
    CZRLabelFont* m_Missing = nullptr;
    CZRLabelFont* m_NextLevel = nullptr;
};
