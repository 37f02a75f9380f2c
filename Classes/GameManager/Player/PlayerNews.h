#pragma once

#include "TaskRecords.h"

#include <map>
#include <string>

/// One row of the arena's leaderboard.
struct T_RankPlayer_Info {
    TeamRows heroes;
    uint8_t level = 0;
    std::string name;
};

/// What the server sends to be read: mail, the sign-in calendar, pages of the leaderboard. A part of `CPlayer`.
class PlayerNews {
public:
    using RankPage = std::map<uint8_t, T_RankPlayer_Info>;

    /// From a list of the server's. What the player has done meanwhile stays done.
    void SetMailDB(const MSG_MAIL_DB& mail);
    const MSG_MAIL_DB* GetMailDB(int64_t id) const;
    const std::map<int64_t, MSG_MAIL_DB>& GetMailDBs() const { return m_Mail; }
    /// For a mail that the player has read, or whose attachments have been taken.
    void setMailState(int64_t id, MSG_MAIL_DB::State state);
    void DelMailDBs(int64_t id);
    void ClearMailDB() { m_Mail.clear(); }
    /// True between the first and the last page of the mailbox.
    bool IsRecvMailDB() const { return m_ReceivingMail; }
    void SetRecvMailDB(bool receiving) { m_ReceivingMail = receiving; }
    /// Lets the server's word count again: the player's last deeds may have been lost with the connection.
    void forgetMailDeeds();

    void setMonthSigningInfo(const MSG_RESP_MONTHSIGNING_INFO& calendar);
    /// Never null; it has no days until the server has sent one.
    MSG_RESP_MONTHSIGNING_INFO* getMonthSignIngInfo() { return &m_Calendar; }

    /// Stores a row of the page that is arriving.
    void saveRankPlayersInfo(uint8_t position, const T_RankPlayer_Info& row) { m_ArrivingPage[position] = row; }
    /// Files the rows that have arrived as this page.
    void saveRankPlayerInfo(uint32_t page);
    bool isRankPlayerInfoPageExist(uint32_t page) const { return m_RankPages.contains(page); }
    /// A page that never arrived is empty, and counts as filed from then on.
    const RankPage& getMapRankPlayerInfo(uint32_t page) { return m_RankPages[page]; }

private:
    std::map<int64_t, MSG_MAIL_DB> m_Mail;
    /// How far the player has brought each mail in this login.
    std::map<int64_t, uint8_t> m_MailStates;
    bool m_ReceivingMail = false;
    MSG_RESP_MONTHSIGNING_INFO m_Calendar;
    std::map<uint32_t, RankPage> m_RankPages;
    RankPage m_ArrivingPage;
};
