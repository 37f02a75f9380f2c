/*
 * Opens a TCP connection within a time limit, then moves bytes between its socket and an owner who
 * does the framing. ClientSocketCreate looks the host up, connects and returns an object only on
 * success. From then on the owner calls Process again and again; each call flushes what waits to
 * be sent and offers the received bytes through OnRcvMsg, whose answer decides whether they are
 * dropped, kept or end the connection.
 */
#include "ClientSocket.h"

#include <algorithm>
#include <cerrno>
#include <chrono>
#include <future>
#include <netdb.h>
#include <netinet/in.h>
#include <optional>
#include <poll.h>
#include <sys/socket.h>
#include <thread>
#include <utility>

namespace net {

namespace {

constexpr int kSystemBufferSize = 128 * 1024;
constexpr std::chrono::seconds kConnectTime{3};

using Deadline = std::chrono::steady_clock::time_point;

std::optional<sockaddr_in> resolve(const std::string& host, uint16_t port)
{
    // Asking for AF_INET alone is what makes the cast to sockaddr_in below valid. Only the first
    // address found is used.
    const addrinfo wanted{.ai_family = AF_INET, .ai_socktype = SOCK_STREAM};
    addrinfo* found = nullptr;
    if (host.empty() || getaddrinfo(host.c_str(), nullptr, &wanted, &found) != 0)
        return std::nullopt;

    sockaddr_in address = *reinterpret_cast<const sockaddr_in*>(found->ai_addr);
    freeaddrinfo(found);
    address.sin_port = htons(port);
    return address;
}

/// A look-up can't be broken off, so one that takes too long is left behind on its thread.
std::optional<sockaddr_in> resolveInTime(const std::string& host, uint16_t port, Deadline deadline)
{
    // The task holds copies of the host and port, because a detached thread may outlive the
    // caller's strings. Unlike a future from std::async, this one doesn't wait in its destructor.
    std::packaged_task lookUp([host, port] { return resolve(host, port); });
    auto address = lookUp.get_future();
    std::thread thread(std::move(lookUp));
    if (address.wait_until(deadline) != std::future_status::ready) {
        thread.detach();
        return std::nullopt;
    }
    thread.join();
    return address.get();
}

int millisecondsUntil(Deadline deadline)
{
    // Rounding up keeps 0.4 ms from becoming 0, with which poll would return at once. A deadline
    // that has passed gives 0, since a negative time would make poll wait forever.
    const auto left = std::chrono::ceil<std::chrono::milliseconds>(deadline - std::chrono::steady_clock::now());
    return std::max(static_cast<int>(left.count()), 0);
}

bool connectInTime(int descriptor, const sockaddr_in& address, Deadline deadline)
{
    if (connect(descriptor, reinterpret_cast<const sockaddr*>(&address), sizeof address) == 0)
        return true;
    if (errno != EINPROGRESS)
        return false;

    pollfd wait{.fd = descriptor, .events = POLLOUT};
    int ready = 0;
    do
        ready = poll(&wait, 1, millisecondsUntil(deadline));
    while (ready < 0 && errno == EINTR);

    // A descriptor also turns writable when the connection attempt has failed, so SO_ERROR has to
    // tell the two apart.
    int error = 0;
    socklen_t size = sizeof error;
    return ready == 1 && getsockopt(descriptor, SOL_SOCKET, SO_ERROR, &error, &size) == 0 && error == 0;
}

} // namespace

std::unique_ptr<CClientSocket> ClientSocketCreate(IClientSocketEvent& events, const std::string& host, uint16_t port)
{
    // One deadline covers both steps: a look-up of two seconds leaves one second for connecting.
    const Deadline deadline = std::chrono::steady_clock::now() + kConnectTime;
    const auto address = resolveInTime(host, port, deadline);
    if (!address)
        return nullptr;

    auto socket = std::make_unique<CSocket>(::socket(AF_INET, SOCK_STREAM | SOCK_CLOEXEC, IPPROTO_TCP));
    if (!socket->SetBufSize(kSystemBufferSize, kSystemBufferSize) ||
        !connectInTime(socket->descriptor(), *address, deadline))
        return nullptr;
    return std::make_unique<CClientSocket>(events, std::move(socket));
}

CClientSocket::CClientSocket(IClientSocketEvent& events, std::unique_ptr<CSocket> socket)
    : m_Events(events), m_Socket(std::move(socket))
{
    // The owner hears this while the object is still being built, so it can't use its own pointer
    // to the socket yet.
    m_Events.OnEstablishSck();
}

void CClientSocket::Process()
{
    if (m_Closed)
        return;

    // Bytes left from an earlier read are offered before new ones are read. The connection closes
    // only when a read brings nothing and the socket is no longer open, so whole messages still in
    // the buffer are handed out first, one a call.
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
