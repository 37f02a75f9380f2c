/*
 * Merges the server's mail lists with what the player has done in this login, and keeps the
 * calendar and the leaderboard pages. Deeds are stored apart from the mail, so they outlive a list
 * being cleared and sent again.
 */
#include "PlayerNews.h"

#include "PlayerHelpers.h"

#include <utility>

namespace {

/// Beyond all states that a server knows.
constexpr uint8_t kDeleted = UINT8_MAX;

} // namespace

void PlayerNews::SetMailDB(const MSG_MAIL_DB& mail)
{
    // The higher state wins: 2 here against 1 from the server stays 2. A deleted mail is at the
    // maximum, so a late list can't bring it back.
    const uint8_t state = std::max(mail.state, valueIn(m_MailStates, mail.id));
    if (state != kDeleted)
        (m_Mail[mail.id] = mail).state = state;
}

const MSG_MAIL_DB* PlayerNews::GetMailDB(int64_t id) const
{
    return findIn(m_Mail, id);
}

void PlayerNews::setMailState(int64_t id, MSG_MAIL_DB::State state)
{
    m_MailStates[id] = state;
    if (MSG_MAIL_DB* mail = findIn(m_Mail, id))
        mail->state = state;
}

void PlayerNews::DelMailDBs(int64_t id)
{
    m_MailStates[id] = kDeleted;
    m_Mail.erase(id);
}

void PlayerNews::forgetMailDeeds()
{
    m_MailStates.clear();
    m_ReceivingMail = false;
}

void PlayerNews::setMonthSigningInfo(const MSG_RESP_MONTHSIGNING_INFO& calendar)
{
    m_Calendar.days = static_cast<uint8_t>(firstOf(calendar.kinds, calendar.days).size());
    m_Calendar.signedDays = calendar.signedDays;
    std::copy_n(calendar.kinds.begin(), m_Calendar.days, m_Calendar.kinds.begin());
    std::copy_n(calendar.vipLevels.begin(), m_Calendar.days, m_Calendar.vipLevels.begin());
    std::copy_n(calendar.amounts.begin(), m_Calendar.days, m_Calendar.amounts.begin());
    std::copy_n(calendar.ids.begin(), m_Calendar.days, m_Calendar.ids.begin());
}

void PlayerNews::saveRankPlayerInfo(uint32_t page)
{
    // Leaves the buffer empty, so the next page doesn't inherit these rows.
    m_RankPages[page] = std::exchange(m_ArrivingPage, {});
}
