#pragma once

#include "Message.h"

/// A whole message, header first, that somebody else keeps. Every read is checked against the bytes that arrived:
/// a field beyond them is 0, and a row that didn't arrive whole isn't there.
class MessageView {
public:
    MessageView() = default;
    MessageView(std::span<const uint8_t> bytes) : m_Bytes(bytes) {}
    MessageView(const MessageBytes& bytes) : m_Bytes(bytes) {}

    std::span<const uint8_t> bytes() const { return m_Bytes; }
    size_t size() const { return m_Bytes.size(); }
    uint16_t type() const { return as<MessageHeader>().type; }

    /// Whether this is a message of that kind, and long enough for it.
    template <class Record>
    bool is() const
    {
        return type() == Record::kType && size() >= shortestLength<Record>();
    }

    /// A copy of the record that the message begins with.
    template <class Record>
    Record as() const
    {
        return at<Record>(0);
    }

    /// The rows behind the record: `reply.rowsOf<MSG_RESP_PLAYER_DATA_HERO>()`.
    template <class Record>
    std::span<const typename Record::Row> rowsOf() const
    {
        using Row = typename Record::Row;
        static_assert(alignof(Row) == 1);
        if (size() < sizeof(Record))
            return {};
        const size_t arrived = (size() - sizeof(Record)) / sizeof(Row);
        return {reinterpret_cast<const Row*>(m_Bytes.data() + sizeof(Record)),
                std::min({size_t(as<Record>().count), arrived, mostRows<Record>()})};
    }

    /// A copy of what stands `offset` bytes behind the first byte of the header.
    template <class Field>
    Field at(size_t offset) const
    {
        static_assert(std::is_trivially_copyable_v<Field>);
        std::array<uint8_t, sizeof(Field)> copy{};
        if (offset < size())
            std::memcpy(copy.data(), m_Bytes.data() + offset, std::min(sizeof(Field), size() - offset));
        return std::bit_cast<Field>(copy);
    }

private:
    std::span<const uint8_t> m_Bytes;
};

/// A message that ends in a list, as its handler gets it: the record, and the rows that arrived whole.
template <class Record>
struct WithRows : Record {
    std::span<const typename Record::Row> rows;
    MessageView whole;
};
