#pragma once

#include "Sprite.h"
#include "battle_view.h"

/// The arrow that grows from the attacker while a finger pulls back, and launches it when the finger lets go.
class CAngleSel : public engine::Sprite {
public:
    static CAngleSel* create() { return engine::makeWithInit<CAngleSel>(); }

    // In points of the field
    void touchBagan(engine::Vec2 point);
    void touchMoved(engine::Vec2 point);
    void touchEnded();
    void touchCancelled();

    /// For the tutorial: grows as if a finger pulled back by so much. A real finger has the right of way.
    void demonstrate(engine::Vec2 pull, float seconds);
    void endDemonstration();

private:
    bool _keepsTouch();
    void _prepare();
    void _aim(engine::Vec2 pull);
    void _touchOver(E_HeroUI_State attackerState);

    bool m_bTouching = false;
    bool m_bArrowSet = false; ///< it has its picture and place for this touch
    bool m_bPulled = false;   ///< far enough to count
    engine::Vec2 m_StartPos;
    float m_Angle = 0;     ///< degrees counter-clockwise from the right
    float m_TickAngle = 0; ///< at which it last ticked
};
