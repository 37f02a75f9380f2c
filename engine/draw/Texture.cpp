#include "Texture.h"

#include "Display.h"
#include "Log.h"

#include <SDL.h>

namespace engine {

Texture::Texture(int width, int height, Use use) : m_Handle(nullptr), m_Width(width), m_Height(height)
{
    if (Display* display = Display::current())
        m_Handle = SDL_CreateTexture(display->device(), SDL_PIXELFORMAT_RGBA32,
                                     use == Use::Pictures ? SDL_TEXTUREACCESS_STATIC : SDL_TEXTUREACCESS_TARGET, width,
                                     height);
    if (m_Handle)
        SDL_SetTextureScaleMode(m_Handle, SDL_ScaleModeLinear);
    else
        logProblem("No texture of {} x {}: {}", width, height, Display::current() ? SDL_GetError() : "no view is open");
}

Texture::~Texture()
{
    if (m_Handle)
        SDL_DestroyTexture(m_Handle);
}

void Texture::write(int x, int y, int width, int height, const Rgba* pixels)
{
    const SDL_Rect area{x, y, width, height};
    SDL_UpdateTexture(m_Handle, &area, pixels, width * static_cast<int>(sizeof(Rgba)));
}

} // namespace engine
