/*
 * Drives a program frame by frame: step advances clocks, network, scheduler and deferred work, and
 * draw or takePicture then shows the scene. Objects removed during a frame are kept until
 * releaseFrameObjects, so a callback may replace the very scene it runs in. Keys and text go to
 * the holder of the keyboard or to the listening nodes of the scene, and reset takes it all down
 * again in an order that leaves no work behind.
 */
#include "Director.h"

#include "Clock.h"
#include "Display.h"
#include "Http.h"
#include "MainThread.h"
#include "Texture.h"

#include <SDL.h>

#include <algorithm>

namespace engine {

namespace {

void collectKeyListeners(Node& node, std::vector<RefPtr<Node>>& listeners)
{
    if (node.areKeysEnabled())
        listeners.emplace_back(&node);
    for (Node* child : node.children())
        collectKeyListeners(*child, listeners);
}

/// A size from the settings may be anything.
float soundLength(float pixels)
{
    // 639.6 becomes 640, 10 becomes 64, and anything beyond the longest side of an image is cut to
    // it.
    return std::clamp(std::round(pixels), 64.f, static_cast<float>(Image::kLongestSide));
}

} // namespace

Director& Director::instance()
{
    static auto* director = new Director; // outlives every node
    return *director;
}

bool Director::openView(const std::string& title, Size frameSize)
{
    // Overwrites the design size too, so setDesignSize has to come after this call.
    m_DesignSize = m_FrameSize = {soundLength(frameSize.width), soundLength(frameSize.height)};
    return Display::open(title, m_FrameSize);
}

float Director::pixelsPerPoint() const
{
    const Size view = Display::current() ? Display::current()->pixelSize() : m_FrameSize;
    // The scene keeps its proportions in the view, so the height alone tells the scale: a scene of
    // 640 x 960 in a view of 1280 x 1920 pixels gives 2.
    return fitInMiddle(m_DesignSize, view).size.height / m_DesignSize.height;
}

void Director::runScene(Scene* scene)
{
    // The new scene is in place before the old one's exit hooks run, so runningScene already
    // answers the new one there. Null just ends the old scene.
    if (const RefPtr<Scene> old = std::exchange(m_Scene, scene)) {
        keepUntilFrameEnd(old);
        old->setRunning(false);
        old->cleanUp();
    }
    if (m_Scene)
        m_Scene->setRunning(true);
}

void Director::step()
{
    // Read once, which is why a scale set during the step counts from the next one. The clock and
    // the played time below go on unscaled.
    const float seconds = kFrameSeconds * m_TimeScale;
    Clock::advance(0.025);
    ++m_PlayedTime;
    m_Touches.noteStay();
    MainThread::drain();
    if (m_PollPeer)
        m_PollPeer();
    Http::poll();
    Scheduler::instance().advance(seconds);
    // Has to come before the deferred work, which counts on removed objects being gone.
    releaseFrameObjects();
    runDeferredWork();
}

void Director::runDeferredWork()
{
    // The list is taken out first: work that defers more fills a new list, which waits for the
    // next step, and the loop's own list doesn't change under it.
    for (const auto& work : std::exchange(m_Deferred, {})) {
        work();
        releaseFrameObjects();
    }
}

void Director::drawScene(Texture* target)
{
    // Needs an open display; both callers check for one first.
    Renderer& renderer = Display::current()->renderer();
    renderer.begin(target, m_DesignSize, withOpacity(kBlack, 255));
    if (m_Scene)
        m_Scene->visit(renderer, {}, {});
    renderer.end();
}

int Director::draw()
{
    Display* display = Display::current();
    if (!display)
        return 0;
    drawScene(nullptr);
    display->present();
    return display->renderer().drawCalls();
}

Image Director::takePicture()
{
    if (!Display::current())
        return {};

    Image image{static_cast<int>(m_FrameSize.width), static_cast<int>(m_FrameSize.height)};
    image.pixels.resize(static_cast<size_t>(image.width) * image.height);
    Texture target(image.width, image.height);
    drawScene(&target);
    SDL_RenderReadPixels(Display::current()->device(), nullptr, SDL_PIXELFORMAT_RGBA32, image.pixels.data(),
                         image.width * static_cast<int>(sizeof(Rgba)));
    return image;
}

void Director::reset()
{
    m_Touches.cancel();
    m_Touches.setGuard(nullptr);
    runScene(nullptr);
    releaseFrameObjects();
    // No time passes in this call.
    Scheduler::instance().advance(0); // lets go of the stopped tasks and of what they hold
    Http::cancelAll();
    MainThread::clear();
    // Cleared after the scene has gone, since its exit hooks may still defer work.
    m_Deferred.clear();
    m_DesignSize = m_FrameSize;
    m_TimeScale = 1;
    m_Ended = false;
}

void Director::releaseKey(Key key)
{
    if (key == Key::Backspace && TextReceiver::current())
        return TextReceiver::current()->deleteBackward();

    // Collected before anyone is called, because a handler may change the tree. The references
    // keep the nodes alive, and the check for running passes over those that an earlier handler
    // removed.
    std::vector<RefPtr<Node>> listeners;
    if (m_Scene)
        collectKeyListeners(*m_Scene, listeners);
    for (Node* listener : listeners)
        if (listener->isRunning())
            listener->onKeyReleased(key);
}

void Director::typeText(std::string_view text)
{
    if (TextReceiver* receiver = TextReceiver::current())
        receiver->insertText(text);
}

} // namespace engine
