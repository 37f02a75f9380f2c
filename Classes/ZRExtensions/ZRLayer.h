#pragma once

#include "Layer.h"
#include "WidgetCallback.h"

#include <map>

/// What a widget makes of a touch. A quick tap is Down, UpInside, Click, Ended.
enum E_EVENT_ZRLAYER {
    kLayerEventRefused = 0, ///< a touch began beside the widget
    kLayerEventDown = 1,
    kLayerEventMoved = 2,
    kLayerEventMoveIn = 3,
    kLayerEventMoveOut = 4,
    kLayerEventEnded = 5,
    kLayerEventCancelled = 6,
    kLayerEventUpInside = 7, ///< the click of an ordinary button
    kLayerEventClick = 8,    ///< released near where it began: the click of a button in a list
    kLayerEventLongPress = 9,
    kLayerEventLongPressEnded = 11, ///< in place of UpInside, Click and Ended
};

/// The base of all that can be touched: turns a touch into widget events and hands them to the registered handlers.
/// It listens while it is in the scene and its state is enabled.
class CZRLayer : public engine::Layer {
public:
    /// As large as the window; it refuses every touch unless it is made a shield.
    static CZRLayer* create() { return engine::makeWithInit<CZRLayer>(); }

    /// The object whose member functions are called; it is not kept alive. Null also forgets all handlers.
    void setDelegate(engine::Object* delegate);
    void registerEvent(E_EVENT_ZRLAYER kind, WidgetHandler handler) { m_Handlers[kind] = std::move(handler); }
    void unregisterEvent(E_EVENT_ZRLAYER kind) { m_Handlers.erase(kind); }
    void registerZRDownEvent(WidgetFilter filter) { m_DownFilter = std::move(filter); }

    /// Makes the widget inert, or lets it listen again.
    void setStateEnabled(bool enabled);
    /// Lets a bare widget claim the touches in its bounding box.
    void setShield(bool shield) { m_Shield = shield; }
    /// Also switches touch handling on.
    void setSwallowsTouches(bool swallows) override;
    /// Shows or hides the pressed look.
    virtual void setLayerHighed(bool /*pressed*/) {}

    /// Stretches a button's hit area about its middle.
    void setTouchRangeSca(float scale) { m_TouchRange = {scale, scale}; }
    void setTouchRangeScaX(float scale) { m_TouchRange.x = scale; }
    void setTouchRangeScaY(float scale) { m_TouchRange.y = scale; }

    /// The touch that is being handled, or null.
    const engine::Touch* getTouch() const { return m_Touch; }
    void clearTouchRecord();

    bool onTouchBegan(const engine::Touch& touch) override;
    void onTouchMoved(const engine::Touch& touch) override;
    void onTouchEnded(const engine::Touch& touch) override;
    void onTouchCancelled(const engine::Touch& touch) override;

protected:
    /// Whether the current touch hits the widget as it begins, and as it moves or ends.
    virtual bool isResponseDownEvent() const;
    virtual bool isResponseUpEvent() const { return isResponseDownEvent(); }
    /// Whether a point of the scene lies on `part`, a child whose box is stretched by the touch range.
    bool isInRangeOf(const engine::Node& part, engine::Vec2 point) const;

    void onEnter() override { setTouchEnabled(m_StateEnabled); }
    void onExit() override { setTouchEnabled(false); }

private:
    void send(E_EVENT_ZRLAYER kind);
    void _scheIsLongPress();

    engine::WeakPtr<engine::Object> m_Delegate;
    WidgetFilter m_DownFilter;
    std::map<E_EVENT_ZRLAYER, WidgetHandler> m_Handlers;

    engine::Vec2 m_TouchRange{1, 1};
    bool m_StateEnabled = true;
    bool m_Shield = false;

    const engine::Touch* m_Touch = nullptr;
    bool m_Inside = false;
    bool m_LongPressed = false;
};
