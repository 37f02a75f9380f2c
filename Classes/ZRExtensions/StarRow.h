#pragma once

#include "Node.h"

/// Full stars followed by empty ones, centred on the row's position.
class StarRow : public engine::Node {
public:
    static StarRow* create(float spacing = 30, float starScale = 1);

    void setStars(int full, int empty = 0);
    /// A hero's stars; with `showsNext` also an empty one if it can still evolve.
    void setHero(uint16_t heroId, bool showsNext = true);

private:
    float m_Spacing = 0;
    float m_StarScale = 1;
};
