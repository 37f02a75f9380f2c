/*
 * Carries named events between the game and its host. Outgoing calls pack their texts into a
 * HostEvent for the current Host; the synchronous one returns the answer, the other only logs
 * whether the event was delivered. Incoming events are posted to the main thread, where dispatch
 * looks up the name in kHandlers and either calls PlatformManager or sets one of the global
 * variables.
 */
#include "HostBridge.h"

#include "Host.h"
#include "Log.h"
#include "MainThread.h"
#include "PlatformManager.h"

#include <algorithm>
#include <charconv>
#include <cmath>
#include <map>

namespace {

/// Far more than the longest receipt of a shop.
constexpr size_t kLongestData = 256 << 10;

using Data = const std::string&;

PlatformManager& platform()
{
    return *PlatformManager::Instance();
}

float leadingFloat(Data text)
{
    float number = 0;
    // from_chars skips neither blanks nor a plus sign, so they are passed over here: " +1.5" is
    // read from its third character. Where nothing else is left, find_first_not_of gives npos, and
    // min turns that into the end of the text.
    const size_t start = std::min(text.find_first_not_of(" \t+"), text.size());
    std::from_chars(text.data() + start, text.data() + text.size(), number);
    // from_chars also accepts "inf" and "nan", which must not become a pixel scale. Text without a
    // number leaves the 0 from above.
    return std::isfinite(number) ? number : 0;
}

/// A host also sends "PeSimEvent", "LowMemory", "hasLogin" and "hasGetFeature", which change nothing in the game.
const std::map<std::string_view, void (*)(Data)> kHandlers = {
    {"PeWifiEvent", [](Data mac) { platform().SetMac(mac); }},
    {"HalvoryLoginRec", [](Data record) { platform().SendHalvoryLoginMsg(record); }},
    {"HalvoryCloseLogin", [](Data) { platform().LoginClosed(); }},
    {"FirstInstallEvent", [](Data number) { platform().sendFirstInstallMsg(number); }},
    {"HalvoryLogoutRec", [](Data) { platform().LogoutFinish(); }},
    {"HalvoryOpenManagerCallBack", [](Data) { platform().BindAccountFinish(); }},
    {"WidthPixels", [](Data number) { g_fWidthPixels = leadingFloat(number); }},
    {"HeightPixels", [](Data number) { g_fHeightPixels = leadingFloat(number); }},
    {"HalvoryPayCheck", [](Data receipt) { platform().HVPayCheck(receipt); }},
    {"DailyRunInfo", [](Data number) { platform().sendDailyRunInfo(number); }},
    {"hasLogout", [](Data flag) { g_strHasLogout = flag; }},
    {"hasManager", [](Data flag) { g_strHasManager = flag; }},
    {"hasExitView", [](Data flag) { g_strHasExitView = flag; }},
};

void dispatch(const std::string& name, Data data)
{
    const auto handler = kHandlers.find(name);
    if (handler == kHandlers.end())
        return;
    if (data.size() > kLongestData)
        engine::logProblem("the host's event {} is refused: it has {} bytes", name, data.size());
    else
        handler->second(data);
}

} // namespace

std::string SynCallEventMsg(std::string name, std::string first, std::string second, std::string third)
{
    // The name is copied, not moved like the other texts, because the log line below still needs
    // it.
    const auto answer = Host::get().onSynEventMsg({name, std::move(first), std::move(second), std::move(third)});
    engine::logInfo("SynCallEventMsg: {} {}", answer ? "Success" : "Failed", name);
    return answer.value_or("");
}

void AsynCallEventMsg(std::string name, std::string first, std::string second, std::string third)
{
    const bool delivered = Host::get().onAsynEventMsg({name, std::move(first), std::move(second), std::move(third)});
    engine::logInfo("AsynCallEventMsg: {} {}", delivered ? "Success" : "Failed", name);
}

std::string android_GetMacAddress()
{
    return SynCallEventMsg("GetMacAddress");
}

void ReEventMsg(std::string name, std::string data)
{
    // The closure owns both texts, since it runs after this call has returned.
    engine::MainThread::post([name = std::move(name), data = std::move(data)] { dispatch(name, data); });
}
