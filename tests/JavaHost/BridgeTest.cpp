// Runs inside a Java machine; BridgeTest.java starts it and GameActivity.java is the other side.

#include "AllRecords.h"
#include "Host.h"
#include "HostBridge.h"
#include "JavaText.h"
#include "MainThread.h"
#include "PlatformManager.h"
#include "PlayerLink.h"
#include "ShellLink.h"

#include "LogCapture.h"
#include "SentRequests.h"
#include "TemporaryFolder.h"

#include <gmock/gmock.h>

extern "C" void gameEventMsg(const char* name, const char* data);

using namespace testing;

namespace {

JNIEnv* java = nullptr;
jclass starter = nullptr;

/// Calls a static method of the activity that takes only texts.
template <class... Texts>
void activity(const char* method, Texts... texts)
{
    std::string signature = "(";
    for (size_t count = 0; count < sizeof...(texts); ++count)
        signature += "Ljava/lang/String;";
    const jclass type = java->FindClass("com/vornhollow/GameActivity");
    java->CallStaticVoidMethod(type, java->GetStaticMethodID(type, method, (signature + ")V").c_str()),
                               (texts ? toJava(java, texts) : nullptr)...);
    ASSERT_FALSE(java->ExceptionCheck());
}

std::string heard()
{
    const jmethodID method = java->GetStaticMethodID(starter, "takeHeard", "()Ljava/lang/String;");
    const jobject lines = java->CallStaticObjectMethod(starter, method);
    return java->ExceptionCheck() ? "thrown" : fromJava(java, static_cast<jstring>(lines));
}

struct JavaBridge : Test, ShellLink, PlayerLink {
    JavaBridge()
    {
        java->PushLocalFrame(256);
        activity("setPackageName", "com.vornhollow.GameActivity");
        heard();
    }
    ~JavaBridge() override
    {
        PlatformManager::RemoveInstance();
        java->PopLocalFrame(nullptr);
    }

    void reLogin() override { ++restarts; }
    std::string getName() const override { return "钻😀\xFF"; }
    std::optional<float> getGoodsPrice(uint8_t) const override { return 6.f; }

    TemporaryFolder folder;
    LogCapture log;
    SentRequests sent;
    PlatformManager& platform = *PlatformManager::Instance();
    int restarts = 0;
};

TEST_F(JavaBridge, EveryOutgoingEventArrivesAndItsAnswerComesBack)
{
    platform.InitPlatformSet();
    platform.Login();
    platform.UpLoadSDKUserInfo();
    platform.RegProduct({.id = 3, .price = 6.f, .credit = 60, .bonusCredit = 6});
    platform.SetOrderId("order");
    platform.BuyProduct();
    platform.SetMoveServerToken("service");
    platform.OpenMoveServerUI();
    platform.OpenWeb("https://update.example");
    platform.OpenManagerView();
    platform.Logout();
    SynCallEventMsg("CloseGame");
    gameEventMsg("name", "data");
    EXPECT_EQ(heard(), "sync GetMacAddress|||\n"
                       "async HalvoryLogin|||\n"
                       "async SetUserInfo||钻😀\uFFFD|0\n"
                       "sync SetProductInfo|3|6.00|66Diamond\n"
                       "async BuyItem|0|6.00|order\n"
                       "async CallMoveService|service||\n"
                       "async OpenWeb|https://update.example||\n"
                       "sync HalvoryOpenManager|||\n"
                       "sync HalvoryLogOut|||\n"
                       "sync CloseGame|||\n"
                       "plain name|data");
    EXPECT_EQ(platform.GetMac(), "02:00:00:00:00:01");
    EXPECT_FALSE(platform.getIsGetHalvoryInfo());

    engine::MainThread::drain();
    EXPECT_EQ(platform.getUserName(), "Zoë😀");
    EXPECT_EQ(sent.all<MSG_REQUEST_HV_PAY_CHECK>().at(0).rest.view(), "paid,6.00");
    EXPECT_EQ(restarts, 2);
    EXPECT_THAT(log.infos, Not(Contains(HasSubstr("Failed"))));
}

TEST_F(JavaBridge, TheOtherIncomingEventsReachTheGame)
{
    const std::pair<const char*, const char*> events[] = {
        {"PeSimEvent", "89"},   {"PeWifiEvent", "aa:bb"}, {"FirstInstallEvent", "1"}, {"HalvoryCloseLogin", ""},
        {"WidthPixels", "1.5"}, {"HeightPixels", "720"},  {"DailyRunInfo", "2"},      {"LowMemory", nullptr},
        {"hasLogout", "0"},     {"hasManager", "no"},     {"hasExitView", nullptr},   {"hasLogin", "1"},
        {"hasGetFeature", "1"}, {nullptr, nullptr}};
    for (const auto& [name, data] : events)
        activity("sendFromAnotherThread", name, data);
    engine::MainThread::drain();

    EXPECT_EQ(platform.GetMac(), "aa:bb");
    EXPECT_THAT(sent.types(), ElementsAre(12001, 12002));
    EXPECT_THAT((std::array{g_fWidthPixels, g_fHeightPixels}), ElementsAre(1.5f, 720));
    EXPECT_THAT((std::array{g_strHasLogout, g_strHasManager, g_strHasExitView}), ElementsAre("0", "no", ""));
    EXPECT_EQ(restarts, 0);
}

TEST_F(JavaBridge, TheWebViewIsTheActivitys)
{
    Host::get().displayWebView(1, 2, 3, 4);
    Host::get().updateURL("https://news.example");
    Host::get().removeWebView();
    EXPECT_EQ(heard(), "web view 1 2 3 4\npage https://news.example\nno web view");
}

TEST_F(JavaBridge, AHostThatThrowsOrLacksTheMethodsIsOnlyLogged)
{
    EXPECT_EQ(SynCallEventMsg("ExitView"), "");
    EXPECT_EQ(log.infos.back(), "SynCallEventMsg: Failed ExitView");
    heard();

    for (const char* package : {"", "no.such.Activity", "java.lang.Object"}) {
        activity("setPackageName", package);
        EXPECT_EQ(android_GetMacAddress(), "");
        Host::get().removeWebView();
        platform.Login();
        EXPECT_EQ(log.infos.back(), "AsynCallEventMsg: Failed HalvoryLogin");
        EXPECT_EQ(heard(), "");
    }
}

} // namespace

extern "C" JNIEXPORT jint Java_com_vornhollow_BridgeTest_runTests(JNIEnv* environment, jclass type)
{
    java = environment;
    starter = type;
    InitGoogleMock();
    return RUN_ALL_TESTS();
}
