#pragma once

#include "Node.h"

#include <vector>

class CZRLabelFont;
class Monster;

/// The badges round a monster: for each of its skills, the rounds until it strikes with it. One that is due after this
/// turn is red and throbs.
class AttackCounters : public engine::Node {
public:
    static AttackCounters* create() { return engine::make<AttackCounters>(); }

    /// Sets them round a picture of that width, which is shown at `scale`.
    void arrange(const Monster& monster, float width, float scale);
    void refresh(const Monster& monster);

private:
    struct Counter {
        uint8_t skillSlot;
        // Each on its own badge, of which one is shown
        CZRLabelFont* calm;
        CZRLabelFont* due;
    };

    std::vector<Counter> m_Counters;
};
