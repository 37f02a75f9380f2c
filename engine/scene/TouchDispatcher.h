#pragma once

#include "Input.h"
#include "Object.h"

#include <memory>
#include <vector>

namespace engine {

class Node;

/// Is asked about every touch before the nodes hear of it.
class TouchGuard {
public:
    virtual ~TouchGuard() = default;
    /// Whether the nodes are offered the touch at once. If not, they get it only if it becomes a drag or stays.
    virtual bool mayBegin(const Touch& touch) = 0;
    /// Asked at each step about a touch that is held back: whether it has stayed long enough.
    virtual bool hasStayed() = 0;
    /// Whether a tap counts for `taker`, who claimed it first. If not, all who hold it get a cancel.
    virtual bool mayEnd(const Touch& tap, const Node& taker) = 0;
};

/// Finds who takes a touch, and tells them how it goes on. Nothing is registered: the tree is asked at each touch.
class TouchDispatcher {
public:
    void begin(Vec2 location);
    void move(Vec2 location);
    void end(Vec2 location);
    void cancel();
    /// To be called at each step.
    void noteStay();
    /// Takes the touch under way from whoever holds it. It begins anew, for a node that listens only now.
    void offerAnew();

    void setGuard(std::unique_ptr<TouchGuard> guard) { m_Guard = std::move(guard); }

    /// The touch under way, or the last one.
    const Touch& touch() const { return m_Touch; }

    /// `node` no longer listens: it gets a cancel if it holds the touch.
    void withdraw(Node& node);
    /// Hidden parts of the tree are searched only on the way to such a node.
    void noteAlwaysAsked(Node& node);

private:
    void offer();
    void moveTo(Vec2 location);
    void finish(void (Node::*tell)(const Touch&));

    Touch m_Touch;
    bool m_IsDown = false;
    std::unique_ptr<TouchGuard> m_Guard;
    bool m_HeldBack = false; ///< the nodes haven't been offered the touch
    std::vector<WeakPtr<Node>> m_Holders;
    std::vector<WeakPtr<Node>> m_AlwaysAsked;
};

} // namespace engine
