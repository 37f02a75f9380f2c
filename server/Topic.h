#pragma once

// The game server is made of topics, each in a file of its own with a function for each request. One that can be
// refused answers false for that, and its route says what the client then hears. What no sound client sends fails
// `require`. Either way all that it has changed or sent until then is undone.

#include "Session.h"

namespace server {

struct Route {
    uint16_t type = 0;
    size_t length = 0;
    std::function<bool(Session&, MessageView)> handle;
    /// Null for a request whose sender waits for nothing.
    std::function<MessageBytes(const Session&, MessageView)> refusal;
    /// False for the frequent requests that leave the account as it is.
    bool saves = true;
};

/// A topic names the parts that it has.
struct Topic {
    std::vector<Route> routes;

    /// Renews what lasts a day; `lastDay` is the one on which the player was here before. Also comes at a login.
    void (*beginDay)(Session&, int64_t lastDay) = nullptr;
    /// Comes at the login and then once a second, after `beginDay`. What it changes is saved if the client hears of it.
    void (*passTime)(Session&) = nullptr;

    /// Its fields of the message that leads the login and midnight.
    void (*fillBaseData)(const Session&, MSG_RESP_PLAYER_DATA_BASE&) = nullptr;
    void (*sendAtLogin)(Session&) = nullptr;
    void (*sendAtMidnight)(Session&) = nullptr;
    /// Sends what differs between `account` and `known`.
    void (*pushChanges)(Session&) = nullptr;

    /// Takes a line of a prepared account; false when it isn't this topic's, or makes no sense.
    bool (*prepare)(Account&, const CStaticDB&, const std::string& word, std::span<const int32_t> numbers) = nullptr;
};

/// In the order in which the client hears of them.
std::span<const Topic> topics();
/// Null for a type that the game server doesn't take.
const Route* findRoute(uint16_t type);

// Routes

/// A request that is never refused, or in silence.
template <class Request, class Result>
Route route(Result (*handler)(Session&, const Request&))
{
    const auto handle = [handler](Session& session, MessageView request) {
        if constexpr (std::is_void_v<Result>)
            return handler(session, request.as<Request>()), true;
        else
            return handler(session, request.as<Request>());
    };
    return {Request::kType, sizeof(Request), handle};
}

/// The refusal is a record, a message that is encoded already, or a function that makes either from the unchanged
/// session and the request. It also answers when the account can't be saved.
template <class Request, class Result, class Refusal>
Route route(Result (*handler)(Session&, const Request&), Refusal refusal)
{
    Route result = route(handler);
    result.refusal = [refusal]([[maybe_unused]] const Session& session, [[maybe_unused]] MessageView request) {
        const auto bytesOf = []<class Message>(const Message& message) {
            if constexpr (std::is_same_v<Message, MessageBytes>)
                return message;
            else
                return encode(message);
        };
        if constexpr (std::is_invocable_v<Refusal, const Session&, const Request&>)
            return bytesOf(refusal(session, request.as<Request>()));
        else
            return bytesOf(refusal);
    };
    return result;
}

inline Route readOnly(Route route)
{
    route.saves = false;
    return route;
}

/// A request that always gets the same reply, or none.
template <class Request>
Route always(const auto&... reply)
{
    const auto handle = [reply...]([[maybe_unused]] Session& session, MessageView) {
        (session.reply(reply), ...);
        return true;
    };
    return readOnly({Request::kType, sizeof(Request), handle});
}

// For what topics send

/// A row for each entry of a map.
template <class Map>
auto rowsFrom(const Map& map, auto makeRow)
{
    std::vector<decltype(makeRow(map.begin()->first, map.begin()->second))> rows;
    for (const auto& [key, value] : map)
        rows.push_back(makeRow(key, value));
    return rows;
}

/// The rows on a page of a ranking, which counts from 0; none beyond the last.
template <class Row>
std::span<const Row> pageOf(const std::vector<Row>& rows, uint32_t page, size_t rowsPerPage)
{
    const auto rest = std::span(rows).subspan(std::min<uint64_t>(uint64_t{page} * rowsPerPage, rows.size()));
    return rest.first(std::min(rest.size(), rowsPerPage));
}

/// Calls `tell(key, value)` for each entry that `known` lacks or has otherwise, byte for byte.
template <class Map>
void eachChange(const Map& now, const Map& known, auto tell)
{
    for (const auto& [key, value] : now)
        if (!known.contains(key) || std::memcmp(&known.at(key), &value, sizeof value) != 0)
            tell(key, value);
}

} // namespace server
