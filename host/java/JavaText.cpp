/*
 * Turns Java's UTF-16 texts into UTF-8 and back, going through whole characters on the way. The
 * two functions mirror each other: one joins the halves of a pair, the other splits a character
 * into them.
 */
#include "JavaText.h"

#include "Utf8.h"

#include <vector>

namespace {

// A character beyond 16 bits travels as a pair: a high half, then a low half, with ten bits in each.
constexpr char32_t kFirstPaired = 0x10000;
constexpr jchar kHighHalf = 0xD800;
constexpr jchar kLowHalf = 0xDC00;
constexpr jchar kTenBits = 0x3FF;

bool isHalf(jchar unit, jchar half)
{
    // Clearing the low ten bits leaves the mark of the half: 0xD83D gives 0xD800.
    return (unit & ~kTenBits) == half;
}

} // namespace

std::string fromJava(JNIEnv* java, jstring text)
{
    if (!text)
        return {};
    std::vector<jchar> units(java->GetStringLength(text));
    java->GetStringRegion(text, 0, static_cast<jsize>(units.size()), units.data());

    std::string result;
    for (size_t at = 0; at < units.size(); ++at) {
        char32_t character = units[at];
        // 0xD83D, 0xDE00 gives 0x10000 + (0x3D << 10) + 0x200 = 0x1F600, and ++at skips the second
        // half. A half without its partner is appended as it stands.
        if (isHalf(units[at], kHighHalf) && at + 1 < units.size() && isHalf(units[at + 1], kLowHalf))
            character = kFirstPaired + ((character & kTenBits) << 10) + (units[++at] & kTenBits);
        engine::Utf8::append(result, character);
    }
    return result;
}

jstring toJava(JNIEnv* java, std::string_view text)
{
    std::u16string units;
    for (const char32_t character : engine::Utf8::decode(text)) {
        if (character < kFirstPaired) {
            units += static_cast<char16_t>(character);
        } else {
            units += static_cast<char16_t>(kHighHalf + ((character - kFirstPaired) >> 10));
            // Subtracting 0x10000 wouldn't change the low ten bits, so it is left out here.
            units += static_cast<char16_t>(kLowHalf + (character & kTenBits));
        }
    }
    return java->NewString(reinterpret_cast<const jchar*>(units.data()), static_cast<jsize>(units.size()));
}
