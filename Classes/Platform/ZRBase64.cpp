/*
 * Turns bytes into Base64 text and back, and on top of that ties a stored value to its key. Before
 * encoding, the value is put between pieces of the key and of a constant; decoding builds the same
 * pieces from the key and takes them off only if both match. Both directions must therefore use
 * the same alphabet, constant and piece sizes.
 */
#include "ZRBase64.h"

#include <algorithm>

namespace {

// Change either of these, and every stored setting reads as missing.
constexpr std::string_view kAlphabet = "MI46UxHLRePiSXZzKkAdB1toTwDCcgYn3qf5+vWyV7lFbra/QO2j8NJEsh09pmuG";
constexpr std::string_view m_strUUID = "7vQe2HxN9kLb";

constexpr size_t kKeyPiece = 2;
constexpr size_t kSaltPiece = 3;

std::string wrappingBefore(std::string_view key)
{
    return std::string(key.substr(0, kKeyPiece)).append(m_strUUID.substr(1, kSaltPiece));
}

std::string wrappingAfter(std::string_view key)
{
    // The min lets a key shorter than the piece serve whole.
    const std::string_view keyTail = key.substr(key.size() - std::min(key.size(), kKeyPiece));
    return std::string(m_strUUID.substr(m_strUUID.size() - 4, kSaltPiece)).append(keyTail);
}

} // namespace

std::string EncryptBase64Key(std::string_view bytes)
{
    std::string text;
    unsigned bits = 0;
    int count = 0;
    for (const unsigned char byte : bytes) {
        bits = bits << 8 | byte;
        for (count += 8; count >= 6; count -= 6)
            text += kAlphabet[bits >> (count - 6) & 63];
    }
    // One byte leaves 2 bits after its first symbol; they are moved up by 4 to make a second, and
    // two "=" follow.
    if (count > 0)
        text += kAlphabet[bits << (6 - count) & 63];
    while (text.size() % 4 != 0)
        text += '=';
    return text;
}

std::string DecryptBase64Key(std::string_view text)
{
    std::string bytes;
    size_t bits = 0;
    int count = 0;
    // Padding ends the reading, as "=" is not in the alphabet. Leftover bits that make no full
    // byte are dropped.
    for (const char symbol : text.substr(0, text.find_first_not_of(kAlphabet))) {
        bits = bits << 6 | kAlphabet.find(symbol);
        for (count += 6; count >= 8; count -= 8)
            bytes += static_cast<char>(bits >> (count - 8));
    }
    return bytes;
}

std::string EncryptZRBase64Key(std::string_view value, std::string_view key)
{
    return EncryptBase64Key(wrappingBefore(key).append(value) + wrappingAfter(key));
}

std::string DecryptZRBase64Key(std::string_view stored, std::string_view key)
{
    const std::string wrapped = DecryptBase64Key(stored);
    const std::string before = wrappingBefore(key);
    const std::string after = wrappingAfter(key);
    const size_t added = before.size() + after.size();
    // The size is checked first so that the two wrappings can't overlap. A key of two characters
    // or more adds 10, so 10 bytes or fewer hold no value.
    if (wrapped.size() <= added || !wrapped.starts_with(before) || !wrapped.ends_with(after))
        return {};
    return wrapped.substr(before.size(), wrapped.size() - added);
}
