/*
 * Lays out the shared parts of a screen through two areas. Titles go into the top one, lists into
 * the bottom one, and the back button onto the screen itself.
 */
#include "HubFrame.h"

#include "NineSlice.h"
#include "ScreenHelpers.h"
#include "ZRTableView.h"

using namespace engine;

namespace {

constexpr Vec2 kTitlePlace{320, 783};
constexpr Size kTitleTab{250, 58};

void addTitleTab(const Page& top)
{
    top.panel(kTitlePlace, "new_ui/btn_21.png", kTitleTab);
}

} // namespace

// The areas are built from m_Screen, so it must stay declared before them.
HubFrame::HubFrame(Node* screen) : m_Screen(screen), bottom(m_Screen.area(kKeepBottom)), top(m_Screen.area(kKeepTop)) {}

Placed<CZRLabelFont> HubFrame::title(std::string_view text) const
{
    addTitleTab(top);
    // Added after the tab, to stand in front of it; 250 - 30 leaves the text 220 points.
    return top.text(kTitlePlace, 39, text).fit(kTitleTab.width - 30);
}

void HubFrame::titlePicture(std::string_view picture) const
{
    addTitleTab(top);
    top.picture(kTitlePlace, picture);
}

void HubFrame::backTo(E_MainMenuLayer screen) const
{
    m_Screen.backButton([screen] {
        playClick();
        turnTo(screen);
    });
}

Placed<CZRTableView> HubFrame::list(float y, float height, float rowHeight) const
{
    const auto list = bottom.list({15, y}, {640, height + GetAdaptiveAddHeight()}, {640, rowHeight});
    bottom.picture({320, y}, "new_ui/BaseLine.png");
    return list;
}
