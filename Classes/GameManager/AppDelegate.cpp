#include "AppDelegate.h"

#include "AudioManager.h"
#include "Log.h"
#include "NetWorker.h"
#include "OfflineFight.h"
#include "PlatformManager.h"
#include "Player.h"
#include "Shell.h"
#include "Store.h"
#include "Utilities.h"
#include "hub_events.h"

using namespace engine;

namespace {

constexpr std::pair<const char*, int> kDeveloperSettings[] = {
    {"Width", 640}, {"Height", 960}, {"MapID", kOfflineDungeonId}};

uint32_t now()
{
    return static_cast<uint32_t>(GetCurTime(kTimeEpoch));
}

/// No frame runs in the background, so the countdowns have stood still.
void addTimeAway(int seconds)
{
    CPlayer* player = CPlayer::Instance();
    player->setManualRecoverTime(std::max(0, player->getManualRecoverTime() - seconds));
    player->setMauRecFullTime(std::max(0, player->getMauRecFullTime() - seconds));

    TeamDisplayEvents::get().setOnlineTimeShow(static_cast<float>(seconds));
}

/// The screens of the start-up see to a lost connection themselves, and the offline fight has none to lose.
bool playsOnServer()
{
    const E_Scene_State state = gameManager()->getSceneState();
    return (state == kSceneStateMainMenu || state == kSceneStateBattle) && !gameManager()->isBattleTest();
}

void reconnectIfLost()
{
    // Nobody has read from the connection meanwhile, and its end shows only behind all that has come in.
    constexpr int kMostWaitingMessages = 1000;
    CGameManager* game = gameManager();
    if (playsOnServer() && game->getConnectStart())
        NetWorker::Instance()->Progress(kMostWaitingMessages);
    if (!playsOnServer() || NetWorker::Instance()->isConnected())
        return;

    game->noteConnectionLost();
    game->closeCommonTip();
    logInfo("============BackCon{}===========", static_cast<int>(game->getSceneState()));
    game->runScene(kSceneStateDownXML);
}

} // namespace

AppDelegate::AppDelegate()
{
    if (Store::getBool("bConfig"))
        return;
    Store::setBool("bConfig", true);
    for (const auto& [key, value] : kDeveloperSettings)
        if (!Store::has(key))
            Store::setInt(key, value);
}

AppDelegate::~AppDelegate()
{
    director().reset(); // the screens end while all that they know is still there
    NetWorker::Instance()->DisConnect();
    CPlayer::Instance()->forgetLoginData();
    CGameManager::RemoveInstance();
    Audio::close();
}

bool AppDelegate::applicationDidFinishLaunching()
{
    if (!PlatformManager::HasSoundIdentity())
        return false;

    const int width = Store::getInt("Width", 640);
    const int height = Store::getInt("Height", 960);
    if (!director().openView(fmt::format("Vornhollow - F: {}x{}", width, height), {width, height}))
        return false;

    logInfo("================Client===============");
    return CGameManager::launch();
}

void AppDelegate::applicationDidEnterBackground()
{
    gameManager()->setTime(now());
    AudioManager::Instance()->PauseBGMusic();
}

void AppDelegate::applicationWillEnterForeground()
{
    if (CPlayer::Instance()->isOpenSound())
        AudioManager::Instance()->ResumeBGMusic();

    const uint32_t left = gameManager()->getTime();
    if (left != 0 && now() > left && MainMenuEvents::exists())
        addTimeAway(static_cast<int>(now() - left));
    reconnectIfLost();
}
