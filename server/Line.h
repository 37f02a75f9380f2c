#pragma once

#include "Clock.h"
#include "Message.h"
#include "ServerOptions.h"
#include "Socket.h"

#include <deque>
#include <memory>
#include <optional>

namespace server {

/// A connection that carries messages. The mischief on the way out is done here.
class Line {
public:
    Line(std::unique_ptr<net::CSocket> socket, const Mischief& mischief);

    /// The next whole request, decrypted. Throws `Malformed` when the stream is damaged, and closes.
    std::optional<MessageBytes> takeRequest();
    void send(MessageBytes message);
    /// Sends what is due.
    void flush();

    void close() { m_Socket->Close(); }
    bool isOver() const { return !m_Socket->IsOpen(); }

private:
    struct Piece {
        MessageBytes bytes;
        engine::Clock::Moment due;
        bool isLast = false;
    };

    std::unique_ptr<net::CSocket> m_Socket;
    const Mischief& m_Mischief;
    std::deque<Piece> m_Outbox;
    int m_Messages = 0;
};

/// Thrown at a request that no sound client would send.
struct Malformed {
    std::string reason;
};

inline void require(bool condition, const char* otherwise)
{
    if (!condition)
        throw Malformed{otherwise};
}

} // namespace server
