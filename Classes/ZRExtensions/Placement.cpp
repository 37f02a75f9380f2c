/*
 * Places nodes laid out for 640 x 960 and adapts their coordinates to the room the window has
 * beyond that. `SetNodeZRPosition` runs each axis through `adapt` with the extra width or height,
 * which come from `CZRResolution`. The other functions centre nodes, spread items in a row, and
 * make or fill small pieces such as captions, lines and clipping windows.
 */
#include "Placement.h"

#include "ColorLayer.h"
#include "Page.h"

using namespace engine;

namespace {

constexpr uint16_t kUsualCaptionFont = 37;

/// One coordinate of a length of `design`, which the window has enlarged by `extra`.
float adapt(float value, int keep, float design, float extra)
{
    // With a design of 960 and 96 extra, 100 becomes 110 as a share, 148 from the centre, 196 from
    // the top and stays 100 from the bottom. A share from the end comes to the same sum, as both
    // stretch the axis evenly.
    switch (keep) {
    case kKeepShare:
    case kKeepShareFromEnd: return value + value * extra / design;
    case kKeepCenter: return value + extra / 2;
    case kKeepTop: return value + extra;
    default: return value;
    }
}

} // namespace

void SetNodeZRPosition(Node* node, Vec2 position, int x, int y)
{
    node->setPosition({adapt(position.x, x, kDesignSize.width, GetAdaptiveAddWide()),
                       adapt(position.y, y, kDesignSize.height, GetAdaptiveAddHeight())});
}

float GetAdaptiveAddHeight()
{
    return 2 * CZRResolution::Instance()->getYRadiusOffest();
}

float GetAdaptiveAddWide()
{
    return 2 * CZRResolution::Instance()->getXRadiusOffest();
}

Layer* CreateCenterLayer()
{
    Layer* layer = Layer::create();
    layer->setContentSize(kDesignSize);
    layer->setPositionedByAnchor(true);
    return layer;
}

void SetAtSpriteCenter(Node* node, const Node* sprite)
{
    // Takes only the sprite's size, not its place, so this centres a child of the sprite.
    node->setPosition(sprite->contentSize().middle());
}

void SetNodePositionInParentByCenter(Node* node, Vec2 offset)
{
    // A node without a parent stays where it is, so it has to be added before it is centred.
    if (node && node->parent())
        node->setPosition(node->parent()->contentSize().middle() + offset);
}

void SetNodePositionInParentByCenterEx(Node* node, Vec2 offset)
{
    if (!node || !node->parent())
        return;
    // Replaces the node's own scale with the inverse of its parent's, which must not be 0 on
    // either axis. Under a parent scaled by 2, the node gets 0.5 and an offset of 10 becomes 5,
    // which is 10 again on the screen.
    node->setScale(1 / node->parent()->scaleX(), 1 / node->parent()->scaleY());
    SetNodePositionInParentByCenter(node, {offset.x * node->scaleX(), offset.y * node->scaleY()});
}

void CenterNodeInParent(Node* node)
{
    SetNodePositionInParentByCenter(node, {});
}

bool IsNodeReallyVisible(const Node* node)
{
    return node->isReallyVisible();
}

Vec2 GetDistributionPos(unsigned index, unsigned odd, float spacing, float centerX, float y)
{
    if (odd > 1)
        return {};
    const float side = index % 2 == 0 ? 1 : -1;
    // With spacing 100 around 320, an odd row runs 320, 220, 420, and an even one 270, 370, 170,
    // 470. The minus sign makes even rows start on the left.
    const float steps = odd ? static_cast<float>((index + 1) / 2) : -(static_cast<float>(index / 2) + 0.5f);
    return {centerX + side * steps * spacing, y};
}

CZRLabelFont* SetBtnTxt(CZRButton* button, std::string_view text, uint16_t fontId, Vec2 position, Color color)
{
    return Page(button).text(position, fontId ? fontId : kUsualCaptionFont, text).tag(kButtonTagCaption).color(color);
}

void SetBtnIconTxt(CZRButton* button, std::string_view picture, Vec2 position, Color color, float scale)
{
    Page(button).picture(position, picture).tag(kButtonTagIcon).color(color).scale(scale);
}

CZRButton* CreateBackBtn()
{
    CZRButton* button = CZRButton::create("new_ui/btn_return.png");
    SetNodeZRPosition(button, {53, 810}, kKeepCenter, kKeepTop);
    return button;
}

void SetHeroNameWithAdvance(CZRLabelFont* label, std::string_view name, int advance)
{
    const auto level = static_cast<uint8_t>(advance / 100);
    if (label)
        label->setString(level ? fmt::format("{} +{}", name, level) : name);
}

Node* DrawLine(Rgba color, Size size)
{
    Node* line = ColorLayer::create(color, size);
    line->setPositionedByAnchor(true);
    return line;
}

Node* shearView(Vec2 lowerLeft, Vec2 upperRight)
{
    struct Window : Node {
        explicit Window(Rect area) : area(area) { setClipsChildren(true); }
        Rect clipArea() const override { return area; }
        Rect area;
    };
    // The corners become an origin and a size: (10, 20) and (110, 70) give 100 x 50 from (10, 20).
    // The second corner must be the greater on both axes.
    const Vec2 span = upperRight - lowerLeft;
    return make<Window>(Rect{lowerLeft, {span.x, span.y}});
}
