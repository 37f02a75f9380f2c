// The publisher's login record, and the two usage logs that the host asks for.

#include "PlatformManager.h"

#include "Log.h"
#include "Numbers.h"
#include "SendLink.h"
#include "ShellLink.h"
#include "ShopRecords.h"
#include "Store.h"
#include "Utilities.h"
#include "boot_events.h"

#include <algorithm>

namespace {

// The values are positions in the comma-separated record, from 0 for the account to 14 for the
// platform. Their order must match what the host sends: a name inserted in the middle shifts all
// those after it.
enum LoginField : size_t {
    kAccount,
    kToken,
    kChannel,
    kAppChannel,
    kDevice,
    kDeviceModel,
    kOSName,
    kOSVersion,
    kDeviceId,
    kOldAccountId,
    kISP,
    kNetworkType,
    kWidth,
    kHeight,
    kPlatform,
};

constexpr size_t kNetworkTypeField = 12;

} // namespace

void PlatformManager::SendHalvoryLoginMsg(std::string_view record)
{
    // The record is stored and flagged before the connection is started, so that a login begun
    // below finds the new account and token.
    storeLoginRecord(record);
    m_HasLoginRecord = true;

    // Whichever comes second, this record or the list of middle servers, starts the login.
    const bool knowsServers = MidAddressEvents::get().getCompleteInit();
    ShellLink::get().linkPlayerLoginInfo(
        fmt::format("PlatformManager:{:d}, time:{}", knowsServers, GetCurTime(kTimeEpoch)));
    if (knowsServers)
        MidAddressEvents::get().ConnectMidServer();
}

/// A short record changes only the fields that it has.
void PlatformManager::storeLoginRecord(std::string_view record)
{
    std::vector<std::string> fields;
    // An empty record still counts as one empty field, so it clears the user name and account id
    // and leaves the rest alone.
    if (GetSubStr(record, ',', fields) == 0)
        fields.emplace_back();
    // Only a field that is exactly "null" becomes empty; the word inside a longer text stays.
    std::replace(fields.begin(), fields.end(), std::string("null"), std::string());
    // The record itself stays out of the log: it holds the token.
    engine::logInfo("--------------SendHalvoryLoginMsg：{} fields", fields.size());

    const auto text = [&](LoginField field, std::string& target, size_t width) {
        if (field < fields.size())
            target = cut(fields[field], width);
    };
    const auto number = [&](LoginField field, uint16_t& target) {
        if (field < fields.size())
            target = static_cast<uint16_t>(engine::leadingInteger(fields[field]));
    };
    text(kAccount, m_UserName, kLongField);
    text(kAccount, m_AccountId, kLongField);
    text(kToken, m_Token, kLongField);
    text(kChannel, m_Channel, kShortField);
    text(kAppChannel, m_AppChannel, kShortField);
    text(kDevice, m_Device, kShortField);
    text(kDeviceModel, m_DeviceModel, kLongField);
    text(kOSName, m_OSName, kLongField);
    text(kOSVersion, m_OSVersion, kLongField);
    text(kDeviceId, m_Udid, kLongField);
    // The same field also fills m_Udid, which is cut to 127 bytes. With npos as the width, this
    // copy keeps its full length.
    text(kDeviceId, m_AdvertiserID, std::string::npos);
    text(kOldAccountId, m_OldAccountId, kLongField);
    text(kISP, m_ISP, kShortField);
    text(kNetworkType, m_NetworkType, kNetworkTypeField);
    number(kWidth, m_DeviceWidth);
    number(kHeight, m_DeviceHeight);
    text(kPlatform, m_Platform, kLongField);

    // Only a record that reaches the platform, with 15 fields or more, has all the parts for the
    // composed id below.
    if (fields.size() <= kPlatform)
        return;
    const std::string domain = engine::Store::getString("AccountDomain", "halvory.example");
    SetOldAccountId(m_OldAccountId.empty() ? m_AccountId
                                           : fmt::format("{}@{}.{}.{}", m_OldAccountId, m_Platform, m_Channel, domain));
}

E_Platform_Type PlatformManager::GetPlatformType() const
{
    if (m_Platform == "ad")
        return kPlatformAd;
    if (m_Platform == "ios")
        return kPlatformIos;
    return m_Platform == "pb" ? kPlatformPb : kPlatformUnknown;
}

DeviceReport PlatformManager::deviceReport(std::string_view number) const
{
    // The address comes from GetMac, not GetLoginIdentity, so the random identity that opens an
    // account stays out of the usage logs.
    return {.number = static_cast<uint32_t>(engine::leadingInteger(number)),
            .deviceModel = m_DeviceModel,
            .osName = m_OSName,
            .osVersion = m_OSVersion,
            .mac = GetMac(),
            .uid = m_UID,
            .channel = m_Channel,
            .version = g_strVer};
}

void PlatformManager::sendFirstInstallMsg(std::string_view number)
{
    constexpr std::string_view kKey = "FirstInstall";
    if (engine::Store::getString(kKey) == "1")
        return;
    engine::logInfo("--------------sendFirstInstallMsg:{:.100}", number);
    // The mark is set only when SendMsg reports success; after a failure, the host's next event
    // tries again.
    if (SendLink::get().SendMsg(MSG_REQUEST_LOG_INSTALL{.report = deviceReport(number)}))
        engine::Store::setString(kKey, "1");
}

void PlatformManager::sendDailyRunInfo(std::string_view number)
{
    engine::logInfo("--------------sendDailyRunInfo:{:.100}", number);
    // Nothing is remembered here, so each event from the host sends a report.
    SendLink::get().SendMsg(MSG_REQUEST_LOG_ACTIVE{.report = deviceReport(number)});
}
