#pragma once

#include "ZRUpdateLayer.h"

/// A pop-up. It builds itself on a `PopupFrame`.
class PopupScreen : public CZRUpdateLayer {
public:
    void setUpdate(bool show, unsigned param) override;
    /// The handler of a plain close button: clicks and hides the pop-up.
    void close();

    /// How often any pop-up has opened or closed so far, or something else has come under the player's finger.
    static unsigned changes() { return s_Changes; }
    static void noteChange() { ++s_Changes; }

protected:
    virtual void onShow(unsigned /*param*/) {}
    /// Also called once right after the pop-up was made.
    virtual void onHide() {}

private:
    static unsigned s_Changes;
};
