#pragma once

#include "Node.h"

#include <array>

namespace engine {
class Sprite;
}

/// The ground of the field: an endless ribbon of the stage's picture, along which each wave lies one screen further.
class BTMapMg : public engine::Node {
public:
    /// At the current wave.
    static BTMapMg* create() { return engine::makeWithInit<BTMapMg>(); }
    bool init() override;

    /// Scrolls on to the current wave.
    void generate();
    void CallMapShakeAction();

private:
    void _setTravelled(float way);

    std::array<engine::Sprite*, 2> m_Map = {}; ///< the lower and the upper copy
    float m_Travelled = 0;
};
