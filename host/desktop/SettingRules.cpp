/*
 * Checks one setting from the command line against a table that pairs each key with a test and
 * with words for what passes. The lookup, the test and the sentence for a failure all hang on that
 * table, so a new setting needs just a new row. Nothing is stored here, which lets the caller
 * check every setting before it writes the first.
 */
#include "SettingRules.h"

#include "Numbers.h"

#include <fmt/format.h>

#include <algorithm>
#include <vector>

namespace {

struct Rule {
    std::string_view key;
    // Stays empty in the rows that use isText: that test never fails, so the sentence that would
    // quote this text is never built.
    std::string_view allowed;
    bool (*fits)(std::string_view value);
};

template <int Least, int Most>
bool isBetween(std::string_view value)
{
    // The result is empty when the value can't be read as a number, so that is tested before the
    // range.
    const auto number = engine::parseInt(value);
    return number && *number >= Least && *number <= Most;
}

bool isSwitch(std::string_view value)
{
    return engine::parseBool(value).has_value();
}

/// The configuration is only ever asked for by plain HTTP, and at the host's root.
bool isServer(std::string_view value)
{
    constexpr std::string_view kScheme = "http://";
    if (!value.starts_with(kScheme))
        return value.empty();
    value.remove_prefix(kScheme.size());
    const std::string_view host = value.substr(0, value.find(':'));
    const auto belongsToHost = [](unsigned char letter) {
        return std::isalnum(letter) || letter == '.' || letter == '-';
    };
    return !host.empty() && std::ranges::all_of(host, belongsToHost) &&
           (host == value || isBetween<1, 65535>(value.substr(host.size() + 1)));
}

bool isText(std::string_view)
{
    return true;
}

constexpr Rule kRules[] = {
    {"Width", "a whole number from 64 to 4096", isBetween<64, 4096>},
    {"Height", "a whole number from 64 to 4096", isBetween<64, 4096>},
    {"Server", "an address like http://127.0.0.1:8080, or nothing for the built-in server", isServer},
    {"MapID", "the number of a stage, from 1 to 65535", isBetween<1, 65535>},
    {"OpenLv", "0 or 1", isBetween<0, 1>},
    {"AccountDomain", {}, isText},
    {"HostMac", {}, isText},
    {"HostAccount", {}, isText},
    {"HostNextAccount", {}, isText},
    {"HostShop", "true or false", isSwitch},
    {"HostReceipt", {}, isText},
};

} // namespace

std::optional<std::string> objectionToSetting(std::string_view key, std::string_view value)
{
    const Rule* rule = std::ranges::find(kRules, key, &Rule::key);
    if (rule == std::end(kRules)) {
        std::vector<std::string_view> keys;
        std::ranges::transform(kRules, std::back_inserter(keys), &Rule::key);
        return fmt::format("\"{}\" is no setting; there are {}.", key, fmt::join(keys, ", "));
    }
    if (!rule->fits(value))
        return fmt::format("{} can't be \"{}\"; it takes {}.", key, value, rule->allowed);
    return {};
}
