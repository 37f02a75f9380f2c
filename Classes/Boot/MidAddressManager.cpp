/*
 * Fetches the list of middle servers and logs the account in at one of them. Init() sends the
 * request, and _complete_Init() takes the reply and connects at once if an account is already
 * waiting. Otherwise the list is kept until ConnectMidServer() is called. A failed fetch leads to
 * a retry tip when an account waits, and for a publisher's login to another request after a
 * growing delay.
 */
#include "MidAddressManager.h"

#include "CommonTexts.h"
#include "LoginRecords.h"
#include "NetWorker.h"
#include "PlatformManager.h"
#include "Shell.h"
#include "Toolkit.h"
#include "Utilities.h"

namespace {

constexpr float kLongestRetrySeconds = 30;

MSG_REQUEST_MID_LOGIN_HV loginRequest()
{
    const PlatformManager& platform = *PlatformManager::Instance();
    const std::string& name = platform.getUserName();
    // "anna@host" gives the uid "anna". Without an @ find() returns npos, and the whole name is
    // the uid.
    return {.uid = name.substr(0, name.find('@')),
            .userName = name,
            .token = platform.getToken(),
            .channel = platform.getChannel(),
            .appChannel = platform.getAppChannel(),
            .device = platform.getDeivce()};
}

bool accountIsWaiting()
{
    return PlatformManager::Instance()->getIsGetHalvoryInfo();
}

void offerRetry()
{
    openTip(kTextUnreachable, kTipMidServerRetry);
}

} // namespace

void CMidAddressManager::Init()
{
    logInfo("CMidAddressManager::Init");
    const std::string url = gameManager()->getAddressInfo(kAddressMidServers);
    if (url.empty()) {
        logInfo("error: Store the configuration data download fail,url = NULL ");
        return;
    }
    // One request at a time: an older one is given up before its id is overwritten.
    Http::cancel(m_Request);
    m_Request = Http::send({.url = url, .body = "function=downMidAddress"}, nullptr,
                           std::bind_front(&CMidAddressManager::_complete_Init, this));
}

void CMidAddressManager::_complete_Init(const HttpResponse& response)
{
    const bool arrived = response.succeeded && !response.body.empty();
    std::vector<ServerAddress> servers = arrived ? readMidAddresses(response.body) : std::vector<ServerAddress>();
    // Once true it stays true, even if a later fetch fails. A reply that names no server counts as
    // well.
    m_Complete = m_Complete || arrived;
    if (servers.empty()) {
        logInfo("CMidAddressManager::_complete:Fail!");
        if (accountIsWaiting())
            offerRetry();
        else if (PlatformManager::Instance()->GetLoginType() == kLoginTypePublisher)
            askAgainLater();
        return;
    }

    // Reached only with a filled list, so a failed fetch leaves the earlier servers in place.
    m_Servers = std::move(servers);
    logInfo("CMidAddressManager::_complete:succeed!");
    gameManager()->linkPlayerLoginInfo(
        fmt::format("CMidAddressManager:{:d}, time:{}", accountIsWaiting(), GetCurTime(kTimeEpoch)));
    if (accountIsWaiting())
        ConnectMidServer();
}

/// The wait runs in the scene, which ends before this manager does.
void CMidAddressManager::askAgainLater()
{
    // The id of the failed request is copied now. If Init() has sent another one during the wait,
    // the ids differ and this retry does nothing.
    const auto askUnlessOvertaken = [this, failed = m_Request] {
        if (m_Request == failed)
            Init();
    };
    stateCenter()->run(sequence(delay(m_RetrySeconds), call(askUnlessOvertaken)));
    // The waits are 1, 2, 4, 8, 16 and then 30 seconds, as 32 is cut to the limit.
    m_RetrySeconds = std::min(2 * m_RetrySeconds, kLongestRetrySeconds);
}

void CMidAddressManager::ConnectMidServer()
{
    // When the list arrives and the account still waits, _complete_Init() calls this method again.
    if (m_Servers.empty())
        return Init();

    NetWorker* worker = NetWorker::Instance();
    const ServerAddress& server = pickServer(m_Servers);
    const bool connected = worker->Connect(server.ip, server.port);
    gameManager()->linkPlayerLoginInfo(fmt::format("bConnect:{:d}, ip:{}, port:{}, time:{}", connected, server.ip,
                                                   server.port, GetCurTime(kTimeEpoch)));
    gameManager()->setConnectStart(connected);
    if (!connected)
        return offerRetry();

    gameManager()->closeCommonTip(); // the one about a lost connection would stay over the list of servers
    worker->SendMsg(loginRequest());
}
