#pragma once

#include <array>
#include <cstdint>
#include <string>
#include <string_view>

/// The MD5 digest (RFC 1321). It tells damage, not forgery.
class Cm {
public:
    void Update(std::string_view bytes);
    /// The digest of all bytes so far, in 32 small hexadecimal figures.
    std::string Final() const;

private:
    static constexpr size_t kBlockSize = 64;

    void Transform();

    std::array<uint8_t, kBlockSize> m_Block = {};
    uint64_t m_Length = 0;
    std::array<uint32_t, 4> m_State = {0x67452301, 0xefcdab89, 0x98badcfe, 0x10325476};
};
