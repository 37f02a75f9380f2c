#include "Listener.h"

#include "Log.h"

#include <cerrno>
#include <cstring>
#include <netinet/in.h>
#include <sys/socket.h>
#include <unistd.h>

namespace server {

Listener::~Listener()
{
    if (m_Descriptor >= 0)
        close(m_Descriptor);
}

bool Listener::open(uint16_t& port)
{
    sockaddr_in address = {};
    address.sin_family = AF_INET;
    address.sin_port = htons(port);
    address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
    auto* general = reinterpret_cast<sockaddr*>(&address);
    socklen_t size = sizeof address;

    // A restarted server gets its port back at once. A free port is better found without that, or two servers that
    // start side by side might be given the same; but its connections need it, for they linger on the port.
    const auto allowReuse = [this](int reuse) {
        return setsockopt(m_Descriptor, SOL_SOCKET, SO_REUSEADDR, &reuse, sizeof reuse) == 0;
    };
    m_Descriptor = socket(AF_INET, SOCK_STREAM | SOCK_NONBLOCK | SOCK_CLOEXEC, 0);
    if (m_Descriptor < 0 || !allowReuse(port != 0) || bind(m_Descriptor, general, size) != 0 ||
        listen(m_Descriptor, SOMAXCONN) != 0 || !allowReuse(true) || getsockname(m_Descriptor, general, &size) != 0) {
        engine::logProblem("server: can't listen on port {}: {}", port, std::strerror(errno));
        return false;
    }
    port = ntohs(address.sin_port);
    return true;
}

std::unique_ptr<net::CSocket> Listener::accept()
{
    const int descriptor = accept4(m_Descriptor, nullptr, nullptr, SOCK_CLOEXEC);
    return descriptor < 0 ? nullptr : std::make_unique<net::CSocket>(descriptor);
}

} // namespace server
