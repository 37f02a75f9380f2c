#pragma once

#include "Node.h"

class CZRLabelFont;

constexpr std::string_view kRedDot = "new_03/NumTipBg.png";

/// A red dot with the number of things that wait. It is hidden while that is 0.
class CountBadge : public engine::Node {
public:
    static CountBadge* create() { return engine::makeWithInit<CountBadge>(); }
    bool init() override;

    /// From 100 on it shows "N".
    void setCount(int count);

private:
    CZRLabelFont* m_Number = nullptr;
};
