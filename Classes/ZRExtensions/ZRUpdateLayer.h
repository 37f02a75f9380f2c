#pragma once

#include "Layer.h"

/// The base of every screen and pop-up: made once, then shown and hidden.
class CZRUpdateLayer : public engine::Layer {
public:
    static CZRUpdateLayer* create() { return engine::makeWithInit<CZRUpdateLayer>(); }

    /// Shows or hides the layer and tells `setUpdate`. Nothing happens when it already is as asked.
    void setShow(bool show, unsigned param = 0);
    /// Where a screen fills itself and starts its timers, or stops them. What `param` means is the screen's affair.
    virtual void setUpdate(bool /*show*/, unsigned /*param*/) {}
    /// Where a screen starts its entering or leaving animation.
    virtual void setShowAction(bool /*show*/) {}
    /// Lets the layer's own touch handling follow its visibility, from the next change on.
    void setStateEnabled(bool enabled) { m_TouchFollowsShow = enabled; }

protected:
    void onEnter() override;
    void onExit() override;

private:
    bool m_TouchFollowsShow = false;
};
