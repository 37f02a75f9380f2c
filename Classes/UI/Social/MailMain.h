#pragma once

#include "HubScreen.h"
#include "social_events.h"

class RowsById;
struct MSG_MAIL_DB;

/// The mailbox. Reading, taking and deleting have no reply: the player's store changes at once, and the server follows.
class CMailMain : public HubScreen, public MailMainEvents {
public:
    static CMailMain* create() { return engine::makeWithInit<CMailMain>(); }
    bool init() override;

    void JudgeRefresh(int64_t highestIndex) override;
    void onMailList() override;
    void refreshAfterLogin() override;

    /// Names the mail that `DellSelectMail` deletes once the player has confirmed it.
    void SetDellMailIdx(int64_t mail) { m_Selected = mail; }
    void DellSelectMail() override;
    void DelAllMail() override;
    /// Lets a mail's row follow its state. The row keeps its place until the next showing.
    void reFreshMail(int64_t mail);

private:
    void onShow(unsigned) override;
    void listMail();
    void addMail(const MSG_MAIL_DB& mail);
    void delMail(int64_t mail);
    void OnBgBtnClick(int64_t mail);
    void OnDelAllBtnClick();

    RowsById* m_Rows = nullptr;
    /// The highest id that has been listed, or that the server has spoken of.
    int64_t m_HighestId = 0;
    int64_t m_Selected = 0;
    /// The rows date from before the login, and may show what the server has never heard of.
    bool m_Outdated = false;
};
