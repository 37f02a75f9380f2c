/*
 * Computes an MD5 digest of bytes that may arrive in pieces. Update() gathers them in a block and
 * has Transform() mix each full block into the state; Final() pads a copy and writes its state as
 * hex text. The result depends on the bytes and their order, not on how they were split between
 * calls.
 */
#include "CmDefine.h"

#include <bit>

namespace {

/// The whole part of 2^32 x |sin(step + 1)|.
constexpr uint32_t kSines[64] = {
    0xd76aa478, 0xe8c7b756, 0x242070db, 0xc1bdceee, 0xf57c0faf, 0x4787c62a, 0xa8304613, 0xfd469501,
    0x698098d8, 0x8b44f7af, 0xffff5bb1, 0x895cd7be, 0x6b901122, 0xfd987193, 0xa679438e, 0x49b40821,
    0xf61e2562, 0xc040b340, 0x265e5a51, 0xe9b6c7aa, 0xd62f105d, 0x02441453, 0xd8a1e681, 0xe7d3fbc8,
    0x21e1cde6, 0xc33707d6, 0xf4d50d87, 0x455a14ed, 0xa9e3e905, 0xfcefa3f8, 0x676f02d9, 0x8d2a4c8a,
    0xfffa3942, 0x8771f681, 0x6d9d6122, 0xfde5380c, 0xa4beea44, 0x4bdecfa9, 0xf6bb4b60, 0xbebfbc70,
    0x289b7ec6, 0xeaa127fa, 0xd4ef3085, 0x04881d05, 0xd9d4d039, 0xe6db99e5, 0x1fa27cf8, 0xc4ac5665,
    0xf4292244, 0x432aff97, 0xab9423a7, 0xfc93a039, 0x655b59c3, 0x8f0ccc92, 0xffeff47d, 0x85845dd1,
    0x6fa87e4f, 0xfe2ce6e0, 0xa3014314, 0x4e0811a1, 0xf7537e82, 0xbd3af235, 0x2ad7d2bb, 0xeb86d391};

// One row for each round; within it the four shifts repeat, chosen by step % 4.
constexpr int kShifts[4][4] = {{7, 12, 17, 22}, {5, 9, 14, 20}, {4, 11, 16, 23}, {6, 10, 15, 21}};

/// A round takes the block's words in the order first, first + stride, first + 2 x stride ...
constexpr struct {
    int first, stride;
} kWordOrder[4] = {{0, 1}, {1, 5}, {5, 3}, {0, 7}};

uint32_t mix(int round, uint32_t b, uint32_t c, uint32_t d)
{
    switch (round) {
    case 0: return (b & c) | (~b & d);
    case 1: return (b & d) | (c & ~d);
    case 2: return b ^ c ^ d;
    default: return c ^ (b | ~d);
    }
}

} // namespace

void Cm::Update(std::string_view bytes)
{
    for (const char byte : bytes) {
        // m_Length counts all bytes so far, and its remainder is the next free place in the block.
        m_Block[m_Length++ % kBlockSize] = static_cast<uint8_t>(byte);
        if (m_Length % kBlockSize == 0)
            Transform();
    }
}

// Works on a copy, so the object can take more bytes afterwards and be asked again.
std::string Cm::Final() const
{
    constexpr size_t lengthBytes = 8;
    std::string padding = "\x80";
    // Three bytes get 0x80 and 52 zeros, which with the 8 length bytes makes 64. Sixty bytes leave
    // no room for the length and run on into a second block.
    while ((m_Length + padding.size() + lengthBytes) % kBlockSize != 0)
        padding += '\0';
    // The length goes in as bits, lowest byte first: 3 bytes are 24 bits, so the first byte is
    // 0x18.
    for (size_t i = 0; i < lengthBytes; ++i)
        padding += static_cast<char>(m_Length * 8 >> 8 * i);

    Cm padded = *this;
    padded.Update(padding);

    constexpr std::string_view figures = "0123456789abcdef";
    std::string digest;
    for (const uint32_t word : padded.m_State) {
        // Bytes go from low to high, but each with its high figure first: 0x12345678 is written
        // "78563412".
        for (int shift = 0; shift < 32; shift += 8)
            digest += {figures[word >> (shift + 4) & 15], figures[word >> shift & 15]};
    }
    return digest;
}

void Cm::Transform()
{
    uint32_t words[16] = {};
    for (size_t i = 0; i < kBlockSize; ++i)
        words[i / 4] |= uint32_t{m_Block[i]} << 8 * (i % 4);

    // These are copies; the old state must stay untouched until it is added at the end.
    auto [a, b, c, d] = m_State;
    for (int step = 0; step < 64; ++step) {
        const int round = step / 16;
        // The step need not restart with each round, as 16 strides are a multiple of 16. Step 16
        // takes word (1 + 80) % 16 = 1, and step 17 takes word 6.
        const uint32_t word = words[(kWordOrder[round].first + kWordOrder[round].stride * step) % 16];
        const uint32_t next = b + std::rotl(a + mix(round, b, c, d) + word + kSines[step], kShifts[round][step % 4]);
        a = d;
        d = c;
        c = b;
        b = next;
    }
    m_State = {m_State[0] + a, m_State[1] + b, m_State[2] + c, m_State[3] + d};
}
