/*
 * Builds nodes and hangs them into the one that the page fills. The builders pass through add,
 * which has adopt place the node and then wraps it in a Placed. That is a page too, with the new
 * node to fill but the same owner, so handlers at any depth belong to the same screen. Positions
 * therefore count within the node whose page is used.
 */
#include "Page.h"

#include "Armature.h"
#include "NineSlice.h"
#include "ParticleSystem.h"
#include "ProgressBar.h"
#include "ZRTableView.h"

using namespace engine;

namespace {

/// What a caption leaves free of its button, both sides together.
constexpr float kCaptionMargin = 18;
/// Narrower buttons are icons, whose names may stick out.
constexpr float kLeastCaptionedWidth = 110;

// `Align` lists left, centre and right for each height in turn.
constexpr HAlign kColumns[] = {HAlign::Left, HAlign::Center, HAlign::Right};
constexpr std::optional<VAlign> kRows[] = {std::nullopt, VAlign::Top, VAlign::Center, VAlign::Bottom};

CZRTableView* freeTable(Size view, Size cell, size_t cells, ScrollDirection direction, CZRTableViewSortDirection layout)
{
    CZRTableView* table = CZRTableView::create(view, cell, CZRTableView::countedKeys(cells), direction, layout);
    table->setRule(false);
    return table;
}

} // namespace

void Page::adopt(Vec2 at, Node* node) const
{
    node->setPosition(at);
    m_Node->addChild(node);
    // Widgets report to the owner, not to their parent, so a button deep inside a group still
    // reaches the screen.
    if (auto* widget = dynamic_cast<CZRLayer*>(node))
        widget->setDelegate(m_Owner);
}

Placed<Layer> Page::area(E_Keep vertical, Vec2 at) const
{
    // The order matters: add sets the position, and keep then reads it back as a place in the
    // design area.
    return add(at, CreateCenterLayer()).keep(kKeepCenter, vertical);
}

Placed<Layer> Page::group(Vec2 at) const
{
    // Without a size it scales and turns round its own origin.
    Layer* layer = Layer::create();
    layer->setContentSize({});
    return add(at, layer);
}

Placed<Sprite> Page::picture(Vec2 at, std::string_view name) const
{
    return add(at, name.empty() ? Sprite::create() : Sprite::create(name));
}

Placed<Sprite> Page::icon(Vec2 at, Icon icon, uint16_t id) const
{
    return add(at, createIcon(icon, id));
}

Placed<NineSlice> Page::panel(Vec2 at, std::string_view name, Size size) const
{
    return add(at, NineSlice::create(name, size));
}

Placed<ProgressBar> Page::bar(Vec2 at, std::string_view name, float percentage) const
{
    return add(at, ProgressBar::create(name, percentage));
}

Placed<Armature> Page::animation(Vec2 at, std::string_view name, std::string_view movement) const
{
    Armature* armature = Armature::create(name);
    if (!movement.empty())
        armature->play(movement);
    return add(at, armature);
}

Placed<ParticleSystem> Page::particles(Vec2 at, std::string_view file) const
{
    return add(at, ParticleSystem::create(file));
}

Placed<CZRLabelFont> Page::text(Vec2 at, uint16_t font, std::string_view text) const
{
    return add(at, CZRLabelFont::create(font, text));
}

Placed<CZRLabelFont> Page::text(Vec2 at, uint16_t font, std::string_view text, Size box, Align align) const
{
    const auto index = static_cast<size_t>(align);
    // The tables follow the order of Align. MiddleRight is 8, so 8 % 3 picks the right column and
    // 8 / 3 the centre row; a new value in between would shift the rest.
    const size_t columns = std::size(kColumns);
    return add(at, CZRLabelFont::create(font, text, box, kColumns[index % columns], kRows[index / columns]));
}

