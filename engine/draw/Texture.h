#pragma once

#include "Color.h"

struct SDL_Texture;

namespace engine {

/// Pixels on the graphics card, multiplied by their alpha.
class Texture {
public:
    enum class Use { Pictures, DrawingInto };

    Texture(int width, int height, Use use);
    Texture(const Texture&) = delete;
    Texture& operator=(const Texture&) = delete;
    ~Texture();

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
