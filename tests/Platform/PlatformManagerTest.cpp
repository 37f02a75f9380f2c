/*
 * Feeds the platform manager the text events that a host sends and checks what comes of them in a
 * fake host, the captured log and the captured requests. An event is only queued when it arrives;
 * draining the main thread carries it out, and the fixture's receive() does both, so its effect
 * can be read right after. Some tests drop the singleton and fetch it again, which leaves only
 * what was stored in files. Requests can go out only while a SentRequests exists, so the place
 * where one is declared decides when the connection begins.
 */
#include "PlatformManager.h"

#include "AllRecords.h"
#include "Clock.h"
#include "Host.h"
#include "HostBridge.h"
#include "MainThread.h"
#include "PlayerLink.h"
#include "ShellLink.h"
#include "Store.h"
#include "boot_events.h"

#include "LogCapture.h"
#include "SentRequests.h"
#include "TemporaryFolder.h"

#include <gmock/gmock.h>

#include <filesystem>
#include <thread>

using namespace testing;

namespace {

// Keeps the events in the order of the calls and answers each of them with mac, whatever was
// asked. An empty mac plays a device that has no address.
struct ListeningHost : Host {
    std::optional<std::string> onSynEventMsg(const HostEvent& event) override
    {
        events.push_back(event);
        return mac;
    }
    // Goes through the synchronous call so that both kinds of event land in one list. The optional
    // holds a string even when mac is empty, so this reports success either way.
    bool onAsynEventMsg(const HostEvent& event) override { return onSynEventMsg(event).has_value(); }

    std::string mac;
    std::vector<HostEvent> events;
};

// Constructing one is enough for the manager to reach it. While known is false, a login record
// must not start a connection; logins counts the connections that were started.
struct MiddleServers : MidAddressEvents {
    bool getCompleteInit() const override { return known; }
    void ConnectMidServer() override { ++logins; }

    bool known = false;
    int logins = 0;
};

// Only goods 4 have a price. A new buyer has no name and goods 0, so neither the user's details
// nor a purchase can be passed on until a test fills them in.
struct Buyer : PlayerLink {
    std::string getName() const override { return name; }
    uint8_t getLvl() const override { return 7; }
    uint8_t getGoodsId() const override { return goods; }
    std::optional<float> getGoodsPrice(uint8_t id) const override
    {
        return id == 4 ? std::optional(6.f) : std::nullopt;
    }

    std::string name;
    uint8_t goods = 0;
};

struct Platform : Test {
    // This body runs before the members are destroyed, so the manager goes while the folder, the
    // log and the host still exist.
    ~Platform() override { PlatformManager::RemoveInstance(); }

    static PlatformManager& platform() { return *PlatformManager::Instance(); }
    static void receive(std::string name, std::string data)
    {
        ReEventMsg(std::move(name), std::move(data));
        engine::MainThread::drain();
    }

