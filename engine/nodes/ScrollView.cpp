/*
 * Moves a container behind a clipping view by finger, by fling and by timed glide. During a drag
 * onTouchMoved() shifts the container while noteStroke() keeps m_ScrollDistance, the way per
 * frame. onTouchEnded() hands that speed to deaccelerateScrolling(), which runs each frame until
 * the content is slow or stopped by an end, and relocateContainer() then brings back what lies
 * beyond the bounds. An offset is the container's position, so scrolling right through wide
 * content makes x more negative.
 */
#include "ScrollView.h"

#include "Director.h"

#include <algorithm>

namespace engine {

namespace {

/// A finger that has moved less is pressing, not dragging.
constexpr float kDragDistance = 5;
/// What a finger did longer ago says nothing about its speed; one that has rested for so long flings nothing.
constexpr std::chrono::milliseconds kMemory{100};
constexpr float kSlowingFactor = 0.95f;
constexpr float kSlowingFactorBeyondEnds = 0.5f;
constexpr float kSpringBackSeconds = 0.2f;

/// Where the content goes when the finger moves by `way`: what lies beyond `low` or `high` counts only by `factor`.
float dragged(float offset, float way, float low, float high, float factor)
{
    const auto beyond = [&](float place) { return place - std::clamp(place, low, high); };
    // Undoes the damping to find where the finger would have the content, adds the way, then damps
    // again. With `high` 0 and a factor of 0.5, an offset of 10 stands for a finger at 20; 10 more
    // makes 30, which is shown as 15. A factor of 0 stops at the end and is kept out of the
    // division.
    const float finger = offset - beyond(offset) + (factor > 0 ? beyond(offset) / factor : 0) + way;
    return finger - beyond(finger) * (1 - factor);
}

} // namespace

ScrollView* ScrollView::create(Size viewSize, Node* container)
{
    auto* view = make<ScrollView>();
    view->initWithViewSize(viewSize, container);
    return view;
}

bool ScrollView::initWithViewSize(Size viewSize, Node* container)
{
    m_Container = container ? container : Node::create();
    // With anchor and position at zero, the container's position can serve as the content offset.
    m_Container->setAnchorPoint({});
    m_Container->setPosition({});
    addChild(m_Container);

    setViewSize(viewSize);
    setClipsChildren(true);
    setSwallowsTouches(false);
    setTouchEnabled(true);
    return true;
}

Vec2 ScrollView::minContainerOffset() const
{
    // The offset at which the content's right and top edges meet the view's: a view of 300 over
    // content of 1000 gives -700. It is positive when the content is smaller.
    return {viewSize().width - containerSize().width * m_Container->scaleX(),
            viewSize().height - containerSize().height * m_Container->scaleY()};
}

Vec2 ScrollView::alongDirection(Vec2 way) const
{
    return {m_Direction == ScrollDirection::Vertical ? 0 : way.x,
            m_Direction == ScrollDirection::Horizontal ? 0 : way.y};
}

/// Content that is smaller than the view rests at its left and at its top.
ScrollView::Bounds ScrollView::bounds() const
{
    const Vec2 least = minContainerOffset();
    // Content of 200 by 200 in a view of 300 by 300 has a least offset of 100 each way. Both x
    // bounds become 0, its left, and both y bounds 100, its top.
    return {{std::min(least.x, 0.f), least.y}, {0, std::max(least.y, 0.f)}};
}

Vec2 ScrollView::withinBounds(Vec2 offset, Vec2 margin) const
{
    const auto [low, high] = bounds();
    // `margin` widens the bounds on both sides. The axis that can't be scrolled keeps its offset,
    // even outside them.
    const Vec2 inside{std::clamp(offset.x, low.x - margin.x, high.x + margin.x),
                      std::clamp(offset.y, low.y - margin.y, high.y + margin.y)};
    return {m_Direction == ScrollDirection::Vertical ? offset.x : inside.x,
            m_Direction == ScrollDirection::Horizontal ? offset.y : inside.y};
}

void ScrollView::setContentOffset(Vec2 offset, bool animated)
{
    if (animated)
        return setContentOffsetInDuration(offset, kSpringBackSeconds);
    // Only the glide is stopped here, since deaccelerateScrolling() itself calls this in every
    // frame.
    unschedule(&ScrollView::glide);
    moveContainer(m_Bounceable ? offset : withinBounds(offset));
}

void ScrollView::setContentOffsetInDuration(Vec2 offset, float seconds)
{
    stopDeaccelerating();
    if (seconds <= 0)
        return setContentOffset(offset);
    m_Glide = {contentOffset(), offset, seconds, 0};
    schedule(&ScrollView::glide, 0);
}

void ScrollView::glide(float seconds)
{
    m_Glide.passed += seconds;
    // `left` falls from 1 to 0 and is squared for a soft landing: after half the time three
    // quarters of the way are done.
    const float left = m_Glide.passed + kTimeTolerance < m_Glide.seconds ? 1 - m_Glide.passed / m_Glide.seconds : 0;
    // Unscheduling comes before the move, because m_OnScroll may start a new glide that must not
    // be stopped again.
    if (left == 0)
        unschedule(&ScrollView::glide);
    moveContainer(mix(m_Glide.from, m_Glide.to, 1 - left * left));
}

void ScrollView::moveContainer(Vec2 offset)
{
    m_Container->setPosition(offset);
    if (m_OnScroll)
        m_OnScroll();
}

float ScrollView::fraction() const
{
    // Horizontally 0 is the left end, vertically 0 is the top, where the offset is least. Content
    // that fits the view gives 0.
    const Vec2 least = minContainerOffset();
    if (m_Direction == ScrollDirection::Horizontal)
        return least.x < 0 ? contentOffset().x / least.x : 0;
    return least.y < 0 ? 1 - contentOffset().y / least.y : 0;
}

void ScrollView::scrollToFraction(float fraction)
{
    // The position is set directly, so m_OnScroll isn't called.
    comeToRest();
    const auto [low, high] = bounds();
    if (m_Direction == ScrollDirection::Horizontal)
        m_Container->setPositionX(mix(high.x, low.x, fraction));
    else
        m_Container->setPositionY(mix(low.y, high.y, fraction));
}

bool ScrollView::isMoving() const
{
    return isScheduled(&ScrollView::deaccelerateScrolling) || isScheduled(&ScrollView::glide);
}

void ScrollView::comeToRest()
{
    stopDeaccelerating();
    unschedule(&ScrollView::glide);
}

bool ScrollView::onTouchBegan(const Touch& touch)
{
    if (!viewContains(touch.location) || isLocked())
        return false;

    // Must be read before comeToRest() ends the movement. Content caught beyond an end is sent
    // back by onTouchEnded() if no drag follows.
    m_Caught = isMoving();
    comeToRest();
    m_Dragging = true;
    m_ScrollDistance = {};
    // The empty stroke marks when the touch began, and gives onTouchEnded() a last stroke to look
    // at.
    m_Strokes = {{Clock::now(), {}}};
    return true;
}

void ScrollView::onTouchMoved(const Touch& touch)
{
    const bool starts = !hasDragged();
    // Until a drag has begun the way is measured from the start of the touch, so small moves add
    // up to kDragDistance and none of them is lost.
    const Vec2 from = starts ? touch.startLocation : touch.previousLocation;
    const Vec2 way = alongDirection(toNodeSpace(touch.location) - toNodeSpace(from));
    if (way == Vec2{} || (starts && way.length() < kDragDistance))
        return;

    noteStroke(way);
    const auto [low, high] = bounds();
    const float factor = m_Bounceable ? m_BounceBackFactor : 0;
    const Vec2 offset = contentOffset();
    setContentOffset({way.x == 0 ? offset.x : dragged(offset.x, way.x, low.x, high.x, factor),
                      way.y == 0 ? offset.y : dragged(offset.y, way.y, low.y, high.y, factor)});
}

/// A mouse reports many small ways and a screen few large ones, some of them late; all must fling alike.
void ScrollView::noteStroke(Vec2 way)
{
    const Clock::Moment now = Clock::now();
    std::erase_if(m_Strokes, [&](const Stroke& stroke) { return now - stroke.time > kMemory; });
    m_Strokes.push_back({now, way});

    // The way of the first report was covered before it came.
    const Clock::Moment start = m_Strokes.front().time;
    Vec2 covered;
    // Strokes at the start moment are left out, unless all came at that moment. Three strokes of 6
    // points at 0, 20 and 40 milliseconds count as 12 points in 40; with frames of 1/60 second
    // that is 2.4 frames and 5 points per frame. Spans shorter than a frame count as one, so they
    // don't exaggerate the speed.
    for (const Stroke& stroke : m_Strokes)
        if (stroke.time > start || now == start)
            covered += stroke.way;
    const std::chrono::duration<float> seconds = now - start;
    m_ScrollDistance = covered / std::max(1.f, seconds.count() / kFrameSeconds);
}

void ScrollView::onTouchEnded(const Touch&)
{
    m_Dragging = false;
    if (!hasDragged()) {
        if (m_Caught)
            relocateContainer(true);
        return;
    }

    // Lists still want to know the direction, for their snapping.
    if (Clock::now() - m_Strokes.back().time > kMemory)
        m_ScrollDistance = m_ScrollDistance * 0.0001f;
    // Holds until the first deaccelerateScrolling(). For a finger that had rested, that frame is
    // also the last if its distance, cut to a ten-thousandth, is at most 1.
    m_JustReleased = true;
    schedule(&ScrollView::deaccelerateScrolling, 0);
}

void ScrollView::onTouchCancelled(const Touch&)
{
    m_Dragging = false;
    // A view that isn't running jumps back at once.
    relocateContainer(isRunning());
}

void ScrollView::deaccelerateScrolling(float)
{
    m_JustReleased = false;
    const Vec2 goal = contentOffset() + m_ScrollDistance;
    const Vec2 margin = m_Bounceable ? overshoot() : Vec2{};
    // Content that was dragged further than a fling may go springs back from where it is.
    const bool overDragged = withinBounds(contentOffset(), margin) != contentOffset();
    const Vec2 reached = overDragged ? contentOffset() : withinBounds(goal, margin);
    // 20 points a frame become 19, then 18.05, and at most 1 after 59 frames, about 380 points
    // further on. Beyond the ends, even within the margin, the speed halves each frame.
    m_ScrollDistance = m_ScrollDistance * (withinBounds(goal) == goal ? kSlowingFactor : kSlowingFactorBeyondEnds);
    setContentOffset(reached);

    // `reached` differs from `goal` when the margin cut the way short or the content was dragged
    // too far; going on would only press against the end.
    if (reached != goal || (std::abs(m_ScrollDistance.x) <= 1 && std::abs(m_ScrollDistance.y) <= 1)) {
        stopDeaccelerating();
        relocateContainer(true);
    }
}

void ScrollView::relocateContainer(bool animated)
{
    if (const Vec2 inside = withinBounds(contentOffset()); inside != contentOffset())
        setContentOffset(inside, animated);
}

} // namespace engine
