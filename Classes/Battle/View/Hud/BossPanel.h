#pragma once

#include "Sprite.h"

#include <array>

namespace engine {
class ProgressBar;
} // namespace engine

/// The boss's health at the top of the field: a bar for this wave, lying on a full one for each wave still to come.
class BossPanel : public engine::Sprite {
public:
    static BossPanel* create() { return engine::makeWithInit<BossPanel>(); }
    bool init() override;

    /// Drops in for the boss of this wave, and shakes the ground as it lands.
    void arrive();
    void leave(bool shaking);

    engine::ProgressBar* bar() const { return m_BossHpLayer[m_BossLayerIdx]; }
    /// Follows `bar`, just below it.
    engine::ProgressBar* trailingBar() const { return m_BossRedHp; }

private:
    static constexpr int kLayers = 4;

    std::array<engine::ProgressBar*, kLayers> m_BossHpLayer = {}; ///< the first is on top
    engine::ProgressBar* m_BossRedHp = nullptr;
    engine::Sprite* m_BossAttribute = nullptr;
    int m_BossLayerIdx = 0;
};
