#include "DesktopGame.h"

#include "Clock.h"
#include "Files.h"
#include "Http.h"
#include "Store.h"

using namespace engine;

namespace {

/// Puts an address table in front of the package's, which names a fixed port.
void leadTo(const std::string& address)
{
    const std::string folder = Files::writableFolder() + "addresses/";
    Files::write(folder + "Config.xml", server::addressFile(address));
    Files::addSearchFolder(folder);
    Store::setString("PatchHost", address);
}

void serve(server::LocalServer& localServer)
{
    localServer.poll();
    // On the frame clock an answer must come in the same frame every time, however busy the machine is.
    if (Clock::usesFrameTime())
        Http::settle([&localServer] { localServer.poll(); });
}

} // namespace

DesktopGame::DesktopGame(server::LocalServer* localServer, DesktopHost::Browser browser) : m_Host(std::move(browser))
{
    leadTo(localServer ? localServer->address() : Store::getString(kServerSetting));
    if (localServer)
        director().setPeer([localServer] { serve(*localServer); });
    m_Application = std::make_unique<AppDelegate>();
}

DesktopGame::~DesktopGame()
{
    m_Application.reset();
    director().setPeer({});
    Files::resetSearchFolders();
}
