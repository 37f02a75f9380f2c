#pragma once

#include "Color.h"
#include "Geometry.h"
#include "Input.h"
#include "Object.h"
#include "Scheduler.h"

#include <optional>
#include <string_view>
#include <type_traits>
#include <vector>

namespace engine {

class Action;
class Renderer;

/// Anything in a scene. Points with y up, rotation clockwise in degrees; children count from the lower left corner of
/// their parent's content. Hiding a node stops its drawing and its touches, but not its actions and timers.
class Node : public Object {
public:
    static Node* create() { return make<Node>(); }
    ~Node() override;

    virtual bool init() { return true; }

    // Place and look. Actions go through these setters, so a widget can hand them on to its parts.

    Vec2 position() const { return m_Position; }
    virtual void setPosition(Vec2 position);
    void setPositionX(float x) { setPosition({x, m_Position.y}); }
    void setPositionY(float y) { setPosition({m_Position.x, y}); }

    float scale() const { return scaleX(); }
    virtual float scaleX() const { return m_Scale.x; }
    virtual float scaleY() const { return m_Scale.y; }
    void setScale(float scale) { setScale(scale, scale); }
    void setScale(float x, float y);
    virtual void setScaleX(float scale);
    virtual void setScaleY(float scale);

    float rotation() const { return m_Rotation; }
    virtual void setRotation(float degrees);
    Vec2 skew() const { return m_Skew; }
    virtual void setSkew(Vec2 degrees);

    /// The point of the content, as shares of its size, round which the node turns and which stands on its position.
    virtual void setAnchorPoint(Vec2 anchor);
    /// When off, the lower left corner stands on the position instead. Only layers are made that way.
    void setPositionedByAnchor(bool byAnchor);

    Size contentSize() const { return m_ContentSize; }
    virtual void setContentSize(Size size);

    bool isVisible() const { return m_Visible; }
    virtual void setVisible(bool visible) { m_Visible = visible; }
    /// Neither the node nor any of its ancestors is hidden.
    bool isReallyVisible() const;

    Color color() const { return {m_Tint.r, m_Tint.g, m_Tint.b}; }
    virtual void setColor(Color color) { m_Tint = withOpacity(color, m_Tint.a); }
    uint8_t opacity() const { return m_Tint.a; }
    virtual void setOpacity(uint8_t opacity) { m_Tint.a = opacity; }
    /// Lets the node's colour or opacity reach everything inside it.
    void setCascadeColor(bool cascade) { m_CascadesColor = cascade; }
    void setCascadeOpacity(bool cascade) { m_CascadesOpacity = cascade; }

    /// What lies outside `clipArea()` is then neither drawn nor touched.
    void setClipsChildren(bool clips) { m_ClipsChildren = clips; }
    bool clipsChildren() const { return m_ClipsChildren; }
    virtual Rect clipArea() const { return {{}, m_ContentSize}; }

    // Spaces

    const Transform& toParent() const;
    Transform toWorld() const;
    Vec2 toWorldSpace(Vec2 local) const { return toWorld()(local); }
    Vec2 toNodeSpace(Vec2 world) const { return toWorld().inverse()(world); }
    /// Round the content, in the parent's space.
    Rect boundingBox() const { return toParent().bounds({{}, m_ContentSize}); }

    // Tree

    Node* parent() const { return m_Parent; }
    /// In drawing order: by z, and in the order of adding among equals. Copy it before changing the tree in a loop.
    const std::vector<RefPtr<Node>>& children() const;
    /// Null is passed over; a child of another parent is taken from there.
    void addChild(Node* child, int z);
    void addChild(Node* child) { addChild(child, child ? child->m_Z : 0); }
    void addChild(Node* child, int z, int tag);

    /// A removed node lives to the end of the frame. With clean-up the actions and timers of all in it end; without,
    /// they wait until it is in the scene again.
    void removeFromParent(bool cleanUp = true);
    void removeAllChildren(bool cleanUp = true);
    void removeChildByTag(int tag);

    int zOrder() const { return m_Z; }
    void setZOrder(int z);

    /// Every number is a real tag; an untagged node answers -1 here but is found under none.
    int tag() const { return m_Tag.value_or(-1); }
    void setTag(int tag) { m_Tag = tag; }
    Node* childByTag(int tag) const;
    template <class T>
    T* childByTag(int tag) const
    {
        return dynamic_cast<T*>(childByTag(tag));
    }

    /// Whether the node is in the running scene. Actions and timers go on only there.
    bool isRunning() const { return m_Running; }

    // Actions and timers

    void run(Action action);
    /// Those of this node, not of its children.
    void stopAllActions() { m_Tasks.stop(Task::Kind::Action); }
    bool hasActions() const { return m_Tasks.has(Task::Kind::Action); }

    /// Calls `update` every frame.
    void scheduleUpdate() { schedule(&Node::update, 0); }
    void unscheduleUpdate() { unschedule(&Node::update); }
    virtual void update(float /*seconds*/) {}

