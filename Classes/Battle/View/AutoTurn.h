#pragma once

#include "Geometry.h"

#include <cstdint>

/// Plays a turn for the player: it may send the aid hero or arm the skill, and then drags the arrow as a finger would.
class AutoTurn {
public:
    /// Nothing happens while a turn is under way.
    void StartAutoBattle();
    bool IsAutoBattleIng() const { return m_AutoState != Step::Idle; }
    void update(float seconds);

private:
    enum class Step : uint8_t { Idle, BeforeAidHero, AidHero, BeforeUniqueSkill, UniqueSkill, Drag };

    void SetAutoBattleState(Step step);
    void _release();

    Step m_AutoState = Step::Idle;
    float m_AutoTime = 0; ///< the seconds that are left of the step
    engine::Vec2 m_AutoStart;
    engine::Vec2 m_AutoEnd;
};
