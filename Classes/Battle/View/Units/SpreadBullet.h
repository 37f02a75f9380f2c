#pragma once

#include "Sprite.h"
#include "battle_view.h"

/// A bullet of a spread or a shock wave. It flies straight on, and removes itself at the first unit of the other side
/// or beyond the field. Its parent is the skill batch node.
class CSpreadBullet : public engine::Sprite {
public:
    /// `angle` is in degrees counter-clockwise from the right, `wait` in seconds. Null if there is no such picture.
    static CSpreadBullet* create(const SkillLook& look, engine::Vec2 from, float angle, std::string_view picture,
                                 float wait);

private:
    void update(float seconds) override;
    bool _hasLeftField() const;
    bool _touchesFoe() const;

    SkillLook m_Look;
    T_Ray m_Path;
    float m_Wait = 0;
};
