/*
 * Wraps one SDL texture and keeps `g_BytesInAll`, the running sum over the living surfaces that
 * `TextureMemory` holds against its budget.
 */
#include "Surface.h"

#include "Display.h"
#include "Log.h"

#include <SDL.h>

namespace engine {

namespace {

size_t g_BytesInAll = 0;

} // namespace

Surface::Surface(int width, int height, Use use) : m_Handle(nullptr), m_Width(width), m_Height(height)
{
    // Counted even if no texture comes of it, since the destructor subtracts the same amount
    // without looking at the handle.
    g_BytesInAll += bytesFor(width, height);
    if (Display* display = Display::current())
        m_Handle = SDL_CreateTexture(display->device(), SDL_PIXELFORMAT_RGBA32,
                                     use == Use::Pictures ? SDL_TEXTUREACCESS_STATIC : SDL_TEXTUREACCESS_TARGET, width,
                                     height);
    if (m_Handle)
        SDL_SetTextureScaleMode(m_Handle, SDL_ScaleModeLinear);
    else
        logProblem("No texture of {} x {}: {}", width, height, Display::current() ? SDL_GetError() : "no view is open");
}

Surface::~Surface()
{
    g_BytesInAll -= bytesFor(m_Width, m_Height);
    if (m_Handle)
        SDL_DestroyTexture(m_Handle);
}

size_t Surface::bytesInAll()
{
    return g_BytesInAll;
}

void Surface::write(int x, int y, int width, int height, const Rgba* pixels)
{
    const SDL_Rect area{x, y, width, height};
    // The last argument is the length of a row in bytes, so the rows must follow each other
    // without padding.
    SDL_UpdateTexture(m_Handle, &area, pixels, width * static_cast<int>(sizeof(Rgba)));
}

} // namespace engine
