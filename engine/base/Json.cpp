/*
 * Turns text or files into JSON trees and reads members from them without throwing. Loading goes
 * through parsing, which checks the depth first and turns exceptions into a log line; the typed
 * readers share one lookup that yields a null value for what is missing, so each needs only a
 * check of the kind.
 */
#include "Json.h"

#include "Files.h"
#include "Log.h"

#include <cmath>
#include <limits>

namespace engine {

namespace {

constexpr int DeepestNesting = 64;

// Counts open brackets without parsing and stops at the 65th level. Brackets inside strings don't
// count, and a backslash there skips the next character, so `\"` doesn't end the string.
bool isNestedTooDeeply(std::string_view text)
{
    int depth = 0;
    bool inString = false;
    for (size_t at = 0; at < text.size() && depth <= DeepestNesting; ++at) {
        const char letter = text[at];
        if (letter == '"')
            inString = !inString;
        else if (inString)
            at += letter == '\\' ? 1 : 0;
        else if (letter == '[' || letter == '{')
            ++depth;
        else if (letter == ']' || letter == '}')
            --depth;
    }
    return depth > DeepestNesting;
}

// `find` gives `end()` for anything that isn't an object, so a wrong parent acts like a missing
// member.
const Json& member(const Json& object, const char* key)
{
    static const Json nothing;
    const auto found = object.find(key);
    return found == object.end() ? nothing : *found;
}

template <class Number>
Number numberOr(const Json& value, Number fallback)
{
    // The range is checked before the cast, which would be undefined outside it. For an int, 3.9
    // becomes 3 and 3000000000 gives the fallback.
    const bool fits = value.is_number() && std::abs(value.get<double>()) <= std::numeric_limits<Number>::max();
    return fits ? static_cast<Number>(value.get<double>()) : fallback;
}

} // namespace

std::optional<Json> loadJson(std::string_view fileName)
{
    if (const auto text = Files::read(fileName))
        return parseJson(*text, fileName);
    logProblem("{} is missing", fileName);
    return std::nullopt;
}

std::optional<Json> parseJson(std::string_view text, std::string_view origin)
{
    if (isNestedTooDeeply(text)) {
        logProblem("{} is refused: it is nested too deeply", origin);
        return std::nullopt;
    }
    try {
        return Json::parse(text);
    } catch (const Json::exception& error) {
        logProblem("{} is damaged: {:.200}", origin, error.what());
        return std::nullopt;
    }
}

std::string_view jsonString(const Json& object, const char* key, std::string_view fallback)
{
    const Json& value = member(object, key);
    // The view points into `object`, or to the caller's fallback, and must not outlive it.
    return value.is_string() ? std::string_view(value.get_ref<const std::string&>()) : fallback;
}

int jsonInt(const Json& object, const char* key, int fallback)
{
    return numberOr(member(object, key), fallback);
}

float jsonFloat(const Json& object, const char* key, float fallback)
{
    return numberOr(member(object, key), fallback);
}

bool jsonBool(const Json& object, const char* key, bool fallback)
{
    const Json& value = member(object, key);
    return value.is_boolean() ? value.get<bool>() : fallback;
}

const Json& jsonArray(const Json& object, const char* key)
{
    static const Json empty = Json::array();
    const Json& value = member(object, key);
    return value.is_array() ? value : empty;
}

const Json& jsonObject(const Json& object, const char* key)
{
    static const Json empty = Json::object();
    const Json& value = member(object, key);
    return value.is_object() ? value : empty;
}

} // namespace engine
