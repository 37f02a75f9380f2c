/*
 * Keeps running what doesn't belong to a single screen: network messages, effects, rolling
 * numbers, cool-downs, regular requests and the overlays that block input. `update` does the work
 * of each frame and `_scheSecondEvent` that of each scheduled second, while server seconds are
 * derived from counted frames. Waiting and shielding are passed on to the two overlays under the
 * name of a holder, who has to release what it has registered.
 */
#include "StateCenter.h"

#include "BusyOverlay.h"
#include "FriendsManager.h"
#include "HostBridge.h"
#include "LoginRecords.h"
#include "NetWorker.h"
#include "Player.h"
#include "PlayerRecords.h"
#include "PveBattle.h"
#include "Shell.h"
#include "StateCenter_ExitGame.h"
#include "Toolkit.h"
#include "ZRTip.h"
#include "battle_view.h"
#include "hub_events.h"
#include "social_events.h"

namespace {

constexpr int kMessagesPerFrame = 10;
// Has to match the real frame rate: at 60 frames a second, 1.5 server seconds would be counted in
// each real one.
constexpr unsigned kFramesPerSecond = 40;
constexpr int kPositionTipZ = 311;

// In seconds.
constexpr unsigned kHeartbeatPeriod = 30;
constexpr unsigned kMailPollPeriod = 60;
constexpr unsigned kFriendsPeriod = 600;

bool goesOnWithoutRevival()
{
    if (!BattleView::exists())
        return false;
    const PveBattle& battle = *gameManager()->getPveBattle();
    return battle.GetAcceptedRevive() && battle.GetState() != kPveStateFailure;
}

} // namespace

bool CStateCenter::init()
{
    if (!Layer::init())
        return false;

    addChild(m_Shield = BlockingOverlay::create());
    addChild(m_Busy = BusyOverlay::create());
    addChild(m_ScreenTip = CZRTip::create());
    // The z of 1 puts it in front of the overlays and the screen tip added above.
    addChild(m_ExitDialog = CStateCenter_ExitGame::create(), 1);
    m_ExitDialog->setShow(false);

    scheduleUpdate();
    schedule(&CStateCenter::_scheSecondEvent, 1);
    setKeysEnabled(true);
    return true;
}

void CStateCenter::update(float seconds)
{
    // Stands before the check for the logo, so server seconds are counted there too.
    if (++m_Frames % kFramesPerSecond == 0)
        countServerSecond();

    if (gameManager()->getSceneState() == kSceneStateLogo)
        return;
    // The limit keeps a flood of messages from holding up one frame; the rest waits for the next.
    if (m_ConnectStart && !gameManager()->isBattleTest())
        NetWorker::Instance()->Progress(kMessagesPerFrame);
    advanceEffects(seconds);
    advanceNumbers(seconds);
    countRestartDelay(seconds);
}

void CStateCenter::countRestartDelay(float seconds)
{
    // Zero or less means that no restart is pending, so `reLogin` is called once, in the frame
    // that uses up the delay.
    if (m_RestartDelay <= 0)
        return;
    m_RestartDelay -= seconds;
    if (m_RestartDelay <= 0)
        gameManager()->reLogin();
}

void CStateCenter::_scheSecondEvent()
{
    ++m_Seconds;
    // The comparison counts as 1 or 0, so 3 becomes 2 while 0 stays 0.
    for (auto& [id, secondsLeft] : m_CoolDowns)
        secondsLeft -= secondsLeft > 0;
    m_Shield->countSecond();

    if (m_Seconds % kFriendsPeriod == 0 && FriendsEvents::exists())
        CFriendsManager::Instance()->RequestAllFriendsBaseInfo(false); // the player may be anywhere, even in a fight
    if (m_Seconds % kHeartbeatPeriod == 0 && gameManager()->IsEnterGame()) {
        SendLink::get().SendMsg(MSG_REQUEST_ACTIVE{});
        logInfo("sendActive");
    }
    if (m_Seconds % kMailPollPeriod == 0)
        SendLink::get().SendMsg(MSG_REQUEST_MAIL_MAXINDEX{});
    if (m_CheckAchievements)
        CPlayer::Instance()->achieveTipInfo();
}

