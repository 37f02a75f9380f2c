#pragma once

// Which screens and pop-ups the game has. A new one gets its maker in its row in ScreenTable.cpp, and that is all.

#include "shell_types.h"

#include <span>

class CZRUpdateLayer;

using LayerMaker = CZRUpdateLayer* (*)();

template <class Layer>
CZRUpdateLayer* make()
{
    return Layer::create();
}

struct ScreenRow {
    enum Placing {
        kCentered,    ///< its 640 x 960 are moved to the middle of the window
        kPlacesItself ///< it covers the window
    };

    E_Scene_State state;
    LayerMaker make;
    Placing placing;
};

struct PopupRow {
    /// What closes the pop-up besides its own buttons.
    enum Closing {
        kAlways,
        kNotByBackKey, ///< the game would not go on without it, or the player would never see what it tells
        kNever
    };

    E_Popup id;
    LayerMaker make;
    int z = 0;
    Closing closing = kAlways;
};

std::span<const ScreenRow> screenRows();
std::span<const PopupRow> popupRows();
