/*
 * Leads from the chosen server's address to the login request. setUpdate drops the old connection
 * and asks for the configuration, whose reply fills m_Info; the maintenance and version checks
 * then read it and either stop with a notice or hand over to the patch screen. That screen comes
 * back through startConnect, which needs the server list in m_Info. Failed requests and failed
 * connections end in showConnectionLost.
 */
#include "DownXML.h"

#include "CommonTexts.h"
#include "CurlResDown.h"
#include "LoginRecords.h"
#include "NetWorker.h"
#include "PlatformManager.h"
#include "Shell.h"
#include "Toolkit.h"
#include "Utilities.h"

namespace {

constexpr uint16_t kTextCheckingVersion = 40114;
constexpr uint16_t kTextAskingServer = 40117;

constexpr int kMostSilentRepeats = 2;
constexpr int kConnectAttempts = 5;

void showProgress(uint16_t text)
{
    openTip(text, kTipNotice, kTextPleaseWait);
}

void stopWithNotice(const std::string& text, E_Notice_Mode mode)
{
    // The waiting tip has to go first, as no further step will replace it.
    gameManager()->closeCommonTip();
    gameManager()->openNotice(text, mode);
}

/// These texts are all that a login needs, so they stay out of the log.
MSG_REQUEST_DEVICE_LOGIN loginRequest()
{
    CGameManager* game = gameManager();
    if (game->getLoginWay() != kLoginWayAccount)
        return {.deviceId = game->getDeviceID()};

    const PlatformManager* platform = PlatformManager::Instance();
    // The platform's AID takes the place of the device id in the game manager too, not just in
    // this message.
    game->setDeviceID(std::to_string(platform->GetAID()));
    return {.deviceId = game->getDeviceID(), .uid = platform->GetUID()};
}

} // namespace

void CDownXML::setUpdate(bool show, unsigned)
{
    // Hiding cancels as well, so that no late reply carries on the login behind another screen.
    Http::cancel(m_Request);
    if (!show)
        return;
    // The connection that led here has done its work; should its server hang up, nothing is lost.
    NetWorker::Instance()->DisConnect();
    gameManager()->setConnectStart(false);
    // These two outlast a lost connection. The loading screen brings them back if they are still due.
    gameManager()->setPopupShow(kPopupGuide, false);
    gameManager()->setPopupShow(kPopupInitName, false);
    showProgress(kTextAskingServer);
    downXML();
}

void CDownXML::downXML()
{
    const std::string url = configurationUrl(gameManager()->getChosenAddress(kAddressServerConfig));
    // Repeating can't help without an address, so this skips noteFailure.
    if (url.empty()) {
        logProblem("error: downXML the configuration data download fail,url = NULL ");
        return NetWorker::Instance()->showConnectionLost();
    }
    m_Request = Http::send(pageRequest(url, "function=DownXML"), this,
                           std::bind_front(&CDownXML::onHttpRequestCompleted, this));
}

void CDownXML::onHttpRequestCompleted(const HttpResponse& response)
{
    if (!response.succeeded || response.body.empty()) {
        logInfo("{}", response.succeeded ? "CDownXML::Down null!" : "CDownXML::Down fail!");
        return noteFailure();
    }
    std::optional<St_GameInfo> info = readGameInfo(response.body);
    if (!info)
        return noteFailure();
    // Replaced only when the whole reply could be read; until then the getters return the former
    // configuration.
    m_Info = std::move(*info);
    _checkMaintain();
}

void CDownXML::noteFailure()
{
    // The counter is compared before it grows: at 0 and 1 the request is repeated, at 2 it gives
    // up, which makes three requests.
    if (m_SilentRepeats++ < kMostSilentRepeats)
        return downXML();
    m_SilentRepeats = 0;
    NetWorker::Instance()->showConnectionLost();
}

void CDownXML::_checkMaintain()
{
    if (m_Info.isMaintain)
        return stopWithNotice(m_Info.maintaim_msg, kNoticeMaintenance);
    showProgress(kTextCheckingVersion);
    _checkVersion();
}

void CDownXML::_checkVersion()
{
    const int build = Version_StrToInt(g_strVer);
    if (build < Version_StrToInt(m_Info.version)) {
        // With a version of 8 and a prompt version of 6, build 5 is forced to update, build 7 may
        // choose, and build 8 never gets here.
        const bool tooOld = build < Version_StrToInt(m_Info.version_prompt);
        return stopWithNotice(m_Info.update_msg, tooOld ? kNoticeForcedUpdate : kNoticeOptionalUpdate);
    }
    // Has to come before the check, which sends the number of the installed patch.
    CCurlResDown::forgetPatchesOfOlderBuild();
    gameManager()->getCurlResDown()->postHttpVersion(PlatformManager::Instance()->GetPatchPath());
}

void CDownXML::startConnect()
{
    showProgress(kTextEntering);
    // The attempts follow one another without a pause, and each asks pickServer again.
    for (int attempt = 0; attempt < kConnectAttempts; ++attempt) {
        if (_getIp()) {
            gameManager()->setConnectStart(true);
            NetWorker::Instance()->SendMsg(loginRequest());
            return;
        }
    }
    logInfo("CDownXML::FAIL");
    NetWorker::Instance()->showConnectionLost();
}

bool CDownXML::_getIp() const
{
    // pickServer needs at least one entry to return. An empty list fails all attempts and ends as
    // a lost connection.
    if (m_Info.LoginServer.empty())
        return false;
    const ServerAddress& server = pickServer(m_Info.LoginServer);
    return NetWorker::Instance()->Connect(server.ip, server.port);
}
