#pragma once

#include "Node.h"

namespace engine {

/// A node of the window's size that stands with its lower left corner on its position and turns round its middle.
class Layer : public Node {
public:
    static Layer* create() { return make<Layer>(); }
    Layer();
};

/// The root of a tree.
using Scene = Layer;

} // namespace engine
