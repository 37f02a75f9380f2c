#pragma once

#include "Node.h"

/// Keeps the second half of a double tap from what the first has just brought up or uncovered: it would answer a
/// question that nobody has read, or buy what lay below. Such a touch reaches nobody.
class SlipGuard : public engine::Node {
public:
    static SlipGuard* create() { return engine::makeWithInit<SlipGuard>(); }
    bool init() override;

    bool onTouchBegan(const engine::Touch& touch) override;
    void onTouchEnded(const engine::Touch& touch) override;

private:
    bool isSlip(engine::Vec2 place) const;

    /// How many pop-ups had opened or closed when the last tap that counted began.
    unsigned m_Changes = 0;
    engine::Vec2 m_LastPlace;
    double m_LastEnd = 0;
};
