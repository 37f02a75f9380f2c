/*
 * Turns the chosen stage and helper into a request to enter a fight. `OnFighterBtnClicked` picks a
 * sender by the player's fighting type, and each sender passes its request to `enter`, which adds
 * the helper, sends it and, only if that succeeds, updates the player model, the battle and the
 * list of helpers. The helper's slot stays set afterwards, so going alone has to be said with
 * `kNoAid`.
 */
#include "ReadyInfo.h"

#include "DungeonRecords.h"
#include "FriendsManager.h"
#include "Player.h"
#include "PveBattle.h"
#include "ScreenHelpers.h"
#include "battle_events.h"
#include "mode_events.h"
#include "social_events.h"
#include "story_events.h"

namespace {

constexpr uint8_t kHelperSlot = 1;

/// Helpers without an id or a name are the server's own.
bool couldBecomeFriend(const MSG_AID_DB& helper)
{
    return helper.userId > 0 && !helper.name.view().empty() &&
           !CFriendsManager::Instance()->IsInFriendsUserID(helper.userId);
}

} // namespace

void CReadyInfo::refreshReinInfo(const MSG_AID_DB& helper)
{
    // A copy, because `useUpHelper` deletes the entry in the player model and still needs the
    // helper after that.
    m_Helper = helper;
    m_AidSlot = kHelperSlot;
}

void CReadyInfo::OnFighterBtnClicked()
{
    switch (CPlayer::Instance()->getFightingType()) {
    case kFightingWorldBoss: return sendWroldBossMsg();
    case kFightingElite: return sendEliteMsg();
    default: return sendFighterMsg();
    }
}

void CReadyInfo::fightAlone(uint16_t stage)
{
    setRealSelId(stage);
    setReplaceIdx(kNoAid);
    OnFighterBtnClicked();
}

void CReadyInfo::entryRefused()
{
    // `enter` sets this without waiting for the server's verdict, so a refusal has to take it
    // back.
    BattleResultEvents::get().setIsHaveYrjpFriend(false);
}

void CReadyInfo::sendFighterMsg()
{
    if (!enter(MSG_REQUEST_ENTER_DUNGEON{.dungeonId = m_Stage}))
        return;
    PlotEvents::get().clearPlay();
    StoryResumeEvents::get().setResume(m_Stage);
}

void CReadyInfo::sendEliteMsg()
{
    enter(MSG_REQUEST_ENTER_DUNGEON{.dungeonId = CopyMapEliteEvents::get().getEliteID()});
}

void CReadyInfo::sendWroldBossMsg()
{
    const T_WorldBossDungeon_DB* boss = WorldBossEvents::get().getNowWorldBoss();
    if (boss && enter(MSG_REQUEST_ENTER_WORLD_DUNGEON{.dungeonId = boss->dungeonId, .bossId = boss->bossId}))
        CPlayer::Instance()->clearKeepDungeonInfo();
}

// A template, since the story and boss requests are different types that share field names:
// `dungeonId`, `aidPosition` and `aidUserId`.
template <class Request>
bool CReadyInfo::enter(Request request)
{
    const bool aided = m_AidSlot != kNoAid;
    request.aidPosition = m_AidSlot;
    if (aided)
        request.aidUserId = m_Helper.userId;
    if (!sendAndWait(request))
        return false;

    CPlayer::Instance()->setTmpDungeonEnter(request.dungeonId);
    ShellLink::get().getPveBattle()->SetAidPos(m_AidSlot);
    // Also switched off, or a lost fight would leave its helper to be offered after the next victory.
    BattleResultEvents::get().setIsHaveYrjpFriend(aided && couldBecomeFriend(m_Helper));
    if (aided)
        useUpHelper();
    return true;
}

void CReadyInfo::useUpHelper()
{
    // Deleted first, as the refresh that follows rebuilds the list from what the player model
    // still has.
    CPlayer::Instance()->delAidInfos(m_Helper.userId);
    ReinSelEvents::get().refreshReinforementInfo();
    AddYrjpFriendEvents::get().setReinInfo(m_Helper);
}
