#pragma once

#include "Socket.h"

#include <memory>

namespace server {

constexpr const char* kLoopback = "127.0.0.1";

/// A TCP port on loopback.
class Listener {
public:
    Listener() = default;
    Listener(const Listener&) = delete;
    Listener& operator=(const Listener&) = delete;
    ~Listener();

    /// A `port` of 0 becomes a free one. A failure is logged.
    bool open(uint16_t& port);
    /// Null when nobody is waiting.
    std::unique_ptr<net::CSocket> accept();

private:
    int m_Descriptor = -1;
};

} // namespace server
