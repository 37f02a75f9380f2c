#pragma once

#include "Node.h"
#include "battle_types.h"

#include <array>

class CZRLabelFont;
class Monster;

/// The numbers round a monster: for each of its skills, the rounds until it strikes with it.
class AttackCounters : public engine::Node {
public:
    static AttackCounters* create() { return engine::make<AttackCounters>(); }

    /// Sets them round a picture of that width, which is shown at `scale`.
    void arrange(const Monster& monster, float width, float scale);
    void refresh(const Monster& monster);

private:
    std::array<CZRLabelFont*, kMonsterSkillSlots> m_Labels = {}; ///< null where there is no skill
};
