#pragma once

#include "Log.h"

#include <string>
#include <utility>
#include <vector>

/// Collects the log for as long as it lives: `EXPECT_THAT(log.problems, ElementsAre(HasSubstr("hero.csv")))`.
class LogCapture {
public:
    LogCapture()
    {
        m_Before = engine::setLogListener([this](engine::LogLevel level, std::string_view line) {
            (level == engine::LogLevel::Problem ? problems : infos).emplace_back(line);
        });
    }
    LogCapture(const LogCapture&) = delete;
    LogCapture& operator=(const LogCapture&) = delete;
    ~LogCapture() { engine::setLogListener(std::move(m_Before)); }

    /// The problems since this was last called.
    std::vector<std::string> takeProblems() { return std::exchange(problems, {}); }

    std::vector<std::string> problems;
    std::vector<std::string> infos;

private:
    engine::LogListener m_Before;
};
