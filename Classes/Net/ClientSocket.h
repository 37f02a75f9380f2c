#pragma once

#include "Socket.h"

#include <memory>
#include <string>

namespace net {

/// What a client socket tells its owner, who alone knows where a message ends.
class IClientSocketEvent {
public:
    /// Answers how many of the bytes it has taken: 0 to wait for more, less than 0 if they make no sense.
    virtual int OnRcvMsg(std::span<const uint8_t> received) = 0;
    virtual void OnEstablishSck() = 0;
    /// Is heard once, after everything that the peer had sent.
    virtual void OnCloseSck() = 0;

protected:
    ~IClientSocketEvent() = default;
};

/// The client's end of one connection. It exists only connected, and once closed stays closed.
class CClientSocket {
public:
    CClientSocket(IClientSocketEvent& events, std::unique_ptr<CSocket> socket);

    bool SendMsg(std::span<const uint8_t> message) { return m_Socket->Send(message); }
    /// Offers the owner what has been received, once; reads only when that isn't enough.
    void Process();
    void Close();

private:
    bool offerReceived();

    IClientSocketEvent& m_Events;
    std::unique_ptr<CSocket> m_Socket;
    bool m_Closed = false;
};

/// Connects to a host name or a dotted IPv4 address, and waits up to three seconds for that. Null when it fails.
std::unique_ptr<CClientSocket> ClientSocketCreate(IClientSocketEvent& events, const std::string& host, uint16_t port);

} // namespace net
