#pragma once

#include "SendLink.h"

/// Stands in for the connection while it lives, and keeps what was sent. Sequence numbers count from 1.
class SentRequests : public SendLink {
public:
    std::vector<MessageBytes> messages;

    std::vector<uint16_t> types() const
    {
        std::vector<uint16_t> found;
        for (MessageView message : messages)
            found.push_back(message.type());
        return found;
    }

    /// The requests of one kind, oldest first.
    template <class Record>
    std::vector<Record> all() const
    {
        std::vector<Record> found;
        for (MessageView message : messages)
            if (message.is<Record>())
                found.push_back(message.as<Record>());
        return found;
    }

private:
    uint32_t nextSequence() override { return ++m_Sequence; }

    bool queue(MessageBytes message) override
    {
        messages.push_back(std::move(message));
        return true;
    }

    uint32_t m_Sequence = 0;
};
