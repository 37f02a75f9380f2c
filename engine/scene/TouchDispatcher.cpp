/*
 * Turns one touch into calls on the nodes that want it. An offer walks the running scene from
 * front to back, sorts those found by priority and asks them in turn until a claimer swallows the
 * touch. Those who claimed it stay in a list of weak pointers, and the later moves and the end or
 * cancel go to that list alone. A guard may delay the offer, which then comes from a longer move
 * or from a step.
 */
#include "TouchDispatcher.h"

#include "Director.h"

#include <algorithm>
#include <climits>
#include <set>

namespace engine {

namespace {

struct Listener {
    RefPtr<Node> node;
    int priority;
};

struct Search {
    Vec2 location;
    /// Those who are always asked, and their ancestors.
    std::set<const Node*> neverSkipped;
    std::vector<Listener> listeners;
};

/// Lists those in the tree of `node` who are asked for a touch, the one drawn in front first.
void collect(Node& node, bool reachable, int ceiling, Search& search)
{
    // A hidden or clipped-off node is still walked through when it leads to an always asked one,
    // but then only such nodes are listed.
    reachable = reachable && node.isVisible();
    if (!reachable && !search.neverSkipped.contains(&node))
        return;
    const bool childrenReachable =
        reachable && !node.shieldsChildren() &&
        (!node.clipsChildren() || node.clipArea().contains(node.toNodeSpace(search.location)));

    const auto& children = node.children();
    // With a shield of -5 among the children, this node and all below it count as -5 at most; one
    // with -10 keeps its own.
    if (reachable)
        for (const Node* child : children)
            if (child->liftsParent() && child->isVisible())
                ceiling = std::min(ceiling, child->touchPriority());

    auto child = children.rbegin();
    for (; child != children.rend() && (*child)->zOrder() >= 0; ++child)
        collect(**child, childrenReachable, ceiling, search);
    if (node.isTouchEnabled() && (reachable || node.isAlwaysAsked()))
        search.listeners.push_back({&node, std::min(ceiling, node.touchPriority())});
    for (; child != children.rend(); ++child)
        collect(**child, childrenReachable, ceiling, search);
}

bool listens(const Node& node)
{
    return node.isTouchEnabled() && node.isRunning();
}

} // namespace

void TouchDispatcher::begin(Vec2 location)
{
    cancel();
    m_Touch = {location, location, location};
    m_IsDown = true;
    m_HeldBack = m_Guard && !m_Guard->mayBegin(m_Touch);
    if (!m_HeldBack)
        offer();
}

void TouchDispatcher::noteStay()
{
    if (m_HeldBack && m_Guard->hasStayed())
        offer();
}

void TouchDispatcher::offer()
{
    m_HeldBack = false;
    Search search{m_Touch.location};
    for (const Node* node : m_AlwaysAsked)
        for (; node; node = node->parent())
            search.neverSkipped.insert(node);
    if (Scene* scene = director().runningScene())
        collect(*scene, true, INT_MAX, search);
    // Stable, so that equal priorities keep the front-to-back order of the search.
    std::ranges::stable_sort(search.listeners, {}, &Listener::priority);

    for (const auto& [node, priority] : search.listeners) {
        // An earlier node's callback may have switched this one off or removed it since the
        // search.
        if (!listens(*node) || !node->onTouchBegan(m_Touch))
            continue;
        if (listens(*node))
            m_Holders.emplace_back(node.get());
        else
            node->onTouchCancelled(m_Touch);
        if (node->swallowsTouches())
            break;
    }
}

void TouchDispatcher::moveTo(Vec2 location)
{
    m_Touch.previousLocation = std::exchange(m_Touch.location, location);
}

void TouchDispatcher::move(Vec2 location)
{
    if (m_HeldBack) {
        if (m_Touch.startLocation.distanceTo(location) <= Touch::kTapSlack)
            return;
        // Offered before the location moves on, so that the nodes see the touch begin where it
        // started.
        offer();
    }
    moveTo(location);
    // One holder may switch the next off.
    for (Node* holder : std::vector(m_Holders))
        if (holder && std::ranges::find(m_Holders, holder, &WeakPtr<Node>::get) != m_Holders.end())
            holder->onTouchMoved(m_Touch);
}

void TouchDispatcher::end(Vec2 location)
{
    moveTo(location);
    // Only a tap that somebody holds is put to the guard; anything else counts without asking.
    const bool counts =
        !m_Guard || m_Holders.empty() || !m_Touch.isTap() || m_Guard->mayEnd(m_Touch, *m_Holders.front());
    finish(counts ? &Node::onTouchEnded : &Node::onTouchCancelled);
}

void TouchDispatcher::cancel()
{
    finish(&Node::onTouchCancelled);
}

void TouchDispatcher::offerAnew()
{
    if (m_IsDown)
        begin(m_Touch.location);
}

void TouchDispatcher::finish(void (Node::*tell)(const Touch&))
{
    m_HeldBack = m_IsDown = false;
    while (!m_Holders.empty()) {
        Node* holder = m_Holders.front();
        // Taken off the list before it is told, so that a withdrawal from within the call finds
        // nothing and doesn't tell it twice.
        m_Holders.erase(m_Holders.begin());
        if (holder)
            (holder->*tell)(m_Touch);
    }
}

void TouchDispatcher::withdraw(Node& node)
{
    if (std::erase_if(m_Holders, [&](const Node* holder) { return holder == &node; }))
        node.onTouchCancelled(m_Touch);
}

void TouchDispatcher::noteAlwaysAsked(Node& node)
{
    std::erase_if(m_AlwaysAsked, [&](const Node* noted) { return !noted || noted == &node; });
    m_AlwaysAsked.emplace_back(&node);
}

} // namespace engine
