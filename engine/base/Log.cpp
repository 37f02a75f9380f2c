/*
 * Passes each log line to the current listener or, while there is none, to standard error, where
 * problems get a prefix.
 */
#include "Log.h"

#include <cstdio>
#include <utility>

namespace engine {

namespace {
LogListener currentListener;
}

LogListener setLogListener(LogListener listener)
{
    return std::exchange(currentListener, std::move(listener));
}

void writeLog(LogLevel level, std::string_view line)
{
    if (currentListener)
        currentListener(level, line);
    else
        fmt::print(stderr, "{}{}\n", level == LogLevel::Problem ? "problem: " : "", line);
}

} // namespace engine
