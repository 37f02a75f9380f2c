#pragma once

// How the player's mail is read and ordered.

#include "WireRows.h"

#include <map>
#include <vector>

struct Attachment {
    uint8_t kind = 0;  ///< A `T_OnlineReward::Kind`, or 0 for one that this game doesn't know.
    std::string count; ///< As the mail has it written.
    uint16_t id = 0;
};

/// Groups that don't have three fields are passed over.
std::vector<Attachment> attachmentsOf(const MSG_MAIL_DB& mail);

/// The ids of unread mail, read mail and mail whose attachments are taken; in each group the newest first.
std::vector<int64_t> mailOrder(const std::map<int64_t, MSG_MAIL_DB>& mails);

/// Counts the unread mail in the player's store anew, and lets the red dot follow.
void recountUnreadMail();
