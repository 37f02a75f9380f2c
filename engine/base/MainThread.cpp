/*
 * Queues functions from any thread under a mutex for one thread to run.
 */
#include "MainThread.h"

#include <mutex>
#include <utility>
#include <vector>

namespace engine {

namespace {

std::mutex guard;
std::vector<std::function<void()>> waiting;

std::vector<std::function<void()>> takeWaiting()
{
    // Only the swap is locked: work runs and dies after it, so it may post without a deadlock.
    const std::lock_guard lock(guard);
    return std::exchange(waiting, {});
}

} // namespace

void MainThread::post(std::function<void()> work)
{
    const std::lock_guard lock(guard);
    waiting.push_back(std::move(work));
}

void MainThread::drain()
{
    for (const auto& work : takeWaiting())
        work();
}

void MainThread::clear()
{
    takeWaiting();
}

} // namespace engine