/// The server's time is counted in frames, which a fast fight doesn't hasten.
void CStateCenter::countServerSecond()
{
    _refreshManualRemainTime();
    // The answer may still be on its way, and whoever asked again would pay twice. A login shows what has been booked.
    // For a revival it would cost the fight, which offers no other one until the answer has come.
    if (m_Busy->countSecond() && !goesOnWithoutRevival())
        NetWorker::Instance()->DisConnect();
}

void CStateCenter::_refreshManualRemainTime()
{
    CPlayer* player = CPlayer::Instance();
    // At 0 the countdown rests until a new time is set, but the display is refreshed all the same.
    if (player->getManualRecoverTime() > 0) {
        player->setManualRecoverTime(player->getManualRecoverTime() - 1);
        player->setMauRecFullTime(std::max(0, player->getMauRecFullTime() - 1));
    }
    MainMenuEvents::get().refreshManualRecoverTime();
}

void CStateCenter::onKeyReleased(Key key)
{
    if (key != Key::Back)
        return;
    // The host has an exit question of its own, so it is only told, and the dialog here stays
    // shut.
    if (g_strHasExitView == "1") {
        SynCallEventMsg("ExitView");
        return;
    }
    popups()->closeForExitDialog();
    m_ExitDialog->setShow(true);
}

void CStateCenter::registerWaitControl(E_Wait_Holder holder)
{
    // A fight can end behind that tip. No answer would come, and the overlay would cover the way back.
    if (!popups()->showsConnectionLost())
        m_Busy->hold(holder);
}

void CStateCenter::unregisterWaitControl(E_Wait_Holder holder)
{
    m_Busy->release(holder);
}

void CStateCenter::setWaitShow(bool show)
{
    m_Busy->setShown(show);
}

bool CStateCenter::isWaitShown() const
{
    return m_Busy->isVisible();
}

void CStateCenter::setWaitColorLyVis(bool visible)
{
    m_Busy->setBackdropVisible(visible);
}

void CStateCenter::setWaitPos(Vec2 position)
{
    m_Busy->placeSpinner(position);
}

void CStateCenter::registerShieldControl(E_Shield_Holder holder)
{
    m_Shield->hold(holder);
}

void CStateCenter::unregisterShieldControl(E_Shield_Holder holder)
{
    m_Shield->release(holder);
}

void CStateCenter::setShieldShow(bool show)
{
    m_Shield->setShown(show);
}

bool CStateCenter::isOperating(uint8_t id) const
{
    const auto found = m_CoolDowns.find(id);
    // Entries that have run out stay in the map at 0, so finding one isn't enough.
    return found != m_CoolDowns.end() && found->second > 0;
}

void CStateCenter::setScreenTip(std::string_view text, TipColor color)
{
    m_ScreenTip->setText(text, color == TipColor::Red ? kCoral : kMint);
}

CZRLabelFont* CStateCenter::setPositionTip(uint16_t font, Vec2 position, std::string_view text, Node* parent,
                                           bool centered, float rise, float scale, float duration)
{
    CZRLabelFont* label = Page(parent).text(position, font, text).z(kPositionTipZ);
    if (centered)
        SetNodePositionInParentByCenter(label, position);

    // Both sequences last equally long. For a duration of 1 the label waits 0.6, rises for 0.9 and
    // rests for 0.5 seconds, then removes itself after 2.0; meanwhile its child swells for 0.6,
    // waits for 0.9 and fades for 0.5. Changing one sequence means changing the other, or the text
    // vanishes before it has faded.
    const float swelling = duration * 0.6f;
    const float rising = duration * 0.9f;
    const float fading = 0.5f;
    label->run(sequence(delay(swelling), moveBy(rising, {0, rise}), delay(fading), removeSelf()));
    label->runChildAction(sequence(scaleBy(swelling, scale * 1.5f), delay(rising), fadeOut(fading)));
    return label;
}

CZRLabelFont* CStateCenter::setPositionTip(uint16_t font, Vec2 position, std::string_view text, float rise, float scale,
                                           float duration)
{
    // This layer is the parent, so the position is in its coordinates.
    return setPositionTip(font, position, text, this, false, rise, scale, duration);
}
