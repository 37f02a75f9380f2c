#pragma once

#include "PopupScreen.h"
#include "WireRows.h"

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
    static bool IsReceive(const MSG_MAIL_DB& mail);

private:
    void showBody(std::string_view body);
    void showAttachments();
    void takeAttachments();
    void announceAttachments();
    void OnReceiveBtnClick();
    void OnDelBtnClick();
    void OnCloseClick() { setShow(false); }

    MSG_MAIL_DB m_Mail;

    CZRLabelFont* m_Sender = nullptr;
    CZRLabelFont* m_Title = nullptr;
    CZRLabelFont* m_Body = nullptr;
    engine::Node* m_Attachments = nullptr;
    CZRButton* m_Delete = nullptr;
    CZRButton* m_Receive = nullptr;
};
