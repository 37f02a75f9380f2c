// A friendship stands in the accounts of both friends. A made-up player has no account, so then only one side is kept.

#include "Clock.h"
#include "FriendRules.h"
#include "MadeUpPlayers.h"
#include "ShopRules.h"
#include "Topic.h"

namespace server {

namespace {

// Applicants are sent at login as the rows of this message, so the list may not grow past what the
// message can carry.
constexpr size_t kMostApplicants = mostRows<MSG_RESP_PLAYER_DATA_FRIEND>();
// Must not exceed 255, the number of gift ids, or the loop in deliverGift could find every id in
// use and never end.
constexpr size_t kMostGiftsWaiting = 60;
constexpr int32_t kStaminaPerGift = 5;
constexpr int32_t kFriendshipForGiving = 10;
/// At these levels a made-up player asks to become the player's friend.
constexpr int32_t kLevelsOfApplications[] = {3, 6};

/// The other side of a friendship; null for a made-up player, and for one whose account can't be read.
FriendState* sideOf(Session& session, int64_t userId)
{
    // Made-up players are sorted out first, so no account is looked for under their ids. The
    // result points into the other player's account, and changes through it take effect there.
    Session* other = findMadeUpPlayer(userId) ? nullptr : session.other(userId);
    return other ? &other->account.friends : nullptr;
}

bool link(FriendState& side, int64_t userId)
{
    // Friend and applicant exclude each other, so the application goes as the friendship is made.
    // Linking the same player twice changes nothing. The count is tested after the insert, so on
    // false the friend is already in the list.
    side.applicants.erase(userId);
    side.friends.insert(userId);
    return side.friends.size() <= kMostFriends;
}

void unlink(FriendState& side, int64_t userId)
{
    side.friends.erase(userId);
    // Waiting gifts from that player go too. The record in givenToday stays, so ending and
    // renewing a friendship doesn't allow a second gift on the same day.
    std::erase_if(side.gifts, [=](const auto& gift) { return gift.second.senderId == userId; });
}

/// False when that overfills either list.
bool makeFriends(Session& session, int64_t userId)
{
    // Null has two meanings here. A made-up player needs no second side and the friendship holds;
    // an account that can't be read makes it fail. The other side is touched only if the own list
    // had room.
    FriendState* theirs = sideOf(session, userId);
    return link(session.account.friends, userId) &&
           (theirs ? link(*theirs, session.account.userId) : findMadeUpPlayer(userId) != nullptr);
}

/// False when that overfills the list of applicants, or could not be agreed to.
bool addApplicant(FriendState& side, int64_t userId)
{
    // Applying again changes nothing, since the id is already in the set. The second test of the
    // result turns away applications to a player whose friend list is full.
    side.applicants.insert(userId);
    return side.applicants.size() <= kMostApplicants && side.friends.size() < kMostFriends;
}

/// False when too many wait already.
bool deliverGift(FriendState& side, int64_t senderId)
{
    // The limit also keeps an id free for the loop below, which tries 1 to 255 in turn: after 254
    // comes 255, then 1 again, and 0 is never given out. Ids of gifts still waiting are skipped.
    if (side.gifts.size() >= kMostGiftsWaiting)
        return false;
    // A request has one byte for the id, so the ids go round.
    do
        side.lastGiftId = static_cast<uint8_t>(side.lastGiftId % UINT8_MAX + 1);
    while (side.gifts.contains(side.lastGiftId));
    // The id stands both as the key and in the gift itself, so the gift can be sent as a row
    // without its key.
    side.gifts[side.lastGiftId] = {.id = side.lastGiftId,
                                   .time = static_cast<int32_t>(engine::Clock::epochSeconds()),
                                   .senderId = senderId,
                                   .amount = kStaminaPerGift};
    return true;
}

bool applyForFriendship(Session& session, const MSG_REQUEST_FRIEND_ADD& request)
{
    const Account& account = session.account;
    const int64_t userId = userIdOf(session.realm, request.name.str());
    FriendState* theirs = sideOf(session, userId);
    // Turned down are the player's own name, an applicant who has no name yet, and a player who is
    // neither made up nor has a readable account. After this line, a null theirs can only mean a
    // made-up player.
    if (userId == account.userId || account.name.empty() || !(theirs || findMadeUpPlayer(userId)))
        return false;
    if (account.friends.friends.contains(userId))
        return session.refuse(MSG_RESP_FRIEND_ADD{.result = kFriendsAlready});

    // A made-up player agrees at once. So does a real one who has applied to this player before:
    // if B waits in A's list and A applies to B, both become friends without another step.
    const bool agreesAtOnce = !theirs || account.friends.applicants.contains(userId);
    // The own list is tested in both cases, so a player with a full list can't even apply. A full
    // list on either side gives the same answer.
    if (account.friends.friends.size() >= kMostFriends ||
        !(agreesAtOnce ? makeFriends(session, userId) : addApplicant(*theirs, account.userId)))
        return session.refuse(MSG_RESP_FRIEND_ADD{.result = kFriendListFull});
    // The client gets this answer also when the friendship was made at once; the new friend itself
    // is announced by pushFriendNews.
    session.reply(MSG_RESP_FRIEND_ADD{.result = kRequestPassedOn});
    return true;
}

bool agreeToFriendship(Session& session, const MSG_REQUEST_FRIEND_AGREE& request)
{
    // Only somebody who has applied can be agreed to, so a request can't make a friend of a player
    // who never asked.
    return session.account.friends.applicants.contains(request.userId) && makeFriends(session, request.userId);
}

/// Only a word about that player ends the client's wait.
Profile noSuchApplicant(const Session&, const MSG_REQUEST_FRIEND_AGREE& request)
{
    return {.userId = request.userId, .purpose = kPurposeApplicant, .result = kNoSuchPlayer};
}

bool rejectFriendship(Session& session, const MSG_REQUEST_FRIEND_REJECT& request)
{
    // The client has dropped the applicant already.
    session.known.friends.applicants.erase(request.userId);
    // False when that player was not waiting. The entry in session.known was removed first, so
    // pushFriendNews finds no difference and sends no removal.
    return session.account.friends.applicants.erase(request.userId) > 0;
}

bool endFriendship(Session& session, const MSG_REQUEST_FRIEND_DEL& request)
{
    if (!session.account.friends.friends.contains(request.userId))
        return false;
    unlink(session.account.friends, request.userId);
    unlink(session.known.friends, request.userId); // the client has done so already
    // Only the account of the other player changes, not what their client is known to have, so the
    // removal still shows up there as news.
    if (FriendState* theirs = sideOf(session, request.userId))
        unlink(*theirs, session.account.userId);
    return true;
}

bool giveStamina(Session& session, const MSG_REQUEST_FRIEND_GIFT& request)
{
    Account& account = session.account;
    // The insert marks the gift as given and tells whether it is the first one today. Friendship
    // is tested before it, so strangers never enter the set.
    if (!account.friends.friends.contains(request.userId) || !account.friends.givenToday.insert(request.userId).second)
        return false;
    // A gift to a made-up player goes nowhere but still counts as given. For a real player a full
    // box of 60 waiting gifts refuses it.
    if (FriendState* theirs = sideOf(session, request.userId); theirs && !deliverGift(*theirs, account.userId))
        return false;

    // The giver loses no stamina and gains friendship points. The 5 stamina come into being with
    // the gift.
    earn(account.friendship, kFriendshipForGiving);
    countDeed(account, session.tables, Deed::SendStamina);
    session.reply(MSG_RESP_FRIEND_GIFT{.result = 1, .userId = request.userId});
    return true;
}

bool collectGift(Session& session, const MSG_REQUEST_FRIEND_RECEIVE_GIFT& request)
{
    Account& account = session.account;
    // extract takes the gift out of the map and hands over its node, which is empty for an unknown
    // id. The amount can thus still be read after the map has let go of it.
    const auto gift = account.friends.gifts.extract(request.giftId);
    if (!gift || account.friends.collectedToday >= kGiftsPerDay || account.stamina >= kStaminaCeiling)
        return false;

    ++account.friends.collectedToday;
    earn(account.stamina, gift.mapped().amount);
    session.reply(MSG_RESP_FRIEND_RECEIVE_GIFT{.result = 1, .giftId = request.giftId});
    return true;
}

void renewGifts(Session& session, int64_t /*lastDay*/)
{
    FriendState& own = session.account.friends;
    // Only the records of the day are cleared. Gifts that wait stay, and made-up friends may give
    // again the next time letMadeUpPlayersAct runs.
    own.givenToday.clear();
    own.madeUpGiversToday.clear();
    own.collectedToday = 0;
}

/// The lowest of the made-up players above that level who is still a stranger.
void letNeighbourApply(FriendState& own, int32_t level)
{
    // The search runs from the back, so it finds the lowest level only as long as the list is
    // ordered from the highest level down.
    const auto players = madeUpPlayers();
    const auto stranger = std::find_if(players.rbegin(), players.rend(), [&](const MadeUpPlayer& player) {
        return player.level > level && !own.friends.contains(player.userId()) &&
               !own.applicants.contains(player.userId());
    });
    // With a full list, or with no stranger above that level, nobody applies.
    if (stranger != players.rend() && own.applicants.size() < kMostApplicants)
        own.applicants.insert(stranger->userId());
}

void letMadeUpPlayersAct(Session& session)
{
    FriendState& own = session.account.friends;
    // The loop catches up when several levels were gained at once: a player who jumps from 2 to 6
    // gets both turns. Each turn looks for somebody above its own level of 3 or 6, not above the
    // player's, and is used up even if nobody applies.
    while (own.madeUpApplications < std::size(kLevelsOfApplications) &&
           session.account.level >= kLevelsOfApplications[own.madeUpApplications])
        letNeighbourApply(own, kLevelsOfApplications[own.madeUpApplications++]);

    // Each made-up friend gives once a day. The giver is noted before the delivery, so a gift that
    // finds the box full is not tried again that day.
    for (const int64_t userId : own.friends)
        if (findMadeUpPlayer(userId) && own.madeUpGiversToday.insert(userId).second)
            deliverGift(own, userId);
}

void fillGiftCount(const Session& session, MSG_RESP_PLAYER_DATA_BASE& base)
{
    // Counts the gifts collected today, not those that still wait.
    base.giftsReceived = session.account.friends.collectedToday;
}

void sendGifts(Session& session)
{
    // Sends the gifts in full, without comparing them to what the client has; that is why login
    // and midnight can share it.
    const FriendState& own = session.account.friends;
    session.send(MSG_RESP_PLAYER_DATA_FRIEND_GIFT{}, rowsFrom(own.gifts, [](uint8_t, auto gift) { return gift; }));
    session.send(MSG_RESP_PLAYER_DATA_FRIEND_GIVING{}, own.givenToday);
}

void sendFriendsAndGifts(Session& session)
{
    const FriendState& own = session.account.friends;
    // The friends go into an array of fixed size inside the message, so their number is capped
    // before the copy. Applicants follow as rows.
    MSG_RESP_PLAYER_DATA_FRIEND list{.friendCount = static_cast<uint8_t>(std::min(own.friends.size(), kMostFriends))};
    std::copy_n(own.friends.begin(), list.friendCount, list.friends.begin());
    session.send(list, own.applicants);
    sendGifts(session);
}

template <class Update>
void pushComingsAndGoings(Session& session, const std::set<int64_t>& now, const std::set<int64_t>& known)
{
    // Removals go out before arrivals, so the client's list never has to hold both. From known 1
    // and 2 to now 2 and 3, it hears that 1 has gone and then that 3 has come.
    for (const int64_t userId : known)
        if (!now.contains(userId))
            session.send(Update{.change = kFriendRemoved, .userId = userId});
    for (const int64_t userId : now)
        if (!known.contains(userId))
            session.send(Update{.change = kFriendAdded, .userId = userId});
}

void pushFriendNews(Session& session)
{
    const FriendState& now = session.account.friends;
    const FriendState& known = session.known.friends;
    // Applicants come before friends, so an accepted player first leaves the waiting list and then
    // appears as a friend.
    pushComingsAndGoings<MSG_RESP_UPDATE_WAIT>(session, now.applicants, known.applicants);
    pushComingsAndGoings<MSG_RESP_UPDATE>(session, now.friends, known.friends);

    // The client asks about a friend once, so it must hear who has grown since.
    eachChange(now.madeUpLevels, known.madeUpLevels, [&](int64_t userId, uint8_t) {
        // A level that the client never heard of is no growth, and players who are not friends are
        // passed over.
        if (now.friends.contains(userId) && known.madeUpLevels.contains(userId)) {
            // The result is used without a test, so madeUpLevels must hold only ids that
            // neighbourOf can find.
            Profile grown = *neighbourOf(session, userId);
            grown.purpose = kPurposeFriend;
            session.send(grown);
        }
    });

    // New gifts are gathered first so that they go out in one message, and no empty message is
    // sent when there are none.
    std::vector<T_FriendGift> newGifts;
    eachChange(now.gifts, known.gifts, [&](uint8_t, const T_FriendGift& gift) { newGifts.push_back(gift); });
    if (!newGifts.empty())
        session.send(MSG_RESP_PLAYER_DATA_FRIEND_GIFT{}, newGifts);
}

/// `friends N`: the first N made-up players.
bool prepareFriends(Account& account, const CStaticDB&, const std::string& word, std::span<const int32_t> numbers)
{
    if (word != "friends" || numbers.size() != 1 || numbers[0] > std::ssize(madeUpPlayers()))
        return false;
    // Uses link directly, as made-up players have no other side, and stops at the first one that
    // overfills the list.
    return std::ranges::all_of(madeUpPlayers().first(numbers[0]),
                               [&](const MadeUpPlayer& player) { return link(account.friends, player.userId()); });
}

} // namespace

Topic friendTopic()
{
    Topic topic;
    topic.routes = {
        route(applyForFriendship, MSG_RESP_FRIEND_ADD{.result = kRequestFailed}),
        route(agreeToFriendship, noSuchApplicant),
        route(rejectFriendship),
        route(endFriendship),
        route(giveStamina, MSG_RESP_FRIEND_GIFT{}),
        route(collectGift, MSG_RESP_FRIEND_RECEIVE_GIFT{}),
    };
    topic.beginDay = renewGifts;
    topic.passTime = letMadeUpPlayersAct;
    topic.fillBaseData = fillGiftCount;
    topic.sendAtLogin = sendFriendsAndGifts;
    // Only gifts are sent again at midnight, because the new day changes nothing about friends and
    // applicants.
    topic.sendAtMidnight = sendGifts;
    topic.pushChanges = pushFriendNews;
    topic.prepare = prepareFriends;
    return topic;
}

} // namespace server
