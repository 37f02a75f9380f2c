/*
 * Sets server options from pairs of words and lists them for the help text. Both work from one
 * table, whose rows hold a name, the texts for the help and a function that reads the value. These
 * functions share a few small parsers, which answer false for a value that makes no sense and then
 * leave the option as it was. A new option therefore needs a field in ServerOptions and one row
 * here.
 */
#include "ServerOptions.h"

#include "Files.h"
#include "Numbers.h"

#include <filesystem>
#include <limits>

namespace server {

namespace {

using Text = std::string_view;

// The setter is a plain function pointer, which lets the table be a constant; a lambda in it must
// not capture anything.
struct Option {
    Text name;
    Text value;
    Text meaning;
    bool (*set)(ServerOptions&, Text value);
};

template <class Number>
bool setNumber(Number& target, Text text)
{
    // What can't be parsed becomes -1, so one test catches it together with negative numbers. The
    // limit comes from the target: a port takes 65535 but not 65536, and a bool, whose maximum is
    // 1, takes just 0 and 1.
    const int64_t number = engine::parseInteger(text).value_or(-1);
    if (number < 0 || number > std::numeric_limits<Number>::max())
        return false;
    target = static_cast<Number>(number);
    return true;
}

bool setSeconds(double& target, Text text)
{
    // Here too -1 stands for what can't be parsed; 0 is accepted and means no delay.
    const float seconds = engine::parseFloat(text).value_or(-1);
    if (seconds >= 0)
        target = seconds;
    return seconds >= 0;
}

bool setSeed(ServerOptions& options, Text text)
{
    // Read into a plain number first, because the option itself is optional and must stay unset
    // when the text is wrong. A seed of 0 is a seed like others.
    uint32_t seed = 0;
    return setNumber(seed, text) && (options.seed = seed, true);
}

// Any text will do. It returns true so that it can end a chain of checks.
bool setText(std::string& target, Text text)
{
    target = text;
    return true;
}

// Adds to the types given before, so the option may be repeated; a type given twice counts once.
bool addType(std::set<uint16_t>& types, Text text)
{
    uint16_t type = 0;
    return setNumber(type, text) && (types.insert(type), true);
}

// Paths must begin with a slash, the form in which the options keep the paths of web pages.
bool addPath(std::set<std::string>& paths, Text path)
{
    return path.starts_with('/') && (paths.emplace(path), true);
}

/// The first word, and what follows it.
std::pair<Text, Text> split(Text text, char separator = ' ')
{
    // Only the first separator counts, so "/news Hello there" gives "/news" and "Hello there".
    // Without one the whole text is the first part and the second is empty.
    const size_t end = text.find(separator);
    return {text.substr(0, end), end == Text::npos ? Text() : text.substr(end + 1)};
}

/// Files are named as on a command line: from the working folder.
std::string fullPath(Text name)
{
    // With an error code the call doesn't throw; a failure gives an empty path instead.
    std::error_code ignored;
    return std::filesystem::absolute(name, ignored);
}

// The file is read right here and its text kept, so later changes to the file have no effect until
// the option is set again.
bool readPreparedAccount(ServerOptions& options, Text file)
{
    const auto text = engine::Files::read(fullPath(file));
    return text && setText(options.preparedAccount, *text);
}

bool addPatch(ServerOptions& options, Text value)
{
    const auto [numberText, file] = split(value);
    int number = 0;
    // The order matters: the map makes an entry as soon as it is indexed, so the number and the
    // file must have passed before. The same number again replaces the path.
    return setNumber(number, numberText) && engine::Files::exists(fullPath(file)) &&
           setText(options.patches[number], fullPath(file));
}

bool setServerNames(ServerOptions& options, Text names)
{
    // The new names replace the old ones, the default included; an empty value leaves none.
    options.serverNames.clear();
    // Takes one name a round: "A,B" gives A, then B. A comma at the end adds nothing, while two in
    // a row give an empty name between them.
    for (; !names.empty(); names = split(names, ',').second)
        options.serverNames.emplace_back(split(names, ',').first);
    return true;
}

bool replacePage(ServerOptions& options, Text value)
{
    const auto [path, body] = split(value);
    // The rest of the line is the page, spaces included; a path alone makes the page empty.
    return path.starts_with('/') && setText(options.mischief.replacedPages[std::string(path)], body);
}

bool behave(ServerOptions& options, Text)
{
    // Puts all of it back to the defaults at once, the collected types and paths too. A new kind
    // of mischief is covered as long as it lives in this struct.
    options.mischief = {};
    return true;
}

// clang-format off
constexpr Option kOptions[] = {
    {"port", "PORT", "of the web pages; 0 for any", [](ServerOptions& o, Text v) { return setNumber(o.webPort, v); }},
    {"middle-port", "PORT", "of the middle server", [](ServerOptions& o, Text v) { return setNumber(o.middlePort, v); }},
    {"login-port", "PORT", "of the login server", [](ServerOptions& o, Text v) { return setNumber(o.loginPort, v); }},
    {"game-port", "PORT", "of the game server", [](ServerOptions& o, Text v) { return setNumber(o.gamePort, v); }},
    {"accounts", "FILE", "where accounts are kept", [](ServerOptions& o, Text v) { return setText(o.accountFile, fullPath(v)); }},
    {"seed", "NUMBER", "the same drops, helpers and fights each time", setSeed},
    {"prepare", "FILE", "what new accounts start from", readPreparedAccount},
    {"account", "LINE;LINE", "the same, without a file", [](ServerOptions& o, Text v) { return setText(o.preparedAccount, v); }},
    {"servers", "NAME,NAME", "what a publisher account may choose from", setServerNames},
    {"maintenance", "TEXT", "keeps players out", [](ServerOptions& o, Text v) { return setText(o.maintenance, v); }},
    {"notice", "TEXT", "the announcement in the hub", [](ServerOptions& o, Text v) { return setText(o.notice, v); }},
    {"support", "0|1", "shows Help in the settings", [](ServerOptions& o, Text v) { return setNumber(o.support, v); }},
    {"newest-version", "X.Y.Z", "older clients may update", [](ServerOptions& o, Text v) { return setText(o.newestVersion, v); }},
    {"oldest-version", "X.Y.Z", "older clients must update", [](ServerOptions& o, Text v) { return setText(o.oldestVersion, v); }},
    {"patch", "NUMBER FILE", "offers a zip archive", addPatch},
    {"away", "0|1", "hangs up on whoever connects", [](ServerOptions& o, Text v) { return setNumber(o.mischief.away, v); }},
    {"delay", "SECONDS", "holds every answer back", [](ServerOptions& o, Text v) { return setSeconds(o.mischief.delay, v); }},
    {"trickle", "0|1", "sends messages in halves", [](ServerOptions& o, Text v) { return setNumber(o.mischief.trickle, v); }},
    {"drop", "TYPE", "loses these requests", [](ServerOptions& o, Text v) { return addType(o.mischief.dropped, v); }},
    {"refuse", "TYPE", "refuses these requests", [](ServerOptions& o, Text v) { return addType(o.mischief.refused, v); }},
    {"disk-full", "0|1", "can't save any account", [](ServerOptions& o, Text v) { return setNumber(o.mischief.diskFull, v); }},
    {"close-after", "COUNT", "hangs up after so many messages", [](ServerOptions& o, Text v) { return setNumber(o.mischief.closeAfter, v); }},
    {"cut", "NUMBER", "hangs up within this message", [](ServerOptions& o, Text v) { return setNumber(o.mischief.cutMessage, v); }},
    {"fail-page", "PATH", "answers it with status 500", [](ServerOptions& o, Text v) { return addPath(o.mischief.failingPages, v); }},
    {"cut-page", "PATH", "hangs up halfway through it", [](ServerOptions& o, Text v) { return addPath(o.mischief.cutPages, v); }},
    {"page", "PATH TEXT", "answers it with this text", replacePage},
    {"behave", "", "ends all mischief", behave},
};
// clang-format on

} // namespace

// An unknown name and a bad value give the same false, so a caller can't tell which it was.
bool ServerOptions::set(std::string_view name, std::string_view value)
{
    const auto option = std::ranges::find(kOptions, name, &Option::name);
    return option != std::end(kOptions) && option->set(*this, value);
}

std::string ServerOptions::help()
{
    std::string lines;
    // Name and value are joined first, so that the pair is padded as a whole: "port PORT" has 9
    // characters and gets 15 spaces. A pair longer than 24 isn't cut but would push its meaning
    // out of the column.
    for (const Option& option : kOptions)
        lines += fmt::format("  --{:<24}{}\n", fmt::format("{} {}", option.name, option.value), option.meaning);
    return lines;
}

} // namespace server
