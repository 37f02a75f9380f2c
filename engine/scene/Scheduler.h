#pragma once

#include <array>
#include <cstring>
#include <functional>
#include <memory>
#include <vector>

namespace engine {

class Node;
class TaskList;

/// Tells the timers of one node apart: the member function that each calls.
class TimerKey {
public:
    TimerKey() = default;
    template <class Function>
    explicit TimerKey(Function function)
    {
        static_assert(sizeof function <= sizeof m_Bytes);
        std::memcpy(m_Bytes.data(), &function, sizeof function);
    }
    bool operator==(const TimerKey&) const = default;

private:
    std::array<char, 2 * sizeof(void*)> m_Bytes{};
};

using TimerCallback = std::function<void(float seconds)>;

/// Sums of frame times fall a hair short of the round numbers that they should reach.
constexpr double kTimeTolerance = 1e-5;

/// Something that goes on in time on one node: an action or a timer.
class Task {
public:
    enum class Kind { Action, Timer };

    Task(Node& node, Kind kind, TimerKey key = {}) : m_Node(node), m_Kind(kind), m_Key(key) {}
    virtual ~Task() = default;

    Node& node() const { return m_Node; }
    bool isStopped() const { return m_List == nullptr; }
    /// May be called at any moment, also by the task itself: it is destroyed only between steps.
    void stop();

private:
    friend class Scheduler;
    friend class TaskList;

    virtual void advance(float seconds) = 0;

    Node& m_Node;
    Kind m_Kind;
    TimerKey m_Key;
    TaskList* m_List = nullptr;
};

/// The tasks of one node, which end with it.
class TaskList {
public:
    ~TaskList() { stopAll(); }

    void start(std::unique_ptr<Task> task);
    bool has(Task::Kind kind) const;
    bool has(TimerKey key) const;
    void stop(Task::Kind kind);
    void stop(TimerKey key);
    void stopAll();

private:
    friend class Task;

    template <class Condition>
    void stopIf(Condition condition);

    std::vector<Task*> m_Tasks;
};

/// Owns all tasks and moves them on, in the order in which they were started.
class Scheduler {
public:
    static Scheduler& instance();

    /// All actions, then all updates and timers. Actions that those start take their first pose before the frame is
    /// drawn.
    void advance(float seconds);

private:
    friend class TaskList;
    using Tasks = std::vector<std::unique_ptr<Task>>;

    static void advance(Tasks& tasks, size_t first, size_t end, float seconds);
    static void sweep(Tasks& tasks);

    Tasks m_Actions;
    Tasks m_Timers;
};

std::unique_ptr<Task> makeTimer(Node& node, TimerKey key, float interval, bool repeats, TimerCallback callback);

} // namespace engine
