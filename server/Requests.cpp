/*
 * Finds, for the type number of a request, the function that handles it and what is known about
 * it. Small templates turn handlers with typed requests into entries of one common shape, which
 * take a raw message and say whether it was accepted. The table is built from these entries at the
 * first lookup and isn't changed afterwards. A new request needs its handler declared in the
 * header and one line in this table.
 */
#include "Requests.h"

namespace server {

namespace {

using Entry = std::pair<const uint16_t, Route>;

// For handlers that can refuse. The refusal is encoded once, while the table is built, so it can't
// depend on what a request asked.
template <class Request, class Refusal>
Entry route(bool (*handler)(Session&, const Request&), const Refusal& refusal)
{
    const auto handle = [handler](Session& session, MessageView request) {
        return handler(session, request.as<Request>());
    };
    return {Request::kType, {sizeof(Request), handle, encode(refusal)}};
}

// A handler without a result can't refuse, so its entry reports success every time and its refusal
// stays empty.
template <class Request>
Entry route(void (*handler)(Session&, const Request&))
{
    const auto handle = [handler](Session& session, MessageView request) {
        handler(session, request.as<Request>());
        return true;
    };
    return {Request::kType, {sizeof(Request), handle, {}}};
}

// Only for handlers that leave the account alone: with `saves` off, a change they made would not
// count as one to be kept.
Entry readOnly(Entry entry)
{
    entry.second.saves = false;
    return entry;
}

/// A request that always gets the same reply, or none.
template <class Request>
Entry always(const auto&... reply)
{
    // The replies are copied into the function, because the temporaries in the table's lines are
    // gone when the first request arrives.
    const auto handle = [reply...]([[maybe_unused]] Session& session, MessageView) {
        (session.reply(reply), ...);
        return true;
    };
    return readOnly({Request::kType, {sizeof(Request), handle, {}}});
}

} // namespace

// The result points into a table that lives as long as the program, so it may be kept.
const Route* findRoute(uint16_t type)
{
    // A type may stand here once; of two lines with the same type the map would silently keep one.
    // `tellOnlineReward` is not marked as read-only although it sounds like it, because asking can
    // start a reward's clock.
    static const std::map<uint16_t, Route> kRoutes = {
        always<MSG_REQUEST_ACTIVE>(),
        always<MSG_REQUEST_LOG_INSTALL>(),
        always<MSG_REQUEST_LOG_ACTIVE>(),

        // There is no mail, no calendar, no event, and nothing to be had for money.
        always<MSG_REQUEST_MAIL_DATA>(MSG_RESP_MAIL_DATA{.lastPage = 1}),
        always<MSG_REQUEST_MAIL_MAXINDEX>(MSG_RESP_MAIL_MAXINDEX{}),
        always<MSG_REQUEST_MONTHSIGNING_INFO>(MSG_RESP_MONTHSIGNING_INFO{}),
        always<MSG_REQUEST_DUNGEON_ACTIVE>(MSG_RESP_DUNGEON_ACTIVE{}),
        always<MSG_REQUEST_CASHSHOP_INFO>(MSG_RESP_CASH_SHOP_INFO{}),

        route(choosePlayerName, MSG_RESP_PLAYER_NAME{.result = 2}),
        route(finishGuides),
        route(arrangeFormation, MSG_RESP_FORMATION_HERO{}),
        route(arrangeFetterSlots, MSG_RESP_FETTER_FORMATION{}),
        route(buyHeroSlots, MSG_RESP_UNLOCK_HEROGRID{}),
        route(buyFromShop, MSG_RESP_SHOP_BUY{}),
        readOnly(route(tellVipLevels)),

        readOnly(route(acceptTask, MSG_RESP_ACCEPT_TASK{})),
        route(completeTask, MSG_RESP_COMPLETE_TASK{}),
        route(recordCombo),
        route(tellOnlineReward),
        route(claimOnlineReward, MSG_RESP_OBTAIN_ONLINE_REWARD{}),
        route(claimStarChest, MSG_RESP_DUNGEON_STAR_REWARD{}),

        route(offerHelpers, MSG_RESP_AID_PLAYER{}),
        route(enterDungeon, MSG_RESP_ENTER_DUNGEON{}),
        readOnly(route(tellDungeonContent, MSG_RESP_DUNGEON_INFO{})),
        readOnly(route(checkLaunch)),
        readOnly(route(takeRoundReport)),
        route(reviveHero, MSG_RESP_HERO_REVIVE{}),
        route(keepFight),
        readOnly(route(resumeFight, MSG_RESP_ENTER_DUNGEON{})),
        route(dropKeptFight),
        route(leaveDungeon, MSG_RESP_LEAVE_DUNGEON{.score = MSG_RESP_LEAVE_DUNGEON::kAbandoned}),
        route(sweepDungeon, MSG_RESP_CLEAN_OUT{}),
    };

    const auto found = kRoutes.find(type);
    return found == kRoutes.end() ? nullptr : &found->second;
}

} // namespace server
