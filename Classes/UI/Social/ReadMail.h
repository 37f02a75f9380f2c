#pragma once

#include "PopupScreen.h"
#include "WireRows.h"

#include <set>

class CZRButton;
class CZRLabelFont;

/// The pop-up that shows one mail, and takes its attachments.
class CReadMail : public PopupScreen {
public:
    static CReadMail* create() { return engine::makeWithInit<CReadMail>(); }
    bool init() override;

    /// Loads a mail, but doesn't show the pop-up.
    void setMailInfo(const MSG_MAIL_DB& mail);
    /// Whether the mail has attachments that wait to be taken.
    bool IsReceive(const MSG_MAIL_DB& mail) const;
    /// Closes, and goes by the server's word again: a request may have been lost with the old connection.
    void refreshAfterLogin();

private:
    void showBody(std::string_view body);
    void showAttachments();
    void takeAttachments();
    void announceAttachments();
    void OnReceiveBtnClick();
    void OnDelBtnClick();
    void OnCloseClick() { setShow(false); }

    MSG_MAIL_DB m_Mail;
    /// A list that was under way may still call these untaken.
    std::set<int64_t> m_ReceivedIds;

    CZRLabelFont* m_Sender = nullptr;
    CZRLabelFont* m_Title = nullptr;
    CZRLabelFont* m_Body = nullptr;
    engine::Node* m_Attachments = nullptr;
    CZRButton* m_Delete = nullptr;
    CZRButton* m_Receive = nullptr;
};
