#pragma once

#include "Color.h"

#include <cstddef>

struct SDL_Texture;

namespace engine {

/// Pixels on the graphics card, multiplied by their alpha.
class Surface {
public:
    enum class Use { Pictures, DrawingInto };

    Surface(int width, int height, Use use);
    Surface(const Surface&) = delete;
    Surface& operator=(const Surface&) = delete;
    ~Surface();

    /// What all surfaces take together.
    static size_t bytesInAll();
    static size_t bytesFor(int width, int height) { return sizeof(Rgba) * width * height; }

    int width() const { return m_Width; }
    int height() const { return m_Height; }
    SDL_Texture* handle() const { return m_Handle; }

    /// Writes rows of premultiplied pixels, the top one first; x and y count from the upper left corner.
    void write(int x, int y, int width, int height, const Rgba* pixels);

private:
    SDL_Texture* m_Handle;
    int m_Width;
    int m_Height;
};

} // namespace engine
