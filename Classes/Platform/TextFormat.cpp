/*
 * Formats values in the manner of printf, but checks each conversion against the value it gets.
 * `formatValues` walks from one percent sign to the next; `readConversion` parses what follows it,
 * and `convert` turns the next value into text. There the type held in the value picks an overload
 * of `spell`, which answers nothing when the kind doesn't suit, and the conversion's own text is
 * printed instead. Separately, `word` looks up wording in a map that lasts between calls and is
 * read again when `Files::generation()` changes.
 */
#include "TextFormat.h"

#include "Files.h"
#include "Utf8.h"
#include "Xml.h"

#include <algorithm>
#include <map>
#include <optional>

#include <fmt/core.h>

namespace {

struct Conversion {
    bool alignsLeft = false;
    bool showsPlus = false;
    bool fillsWithZeros = false;
    size_t width = 0;
    std::optional<size_t> precision;
    char kind = 0;
    /// As it stands in the format.
    std::string_view source;
};

bool skip(std::string_view& text, std::string_view prefix)
{
    if (!text.starts_with(prefix))
        return false;
    text.remove_prefix(prefix.size());
    return true;
}

/// Two digits at most, so that no text can ask for gigabytes of blanks.
size_t takeCount(std::string_view& text)
{
    size_t count = 0;
    // A third digit stays in the text, where it can't pass for a kind: "%100d" reads width 10,
    // meets "0" and counts as no conversion.
    for (int digits = 0; digits < 2 && !text.empty() && text[0] >= '0' && text[0] <= '9'; ++digits) {
        count = count * 10 + (text[0] - '0');
        text.remove_prefix(1);
    }
    return count;
}

/// `text` begins with a percent sign.
std::optional<Conversion> readConversion(std::string_view text)
{
    Conversion conversion;
    std::string_view rest = text.substr(1);
    while (true) {
        if (skip(rest, "-"))
            conversion.alignsLeft = true;
        else if (skip(rest, "+"))
            conversion.showsPlus = true;
        else if (skip(rest, "0"))
            conversion.fillsWithZeros = true;
        else
            break;
    }
    conversion.width = takeCount(rest);
    if (skip(rest, "."))
        conversion.precision = takeCount(rest);
    // "ll" and "hh" stand before their single letters, or one letter would be left over and taken
    // for the kind. The length itself is dropped, since the value brings its own type.
    for (const std::string_view length : {"I64", "ll", "l", "hh", "h", "z"}) {
        if (skip(rest, length))
            break;
    }
    if (rest.empty() || std::string_view("diuxXsf").find(rest[0]) == rest.npos)
        return std::nullopt;
    conversion.kind = rest[0];
    // In "%02d left", 9 characters with 6 from the kind onwards, 9 - 6 + 1 gives the 4 of "%02d".
    conversion.source = text.substr(0, text.size() - rest.size() + 1);
    return conversion;
}

/// Puts zeros between a number's sign and its digits.
void fillWithZeros(std::string& number, size_t size)
{
    const bool hasSign = number.starts_with('-') || number.starts_with('+');
    // The min keeps the unsigned difference from wrapping when the number is long enough already.
    number.insert(hasSign ? 1 : 0, size - std::min(size, number.size()), '0');
}

std::optional<std::string> spell(const Conversion& conversion, std::string_view text)
{
    if (conversion.kind != 's')
        return std::nullopt;
    return std::string(engine::Utf8::first(text, conversion.precision.value_or(text.size())));
}

std::optional<std::string> spell(const Conversion& conversion, double number)
{
    if (conversion.kind != 'f')
        return std::nullopt;
    return fmt::format("{:.{}f}", number, conversion.precision.value_or(6));
}

std::optional<std::string> spell(const Conversion& conversion, std::integral auto number)
{
    // `%f` takes a whole number as a fraction; under `%s` the overload for fractions refuses it.
    if (conversion.kind == 's' || conversion.kind == 'f')
        return spell(conversion, static_cast<double>(number));
    std::string digits = conversion.kind == 'x'   ? fmt::format("{:x}", number)
                         : conversion.kind == 'X' ? fmt::format("{:X}", number)
                                                  : fmt::format("{}", number);
    // Precision counts digits alone, so a minus sign needs one place more: "%.2d" turns -5 into
    // "-05".
    fillWithZeros(digits, conversion.precision.value_or(0) + digits.starts_with('-'));
    return digits;
}

std::string convert(const Conversion& conversion, const FormatValue& value)
{
    auto text = std::visit([&](auto held) { return spell(conversion, held); }, value.held);
    if (!text)
        return std::string(conversion.source);

    const bool isNumber = conversion.kind != 's';
    // The plus goes in before the zeros, so that the width counts it: "%+04d" turns 7 into "+007".
    if (isNumber && conversion.showsPlus && !text->starts_with('-'))
        text->insert(0, 1, '+');
    if (isNumber && conversion.fillsWithZeros && !conversion.alignsLeft)
        fillWithZeros(*text, conversion.width);
    const size_t missing = conversion.width - std::min(conversion.width, engine::Utf8::length(*text));
    text->insert(conversion.alignsLeft ? text->size() : 0, missing, ' ');
    return *text;
}

using Words = std::map<std::string, std::string, std::less<>>;

Words readWords()
{
    Words words;
    const auto document = engine::XmlDocument::load("words.xml");
    // Of several entries with the same text, the last wins.
    for (const engine::XmlElement entry : document.root().children("word"))
        words[std::string(entry.getString("text"))] = entry.text();
    return words;
}

} // namespace

std::string formatValues(std::string_view format, std::span<const FormatValue> values)
{
    std::string text;
    for (size_t sign = format.find('%'); sign != format.npos; sign = format.find('%')) {
        text += format.substr(0, sign);
        format.remove_prefix(sign);
        const auto conversion = readConversion(format);
        if (conversion && !values.empty()) {
            text += convert(*conversion, values.front());
            // The value is used up even if its kind didn't suit, so the conversions after it keep
            // their own arguments.
            values = values.subspan(1);
            format.remove_prefix(conversion->source.size());
        } else {
            text += '%';
            format.remove_prefix(format.starts_with("%%") ? 2 : 1);
        }
    }
    return text += format;
}

std::string word(std::string_view text)
{
    static Words words;
    static unsigned readAt = 0;
    // The first reading relies on a generation other than 0, where `readAt` starts.
    if (readAt != engine::Files::generation()) {
        readAt = engine::Files::generation();
        words = readWords();
    }
    const auto found = words.find(text);
    return found == words.end() ? std::string(text) : found->second;
}
