#pragma once

#include "MessageView.h"

namespace net {

/// One whole message that has been received. It outlives its connection.
class CMsg {
public:
    explicit CMsg(std::span<const uint8_t> bytes) : m_Bytes(bytes.begin(), bytes.end()) {}

    uint16_t GetType() const { return GetBuf().type(); }
    MessageView GetBuf() const { return m_Bytes; }

private:
    MessageBytes m_Bytes;
};

} // namespace net
