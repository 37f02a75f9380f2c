// Reading, taking and deleting have no reply: the client has done the same on its side already.

#include "Clock.h"
#include "Mail.h"
#include "Topic.h"
#include "Utf8.h"

#include <fmt/format.h>

namespace server {

namespace {

using Rewards = std::vector<T_OnlineReward>;

// The box can grow beyond this while too many mails still hold attachments.
constexpr size_t kMailsKept = 50;
/// The reader shows no more.
constexpr size_t kMostAttachments = 5;

// Writes kind, count and id with commas, and a # between rewards: 100 of kind 1 and 200 of kind 2,
// both with id 0, give 1,100,0#2,200,0. No rewards give an empty text.
std::string attachmentText(const Rewards& rewards)
{
    std::string text;
    for (const T_OnlineReward& reward : rewards)
        text += fmt::format("{}{},{},{}", text.empty() ? "" : "#", reward.kind, reward.count.get(), reward.id.get());
    return text;
}

// Rewards are the same if both kind and id agree. The sums keep the order in which each first came
// up.
Rewards addedUp(const Rewards& rewards)
{
    Rewards sums;
    for (const T_OnlineReward& reward : rewards) {
        // A count of 0 or less is dropped and takes nothing off a sum: 100, -5 and 50 make 150.
        if (reward.count <= 0)
            continue;
        const auto same = std::ranges::find_if(
            sums, [&](const T_OnlineReward& sum) { return sum.kind == reward.kind && sum.id == reward.id; });
        if (same == sums.end())
            sums.push_back(reward);
        else
            same->count += reward.count;
    }
    return sums;
}

/// The attachments of as many mails as it takes, and of one at least.
std::vector<Rewards> inParcels(const Rewards& rewards)
{
    // Starting with one empty parcel lets a mail without rewards go out too.
    std::vector<Rewards> parcels(1);
    for (const T_OnlineReward& reward : rewards) {
        Rewards& last = parcels.back();
        last.push_back(reward);
        // The reward is put in first and taken out again if the parcel is now too full, so seven
        // rewards with short texts make parcels of five and two. The text must stay shorter than
        // its field. Adding a parcel may move the others, so the reference to the last one must
        // not be used after that.
        if (last.size() > kMostAttachments || attachmentText(last).size() >= sizeof(MSG_MAIL_DB::attachments)) {
            last.pop_back();
            parcels.push_back({reward});
        }
    }
    return parcels;
}

/// The oldest mails go first, but none whose attachments still wait.
void makeRoomForOne(MailState& mail)
{
    // The map is sorted by rising id, so this walks from the oldest mail on. It stops as soon as
    // the box is below the limit, which leaves a place for the new one.
    for (auto old = mail.box.begin(); old != mail.box.end() && mail.box.size() >= kMailsKept;)
        old = old->second.hasAttachmentsWaiting() ? std::next(old) : mail.box.erase(old);
}

MSG_MAIL_DB rowOf(int64_t id, const Mail& mail)
{
    // Title and body are cut for the wire only, one byte short of their fields. The stored mail
    // keeps its full text.
    return {.id = id,
            .sendTime = mail.sendTime,
            .title = engine::Utf8::fitting(mail.title, sizeof(MSG_MAIL_DB::title) - 1),
            .body = engine::Utf8::fitting(mail.body, sizeof(MSG_MAIL_DB::body) - 1),
            .attachments = attachmentText(mail.attachments),
            .state = mail.state};
}

Mail* findMail(Session& session, int64_t id)
{
    auto& box = session.account.mail.box;
    return box.contains(id) ? &box.at(id) : nullptr;
}

void sendMailbox(Session& session)
{
    session.sendPages<MSG_RESP_MAIL_DATA>(rowsFrom(session.account.mail.box, rowOf));
}

void tellMailbox(Session& session, const MSG_REQUEST_MAIL_DATA&)
{
    sendMailbox(session);
}

void tellHighestId(Session& session, const MSG_REQUEST_MAIL_MAXINDEX&)
{
    const auto& box = session.account.mail.box;
    // The highest id in the box, not the last one given: it falls when the newest mail is deleted.
    session.reply(MSG_RESP_MAIL_MAXINDEX{.index = box.empty() ? 0 : box.rbegin()->first});
}

bool readMail(Session& session, const MSG_REQUEST_MAIL_READ& request)
{
    Mail* mail = findMail(session, request.mailId);
    // Only an unread mail may become read. Were a taken one set back to read, its attachments
    // would count as waiting and could be taken again.
    if (!mail || mail->state != MSG_MAIL_DB::kUnread)
        return false;
    mail->state = MSG_MAIL_DB::kRead;
    return true;
}

bool takeAttachments(Session& session, const MSG_REQUEST_MAIL_RECEIVE& request)
{
    Mail* mail = findMail(session, request.mailId);
    if (!mail || !mail->hasAttachmentsWaiting())
        return false;
    // The attachments stay in the mail, so this state alone keeps a second request from granting
    // them once more.
    mail->state = MSG_MAIL_DB::kTaken;
    for (const T_OnlineReward& reward : mail->attachments)
        grant(session.account, reward);
    return true;
}

bool deleteMail(Session& session, const MSG_REQUEST_MAIL_DEL& request)
{
    return session.account.mail.box.erase(request.mailId) > 0;
}

void welcomeOnce(Session& session)
{
    // The exchange sets the flag and answers what it was before, so the mail goes out once for an
    // account, however often this runs.
    if (!std::exchange(session.account.mail.welcomed, true))
        sendMail(session, "Welcome to Vornhollow",
                 "Well met, wanderer! The islands are wide and the road is long, so here is a little something for "
                 "your first eggs. Make friends on the way: they lend you their heroes and send you stamina.",
                 {{T_OnlineReward::kCredit, 100}, {T_OnlineReward::kFriendShip, 200}});
}

void pushNewMail(Session& session)
{
    // Only sending raises the last id. Reading, taking and deleting leave it alone and push
    // nothing.
    if (session.account.mail.lastId != session.known.mail.lastId)
        sendMailbox(session);
}

} // namespace

void sendMail(Session& session, std::string_view title, std::string_view body, const Rewards& rewards)
{
    MailState& mail = session.account.mail;
    // Equal rewards are added up before they are parcelled, which keeps the number of mails low.
    // Every parcel is a mail of its own with the same title and body.
    for (const Rewards& parcel : inParcels(addedUp(rewards))) {
        // Room is made anew for each parcel, as each adds one mail.
        makeRoomForOne(mail);
        mail.box[++mail.lastId] = {engine::Clock::epochSeconds(), std::string(title), std::string(body), parcel};
    }
}

Topic mailTopic()
{
    Topic topic;
    topic.routes = {
        readOnly(route(tellMailbox)),
        readOnly(route(tellHighestId)),
        route(readMail),
        route(takeAttachments),
        route(deleteMail),
    };
    topic.passTime = welcomeOnce;
    topic.pushChanges = pushNewMail;
    return topic;
}

} // namespace server
