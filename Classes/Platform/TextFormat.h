#pragma once

#include <array>
#include <concepts>
#include <cstdint>
#include <span>
#include <string>
#include <string_view>
#include <type_traits>
#include <variant>

/// One argument of `formatString`: a whole number, a fraction or a text.
struct FormatValue {
    template <class T>
    FormatValue(const T& value)
    {
        if constexpr (std::is_convertible_v<T, const char*>)
            held = textAt(value);
        else if constexpr (std::is_convertible_v<T, std::string_view>)
            held = std::string_view(value);
        else if constexpr (std::is_enum_v<T>)
            held = static_cast<int64_t>(value);
        else if constexpr (std::floating_point<decltype(+value)>)
            held = static_cast<double>(+value);
        else if constexpr (std::signed_integral<decltype(+value)>)
            held = int64_t{+value};
        else
            held = uint64_t{+value};
    }

    std::variant<int64_t, uint64_t, double, std::string_view> held;

private:
    static std::string_view textAt(const char* text) { return text ? text : ""; }
};

std::string formatValues(std::string_view format, std::span<const FormatValue> values);

/// The formatter for formats that come from data. It knows `%d %i %u %x %s %f %%`, with the flags `-`, `+` and `0`,
/// width, precision and lengths (`%lld`, `%02d`, `%.2f`). A conversion that has no argument, or one of another kind,
/// is printed as it stands, and so is any other `%` ("20% stronger"). Arguments left over are ignored.
template <class... Values>
std::string formatString(std::string_view format, const Values&... values)
{
    return formatValues(format, std::array<FormatValue, sizeof...(Values)>{FormatValue(values)...});
}

/// The package's wording (words.xml) for a text that stands in the program; the text itself when there is none.
std::string word(std::string_view text);
