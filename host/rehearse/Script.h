#pragma once

#include "Geometry.h"

#include <stdexcept>
#include <string>
#include <vector>

namespace rehearsal {

/// Ends a rehearsal: an expectation that doesn't hold, or a line that makes no sense.
struct Failure : std::runtime_error {
    using runtime_error::runtime_error;
};

/// The words of a line, taken from the left. Asking for one that isn't there, or is of another kind, is a failure.
class Words {
public:
    /// Blanks part words unless they stand in double quotes; # outside of them starts a comment.
    explicit Words(std::string_view line);

    bool empty() const { return m_Next == m_Words.size(); }
    bool nextIsNumber() const;
    /// Passes over the next word if it is this one.
    bool take(std::string_view word);

    std::string word();
    /// A word; `@40007` stands for that row of the text table.
    std::string text();
    int integer();
    int integer(int fallback) { return nextIsNumber() ? integer() : fallback; }
    float number();
    float number(float fallback) { return nextIsNumber() ? number() : fallback; }
    engine::Vec2 point();

    bool operator==(const Words&) const = default;

private:
    struct Word {
        std::string text;
        bool quoted;

        bool operator==(const Word&) const = default;
    };

    std::vector<Word> m_Words;
    size_t m_Next = 0;
};

struct Line {
    std::string place; ///< "file:number"
    std::string source;
    std::vector<Line> block; ///< what stands between this line and its "end"
};

/// The lines of a script, with those of the scripts that it includes.
std::vector<Line> readScript(const std::string& path);

} // namespace rehearsal
