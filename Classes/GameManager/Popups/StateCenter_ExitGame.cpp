#include "StateCenter_ExitGame.h"

#include "HostBridge.h"
#include "PlatformManager.h"
#include "Toolkit.h"

namespace {

/// Before the busy overlay: one can leave while the game waits.
constexpr int kExitPriority = -51;

} // namespace

bool CStateCenter_ExitGame::init()
{
    if (!PopupScreen::init())
        return false;

    PopupFrame frame(this, kExitPriority);
    frame.picture({320, 500}, "new_ui/PromptFrame_BG.png");
    m_Title = frame.text({320, 642}, 41, textOf(40188));
    m_Body = frame.text({320, 395}, 41, textOf(40189), {500, 300}, Align::TopCenter);
    frame.button({200, 420}, "new_ui/btn_6.png", textOf(40007), &CStateCenter_ExitGame::OnSureBtnClick);
    frame.button({445, 420}, "new_ui/btn_5.png", textOf(40315), &PopupScreen::close);
    return true;
}

/// A patch may have changed the texts since the dialog was built.
void CStateCenter_ExitGame::onShow(unsigned)
{
    m_Title->setString(textOf(40115));
    m_Body->setString(textOf(40189));
}

void CStateCenter_ExitGame::OnSureBtnClick()
{
    playClick();
    SynCallEventMsg("CloseGame");
    PlatformManager::Instance()->CloseGame();
}
