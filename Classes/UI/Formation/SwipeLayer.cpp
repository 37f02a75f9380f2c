/*
 * Turns touches into sideways movement for a derived class: takesFingerAt decides on the start,
 * follow gets each sideways step and letGo the outcome. While glide runs, new touches are refused.
 */
#include "SwipeLayer.h"

#include "Engine.h"

using namespace engine;

namespace {

constexpr std::chrono::milliseconds kLongestFlick{200};

} // namespace

bool SwipeLayer::onTouchBegan(const Touch& touch)
{
    m_TouchedAt = Clock::now();
    return !m_Gliding && takesFingerAt(touch.location);
}

void SwipeLayer::onTouchMoved(const Touch& touch)
{
    if (touch.delta().x != 0)
        follow(touch.delta().x);
}

void SwipeLayer::onTouchEnded(const Touch& touch)
{
    const float way = touch.location.x - touch.startLocation.x;
    const bool slow = Clock::now() - m_TouchedAt > kLongestFlick;
    // 80 points leftwards within 150 ms give -1; the same way in 300 ms gives 0.
    letGo(slow || way == 0 ? 0 : way > 0 ? 1 : -1);
}

void SwipeLayer::glide(float from, float to, float seconds, const std::function<void(float)>& move,
                       const std::function<void()>& atRest)
{
    stopAllActions();
    m_Gliding = true;
    const Pose pose = [=](float share) { move(std::lerp(from, to, share)); };
    // The flag falls before atRest is called, so atRest finds the layer ready for a finger.
    run(sequence(tween(seconds, [pose](Node&) { return pose; }), call([this] { m_Gliding = false; }), call(atRest)));
}

void SwipeLayer::stopGliding()
{
    stopAllActions();
    m_Gliding = false;
}
