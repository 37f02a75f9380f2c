#pragma once

#include <fmt/core.h>

#include <functional>
#include <string_view>

namespace engine {

enum class LogLevel { Info, Problem };

using LogListener = std::function<void(LogLevel, std::string_view line)>;

/// Sends the lines to `listener` instead of standard error; an empty one ends that. Answers the one before.
LogListener setLogListener(LogListener listener);
void writeLog(LogLevel level, std::string_view line);

/// A line about the ordinary course of things: `logInfo("loaded {}", name)`.
template <class... Values>
void logInfo(fmt::format_string<Values...> format, const Values&... values)
{
    writeLog(LogLevel::Info, fmt::vformat(format, fmt::make_format_args(values...)));
}

/// A line about something that is missing, damaged or refused. Rehearsals fail on one that they don't expect.
template <class... Values>
void logProblem(fmt::format_string<Values...> format, const Values&... values)
{
    writeLog(LogLevel::Problem, fmt::vformat(format, fmt::make_format_args(values...)));
}

} // namespace engine
