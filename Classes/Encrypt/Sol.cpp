#include "Sol.h"

#include "CipherKey.h"

#include <algorithm>
#include <bit>
#include <cstring>

namespace {

// The tables of the standard. They count bits from 1, beginning with the highest.
// clang-format off
constexpr uint8_t kKeyChoice1[] = {
    57, 49, 41, 33, 25, 17,  9,  1, 58, 50, 42, 34, 26, 18, 10,  2, 59, 51, 43, 35, 27, 19, 11,  3, 60, 52, 44, 36,
    63, 55, 47, 39, 31, 23, 15,  7, 62, 54, 46, 38, 30, 22, 14,  6, 61, 53, 45, 37, 29, 21, 13,  5, 28, 20, 12,  4};
constexpr uint8_t kKeyChoice2[] = {
    14, 17, 11, 24,  1,  5,  3, 28, 15,  6, 21, 10, 23, 19, 12,  4, 26,  8, 16,  7, 27, 20, 13,  2,
    41, 52, 31, 37, 47, 55, 30, 40, 51, 45, 33, 48, 44, 49, 39, 56, 34, 53, 46, 42, 50, 36, 29, 32};
constexpr uint8_t kKeyShifts[] = {1, 1, 2, 2, 2, 2, 2, 2, 1, 2, 2, 2, 2, 2, 2, 1};
constexpr uint8_t kPermutationP[] = {
    16,  7, 20, 21, 29, 12, 28, 17,  1, 15, 23, 26,  5, 18, 31, 10,
     2,  8, 24, 14, 32, 27,  3,  9, 19, 13, 30,  6, 22, 11,  4, 25};
constexpr uint8_t kSBoxes[8][4][16] = {
    {{14,  4, 13,  1,  2, 15, 11,  8,  3, 10,  6, 12,  5,  9,  0,  7},
     { 0, 15,  7,  4, 14,  2, 13,  1, 10,  6, 12, 11,  9,  5,  3,  8},
     { 4,  1, 14,  8, 13,  6,  2, 11, 15, 12,  9,  7,  3, 10,  5,  0},
     {15, 12,  8,  2,  4,  9,  1,  7,  5, 11,  3, 14, 10,  0,  6, 13}},
    {{15,  1,  8, 14,  6, 11,  3,  4,  9,  7,  2, 13, 12,  0,  5, 10},
     { 3, 13,  4,  7, 15,  2,  8, 14, 12,  0,  1, 10,  6,  9, 11,  5},
     { 0, 14,  7, 11, 10,  4, 13,  1,  5,  8, 12,  6,  9,  3,  2, 15},
     {13,  8, 10,  1,  3, 15,  4,  2, 11,  6,  7, 12,  0,  5, 14,  9}},
    {{10,  0,  9, 14,  6,  3, 15,  5,  1, 13, 12,  7, 11,  4,  2,  8},
     {13,  7,  0,  9,  3,  4,  6, 10,  2,  8,  5, 14, 12, 11, 15,  1},
     {13,  6,  4,  9,  8, 15,  3,  0, 11,  1,  2, 12,  5, 10, 14,  7},
     { 1, 10, 13,  0,  6,  9,  8,  7,  4, 15, 14,  3, 11,  5,  2, 12}},
    {{ 7, 13, 14,  3,  0,  6,  9, 10,  1,  2,  8,  5, 11, 12,  4, 15},
     {13,  8, 11,  5,  6, 15,  0,  3,  4,  7,  2, 12,  1, 10, 14,  9},
     {10,  6,  9,  0, 12, 11,  7, 13, 15,  1,  3, 14,  5,  2,  8,  4},
     { 3, 15,  0,  6, 10,  1, 13,  8,  9,  4,  5, 11, 12,  7,  2, 14}},
    {{ 2, 12,  4,  1,  7, 10, 11,  6,  8,  5,  3, 15, 13,  0, 14,  9},
     {14, 11,  2, 12,  4,  7, 13,  1,  5,  0, 15, 10,  3,  9,  8,  6},
     { 4,  2,  1, 11, 10, 13,  7,  8, 15,  9, 12,  5,  6,  3,  0, 14},
     {11,  8, 12,  7,  1, 14,  2, 13,  6, 15,  0,  9, 10,  4,  5,  3}},
    {{12,  1, 10, 15,  9,  2,  6,  8,  0, 13,  3,  4, 14,  7,  5, 11},
     {10, 15,  4,  2,  7, 12,  9,  5,  6,  1, 13, 14,  0, 11,  3,  8},
     { 9, 14, 15,  5,  2,  8, 12,  3,  7,  0,  4, 10,  1, 13, 11,  6},
     { 4,  3,  2, 12,  9,  5, 15, 10, 11, 14,  1,  7,  6,  0,  8, 13}},
    {{ 4, 11,  2, 14, 15,  0,  8, 13,  3, 12,  9,  7,  5, 10,  6,  1},
     {13,  0, 11,  7,  4,  9,  1, 10, 14,  3,  5, 12,  2, 15,  8,  6},
     { 1,  4, 11, 13, 12,  3,  7, 14, 10, 15,  6,  8,  0,  5,  9,  2},
     { 6, 11, 13,  8,  1,  4, 10,  7,  9,  5,  0, 15, 14,  2,  3, 12}},
    {{13,  2,  8,  4,  6, 15, 11,  1, 10,  9,  3, 14,  5,  0, 12,  7},
     { 1, 15, 13,  8, 10,  3,  7,  4, 12,  5,  6, 11,  0, 14,  9,  2},
     { 7, 11,  4,  1,  9, 12, 14,  2,  0,  6, 10, 13, 15,  3,  5,  8},
     { 2,  1, 14,  7,  4, 10,  8, 13, 15, 12,  9,  0,  3,  5,  6, 11}}};
// clang-format on

/// The bits of `value`, which has `width` of them, in the order in which `places` names them.
constexpr uint64_t permute(uint64_t value, int width, std::span<const uint8_t> places)
{
    uint64_t result = 0;
    for (const uint8_t place : places)
        result = result << 1 | (value >> (width - place) & 1);
    return result;
}

// While the rounds run, both halves are kept rotated left by one bit. The input of every second S-box then lies in
// the low six bits of a byte, and that of the others after a rotation by four: the expansion costs nothing.

/// What each S-box adds to the other half, already permuted and rotated, by the byte that holds its input.
struct RoundTables {
    uint32_t box[8][256];
};

constexpr RoundTables kRound = [] {
    RoundTables tables = {};
    for (int box = 0; box < 8; ++box) {
        for (int byte = 0; byte < 256; ++byte) {
            const uint64_t nibble = kSBoxes[box][(byte >> 4 & 2) | (byte & 1)][byte >> 1 & 15];
            tables.box[box][byte] = std::rotl(uint32_t(permute(nibble << (28 - 4 * box), 32, kPermutationP)), 1);
        }
    }
    return tables;
}();

inline uint32_t functionF(uint32_t half, const Sol::RoundKey& key)
{
    const uint32_t even = std::rotr(half, 4) ^ key[0];
    const uint32_t odd = half ^ key[1];
    const auto& box = kRound.box;
    return box[0][even >> 24] ^ box[2][uint8_t(even >> 16)] ^ box[4][uint8_t(even >> 8)] ^ box[6][uint8_t(even)] ^
           box[1][odd >> 24] ^ box[3][uint8_t(odd >> 16)] ^ box[5][uint8_t(odd >> 8)] ^ box[7][uint8_t(odd)];
}

/// Exchanges the bits of `b` under `mask` with those of `a` that lie `shift` higher.
inline void exchange(uint32_t& a, uint32_t& b, int shift, uint32_t mask)
{
    const uint32_t difference = (a >> shift ^ b) & mask;
    a ^= difference << shift;
    b ^= difference;
}

inline uint32_t readWord(const std::byte* at)
{
    return uint32_t(at[0]) << 24 | uint32_t(at[1]) << 16 | uint32_t(at[2]) << 8 | uint32_t(at[3]);
}

inline void writeWord(std::byte* at, uint32_t word)
{
    const uint8_t bytes[] = {uint8_t(word >> 24), uint8_t(word >> 16), uint8_t(word >> 8), uint8_t(word)};
    std::memcpy(at, bytes, sizeof bytes);
}

struct Block {
    uint32_t left;
    uint32_t right;
};

/// The initial permutation mirrors the block like a square of 8 x 8 bits, which takes five exchanges.
inline Block enter(const std::byte* at)
{
    uint32_t left = readWord(at), right = readWord(at + 4);
    exchange(left, right, 4, 0x0f0f0f0f);
    exchange(left, right, 16, 0x0000ffff);
    exchange(right, left, 2, 0x33333333);
    exchange(right, left, 8, 0x00ff00ff);
    exchange(left, right, 1, 0x55555555);
    return {std::rotl(left, 1), std::rotl(right, 1)};
}

/// Swaps the halves and undoes `enter`.
inline void leave(std::byte* at, Block block)
{
    uint32_t left = std::rotr(block.right, 1), right = std::rotr(block.left, 1);
    exchange(left, right, 1, 0x55555555);
    exchange(right, left, 8, 0x00ff00ff);
    exchange(right, left, 2, 0x33333333);
    exchange(left, right, 16, 0x0000ffff);
    exchange(left, right, 4, 0x0f0f0f0f);
    writeWord(at, left);
    writeWord(at + 4, right);
}

/// Takes several blocks through the rounds side by side: one alone would keep the processor waiting for its tables.
template <size_t... lane>
void transformBlocks(std::byte* at, const Sol::Schedule& keys, std::index_sequence<lane...>)
{
    Block blocks[] = {enter(at + lane * Sol::kBlockSize)...};
    for (size_t round = 0; round < keys.size(); round += 2) {
        ((blocks[lane].left ^= functionF(blocks[lane].right, keys[round])), ...);
        ((blocks[lane].right ^= functionF(blocks[lane].left, keys[round + 1])), ...);
    }
    (leave(at + lane * Sol::kBlockSize, blocks[lane]), ...);
}

void transform(std::span<std::byte> data, const Sol::Schedule& keys)
{
    constexpr size_t lanes = 4;
    for (; data.size() >= lanes * Sol::kBlockSize; data = data.subspan(lanes * Sol::kBlockSize))
        transformBlocks(data.data(), keys, std::make_index_sequence<lanes>());
    for (; data.size() >= Sol::kBlockSize; data = data.subspan(Sol::kBlockSize))
        transformBlocks(data.data(), keys, std::make_index_sequence<1>());
}

uint64_t rotate28(uint64_t half, int shift)
{
    return (half << shift | half >> (28 - shift)) & 0xfffffff;
}

Sol::RoundKey layOut(uint64_t bits48)
{
    Sol::RoundKey key = {};
    for (int box = 0; box < 8; ++box)
        key[box % 2] = key[box % 2] << 8 | (bits48 >> (42 - 6 * box) & 63);
    return key;
}

} // namespace

const Sol* Sol::Instance()
{
    static const Sol cipher(cipherKey());
    return &cipher;
}

Sol::Sol(std::string_view key)
{
    uint64_t bits = 0;
    for (size_t i = 0; i < kBlockSize; ++i)
        bits = bits << 8 | (i < key.size() ? uint8_t(key[i]) : 0);

    const uint64_t chosen = permute(bits, 64, kKeyChoice1);
    uint64_t c = chosen >> 28, d = chosen & 0xfffffff;
    for (size_t round = 0; round < m_Forward.size(); ++round) {
        c = rotate28(c, kKeyShifts[round]);
        d = rotate28(d, kKeyShifts[round]);
        m_Forward[round] = layOut(permute(c << 28 | d, 56, kKeyChoice2));
    }
    std::reverse_copy(m_Forward.begin(), m_Forward.end(), m_Backward.begin());
}

void Sol::EncryptData(std::span<std::byte> data) const
{
    transform(data, m_Forward);
}

void Sol::DecryptData(std::span<std::byte> data) const
{
    transform(data, m_Backward);
}
