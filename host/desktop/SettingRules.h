#pragma once

#include <optional>
#include <string>
#include <string_view>

/// Why a setting from the command line can't be taken, in a sentence that says what is allowed; nothing when it can.
std::optional<std::string> objectionToSetting(std::string_view key, std::string_view value);
