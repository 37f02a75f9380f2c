#pragma once

#include "GrowthRules.h"
#include "Node.h"

class CZRButton;
class CZRLabelFont;

/// The nine points of a stage of the advance ladder. Its places are those of the 640 x 960.
class AdvanceRing : public engine::Node {
public:
    /// Only the next point can be tapped.
    static AdvanceRing* create(const std::function<void()>& onTap);

    /// `gain` stands under the next point.
    void setStep(uint8_t step, std::string_view gain);
    void setTurning(bool turning);

private:
    struct Point {
        engine::Node* circle = nullptr;
        CZRButton* button = nullptr;
        engine::Node* glow = nullptr;
    };

    engine::Node* m_MagicCircle = nullptr;
    std::array<Point, kLastAdvanceStep> m_Points;
    std::array<engine::Node*, kLastAdvanceStep - 1> m_Lines{};
    engine::Node* m_Marker = nullptr;
    CZRLabelFont* m_Gain = nullptr;
};
