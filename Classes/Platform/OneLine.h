#pragma once

#include <algorithm>
#include <string>
#include <string_view>

/// For a name or title that somebody else has chosen: line breaks and other control characters become blanks.
inline std::string asOneLine(std::string_view text)
{
    std::string line(text);
    std::ranges::replace_if(
        line, [](unsigned char letter) { return letter < ' '; }, ' ');
    return line;
}
