/*
 * Answers server messages about login, online and VIP rewards, the peach event, monthly signing
 * and the questionnaire. Reward lists, peach and VIP replies are passed on to a screen's events
 * object, which deals with them from there. The info replies of the peach and VIP screens go
 * through hubScreen() with a layer id, while their follow-ups use plain get(). The login reward is
 * worked out here instead, from the request and the static table.
 */
#include "ReplyHelpers.h"
#include "StaticDB.h"
#include "activity_events.h"
#include "hub_events.h"
#include "task_events.h"

using namespace replies;

namespace {

constexpr uint16_t kTextNothingToClaim = 40135;
constexpr uint16_t kTextAnswersRefused = 40739;
constexpr uint16_t kTextThanksForAnswers = 40753;

} // namespace

void NetWorker::_msg_Function_RespLastsLoginReward(const MSG_RESP_LASTS_LOGIN_REWARD& reply)
{
    // The day comes from the request, not from the reply, and the request is taken before the
    // result is checked, so on a refusal too.
    const auto claim = takeAnswered<MSG_REQUEST_LASTSLOGIN_REWARD>();
    if (reply.result == 0) {
        openTip(kTextNothingToClaim);
        return;
    }
    const T_DailyReward* gift = CStaticDB::Instance()->getDailyInfo(uint8_t(claim.day));
    // A day without a row in the table books nothing and shows nothing.
    if (!gift)
        return;
    player().takeLoginReward(gift->Day);
    refreshTrophies();
    showClaimed(kRewardDailyLogin, gift->rewards());
}

void NetWorker::_msg_Function_Resp_Online_Reward_Info(const WithRows<MSG_RESP_ONLINE_REWARD_INFO>& reply)
{
    TeamDisplayEvents::get().initOnlineRewardInfo(reply, reply.rows);
}

void NetWorker::_msg_Function_Resp_Obtain_Online_Reward(const WithRows<MSG_RESP_OBTAIN_ONLINE_REWARD>& reply)
{
    TeamDisplayEvents::get().refreshOnlineRewardInfo(reply, reply.rows);
}

void NetWorker::_msg_Function_Resp_CutPeachInfo(const MSG_RESP_CUT_PEACH_INFO& reply)
{
    hubScreen<EatPeachEvents>(kMainLayerActivitiesMain).respCutPeachInfo(reply);
}

void NetWorker::_msg_Function_Resp_EnterCutPeach(const MSG_RESP_ENTER_CUT_PEACH& reply)
{
    EatPeachEvents::get().respEnterCutPeach(reply.result != 0);
}

void NetWorker::_msg_Function_Resp_UpdateCutPeachResult(const MSG_RESP_UPDATE_CUT_PEACH_RESULT& reply)
{
    EatPeachEvents::get().respUpdateCutPeachResult(reply);
}

void NetWorker::_msg_Function_Resp_VipRewardInfo(const WithRows<MSG_RESP_VIP_REWARD_INFO>& reply)
{
    hubScreen<VipRewardEvents>(kMainLayerActivitiesMain).respVipRewardInfo(reply, reply.rows);
}

void NetWorker::_msg_Function_Resp_ObtainVipReward(const MSG_RESP_OBTAIN_VIP_REWARD& reply)
{
    VipRewardEvents::get().respObtainVipReward(reply.result != 0);
}

void NetWorker::_msg_Function_Resp_MonthSigningInfo(const MSG_RESP_MONTHSIGNING_INFO& reply)
{
    // refresh() is handed no data, so the player's record has to be replaced first.
    player().setMonthSigningInfo(reply);
    MonthSignInEvents::get().refresh();
}

void NetWorker::_msg_Function_Resp_MonSigning(const MSG_RESP_MONSIGNING& reply)
{
    MonthSignInEvents::get().respMonSign(reply);
}

void NetWorker::_msg_Function_Resp_Upload_Questionaire(const MSG_RESP_UPLOAD_QUESTIONAIRE& reply)
{
    // Any other result changes nothing, and a refusal leaves the pop-up as it is.
    if (reply.result == MSG_RESP_UPLOAD_QUESTIONAIRE::kAccepted) {
        shell().setPopupShow(kPopupGameQuestion, false);
        floatTip(kTextThanksForAnswers);
    } else if (reply.result == MSG_RESP_UPLOAD_QUESTIONAIRE::kRefused) {
        floatTip(kTextAnswersRefused);
    }
}
