#pragma once

#include "Geometry.h"

namespace engine {
class Node;
class Sprite;
} // namespace engine
class UniqueSkillGlow;

/// While the aid hero borrows the attacker's view, the attacker's own picture waits on the field.
class AidHeroPictures {
public:
    explicit AidHeroPictures(engine::Node& layer);

    void CallAidHeroUI();
    void HideAidHeroUI();
    /// The glow of the aid hero's skill.
    void callAidHeroPu(engine::Vec2 position);
    void stopAidHeroPu();

private:
    engine::Sprite* m_pAidHeroIcon = nullptr;
    engine::Sprite* m_pAidHeroBubble = nullptr;
    UniqueSkillGlow* m_Glow = nullptr; ///< null without an aid hero
};
