#include "Loading.h"

#include "CommonTexts.h"
#include "GameQuestion.h"
#include "MainMenu.h"
#include "PlatformManager.h"
#include "ReplyHelpers.h"
#include "Shell.h"
#include "Store.h"
#include "Toolkit.h"
#include "activity_events.h"
#include "story_events.h"

using namespace replies;

namespace {

constexpr std::string_view kQuestionnaireKey = "OpenGameQuestionn";
constexpr int kQuestionnaireLevel = 8;

/// A guide whose deed is done needs no showing, even if its end never reached the server.
void catchUpWithGuides()
{
    popups()->abandonGuide();
    GuideEvents& guide = GuideEvents::get();
    if (player().isFinishInitSel())
        guide.requGuideFinished(kGuideFirstHero);
    if (!player().getName().empty())
        guide.requGuideFinished(kGuideNaming);
}

/// Each stage of the tutorial has the guide of its own number. False when all are done.
bool continueTutorial()
{
    for (uint16_t stage = kFirstTutorialDungeon; stage <= kLastTutorialDungeon; ++stage) {
        if (GuideEvents::get().isGuideFinished(stage))
            continue;
        if (stage == kFirstTutorialDungeon)
            popups()->openCartoon(kOpeningCartoon);
        else if (enterTutorialDungeon(stage))
            stateCenter()->registerWaitControl();
        return true;
    }
    return false;
}

/// Only the first entry on a device can bring it up.
void offerQuestionnaire()
{
    if (Store::getInt(kQuestionnaireKey) != 0)
        return;
    if (!GameQuestion::isAnswered() && player().getLvl() >= kQuestionnaireLevel)
        gameManager()->setPopupShow(kPopupGameQuestion, true);
    Store::setInt(kQuestionnaireKey, 1);
}

void greetInHub()
{
    const E_Connect_State origin = gameManager()->getConnectState();
    if (origin != kConnectFromMainMenu)
        hub().setLayerState(kMainLayerTeamDisplay);
    gameManager()->runScene(kSceneStateMainMenu);

    switch (origin) {
    case kConnectFirst: enterHub(); return offerQuestionnaire();
    case kConnectFromMainMenu: return MonthSignInEvents::get().checkMonthSign();
    case kConnectFromBattle:
        if (player().getKeepDungeonStageInfo()->dungeonId != 0)
            openTip(kTextResumeFight, kTipKeepDungeon);
    }
}

void route()
{
    CMainMenu::RequestEmail();
    catchUpWithGuides();
    if (!continueTutorial())
        player().isFinishInitSel() ? greetInHub() : offerFirstHero();
    PlatformManager::Instance()->CheckPayOrders();
}

} // namespace

bool CLoading::init()
{
    if (!CLogin::init())
        return false;

    const Page page(this);
    page.picture({320, 60}, "new_02/LoadingBack.png");
    m_Bar = page.bar({320, 60}, "new_02/LoadingBar.png", 0);
    m_Percent = page.text({320, 60}, 39);
    return true;
}

void CLoading::setUpdate(bool show, unsigned)
{
    show ? scheduleUpdate() : unscheduleUpdate();
}

void CLoading::update(float)
{
    float progress = 0;
    const bool done = gameManager()->Load(progress);
    const float percent = done ? 100 : progress * 100;
    m_Bar->setPercentage(percent);
    m_Percent->setString(fmt::format("{:.0f}%", percent));
    if (!done)
        return;

    unscheduleUpdate();
    // After a connection that was lost meanwhile, the next login comes by here again.
    if (gameManager()->getConnectStart())
        route();
}
