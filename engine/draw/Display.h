#pragma once

#include "Geometry.h"
#include "Renderer.h"

#include <string>

struct SDL_Window;

namespace engine {

/// The window with its graphics device. There is one, and once open it stays until the program ends, so that no
/// picture ever outlives its texture.
class Display {
public:
    /// From now on nothing is shown; pictures can still be drawn and saved. Call it before `open`, or set
    /// SDL_VIDEODRIVER=offscreen.
    static void goOffscreen();

    /// Opens the window or resizes it. It is smaller than `size`, in the same proportions, where the screen is.
    static bool open(const std::string& title, Size size);
    /// Null until it is open.
    static Display* current();
    static Size fitInto(Size wanted, Size room);

    SDL_Renderer* device() const { return m_Device; }
    Renderer& renderer() { return m_Renderer; }
    int largestTexture() const;
    /// In the units in which the pointer is reported.
    Size windowSize() const;
    Size pixelSize() const;
    void present();

private:
    Display(SDL_Window* window, SDL_Renderer* device) : m_Window(window), m_Device(device), m_Renderer(device) {}

    SDL_Window* m_Window;
    SDL_Renderer* m_Device;
    Renderer m_Renderer;
};

} // namespace engine