    /// Calls a member function, which may take the seconds, again and again. Scheduling it anew replaces its timer.
    template <class Owner, class... Seconds>
    void schedule(void (Owner::*function)(Seconds...), float interval)
    {
        startTimer(TimerKey(function), interval, true, bind(function));
    }
    template <class Owner, class... Seconds>
    void scheduleOnce(void (Owner::*function)(Seconds...), float delay)
    {
        startTimer(TimerKey(function), delay, false, bind(function));
    }
    template <class Owner, class... Seconds>
    void unschedule(void (Owner::*function)(Seconds...))
    {
        m_Tasks.stop(TimerKey(function));
    }
    template <class Owner, class... Seconds>
    bool isScheduled(void (Owner::*function)(Seconds...)) const
    {
        return m_Tasks.has(TimerKey(function));
    }
    /// All timers, and the update.
    void unscheduleAll() { m_Tasks.stop(Task::Kind::Timer); }

    /// Holds the actions and timers of this node, not of its children.
    void pause() { m_Paused = true; }
    void resume() { m_Paused = false; }
    bool isPaused() const { return m_Paused; }

    // Touches and keys

    bool isTouchEnabled() const { return m_TouchEnabled; }
    /// Switching it off cancels a touch that the node holds.
    virtual void setTouchEnabled(bool enabled);
    /// Lower numbers are asked first; among equals, who is drawn in front.
    int touchPriority() const { return m_TouchPriority; }
    virtual void setTouchPriority(int priority) { m_TouchPriority = priority; }
    /// Whether a touch that the node claims is kept from those after it.
    bool swallowsTouches() const { return m_SwallowsTouches; }
    virtual void setSwallowsTouches(bool swallows) { m_SwallowsTouches = swallows; }
    /// For a modal shield: while it is shown, its parent and all in there count with the shield's priority unless
    /// their own is lower.
    bool liftsParent() const { return m_LiftsParent; }
    void setLiftsParent(bool lifts) { m_LiftsParent = lifts; }
    /// The node is asked for touches even while it is hidden or clipped away.
    bool isAlwaysAsked() const { return m_AlwaysAsked; }
    void setAlwaysAsked(bool always);
    /// While this holds, nothing inside the node is asked for touches.
    virtual bool shieldsChildren() const { return false; }

    /// Answers whether the node claims the touch; only then it hears of the rest.
    virtual bool onTouchBegan(const Touch&) { return true; }
    virtual void onTouchMoved(const Touch&) {}
    virtual void onTouchEnded(const Touch&) {}
    virtual void onTouchCancelled(const Touch&) {}

    /// Keys come to every node of the scene that wants them, hidden or not.
    bool areKeysEnabled() const { return m_KeysEnabled; }
    void setKeysEnabled(bool enabled) { m_KeysEnabled = enabled; }
    virtual void onKeyReleased(Key) {}

    // Drawing

    /// Draws the node and its children; `inherited` is the tint that cascades from above.
    virtual void visit(Renderer& renderer, const Transform& parentToWorld, Rgba inherited);
    /// The words that the node itself shows, by which rehearsals read the screen.
    virtual std::string_view shownText() const { return {}; }

protected:
    /// Draws the node's own picture, between its children of negative z and the others.
    virtual void draw(Renderer&, const Transform& /*toWorld*/, Rgba /*tint*/) {}
    /// The node has come into the running scene, or is leaving it. Its children hear of it afterwards.
    virtual void onEnter() {}
    virtual void onExit() {}

private:
    friend class Director;

    template <class Owner, class... Seconds>
    TimerCallback bind(void (Owner::*function)(Seconds...))
    {
        return [owner = static_cast<Owner*>(this), function]([[maybe_unused]] float seconds) {
            (owner->*function)(static_cast<Seconds>(seconds)...);
        };
    }
    void startTimer(TimerKey key, float interval, bool repeats, TimerCallback callback);
    Transform workOutPlace() const;
    void setRunning(bool running);
    void cleanUp();
    void drawWithChildren(Renderer& renderer, const Transform& toWorld, Rgba tint, Rgba inherited);

    // What every frame reads stands first.
    bool m_Visible = true;
    mutable bool m_Moved = false;
    mutable bool m_ChildrenUnsorted = false;
    bool m_ClipsChildren = false;
    Rgba m_Tint;
    mutable Transform m_ToParent;
    mutable std::vector<RefPtr<Node>> m_Children;
    Size m_ContentSize;
    int m_Z = 0;

    float m_Rotation = 0;
    Vec2 m_Direction{1, 0}; ///< of the rotation, so that a node that only moves needs no sine
    Vec2 m_Position;
    Vec2 m_Scale{1, 1};
    Vec2 m_Skew;
    Vec2 m_Slant; ///< the tangents of the skew
    Vec2 m_Anchor;
    bool m_Skewed = false;
    bool m_PositionedByAnchor = true;
    bool m_CascadesColor = false;
    bool m_CascadesOpacity = false;

    bool m_Running = false;
    bool m_Paused = false;
    bool m_TouchEnabled = false;
    bool m_SwallowsTouches = true;
    bool m_LiftsParent = false;
    bool m_AlwaysAsked = false;
    bool m_KeysEnabled = false;
    int m_TouchPriority = 0;

    Node* m_Parent = nullptr;
    uint64_t m_Arrival = 0;
    std::optional<int> m_Tag;
    TaskList m_Tasks;
};

} // namespace engine
