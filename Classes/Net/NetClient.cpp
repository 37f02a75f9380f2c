/*
 * Cuts the byte stream of one TCP connection into messages and hands them out one per PickMsg. The
 * socket calls back into OnRcvMsg or OnCloseSck during that pick, and what they leave in m_Framed
 * is returned by it.
 */
#include "NetClient.h"

#include "Framing.h"
#include "Log.h"

#include <utility>

void CNetClient::SetHost(const std::string& host, uint16_t port)
{
    if (host.empty() || port == 0)
        return;
    m_Host = host;
    m_Port = port;
}

bool CNetClient::Connect()
{
    DisConnect();
    m_Socket = net::ClientSocketCreate(*this, m_Host, m_Port);
    return m_Socket != nullptr;
}

void CNetClient::DisConnect()
{
    if (!m_Socket)
        return;
    // Dropping the socket doesn't call OnCloseSck, so no CloseNotice follows and the status is set
    // here.
    m_Socket.reset();
    m_Status = kClosed;
}

std::optional<net::CMsg> CNetClient::PickMsg()
{
    if (m_Socket)
        m_Socket->Process();
    return std::exchange(m_Framed, std::nullopt);
}

int CNetClient::OnRcvMsg(std::span<const uint8_t> received)
{
    const int length = net::firstMessageLength(received);
    if (length == net::kStreamDamaged)
        engine::logProblem("{}:{} sent a damaged message header; the connection is closed", m_Host, m_Port);
    else if (length != net::kMessageIncomplete)
        m_Framed.emplace(received.first(size_t(length)));
    return length;
}

void CNetClient::OnCloseSck()
{
    m_Status = kClosed;
    // Nothing is overwritten: a pass that closes the connection has framed no message.
    m_Framed.emplace(encode(CloseNotice{}));
}
