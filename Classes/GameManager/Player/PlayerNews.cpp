#include "PlayerNews.h"

#include "PlayerHelpers.h"

#include <utility>

void PlayerNews::SetMailDB(const MSG_MAIL_DB& mail)
{
    m_Mail[mail.id] = mail;
}

MSG_MAIL_DB* PlayerNews::GetMailDB(int64_t id)
{
    return findIn(m_Mail, id);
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
    m_RankPages[page] = std::exchange(m_ArrivingPage, {});
}
