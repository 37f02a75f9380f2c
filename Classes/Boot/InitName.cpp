/*
 * Asks for a name in a pop-up whose field starts with a random proposal. OK passes the field's
 * text to objectionTo; an objection closes the pop-up and opens a tip, while a good name is stored
 * with the player and sent to the server. The field can be edited only while the pop-up is shown.
 */
#include "InitName.h"

#include "CommonRules.h"
#include "CommonTexts.h"
#include "Fittings.h"
#include "Player.h"
#include "PlayerRecords.h"
#include "StaticDB.h"
#include "Toolkit.h"
#include "ZREditBox.h"

namespace {

constexpr uint16_t kTextWrongCharacters = 40167;
constexpr uint16_t kTextNameLimit = 40168;
constexpr uint16_t kTextChooseName = 40184;
constexpr uint16_t kTextTypeName = 40185;
constexpr uint16_t kTextNameIsEmpty = 40186;

} // namespace

bool CInitName::init()
{
    if (!PopupScreen::init())
        return false;

    const PopupFrame frame(this);
    addPopupTitle(frame.picture({320, 480}, "new_ui/PromptFrame_BG.png"), textOf(kTextChooseName));
    frame.panel({320, 480}, "new_ui/CommonRewardBg_3.png", {530, 172});
    frame.text({320, 545}, 41, textOf(kTextTypeName)).color(kGold).fit(480);
    frame.text({320, 425}, 38, textOf(kTextNameLimit)).fit(480);
    frame.button({320, 335}, "new_ui/btn_6.png", textOf(kTextOk), &CInitName::OnSureBtnClick);
    frame.button({540, 490}, "new_ui/DiceIcon.png", &CInitName::OnRandNameBtnClick);

    m_Name = addEditField(frame, {320, 490});
    m_Name->SetDefaultTextColor(kMint); // a proposal that can be taken as it is
    m_Name->setDefaultTextReturns(false);
    OnRandNameBtnClick();
    return true;
}

std::optional<uint16_t> CInitName::objectionTo(std::string_view name)
{
    // The game's own message about an empty name is refused as a name. The checks run in order and
    // the first that fails decides the text.
    if (name == textOf(kTextNameIsEmpty))
        return kTextTypeName;
    if (name.find_first_of(kNotInNames) != std::string_view::npos)
        return kTextWrongCharacters;
    if (name.empty())
        return kTextNameIsEmpty;
    // The limit counts bytes, so characters that take several bytes use it up sooner.
    if (name.size() > kMostNameBytes)
        return kTextNameLimit;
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
    // init calls this too, so there is a proposal before the dice are first touched.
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
    // Stored before the request goes out, so that it is in place when the answer arrives.
    CPlayer::Instance()->setTempName(name);
    sendAndWait(MSG_REQUEST_PLAYER_NAME{.name = name}, kWaitPlayerName);
}
