/*
 * Runs the web pages and the three game doors from a single poll, without threads. Each poll
 * admits those who are waiting, lets every connection work once and then removes the finished
 * ones. All connections share one realm with the options, accounts, tables, prices and random
 * source.
 */
#include "LocalServer.h"

#include "Listener.h"
#include "Visitor.h"
#include "WebVisit.h"

#include <list>
#include <random>

namespace server {

// The realm stands first so that it is destroyed last, after the visitors that were given it.
// Lists keep their elements in place, so a visitor's address stays good while others come and go.
struct LocalServer::Parts {
    std::unique_ptr<net::CSocket> nextAt(Listener& listener) const;
    void admit();
    void serve(Visitor& visitor);

    Realm realm;
    Listener web;
    std::map<Door, Listener> doors;
    std::list<WebVisit> webVisits;
    std::list<Visitor> visitors;
};

std::unique_ptr<net::CSocket> LocalServer::Parts::nextAt(Listener& listener) const
{
    auto socket = listener.accept();
    // While the server is away, connections are still accepted but dropped at once, until nobody
    // is waiting and null is returned.
    while (socket && realm.options.mischief.away)
        socket = listener.accept();
    return socket;
}

void LocalServer::Parts::admit()
{
    while (auto socket = nextAt(web))
        webVisits.emplace_back(std::move(socket), realm.options);
    for (auto& [door, listener] : doors)
        while (auto socket = nextAt(listener))
            visitors.emplace_back(realm, door, std::move(socket));
}

/// An account is played from one connection at a time: the newest.
void LocalServer::Parts::serve(Visitor& visitor)
{
    // Noted before the poll, because the login may happen in it. Only the step from 0 to an id
    // closes others: if a second connection logs in as 7, the first is closed, and the first can't
    // close the second in turn.
    const bool wasPlaying = visitor.userId() != 0;
    visitor.poll();
    if (wasPlaying || visitor.userId() == 0)
        return;
    for (Visitor& other : visitors)
        if (&other != &visitor && other.userId() == visitor.userId())
            other.close();
}

std::unique_ptr<LocalServer> LocalServer::start(ServerOptions options)
{
    auto parts = std::make_unique<Parts>();
    Realm& realm = parts->realm;
    realm.options = std::move(options);
    // The options have to be in the realm already, since open writes the port really used back
    // into them.
    if (!realm.accounts.open(realm.options.accountFile) || !parts->web.open(realm.options.webPort) ||
        !parts->doors[Door::Middle].open(realm.options.middlePort) ||
        !parts->doors[Door::Login].open(realm.options.loginPort) ||
        !parts->doors[Door::Game].open(realm.options.gamePort))
        return nullptr;

    realm.tables.loadAll();
    realm.prices.init();
    // A given seed makes the random numbers repeatable.
    realm.random.seed(realm.options.seed ? *realm.options.seed : std::random_device()());
    return std::unique_ptr<LocalServer>(new LocalServer(std::move(parts)));
}

LocalServer::LocalServer(std::unique_ptr<Parts> parts) : m_Parts(std::move(parts)) {}

// Defined here because unique_ptr can only delete Parts where the type is complete.
LocalServer::~LocalServer() = default;

void LocalServer::poll()
{
    m_Parts->admit();
    for (WebVisit& visit : m_Parts->webVisits)
        visit.poll();
    for (Visitor& visitor : m_Parts->visitors)
        m_Parts->serve(visitor);
    // Finished connections go only after the loops, as serve may close any visitor in the list
    // being walked.
    m_Parts->webVisits.remove_if(std::mem_fn(&WebVisit::isOver));
    m_Parts->visitors.remove_if(std::mem_fn(&Visitor::isOver));
}

ServerOptions& LocalServer::options()
{
    return m_Parts->realm.options;
}

Realm& LocalServer::realm()
{
    return m_Parts->realm;
}

std::string LocalServer::address() const
{
    return webAddress(m_Parts->realm.options);
}

// The listeners stay open, so clients can connect again.
void LocalServer::closeConnections()
{
    m_Parts->webVisits.clear();
    m_Parts->visitors.clear();
}

// The first entry repeats the address with its path four times, each followed by a #, the last one
// too.
std::string addressFile(const std::string& address)
{
    // The configuration stands there once for each of the four servers that the login screen names.
    return fmt::format(R"(<?xml version="1.0" encoding="UTF-8"?>
<addresses>
  <address id="1" file="{0}{1}#{0}{1}#{0}{1}#{0}{1}#"/>
  <address id="4" file="{0}/mid.xml"/>
</addresses>
)",
                       address, "/config.xml");
}

} // namespace server
