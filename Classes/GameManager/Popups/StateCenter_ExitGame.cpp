#include "StateCenter_ExitGame.h"

#include "CommonTexts.h"
#include "Fittings.h"
#include "HostBridge.h"
#include "PlatformManager.h"
#include "Toolkit.h"

namespace {

constexpr uint16_t kTextQuit = 40115;
constexpr uint16_t kTextLeaveTheGame = 40189;

/// Before the busy overlay: one can leave while the game waits.
constexpr int kExitPriority = -51;

} // namespace

bool CStateCenter_ExitGame::init()
{
    if (!PopupScreen::init())
        return false;

    PopupFrame frame(this, kExitPriority);
    m_Title = addPopupTitle(frame.picture({320, 500}, "new_ui/PromptFrame_BG.png"));
    frame.panel({320, 500}, "new_ui/CommonRewardBg_3.png", {530, 172});
    m_Body = frame.text({320, 500}, 41, {}, {500, 160}, Align::MiddleCenter);
    frame.button({200, 370}, "new_ui/btn_6.png", textOf(kTextOk), &CStateCenter_ExitGame::OnSureBtnClick);
    frame.button({445, 370}, "new_ui/btn_5.png", textOf(kTextCancel), &PopupScreen::close);
    return true;
}

/// A patch may have changed the texts since the dialog was built.
void CStateCenter_ExitGame::onShow(unsigned)
{
    m_Title->setString(textOf(kTextQuit));
    m_Body->setString(textOf(kTextLeaveTheGame));
}

void CStateCenter_ExitGame::OnSureBtnClick()
{
    playClick();
    SynCallEventMsg("CloseGame");
    PlatformManager::Instance()->CloseGame();
}
