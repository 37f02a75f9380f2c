#pragma once

#include "Sprite.h"
#include "Texture.h"

#include <memory>

namespace engine {

/// A sprite whose picture is drawn by other nodes, and stays until it is drawn anew.
class RenderTexture : public Sprite {
public:
    static RenderTexture* create(Size size);

    /// Clears to `background` and draws `content` (which may be null) at once, as if this node were its parent.
    void render(Rgba background, Node* content);

private:
    std::unique_ptr<Texture> m_Texture;
};

} // namespace engine
