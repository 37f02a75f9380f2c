#pragma once

#include "Geometry.h"
#include "battle_view.h"

#include <array>

namespace engine {
class Armature;
class Node;
} // namespace engine

/// Sends off the blasts, bullets and beams of a skill. The rules have dealt its damage already.
class SkillEffects {
public:
    using Vec2 = engine::Vec2;

    explicit SkillEffects(engine::Node& layer);

    engine::Node* getSkillBatchNode() const { return m_Bullets; }

    void playBombEffect(Vec2 position, uint8_t attribute, int zOrder);
    void playTrackEffect(const SkillLook& look, Vec2 from, Vec2 to);
    void playSpreadEffect(const SkillLook& look, Vec2 position, float interval);
    void playShockWaveEffect(const SkillLook& look, Vec2 position, std::span<const float> angles);
    void playLaserEffect(const SkillLook& look, Vec2 position, E_Skill_Type pattern, uint16_t length);
    void playRayLaserEffect(const SkillLook& look, Vec2 position, float angle, uint16_t length);
    /// The skill that fills the whole field.
    void callFriendSkillEft(uint8_t attribute);

private:
    void playLaserPu(Vec2 position, uint8_t attribute);

    engine::Node& m_Layer;
    engine::Node* m_Bullets = nullptr;
    std::array<engine::Armature*, kAttributeCount> m_FriendSklEft = {};
};
