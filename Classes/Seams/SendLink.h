#pragma once

#include "MessageView.h"
#include "Seam.h"

/// How a request gets to the connection, from whichever room.
class SendLink : public Seam<SendLink> {
public:
    /// Queues a copy of the request, with the next sequence number if it carries one. False without a connection.
    ///
    ///     SendLink::get().SendMsg(MSG_REQUEST_FUSION{.fusionId = id, .count = 1});
    template <class Record>
    bool SendMsg(Record request)
    {
        if constexpr (requires { request.sequence; })
            request.sequence = nextSequence();
        return queue(encode(request));
    }

protected:
    virtual uint32_t nextSequence() { return 0; }
    virtual bool queue(MessageBytes) { return false; }
};
