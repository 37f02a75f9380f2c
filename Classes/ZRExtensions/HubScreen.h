#pragma once

#include "ZRUpdateLayer.h"

/// A child screen of the main menu. It has no animations of its own, so it reports each change of screen as complete
/// at once.
class HubScreen : public CZRUpdateLayer {
public:
    void setUpdate(bool show, unsigned param) override;
    void setShowAction(bool show) override;

protected:
    /// Also called to refresh a screen that is shown already.
    virtual void onShow(unsigned /*param*/) {}
    /// Also called once right after the screen was made.
    virtual void onHide() {}
};
