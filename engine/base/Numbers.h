#pragma once

#include <cstdint>
#include <optional>
#include <string_view>

namespace engine {

/// The decimal number that `text` is, blanks around it aside; nothing when it is anything else.
std::optional<int64_t> parseInteger(std::string_view text);
/// Likewise, when it fits an `int`.
std::optional<int> parseInt(std::string_view text);
/// Likewise. Numbers use a point, whatever the locale, and are finite.
std::optional<float> parseFloat(std::string_view text);
/// "true" or "1", "false" or "0".
std::optional<bool> parseBool(std::string_view text);

/// The decimal number that `text` begins with, 0 when there is none: `atoi` for views, and defined for every input.
int64_t leadingInteger(std::string_view text);

} // namespace engine