    TemporaryFolder folder;
    LogCapture log;
    ListeningHost host;
};

TEST_F(Platform, EventsOfOtherThreadsWaitForTheFrame)
{
    struct : ShellLink {
        void reLogin() override { ++restarts; }
        int restarts = 0;
    } shell;
    // The join makes sure that both events have been posted before the count is checked, so a
    // count of zero means that they are waiting. The names differ in the case of their first
    // letter, and the two together bring a single restart.
    std::thread([] {
        ReEventMsg("HalvoryLogoutRec", "");
        ReEventMsg("halvoryLogoutRec", "");
    }).join();
    EXPECT_EQ(shell.restarts, 0);
    engine::MainThread::drain();
    EXPECT_EQ(shell.restarts, 1);
}

TEST_F(Platform, AbsurdEventsDoNoHarm)
{
    // An event of five million characters is dropped as a whole, with one line in the log.
    receive("HalvoryLoginRec", std::string(5'000'000, 'x'));
    EXPECT_FALSE(platform().getIsGetHalvoryInfo());
    EXPECT_THAT(log.problems, SizeIs(1));

    // The name is cut to 127 characters. The last text is field 256 when counted from 0; an index
    // held in eight bits would wrap to 0 there and overwrite the name.
    receive("HalvoryLoginRec", std::string(200, 'n') + std::string(256, ',') + "not the name");
    EXPECT_EQ(platform().getUserName(), std::string(127, 'n'));
    // No number at all, a NaN and a number beyond the range of a float each leave the width at 0.
    for (const char* size : {"wide", "nan", "1e99"}) {
        receive("WidthPixels", size);
        EXPECT_EQ(g_fWidthPixels, 0) << size;
    }
}

TEST_F(Platform, ADeviceWithoutAnAddressGetsAnIdentityOfItsOwn)
{
    platform().InitPlatformSet();
    EXPECT_EQ(platform().GetLoginType(), kLoginTypeLocal);
    EXPECT_EQ(platform().GetMac(), "zorrin");
    const std::string identity = platform().GetLoginIdentity();
    {
        // While this second folder exists it takes the place of the fixture's, so the manager
        // finds no identity there and makes another one. At the end of the block the first folder
        // counts again.
        const TemporaryFolder otherDevice;
        EXPECT_NE(platform().GetLoginIdentity(), identity);
    }
    // A new instance has nothing in memory, so the same identity can only come from the stored
    // one.
    PlatformManager::RemoveInstance();
    EXPECT_EQ(platform().GetLoginIdentity(), identity);

    host.mac = "aa:bb";
    platform().InitPlatformSet();
    // Once an address has been learned, a later empty answer doesn't take it away. Otherwise the
    // player would fall back to the local identity, which is a different account.
    host.mac = "";
    platform().InitPlatformSet();
    EXPECT_EQ(platform().GetLoginType(), kLoginTypePublisher);
    EXPECT_EQ(platform().GetLoginIdentity(), "aa:bb");
}

TEST_F(Platform, ADamagedIdentityIsReportedAndNotReplaced)
{
    // A device that has no identity file yet counts as sound; only a file with unusable content
    // doesn't.
    EXPECT_TRUE(platform().HasSoundIdentity());
    for (const std::string& damaged : {std::string(), std::string(25, '\0')}) {
        const std::string file = folder.write("identity", damaged);
        EXPECT_FALSE(platform().HasSoundIdentity());
        EXPECT_THAT(log.takeProblems(), ElementsAre(HasSubstr(file)));
        // Asking for the identity must leave the damaged file as it is, since writing a new one
        // over it would destroy what might still be recovered.
        platform().GetLoginIdentity();
        EXPECT_EQ(engine::Files::read(file), damaged);
    }
    // The damaged file is still there, but with an address from the host the login doesn't depend
    // on it.
    host.mac = "aa:bb";
    EXPECT_TRUE(platform().HasSoundIdentity()) << "it isn't needed";
}

TEST_F(Platform, TheIdentityIsTakenOutOfTheSettingsAndOutlivesThem)
{
    const TemporaryFolder device;
    // The identity starts out as a line of the settings. InitPlatformSet moves it to a file of its
    // own, which only the owner may read and write, and leaves the other settings alone.
    device.write("settings.txt", "DeviceIdentity=0123abcd\nWidth=400\n");
    platform().InitPlatformSet();
    EXPECT_EQ(engine::Files::read(device.path("settings.txt")), "Width=400\n");
    using std::filesystem::perms;
    EXPECT_EQ(std::filesystem::status(device.path("identity")).permissions(), perms::owner_read | perms::owner_write);

    // With the file removed and the store reloaded, the settings can no longer supply the
    // identity.
    engine::Files::remove("settings.txt");
    engine::Store::reload();
    EXPECT_EQ(platform().GetLoginIdentity(), "0123abcd");
}

TEST_F(Platform, TheLoginRecordFillsTheFieldsThatItHas)
{
    MiddleServers servers;
    // Fields are found by their position, counted from 0. Field 3 is exactly "null" and reads as
    // empty, while "nullish" in field 4 is kept. Field 11 is cut to 11 characters, "720px" gives
    // 720 and "x" gives 0. The old account is put together from fields 9, 14 and 2, and the two
    // extra fields at the end do no harm.
    receive("HalvoryLoginRec",
            "ann,SECRET,ch,null,nullish,M1,Droid,9,udid,old,isp,wireless-and-more,720px,x,ad,extra,more");
    EXPECT_EQ(platform().getToken(), "SECRET");
    EXPECT_EQ(platform().getAppChannel(), "");
    EXPECT_EQ(platform().getDeivce(), "nullish");
    EXPECT_EQ(platform().GetAdvertiserID(), "udid");
    EXPECT_EQ(platform().GetNetworkType(), "wireless-an");
    EXPECT_EQ(platform().GetDeviceWidth(), 720);
    EXPECT_EQ(platform().GetDeviceHeight(), 0);
    EXPECT_EQ(platform().GetPlatformType(), kPlatformAd);
    EXPECT_EQ(platform().GetOldAccountId(), "old@ad.ch.halvory.example");
    // The token is a credential and must not show up in the log.
    EXPECT_THAT(log.infos, Not(Contains(HasSubstr("SECRET"))));
    EXPECT_EQ(servers.logins, 0);

    servers.known = true;
    // A short record replaces only the fields that it has, so the old account stays. The middle
    // servers are known by now, and the record starts one connection.
    receive("HalvoryLoginRec", "bob,other");
    EXPECT_EQ(platform().GetAccountId(), "bob");
    EXPECT_EQ(platform().GetOldAccountId(), "old@ad.ch.halvory.example");
    EXPECT_EQ(servers.logins, 1);

    // Field 9 is "null", so the old account falls back to the account name. "IOS" in this spelling
    // isn't a known platform.
    receive("HalvoryLoginRec", "cy,,,,,,,,,null,,,,,IOS");
    EXPECT_EQ(platform().GetOldAccountId(), "cy");
    EXPECT_EQ(platform().GetPlatformType(), kPlatformUnknown);
}

TEST_F(Platform, TheFirstInstallCountsAsReportedOnlyOnceItWasSent)
{
    // Nothing can be sent yet, so this event must not use up the only report of the installation.
    receive("FirstInstallEvent", "5");
    const SentRequests sent;
    receive("HalvoryLoginRec", "ann,token,channel,,,Model");
    // The installation is reported once and the daily run both times. The number in the report is
    // 6, so the 5 that couldn't be sent isn't made up for later.
    for (const char* event : {"FirstInstallEvent", "DailyRunInfo", "FirstInstallEvent", "DailyRunInfo"})
        receive(event, "6");

    // An assertion, because the next line takes the first request without looking whether there is
    // one.
    ASSERT_THAT(sent.types(), ElementsAre(12001, 12002, 12002));
    const DeviceReport report = sent.all<MSG_REQUEST_LOG_INSTALL>()[0].report;
    EXPECT_EQ(report.number, 6u);
    EXPECT_EQ(report.deviceModel.view(), "Model");
    EXPECT_EQ(report.version.view(), g_strVer);
}

TEST_F(Platform, TheHostHearsOnlyWhatItCanUse)
{
    Buyer player;
    platform().SetUID("uid");
    platform().SetOrderId("order");
    // The user has no name, goods 0 have no price and the address isn't a web address, so the host
    // hears of none of the three.
    platform().UpLoadSDKUserInfo();
    platform().BuyProduct();
    platform().OpenWeb("file:///etc/passwd");
    EXPECT_THAT(host.events, IsEmpty());

    player.name = "Ann";
    player.goods = 4;
    platform().UpLoadSDKUserInfo();
    // The credit and its bonus are added up for the label, 300 + 30 = 330. The next product has id
    // 300, which would turn into 44 if it went through eight bits.
    platform().RegProduct({.id = 4, .price = 6.f, .credit = 300, .bonusCredit = 30});
    platform().RegProduct({.id = 300, .monthCard = 1, .price = 0.99f});
    platform().BuyProduct();
    platform().OpenWeb("https://update.example");
    EXPECT_THAT(host.events, ElementsAre(HostEvent{"SetUserInfo", "uid", "Ann", "7"},
                                         HostEvent{"SetProductInfo", "4", "6.00", "330Diamond"},
                                         HostEvent{"SetProductInfo", "300", "0.99", "Month Card"},
                                         HostEvent{"BuyItem", "4", "6.00", "order"},
                                         HostEvent{"OpenWeb", "https://update.example"}));
}

TEST_F(Platform, AReceiptGoesOutInPieces)
{
    using Sizes = std::vector<std::pair<size_t, size_t>>;
    // Each row gives the lengths of the second, third and remaining field, then the lengths of the
    // third and remaining field in each piece. A third field of 512 is split into 511 and 1, and
    // both pieces repeat the 5 remaining characters. A rest of 2100 becomes 1023 + 1023 + 54. A
    // second field over 64 isn't cut but stops the receipt, as do the kinds 3 and 257; in eight
    // bits 257 would pass for 1.
    const struct {
        const char* kind;
        size_t second, third, rest;
        Sizes pieces;
    } cases[] = {
        {"1", 64, 511, 1023, {{511, 1023}}},
        {"2", 0, 512, 5, {{511, 5}, {1, 5}}},
        {"1", 9, 3, 2100, {{3, 1023}, {3, 1023}, {3, 54}}},
        {"1", 65, 1, 1, {}},
        {"3", 1, 1, 1, {}},
        {"257", 1, 1, 1, {}},
    };
    for (const auto& [kind, second, third, rest, expected] : cases) {
        const SentRequests sent;
        // The last field consists of commas, which shows that only the first three commas separate
        // fields.
        platform().HVPayCheck(fmt::format("{},{},{},{}", kind, std::string(second, 's'), std::string(third, 't'),
                                          std::string(rest, ',')));
        Sizes pieces;
        for (const auto& piece : sent.all<MSG_REQUEST_HV_PAY_CHECK>()) {
            pieces.emplace_back(piece.thirdField.view().size(), piece.rest.view().size());
            EXPECT_EQ(piece.secondField.view().size(), second);
            // The new piece is already in the list, so sequence numbers start at 1.
            EXPECT_EQ(piece.sequence, pieces.size());
            EXPECT_EQ(piece.lastPiece, pieces.size() == expected.size());
        }
        EXPECT_EQ(pieces, expected);
    }
}

TEST_F(Platform, APaidReceiptWithoutAConnectionIsKeptUntilTheServerHasBookedIt)
{
    platform().SetOrderId("order 1");
    receive("HalvoryPayCheck", "1,ann,sign,line\none");
    // The same receipt twice is kept once, and the empty one below isn't kept at all.
    receive("HalvoryPayCheck", "1,ann,sign,line\none");
    receive("HalvoryPayCheck", "");
    platform().SetOrderId("order 2");
    receive("HalvoryPayCheck", "2,ann,sign,two");
    PlatformManager::RemoveInstance();
    // There is still no connection, and this attempt must not lose the receipts.
    platform().CheckPayOrders();

    const SentRequests sent;
    // Each check hands over everything that is still kept: first both orders, then order 2 alone,
    // then nothing. A receipt goes only when DelClientOrder names its order, not when it is sent.
    platform().CheckPayOrders();
    platform().DelClientOrder("order 1");
    platform().CheckPayOrders();
    platform().DelClientOrder("order 2");
    platform().CheckPayOrders();

    std::vector<std::string> handedOver;
    for (const auto& piece : sent.all<MSG_REQUEST_HV_PAY_CHECK>())
        handedOver.push_back(piece.orderId.str() + ": " + piece.rest.str());
    EXPECT_THAT(handedOver, ElementsAre("order 1: line\none", "order 2: two", "order 2: two"));
}

TEST_F(Platform, AReceiptThatWasSentIsKeptToo)
{
    const SentRequests sent;
    platform().SetOrderId("order");
    receive("HalvoryPayCheck", "1,ann,sign,paid");
    // Sending doesn't prove that the server has booked the payment, so the new instance hands the
    // receipt over once more.
    PlatformManager::RemoveInstance();
    platform().CheckPayOrders();
    EXPECT_EQ(sent.all<MSG_REQUEST_HV_PAY_CHECK>().size(), 2);
}

TEST_F(Platform, TheServiceTokenLastsTwentyThreeHours)
{
    engine::Clock::useFrameTime();
    EXPECT_TRUE(platform().IsReGetMSToken());
    platform().SetMoveServerToken("token");
    // 23 hours are 82,800 seconds. The token still holds at exactly that age and has run out one
    // second later.
    engine::Clock::advance(82'800);
    EXPECT_FALSE(platform().IsReGetMSToken());
    engine::Clock::advance(1);
    EXPECT_TRUE(platform().IsReGetMSToken());
}

} // namespace
