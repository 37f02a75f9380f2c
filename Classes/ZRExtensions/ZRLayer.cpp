/*
 * Turns the touch of a finger into widget events and sends them to the delegate's handlers.
 * onTouchBegan() records the touch in m_Touch before it asks the hit test, because the hit test
 * and the handlers read it from there. Moves then compare the new hit result with m_Inside, and
 * the end or a cancel sends the closing events and clears the record. If the long-press timer
 * fires first, later moves are ignored and the end sends only kLayerEventLongPressEnded.
 */
#include "ZRLayer.h"

using namespace engine;

namespace {

constexpr float kLongPressSeconds = 0.6f;
/// A finger that has moved further than this is not holding still.
constexpr float kLongPressSlack = 5;

} // namespace

void CZRLayer::setDelegate(Object* delegate)
{
    m_Delegate = delegate;
    if (delegate)
        return;
    m_DownFilter = {};
    m_Handlers.clear();
}

void CZRLayer::setStateEnabled(bool enabled)
{
    if (std::exchange(m_StateEnabled, enabled) != enabled)
        setTouchEnabled(enabled);
}

void CZRLayer::setSwallowsTouches(bool swallows)
{
    Layer::setSwallowsTouches(swallows);
    setTouchEnabled(true);
}

void CZRLayer::clearTouchRecord()
{
    m_Touch = nullptr;
    m_Inside = false;
}

bool CZRLayer::onTouchBegan(const Touch& touch)
{
    if (!isReallyVisible())
        return false;

    m_Touch = &touch;
    if (!isResponseDownEvent()) {
        send(kLayerEventRefused);
        clearTouchRecord();
        return false;
    }

    m_Inside = true;
    m_LongPressed = false;
    // The filter is copied because it may register another one while it runs. Its false ends the
    // touch silently: neither Refused nor Down is sent.
    if (const WidgetFilter filter = m_DownFilter; filter.canCall(m_Delegate) && !filter.call(m_Delegate, this)) {
        clearTouchRecord();
        return false;
    }

    send(kLayerEventDown);
    // Looked up after Down, so a handler that Down registers already counts. Without one no timer
    // runs, and a long hold ends like any other touch.
    if (m_Handlers.contains(kLayerEventLongPress))
        scheduleOnce(&CZRLayer::_scheIsLongPress, kLongPressSeconds);
    setLayerHighed(true);
    return true;
}

void CZRLayer::onTouchMoved(const Touch& touch)
{
    if (m_LongPressed)
        return;
    if (touch.way() > kLongPressSlack)
        unschedule(&CZRLayer::_scheIsLongPress);

    m_Touch = &touch;
    const bool inside = isResponseUpEvent();
    setLayerHighed(inside);
    if (std::exchange(m_Inside, inside) != inside)
        send(inside ? kLayerEventMoveIn : kLayerEventMoveOut);
    send(kLayerEventMoved);
}

void CZRLayer::onTouchEnded(const Touch& touch)
{
    // _scheIsLongPress() has cleared the record by now, so getTouch() is null in this handler.
    if (m_LongPressed)
        return send(kLayerEventLongPressEnded);

    unschedule(&CZRLayer::_scheIsLongPress);
    m_Touch = &touch;
    // Asked first, because a pressed button may be larger.
    const bool inside = isResponseUpEvent();
    setLayerHighed(false);
    if (inside)
        send(kLayerEventUpInside);
    if (touch.isTap())
        send(kLayerEventClick);
    send(kLayerEventEnded);
    clearTouchRecord();
}

void CZRLayer::onTouchCancelled(const Touch&)
{
    unschedule(&CZRLayer::_scheIsLongPress);
    setLayerHighed(false);
    send(kLayerEventCancelled);
    clearTouchRecord();
}

bool CZRLayer::isResponseDownEvent() const
{
    // boundingBox() is in the parent's space, so the point is converted to that space and not to
    // the widget's own.
    return m_Shield && m_Touch && parent() && boundingBox().contains(parent()->toNodeSpace(m_Touch->location));
}

bool CZRLayer::isInRangeOf(const Node& part, Vec2 point) const
{
    const Rect box = part.boundingBox();
    // A part from x 50 to 150 with a range of 1.5 becomes 150 wide and reaches from 25 to 175.
    const Size range{box.size.width * m_TouchRange.x, box.size.height * m_TouchRange.y};
    return Rect{box.middle() - range.middle(), range}.contains(toNodeSpace(point));
}

void CZRLayer::send(E_EVENT_ZRLAYER kind)
{
    const auto found = m_Handlers.find(kind);
    if (found == m_Handlers.end() || !found->second.canCall(m_Delegate))
        return;

    // A handler may replace itself, or let go of its own screen.
    const WidgetHandler handler = found->second;
    const RefPtr<Object> delegate = m_Delegate.get();
    handler.call(delegate, this);
}

void CZRLayer::_scheIsLongPress()
{
    m_LongPressed = true;
    setLayerHighed(false);
    send(kLayerEventLongPress);
    // Cleared only after the handler, which may still want to know where the finger is.
    clearTouchRecord();
}
