/*
 * Keeps the device's login identity and passes commands on to the host and the shell.
 * InitPlatformSet moves an identity from the settings into its file, then asks the host for a
 * network address; only a device that gets one switches to the publisher's login. GetLoginIdentity
 * prefers that address, then the file, then the setting, and makes a new identity only if no file
 * exists. HasSoundIdentity tells beforehand whether that search would end with nothing because the
 * file is damaged.
 */
#include "PlatformManager.h"

#include "BuildSettings.h"
#include "Files.h"
#include "HostBridge.h"
#include "Log.h"
#include "PlayerLink.h"
#include "ShellLink.h"
#include "Store.h"
#include "Utf8.h"
#include "Utilities.h"

#include <random>

const std::string g_strVer = engine::BuildSettings::version();

namespace {

/// Builds for testers read the list of the patches that aren't released yet.
constexpr bool g_bUseTestPatch = false;

constexpr uint16_t kTextNoAccount = 40820;

/// The identity is all that leads to the account, so it has a file of its own, which nobody has cause to edit.
constexpr const char* kIdentityFile = "identity";
/// Where earlier versions kept it.
constexpr std::string_view kIdentitySetting = "DeviceIdentity";

std::string identityPath()
{
    return engine::Files::writableFolder() + kIdentityFile;
}

/// Empty when there is none, and when its file is of no use. A power cut may have filled that with zeros.
std::string keptIdentity()
{
    const std::string text = engine::Files::read(identityPath()).value_or("");
    // Drops the line break that keepIdentity appends; without one, find_first_of gives npos and
    // the whole text is taken.
    const std::string identity = text.substr(0, text.find_first_of("\r\n"));
    return identity.find('\0') == identity.npos ? identity : "";
}

/// It stays among the settings only where its file can't be written.
void keepIdentity(const std::string& identity)
{
    // The setting is removed only after the file has been written, so a failed write never leaves
    // the device without a copy.
    if (engine::Files::writeForGood(kIdentityFile, identity + '\n', engine::Files::Readers::Owner))
        engine::Store::remove(kIdentitySetting);
    else
        engine::Store::setString(kIdentitySetting, identity);
}

void takeOverIdentity()
{
    const std::string earlier = engine::Store::getString(kIdentitySetting);
    // A usable identity in the file takes precedence; the setting fills in only for a missing or
    // useless one.
    if (!earlier.empty() && keptIdentity().empty())
        keepIdentity(earlier);
}

} // namespace

std::string PlatformManager::cut(std::string_view text, size_t width)
{
    // Ends the text at its first zero byte and keeps one byte of the width for the closing zero: a
    // width of 64 leaves at most 63 bytes.
    return std::string(engine::Utf8::fitting(text.substr(0, text.find('\0')), width - 1));
}

void PlatformManager::InitPlatformSet()
{
    // Comes before the question to the host, because a device without an address leaves this
    // method early and is the one that needs the identity.
    takeOverIdentity();
    const std::string mac = android_GetMacAddress();
    if (mac.empty()) {
        engine::logInfo("oh,my god");
        return;
    }
    SetMac(mac);
    m_LoginType = kLoginTypePublisher;
}

bool PlatformManager::HasSoundIdentity()
{
    const std::string path = identityPath();
    // A missing file is no damage, as a new identity can still be made. The host is asked last,
    // only when neither the file nor the setting helps.
    if (!engine::Files::exists(path) || !keptIdentity().empty() || engine::Store::has(kIdentitySetting) ||
        !android_GetMacAddress().empty())
        return true;
    engine::logProblem("The key to your account, {}, is damaged: restore it as README.md says, or delete it to begin a "
                       "new game.",
                       path);
    return false;
}

std::string PlatformManager::GetLoginIdentity() const
{
    if (!m_Mac.empty())
        return m_Mac;
    std::string identity = keptIdentity();
    if (identity.empty())
        identity = engine::Store::getString(kIdentitySetting);
    // A file that exists but can't be used is not replaced: the result stays empty, and the player
    // can still restore the file.
    if (identity.empty() && !engine::Files::exists(identityPath())) {
        std::random_device chance;
        identity = fmt::format("{:08x}{:08x}{:08x}", chance(), chance(), chance());
        keepIdentity(identity);
    }
    return identity;
}

std::string PlatformManager::GetPatchPath() const
{
    const std::string host = engine::Store::getString("PatchHost", "http://127.0.0.1:8080");
    return host + "/patch_list.txt" + (g_bUseTestPatch ? ".pre" : "");
}

void PlatformManager::RunInitScene()
{
    ShellLink::get().runScene(kSceneStateLogo);
}

void PlatformManager::CloseGame()
{
    ShellLink::get().closeGame();
}

void PlatformManager::OpenWeb(std::string_view url)
{
    if (url.starts_with("http://") || url.starts_with("https://"))
        AsynCallEventMsg("OpenWeb", std::string(url));
    else
        engine::logProblem("\"{:.100}\" is no web address", url);
}

void PlatformManager::Login()
{
    AsynCallEventMsg("HalvoryLogin");
}

void PlatformManager::LoginClosed()
{
    ShellLink::get().setScreenTipById(kTextNoAccount);
}

void PlatformManager::Logout()
{
    SynCallEventMsg("HalvoryLogOut");
}

void PlatformManager::OpenManagerView()
{
    SynCallEventMsg("HalvoryOpenManager");
}

void PlatformManager::BindAccountFinish()
{
    ShellLink::get().setScreenTipById(40767);
    ShellLink::get().reLogin();
}

void PlatformManager::LogoutFinish()
{
    ShellLink::get().reLogin();
}

void PlatformManager::UpLoadSDKUserInfo()
{
    const PlayerLink& player = PlayerLink::get();
    if (!player.getName().empty())
        AsynCallEventMsg("SetUserInfo", m_UID, player.getName(), std::to_string(player.getLvl()));
}

void PlatformManager::SetMoveServerToken(std::string_view token)
{
    constexpr size_t kTokenField = 135;
    m_MoveServerToken = cut(token, kTokenField);
    m_TokenTime = GetCurTime(kTimeEpoch);
}

bool PlatformManager::IsReGetMSToken() const
{
    constexpr int64_t kTokenLife = 23 * 60 * 60;
    // Exactly 23 hours, 82800 seconds, still counts as fresh. m_TokenTime starts at 0, so a token
    // that was never set appears decades old and is requested without a separate check.
    return GetCurTime(kTimeEpoch) - m_TokenTime > kTokenLife;
}

void PlatformManager::OpenMoveServerUI()
{
    AsynCallEventMsg("CallMoveService", m_MoveServerToken);
}
