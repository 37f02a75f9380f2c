/*
 * Converts between UTF-8 bytes and code points. Reading is built on take, so decoding, counting,
 * cutting and checking agree on what one character is. It removes at least one byte per call,
 * which is what ends their loops.
 */
#include "Utf8.h"

#include <bit>

namespace engine {

namespace {

bool isCharacter(char32_t code)
{
    return code <= 0x10FFFF && (code < 0xD800 || code > 0xDFFF);
}

size_t bytesFor(char32_t character)
{
    return character < 0x80 ? 1 : character < 0x800 ? 2 : character < 0x10000 ? 3 : 4;
}

} // namespace

// The lead byte goes first, so a failure costs exactly that byte and reading resumes at the next.
// E2 82 AC gives size 3, lead bits 2, then 0x82, then 0x20AC.
char32_t Utf8::take(std::string_view& text)
{
    const auto lead = static_cast<unsigned char>(text.front());
    text.remove_prefix(1);
    if (lead < 0x80)
        return lead;

    const size_t size = std::countl_one(lead);
    if (size < 2 || size > 4 || text.size() < size - 1)
        return Replacement;
    char32_t character = lead & (0x7F >> size);
    for (const char byte : text.substr(0, size - 1)) {
        if ((byte & 0xC0) != 0x80)
            return Replacement;
        character = character << 6 | (byte & 0x3F);
    }
    // A longer form than needed is refused: C0 80 decodes to 0, which takes one byte, not two.
    if (!isCharacter(character) || bytesFor(character) != size)
        return Replacement;
    text.remove_prefix(size - 1);
    return character;
}

void Utf8::append(std::string& text, char32_t character)
{
    if (!isCharacter(character))
        character = Replacement;
    const size_t size = bytesFor(character);
    // For size 3 this is 0x1FE0, of which the cast keeps the lead mark E0.
    const unsigned leadBits = size == 1 ? 0 : 0xFF00 >> size;
    text += static_cast<char>(leadBits | character >> 6 * (size - 1));
    for (size_t left = size - 1; left > 0; --left)
        text += static_cast<char>(0x80 | (character >> 6 * (left - 1) & 0x3F));
}

std::u32string Utf8::decode(std::string_view text)
{
    std::u32string characters;
    characters.reserve(text.size());
    while (!text.empty())
        characters += take(text);
    return characters;
}

std::string Utf8::encode(std::u32string_view characters)
{
    std::string text;
    for (const char32_t character : characters)
        append(text, character);
    return text;
}

bool Utf8::isValid(std::string_view text)
{
    while (!text.empty()) {
        const size_t before = text.size();
        // A genuine U+FFFD takes three bytes; only a damaged byte gives Replacement for one.
        if (take(text) == Replacement && before - text.size() == 1)
            return false;
    }
    return true;
}

size_t Utf8::length(std::string_view text)
{
    size_t count = 0;
    for (; !text.empty(); ++count)
        take(text);
    return count;
}

std::string_view Utf8::first(std::string_view text, size_t count)
{
    std::string_view rest = text;
    for (; count > 0 && !rest.empty(); --count)
        take(rest);
    return text.substr(0, text.size() - rest.size());
}

std::string_view Utf8::fitting(std::string_view text, size_t bytes)
{
    size_t size = 0;
    for (std::string_view rest = text; !rest.empty(); size = text.size() - rest.size()) {
        take(rest);
        // Leaving here skips the loop's update, so size still ends at the last character that
        // fitted.
        if (text.size() - rest.size() > bytes)
            break;
    }
    return text.substr(0, size);
}

} // namespace engine
