#pragma once

#include "ServerOptions.h"

#include <memory>

namespace server {

struct Realm;

/// Everything that the game expects on the other side, on loopback and on the caller's thread: the web pages, the
/// middle server, the login server and the game server. It goes by the engine's clock.
class LocalServer {
public:
    /// Null, with the reason in the log, when a port is taken or the account file is of no use.
    static std::unique_ptr<LocalServer> start(ServerOptions options = {});
    ~LocalServer();

    /// Accepts, reads and answers what is there, and never waits. Once a frame is enough.
    void poll();

    /// The ports in them are those in use.
    ServerOptions& options();
    /// Of its web pages, "http://127.0.0.1:PORT": all that a client needs to know.
    std::string address() const;

    /// For tests and tools that look behind the scenes.
    Realm& realm();

    /// Hangs up on every client.
    void closeConnections();

private:
    struct Parts;

    explicit LocalServer(std::unique_ptr<Parts> parts);

    std::unique_ptr<Parts> m_Parts;
};

/// A Config.xml that leads a client to the server of this address.
std::string addressFile(const std::string& address);

} // namespace server
