// Other players and mail.

#include "CountBadge.h"
#include "FriendRecords.h"
#include "Mail.h"
#include "MainMenu.h"
#include "Program.h"
#include "Shell.h"
#include "Sight.h"
#include "TeamDisplay.h"
#include "Texts.h"
#include "Vocabulary.h"

using namespace rehearsal;

namespace {

/// Far from the ids that logins hand out.
constexpr int64_t kFirstOtherUserId = 800'000'001;

/// A text in which \n is a line break, and \! a byte that is no UTF-8.
std::string rawText(Words& words)
{
    // Each replacement puts one byte in place of two characters and takes a backslash away, so the
    // search comes to an end. The fixed length 2 means that a new escape must also have two
    // characters.
    std::string text = words.text();
    for (const auto& [escape, byte] : {std::pair("\\n", "\n"), std::pair("\\!", "\xFF")})
        while (text.find(escape) != std::string::npos)
            text.replace(text.find(escape), 2, byte);
    return text;
}

/// A new name gets an account.
server::Account accountNamed(const std::string& name)
{
    // A known name gets its stored account back, so that deeds in separate commands add up for the
    // same player.
    server::Realm& realm = localServer().realm();
    if (const auto userId = realm.accounts.userIdOf(name))
        return realm.accounts.find(*userId).value();

    server::Account account = server::makeNewAccount(realm.tables);
    // With two named accounts in the realm, the next new one gets 800,000,003. The ids stay
    // distinct only as long as named accounts aren't removed.
    account.userId = kFirstOtherUserId + std::ssize(realm.accounts.namedUsers());
    account.name = name;
    return account;
}

// Lets another player do one deed through the server's own request handling, in a session that
// lasts for this call only. The player's session must exist by then, since the requests are
// addressed to its account.
void act(const std::string& name, const std::string& deed)
{
    // Nobody plays this account, so whatever the server sends to it is dropped.
    server::Session other(localServer().realm(), accountNamed(name), [](MessageBytes) {});
    other.enter();

    const server::Account& player = playerSession().account;
    // All requests are encoded on every call, though at most one is sent. This way a plain deed is
    // just one more entry here, without a branch of its own.
    const std::map<std::string, MessageBytes> requests = {
        {"applies", encode(MSG_REQUEST_FRIEND_ADD{.name = player.name})},
        {"agrees", encode(MSG_REQUEST_FRIEND_AGREE{.userId = player.userId})},
        {"gives", encode(MSG_REQUEST_FRIEND_GIFT{.userId = player.userId})},
        {"leaves", encode(MSG_REQUEST_FRIEND_DEL{.userId = player.userId})}};
    // A friendship takes both sides: first the other applies, then the player's own session
    // agrees. The other order would agree to a request that hasn't been made yet.
    if (deed == "befriends") {
        other.handle(requests.at("applies"));
        playerSession().handle(encode(MSG_REQUEST_FRIEND_AGREE{.userId = other.account.userId}));
    } else if (requests.contains(deed)) {
        // "exists" passes all branches without a request, as entering above is all it needs. An
        // unknown deed also fails only after the other has entered.
        other.handle(requests.at(deed));
    } else if (deed != "exists") {
        throw Failure("another player can't do that");
    }
}

// "other 3 Pip applies gives" lets Pip1, Pip2 and Pip3 apply, and only then do the three give.
// With a count of 0 the name is used as it is and the numbered loop doesn't run. Without a deed
// nothing happens at all, not even an account, which is what "exists" is for.
void letOthersAct(Words& words)
{
    const int count = words.integer(0);
    const std::string name = rawText(words);
    while (!words.empty()) {
        const std::string deed = words.word();
        if (count == 0)
            act(name, deed);
        for (int number = 1; number <= count; ++number)
            act(name + std::to_string(number), deed);
    }
}

void postMail(Words& words)
{
    const std::string title = rawText(words);
    const std::string body = rawText(words);
    std::vector<T_OnlineReward> rewards;
    while (!words.empty())
        rewards.push_back({uint8_t(words.integer()), words.integer(), uint16_t(words.integer())});
    // The lambda answers true whatever sendMail returns, because attempt wants an answer and the
    // mail's own result isn't looked at here.
    playerSession().attempt([&] { return server::sendMail(playerSession(), title, body, rewards), true; });
}

// Builds the record by hand and sends it as a mail list, past sendMail, so that the client meets
// contents which that way wouldn't produce. The initializers run in the order written, so the
// words are read as SENDER, TITLE, BODY, ATTACHMENTS. Only the first three know the escapes.
void forgeMail(Words& words)
{
    const MSG_MAIL_DB mail{.id = 1'000'000'000'000,
                           .senderId = kFirstOtherUserId,
                           .senderName = PlayerName::filledWith(rawText(words)),
                           .title = FixedText<64>::filledWith(rawText(words)),
                           .body = FixedText<256>::filledWith(rawText(words)),
                           .attachments = FixedText<64>::filledWith(words.text())};
    playerSession().attempt([&] { return playerSession().sendPages<MSG_RESP_MAIL_DATA>({mail}), true; });
}

const Command kCommands[] = {
    {"other [COUNT] NAME DEED...",
     "another account, or so many numbered ones: exists, applies, agrees, befriends, gives, leaves", letOthersAct},
    {"mail TITLE BODY [KIND COUNT ID]...", "the server sends it; \\n breaks a line, \\! is a broken byte", postMail},
    {"forged-mail SENDER TITLE BODY ATTACHMENTS", "a list of this one mail, as no sound server sends it", forgeMail},
};

/// What stands within reach of that point, or nothing.
std::string seenAt(Seen kind, std::string_view what, engine::Vec2 point)
{
    // An empty `what` is found in every sighting, so then the place alone decides. The first match
    // wins, and a distance of exactly 20 is already too far.
    for (const Sighting& sighting : look(kind))
        if (sighting.what.find(what) != std::string::npos && sighting.middle.distanceTo(point) < 20)
            return sighting.what;
    return {};
}

/// The number at the upper right of that tab.
std::string badgeOn(uint16_t caption)
{
    // The badge is sought from the middle of the caption: for a tab at (200, 900) within 20 of
    // (255, 925). A caption that isn't on the screen also gives "0", just like a tab without a
    // badge.
    const auto tabs = lookFor(Seen::Texts, textOf(caption));
    const std::string number = tabs.empty() ? "" : seenAt(Seen::Texts, "", tabs.front().middle + engine::Vec2(55, 25));
    return number.empty() ? "0" : number;
}

const Value kValues[] = {
    {"copies TEXT", "how often it is on the screen",
     [](Words& words) { return lookFor(Seen::Texts, words.text()).size(); }},
    {"badges", "the numbers on the tabs of requests and gifts", [] { return badgeOn(40385) + " " + badgeOn(40633); }},
    {"frienddot", "whether the friends button has its red dot",
     [] {
         // This looks at a fixed point of the window, so it must move along when the friends
         // button does. The mailbox below is asked through its game object instead.
         return !seenAt(Seen::Pictures, kRedDot, {608, 78}).empty();
     }},
    {"maildot", "likewise the mailbox", [] { return gameManager()->getMainMenu()->getTeamDisplay()->isMailTipShow(); }},
};

} // namespace
