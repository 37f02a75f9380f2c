#pragma once

#include <arpa/inet.h>
#include <cstdint>
#include <cstdlib>
#include <netinet/tcp.h>
#include <poll.h>
#include <span>
#include <sys/ioctl.h>
#include <sys/socket.h>
#include <unistd.h>
#include <utility>
#include <vector>

#include <linux/sockios.h>

/// The far end of a loopback connection, made of plain sockets and moved by hand: it says exactly the bytes that it
/// is given, sense or not.
class TestPeer {
public:
    static constexpr const char* kHost = "127.0.0.1";

    TestPeer() : m_Listener(socket(AF_INET, SOCK_STREAM, 0))
    {
        sockaddr_in address{.sin_family = AF_INET, .sin_addr = {htonl(INADDR_LOOPBACK)}};
        auto* generic = reinterpret_cast<sockaddr*>(&address);
        socklen_t size = sizeof address;
        if (bind(m_Listener, generic, size) || listen(m_Listener, 8) || getsockname(m_Listener, generic, &size))
            std::abort();
        m_Port = ntohs(address.sin_port);
    }
    TestPeer(const TestPeer&) = delete;
    TestPeer& operator=(const TestPeer&) = delete;
    ~TestPeer()
    {
        hangUp();
        close(m_Listener);
    }

    uint16_t port() const { return m_Port; }

    /// Takes the next client that has connected, in place of the one before.
    bool accept()
    {
        hangUp();
        if (!waitFor(m_Listener, kPatience))
            return false;
        m_Client = ::accept(m_Listener, nullptr, nullptr);
        const int on = 1;
        return setsockopt(m_Client, IPPROTO_TCP, TCP_NODELAY, &on, sizeof on) == 0;
    }

    /// Returns when the bytes have left for the client's side, which on loopback means that they are there.
    void say(std::span<const uint8_t> bytes)
    {
        send(m_Client, bytes.data(), bytes.size(), MSG_NOSIGNAL);
        int unsent = 0;
        for (int waited = 0; waited < kPatience && ioctl(m_Client, SIOCOUTQNSD, &unsent) == 0 && unsent > 0; ++waited)
            poll(nullptr, 0, 1);
    }

    /// Exactly so many bytes, or fewer if no more come.
    std::vector<uint8_t> hear(size_t count, int milliseconds = kPatience)
    {
        std::vector<uint8_t> bytes(count);
        size_t have = 0;
        while (have < count && waitFor(m_Client, milliseconds)) {
            const ssize_t got = recv(m_Client, bytes.data() + have, count - have, 0);
            if (got <= 0)
                break;
            have += size_t(got);
        }
        bytes.resize(have);
        return bytes;
    }

    /// The next message as it travelled; empty when none has been sent.
    std::vector<uint8_t> hearMessage()
    {
        std::vector<uint8_t> message = hear(2, 0);
        if (message.size() == 2) {
            const std::vector<uint8_t> rest = hear(size_t(message[0] | message[1] << 8) - 2);
            message.insert(message.end(), rest.begin(), rest.end());
        }
        return message;
    }

    void hangUp()
    {
        if (m_Client >= 0)
            close(std::exchange(m_Client, -1));
    }

    /// Breaks the connection off, as a crashing server does.
    void reset()
    {
        const linger atOnce{1, 0};
        setsockopt(m_Client, SOL_SOCKET, SO_LINGER, &atOnce, sizeof atOnce);
        hangUp();
    }

private:
    static constexpr int kPatience = 5000;

    static bool waitFor(int descriptor, int milliseconds)
    {
        pollfd wait{.fd = descriptor, .events = POLLIN};
        return descriptor >= 0 && poll(&wait, 1, milliseconds) == 1;
    }

    int m_Listener;
    int m_Client = -1;
    uint16_t m_Port = 0;
};