Placed<CZRLabelFont> Page::amount(Vec2 at, Reward reward) const
{
    constexpr float kIconWidth = 42;

    const Page field = picture(at, "new_ui/btn_2.png");
    const auto icon = field.picture({16, 19}, rewardPicture(reward));
    // Scales by width alone: an icon 84 points wide is halved, and its height with it.
    icon.scale(kIconWidth / icon->contentSize().width);
    // The label is a child of the field, so hiding the answer leaves field and icon in sight. A
    // width of 88 round 82 starts at 38, just clear of the icon, which ends at 37.
    return field.text({82, 19}, 37).fit(88);
}

Placed<CZRButton> Page::button(Vec2 at, std::string_view picture, const WidgetHandler& onClick) const
{
    return add(at, CZRButton::create(picture.empty() ? kIconGloss : picture)).on(kLayerEventUpInside, onClick);
}

Placed<CZRButton> Page::button(Vec2 at, std::string_view picture, std::string_view caption,
                               const WidgetHandler& onClick) const
{
    return button(at, picture, onClick).caption(caption, 41, {2, 0});
}

Placed<CZRButton> Page::iconButton(Vec2 at, Icon icon, uint16_t id, const WidgetHandler& onClick) const
{
    // An id without a picture gives an empty name, for which button puts in the pane.
    return button(at, iconName(icon, id), onClick);
}

Placed<CZRButton> Page::rowButton(Vec2 at, std::string_view picture, const WidgetHandler& onClick) const
{
    // The inner call leaves the up-inside event with an empty handler, so onClick answers to a
    // click alone.
    return button(at, picture).passing().on(kLayerEventClick, onClick);
}

Placed<CZRButton> Page::backButton(const WidgetHandler& onClick) const
{
    CZRButton* back = CreateBackBtn();
    // The button comes with its place already set; add would overwrite it, so it is handed back
    // in.
    return add(back->position(), back).on(kLayerEventUpInside, onClick);
}

void Page::addCaption(CZRButton* button, std::string_view text, uint16_t font, Vec2 at, Color color)
{
    CZRLabelFont* label = SetBtnTxt(button, text, font, at, color);
    const Rect picture = button->image()->boundingBox();
    // A caption beside the picture, or on one narrower than 110, keeps its size. On a picture of
    // 160 it may take up 142.
    if (picture.contains(at) && picture.size.width >= kLeastCaptionedWidth)
        label->shrinkToFit(picture.size.width - kCaptionMargin);
}

Placed<CZRTableView> Page::list(Vec2 at, Size view, Size cell, size_t cells) const
{
    return add(at, freeTable(view, cell, cells, ScrollDirection::Vertical, kTableSortTopToBottom));
}

Placed<CZRTableView> Page::strip(Vec2 at, Size view, Size cell, size_t cells) const
{
    return add(at, freeTable(view, cell, cells, ScrollDirection::Horizontal, kTableSortLeftToRight));
}

Page Page::cell(CZRTableView* list, unsigned key) const
{
    list->push_back(key);
    // The list may hang anywhere; this page only lends its owner to what is built in the cell.
    return {m_Owner, list->getCellContent(key)};
}

Page Page::newCell(CZRTableView* list) const
{
    // Takes the count as the next key: 3 cells with keys 0 to 2 get 3. With keys 0 and 2 it would
    // meet the existing cell 2.
    return cell(list, static_cast<unsigned>(list->keys().size()));
}

Placed<CZRShield> Page::shield(int priority, E_LAYER_TYPE kind, uint8_t alpha) const
{
    CZRShield* shield = CZRShield::create(kind, priority, alpha);
    shield->openShield(true);
    // The z of -1 keeps it behind siblings that have the default order, even those added earlier.
    return add({}, shield).z(-1);
}

PopupFrame::PopupFrame(Node* popup, int priority, Vec2 at, E_LAYER_TYPE kind) : Page(popup)
{
    // Runs while m_Node is still the pop-up itself, so the shield becomes a sibling of the area.
    // From the next line on, whatever is built goes into the area, in front of the shield.
    shield(priority, kind);
    m_Node = area(kKeepCenter, at);
}
