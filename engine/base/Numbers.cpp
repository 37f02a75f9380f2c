/*
 * Parses numbers and booleans from text independently of the locale. Input is first trimmed by
 * `bare`; the strict parsers then demand that all the rest is used, while `leadingInteger` ignores
 * what follows.
 */
#include "Numbers.h"

#include <charconv>
#include <cmath>
#include <limits>

namespace engine {

namespace {

constexpr std::string_view Blanks = " \t\r\n\v\f";

/// Without the blanks around it and without a plus sign, which `from_chars` doesn't know.
std::string_view bare(std::string_view text)
{
    // In a text of blanks alone nothing is found, and `npos + 1` wraps to 0, which leaves an empty
    // view.
    text = text.substr(0, text.find_last_not_of(Blanks) + 1);
    text.remove_prefix(std::min(text.find_first_not_of(Blanks), text.size()));
    // "+-5" keeps its plus and is refused, instead of passing as -5.
    if (text.starts_with('+') && !text.starts_with("+-"))
        text.remove_prefix(1);
    return text;
}

template <class Number>
std::optional<Number> parseWhole(std::string_view text)
{
    text = bare(text);
    Number number{};
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    // "12px" stops before its end and gives nothing.
    if (error != std::errc() || end != text.data() + text.size())
        return std::nullopt;
    return number;
}

} // namespace

std::optional<int64_t> parseInteger(std::string_view text)
{
    return parseWhole<int64_t>(text);
}

std::optional<int> parseInt(std::string_view text)
{
    return parseWhole<int>(text);
}

std::optional<float> parseFloat(std::string_view text)
{
    const auto number = parseWhole<float>(text);
    // `from_chars` accepts "inf" and "nan", so they are turned away here.
    return number && std::isfinite(*number) ? number : std::nullopt;
}

std::optional<bool> parseBool(std::string_view text)
{
    text = bare(text);
    if (text == "true" || text == "1")
        return true;
    if (text == "false" || text == "0")
        return false;
    return std::nullopt;
}

int64_t leadingInteger(std::string_view text)
{
    using Limits = std::numeric_limits<int64_t>;
    text = bare(text);
    int64_t number = 0;
    // "12px" gives 12; without any digits `number` keeps its 0.
    if (std::from_chars(text.data(), text.data() + text.size(), number).ec == std::errc::result_out_of_range)
        return text.starts_with('-') ? Limits::min() : Limits::max();
    return number;
}

} // namespace engine
