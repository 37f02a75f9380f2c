#pragma once

#include "Singleton.h"

#include <cstdint>
#include <string>
#include <string_view>

struct DeviceReport;
struct MSG_CASH_SHOP_DB;

/// The version of this build, such as "0.4.0".
extern const std::string g_strVer;

enum E_Login_Type : uint8_t { kLoginTypeLocal = 0, kLoginTypePublisher = 2 };
enum E_Platform_Type : uint8_t { kPlatformUnknown, kPlatformAd, kPlatformIos, kPlatformPb };

/// What the host and the publisher's kit have said about device and account, and the commands that go to them.
/// Texts are cut to what their fields in the requests can carry.
class PlatformManager : public Singleton<PlatformManager> {
public:
    // The device

    /// Asks the host for the network address. A host that has one logs in through the publisher.
    void InitPlatformSet();
    E_Login_Type GetLoginType() const { return m_LoginType; }
    void SetMac(std::string_view mac) { m_Mac = mac; }
    /// A fixed stand-in until the host has given one.
    std::string GetMac() const { return m_Mac.empty() ? "zorrin" : m_Mac; }
    /// What a login by network address sends: that address or, on a device without one, a random identity that is
    /// made once and kept. The stand-in would give all such devices one account.
    std::string GetLoginIdentity() const;
    /// False, with a line for the player in the log, when that identity can't be read any more. The game must not start
    /// then: with another one it would open another account.
    static bool HasSoundIdentity();

    bool IsCsvDecrypt() const { return true; }
    bool IsIconDecrypt() const { return false; }
    /// The address of the patch list, on the host that the setting "PatchHost" names.
    std::string GetPatchPath() const;

    void RunInitScene();
    void CloseGame();
    /// Has the host show a page. Refuses what is no http or https address.
    void OpenWeb(std::string_view url);

    // The account

    void Login();
    /// The player has closed the login window, or the host has no account to log in with.
    void LoginClosed();
    void Logout();
    void OpenManagerView();
    /// The host reports another account, or none: the game starts again once this frame is over.
    void BindAccountFinish();
    void LogoutFinish();
    void UpLoadSDKUserInfo();

    /// Takes the publisher's login record and logs in at the middle server as soon as its address is known.
    void SendHalvoryLoginMsg(std::string_view record);
    bool getIsGetHalvoryInfo() const { return m_HasLoginRecord; }
    void sendFirstInstallMsg(std::string_view number);
    void sendDailyRunInfo(std::string_view number);

    const std::string& getUserName() const { return m_UserName; }
    const std::string& getToken() const { return m_Token; }
    const std::string& getChannel() const { return m_Channel; }
    const std::string& getAppChannel() const { return m_AppChannel; }
    const std::string& getDeivce() const { return m_Device; }
    const std::string& GetDeviceModel() const { return m_DeviceModel; }
    const std::string& GetOSName() const { return m_OSName; }
    const std::string& GetOSVersion() const { return m_OSVersion; }
    const std::string& GetUdid() const { return m_Udid; }
    const std::string& GetAdvertiserID() const { return m_AdvertiserID; }
    const std::string& GetUID() const { return m_UID; }
    const std::string& GetAccountId() const { return m_AccountId; }
    const std::string& GetOldAccountId() const { return m_OldAccountId; }
    const std::string& GetISP() const { return m_ISP; }
    const std::string& GetNetworkType() const { return m_NetworkType; }
    uint16_t GetDeviceWidth() const { return m_DeviceWidth; }
    uint16_t GetDeviceHeight() const { return m_DeviceHeight; }
    int32_t GetAID() const { return m_AID; }
    E_Platform_Type GetPlatformType() const;

    void SetUserName(std::string_view name) { m_UserName = cut(name, kLongField); }
    void SetUID(std::string_view uid) { m_UID = cut(uid, kLongField); }
    void SetOldAccountId(std::string_view id) { m_OldAccountId = cut(id, kLongField); }
    void SetAID(int32_t aid) { m_AID = aid; }

    // Purchases

    void RegProduct(const MSG_CASH_SHOP_DB& goods);
    /// Has the host sell the goods that the player chose, under the order id that the server has issued.
    void BuyProduct();
    void SetOrderId(std::string_view id) { m_OrderId = cut(id, kShortField); }
    const std::string& GetOrderId() const { return m_OrderId; }
    /// Passes a receipt of the host on to the server. It is kept on the device first, for it may get lost on the way.
    void HVPayCheck(std::string_view receipt);
    /// Hands the kept receipts over again.
    void CheckPayOrders();
    /// The server has booked this order: its receipt needs keeping no longer.
    void DelClientOrder(std::string_view orderId);

    // Customer service

    void SetMoveServerToken(std::string_view token);
    /// Whether the token is missing or too old to be used.
    bool IsReGetMSToken() const;
    void OpenMoveServerUI();

private:
    // Widths of fields, their closing zero included.
    static constexpr size_t kLongField = 128;
    static constexpr size_t kShortField = 64;

    static std::string cut(std::string_view text, size_t width);
    void storeLoginRecord(std::string_view record);
    DeviceReport deviceReport(std::string_view number) const;

    E_Login_Type m_LoginType = kLoginTypeLocal;
    std::string m_Mac;

    bool m_HasLoginRecord = false;
    std::string m_AccountId;
    std::string m_Token;
    std::string m_Channel;
    std::string m_AppChannel;
    std::string m_Device;
    std::string m_DeviceModel;
    std::string m_OSName;
    std::string m_OSVersion;
    std::string m_Udid;
    std::string m_AdvertiserID;
    std::string m_OldAccountId;
    std::string m_ISP;
    std::string m_NetworkType;
    std::string m_Platform;
    uint16_t m_DeviceWidth = 0;
    uint16_t m_DeviceHeight = 0;

    // From the middle server.
    std::string m_UserName;
    std::string m_UID;
    int32_t m_AID = 0;

    std::string m_OrderId;
    std::string m_MoveServerToken;
    int64_t m_TokenTime = 0;
};
