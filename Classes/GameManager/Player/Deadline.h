#pragma once

#include <cstdint>

/// A wait that the server has named in seconds. It runs from the moment it was heard of, whether or not the screen
/// that shows it exists yet.
class Deadline {
public:
    void setIn(int64_t seconds);
    /// 0 once it has passed.
    int64_t secondsLeft() const;

private:
    int64_t m_End = 0;
};
