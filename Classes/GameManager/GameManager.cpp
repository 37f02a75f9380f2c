#include "GameManager.h"

#include "Actions.h"
#include "AudioManager.h"
#include "Clock.h"
#include "CurlResDown.h"
#include "DBUtil.h"
#include "Director.h"
#include "GameLogo.h"
#include "GameXML.h"
#include "Http.h"
#include "Log.h"
#include "MidAddressManager.h"
#include "NetWorker.h"
#include "OfflineFight.h"
#include "PlatformManager.h"
#include "Player.h"
#include "PveBattle.h"
#include "Random.h"
#include "SendManager.h"
#include "StateCenter.h"
#include "StaticDB.h"
#include "Store.h"
#include "StoreManager.h"
#include "TipLayerCenter.h"
#include "ZRResolution.h"
#include "activity_events.h"

using namespace engine;

CGameManager::CGameManager() = default;

CGameManager::~CGameManager()
{
    m_Battle.reset(); // its units point into the tables
    CMidAddressManager::RemoveInstance();
    PlatformManager::RemoveInstance();
    CStaticDB::RemoveInstance();
    CGameXML::RemoveInstance();
    StoreManager::RemoveInstance();
    CPlayer::RemoveInstance();
    CDBUtil::RemoveInstance();
    CSendManager::RemoveInstance();
    CZRResolution::RemoveInstance();
    AudioManager::RemoveInstance();
    Http::cancelAll();
}

bool CGameManager::launch()
{
    CGameManager* game = Instance(); // from here on the host's events find a shell
    PlatformManager::Instance()->InitPlatformSet();
    return CZRResolution::Instance()->init() && game->init();
}

bool CGameManager::init()
{
    logInfo("CGameManager::init");
    m_ConnectState = kConnectFirst;
    Random::shared().seed(static_cast<uint32_t>(Clock::epochMilliseconds()));
    CCurlResDown::usePatchFolder();
    _initConfig();
    CStaticDB::Instance()->initMapResume();
    _initAddress();
    CMidAddressManager::Instance()->Init();
    NetWorker::Instance()->_init_Msg_Function();
    CGameXML::Instance()->init();
    if (!AudioManager::Instance()->Init())
        return false;
    CPlayer::Instance()->init();
    registerLoadSteps();
    AudioManager::Instance()->LoadBgMusic();
    loadForFirstScreens();
    _initScene();
    // Behind the logo, which stands still anyway, and not behind an empty window.
    m_Scene->run(sequence(delay(0.1f), call(&CGameManager::_preloadTextureCache)));
    return true;
}

bool CGameManager::initBattleTest()
{
    _initConfig();
    m_BattleTest = true;
    while (!_loadInitUIPlist()) {
    }
    CStaticDB::Instance()->initBattleCsvPath();
    CStaticDB::Instance()->loadAll();
    if (!m_Battle)
        m_Battle = std::make_unique<PveBattle>();

    const auto dungeon = static_cast<uint16_t>(Store::getInt("MapID", kOfflineDungeonId));
    if (setUpOfflineFight(*m_Battle, dungeon, kOfflineTeam)) {
        m_Battle->Start();
        return true;
    }

    // The player may log in instead, and needs the network and the real tables then.
    m_BattleTest = false;
    m_SheetGroupsLoaded = 0;
    m_Battle.reset();
    CStaticDB::RemoveInstance();
    CStaticDB::Instance()->initMapResume();
    return false;
}

void CGameManager::reLogin()
{
    if (!m_Scene || std::exchange(m_ChangeUser, true))
        return;
    director().defer(&CGameManager::restart); // whoever asks is a part of what is about to end
}

void CGameManager::restart()
{
    CGameManager* game = Instance();
    NetWorker::Instance()->DisConnect();
    game->setConnectStart(false);
    game->m_TipLayerCenter->closeAllTip(true);

    CGameLogo* logo = CGameLogo::create(true);
    CZRResolution::Instance()->centerMainLayer(logo);
    Scene* scene = Scene::create();
    scene->addChild(logo);
    director().runScene(scene);
    director().setTimeScale(1);
    releaseFrameObjects(); // the old screens end while all that they know is still there

    RemoveInstance();
    Instance()->setChangeUser(true);
}

void CGameManager::closeGame()
{
    director().end();
}

bool CGameManager::isOffline() const
{
    return !getConnectStart() || m_SceneState == kSceneStateModeSel || m_SceneState == kSceneStateDownXML;
}

void CGameManager::noteConnectionLost()
{
    m_TipLayerCenter->closeAllTip(false);
    m_StateCenter->setConnectStart(false);
    m_StateCenter->setWaitShow(false);
    m_StateCenter->setShieldShow(false);
    EatPeachEvents::get().initData();

    // Whoever is still in the tutorial's fights has yet to enter the hub for the first time.
    const bool inTutorial = m_Battle && m_Battle->IsGuideStage();
    if (m_SceneState == kSceneStateMainMenu)
        m_ConnectState = kConnectFromMainMenu;
    else if (m_SceneState == kSceneStateBattle && !inTutorial)
        m_ConnectState = kConnectFromBattle;
}
