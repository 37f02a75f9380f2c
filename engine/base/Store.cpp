/*
 * Keeps the settings as a map of texts in memory and writes the whole map to the file on a change.
 * Access goes through values(), which first loads the map again when the writable folder is no
 * longer the one it was read from. Typed getters parse what lookUp finds; typed setters make text
 * and hand it to setString, which saves.
 */
#include "Store.h"

#include "Files.h"
#include "Log.h"
#include "Numbers.h"

#include <map>

namespace engine {

namespace {

using Values = std::map<std::string, std::string, std::less<>>;

constexpr std::string_view FileName = "settings.txt";

struct Loaded {
    std::string folder;
    Values values;
};

// The folder starts out empty, so the first access sees a different one and reads the file.
Loaded& loaded()
{
    static Loaded loaded;
    return loaded;
}

// Keeps a setting on one line. "=" stays as it is, which is why setString refuses it in keys.
std::string escaped(std::string_view text)
{
    std::string result;
    for (const char letter : text) {
        switch (letter) {
        case '\\': result += "\\\\"; break;
        case '\n': result += "\\n"; break;
        case '\r': result += "\\r"; break;
        default: result += letter;
        }
    }
    return result;
}

std::string unescaped(std::string_view text)
{
    std::string result;
    for (size_t at = 0; at < text.size(); ++at) {
        if (text[at] != '\\' || at + 1 == text.size()) {
            result += text[at];
            continue;
        }
        const char letter = text[++at];
        result += letter == 'n' ? '\n' : letter == 'r' ? '\r' : letter;
    }
    return result;
}

/// A damaged line costs only itself.
Values readValues(const std::string& path)
{
    const std::string bytes = Files::read(path).value_or("");
    Values values;
    int damaged = 0;
    for (std::string_view rest = bytes; !rest.empty();) {
        std::string_view line = rest.substr(0, rest.find('\n'));
        // The last line may lack its line break, and then line.size() + 1 would reach past the
        // end.
        rest.remove_prefix(std::min(line.size() + 1, rest.size()));
        if (line.ends_with('\r'))
            line.remove_suffix(1);
        // The first "=" divides: "a=b=c" gives the key "a" and the value "b=c". Of a key that
        // stands twice, the later line wins.
        if (const size_t sign = line.find('='); sign != line.npos)
            values[unescaped(line.substr(0, sign))] = unescaped(line.substr(sign + 1));
        else if (!line.empty())
            ++damaged;
    }
    if (damaged > 0)
        logProblem("{}: {} lines that are no settings were passed over", path, damaged);
    return values;
}

Values& values()
{
    if (loaded().folder != Files::writableFolder())
        Store::reload();
    return loaded().values;
}

void save()
{
    std::string bytes;
    for (const auto& [key, value] : values())
        bytes += escaped(key) + '=' + escaped(value) + '\n';
    Files::writeForGood(FileName, bytes);
}

// The view points into the map or at the fallback, so it must be used before that entry changes or
// the map is loaded again.
std::string_view lookUp(std::string_view key, std::string_view fallback = {})
{
    const Values& all = values();
    const auto found = all.find(key);
    return found == all.end() ? fallback : found->second;
}

} // namespace

bool Store::has(std::string_view key)
{
    return values().contains(key);
}

bool Store::getBool(std::string_view key, bool fallback)
{
    return parseBool(lookUp(key)).value_or(fallback);
}

int Store::getInt(std::string_view key, int fallback)
{
    return parseInt(lookUp(key)).value_or(fallback);
}

float Store::getFloat(std::string_view key, float fallback)
{
    return parseFloat(lookUp(key)).value_or(fallback);
}

std::string Store::getString(std::string_view key, std::string_view fallback)
{
    return std::string(lookUp(key, fallback));
}

void Store::setBool(std::string_view key, bool value)
{
    setString(key, value ? "true" : "false");
}

void Store::setInt(std::string_view key, int value)
{
    setString(key, std::to_string(value));
}

void Store::setFloat(std::string_view key, float value)
{
    setString(key, fmt::format("{}", value));
}

void Store::setString(std::string_view key, std::string_view value)
{
    if (key.find('=') != key.npos) {
        logProblem("\"{}\" cannot be the key of a setting", key);
        return;
    }
    // has() is needed because lookUp gives empty text for a missing key too, so a new empty value
    // would look unchanged.
    if (has(key) && lookUp(key) == value)
        return;
    values()[std::string(key)] = value;
    save();
}

void Store::remove(std::string_view key)
{
    if (values().erase(std::string(key)) > 0)
        save();
}

void Store::reload()
{
    const std::string& folder = Files::writableFolder();
    // Goes to loaded() directly, since values() would call reload again. Nothing is put between
    // folder and name, so the folder must end with a separator.
    loaded() = {folder, readValues(folder + std::string(FileName))};
}

} // namespace engine
