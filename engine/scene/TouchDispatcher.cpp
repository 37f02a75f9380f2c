#include "TouchDispatcher.h"

#include "Director.h"

#include <algorithm>
#include <climits>

namespace engine {

namespace {

struct Listener {
    RefPtr<Node> node;
    int priority;
};

/// Lists those in the tree of `node` who are asked for a touch at `location`, the one drawn in front first.
void collect(Node& node, Vec2 location, bool reachable, int ceiling, std::vector<Listener>& listeners)
{
    reachable = reachable && node.isVisible();
    const bool childrenReachable =
        reachable && (!node.clipsChildren() || node.clipArea().contains(node.toNodeSpace(location)));

    const auto& children = node.children();
    if (reachable)
        for (const Node* child : children)
            if (child->liftsParent() && child->isVisible())
                ceiling = std::min(ceiling, child->touchPriority());

    auto child = children.rbegin();
    for (; child != children.rend() && (*child)->zOrder() >= 0; ++child)
        collect(**child, location, childrenReachable, ceiling, listeners);
    if (node.isTouchEnabled() && (reachable || node.isAlwaysAsked()))
        listeners.push_back({&node, std::min(ceiling, node.touchPriority())});
    for (; child != children.rend(); ++child)
        collect(**child, location, childrenReachable, ceiling, listeners);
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

    std::vector<Listener> listeners;
    if (Scene* scene = director().runningScene())
        collect(*scene, location, true, INT_MAX, listeners);
    std::ranges::stable_sort(listeners, {}, &Listener::priority);

    for (const auto& [node, priority] : listeners) {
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
    moveTo(location);
    // One holder may switch the next off.
    for (Node* holder : std::vector(m_Holders))
        if (holder && std::ranges::find(m_Holders, holder, &WeakPtr<Node>::get) != m_Holders.end())
            holder->onTouchMoved(m_Touch);
}

void TouchDispatcher::end(Vec2 location)
{
    moveTo(location);
    finish(&Node::onTouchEnded);
}

void TouchDispatcher::cancel()
{
    finish(&Node::onTouchCancelled);
}

void TouchDispatcher::finish(void (Node::*tell)(const Touch&))
{
    while (!m_Holders.empty()) {
        Node* holder = m_Holders.front();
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

} // namespace engine
