#pragma once

#include "Host.h"

#include <functional>
#include <string>
#include <vector>

/// The host of the desktop program. It has no exit view and, unless told otherwise, no network address, so the game
/// asks before it ends and offers every way to log in. Settings of the engine's store let it play a phone:
///
///   HostMac           a network address; with one, the game offers only the publisher's login, and its account manager
///   HostAccount       the publisher's account ["player" with a HostMac, else empty]; if empty, its login is closed
///   HostNextAccount   the account to which the account manager changes
///   HostShop          true: whatever is bought gets paid [false]
///   HostReceipt       the receipt for a purchase ["1,ACCOUNT,GOODS,ORDER"]
///
/// The game reaches it for as long as it lives.
class DesktopHost : public Host {
public:
    using Browser = std::function<void(const std::string& url)>;

    /// Without a browser, pages are only named in the log.
    explicit DesktopHost(Browser browser = {});

    std::optional<std::string> onSynEventMsg(const HostEvent& event) override;
    bool onAsynEventMsg(const HostEvent& event) override;

    /// All that the game has sent, oldest first.
    const std::vector<HostEvent>& received() const { return m_Received; }

private:
    void openPage(const std::string& url) const;

    Browser m_Browser;
    std::vector<HostEvent> m_Received;
};
