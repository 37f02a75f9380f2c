#pragma once

#include "Image.h"
#include "Layer.h"
#include "TouchDispatcher.h"

#include <chrono>
#include <functional>
#include <string>
#include <string_view>

namespace engine {

class Texture;

/// What a program hears of its own life.
class Application {
public:
    virtual ~Application() = default;

    /// Opens the view and runs the first scene. False ends the program.
    virtual bool applicationDidFinishLaunching() = 0;
    /// No frame runs between these two.
    virtual void applicationDidEnterBackground() {}
    virtual void applicationWillEnterForeground() {}
};

/// The length of every step: 40 frames a second.
constexpr float kFrameSeconds = 0.025f;
/// Counted in steps.
using PlayedTime = std::chrono::duration<int64_t, std::ratio<1, 40>>;

/// Runs the frames: owns the view and the scene, and hands input to them.
class Director {
public:
    static Director& instance();

    // View

    /// Opens the window, or gives the open one another size. False, with a log line, when nothing can be drawn.
    bool openView(const std::string& title, Size frameSize);
    /// The size that was asked for, in pixels.
    Size frameSize() const { return m_FrameSize; }
    /// The scene's size in points, which fills the view. Until it is set, the frame size.
    Size windowSize() const { return m_DesignSize; }
    void setDesignSize(Size size) { m_DesignSize = size; }
    /// How fine the view really is; text is rendered to match.
    float pixelsPerPoint() const;

    // Scene and time

    Scene* runningScene() const { return m_Scene; }
    /// Starts the first scene or replaces the running one, which lives to the end of the frame.
    void runScene(Scene* scene);

    /// Reaches actions, updates and timers from the next frame on.
    float timeScale() const { return m_TimeScale; }
    void setTimeScale(float scale) { m_TimeScale = scale; }
    /// What the player has been shown so far, at any time scale. It knows no hitch, in which there is nothing new to
    /// see.
    PlayedTime playedTime() const { return m_PlayedTime; }

    /// Runs `work` after this frame's updates, when no node's callback is under way and what was removed has ended.
    void defer(std::function<void()> work) { m_Deferred.push_back(std::move(work)); }

    /// Ends the main loop after this frame.
    void end() { m_Ended = true; }
    bool hasEnded() const { return m_Ended; }

    // Frames. MainLoop.h runs them in real time, tests and rehearsals one by one.

    /// One frame without its drawing: events of other threads, HTTP answers, actions, timers, deferred work.
    void step();
    /// Draws the scene into the window; answers the number of draw calls.
    int draw();
    /// Draws the scene into an image of the frame's size.
    Image takePicture();

    /// Called in every step before HTTP answers are read: for a peer that lives in the same program.
    void setPeer(std::function<void()> poll) { m_PollPeer = std::move(poll); }

    /// Forgets scene, time scale and pending work, as if the program had just started. View and pictures stay.
    void reset();

    // Input, from the window or from a rehearsal

    TouchDispatcher& touches() { return m_Touches; }
    void releaseKey(Key key);
    void typeText(std::string_view text);

private:
    Director() = default;

    void drawScene(Texture* target);
    void runDeferredWork();

    Size m_FrameSize{640, 960};
    Size m_DesignSize{640, 960};
    RefPtr<Scene> m_Scene;
    TouchDispatcher m_Touches;
    std::vector<std::function<void()>> m_Deferred;
    std::function<void()> m_PollPeer;
    float m_TimeScale = 1;
    PlayedTime m_PlayedTime{};
    bool m_Ended = false;
};

inline Director& director()
{
    return Director::instance();
}

} // namespace engine
