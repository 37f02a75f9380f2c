#pragma once

#include "Plots.h"
#include "Texture.h"

namespace engine {

/// Decides which textures lie on the graphics card. Small ones share one page, because a change of surface costs ten
/// times more than drawing; the others get surfaces of their own. Where room is short, what has gone unused longest
/// leaves, whoever still refers to it.
class TextureMemory {
public:
    /// All surfaces stay below this, but for those made since to be drawn into, or when one drawing shows more.
    static constexpr size_t kBudget = 120 << 20;

    static TextureMemory& instance();

    void takeIn(const Texture& texture, const Image& image);

    /// `flush` draws what has been collected. It is called before a texture of this drawing loses its place.
    void beginDrawing(std::function<void()> flush);
    void endDrawing() { m_Flush = {}; }

private:
    TextureMemory();

    void putOnPage(const Texture& texture, const Image& image);
    void putApart(const Texture& texture, const Image& image);
    void sendAway(const Texture& texture) const;
    bool isBeingDrawn(const Texture& texture) const { return m_Flush && texture.m_LastUse >= m_DrawingSince; }
    static float worthOf(const Texture& texture);

    Surface m_Page;
    Plots m_Plots;
    std::vector<const Texture*> m_Apart;
    std::function<void()> m_Flush;
    uint64_t m_DrawingSince = 0;
};

} // namespace engine
