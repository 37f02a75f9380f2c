#include "Scheduler.h"

#include "Node.h"

#include <algorithm>

namespace engine {

namespace {

class Timer : public Task {
public:
    Timer(Node& node, TimerKey key, float interval, bool repeats, TimerCallback callback)
        : Task(node, Kind::Timer, key), m_Callback(std::move(callback)), m_Interval(interval), m_Repeats(repeats)
    {
    }

private:
    void advance(float seconds) override
    {
        if (m_Interval <= 0)
            return fire(seconds);

        m_Elapsed += seconds;
        while (!isStopped() && m_Elapsed + kTimeTolerance >= m_Interval) {
            m_Elapsed -= m_Interval;
            fire(m_Interval);
        }
    }

    void fire(float seconds)
    {
        // Stopped first, so that the callback can schedule itself anew.
        if (!m_Repeats)
            stop();
        m_Callback(seconds);
    }

    TimerCallback m_Callback;
    double m_Elapsed = 0;
    float m_Interval;
    bool m_Repeats;
};

} // namespace

std::unique_ptr<Task> makeTimer(Node& node, TimerKey key, float interval, bool repeats, TimerCallback callback)
{
    return std::make_unique<Timer>(node, key, interval, repeats, std::move(callback));
}

void Task::stop()
{
    if (TaskList* list = std::exchange(m_List, nullptr))
        std::erase(list->m_Tasks, this);
}

void TaskList::start(std::unique_ptr<Task> task)
{
    Scheduler& scheduler = Scheduler::instance();
    task->m_List = this;
    m_Tasks.push_back(task.get());
    (task->m_Kind == Task::Kind::Action ? scheduler.m_Actions : scheduler.m_Timers).push_back(std::move(task));
}

bool TaskList::has(Task::Kind kind) const
{
    return std::ranges::find(m_Tasks, kind, &Task::m_Kind) != m_Tasks.end();
}

bool TaskList::has(TimerKey key) const
{
    return std::ranges::find(m_Tasks, key, &Task::m_Key) != m_Tasks.end();
}

template <class Condition>
void TaskList::stopIf(Condition condition)
{
    for (Task* task : m_Tasks)
        if (condition(*task))
            task->m_List = nullptr;
    std::erase_if(m_Tasks, [](const Task* task) { return task->isStopped(); });
}

void TaskList::stop(Task::Kind kind)
{
    stopIf([kind](const Task& task) { return task.m_Kind == kind; });
}

void TaskList::stop(TimerKey key)
{
    stopIf([key](const Task& task) { return task.m_Key == key; });
}

void TaskList::stopAll()
{
    stopIf([](const Task&) { return true; });
}

Scheduler& Scheduler::instance()
{
    static auto* scheduler = new Scheduler; // outlives every node
    return *scheduler;
}

void Scheduler::advance(float seconds)
{
    size_t posed = m_Actions.size();
    advance(m_Actions, 0, posed, seconds);
    advance(m_Timers, 0, m_Timers.size(), seconds);

    // A first pose may start further actions; one that restarts itself without end must not hold the frame.
    constexpr int kMostRounds = 4;
    for (int round = 0; round < kMostRounds && posed < m_Actions.size(); ++round) {
        const size_t first = std::exchange(posed, m_Actions.size());
        advance(m_Actions, first, posed, 0);
    }

    sweep(m_Actions);
    sweep(m_Timers);
}

void Scheduler::advance(Tasks& tasks, size_t first, size_t end, float seconds)
{
    // By index: the list grows while it is walked. A running node that is removed lives to the end of the frame.
    for (size_t index = first; index < end; ++index) {
        Task& task = *tasks[index];
        if (!task.isStopped() && task.node().isRunning() && !task.node().isPaused())
            task.advance(seconds);
    }
}

void Scheduler::sweep(Tasks& tasks)
{
    // They die only once the list is whole again, because what their callbacks hold may start or stop others.
    Tasks stopped;
    for (auto& task : tasks)
        if (task->isStopped())
            stopped.push_back(std::move(task));
    if (!stopped.empty())
        std::erase(tasks, nullptr);
}

} // namespace engine
