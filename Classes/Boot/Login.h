#pragma once

#include "ZRUpdateLayer.h"

/// The title picture: the valley, its heroes and the game's name. The steps of the login stand in front of it.
class CLogin : public CZRUpdateLayer {
public:
    static CLogin* create() { return engine::makeWithInit<CLogin>(); }
    bool init() override;

    /// The valley alone, grown to the height of a tall window, for a screen whose 640 x 960 stand in the middle.
    static void addValley(engine::Node* screen);
};
