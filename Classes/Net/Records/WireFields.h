#pragma once

// What records are made of. Nothing here needs alignment, so a record has no gaps and lies in memory exactly as it
// travels.

#include <algorithm>
#include <array>
#include <bit>
#include <cstdint>
#include <span>
#include <string>
#include <string_view>

static_assert(std::endian::native == std::endian::little, "le<T> would have to turn its bytes round");

/// A number as little-endian bytes. It is read and assigned like a `T`; `get()` is for templates such as `logInfo`.
template <class T>
class le {
public:
    constexpr le() = default;
    constexpr le(T value) : m_Bytes(std::bit_cast<Storage>(value)) {}

    constexpr T get() const { return std::bit_cast<T>(m_Bytes); }
    constexpr operator T() const { return get(); }

    constexpr le& operator+=(T amount) { return *this = T(get() + amount); }
    constexpr le& operator-=(T amount) { return *this = T(get() - amount); }

private:
    using Storage = std::array<uint8_t, sizeof(T)>;
    Storage m_Bytes{};
};

/// A text in a field of `Size` bytes. What is assigned is cut so that its closing zero fits; what is read ends with
/// the field, whether the sender closed it or not.
template <size_t Size>
class FixedText {
public:
    FixedText() = default;
    FixedText(std::string_view text) { text.copy(m_Letters.data(), Size - 1); }
    FixedText(const std::string& text) : FixedText(std::string_view(text)) {}
    FixedText(const char* text) : FixedText(std::string_view(text)) {}

    /// For the few fields whose text may take the place of the closing zero too.
    static FixedText filledWith(std::string_view text)
    {
        FixedText field;
        text.copy(field.m_Letters.data(), Size);
        return field;
    }

    std::string_view view() const
    {
        const std::string_view whole(m_Letters.data(), Size);
        return whole.substr(0, whole.find('\0'));
    }
    std::string str() const { return std::string(view()); }
    bool empty() const { return m_Letters[0] == '\0'; }

private:
    std::array<char, Size> m_Letters{};
};

/// Bytes that travel in a record and mean nothing to the game.
template <size_t Size>
struct Unread {
    std::array<uint8_t, Size> bytes{};
};

/// The entries in use of an array field, however many its sender claims.
template <class T, size_t Size>
std::span<const T> firstOf(const std::array<T, Size>& entries, size_t count)
{
    return {entries.data(), std::min(count, Size)};
}
