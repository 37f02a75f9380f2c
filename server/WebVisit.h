/*
 * Declares the visit that serves one HTTP request, driven by repeated polls until it is over, and
 * the addresses under which the pages are found.
 */
#pragma once

#include "Clock.h"
#include "ServerOptions.h"
#include "Socket.h"

#include <memory>
#include <optional>

namespace server {

std::string webAddress(const ServerOptions& options);
std::string configurationAddress(const ServerOptions& options);

/// One HTTP request with its answer, after which the connection ends.
class WebVisit {
public:
    WebVisit(std::unique_ptr<net::CSocket> socket, const ServerOptions& options);

    void poll();
    void close() { m_Socket->Close(); }
    bool isOver() const { return !m_Socket->IsOpen(); }

private:
    std::optional<std::string> requestedPath();
    void answer(const std::string& path);
    void send();

    std::unique_ptr<net::CSocket> m_Socket;
    // Held by reference, so the options must outlive the visit.
    const ServerOptions& m_Options;
    std::string m_Answer;
    // Bytes of m_Answer already handed to the socket.
    size_t m_Sent = 0;
    engine::Clock::Moment m_Due;
};

} // namespace server
