#include "Display.h"

#include "Log.h"

#include <SDL.h>
#include <malloc.h>

#include <algorithm>
#include <cstdlib>

#ifdef __SANITIZE_ADDRESS__
// GCC 12's leak checker guesses where a loaded driver keeps its thread-local data, and crashes when it guesses wrong.
extern "C" const char* __asan_default_options()
{
    return "intercept_tls_get_addr=0";
}
#endif

namespace engine {

namespace {

Display* theDisplay = nullptr;
bool offscreen = false;

/// What the desktop leaves for the inside of a window.
Size roomOnScreen(Size wanted)
{
    constexpr int kTitleBar = 48;
    SDL_Rect bounds;
    if (offscreen || SDL_GetDisplayUsableBounds(0, &bounds) != 0 || bounds.h <= 2 * kTitleBar)
        return wanted;
    return {bounds.w, bounds.h - kTitleBar};
}

/// Made for the device from the start, or SDL would open another window in its place.
SDL_Window* openWindow(const std::string& title, int width, int height)
{
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 2);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 0);
    return SDL_CreateWindow(title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, width, height,
                            SDL_WINDOW_OPENGL | SDL_WINDOW_ALLOW_HIGHDPI | SDL_WINDOW_RESIZABLE);
}

/// Premultiplied colours need blend factors that SDL's software renderer lacks.
SDL_Renderer* openDevice(SDL_Window* window)
{
    SDL_SetHintWithPriority(SDL_HINT_RENDER_DRIVER, "opengles2", SDL_HINT_OVERRIDE);
    SDL_SetHint(SDL_HINT_RENDER_BATCHING, "1"); // naming a driver would switch it off
    return SDL_CreateRenderer(window, -1, SDL_RENDERER_ACCELERATED | SDL_RENDERER_TARGETTEXTURE);
}

/// Without a display SDL turns to a driver that shows nothing, which is only good for those who asked for it.
bool startVideo()
{
    constexpr std::string_view kWindowless = "offscreen";
    const char* hint = SDL_GetHint(SDL_HINT_VIDEODRIVER);
    const std::string_view wanted = hint ? hint : "";
    if (wanted == kWindowless)
        Display::goOffscreen();
    if (offscreen)
        SDL_SetHint(SDL_HINT_NO_SIGNAL_HANDLERS, "1"); // nobody would read the quit event
    SDL_SetHint(SDL_HINT_VIDEO_X11_NET_WM_BYPASS_COMPOSITOR, "0");

    if (SDL_InitSubSystem(SDL_INIT_VIDEO) == 0 && (!wanted.empty() || SDL_GetCurrentVideoDriver() != kWindowless))
        return true;
    logProblem("No window can be opened: there is no display, or it doesn't answer.");
    return false;
}

} // namespace

void Display::goOffscreen()
{
    offscreen = true;
    setenv("SDL_VIDEODRIVER", "offscreen", 1);
    setenv("EGL_LOG_LEVEL", "fatal", 0);

    // Mesa's software driver frees and allocates at each change of texture: memory must not go back in between.
    constexpr int kKeptBytes = 256 << 20;
    mallopt(M_TRIM_THRESHOLD, kKeptBytes);
    mallopt(M_TOP_PAD, kKeptBytes);
}

bool Display::open(const std::string& title, Size size)
{
    if (!theDisplay && !startVideo())
        return false;

    const Size fitting = fitInto(size, roomOnScreen(size));
    const auto width = static_cast<int>(fitting.width);
    const auto height = static_cast<int>(fitting.height);
    if (theDisplay) {
        SDL_SetWindowSize(theDisplay->m_Window, width, height);
        return true;
    }

    SDL_Window* window = openWindow(title, width, height);
    SDL_Renderer* device = window ? openDevice(window) : nullptr;
    if (!device) {
        logProblem("No window with OpenGL: {}", SDL_GetError());
        SDL_DestroyWindow(window);
        return false;
    }
    SDL_StopTextInput();
    theDisplay = new Display(window, device);
    return true;
}

Display* Display::current()
{
    return theDisplay;
}

Size Display::fitInto(Size wanted, Size room)
{
    const float scale = std::min({1.f, room.width / wanted.width, room.height / wanted.height});
    return {std::round(wanted.width * scale), std::round(wanted.height * scale)};
}

int Display::largestTexture() const
{
    SDL_RendererInfo info{};
    SDL_GetRendererInfo(m_Device, &info);
    return std::min(info.max_texture_width, info.max_texture_height);
}

Size Display::windowSize() const
{
    int width = 0, height = 0;
    SDL_GetWindowSize(m_Window, &width, &height);
    return {width, height};
}

Size Display::pixelSize() const
{
    int width = 0, height = 0;
    SDL_GL_GetDrawableSize(m_Window, &width, &height);
    return {width, height};
}

void Display::present()
{
    SDL_RenderPresent(m_Device);
}

} // namespace engine
