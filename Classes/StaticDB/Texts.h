#pragma once

#include "TextFormat.h"

#include <cstdint>
#include <string>

/// A text of the text table; empty for 0, and with a problem in the log for one that is missing.
/// Allocates nothing.
const std::string& textOf(uint16_t id);

/// A text of the text table with its gaps filled: `formatText(40198, price)`.
template <class... Values>
std::string formatText(uint16_t id, const Values&... values)
{
    return formatString(textOf(id), values...);
}
