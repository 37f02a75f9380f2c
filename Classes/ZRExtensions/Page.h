#pragma once

#include "Icons.h"
#include "Placement.h"
#include "RewardIcons.h"
#include "ZRButton.h"
#include "ZRLabelFont.h"
#include "ZRResolution.h"
#include "ZRShield.h"

namespace engine {
class Armature;
class NineSlice;
class ParticleSystem;
class ProgressBar;
} // namespace engine

class CZRTableView;
template <class T>
class Placed;

/// Where a text stands in its box. The first three leave the height to the font, as `CZRLabelFont::create` does.
enum class Align {
    Left,
    Center,
    Right,
    TopLeft,
    TopCenter,
    TopRight,
    MiddleLeft,
    MiddleCenter,
    MiddleRight,
    BottomLeft,
    BottomCenter,
    BottomRight,
};

/// The colour of headings and of numbers that count.
constexpr engine::Color kGold{250, 215, 0};
/// Good and bad news; pale enough to be read on any ground.
constexpr engine::Color kMint{175, 255, 210};
constexpr engine::Color kCoral{255, 150, 140};

/// Builds the nodes of a screen, one in each line. A page is only a handle on the node that is being filled and on the
/// screen whose member functions the buttons call. What it answers converts to a pointer to the new node, takes
/// further settings in a chain, and is itself the page for what stands inside that node. See README.md.
class Page {
public:
    using Vec2 = engine::Vec2;
    using Size = engine::Size;

    /// Fills the screen itself.
    explicit Page(engine::Node* owner) : Page(owner, owner) {}
    /// Fills a node that exists already.
    Page(engine::Node* owner, engine::Node* parent) : m_Owner(owner), m_Node(parent) {}

    engine::Node* node() const { return m_Node; }
    /// The middle of the node that is being filled.
    Vec2 middle() const { return m_Node->contentSize().middle(); }

    /// A layer of 640 x 960 that keeps to the middle, the top or the bottom of a taller window.
    Placed<engine::Layer> area(E_Keep vertical = kKeepCenter, Vec2 at = kDesignSize.middle()) const;
    /// Holds nodes that move or hide together.
    Placed<engine::Layer> group(Vec2 at = {}) const;

    /// From a file or a frame name; without a name, a sprite that gets its picture later.
    Placed<engine::Sprite> picture(Vec2 at, std::string_view name = {}) const;
    Placed<engine::Sprite> icon(Vec2 at, Icon icon, uint16_t id) const;
    /// A picture stretched as a nine-slice.
    Placed<engine::NineSlice> panel(Vec2 at, std::string_view name, Size size) const;
    /// A progress bar that fills from the left.
    Placed<engine::ProgressBar> bar(Vec2 at, std::string_view name, float percentage = 100) const;
    /// A skeletal animation; it plays `movement` if that is given.
    Placed<engine::Armature> animation(Vec2 at, std::string_view name, std::string_view movement = {}) const;
    Placed<engine::ParticleSystem> particles(Vec2 at, std::string_view file) const;

    Placed<CZRLabelFont> text(Vec2 at, uint16_t font, std::string_view text = {}) const;
    /// `at` is the middle of the box, however the text is aligned in it.
    Placed<CZRLabelFont> text(Vec2 at, uint16_t font, std::string_view text, Size box, Align align) const;

    /// A field of 136 x 38 with the icon of gold, diamonds or the like; answers the label for the number.
    Placed<CZRLabelFont> amount(Vec2 at, Reward reward) const;

    /// The handler is called when a touch ends on the button.
    Placed<CZRButton> button(Vec2 at, std::string_view picture, const WidgetHandler& onClick = {}) const;
    /// With a caption in font 41.
    Placed<CZRButton> button(Vec2 at, std::string_view picture, std::string_view caption,
                             const WidgetHandler& onClick) const;
    Placed<CZRButton> iconButton(Vec2 at, Icon icon, uint16_t id, const WidgetHandler& onClick = {}) const;
    /// A button in a list: a drag that begins on it scrolls the list and is no click.
    Placed<CZRButton> rowButton(Vec2 at, std::string_view picture, const WidgetHandler& onClick = {}) const;
    /// The button that leads back, in its usual place.
    Placed<CZRButton> backButton(const WidgetHandler& onClick) const;

    /// A column of cells with the keys from 0, which doesn't snap. `at` is its lower left corner.
    Placed<CZRTableView> list(Vec2 at, Size view, Size cell, size_t cells = 0) const;
    /// The same from left to right.
    Placed<CZRTableView> strip(Vec2 at, Size view, Size cell, size_t cells = 0) const;
    /// The page for the cell of `key`, which is appended if the list lacks it.
    Page cell(CZRTableView* list, unsigned key) const;
    /// The page for one more cell of a list whose keys count from 0.
    Page newCell(CZRTableView* list) const;

