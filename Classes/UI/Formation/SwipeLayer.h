#pragma once

#include "Clock.h"
#include "Layer.h"

#include <functional>

/// Something that a finger moves sideways, and that comes to rest by itself afterwards.
class SwipeLayer : public engine::Layer {
public:
    bool onTouchBegan(const engine::Touch& touch) override;
    void onTouchMoved(const engine::Touch& touch) override;
    void onTouchEnded(const engine::Touch& touch) override;
    void onTouchCancelled(const engine::Touch& touch) override { onTouchEnded(touch); }

protected:
    /// For a point of the scene.
    virtual bool takesFingerAt(engine::Vec2 point) const = 0;
    virtual void follow(float way) = 0;
    /// `flick` is 1 after a quick swipe to the right, -1 after one to the left, and 0 after a slow one or a mere tap.
    virtual void letGo(int flick) = 0;

    /// Brings it to rest: `move` is given the values between the two. No finger is taken meanwhile.
    void glide(float from, float to, float seconds, const std::function<void(float)>& move,
               const std::function<void()>& atRest);
    void stopGliding();

private:
    engine::Clock::Moment m_TouchedAt;
    bool m_Gliding = false;
};
