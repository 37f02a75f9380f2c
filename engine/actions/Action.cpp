/*
 * Runs actions as trees of steps that are told the time since their start, not the time since the
 * last frame. A task adds up the seconds of the frames and advances the root step to the sum;
 * Sequence and Together pass the time down to their children, and a Tween turns it into a share of
 * its length and poses the node. Steps keep their progress in themselves, so copying an action
 * clones its whole tree.
 */
#include "Action.h"

#include "Node.h"

#include <algorithm>
#include <limits>

namespace engine {

/// One piece of an action. It is started, then sought to later and later moments, then finished; after that it can be
/// started again.
class Action::Step {
public:
    explicit Step(double duration) : duration(duration) {}
    virtual ~Step() = default;

    virtual std::unique_ptr<Step> clone() const = 0;
    virtual void follow(const Curve& curve) = 0;
    virtual void start(Task& task) = 0;
    virtual void seek(Task& task, double time) = 0;
    virtual void finish(Task& task) = 0;

    /// Answers whether that is its end.
    bool advanceTo(Task& task, double time)
    {
        const bool over = time + kTimeTolerance >= duration;
        // The time can be slightly below 0, because the tolerance may end the step before this one
        // a little early.
        over ? finish(task) : seek(task, std::max(time, 0.0));
        return over;
    }

    const double duration;
};

namespace {

constexpr double kEndless = std::numeric_limits<double>::infinity();

template <class Derived>
class CopyableStep : public Action::Step {
public:
    using Step::Step;
    std::unique_ptr<Step> clone() const override
    {
        // Copying a step that holds actions copies these too, and Action's copy constructor clones
        // their steps in turn.
        return std::make_unique<Derived>(static_cast<const Derived&>(*this));
    }
};

class Tween : public CopyableStep<Tween> {
public:
    // A tween of no length is finished by advanceTo without being sought, so seek doesn't divide
    // by zero.
    Tween(float seconds, std::function<Pose(Node&)> begin)
        : CopyableStep(seconds > 0 ? seconds : 0), m_Begin(std::move(begin))
    {
    }

    void follow(const Curve& curve) override { m_Curve = curve; }
    // Asked again at each start, so a repeated tween gets a new pose from the node as it then
    // stands.
    void start(Task& task) override { m_Pose = m_Begin(task.node()); }

    void seek(Task&, double time) override
    {
        const auto share = static_cast<float>(time / duration);
        m_Pose(m_Curve ? m_Curve(share) : share);
    }

    // Passes 1 itself, not the curve's value, so the end is exact whatever the curve.
    void finish(Task&) override { m_Pose(1); }

private:
    std::function<Pose(Node&)> m_Begin;
    Pose m_Pose;
    Curve m_Curve;
};

/// Steps one after the other, `rounds` times over.
class Sequence : public CopyableStep<Sequence> {
public:
    // Endless is a case of its own because infinity times a length of 0 isn't a number. The count
    // covers all rounds: 3 rounds of 2 steps make 6.
    Sequence(std::vector<Action> steps, double rounds)
        : CopyableStep(rounds == kEndless ? kEndless : rounds * lengthOf(steps)), m_Steps(std::move(steps)),
          m_Count(rounds * static_cast<double>(m_Steps.size()))
    {
    }

    void follow(const Curve& curve) override
    {
        for (const Action& action : m_Steps)
            action.step().follow(curve);
    }

    void start(Task&) override
    {
        m_Index = 0;
        m_Offset = 0;
        m_Started = false;
    }

    void seek(Task& task, double time) override
    {
        // One call may pass several steps. With two steps of 0.5 and a time of 0.7, the first is
        // finished and the second started and sought to 0.2.
        while (static_cast<double>(m_Index) < m_Count && goesOn(task)) {
            Step& step = current();
            if (!std::exchange(m_Started, true))
                step.start(task);
            if (!step.advanceTo(task, time - m_Offset))
                return;
            // Adds the step's length, not the time reached, so what a frame overshoots goes to the
            // next step and rounds don't drift.
            m_Offset += step.duration;
            m_Started = false;
            ++m_Index;
            // A round of no length that repeats for ever runs once a frame.
            if (m_Count == kEndless && m_Offset == 0 && m_Index % m_Steps.size() == 0)
                return;
        }
    }

