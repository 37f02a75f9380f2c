#pragma once

#include "Node.h"
#include "battle_view.h"

/// One beam of a laser skill. It grows from its origin, flickers, snaps shut and removes itself.
/// Its parent is the skill batch node.
class CLaser : public engine::Node {
public:
    /// `angle` is in degrees counter-clockwise from the right, `width` and `length` in points.
    static CLaser* create(const SkillLook& look, engine::Vec2 origin, float angle, float width, uint16_t length);

private:
    void _start();
    void _showBeam();
    void _playParticles(std::string_view file, float distance, engine::Vec2 scale) const;

    SkillLook m_Look;
    float m_WidthScale = 1;
    uint16_t m_Length = 0;
};
