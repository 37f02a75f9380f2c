#pragma once

#include <cstddef>
#include <cstdint>
#include <span>
#include <vector>

namespace net {

/// One connected TCP socket that never blocks, with the bytes that have come in and those that wait to go out.
class CSocket {
public:
    static constexpr size_t kReceiveBufferSize = 102'400;
    /// A peer that leaves this much unread has stopped listening.
    static constexpr size_t kMostUnsent = 1 << 20;

    /// Takes the descriptor over.
    explicit CSocket(int descriptor);
    ~CSocket() { Close(); }
    CSocket(const CSocket&) = delete;
    CSocket& operator=(const CSocket&) = delete;

    bool IsOpen() const { return m_Descriptor >= 0; }
    int descriptor() const { return m_Descriptor; }
    bool SetBufSize(int sendBytes, int receiveBytes);
    /// What has been received can still be taken afterwards.
    void Close();

    /// What the system doesn't take at once is kept for `flush`. False when the peer is gone; the socket then closes
    /// as soon as `Recv` has read all that the peer had sent.
    bool Send(std::span<const uint8_t> bytes);
    void flush();
    bool hasUnsent() const { return !m_Unsent.empty(); }

    /// Reads once; true if that brought bytes. Closes the socket at the end of the stream.
    bool Recv();
    /// The bytes that have come in and haven't been taken. They stay where they are until the next `Recv`.
    std::span<const uint8_t> received() const { return {m_Incoming.data() + m_First, m_End - m_First}; }
    /// Takes bytes from the front.
    void ClrPacket(size_t count);

private:
    int m_Descriptor;
    std::vector<uint8_t> m_Incoming;
    size_t m_First = 0;
    size_t m_End = 0;
    std::vector<uint8_t> m_Unsent;
    bool m_PeerGone = false;
};

} // namespace net
