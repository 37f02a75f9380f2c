#pragma once

#include <functional>
#include <memory>
#include <vector>

namespace engine {

class Node;
class Task;

/// Bends the share of the time that has passed into the share of the way.
using Curve = std::function<float(float)>;

/// Something that a node does over time. A value: it can be kept, copied and run on any number of nodes.
/// Actions.h has the words to build one from.
class Action {
public:
    class Step;

    explicit Action(std::unique_ptr<Step> step);
    Action(const Action& other);
    Action(Action&&) noexcept;
    Action& operator=(Action other) noexcept;
    ~Action();

    /// In seconds; infinite for what repeats for ever.
    double duration() const;
    Step& step() const { return *m_Step; }

private:
    std::unique_ptr<Step> m_Step;
};

/// Puts a node where it belongs after this share of the way, 0 to 1. It is called with 1 at the end.
using Pose = std::function<void(float share)>;

/// The ground of all timed actions: `begin` looks at the node when the step starts and answers how to move it.
Action tween(float seconds, std::function<Pose(Node&)> begin);

Action sequenceOf(std::vector<Action> steps);
/// Lasts as long as the longest.
Action togetherOf(std::vector<Action> steps);
Action repeat(Action action, int times);
Action forever(Action action);
/// Every timed step inside follows the curve.
Action ease(Action action, const Curve& curve);

template <class... Actions>
std::vector<Action> listActions(Actions... steps)
{
    std::vector<Action> list;
    list.reserve(sizeof...(steps));
    (list.push_back(std::move(steps)), ...);
    return list;
}

template <class... Actions>
Action sequence(Actions... steps)
{
    return sequenceOf(listActions(std::move(steps)...));
}

template <class... Actions>
Action together(Actions... steps)
{
    return togetherOf(listActions(std::move(steps)...));
}

std::unique_ptr<Task> makeActionTask(Node& node, Action action);

} // namespace engine
