#pragma once

#include "ClientSocket.h"
#include "Msg.h"

#include <optional>

/// A connection as the network worker sees it.
class INetClient {
public:
    enum Status { kNeverConnected, kConnected, kClosed };

    virtual ~INetClient() = default;

    /// An empty host or port 0 changes nothing.
    virtual void SetHost(const std::string& host, uint16_t port) = 0;
    virtual bool Connect() = 0;
    virtual void DisConnect() = 0;
    virtual Status GetStatus() const = 0;
    /// The oldest message that has come in, if any. Never waits.
    virtual std::optional<net::CMsg> PickMsg() = 0;
    virtual bool SendMsg(std::span<const uint8_t> message) = 0;
};

/// A connection over TCP: it cuts the stream into messages. It counts as closed only when all that arrived whole
/// has been picked; a damaged header closes it.
class CNetClient : public INetClient, private net::IClientSocketEvent {
public:
    /// The last message of a connection that has closed by itself. No server sends it.
    using CloseNotice = Message<11>;

    static std::unique_ptr<INetClient> CreateNew() { return std::make_unique<CNetClient>(); }

    void SetHost(const std::string& host, uint16_t port) override;
    bool Connect() override;
    void DisConnect() override;
    Status GetStatus() const override { return m_Status; }
    std::optional<net::CMsg> PickMsg() override;
    bool SendMsg(std::span<const uint8_t> message) override { return m_Socket && m_Socket->SendMsg(message); }

private:
    int OnRcvMsg(std::span<const uint8_t> received) override;
    void OnEstablishSck() override { m_Status = kConnected; }
    void OnCloseSck() override;

    std::unique_ptr<net::CClientSocket> m_Socket;
    std::string m_Host;
    uint16_t m_Port = 0;
    Status m_Status = kNeverConnected;
    /// A receive step frames at most one message, and the same pick hands it out.
    std::optional<net::CMsg> m_Framed;
};
