#pragma once

#include <array>
#include <cstddef>
#include <cstdint>
#include <span>
#include <string_view>

/// The cipher of the tables, of requests and of protected pictures: DES (FIPS 46-3), each block on its own.
/// It works in place and leaves alone the bytes after the last whole block. Any thread may use it.
class Sol {
public:
    static constexpr size_t kBlockSize = 8;

    /// The cipher with the game's key.
    static const Sol* Instance();
    /// Uses the first eight bytes of `key`; missing ones count as 0.
    explicit Sol(std::string_view key);

    void EncryptData(std::span<std::byte> data) const;
    void DecryptData(std::span<std::byte> data) const;

    /// The same for a string, vector, array or span of `char` or `uint8_t`.
    template <class Bytes>
    void EncryptData(Bytes&& data) const
    {
        EncryptData(asBytes(data));
    }
    template <class Bytes>
    void DecryptData(Bytes&& data) const
    {
        DecryptData(asBytes(data));
    }

    /// The 48 key bits of a round, laid out like the two words from which the S-boxes take their input.
    using RoundKey = std::array<uint32_t, 2>;
    using Schedule = std::array<RoundKey, 16>;

private:
    static std::span<std::byte> asBytes(auto& data) { return std::as_writable_bytes(std::span(data)); }

    Schedule m_Forward;
    Schedule m_Backward;
};
