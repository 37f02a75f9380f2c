/*
 * Serves one connection, from its login to the game. Each `Door` takes its own kind of login: the
 * middle one names the game servers, the login one hands out a user id with a token, and the game
 * one trades that token for a `Session`. The tickets in the realm link the last two, which may
 * come over different connections. `poll` drives it all: it ticks the session, handles the waiting
 * requests and flushes the replies.
 */
#include "Visitor.h"

#include "AllRecords.h"
#include "Listener.h"
#include "Log.h"
#include "PreparedAccount.h"
#include "Topic.h"
#include "WebVisit.h"

#include <sys/random.h>

namespace server {

namespace {

// The store's numbers are added to these, so number 7 becomes user 10000007 or publisher account
// 70000007.
constexpr int64_t kFirstUserId = 10'000'000;
constexpr int64_t kFirstPublisherAccount = 70'000'000;
constexpr int32_t kLoginRefused = 403;
constexpr uint8_t kAccountLocked = 2;

/// Far more than a client sends in a frame. The game shares its thread with the server, so nobody may keep it busy.
constexpr int kMostRequestsAtOnce = 50;

// The size is tested before the bytes are read as a record; a longer request fails just like a
// shorter one.
template <class Record>
Record exactly(MessageView request)
{
    require(request.size() == sizeof(Record), "the length is wrong");
    return request.as<Record>();
}

/// The client's timers and its host send these on whatever connection there is.
bool comesAtAnyTime(uint16_t type)
{
    return type == MSG_REQUEST_ACTIVE::kType || type == MSG_REQUEST_MAIL_MAXINDEX::kType ||
           type == MSG_REQUEST_LOG_INSTALL::kType || type == MSG_REQUEST_LOG_ACTIVE::kType;
}

/// Of a request from somebody who is still logging in only the header is shown: the rest may be a secret.
std::string describe(const Malformed& error, MessageView request, bool isInGame)
{
    // Taking a request off the line can itself fail, and then there is no request to show.
    if (request.size() == 0)
        return error.reason;
    std::string text = fmt::format("request {}: {}:", request.type(), error.reason);
    // A type without a route is cut to its header too, even in the game.
    const bool showAll = isInGame && findRoute(request.type());
    for (uint8_t byte : request.bytes().first(showAll ? request.size() : sizeof(MessageHeader)))
        text += fmt::format(" {:02x}", byte);
    return text;
}

} // namespace

Visitor::Visitor(Realm& realm, Door door, std::unique_ptr<net::CSocket> socket)
    : m_Realm(realm), m_Door(door), m_Line(std::move(socket), realm.options.mischief)
{
}

void Visitor::poll()
{
    // A connection that a newer login has ended holds an account that is out of date.
    if (m_Session && !isOver())
        m_Session->tick();

    // Requests beyond the limit are left for the next poll.
    for (int count = 0; count < kMostRequestsAtOnce; ++count) {
        std::optional<MessageBytes> request;
        try {
            request = m_Line.takeRequest();
            if (!request)
                break;
            handle(*request);
        } catch (const Malformed& error) {
            // In the game only the faulty request is lost and the connection goes on.
            engine::logProblem("server: malformed {}",
                               describe(error, request ? MessageView(*request) : MessageView(), m_Session.has_value()));
            if (!m_Session)
                close(); // it may be any program
        }
    }
    m_Line.flush();
}

void Visitor::handle(MessageView request)
{
    const uint16_t type = request.type();
    // These types vanish without a reply, before the session or the login can see them.
    if (m_Realm.options.mischief.dropped.contains(type))
        return;

    // Once there is a session it gets every request, and the door no longer matters.
    if (m_Session)
        m_Session->handle(request);
    else if (m_Door == Door::Middle && type == MSG_REQUEST_MID_LOGIN_HV::kType)
        logInPublisherAccount(exactly<MSG_REQUEST_MID_LOGIN_HV>(request));
    else if (m_Door == Door::Login && type == MSG_REQUEST_DEVICE_LOGIN::kType)
        logInDevice(exactly<MSG_REQUEST_DEVICE_LOGIN>(request));
    else if (m_Door == Door::Game && type == MSG_REQUEST_ENTER_GAME::kType)
        enterGame(exactly<MSG_REQUEST_ENTER_GAME>(request));
    else
        require(comesAtAnyTime(type), "this server wants its login first");
}

/// There is no publisher to ask about the token, so any will do.
void Visitor::logInPublisherAccount(const MSG_REQUEST_MID_LOGIN_HV& request)
{
    const bool welcome = !request.userName.empty() && !request.token.empty() && !isToBeRefused(request.kType);
    // The prefix keeps a user name and a device id with the same text from sharing a number.
    const auto number = welcome ? m_Realm.accounts.numberOf("publisher " + request.userName.str()) : std::nullopt;
    if (!number)
        return m_Line.send(encode(MSG_RESP_MID_LOGIN_HV{.code = kLoginRefused}));

    MSG_RESP_MID_LOGIN_HV reply{.code = kLoginAccepted,
                                .accountId = std::to_string(kFirstPublisherAccount + *number),
                                .userName = request.userName};
    // Every server name gets the same address, and names beyond the room in the reply are left
    // out. Three names give three equal addresses.
    std::vector<std::string> addresses(std::min(m_Realm.options.serverNames.size(), reply.names.size()),
                                       configurationAddress(m_Realm.options));
    std::copy_n(m_Realm.options.serverNames.begin(), addresses.size(), reply.names.begin());
    std::ranges::copy(addresses, reply.addresses.begin());
    m_Line.send(encode(reply, addresses));
}

void Visitor::logInDevice(const MSG_REQUEST_DEVICE_LOGIN& request)
{
    require(!request.deviceId.empty(), "the device has no id");

    LoginToken token;
    // `getrandom` may fail or fill only part of the token, and either refuses the login.
    const bool welcome = !isToBeRefused(request.kType) && getrandom(token.data(), token.size(), 0) == std::ssize(token);
    const auto number = welcome ? m_Realm.accounts.numberOf("device " + request.deviceId.str()) : std::nullopt;
    if (!number)
        return m_Line.send(encode(MSG_RESP_DEVICE_LOGIN{.result = kAccountLocked}));

    const int64_t userId = kFirstUserId + *number;
    // A newer login of the same device replaces the ticket, so only the latest token opens the
    // game.
    m_Realm.tickets[userId] = token;
    m_Line.send(encode(MSG_RESP_DEVICE_LOGIN{.userId = userId,
                                             .dbServerId = m_Realm.accounts.realm(),
                                             .port = m_Realm.options.gamePort,
                                             .address = kLoopback,
                                             .token = token}));
}

void Visitor::enterGame(const MSG_REQUEST_ENTER_GAME& request)
{
    const auto ticket = m_Realm.tickets.find(request.userId);
    std::optional<Account> account;
    // The ticket is erased as soon as it matches, so a token works once, even if the account then
    // fails to open. A wrong token leaves the ticket in place.
    if (ticket != m_Realm.tickets.end() && ticket->second == request.token && !isToBeRefused(request.kType)) {
        m_Realm.tickets.erase(ticket);
        account = openAccount(request.userId);
    }
    // The callback holds `this`, so the session must not outlive the visitor that owns it.
    if (account)
        m_Session.emplace(m_Realm, std::move(*account), [this](MessageBytes bytes) { m_Line.send(std::move(bytes)); });
    // Moving the account out leaves the optional itself engaged, so this still tells whether a
    // session was made.
    if (account && m_Session->enter())
        return;
    // Without this, a session that failed to enter would take the next requests.
    m_Session.reset();
    m_Line.send(encode(MSG_RESP_ENTER_GAME_ERROR{.code = 1}));
}

/// An unusable account stays shut, lest a new one be written over it.
std::optional<Account> Visitor::openAccount(int64_t userId)
{
    std::optional<Account> account = Account{};
    const AccountStore::Found found = m_Realm.accounts.load(userId, *account);
    if (found == AccountStore::Found::Unusable)
        return std::nullopt;
    // A player without a saved account starts from the one that the options describe.
    if (found == AccountStore::Found::Never)
        account = prepareAccount(m_Realm.options.preparedAccount, m_Realm.tables);
    // Set last, so that the account bears the requested id whether it was loaded or prepared.
    if (account)
        account->userId = userId;
    return account;
}

} // namespace server
