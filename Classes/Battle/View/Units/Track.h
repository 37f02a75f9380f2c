#pragma once

#include "Node.h"

/// A homing shot: a head with a trail, which flies an arc to its target, fades and removes itself.
class CTrack : public engine::Node {
public:
    /// `name` is that of a picture and of a particle file in "Particle/", `speed` in points a second and above 0.
    static CTrack* create(engine::Vec2 start, engine::Vec2 target, std::string_view name, float speed);
};
