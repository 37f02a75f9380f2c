/*
 * Counts down to the next gift for time online and opens the list that shows it. Both kinds of
 * server reply lead to offer, which keeps the gift and its seconds. From then on countDown lowers
 * the seconds, called by the scheduled tick or from outside, until the text says that the gift is
 * due. Only the first info reply counts, until requestInfoAnew clears the mark.
 */
#include "OnlineReward.h"

#include "CommonReward.h"
#include "CommonTexts.h"
#include "OnlineRewardManager.h"
#include "Shell.h"
#include "Toolkit.h"
#include "Utilities.h"

namespace {

constexpr uint16_t kTextNotDue = 40135;
constexpr uint16_t kTextClaimed = 40136;
constexpr uint16_t kTextClaimNow = 40569;
constexpr uint16_t kTextOnlineReward = 40588;
constexpr uint16_t kTextDue = 40687;

} // namespace

bool OnlineReward::init()
{
    const auto button = Page(this).button({}, "new_ui/OnlineRewaed.png", &OnlineReward::OnlineRewardBtnClicked);
    m_Time = button.text({0, -35}, 35).fit(110);
    setVisible(false);
    return true;
}

void OnlineReward::requestInfo() const
{
    if (!m_Informed)
        SendLink::get().SendMsg(MSG_REQUEST_ONLINE_REWARD_INFO{});
}

void OnlineReward::requestInfoAnew()
{
    m_Informed = false;
    setVisible(false);
    requestInfo();
}

void OnlineReward::takeInfo(const MSG_RESP_ONLINE_REWARD_INFO& reply, std::span<const T_OnlineReward> gift)
{
    // A later reply to a repeated request would set the running countdown anew, so it is dropped.
    if (std::exchange(m_Informed, true) || reply.state == reply.kNoneLeft)
        return;
    offer(NextOnlineReward::of(reply, gift), reply.state != reply.kCounting);
}

void OnlineReward::takeClaimReply(const MSG_RESP_OBTAIN_ONLINE_REWARD& reply, std::span<const T_OnlineReward> nextGift)
{
    gameManager()->setPopupShow(kPopupCommonReward, false);
    // A refusal leaves the gift and its countdown as they were.
    if (reply.state == reply.kRefused)
        return floatTip(kTextNotDue);

    if (reply.state == reply.kNoneLeft)
        setVisible(false);
    else
        offer(NextOnlineReward::of(reply, nextGift), false);
    floatTip(kTextClaimed);
}

void OnlineReward::offer(const NextOnlineReward& next, bool isDue)
{
    m_Gift = next.gift;
    m_SecondsLeft = isDue ? 0 : static_cast<float>(next.seconds);
    // This goes before countDown(0), which stops the timer again for a gift that is due.
    schedule(&OnlineReward::scheOnlineTime, 1);
    countDown(0);
    setVisible(true);
}

/// Timers run faster in a sped-up fight; the gift doesn't come sooner for that.
void OnlineReward::scheOnlineTime()
{
    // At a time scale of 2 the tick comes every half second, and takes off 0.5.
    countDown(1 / director().timeScale());
}

void OnlineReward::countDown(float seconds)
{
    m_SecondsLeft -= seconds;
    // The cap keeps the cast defined: 1e9 fits into an int, a larger float may not.
    if (m_SecondsLeft > 0)
        return m_Time->setString(GetDisplayTime_Hour(static_cast<int>(std::min(m_SecondsLeft, 1e9f))));

    m_Time->setString(textOf(kTextDue));
    unschedule(&OnlineReward::scheOnlineTime);
}

void OnlineReward::OnlineRewardBtnClicked()
{
    playClick();
    // Before its time the gift can be looked at too, but the list then has a plain OK.
    const bool due = m_SecondsLeft <= 0;
    CCommonReward* list = popups()->getCommonReward();
    list->setRewardType(kRewardOnline);
    list->setTitle(textOf(kTextOnlineReward), textOf(due ? kTextClaimNow : kTextOk), due);
    for (const T_RewardInfos& reward : m_Gift)
        list->AddRewardInfo(reward.kind, reward.count, reward.id);
    list->setShow(true);
}
