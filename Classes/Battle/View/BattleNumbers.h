#pragma once

#include "Geometry.h"

#include <cstdint>

namespace engine {
class Action;
class Node;
class Sprite;
} // namespace engine
class CZRLabelFont;

/// The numbers on the field: damage that jumps out of a unit, the combo with its praise, the world boss's total.
class BattleNumbers {
public:
    explicit BattleNumbers(engine::Node& layer);

    /// `factor` is the size to which the number grows, in points.
    void showFloatDamage(engine::Vec2 position, float radius, int value, uint8_t attribute, float factor);
    void showCombo(uint16_t combo);
    void hideCombo();
    void updateWorldBossHurt(int total);

private:
    void praise(engine::Sprite* word, const engine::Action& entrance);

    engine::Node& m_Layer;
    CZRLabelFont* m_ComboNumber = nullptr;
    engine::Sprite* m_ComboTitle = nullptr;
    engine::Sprite* m_Great = nullptr;
    engine::Sprite* m_Excellent = nullptr;
    engine::Sprite* m_Amazing = nullptr;
    uint16_t m_ShownCombo = 0;                ///< 0 while the counter is hidden
    CZRLabelFont* m_pWorldBossHurt = nullptr; ///< only against a world boss
};
