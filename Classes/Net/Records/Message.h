#pragma once

// A message is a record that begins with a header. One that ends in a list names the type of its rows as `Row` and has
// a field `count`; the rows follow the record.

#include "WireFields.h"

#include <cstring>
#include <initializer_list>
#include <type_traits>
#include <vector>

constexpr size_t kLongestMessage = 2048;

using MessageBytes = std::vector<uint8_t>;

struct MessageHeader {
    le<uint16_t> length; ///< Of the whole message. `encode` writes it.
    le<uint16_t> type;
};

template <uint16_t Type>
struct Message {
    static constexpr uint16_t kType = Type;
    MessageHeader header{0, Type};
};

/// A request with a sequence number behind its header. Sending fills the number in.
template <uint16_t Type>
struct Request : Message<Type> {
    le<uint32_t> sequence;
};

/// A request whose own fields follow the header at once.
template <uint16_t Type>
using BareRequest = Message<Type>;

/// What a server sends, asked or unasked.
template <uint16_t Type>
using Reply = Message<Type>;

/// The bytes without which a message of this kind means nothing: all of the record, unless it ends in a text that a
/// sender may break off behind its zero and says so with `kShortest`.
template <class Record>
constexpr size_t shortestLength()
{
    if constexpr (requires { Record::kShortest; })
        return Record::kShortest;
    else
        return sizeof(Record);
}

/// How many rows one message of this kind carries: what fits, unless the record says less with `kMostRows`.
template <class Record>
constexpr size_t mostRows()
{
    if constexpr (requires { Record::kMostRows; })
        return Record::kMostRows;
    else
        return std::min<size_t>(UINT8_MAX, (kLongestMessage - sizeof(Record)) / sizeof(typename Record::Row));
}

/// The record as it travels, before encryption.
template <class Record>
MessageBytes encode(Record record)
{
    static_assert(alignof(Record) == 1 && std::is_trivially_copyable_v<Record> && sizeof(Record) <= kLongestMessage);
    record.header.length = sizeof(Record);
    const auto* first = reinterpret_cast<const uint8_t*>(&record);
    return {first, first + sizeof(Record)};
}

/// The record with its count and its rows: `encode(MSG_RESP_SELL_HERO{}, soldIds)`. Rows beyond `mostRows` stay behind.
template <class Record, class Rows = std::initializer_list<typename Record::Row>>
MessageBytes encode(Record record, const Rows& rows)
{
    using Row = typename Record::Row;
    record.count = uint8_t(std::min(std::size(rows), mostRows<Record>()));
    record.header.length = uint16_t(sizeof(Record) + record.count * sizeof(Row));

    MessageBytes bytes(record.header.length);
    std::memcpy(bytes.data(), &record, sizeof(Record));
    auto next = std::begin(rows);
    for (size_t offset = sizeof(Record); offset < bytes.size(); offset += sizeof(Row)) {
        const Row row = *next++;
        std::memcpy(&bytes[offset], &row, sizeof(Row));
    }
    return bytes;
}
