#pragma once

#include <string>
#include <string_view>

/// Small values that outlive the program: "settings.txt" in the writable folder, a line `key=value` for each.
///
/// A change is in the file when the setter returns, so there is nothing to flush. All values are kept as text: a tool
/// sets any of them with `setString` ("true", "12", "1.5"). One that isn't of the kind asked for gives the fallback.
namespace engine::Store {

bool has(std::string_view key);
bool getBool(std::string_view key, bool fallback = false);
int getInt(std::string_view key, int fallback = 0);
float getFloat(std::string_view key, float fallback = 0);
std::string getString(std::string_view key, std::string_view fallback = {});

void setBool(std::string_view key, bool value);
void setInt(std::string_view key, int value);
void setFloat(std::string_view key, float value);
void setString(std::string_view key, std::string_view value);
void remove(std::string_view key);

/// Forgets what is in memory and reads the file again, as a new start of the program would.
void reload();

} // namespace engine::Store
