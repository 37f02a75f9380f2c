/*
 * Moves bytes between a non-blocking TCP socket and two buffers, one for each direction. Send
 * queues and flushes at once, and flush has to be called again while bytes remain. Recv fills the
 * incoming buffer, and its user reads with received and frees space with ClrPacket.
 */
#include "Socket.h"

#include <algorithm>
#include <cerrno>
#include <cstring>
#include <fcntl.h>
#include <netinet/in.h>
#include <netinet/tcp.h>
#include <sys/socket.h>
#include <unistd.h>
#include <utility>

namespace net {

namespace {

bool setOption(int descriptor, int level, int option, int value)
{
    return setsockopt(descriptor, level, option, &value, sizeof value) == 0;
}

bool onlyWouldBlock()
{
    // errno is valid only right after the failed call, so nothing may come between the two.
    return errno == EAGAIN || errno == EINTR;
}

} // namespace

CSocket::CSocket(int descriptor) : m_Descriptor(descriptor), m_Incoming(kReceiveBufferSize)
{
    // On failure the object is left closed, so IsOpen tells whether construction worked. A
    // descriptor of -1 ends up the same way.
    if (fcntl(m_Descriptor, F_SETFL, O_NONBLOCK) != 0) {
        Close();
        return;
    }
    // Messages are small and a player waits for each: none is held back to be sent along with the next.
    setOption(m_Descriptor, IPPROTO_TCP, TCP_NODELAY, 1);
}

bool CSocket::SetBufSize(int sendBytes, int receiveBytes)
{
    return setOption(m_Descriptor, SOL_SOCKET, SO_SNDBUF, sendBytes) &&
           setOption(m_Descriptor, SOL_SOCKET, SO_RCVBUF, receiveBytes);
}

void CSocket::Close()
{
    if (IsOpen())
        close(std::exchange(m_Descriptor, -1));
}

bool CSocket::Send(std::span<const uint8_t> bytes)
{
    if (m_Unsent.size() + bytes.size() > kMostUnsent)
        m_PeerGone = true;
    if (!IsOpen() || m_PeerGone)
        return false;

    m_Unsent.insert(m_Unsent.end(), bytes.begin(), bytes.end());
    flush();
    return !m_PeerGone;
}

void CSocket::flush()
{
    if (m_Unsent.empty() || !IsOpen() || m_PeerGone)
        return;

    // The system may take only a part; that front part is erased and the rest keeps its order.
    const ssize_t sent = send(m_Descriptor, m_Unsent.data(), m_Unsent.size(), MSG_NOSIGNAL);
    if (sent >= 0)
        m_Unsent.erase(m_Unsent.begin(), m_Unsent.begin() + sent);
    else if (!onlyWouldBlock())
        m_PeerGone = true;
}

bool CSocket::Recv()
{
    if (!IsOpen())
        return false;

    // With m_First 300 and m_End 1000, the 700 untaken bytes move to the front, and the indices
    // become 0 and 700. Spans from received() are stale after this.
    std::memmove(m_Incoming.data(), m_Incoming.data() + m_First, m_End - m_First);
    m_End -= std::exchange(m_First, 0);

    const ssize_t count = recv(m_Descriptor, m_Incoming.data() + m_End, m_Incoming.size() - m_End, 0);
    if (count > 0) {
        m_End += size_t(count);
        return true;
    }
    if (count == 0 || m_PeerGone || !onlyWouldBlock())
        Close();
    return false;
}

void CSocket::ClrPacket(size_t count)
{
    m_First += std::min(count, m_End - m_First);
}

} // namespace net
