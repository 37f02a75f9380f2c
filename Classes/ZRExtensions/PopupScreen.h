#pragma once

#include "ZRUpdateLayer.h"

/// A pop-up. It builds itself on a `PopupFrame`.
class PopupScreen : public CZRUpdateLayer {
public:
    void setUpdate(bool show, unsigned param) override { show ? onShow(param) : onHide(); }
    /// The handler of a plain close button: clicks and hides the pop-up.
    void close();

protected:
    virtual void onShow(unsigned /*param*/) {}
    /// Also called once right after the pop-up was made.
    virtual void onHide() {}
};
