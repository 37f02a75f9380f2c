#pragma once

#include <string>
#include <string_view>

// Single settings in the table MyTable of the settings database, which the player model opens. One that is missing or
// doesn't check out reads as the fallback, and so does an empty text.

void SetBoolForZRKey(std::string_view key, bool value);
bool GetBoolForZRKey(std::string_view key, bool fallback);

void SetIntegerForZRKey(std::string_view key, int value);
int GetIntegerForZRKey(std::string_view key, int fallback);

void SetStringForZRKey(std::string_view key, std::string_view value);
std::string GetStringForZRKey(std::string_view key, std::string_view fallback);
