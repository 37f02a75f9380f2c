/*
 * Plays the platform's part for a game on a desktop. Incoming events are recorded in m_Received
 * and answered from settings in the Store, either by the return value or by a message through
 * ReEventMsg. Settings are read at each event, so changing one affects the next answer.
 */
#include "DesktopHost.h"

#include "HostBridge.h"
#include "Log.h"
#include "Store.h"

namespace Store = engine::Store;

namespace {

// A non-empty "HostMac" setting switches to the behaviour of a phone.
bool isPhone()
{
    return !Store::getString("HostMac").empty();
}

std::string account()
{
    // Empty on a desktop without the setting, which makes logIn() close the login instead.
    return Store::getString("HostAccount", isPhone() ? "player" : "");
}

void logIn()
{
    if (account().empty()) {
        ReEventMsg("HalvoryCloseLogin", "");
        return;
    }
    ReEventMsg("HalvoryLoginRec", fmt::format("{0},token-of-{0},desktop,desktop,desktop,PC,Linux,null,device-of-{0},"
                                              "null,null,wired,640,960,ad,",
                                              account()));
}

void changeAccount()
{
    const std::string next = Store::getString("HostNextAccount");
    if (next.empty() || next == account())
        return;
    // Stored before the message goes out, so that a login made in response already uses the new
    // account.
    Store::setString("HostAccount", next);
    ReEventMsg("HalvoryOpenManagerCallBack", "");
}

// Without "HostShop" a purchase gets no answer. "HostReceipt" replaces the whole default, which
// for goods "gem" and order "77" of "player" is "1,player,gem,77".
void sell(const std::string& goods, const std::string& order)
{
    if (Store::getBool("HostShop"))
        ReEventMsg("HalvoryPayCheck",
                   Store::getString("HostReceipt", fmt::format("1,{},{},{}", account(), goods, order)));
}

} // namespace

DesktopHost::DesktopHost(Browser browser) : m_Browser(std::move(browser))
{
    ReEventMsg("hasExitView", "0");
    ReEventMsg("hasManager", isPhone() ? "1" : "0");
    ReEventMsg("hasLogout", isPhone() ? "1" : "0");
}

std::optional<std::string> DesktopHost::onSynEventMsg(const HostEvent& event)
{
    // Recorded before it is handled, so events that an answer sets off come later in the list.
    m_Received.push_back(event);
    if (event.name == "GetMacAddress")
        return Store::getString("HostMac");
    if (event.name == "HalvoryLogOut")
        ReEventMsg("HalvoryLogoutRec", "");
    else if (event.name == "HalvoryOpenManager")
        changeAccount();
    return "";
}

bool DesktopHost::onAsynEventMsg(const HostEvent& event)
{
    m_Received.push_back(event);
    if (event.name == "HalvoryLogin")
        logIn();
    else if (event.name == "BuyItem")
        sell(event.first, event.third);
    else if (event.name == "OpenWeb")
        openPage(event.first);
    // Unknown events are accepted too; they are just recorded.
    return true;
}

void DesktopHost::openPage(const std::string& url) const
{
    engine::logInfo("opening {}", url);
    // Without a browser the log line is the only effect.
    if (m_Browser)
        m_Browser(url);
}
