/*
 * Runs a player's login, ticks and requests as pieces of work inside a Transaction, and leaves
 * what a feature does to its topic. Work changes the account and fills the outbox, and attempt()
 * asks for a commit only if the work answers true. `known` is the copy against which topics work
 * out their pushes, so it moves on with each round of them.
 */
#include "Session.h"

#include "Clock.h"
#include "Modes.h"
#include "Topic.h"
#include "Transaction.h"

namespace server {

namespace {

/// Calls that part of each topic that has it.
template <class Part, class... Arguments>
void inEachTopic(Part Topic::*part, Arguments&... arguments)
{
    // The arguments go by reference, so that the topics can fill one and the same record in turn.
    for (const Topic& topic : topics())
        if (topic.*part)
            (topic.*part)(arguments...);
}

} // namespace

Session::Session(Realm& realm, Account account, Client client)
    : Sitting{.account = account, .known = account}, realm(realm), tables(realm.tables), m_Client(std::move(client))
{
}

Session::~Session()
{
    // Searched by session, not by user id: a newer session of the same player may have taken the
    // entry, and must keep it.
    std::erase_if(realm.playing, [this](const auto& entry) { return entry.second == this; });
}

bool Session::enter()
{
    const bool entered = attempt([this] {
        // A try that was broken off counts for its own day.
        endBossTry(*this);
        passTime();
        // The client knows nothing yet, so it has no use for news.
        known = account;
        m_Outbox.clear();

        sendBaseData();
        inEachTopic(&Topic::sendAtLogin, *this);
        send(MSG_RESP_PLAYER_DATA_FLAG{.flag = 1});
        return true;
    });
    if (entered)
        realm.playing[account.userId] = this;
    return entered;
}

void Session::tick()
{
    // The time is stored as it is compared, so further calls within the same second end here.
    if (const int64_t now = engine::Clock::epochSeconds(); std::exchange(m_LastTick, now) == now)
        return;

    const auto work = [this] {
        if (passTime()) {
            pushChanges();
            sendBaseData();
            inEachTopic(&Topic::sendAtMidnight, *this);
        }
        return true;
    };
    attempt(work, Saving::IfAnythingIsSent);
}

bool Session::passTime()
{
    const int64_t lastDay = account.day;
    const bool isNewDay = turnDay(account);
    if (isNewDay)
        inEachTopic(&Topic::beginDay, *this, lastDay);
    // This comes after beginDay: daily tasks, for one, are dropped there and dealt anew here.
    inEachTopic(&Topic::passTime, *this);
    return isNewDay;
}

void Session::sendBaseData()
{
    MSG_RESP_PLAYER_DATA_BASE base;
    inEachTopic(&Topic::fillBaseData, *this, base);
    send(base);
}

void Session::pushChanges()
{
    inEachTopic(&Topic::pushChanges, *this);
    known = account;
}

void Session::handle(MessageView request)
{
    const Route* route = findRoute(request.type());
    require(route, "the game server doesn't take this type");
    require(request.size() == route->length, "the length is wrong");

    m_Refusal.clear();
    const auto work = [&] { return route->handle(*this, request); };
    if (!realm.options.mischief.refused.contains(request.type()) &&
        attempt(work, route->saves ? Saving::Always : Saving::Never))
        return;

    // The attempt is undone by now, so the route's refusal is built from the unchanged account.
    // One set by refuse() takes precedence.
    if (m_Refusal.empty() && route->refusal)
        m_Refusal = route->refusal(*this, request);
    if (!m_Refusal.empty())
        m_Client(m_Refusal);
}

bool Session::attempt(const std::function<bool()>& work, Saving saving)
{
    Transaction transaction(*this);
    return work() && transaction.commit(saving);
}

Session* Session::other(int64_t userId)
{
    // m_Transaction starts as null, so this needs a running attempt().
    return m_Transaction->sessionOf(userId);
}

} // namespace server
