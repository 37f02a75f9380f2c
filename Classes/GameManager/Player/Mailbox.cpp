/*
 * Splits a mail's packed attachment text into records, orders mail for display and recounts what
 * is unread. The text is cut at '#' into groups and each group at ',' into fields, while ordering
 * and counting go by the state in the mail records. No data is kept here between calls.
 */
#include "Mailbox.h"

#include "Numbers.h"
#include "Player.h"
#include "ShellLink.h"
#include "Utilities.h"
#include "hub_events.h"

namespace {

std::vector<std::string> piecesOf(std::string_view text, char separator)
{
    std::vector<std::string> pieces;
    GetSubStr(text, separator, pieces);
    return pieces;
}

/// 0 for what is no number up to `highest`.
int numberIn(std::string_view field, int highest)
{
    // Too large or negative numbers become 0 instead of being clamped, so the caller's narrowing
    // casts can't wrap: with a highest of 65535, "70000" gives 0, not 4464.
    const int number = engine::parseInt(field).value_or(0);
    return number >= 0 && number <= highest ? number : 0;
}

} // namespace

std::vector<Attachment> attachmentsOf(const MSG_MAIL_DB& mail)
{
    std::vector<Attachment> attachments;
    for (const std::string& group : piecesOf(mail.attachments.view(), '#'))
        if (const auto fields = piecesOf(group, ','); fields.size() == 3)
            attachments.push_back({static_cast<uint8_t>(numberIn(fields[0], T_OnlineReward::kSoul)), fields[1],
                                   static_cast<uint16_t>(numberIn(fields[2], UINT16_MAX))});
    return attachments;
}

std::vector<int64_t> mailOrder(const std::map<int64_t, MSG_MAIL_DB>& mails)
{
    std::vector<int64_t> ids;
    for (const auto& [id, mail] : mails)
        if (mail.state <= MSG_MAIL_DB::kTaken)
            ids.push_back(id);
    // The lower state comes first, then the later send time. Ids enter in ascending map order and
    // the sort is stable, so mails equal in both keep the smaller id first.
    std::ranges::stable_sort(ids, [&](int64_t firstId, int64_t secondId) {
        const MSG_MAIL_DB& first = mails.at(firstId);
        const MSG_MAIL_DB& second = mails.at(secondId);
        return first.state != second.state ? first.state < second.state : first.sendTime > second.sendTime;
    });
    return ids;
}

void recountUnreadMail()
{
    unsigned unread = 0;
    for (const auto& [id, mail] : CPlayer::Instance()->GetMailDBs())
        unread += mail.state == MSG_MAIL_DB::kUnread;
    ShellLink::get().setReadEmailNums(unread);
    TeamDisplayEvents::get().setMailTipShow();
}
