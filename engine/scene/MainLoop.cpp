/*
 * Plays an application in real time, turning SDL events into calls on the director. When steps are
 * due, the loop empties the event queue, takes the steps and draws once; otherwise it sleeps until
 * the next input or the next due time. While the window is minimized it blocks on events and takes
 * no steps. The pacer alone decides how many steps the elapsed time is worth, and is restarted
 * wherever time should not be made up for.
 */
#include "MainLoop.h"

#include "Display.h"
#include "MainThread.h"

#include <SDL.h>

namespace engine {

namespace {

class MainLoop {
public:
    explicit MainLoop(Application& application) : m_Application(application) {}

    void run()
    {
        m_Pacer.restart();
        while (!director().hasEnded()) {
            if (m_InBackground)
                waitInBackground();
            else if (const int steps = m_Pacer.takeSteps())
                playFrame(steps);
            else
                takeInputUntil(m_Pacer.nextDue());
        }
    }

private:
    void playFrame(int steps)
    {
        MainThread::drain();
        for (SDL_Event event; SDL_PollEvent(&event);)
            handle(event);
        // A step may end the program, and the remaining ones are then not played.
        for (int step = 0; step < steps && !director().hasEnded(); ++step)
            director().step();
        director().draw();
    }

    /// Input is handled when it comes and not with the next frame, or nobody could tell how fast the finger moves.
    void takeInputUntil(Clock::Moment due)
    {
        // Rounded up, so that the wait doesn't run out just before the frame is due and make the
        // loop spin: 3.2 ms left waits 4. A due time already past still waits 1 ms at most.
        const auto left = std::chrono::ceil<std::chrono::milliseconds>(due - Clock::now()).count();
        if (SDL_Event event; SDL_WaitEventTimeout(&event, std::max(1, static_cast<int>(left))))
            handle(event);
    }

    void waitInBackground()
    {
        if (SDL_Event event; SDL_WaitEvent(&event))
            handle(event);
        // Restarted after each event, so that the time spent waiting isn't owed as steps on
        // return.
        m_Pacer.restart();
    }

    void handle(const SDL_Event& event)
    {
        switch (event.type) {
        case SDL_QUIT: return director().end();
        case SDL_WINDOWEVENT: return handleWindow(event.window);
        case SDL_MOUSEBUTTONDOWN:
        case SDL_MOUSEBUTTONUP: return handleButton(event.button);
        case SDL_MOUSEMOTION: return handleMotion(event.motion);
        case SDL_TEXTINPUT: return director().typeText(event.text.text);
        case SDL_KEYDOWN: return handleKeyDown(event.key.keysym.sym);
        case SDL_KEYUP:
            if (event.key.keysym.sym == SDLK_ESCAPE || event.key.keysym.sym == SDLK_AC_BACK)
                director().releaseKey(Key::Back);
            return;
        }
    }

    void handleWindow(const SDL_WindowEvent& event)
    {
        // Whoever has the focus now may get the end of the touch.
        if (event.event == SDL_WINDOWEVENT_FOCUS_LOST)
            director().touches().cancel();
        if (event.event == SDL_WINDOWEVENT_FOCUS_GAINED)
            m_MissedRelease = m_IsPressed && !isButtonDown();
        // The exchange lets each hook run only on a real change: a second minimize in a row, or a
        // restore without a minimize, does nothing.
        if (event.event == SDL_WINDOWEVENT_MINIMIZED && !std::exchange(m_InBackground, true)) {
            director().touches().cancel();
            m_LeftAt = Clock::now();
            m_Application.applicationDidEnterBackground();
        } else if (event.event == SDL_WINDOWEVENT_RESTORED && std::exchange(m_InBackground, false)) {
            // The absence is taken out of the clock before the application hears of its return.
            Clock::leaveOut(Clock::now() - m_LeftAt);
            m_Application.applicationWillEnterForeground();
        }
    }

    void handleButton(const SDL_MouseButtonEvent& event)
    {
        if (event.button != SDL_BUTTON_LEFT)
            return;
        m_IsPressed = event.state == SDL_PRESSED;
        // After a missed release the end may be all that is reported of a press. The touch is then
        // begun here and ended just below, which makes it a tap at that place.
        if (m_IsPressed || m_MissedRelease)
            press(event.x, event.y);
        if (!m_IsPressed)
            director().touches().end(toScene(event.x, event.y));
    }

    void handleMotion(const SDL_MouseMotionEvent& event)
    {
        // The unreported press shows itself by the button being down while the mouse moves, so the
        // touch begins at the first motion.
        if (m_MissedRelease && isButtonDown())
            press(event.x, event.y);
        if (event.state & SDL_BUTTON_LMASK)
            director().touches().move(toScene(event.x, event.y));
    }

    void press(int x, int y)
    {
        m_MissedRelease = false;
        director().touches().begin(toScene(x, y));
    }

    /// Asks the desktop, not SDL's memory.
    static bool isButtonDown() { return SDL_GetGlobalMouseState(nullptr, nullptr) & SDL_BUTTON_LMASK; }

    /// The keys of typing act on the way down, so that they repeat when held.
    static void handleKeyDown(SDL_Keycode key)
    {
        if (key == SDLK_BACKSPACE)
            director().releaseKey(Key::Backspace);
        else if (key == SDLK_RETURN || key == SDLK_KP_ENTER)
            director().typeText("\n");
    }

    static Vec2 toScene(int x, int y)
    {
        // SDL counts y downwards from the top, the scene upwards from the bottom. With a scene of
        // 640 x 960 in a window of 320 x 480, the point (80, 120) becomes (160, 720).
        const Size scene = director().windowSize();
        const Rect view = fitInMiddle(scene, Display::current()->windowSize());
        return {(x - view.left()) / view.size.width * scene.width,
                (1 - (y - view.bottom()) / view.size.height) * scene.height};
    }

    Application& m_Application;
    FramePacer m_Pacer;
    bool m_InBackground = false;
    Clock::Moment m_LeftAt;
    bool m_IsPressed = false; ///< as far as SDL knows
    /// Another window has had the release. SDL then takes the next press for a repetition and reports only its end.
    bool m_MissedRelease = false;
};

} // namespace

int FramePacer::takeSteps()
{
    // With steps of 25 ms, a due time 60 ms ago gives three steps and leaves the next due in 15
    // ms. One 200 ms ago gives four, is still 100 ms behind, and is therefore moved to one frame
    // from now.
    const auto frame = Clock::lasting(kFrameSeconds);
    const Clock::Moment now = Clock::now();
    int steps = 0;
    for (; steps < kMostSteps && m_Due <= now; ++steps)
        m_Due += frame;
    if (m_Due <= now)
        m_Due = now + frame;
    return steps;
}

bool runMainLoop(Application& application)
{
    if (!application.applicationDidFinishLaunching() || !Display::current())
        return false;
    MainLoop(application).run();
    return true;
}

} // namespace engine
