#pragma once

#include "Page.h"
#include "shell_types.h"

/// What the child screens of the main menu have in common. On a taller window `top` keeps to the top bar, `bottom` to
/// the bottom bar, and a list grows between them.
class HubFrame {
public:
    explicit HubFrame(engine::Node* screen);

    /// The screen's name, on a single tab.
    Placed<CZRLabelFont> title(std::string_view text = {}) const;
    /// The same for a name that is a picture.
    void titlePicture(std::string_view picture) const;
    /// The button that leads back to that screen.
    void backTo(E_MainMenuLayer screen) const;
    /// An empty column of rows that stands on a line at `y`. `height` is its height on a window of 640 x 960.
    Placed<CZRTableView> list(float y, float height, float rowHeight = 120) const;

private:
    Page m_Screen;

public:
    const Page bottom;
    const Page top;
};