    // The extra second makes sure that rounding in the summed lengths leaves no step unfinished.
    void finish(Task& task) override { seek(task, duration + 1); }

private:
    static double lengthOf(const std::vector<Action>& steps)
    {
        double length = 0;
        for (const Action& step : steps)
            length += step.duration();
        return length;
    }

    // Needs at least one step; seek compares m_Index with m_Count first, which fails for an empty
    // list.
    Step& current() const { return m_Steps[m_Index % m_Steps.size()].step(); }

    /// A node that leaves the scene in one step still does those of the same moment: remove, then call.
    bool goesOn(const Task& task) const
    {
        return !task.isStopped() || (!task.node().isRunning() && current().duration == 0);
    }

    std::vector<Action> m_Steps;
    double m_Count;
    size_t m_Index = 0;
    double m_Offset = 0;
    bool m_Started = false;
};

class Together : public CopyableStep<Together> {
public:
    explicit Together(std::vector<Action> steps) : CopyableStep(longestOf(steps)), m_Steps(std::move(steps)) {}

    void follow(const Curve& curve) override
    {
        for (const Action& action : m_Steps)
            action.step().follow(curve);
    }

    void start(Task& task) override
    {
        // A repeated action starts here again, so the marks of the last round must go.
        m_Finished.assign(m_Steps.size(), false);
        for (const Action& action : m_Steps)
            action.step().start(task);
    }

    void seek(Task& task, double time) override
    {
        // Asks before each child, since the one before may have stopped the task. Children that
        // are over are skipped while longer ones go on.
        for (size_t index = 0; index < m_Steps.size() && !task.isStopped(); ++index)
            if (!m_Finished[index])
                m_Finished[index] = m_Steps[index].step().advanceTo(task, time);
    }

    void finish(Task& task) override { seek(task, duration); }

private:
    static double longestOf(const std::vector<Action>& steps)
    {
        double longest = 0;
        for (const Action& step : steps)
            longest = std::max(longest, step.duration());
        return longest;
    }

    std::vector<Action> m_Steps;
    std::vector<bool> m_Finished;
};

class ActionTask : public Task {
public:
    ActionTask(Node& node, Action action) : Task(node, Kind::Action), m_Action(std::move(action)) {}

private:
    void advance(float seconds) override
    {
        // Started with the first frame and not on construction, so tweens see the node as it is
        // then.
        if (!std::exchange(m_Started, true))
            m_Action.step().start(*this);
        m_Time += seconds;
        if (m_Action.step().advanceTo(*this, m_Time))
            stop();
    }

    Action m_Action;
    double m_Time = 0;
    bool m_Started = false;
};

} // namespace

Action::Action(std::unique_ptr<Step> step) : m_Step(std::move(step)) {}
Action::Action(const Action& other) : m_Step(other.m_Step->clone()) {}
Action::Action(Action&&) noexcept = default;
Action::~Action() = default;

// Taking the argument by value serves copies and moves alike.
Action& Action::operator=(Action other) noexcept
{
    m_Step = std::move(other.m_Step);
    return *this;
}

double Action::duration() const
{
    return m_Step->duration;
}

Action tween(float seconds, std::function<Pose(Node&)> begin)
{
    return Action(std::make_unique<Tween>(seconds, std::move(begin)));
}

Action sequenceOf(std::vector<Action> steps)
{
    return Action(std::make_unique<Sequence>(std::move(steps), 1));
}

Action togetherOf(std::vector<Action> steps)
{
    return Action(std::make_unique<Together>(std::move(steps)));
}

Action repeat(Action action, int times)
{
    // A negative number counts as 0, which gives an action that ends at once without starting its
    // step.
    return Action(std::make_unique<Sequence>(listActions(std::move(action)), std::max(times, 0)));
}

Action forever(Action action)
{
    return Action(std::make_unique<Sequence>(listActions(std::move(action)), kEndless));
}

Action ease(Action action, const Curve& curve)
{
    // Each tween inside follows the curve over its own length, not the action as a whole.
    action.step().follow(curve);
    return action;
}

std::unique_ptr<Task> makeActionTask(Node& node, Action action)
{
    return std::make_unique<ActionTask>(node, std::move(action));
}

} // namespace engine
