/*
 * Builds the landscape in layers and shifts them against the scrolling, so that the far ones seem
 * slower. Each scroll step calls _updatePos(), which places every layer between its two heights by
 * the scrolled fraction. The trees have no entry in m_Depths and move with the content. Wind is
 * separate: setWindy() turns the two high clouds and lets update() push the low one sideways.
 */
#include "HomeStrip.h"

#include "Toolkit.h"

namespace {

constexpr Size kContent{640, 1609};
constexpr float kViewHeight = 950;
/// How far the content can be scrolled in a window of 640 x 960.
constexpr float kWay = kContent.height - kViewHeight;

constexpr Vec2 kFoot{0.5f, 0};
constexpr float kDriftSpeed = 30;

} // namespace

bool HomeStrip::init()
{
    if (!initWithViewSize({kContent.width, kViewHeight + GetAdaptiveAddHeight()}))
        return false;
    setContainerSize(kContent);
    setDirection(ScrollDirection::Vertical);
    setBounceBackFactor(0.1f);
    setInsetRatio(0.05f);
    SetscrollviewEnable(this);

    const Page page(this, container());
    // `lag` is the share of the scrolling that a layer stays behind.
    const auto addGround = [&](float x, std::string_view picture, float lag) {
        // The way is 1609 - 950 = 659. With a lag of 0.55 a layer stands 362.45 up at the top and
        // at 0 at the bottom, so it covers 45 percent of the way on the screen.
        const auto ground = page.picture({x, 0}, picture).anchor(kFoot);
        m_Depths.push_back({ground, lag * kWay, 0});
        return ground;
    };
    const auto addCloud = [&](float yAtTop, std::string_view picture, float lag) {
        const auto cloud = page.picture({320, yAtTop}, picture).scale(2);
        m_Depths.push_back({cloud, yAtTop, yAtTop - lag * kWay});
        return cloud;
    };

    addGround(320, "new_ui/HomePageBg.jpg", 0.55f).scale(2);
    m_HighCloud = addCloud(2360, "new_ui/Cloud_1.png", 0.5f);
    m_LowCloud = addCloud(1931, "new_ui/Cloud_2.png", 0.45f);
    addGround(330, "new_ui/MountainFar.png", 0.4f);
    addGround(320, "new_ui/MountainNear.png", 0.35f);
    addGround(320, "new_ui/Fog.png", 0.15f);
    const auto drifter = addGround(320, "new_ui/CloudMove.png", 0.1f);
    m_Drifter = drifter;
    m_Follower = drifter.picture({960, 0}, "new_ui/CloudMove.png").anchor(kFoot);

    const auto trees = page.picture({320, 60}, "new_ui/Tree.png").anchor(kFoot).opacity(0).z(1);
    trees.animation({}, "Js_main_UIeffect3", "shu_1");

    showFraction(1);
    setScrollCallback([this] { _updatePos(); });
    return true;
}

void HomeStrip::showFraction(float fraction)
{
    // The layers are placed here as well, since init() calls this before the scroll callback is
    // set.
    scrollToFraction(fraction);
    _updatePos();
}

void HomeStrip::_updatePos()
{
    for (const Depth& depth : m_Depths)
        depth.node->setPositionY(depth.yAtTop + (depth.yAtBottom - depth.yAtTop) * fraction());
}

void HomeStrip::setWindy(bool windy)
{
    // Old turns are stopped in either case, so that repeated calls don't pile them up.
    m_HighCloud->stopAllActions();
    m_LowCloud->stopAllActions();
    if (!windy)
        return unscheduleUpdate();

    m_HighCloud->run(spin(200));
    m_LowCloud->run(spin(150));
    scheduleUpdate();
}

void HomeStrip::update(float seconds)
{
    float x = m_Drifter->position().x;
    // The follower's place is relative to the drifter. With a picture 640 wide, it stands at 320
    // in the strip both when the drifter is at 960 with the follower at -320, and when they are at
    // -320 and 960, so the jump back isn't seen.
    if (x >= 960) {
        x = -320;
        m_Follower->setPositionX(960);
    } else if (x >= 320) {
        m_Follower->setPositionX(-320);
    }
    // Stopping at 960 keeps a long frame from carrying the drifter past the point where the jump
    // fits.
    m_Drifter->setPositionX(std::min(x + kDriftSpeed * seconds, 960.f));
}
