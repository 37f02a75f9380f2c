// The one scene, and the switching between the screens in it.

#include "GameManager.h"

#include "AudioManager.h"
#include "Descriptions.h"
#include "Director.h"
#include "PlatformManager.h"
#include "PveBattle.h"
#include "ScreenTable.h"
#include "SlipGuard.h"
#include "StateCenter.h"
#include "TipLayerCenter.h"
#include "ZRResolution.h"
#include "ZRScreenMask.h"
#include "battle_view.h"

using namespace engine;

namespace {

// Drawn from the back to the front: the screens, then the two centres, then the mask over
// everything.
enum SceneZ { kScreensZ, kCentersZ, kMaskZ };

} // namespace

void CGameManager::_initScene()
{
    m_Scene = Scene::create();

    // The two centres come first, so that a screen finds them while it builds itself.
    m_TipLayerCenter = CTipLayerCenter::create();
    m_Scene->addChild(m_TipLayerCenter, kCentersZ);
    m_StateCenter = CStateCenter::create();
    m_Scene->addChild(m_StateCenter, kCentersZ);
    m_ScreenMask = CZRScreenMask::create();
    m_Scene->addChild(m_ScreenMask, kMaskZ);

    // These screens are needed before or during the loading. The main menu and login are made by
    // createUILayer, and the battle and the pet choice when they are asked for.
    for (E_Scene_State state :
         {kSceneStateModeSel, kSceneStateDownXML, kSceneStateLogo, kSceneStateLoading, kSceneStateResDown})
        _createSceneLayer(state);

    PlatformManager::Instance()->RunInitScene();
    director().runScene(m_Scene);
    director().touches().setGuard(std::make_unique<SlipGuard>());
    m_ChangeUser = false;
}

/// Makes the screen of a state and adds it, hidden.
void CGameManager::_createSceneLayer(E_Scene_State state)
{
    const std::span<const ScreenRow> rows = screenRows();
    const auto row = std::ranges::find(rows, state, &ScreenRow::state);
    // A state without a row, or whose row makes nothing, leaves its entry in m_Screens as it was.
    CZRUpdateLayer* screen = row != rows.end() ? row->make() : nullptr;
    if (!screen)
        return;

    m_Screens[state] = screen;
    // Hidden before it joins the scene, so it cannot appear before enterScreen shows it.
    screen->setShow(false);
    m_Scene->addChild(screen, kScreensZ, static_cast<int>(state));
    if (row->placing == ScreenRow::kCentered)
        CZRResolution::Instance()->centerMainLayer(screen);
}

void CGameManager::removeScreen(E_Scene_State state)
{
    // The entry is emptied before the node goes, so nothing that runs during the removal can get
    // the old screen. A second call finds null and does nothing.
    if (CZRUpdateLayer* screen = std::exchange(m_Screens[state], nullptr))
        screen->removeFromParent();
}

void CGameManager::createInitSelPet()
{
    // Made at most once until leaveScreen removes it, and not at all in a battle test.
    if (!m_BattleTest && !getScreen(kSceneStateInitSelPet))
        _createSceneLayer(kSceneStateInitSelPet);
}

void CGameManager::createBattleLayer()
{
    // Clearing an old fight also resets the current state to none, so a following runScene to the
    // battle is not refused as a change to the same state.
    if (getScreen(kSceneStateBattle))
        removeBattleUI();
    _createSceneLayer(kSceneStateBattle);
}

void CGameManager::removeBattleUI()
{
    BattleView::get().getPropUIMg()->clearWithCleanup(false);
    m_StateCenter->unregisterNumJumpEft(kNumJumpBattle);
    m_StateCenter->unregisterNumJumpEft(kNumJumpHeroHp);
    removeScreen(kSceneStateBattle);
    // The time scale belongs to the director and not to the fight, so without this the next screen
    // would keep the fight's pace.
    director().setTimeScale(1);
    if (m_SceneState == kSceneStateBattle)
        m_SceneState = kSceneStateNone;
}

bool CGameManager::runScene(E_Scene_State state)
{
    // False means that nothing was changed.
    if (state == m_SceneState || !m_Scene)
        return false;

    leaveScreen();
    m_SceneState = state; // before the screen hears of it, for it may go straight on to another
    if (state != kSceneStateNone)
        enterScreen(state);
    return true;
}

void CGameManager::leaveScreen()
{
    // A fight is torn down and not just hidden, so createBattleLayer has to build it again for the
    // next one.
    if (m_SceneState == kSceneStateBattle) {
        setPopupShow(kPopupPlot, false);
        return removeBattleUI();
    }
    if (CZRUpdateLayer* screen = getScreen(m_SceneState))
        screen->setShow(false);
    if (m_SceneState == kSceneStateInitSelPet)
        removeScreen(kSceneStateInitSelPet);
}

void CGameManager::enterScreen(E_Scene_State state)
{
    // Without a battle model even the battle state gets the music of the hub.
    if (state == kSceneStateBattle && m_Battle)
        PlayBattleBgMusic(m_Battle->GetBaseID());
    else
        AudioManager::Instance()->PlayBGMusic(kMusicHub);
    m_StateCenter->setVisible(state != kSceneStateLogo);
    m_ScreenMask->setMaskVisible(state == kSceneStateBattle);

    // Shown last, because a screen that goes straight on to another runs this method again inside
    // the call, and any step after it would then apply the older state.
    if (CZRUpdateLayer* screen = getScreen(state))
        screen->setShow(true);
}