    /// An open shield behind everything else. Pop-ups get theirs from `PopupFrame`.
    Placed<CZRShield> shield(int priority, E_LAYER_TYPE kind = kLayerTypeDim, uint8_t alpha = kPopupDimming) const;

    /// Any other node, which must not be null.
    template <class T>
    Placed<T> add(Vec2 at, T* node) const
    {
        adopt(at, node);
        return {m_Owner, node};
    }

protected:
    /// Captions a button; a caption that stands on the picture shrinks to stay inside it.
    static void addCaption(CZRButton* button, std::string_view text, uint16_t font, Vec2 at, engine::Color color);

    engine::Node* m_Owner;
    engine::Node* m_Node;

private:
    void adopt(Vec2 at, engine::Node* node) const;
};

/// A node that a page has just built.
template <class T>
class Placed : public Page {
public:
    Placed(engine::Node* owner, T* node) : Page(owner, node) {}

    T* get() const { return static_cast<T*>(m_Node); }
    T* operator->() const { return get(); }
    operator T*() const { return get(); }

    // For any node

    Placed z(int z) const { return with(&engine::Node::setZOrder, z); }
    Placed tag(int tag) const { return with(&engine::Node::setTag, tag); }
    Placed scale(float scale) const { return this->scale(scale, scale); }
    Placed scale(float x, float y) const { return with(&engine::Node::setScaleX, x).with(&engine::Node::setScaleY, y); }
    Placed rotation(float degrees) const { return with(&engine::Node::setRotation, degrees); }
    Placed anchor(Vec2 anchor) const { return with(&engine::Node::setAnchorPoint, anchor); }
    /// The node begins or ends at its position, and grows away from there.
    Placed leftEnd() const { return anchor({0, 0.5f}); }
    Placed rightEnd() const { return anchor({1, 0.5f}); }
    Placed color(engine::Color color) const { return with(&engine::Node::setColor, color); }
    Placed opacity(uint8_t opacity) const { return with(&engine::Node::setOpacity, opacity); }
    Placed shown(bool shown) const { return with(&engine::Node::setVisible, shown); }
    Placed hidden() const { return shown(false); }
    Placed priority(int priority) const { return with(&engine::Node::setTouchPriority, priority); }
    Placed run(const engine::Action& action) const { return with(&engine::Node::run, action); }
    /// For a node outside an `area`: takes its position as one of the 640 x 960 that keeps to these edges.
    Placed keep(E_Keep horizontal, E_Keep vertical) const
    {
        SetNodeZRPosition(m_Node, m_Node->position(), horizontal, vertical);
        return *this;
    }

    // For pictures

    Placed flipX() const { return with(&T::setFlippedX, true); }
    Placed flipY() const { return with(&T::setFlippedY, true); }

    // For texts

    /// A wider text shrinks to this width.
    Placed fit(float width) const { return with(&T::shrinkToFit, width); }
    Placed fontSize(float size) const { return with(&T::setFontSize, size); }

    // For buttons

    Placed caption(std::string_view text, uint16_t font, Vec2 at = {}, engine::Color color = engine::kWhite) const
    {
        addCaption(get(), text, font, at, color);
        return *this;
    }
    /// Stretches the hit area.
    Placed range(float scale) const { return with(&T::setTouchRangeSca, scale); }
    Placed noEffect() const { return with(&T::setEffect, kButtonEffectNone); }
    /// Lets what lies behind, like a list, see the touch too.
    Placed passing() const { return with(&T::setSwallowsTouches, false); }
    Placed on(E_EVENT_ZRLAYER kind, const WidgetHandler& handler) const
    {
        return with(&T::registerEvent, kind, handler);
    }
    /// For what shows only while the finger is down: `onRelease` comes however the touch ends.
    Placed onHold(const WidgetHandler& onPress, const WidgetHandler& onRelease) const
    {
        return on(kLayerEventDown, onPress).on(kLayerEventEnded, onRelease).on(kLayerEventCancelled, onRelease);
    }

private:
    template <class Setter, class... Values>
    Placed with(Setter setter, const Values&... values) const
    {
        (get()->*setter)(values...);
        return *this;
    }
};

/// The page of a pop-up: a design area in the middle of the window, in front of an open shield. Everything in the
/// pop-up is asked for touches with the shield's priority, so its buttons need none of their own.
class PopupFrame : public Page {
public:
    explicit PopupFrame(engine::Node* popup, int priority = kPopupPriority, Vec2 at = kDesignSize.middle(),
                        E_LAYER_TYPE kind = kLayerTypeDim);
};
