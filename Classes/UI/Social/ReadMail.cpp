/*
 * Shows one mail in a popup and lets the player claim its attachments or ask for its deletion.
 * setMailInfo takes a copy of the mail, and the buttons work from that copy, so it has to be
 * called before the popup is shown. Claiming tells the server, updates the store and the mail's
 * row, and floats a message for each reward that has a name. Deleting only opens a tip here;
 * CMailMain does the rest.
 */
#include "ReadMail.h"

#include "CommonTexts.h"
#include "Fittings.h"
#include "GoodsIcon.h"
#include "MailMain.h"
#include "Mailbox.h"
#include "MainMenu.h"
#include "OneLine.h"
#include "Player.h"
#include "PlayerRecords.h"
#include "RewardSlot.h"
#include "Shell.h"
#include "Toolkit.h"
#include "ZRTip.h"

namespace {

constexpr uint16_t kTextDeleteMail = 40190;
constexpr uint16_t kTextDeleteThisMail = 40191;
constexpr uint16_t kTextGiftsNotTaken = 40206;
constexpr uint16_t kTextSystemSender = 40369;
constexpr uint16_t kTextAttachments = 40372;

constexpr size_t kSlots = 7;
constexpr Size kBodyBox{520, 240};
constexpr float kLargestBodySize = 28;
constexpr float kSmallestBodySize = 16;

Reward rewardIn(const Attachment& attachment)
{
    return rewardOf(kRewardBossRankMail, attachment.kind);
}

} // namespace

bool CReadMail::init()
{
    const PopupFrame frame(this);
    const Page board = frame.picture({320, 480}, "new_ui/PlayerInfoBG.png");
    m_Sender = addPopupTitle(board);
    m_Title = frame.text({320, 735}, 5).fit(kBodyBox.width);
    frame.picture({320, 720}, "new_ui/NoticeShading.png");
    m_Body = frame.text({320, 560}, 4, {}, kBodyBox, Align::TopLeft).color({251, 243, 211});
    frame.picture({320, 420}, "new_ui/NoticeShading.png").rotation(180);
    // A group of its own, so that setMailInfo can remove the old attachments without touching the
    // rest of the popup.
    m_Attachments = frame.group();

    m_Delete = frame.button({170, 150}, "new_ui/btn_5.png", textOf(40370), &CReadMail::OnDelBtnClick);
    m_Receive = frame.button({470, 150}, "new_ui/btn_19.png", textOf(kTextClaim), &CReadMail::OnReceiveBtnClick);
    addCloseButton(board, &CReadMail::OnCloseClick);
    return true;
}

bool CReadMail::IsReceive(const MSG_MAIL_DB& mail)
{
    // Whether the mail has been read doesn't matter: unread and read mail both count until the
    // state is kTaken.
    return !mail.attachments.empty() && mail.state != MSG_MAIL_DB::kTaken;
}

void CReadMail::setMailInfo(const MSG_MAIL_DB& mail)
{
    m_Mail = mail;
    m_Sender->setString(mail.senderId != 0 ? asOneLine(mail.senderName.view()) : textOf(kTextSystemSender));
    m_Title->setString(asOneLine(mail.title.view()));
    showBody(mail.body.view());

    const bool pending = IsReceive(mail);
    // Grey is only a hint. The button still answers, and its tip then warns of the gifts.
    m_Delete->setColor(pending ? kGrey : kWhite);
    m_Receive->caption()->setString(textOf(pending ? kTextClaim : kTextOk));
    m_Attachments->removeAllChildren();
    if (pending)
        showAttachments();
}

/// A text that is too high for its box is set smaller, and if that doesn't do, without its line breaks.
void CReadMail::showBody(std::string_view body)
{
    // Tries the sizes 28, 24, 20 and 16 with line breaks, then the same four without. If none
    // fits, the text without breaks stays at 16 and is higher than the box.
    for (const std::string& text : {std::string(body), asOneLine(body)}) {
        m_Body->setString(text);
        for (float size = kLargestBodySize; size >= kSmallestBodySize; size -= 4) {
            m_Body->setFontSize(size);
            if (m_Body->textSize().height <= kBodyBox.height)
                return;
        }
    }
}

void CReadMail::showAttachments()
{
    const Page page(this, m_Attachments);
    page.text({45, 388}, 37, textOf(kTextAttachments)).leftEnd().color(kGold);

    const std::vector<Attachment> attachments = attachmentsOf(m_Mail);
    // Attachments past the seventh get no slot, though announceAttachments still names them.
    for (size_t i = 0; i < std::min(attachments.size(), kSlots); ++i) {
        const Attachment& attachment = attachments[i];
        const Page slot = addRewardSlot(page, Vec2(90 + 120 * i, 315), rewardIn(attachment), attachment.id).scale(0.9f);
        slot.text({46, -34}, 55, asOneLine(attachment.count)).rightEnd().fit(92);
    }
}

void CReadMail::OnReceiveBtnClick()
{
    playClick();
    // With nothing to claim, the button is captioned as an OK and only closes the popup.
    if (IsReceive(m_Mail))
        takeAttachments();
    setShow(false);
}

/// The rewards themselves come with the server's updates.
void CReadMail::takeAttachments()
{
    SendLink::get().SendMsg(MSG_REQUEST_MAIL_RECEIVE{.mailId = m_Mail.id});
    // Has to come before reFreshMail, which reads the state from the store and would otherwise
    // draw the attachments as still waiting.
    CPlayer::Instance()->setMailState(m_Mail.id, MSG_MAIL_DB::kTaken);
    recountUnreadMail();
    mainMenu()->getMailMain()->reFreshMail(m_Mail.id);
    announceAttachments();
}

/// Only so many messages float at once: the others wait until those have been read.
void CReadMail::announceAttachments()
{
    for (int said = 0; const Attachment& attachment : attachmentsOf(m_Mail)) {
        const std::string name = goodsName(rewardIn(attachment), attachment.id);
        if (name.empty())
            continue;
        // The message owns its text, because a delayed one runs after this loop has ended.
        const auto say = [text = fmt::format("{} + {}", name, asOneLine(attachment.count))] { floatTip(text); };
        // Rewards without a name use up no turn. If kMostTips were 3, messages one to three would
        // float at once and the fourth, with 3 / 3 = 1, would wait one reading time.
        if (const int turn = said++ / CZRTip::kMostTips; turn == 0)
            say();
        else
            run(sequence(delay(CZRTip::kSecondsToRead * float(turn)), call(say)));
    }
}

void CReadMail::OnDelBtnClick()
{
    openTip(IsReceive(m_Mail) ? kTextGiftsNotTaken : kTextDeleteThisMail, kTipDelMail, kTextDeleteMail);
    // Tells CMailMain which mail DellSelectMail is to delete, since the tip is given no mail id.
    mainMenu()->getMailMain()->SetDellMailIdx(m_Mail.id);
}
