#pragma once

#include "Input.h"
#include "Object.h"

#include <vector>

namespace engine {

class Node;

/// Finds who takes a touch, and tells them how it goes on. Nothing is registered: the tree is asked at each touch.
class TouchDispatcher {
public:
    void begin(Vec2 location);
    void move(Vec2 location);
    void end(Vec2 location);
    void cancel();

    /// The touch under way, or the last one.
    const Touch& touch() const { return m_Touch; }

    /// `node` no longer listens: it gets a cancel if it holds the touch.
    void withdraw(Node& node);
    /// Hidden parts of the tree are searched only on the way to such a node.
    void noteAlwaysAsked(Node& node);

private:
    void moveTo(Vec2 location);
    void finish(void (Node::*tell)(const Touch&));

    Touch m_Touch;
    std::vector<WeakPtr<Node>> m_Holders;
    std::vector<WeakPtr<Node>> m_AlwaysAsked;
};

} // namespace engine
