// Feeds the dispatcher with whatever the fuzzer makes up, against the real tables, player model and rules of a fight.
//
// An input is one byte of switches and then messages as they travel, except that a length which doesn't fit is made
// to fit: damaged framing only closes the connection, and would end the run at once.

#include "AllRecords.h"
#include "BuildSettings.h"
#include "Clock.h"
#include "ConnectedShell.h"
#include "Files.h"
#include "Framing.h"
#include "Log.h"
#include "NetClient.h"
#include "NetWorker.h"
#include "PlatformManager.h"
#include "Player.h"
#include "PveBattle.h"
#include "StaticDB.h"
#include "boot_events.h"
#include "dungeon_events.h"
#include "growth_events.h"
#include "hero_events.h"
#include "hub_events.h"
#include "mode_events.h"
#include "shop_events.h"
#include "social_events.h"

#include <cstdlib>

namespace {

enum Switch : uint8_t { kWithScreens = 1, kWithBattle = 2, kRequestsOpen = 4 };

/// Keeps an address that the fuzzer has made up from ever being called.
struct NoConnection : INetClient {
    void SetHost(const std::string&, uint16_t) override {}
    bool Connect() override { return true; }
    void DisConnect() override {}
    Status GetStatus() const override { return kConnected; }
    std::optional<net::CMsg> PickMsg() override { return std::nullopt; }
    bool SendMsg(std::span<const uint8_t> request) override
    {
        if (net::firstMessageLength(request) != int(request.size()))
            std::abort();
        return true;
    }
};

/// The screens whose presence opens further roads through handlers and model.
struct Screens : MainMenuEvents,
                 InitSelPetEvents,
                 HeroMenuEvents,
                 HeroAdvanceEvents,
                 HeroFosterEvents,
                 FriendsEvents,
                 DungeonNormalEvents,
                 ClimbTowerEvents,
                 TowerRankEvents,
                 BossHarmRankEvents,
                 ShopMainEvents {
    bool isCreateChildLy(E_MainMenuLayer) const override { return true; }
    uint32_t getTargetID() const override { return 1; }
    std::map<uint8_t, T_BossHramData>* getBossHramRankMap() override { return &damageRows; }

    std::map<uint8_t, T_BossHramData> damageRows;
};

/// Has the game wait for this message, whichever it is.
void askForEverything(NetWorker& worker, MessageView message)
{
    if (message.is<MSG_RESP_ENTER_DUNGEON>())
        CPlayer::Instance()->setTmpDungeonEnter(message.as<MSG_RESP_ENTER_DUNGEON>().dungeonId);
    CPlayer::Instance()->setTempName("Ann");
    worker.SendMsg(MSG_REQUEST_MID_LOGIN_HV{});
    worker.SendMsg(MSG_REQUEST_DEVICE_LOGIN{});
    worker.SendMsg(MSG_REQUEST_ENTER_DUNGEON{});
    worker.SendMsg(MSG_REQUEST_ENTER_WORLD_DUNGEON{});
    worker.SendMsg(MSG_REQUEST_LEAVE_DUNGEON{});
    worker.SendMsg(MSG_REQUEST_COMPLETE_TASK{});
    worker.SendMsg(MSG_REQUEST_ADVANCE_HERO{.heroId = 1, .materialId = 2});
    worker.SendMsg(MSG_REQUEST_FOSTER_SURE{.heroId = 1});
}

/// Reads the model as the screens do, and lets a fight that has begun run on a little.
void useTheModel(PveBattle& battle)
{
    CPlayer& player = *CPlayer::Instance();
    if (player.getCurHeroFormation() >= CPlayer::kFormations)
        std::abort();
    for (int slot = 0; slot < CPlayer::kMainSlots; ++slot)
        player.getHeroFighter(player.getHeroFormation(player.getCurHeroFormation(), slot));
    player.getBestAid();

    for (int step = 0; step < 8 && battle.GetState() != kPveStateNone; ++step) {
        battle.Update(500);
        if (battle.GetState() == kPveStateHeroAtkReady)
            battle.UINoticeHeroAttack(int16_t(40 + 15 * step), step % 2);
    }
}

NetWorker& setUpOnce()
{
    engine::setLogListener([](engine::LogLevel, std::string_view) {});
    engine::Clock::useFrameTime();
    engine::Files::setWritableFolder(std::string(engine::BuildSettings::buildFolder()) + "fuzz-writable/");
    CStaticDB::Instance()->loadAll();

    NetWorker& worker = *NetWorker::Instance();
    worker.setClientMaker([] { return std::unique_ptr<INetClient>(new NoConnection); });
    worker._init_Msg_Function();
    return worker;
}

} // namespace

extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size)
{
    static NetWorker& worker = setUpOnce();
    if (size == 0)
        return 0;

    const uint8_t switches = data[0];
    CPlayer::Instance()->forgetLoginData();
    CPlayer::RemoveInstance();
    PlatformManager::RemoveInstance();
    ConnectedShell shell;
    const auto screens = switches & kWithScreens ? std::make_unique<Screens>() : nullptr;
    const auto battle = std::make_unique<PveBattle>();
    shell.battle = switches & kWithBattle ? battle.get() : nullptr;
    worker.DisConnect();

    for (std::span<const uint8_t> rest(data + 1, size - 1); rest.size() >= sizeof(MessageHeader);) {
        const size_t claimed = MessageView(rest).as<MessageHeader>().length;
        const size_t length = std::clamp(claimed, sizeof(MessageHeader), std::min(rest.size(), kLongestMessage));
        // A copy of its own, so that the sanitizer sees the first byte read beyond it.
        const net::CMsg message(rest.first(length));
        rest = rest.subspan(length);

        if (!worker.isConnected())
            worker.Connect("nowhere", 1);
        if (switches & kRequestsOpen)
            askForEverything(worker, message.GetBuf());
        worker._call_Msg_Function(message.GetBuf());
        worker.Progress(100);
        useTheModel(*battle);
    }
    return 0;
}
