#include "InitName.h"

#include "CommonRules.h"
#include "Fittings.h"
#include "Player.h"
#include "PlayerRecords.h"
#include "StaticDB.h"
#include "Toolkit.h"
#include "ZREditBox.h"

bool CInitName::init()
{
    if (!PopupScreen::init())
        return false;

    const PopupFrame frame(this);
    addPopupTitle(frame.picture({320, 480}, "new_ui/PromptFrame_BG.png"), textOf(40184));
    frame.picture({320, 480}, "new_ui/CommonRewardBg_3.png");
    frame.text({320, 545}, 41, textOf(40185)).color(kGold).fit(480);
    frame.text({320, 425}, 38, textOf(40168)).fit(480);
    frame.button({320, 335}, "new_ui/btn_6.png", textOf(40007), &CInitName::OnSureBtnClick);
    frame.button({540, 490}, "new_ui/DiceIcon.png", &CInitName::OnRandNameBtnClick);

    m_Name = addEditField(frame, {320, 490});
    m_Name->SetDefaultTextColor(kMint); // a proposal that can be taken as it is
    OnRandNameBtnClick();
    return true;
}

std::optional<uint16_t> CInitName::objectionTo(std::string_view name)
{
    if (name == textOf(40186))
        return 40185;
    if (name.find_first_of(kNotInNames) != std::string_view::npos)
        return 40167;
    if (name.empty())
        return 40186;
    if (name.size() > kMostNameBytes)
        return 40168;
    return std::nullopt;
}

void CInitName::onShow(unsigned)
{
    m_Name->SetEditEnable(true);
}

void CInitName::onHide()
{
    m_Name->SetEditEnable(false);
}

void CInitName::OnRandNameBtnClick()
{
    std::string name;
    CStaticDB::Instance()->GetOneRandName(name);
    m_Name->setDefaultText(name);
}

void CInitName::OnSureBtnClick()
{
    playClick();
    const std::string name = m_Name->GetText();
    if (const std::optional<uint16_t> objection = objectionTo(name)) {
        openTip(*objection, kTipRename); // its button brings this pop-up back
        return setShow(false);
    }
    CPlayer::Instance()->setTempName(name);
    sendAndWait(MSG_REQUEST_PLAYER_NAME{.name = name}, kWaitPlayerName);
}
