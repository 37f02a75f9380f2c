/*
 * Handles the server's answers about the player's name, friends, gifts and mail. An accepted name
 * is moved from the proposal into the player's data and then steers the tutorial, while the friend
 * replies are handed on to CFriendsManager. Mail arrives in pages, and a flag kept in the player's
 * data ties the pages of one list together. The screen hears of new mail only after the last page.
 */
#include "FriendsManager.h"
#include "HostBridge.h"
#include "Mailbox.h"
#include "PlatformManager.h"
#include "ReplyHelpers.h"
#include "social_events.h"
#include "story_events.h"

using namespace replies;

namespace {

constexpr uint16_t kTextNameSaved = 40132;
constexpr uint16_t kTextNameNotAllowed = 40638;
constexpr uint16_t kTextNameTaken = 40639;

/// The two guides after the naming teach changing the team, for which a hero must be left over.
void continueTutorialAfterNaming()
{
    // Once naming is done there are three ways on. A finished team guide leads to the adventure
    // guide. Otherwise more than kMainSlots heroes open the team guide, while exactly kMainSlots
    // or fewer mark both later guides finished, so neither waits for a hero the player lacks.
    shell().finishGuide(kGuideNaming);
    if (GuideEvents::get().isGuideFinished(kGuideTeam)) {
        shell().openGuide(kGuideAdventure);
    } else if (player().getHeroInfoNums() > CPlayer::kMainSlots) {
        shell().openGuide(kGuideTeam);
    } else {
        shell().finishGuide(kGuideTeam);
        shell().finishGuide(kGuideAdventure);
    }
}

void acceptName()
{
    // Without a proposal this is an answer once more, and the player has the name already.
    if (player().getTempName().empty())
        return;

    // The name must be copied before initTempName drops the proposal, and the SetUserInfo event
    // below reads the new name back from the player.
    player().setName(player().getTempName());
    player().initTempName();
    AsynCallEventMsg("SetUserInfo", PlatformManager::Instance()->GetUID(), player().getName(),
                     std::to_string(player().getLvl()));
    shell().setPopupShow(kPopupInitName, false);
    floatTip(kTextNameSaved);
    continueTutorialAfterNaming();
}

} // namespace

void NetWorker::_msg_Function_RespPlayerName(const MSG_RESP_PLAYER_NAME& reply)
{
    if (reply.result == 0) {
        acceptName();
        return;
    }
    if (reply.result > 2)
        player().initTempName();
    openTip(reply.result == 1 ? kTextNameTaken : kTextNameNotAllowed);
}

void NetWorker::_msg_Function_RespUpdateWait(const MSG_RESP_UPDATE_WAIT& reply)
{
    CFriendsManager::Instance()->RespFriendsWaitUserID(reply.change, reply.userId);
}

void NetWorker::_msg_Function_RespUpdate(const MSG_RESP_UPDATE& reply)
{
    CFriendsManager::Instance()->RespFriendsUserID(reply.change, reply.userId);
}

void NetWorker::_msg_Function_RespFriendAdd(const MSG_RESP_FRIEND_ADD& reply)
{
    CFriendsManager::Instance()->RespFriendsApply(reply.result);
}

void NetWorker::_msg_Function_RespPlayerDataFriendGifi(const WithRows<MSG_RESP_PLAYER_DATA_FRIEND_GIFT>& reply)
{
    CFriendsManager::Instance()->RespGift(reply.rows);
}

void NetWorker::_msg_Function_RespPlayerDataFriendGiving(const WithRows<MSG_RESP_PLAYER_DATA_FRIEND_GIVING>& reply)
{
    CFriendsManager::Instance()->RespGivingUserID(reply.rows);
}

void NetWorker::_msg_Function_RespFriendGift(const MSG_RESP_FRIEND_GIFT& reply)
{
    // Any nonzero result becomes true here, unlike the name reply, where 0 means accepted.
    CFriendsManager::Instance()->RespGiving(reply.result != 0, reply.userId);
}

void NetWorker::_msg_Function_RespPlayerFriendReceiveGift(const MSG_RESP_FRIEND_RECEIVE_GIFT& reply)
{
    CFriendsManager::Instance()->RespReceiveGift(reply.result != 0, reply.giftId);
}

void NetWorker::_msg_Function_RespMailData(const WithRows<MSG_RESP_MAIL_DATA>& reply)
{
    // Only the first page finds the flag unset and empties the old list. Of three pages, the first
    // clears, all three add their rows, and the third gets past the lastPage test.
    if (!player().IsRecvMailDB()) {
        player().SetRecvMailDB(true);
        shell().setReadEmailNums(0);
        player().ClearMailDB();
    }
    for (const MSG_MAIL_DB& mail : reply.rows)
        player().SetMailDB(mail);
    if (!reply.lastPage)
        return;

    // Clearing the flag lets the next list start afresh. The unread count comes after the last row
    // is stored, so it covers the whole list. A single last page without rows still empties the
    // mailbox and refreshes the screen.
    player().SetRecvMailDB(false);
    shell().setRefreshEmail(true);
    recountUnreadMail();
    MailMainEvents::get().onMailList();
}

void NetWorker::_msg_Function_RespMailMaxIndex(const MSG_RESP_MAIL_MAXINDEX& reply)
{
    MailMainEvents::get().JudgeRefresh(reply.index);
}
