#pragma once

#include <nlohmann/json.hpp>

#include <optional>
#include <string_view>

// Slow to compile: include it in source files only.

namespace engine {

using Json = nlohmann::json;

/// What is missing, damaged or nested deeper than 64 gives one log line and nothing.
std::optional<Json> loadJson(std::string_view fileName);
/// `origin` names the text in the log line.
std::optional<Json> parseJson(std::string_view text, std::string_view origin);

// Members of an object. None of these throws: what is missing or of another kind gives the fallback.
std::string_view jsonString(const Json& object, const char* key, std::string_view fallback = {});
int jsonInt(const Json& object, const char* key, int fallback = 0);
float jsonFloat(const Json& object, const char* key, float fallback = 0);
bool jsonBool(const Json& object, const char* key, bool fallback = false);
/// An empty array or object stands in for what is missing.
const Json& jsonArray(const Json& object, const char* key);
const Json& jsonObject(const Json& object, const char* key);

} // namespace engine
