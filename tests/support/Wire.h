/*
 * Builds a message byte by byte: the constructor sizes a zeroed buffer and writes length and type
 * into its first four bytes, and the chained setters fill in the rest at absolute offsets.
 */
#pragma once

#include <cstdint>
#include <cstring>
#include <span>
#include <string_view>
#include <vector>

/// A message spelled out by offsets, as the servers know it: the yardstick for the game's records.
struct Wire {
    Wire(uint16_t type, size_t size) : bytes(size) { u16(0, size).u16(2, type); }

    Wire& u8(size_t offset, uint64_t value) { return number(offset, 1, value); }
    Wire& u16(size_t offset, uint64_t value) { return number(offset, 2, value); }
    Wire& u32(size_t offset, uint64_t value) { return number(offset, 4, value); }
    Wire& u64(size_t offset, uint64_t value) { return number(offset, 8, value); }

    Wire& text(size_t offset, std::string_view letters)
    {
        for (const char letter : letters)
            bytes.at(offset++) = uint8_t(letter);
        return *this;
    }

    Wire& hero(size_t offset, uint32_t id, uint16_t baseId, uint8_t level = 1)
    {
        return u32(offset, id).u8(offset + 4, level).u16(offset + 5, baseId);
    }

    Wire& number(size_t offset, size_t width, uint64_t value)
    {
        // Lowest byte first: 0x1234 with a width of 2 becomes 34 12, and bits beyond the width are
        // dropped. `at` throws when an offset runs past the size given at construction.
        for (size_t i = 0; i < width; ++i)
            bytes.at(offset + i) = uint8_t(value >> 8 * i);
        return *this;
    }

    uint16_t type() const { return uint16_t(bytes[2] | bytes[3] << 8); }

    std::vector<uint8_t> bytes;
};
