#pragma once

#include "AppDelegate.h"
#include "DesktopHost.h"
#include "LocalServer.h"

#include <memory>

/// The whole program on a desktop, ready to be launched: the game, its host, and the way to its server.
class DesktopGame {
public:
    /// The setting that names another server than the one in this program, as "http://HOST:PORT".
    static constexpr const char* kServerSetting = "Server";

    /// Without `localServer`, which must outlive the game and is polled in every frame, the setting is followed.
    explicit DesktopGame(server::LocalServer* localServer, DesktopHost::Browser browser = {});
    ~DesktopGame();

    engine::Application& application() { return *m_Application; }
    DesktopHost& host() { return m_Host; }

private:
    DesktopHost m_Host;
    std::unique_ptr<AppDelegate> m_Application;
};
