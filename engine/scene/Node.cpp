/*
 * Holds the scene tree: each node owns its children by reference and knows its parent by a plain
 * pointer. Setters only mark the placement or the child order as stale, and toParent and children
 * bring them up to date when asked. Entering and leaving the running scene passes down from parent
 * to child, with hooks that may change the tree on the way. Drawing walks the same tree, handing
 * down the transform and the colours that cascade.
 */
#include "Node.h"

#include "Action.h"
#include "Director.h"
#include "Renderer.h"

#include <algorithm>

namespace engine {

Node::~Node()
{
    // A child that someone else still holds outlives its parent and must not point to it.
    for (Node* child : m_Children)
        child->m_Parent = nullptr;
}

void Node::setPosition(Vec2 position)
{
    m_Position = position;
    m_Moved = true;
}

void Node::setScale(float x, float y)
{
    setScaleX(x);
    setScaleY(y);
}

void Node::setScaleX(float scale)
{
    m_Scale.x = scale;
    m_Moved = true;
}

void Node::setScaleY(float scale)
{
    m_Scale.y = scale;
    m_Moved = true;
}

void Node::setRotation(float degrees)
{
    m_Rotation = degrees;
    m_Direction = directionOf(degrees);
    m_Moved = true;
}

void Node::setSkew(Vec2 degrees)
{
    m_Skew = degrees;
    // Worked out when set, so that placing the node again after a move needs no tangents.
    m_Slant = {std::tan(toRadians(degrees.x)), std::tan(toRadians(degrees.y))};
    m_Skewed = degrees != Vec2{};
    m_Moved = true;
}

void Node::setAnchorPoint(Vec2 anchor)
{
    m_Anchor = anchor;
    m_Moved = true;
}

void Node::setPositionedByAnchor(bool byAnchor)
{
    m_PositionedByAnchor = byAnchor;
    m_Moved = true;
}

void Node::setContentSize(Size size)
{
    m_ContentSize = size;
    m_Moved = true;
}

bool Node::isReallyVisible() const
{
    return m_Visible && (!m_Parent || m_Parent->isReallyVisible());
}

const Transform& Node::toParent() const
{
    if (m_Moved)
        m_ToParent = workOutPlace();
    m_Moved = false;
    return m_ToParent;
}

inline Transform Node::workOutPlace() const
{
    Transform place = Transform::placing({}, m_Direction, m_Scale);
    if (m_Skewed)
        place = place * Transform{1, m_Slant.y, m_Slant.x, 1, 0, 0};
    const Vec2 anchor{m_Anchor.x * m_ContentSize.width, m_Anchor.y * m_ContentSize.height};
    // Finds where the lower left corner goes so that the anchor stays put under turning and
    // scaling. For a size of 100 x 50, an anchor of (0.5, 0.5), position (10, 20) and scale 2,
    // turn gives (100, 50): the corner lies at (-90, -30) when positioned by the anchor, else at
    // (-40, -5).
    const Vec2 corner = (m_PositionedByAnchor ? m_Position : m_Position + anchor) - place.turn(anchor);
    place.tx = corner.x;
    place.ty = corner.y;
    return place;
}

Transform Node::toWorld() const
{
    return m_Parent ? m_Parent->toWorld() * toParent() : toParent();
}

const std::vector<RefPtr<Node>>& Node::children() const
{
    // Sorted only when needed. The arrival number keeps children of equal z in the order they were
    // added, which std::sort alone wouldn't.
    if (m_ChildrenUnsorted) {
        m_ChildrenUnsorted = false;
        std::sort(m_Children.begin(), m_Children.end(), [](const Node* first, const Node* second) {
            return std::pair(first->m_Z, first->m_Arrival) < std::pair(second->m_Z, second->m_Arrival);
        });
    }
    return m_Children;
}

void Node::addChild(Node* child, int z)
{
    static uint64_t arrivals = 0;
    if (!child)
        return;

    // Without clean-up, so actions and timers survive a move to another parent. The frame's hold
    // on the child keeps it alive in between.
    child->removeFromParent(false);
    child->m_Parent = this;
    child->m_Z = z;
    child->m_Arrival = ++arrivals;
    // Appending keeps the order unless the last child has a higher z: adding z 0 behind z 5 asks
    // for a sort.
    m_ChildrenUnsorted |= !m_Children.empty() && m_Children.back()->m_Z > z;
    m_Children.emplace_back(child);
    // Comes last, so that the enter hook finds the node already in its parent's list.
    child->setRunning(m_Running);
}

void Node::addChild(Node* child, int z, int tag)
{
    if (child)
        child->setTag(tag);
    addChild(child, z);
}

void Node::removeFromParent(bool withCleanUp)
{
    if (!m_Parent)
        return;

    // The parent's list may hold the last reference, and this node is still at work here.
    keepUntilFrameEnd(this);
    setRunning(false);
    if (withCleanUp)
        cleanUp();
    // Its own exit hook may have removed it already.
    if (Node* parent = std::exchange(m_Parent, nullptr)) {
        auto& siblings = parent->m_Children;
        // Searches from the back, where removeAllChildren takes its children. The base of a
        // reverse iterator lies one past its element, hence the step back.
        siblings.erase(std::find(siblings.rbegin(), siblings.rend(), this).base() - 1);
    }
}

void Node::removeAllChildren(bool cleanUp)
{
    // Asks for the last child anew each time, since exit hooks may change the list.
    while (!m_Children.empty())
        m_Children.back()->removeFromParent(cleanUp);
}

void Node::removeChildByTag(int tag)
{
    if (Node* child = childByTag(tag))
        child->removeFromParent();
}

void Node::setZOrder(int z)
{
    if (m_Parent && z != m_Z)
        m_Parent->m_ChildrenUnsorted = true;
    m_Z = z;
}

Node* Node::childByTag(int tag) const
{
    // Looks at direct children only; where several share a tag, the first in the present order is
    // found.
    for (Node* child : m_Children)
        if (child->m_Tag == tag)
            return child;
    return nullptr;
}

void Node::setRunning(bool running)
{
    if (m_Running == running)
        return;

    // Set before the hooks, so a child added in onEnter starts running at once.
    m_Running = running;
    if (running) {
        onEnter();
    } else {
        director().touches().withdraw(*this);
        onExit();
    }
    // The hooks may add and remove children.
    for (Node* child : std::vector(m_Children))
        if (child->m_Parent == this)
            child->setRunning(m_Running);
}

void Node::cleanUp()
{
    m_Tasks.stopAll();
    for (Node* child : m_Children)
        child->cleanUp();
}

void Node::run(Action action)
{
    m_Tasks.start(makeActionTask(*this, std::move(action)));
}

void Node::startTimer(TimerKey key, float interval, bool repeats, TimerCallback callback)
{
    // A timer started again under the same key replaces the former one.
    m_Tasks.stop(key);
    m_Tasks.start(makeTimer(*this, key, interval, repeats, std::move(callback)));
}

void Node::setTouchEnabled(bool enabled)
{
    m_TouchEnabled = enabled;
    if (!enabled)
        director().touches().withdraw(*this);
}

void Node::setAlwaysAsked(bool always)
{
    m_AlwaysAsked = always;
    if (always)
        director().touches().noteAlwaysAsked(*this);
}

void Node::visit(Renderer& renderer, const Transform& parentToWorld, Rgba inherited)
{
    if (!m_Visible)
        return;

    const Transform world = parentToWorld * toParent();
    const Rgba tint = inherited == Rgba{} ? m_Tint : m_Tint * inherited;
    if (m_Children.empty())
        return draw(renderer, world, tint);
    if (!m_ClipsChildren)
        return drawWithChildren(renderer, world, tint, inherited);

    renderer.pushClip(world.bounds(clipArea()));
    // The clip also covers the node's own picture, not just the children, and has to be popped
    // after them.
    drawWithChildren(renderer, world, tint, inherited);
    renderer.popClip();
}

void Node::drawWithChildren(Renderer& renderer, const Transform& world, Rgba tint, Rgba inherited)
{
    // Colour and opacity cascade separately. If only opacity does, a node with alpha 128 hands on
    // the inherited colour with alpha 128.
    Rgba passed = m_CascadesColor ? tint : inherited;
    passed.a = m_CascadesOpacity ? tint.a : inherited.a;

    // This call sorts the list if need be; the loops then rely on negative z coming first, to be
    // drawn beneath the node, and the rest above it.
    auto child = children().begin();
    for (; child != m_Children.end() && (*child)->m_Z < 0; ++child)
        (*child)->visit(renderer, world, passed);
    draw(renderer, world, tint);
    for (; child != m_Children.end(); ++child)
        (*child)->visit(renderer, world, passed);
}

} // namespace engine
