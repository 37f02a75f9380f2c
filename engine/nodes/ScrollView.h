#pragma once

#include "Clock.h"
#include "Layer.h"

#include <functional>

namespace engine {

enum class ScrollDirection { Horizontal, Vertical, Both };

/// A window on a larger container, which a finger drags and flings. What is to scroll goes into `container()`, whose
/// position is the content offset. The node's own content size is the size of the view. It doesn't swallow touches.
class ScrollView : public Layer {
public:
    /// Without a container it makes an empty one.
    static ScrollView* create(Size viewSize, Node* container = nullptr);
    bool initWithViewSize(Size viewSize, Node* container = nullptr);

    Node* container() const { return m_Container; }
    Size containerSize() const { return m_Container->contentSize(); }
    void setContainerSize(Size size) { m_Container->setContentSize(size); }
    Size viewSize() const { return contentSize(); }
    /// The content keeps its offset from the lower left corner.
    void setViewSize(Size size) { setContentSize(size); }
    /// Whether a point of the scene lies in the view.
    bool viewContains(Vec2 world) const { return clipArea().contains(toNodeSpace(world)); }

    ScrollDirection direction() const { return m_Direction; }
    void setDirection(ScrollDirection direction) { m_Direction = direction; }

    // Where the content stands

    Vec2 contentOffset() const { return m_Container->position(); }
    /// A view that isn't bounceable keeps the offset within its bounds.
    void setContentOffset(Vec2 offset, bool animated = false);
    void setContentOffsetInDuration(Vec2 offset, float seconds);
    /// Shows the top and the right end. For content smaller than the view it lies above the maximum.
    Vec2 minContainerOffset() const;
    Vec2 maxContainerOffset() const { return {}; }

    /// How far the view has scrolled along its direction: 0 shows the top or the left end, 1 the other.
    float fraction() const;
    /// Goes there at once and stays, without the scroll callback.
    void scrollToFraction(float fraction);

    /// Called whenever the offset has changed, except by `scrollToFraction`.
    void setScrollCallback(std::function<void()> callback) { m_OnScroll = std::move(callback); }

    // Beyond the ends

    bool isBounceable() const { return m_Bounceable; }
    void setBounceable(bool bounceable) { m_Bounceable = bounceable; }
    /// The share of the finger's way that the content follows beyond its ends.
    void setBounceBackFactor(float factor) { m_BounceBackFactor = factor; }
    /// How far a fling may overshoot, as a share of the view.
    void setInsetRatio(float ratio) { m_InsetRatio = ratio; }
    Vec2 minInset() const { return minContainerOffset() - overshoot(); }
    Vec2 maxInset() const { return maxContainerOffset() + overshoot(); }

    /// Asked at each touch: while it answers true, no finger takes hold of the content.
    void setLock(std::function<bool()> isLocked) { m_IsLocked = std::move(isLocked); }
    bool isDragging() const { return m_Dragging; }
    /// A finger catches content that moves, and presses nothing on it.
    bool shieldsChildren() const override { return isMoving() && !isLocked(); }
    bool onTouchBegan(const Touch& touch) override;
    void onTouchMoved(const Touch& touch) override;
    void onTouchEnded(const Touch& touch) override;
    void onTouchCancelled(const Touch& touch) override;

protected:
    /// Called every frame after the finger has left a drag, until it calls `stopDeaccelerating`. Moves on by the
    /// scroll distance, lets that die down, and ends with `relocateContainer`.
    virtual void deaccelerateScrolling(float seconds);
    void stopDeaccelerating() { unschedule(&ScrollView::deaccelerateScrolling); }
    /// Brings the content back within its bounds.
    virtual void relocateContainer(bool animated);
    Vec2 withinBounds(Vec2 offset, Vec2 margin = {}) const;

    /// The way of the content in a frame: the finger's last, then what is left of it.
    Vec2 m_ScrollDistance;
    /// Raised when the slowing down starts; whoever reads it lowers it.
    bool m_JustReleased = false;

private:
    /// What one report of the finger said.
    struct Stroke {
        Clock::Moment time;
        Vec2 way;
    };

    struct Bounds {
        Vec2 low, high;
    };

    Vec2 overshoot() const { return Vec2(viewSize().width, viewSize().height) * m_InsetRatio; }
    Vec2 alongDirection(Vec2 way) const;
    Bounds bounds() const;
    bool isLocked() const { return m_IsLocked && m_IsLocked(); }
    bool isMoving() const;
    void comeToRest();
    void moveContainer(Vec2 offset);
    bool hasDragged() const { return m_Strokes.back().way != Vec2{}; }
    void noteStroke(Vec2 way);
    void glide(float seconds);

    Node* m_Container = nullptr;
    ScrollDirection m_Direction = ScrollDirection::Both;
    std::function<void()> m_OnScroll;
    std::function<bool()> m_IsLocked;

    bool m_Bounceable = true;
    float m_BounceBackFactor = 0.35f;
    float m_InsetRatio = 0.2f;

    bool m_Dragging = false;
    bool m_Caught = false; ///< the touch has stopped content that was moving
    /// The latest. The first of a touch has no way: it says when the finger came down.
    std::vector<Stroke> m_Strokes;

    struct {
        Vec2 from, to;
        float seconds = 0, passed = 0;
    } m_Glide;
};

} // namespace engine
