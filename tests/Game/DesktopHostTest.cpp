/*
 * Checks what the desktop host answers to a login and to a purchase, without and with the stored
 * settings HostMac and HostShop. Each test looks at the outcome only after MainThread::drain(),
 * which runs what was posted to it.
 */
#include "DesktopHost.h"

#include "HostBridge.h"
#include "MainThread.h"
#include "PlatformManager.h"
#include "ShopRecords.h"
#include "Store.h"

#include "LogCapture.h"
#include "SentRequests.h"
#include "TemporaryFolder.h"

#include <gmock/gmock.h>

namespace {

struct DesktopHostTest : testing::Test {
    // Runs before the members are destroyed, so the manager goes while the host still exists, and
    // the next test starts with a new one.
    ~DesktopHostTest() override { PlatformManager::RemoveInstance(); }

    TemporaryFolder folder;
    LogCapture log;
    DesktopHost host;
    PlatformManager& platform = *PlatformManager::Instance();
};

TEST_F(DesktopHostTest, OnlyAPhoneHasAPublishersAccountWithoutBeingToldSo)
{
    platform.InitPlatformSet();
    platform.Login();
    engine::MainThread::drain();
    EXPECT_EQ(platform.GetLoginType(), kLoginTypeLocal);
    EXPECT_EQ(g_strHasExitView, "0");
    EXPECT_FALSE(platform.getIsGetHalvoryInfo());

    engine::Store::setString("HostMac", "02:00:00:00:00:01");
    platform.Login();
    engine::MainThread::drain();
    EXPECT_EQ(platform.GetAccountId(), "player");
    EXPECT_EQ(platform.GetPlatformType(), kPlatformAd) << "the login record has all its fields";
}

TEST_F(DesktopHostTest, NothingIsPaidUnlessTheShopIsSwitchedOn)
{
    const SentRequests sent;
    AsynCallEventMsg("BuyItem", "1", "6.00", "unpaid");
    engine::Store::setBool("HostShop", true);
    AsynCallEventMsg("BuyItem", "1", "6.00", "paid");
    // Drained after both purchases, so an answer to the first would be counted too.
    engine::MainThread::drain();

    ASSERT_EQ(sent.messages.size(), 1u);
    EXPECT_EQ(sent.all<MSG_REQUEST_HV_PAY_CHECK>().at(0).rest.view(), "paid");
}

} // namespace
