#pragma once

#include "Node.h"
#include "battle_view.h"

namespace engine {
class Sprite;
} // namespace engine
class HealthBar;
struct T_PropInfo;

/// A trap, pad, obstacle or bomb. The view lies over the whole field, so its children stand at points of the field.
class BTPropUI : public engine::Node, public PropView {
public:
    using Vec2 = engine::Vec2;

    /// A prop that a skill makes comes from `origin`.
    static BTPropUI* create(const Prop& prop, Vec2 origin) { return engine::makeWithInit<BTPropUI>(prop, origin); }
    using Node::init;
    bool init(const Prop& prop, Vec2 origin);

    void setHp(int value, E_Prop_Hp_Mode mode, T_Point hitPos) override;
    void makeEffect(const Hero& hero) override;
    void SetPropOpacity(uint8_t kind, uint8_t opacity) override;
    /// Leaves the field, and its drops behind.
    void remove();

private:
    void _start();
    void _buildFloorTrap();
    void _buildObstacle();
    void _buildBrake();
    void _buildTeleport();
    void _buildBuffPad();
    void _buildRedirect();

    /// The last one added is the main picture.
    engine::Sprite* _addSprite(std::string_view picture);
    void _addAnimation(std::string_view prefix, int frames);
    void _addParticles(std::string_view file, float scale);
    void _flyIn();

    void byHitAction();
    void _showDamage(int oldHp);
    void _showStabs(Vec2 at);
    Vec2 _getByHitPos(T_Point hitPos) const;
    int _maxHp() const;
    float _pictureScale() const;
    /// Where a teleport or a redirector leads.
    Vec2 _target() const;

    const T_PropInfo* m_Info = nullptr;
    uint32_t m_PropID = 0;
    Vec2 m_PropPos;
    Vec2 m_OriginPos;
    int m_PropHp = 0;

    engine::Node* m_Look = nullptr;     ///< holds all that is dimmed
    engine::Sprite* m_Sprite = nullptr; ///< the main picture; null for a prop of particles
    engine::Sprite* m_Shade = nullptr;  ///< only under a rock
    HealthBar* m_HealthBar = nullptr;   ///< null for a prop that can't be damaged
};
