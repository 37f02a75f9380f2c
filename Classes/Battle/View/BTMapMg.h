#pragma once

#include "Node.h"

#include <array>

namespace engine {
class Sprite;
} // namespace engine

/// The ground of the field. It takes turns with two pictures, so that each wave scrolls on by one screen.
class BTMapMg : public engine::Node {
public:
    static BTMapMg* create() { return engine::makeWithInit<BTMapMg>(); }
    bool init() override;

    /// Brings the ground of the current wave.
    void generate();
    void CallMapShakeAction();

private:
    void _placeNext(uint8_t mapId, float y);
    void _scroll();

    std::array<engine::Sprite*, 2> m_Map = {};
    uint8_t m_CurMap = 0; ///< which of them is used next
};
