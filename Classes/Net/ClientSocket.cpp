#include "ClientSocket.h"

#include <cerrno>
#include <netdb.h>
#include <netinet/in.h>
#include <optional>
#include <poll.h>
#include <sys/socket.h>
#include <utility>

namespace net {

namespace {

constexpr int kSystemBufferSize = 128 * 1024;
constexpr int kConnectMilliseconds = 3000;

std::optional<sockaddr_in> resolve(const std::string& host, uint16_t port)
{
    const addrinfo wanted{.ai_family = AF_INET, .ai_socktype = SOCK_STREAM};
    addrinfo* found = nullptr;
    if (host.empty() || getaddrinfo(host.c_str(), nullptr, &wanted, &found) != 0)
        return std::nullopt;

    sockaddr_in address = *reinterpret_cast<const sockaddr_in*>(found->ai_addr);
    freeaddrinfo(found);
    address.sin_port = htons(port);
    return address;
}

bool connectInTime(int descriptor, const sockaddr_in& address)
{
    if (connect(descriptor, reinterpret_cast<const sockaddr*>(&address), sizeof address) == 0)
        return true;
    if (errno != EINPROGRESS)
        return false;

    pollfd wait{.fd = descriptor, .events = POLLOUT};
    int ready = 0;
    do
        ready = poll(&wait, 1, kConnectMilliseconds);
    while (ready < 0 && errno == EINTR);

    int error = 0;
    socklen_t size = sizeof error;
    return ready == 1 && getsockopt(descriptor, SOL_SOCKET, SO_ERROR, &error, &size) == 0 && error == 0;
}

} // namespace

std::unique_ptr<CClientSocket> ClientSocketCreate(IClientSocketEvent& events, const std::string& host, uint16_t port)
{
    const auto address = resolve(host, port);
    if (!address)
        return nullptr;

    auto socket = std::make_unique<CSocket>(::socket(AF_INET, SOCK_STREAM | SOCK_CLOEXEC, IPPROTO_TCP));
    if (!socket->SetBufSize(kSystemBufferSize, kSystemBufferSize) || !connectInTime(socket->descriptor(), *address))
        return nullptr;
    return std::make_unique<CClientSocket>(events, std::move(socket));
}

CClientSocket::CClientSocket(IClientSocketEvent& events, std::unique_ptr<CSocket> socket)
    : m_Events(events), m_Socket(std::move(socket))
{
    m_Events.OnEstablishSck();
}

void CClientSocket::Process()
{
    if (m_Closed)
        return;

    m_Socket->flush();
    if (offerReceived())
        return;
    if (m_Socket->Recv())
        offerReceived();
    else if (!m_Socket->IsOpen())
        Close();
}

void CClientSocket::Close()
{
    m_Socket->Close();
    if (!std::exchange(m_Closed, true))
        m_Events.OnCloseSck();
}

/// False when the owner waits for more.
bool CClientSocket::offerReceived()
{
    const int taken = m_Events.OnRcvMsg(m_Socket->received());
    if (taken < 0)
        Close();
    else
        m_Socket->ClrPacket(size_t(taken));
    return taken != 0;
}

} // namespace net
