#pragma once

#include <functional>

/// Work that other threads hand to the main one.
namespace engine::MainThread {

/// May be called on any thread.
void post(std::function<void()> work);
/// Does, in order, what was posted before this call; what that posts waits for the next. First thing in a frame.
void drain();
/// Drops what waits.
void clear();

} // namespace engine::MainThread
