/*
 * Switches music and effects on and off and, during a fight, offers to leave it. The state of the
 * switches lives in CPlayer alone: a click changes it there, and showSwitches then draws both
 * buttons from it. setEnterBattle arranges the lower buttons, and has to be called again when the
 * player goes into a fight or out of it.
 */
#include "Setting_Sound.h"

#include "AudioManager.h"
#include "CommonRules.h"
#include "CommonTexts.h"
#include "Fittings.h"
#include "Player.h"
#include "PveBattle.h"
#include "Shell.h"
#include "Toolkit.h"

namespace {

constexpr uint16_t kTextSettings = 40043;
constexpr uint16_t kTextMusic = 40102;
constexpr uint16_t kTextSoundEffects = 40103;
constexpr uint16_t kTextLeaveFight = 40116;
constexpr uint16_t kTextLeave = 40188;

std::string_view switchPicture(bool on)
{
    return on ? "new_ui/SwitchBtn_1.png" : "new_ui/SwitchBtn_2.png";
}

void switchMusic(bool on)
{
    // Turning the music on starts the piece that suits the scene, since the panel opens in a fight
    // as well as outside.
    CPlayer::Instance()->setOpenSound(on);
    if (!on)
        AudioManager::Instance()->StopBGMusic();
    else
        AudioManager::Instance()->PlayBGMusic(gameManager()->getSceneState() == kSceneStateBattle ? kMusicStart
                                                                                                  : kMusicHub);
}

void switchEffects(bool on)
{
    if (!on)
        AudioManager::Instance()->StopAllEffects(); // first, for it does nothing once they are switched off
    CPlayer::Instance()->setOpenAudioEffect(on);
}

} // namespace

bool CSetting_Sound::init()
{
    const PopupFrame frame(this);
    addPopupTitle(frame.picture({320, 500}, "new_ui/PromptFrame_BG.png"), textOf(kTextSettings));

    const auto addRow = [&](float y, uint16_t name) {
        frame.picture({320, y}, "new_ui/btn_7.png").scale(0.75f);
        // Anchored at its left edge, so that names of different length start at the same x; 270
        // from 130 ends at 400, short of the switch at 475.
        frame.text({130, y + 2}, 41, textOf(name)).anchor({0, 0.5f}).fit(270);
        return frame.button({475, y}, switchPicture(true), &CSetting_Sound::OnSwitchBtnClicked).range(1.5f);
    };
    m_Music = addRow(545, kTextMusic);
    m_Effects = addRow(455, kTextSoundEffects);

    m_Sure = frame.button({}, "new_ui/btn_6.png", textOf(kTextOk), &CSetting_Sound::close);
    m_Leave = frame.button({185, 365}, "new_ui/btn_5.png", textOf(kTextLeave), &CSetting_Sound::OnExitBattleBtnClicked);
    // The OK button was made without a place and gets it here. The switches were made as on, and
    // showSwitches puts that right.
    setEnterBattle(false);
    showSwitches();
    return true;
}

void CSetting_Sound::setEnterBattle(bool inBattle)
{
    // The battle is asked for its number only when there is one. Up to the last tutorial dungeon
    // there is no way out.
    const bool mayLeave = inBattle && gameManager()->getPveBattle()->GetBaseID() > kLastTutorialDungeon;
    m_Leave->setVisible(mayLeave);
    // Two buttons stand at 185 and 455, evenly about the middle; OK alone takes the middle, 320.
    m_Sure->setPosition(mayLeave ? Vec2(455, 365) : Vec2(320, 365));
    m_Sure->caption()->setString(textOf(mayLeave ? kTextFightOn : kTextOk));
}

void CSetting_Sound::showSwitches()
{
    m_Music->setNormalStateTexName(switchPicture(CPlayer::Instance()->isOpenSound()));
    m_Effects->setNormalStateTexName(switchPicture(CPlayer::Instance()->isOpenAudioEffect()));
}

void CSetting_Sound::OnSwitchBtnClicked(const CZRButton* sender)
{
    playClick();
    // Both switches share this handler, so whatever isn't the music button is the effects button.
    if (sender == m_Music)
        switchMusic(!CPlayer::Instance()->isOpenSound());
    else
        switchEffects(!CPlayer::Instance()->isOpenAudioEffect());
    showSwitches();
}

void CSetting_Sound::OnExitBattleBtnClicked()
{
    close();
    // Leaves nothing yet: the tip asks first.
    openTip(kTextLeaveFight, kTipExitBattle, kTextLeave);
}
