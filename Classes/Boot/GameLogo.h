#pragma once

#include "ZRUpdateLayer.h"

/// The studio's logo, for one second. The first screen, and all that is on the screen during a restart.
class CGameLogo : public CZRUpdateLayer {
public:
    /// With `restart` the logo launches the game anew when its time is over.
    static CGameLogo* create(bool restart = false) { return engine::makeWithInit<CGameLogo>(restart); }
    using CZRUpdateLayer::init;
    bool init(bool restart);
    void setUpdate(bool show, unsigned) override;

private:
    void _runLoadingBar();

    bool m_Restart = false;
};
