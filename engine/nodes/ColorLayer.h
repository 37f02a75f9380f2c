#pragma once

#include "Layer.h"

namespace engine {

/// A layer filled with its colour at its opacity.
class ColorLayer : public Layer {
public:
    /// As large as the window.
    static ColorLayer* create(Rgba color);
    static ColorLayer* create(Rgba color, Size size);

protected:
    void draw(Renderer& renderer, const Transform& toWorld, Rgba tint) override;
};

} // namespace engine
