#pragma once

#include "PopupScreen.h"

/// Darkens and blocks the hub's two bars, and leaves the middle of the screen to the mini-game.
class CSpeShield : public PopupScreen {
public:
    static CSpeShield* create() { return engine::makeWithInit<CSpeShield>(); }
    bool init() override;
    bool onTouchBegan(const engine::Touch& touch) override;
};
