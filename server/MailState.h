/*
 * Holds a player's mails together with the counter their ids come from, and names the fields of
 * both types for any visitor passed to eachField.
 */
#pragma once

#include "WireRows.h"

#include <map>
#include <vector>

namespace server {

struct Mail {
    int64_t sendTime = 0;
    std::string title;
    std::string body;
    std::vector<T_OnlineReward> attachments;
    uint8_t state = MSG_MAIL_DB::kUnread;

    // Taking attachments changes only the state, so both parts are needed here.
    bool hasAttachmentsWaiting() const { return !attachments.empty() && state != MSG_MAIL_DB::kTaken; }

    static void eachField(auto& mail, auto field)
    {
        field("time", mail.sendTime);
        field("title", mail.title);
        field("body", mail.body);
        field("attachments", mail.attachments);
        field("state", mail.state);
    }
};

/// The mailbox. `Mail.h` has the way into it.
struct MailState {
    /// By id, which only rises.
    std::map<int64_t, Mail> box;
    // It doesn't go back when mails are deleted, so the id of a deleted mail isn't given out
    // again.
    uint32_t lastId = 0;
    bool welcomed = false;

    static void eachField(auto& state, auto field)
    {
        field("mail.box", state.box);
        field("mail.lastId", state.lastId);
        field("mail.welcomed", state.welcomed);
    }
};

} // namespace server
