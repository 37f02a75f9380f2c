#pragma once

// Which child screens the main menu has. A new one gets its maker in its row in ChildScreens.cpp, and that is all.

#include "ScreenTable.h"

struct ChildScreenRow {
    /// What the main menu shows behind the screen.
    enum Backdrop { kNothing, kCloth, kPanel, kTallPanel };
    enum TopBar { kWithTopBar, kNoTopBar };
    /// In place of a text id: the title stays that of the screen before.
    static constexpr uint16_t kKeepsTitle = 0;

    E_MainMenuLayer id;
    LayerMaker make;
    uint16_t title;
    Backdrop backdrop = kPanel;
    int z = 0;
    TopBar topBar = kWithTopBar;
    int bottomBarZ = 1;
};

/// Null for a number that is no screen's.
const ChildScreenRow* findChildScreen(E_MainMenuLayer id);
