/*
 * Lists the mail that CPlayer stores, in rows keyed by mail id, and handles opening and deleting
 * it. Each showing runs listMail, which orders the rows and fills them from the store. A tap opens
 * the reader popup and marks unread mail as read. Deleting asks through a tip first, and the work
 * is done in DelAllMail or DellSelectMail. JudgeRefresh requests a new list when it is given a
 * higher id than any seen so far.
 */
#include "MailMain.h"

#include "Mailbox.h"
#include "MainMenu.h"
#include "OneLine.h"
#include "Player.h"
#include "PlayerRecords.h"
#include "ReadMail.h"
#include "RowsById.h"
#include "Shell.h"
#include "Toolkit.h"

namespace {

constexpr uint16_t kTextDeleteMail = 40190;
constexpr uint16_t kTextDeleteAllMail = 40192;
constexpr uint16_t kTextGiftsNotTaken = 40206;
constexpr uint16_t kTextNoAttachment = 40616;
constexpr uint16_t kTextNoMail = 41403;

constexpr std::string_view kChestPicture = "new_ui/battleIcon_3.png";
constexpr Vec2 kPreviewPlace{-245, 0};
constexpr float kPreviewSize = 72;

const MSG_MAIL_DB* findMail(int64_t id)
{
    return CPlayer::Instance()->GetMailDB(id);
}

/// Empty for a kind that this game doesn't know.
std::string previewPicture(const std::vector<Attachment>& attachments)
{
    // The list must not be empty, since its first entry is read. A single hero gives the hero
    // picture, while two heroes give the chest.
    const Reward reward = rewardOf(kRewardBossRankMail, attachments.front().kind);
    if (attachments.size() > 1 || reward == Reward::Item)
        return std::string(kChestPicture);
    return reward == Reward::Hero ? "new_ui/battleIcon_2.png" : rewardPicture(reward);
}

void addPreview(const Page& slot, const std::vector<Attachment>& attachments)
{
    if (attachments.empty()) {
        slot.text(slot.middle(), 40, textOf(kTextNoAttachment)).color(kGrey).fit(84);
    } else if (const std::string picture = previewPicture(attachments); !picture.empty()) {
        const auto icon = slot.picture(slot.middle(), picture);
        // Brings every picture to the same height: one that is 144 high is scaled by 72 / 144 =
        // 0.5.
        icon.scale(kPreviewSize / icon->contentSize().height);
    }
}

} // namespace

bool CMailMain::init()
{
    const HubFrame frame(this);
    m_Rows = frame.bottom.add({}, RowsById::create(120, kTextNoMail));
    frame.bottom
        .button({510, RowsById::kFooter}, "new_ui/FriendsAll_Btn.png", textOf(40368), &CMailMain::OnDelAllBtnClick)
        .scale(0.9f);
    frame.backTo(kMainLayerTeamDisplay);
    return true;
}

void CMailMain::onShow(unsigned)
{
    listMail();
}

void CMailMain::listMail()
{
    // A renewed list drops the old rows and the mail named for deletion. Lowering the flag lets
    // the next showing keep its rows.
    if (gameManager()->IsRefreshEmail()) {
        gameManager()->setRefreshEmail(false);
        m_Rows->clear();
        m_Selected = 0;
    }
    const std::vector<int64_t> order = mailOrder(CPlayer::Instance()->GetMailDBs());
    m_Rows->arrange(order);
    // The ids were taken from the store just above, which is why the lookup isn't checked for
    // null.
    for (const int64_t id : order)
        addMail(*findMail(id));
}

void CMailMain::addMail(const MSG_MAIL_DB& mail)
{
    const int64_t id = mail.id;
    // Keeps JudgeRefresh from requesting a list for mail that is already shown.
    m_HighestId = std::max(m_HighestId, id);

    const Page row = m_Rows->fill(id);
    row.rowButton({}, "new_ui/btn_7.png", [this, id] { OnBgBtnClick(id); });
    if (mail.state == MSG_MAIL_DB::kTaken)
        row.picture(kPreviewPlace, "new_ui/Email_Head.png").opacity(110);
    else
        addPreview(row.picture(kPreviewPlace, "new_ui/ActiveAwardItemBG.png").scale(0.9f), attachmentsOf(mail));
    row.picture({-266, 36}, "new_ui/icon_new.png").shown(mail.state == MSG_MAIL_DB::kUnread);
    row.picture({-188, 24}, "new_ui/systemMail_Font.png").leftEnd();
    row.text({282, 24}, 37, ageText(mail.sendTime)).rightEnd().color(kAgeColor).fit(250);
    row.text({-182, -18}, 3, asOneLine(mail.title.view())).leftEnd().fit(464);
}

void CMailMain::reFreshMail(int64_t id)
{
    if (const MSG_MAIL_DB* mail = findMail(id); mail && m_Rows->find(id))
        addMail(*mail);
}

void CMailMain::OnBgBtnClick(int64_t id)
{
    playClick();
    const MSG_MAIL_DB* mail = findMail(id);
    if (!mail) // a newer list lacks it
        return m_Rows->remove(id);

    CReadMail* reader = popups()->getReadMail();
    reader->setMailInfo(*mail);
    reader->setShow(true);
    // Only unread mail may change here. Setting taken mail to kRead would make IsReceive offer its
    // attachments again.
    if (mail->state == MSG_MAIL_DB::kUnread) {
        SendLink::get().SendMsg(MSG_REQUEST_MAIL_READ{.mailId = id});
        CPlayer::Instance()->setMailState(id, MSG_MAIL_DB::kRead);
        recountUnreadMail();
    }
    reFreshMail(id);
}

// Deleting

void CMailMain::OnDelAllBtnClick()
{
    playClick();
    // Rows whose mail has left the store don't count. One mail with unclaimed attachments is
    // enough for the stronger warning.
    const bool pending = std::ranges::any_of(
        m_Rows->ids(), [](int64_t id) { return findMail(id) && CReadMail::IsReceive(*findMail(id)); });
    openTip(pending ? kTextGiftsNotTaken : kTextDeleteAllMail, kTipDelAllMail, kTextDeleteMail);
}

/// Mail that has come since the list was shown stays.
void CMailMain::DelAllMail()
{
    for (const int64_t id : m_Rows->ids())
        delMail(id);
    listMail();
}

void CMailMain::DellSelectMail()
{
    // Zero means that no mail is named. The exchange resets it, so a second call deletes nothing.
    if (m_Selected != 0)
        delMail(std::exchange(m_Selected, 0));
}

void CMailMain::delMail(int64_t id)
{
    SendLink::get().SendMsg(MSG_REQUEST_MAIL_DEL{.mailId = id});
    CPlayer::Instance()->DelMailDBs(id);
    m_Rows->remove(id);
    recountUnreadMail();
}

// New lists

void CMailMain::JudgeRefresh(int64_t highestIndex)
{
    if (highestIndex <= m_HighestId)
        return;
    // Raised before the reply comes, so that a repeated notice asks only once: with 7 as the
    // highest, a 9 sends a request and a second 9 returns above.
    m_HighestId = highestIndex;
    CMainMenu::RequestEmail();
}

void CMailMain::refreshAfterLogin()
{
    // The old rows stay up until onMailList, which redraws a visible screen at once because of
    // this flag.
    m_Outdated = true;
    popups()->getReadMail()->setShow(false);
}

/// Any other list waits for the next showing, so that no row moves under the player's finger.
void CMailMain::onMailList()
{
    if (std::exchange(m_Outdated, false) && isVisible())
        listMail();
}
