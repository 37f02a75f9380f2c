/*
 * Cuts the incoming stream into whole requests, and queues outgoing messages so that they can be
 * delayed, split or broken off as the mischief says. Sending only fills the outbox; nothing
 * reaches the socket before flush.
 */
#include "Line.h"

#include "Framing.h"
#include "MessageView.h"

namespace server {

// The mischief is kept by reference: it has to outlive the line, and changes to it affect later
// messages.
Line::Line(std::unique_ptr<net::CSocket> socket, const Mischief& mischief)
    : m_Socket(std::move(socket)), m_Mischief(mischief)
{
}

std::optional<MessageBytes> Line::takeRequest()
{
    int length = net::firstMessageLength(m_Socket->received());
    while (length == net::kMessageIncomplete && m_Socket->Recv())
        length = net::firstMessageLength(m_Socket->received());
    if (length == net::kMessageIncomplete || isOver())
        return std::nullopt;

    const auto stream = m_Socket->received();
    if (length == net::kStreamDamaged) {
        const auto header = MessageView(stream).as<MessageHeader>();
        close();
        throw Malformed{fmt::format("a header of length {} and type {}", header.length.get(), header.type.get())};
    }

    // Copied out before the socket's buffer is cleared of it; decryption works on the copy.
    MessageBytes request(stream.begin(), stream.begin() + length);
    m_Socket->ClrPacket(request.size());
    net::decryptRequest(request);
    return request;
}

void Line::send(MessageBytes message)
{
    const engine::Clock::Moment due = engine::Clock::now() + engine::Clock::lasting(m_Mischief.delay);
    const auto middle = message.begin() + std::ssize(message) / 2;
    // Messages count from 1, so a cutMessage of 3 cuts the third. Its first half is marked as the
    // last piece, and the other half is queued but never sent.
    const bool isCut = ++m_Messages == m_Mischief.cutMessage;
    if (isCut || m_Mischief.trickle) {
        m_Outbox.push_back({{message.begin(), middle}, due, isCut});
        message.erase(message.begin(), middle);
    }
    m_Outbox.push_back({std::move(message), due, m_Mischief.closeAfter > 0 && m_Messages >= m_Mischief.closeAfter});
}

void Line::flush()
{
    m_Socket->flush();
    while (!m_Outbox.empty() && m_Outbox.front().due <= engine::Clock::now()) {
        // A failed send closes the line just as the last piece does.
        if (!m_Socket->Send(m_Outbox.front().bytes) || m_Outbox.front().isLast)
            return close();
        m_Outbox.pop_front();
        // One piece per call, so the halves of a message leave in separate flushes.
        if (m_Mischief.trickle)
            return;
    }
}

} // namespace server
