#pragma once

#include "Node.h"

#include <array>

namespace engine {
class Sprite;
} // namespace engine

/// The words that slide across the field when the heroes' or the monsters' turn begins.
class TurnBanners : public engine::Node {
public:
    /// Also the numbers of their flashes' pictures.
    enum Side { kHeroes = 1, kMonsters };

    static TurnBanners* create() { return engine::makeWithInit<TurnBanners>(); }
    bool init() override;

    void play(Side side);

private:
    void _createRoundBG(Side side);

    engine::Sprite* m_PlayerBanner = nullptr;
    engine::Sprite* m_EnemyBanner = nullptr;
    std::array<engine::Sprite*, 3> m_RoundFlash = {};
};
