// Elite stages and events.

#include "DungeonRecords.h"
#include "Modes.h"
#include "Topic.h"

namespace server {

namespace {

// Looks without making an entry, and a stage that is missing counts as 0.
uint8_t countOf(const std::map<uint16_t, uint8_t>& counts, uint16_t stage)
{
    return counts.contains(stage) ? counts.at(stage) : 0;
}

/// Every event is open on every day, and ends with it.
void sendEvents(Session& session)
{
    const ModeState& modes = session.account.modes;
    MSG_RESP_DUNGEON_ACTIVE events;
    for (const T_DungeonInfo& stage : session.tables.getDungeonInfos()) {
        // The message has room for a fixed number of events; further ones in the table are passed
        // over.
        if (stage.FightingType != kFightingEvent || events.count == events.dungeonIds.size())
            continue;
        events.dungeonIds[events.count] = stage.ID;
        events.secondsLeft[events.count] = static_cast<uint32_t>(secondsToMidnight());
        events.playTimes[events.count] = countOf(modes.eventWins, stage.ID);
        // The count is also the index of the row being filled, so it may rise only in this last
        // assignment.
        events.buyTimes[events.count++] = countOf(modes.eventPlaysBought, stage.ID);
    }
    session.reply(events);
}

void tellEvents(Session& session, const MSG_REQUEST_DUNGEON_ACTIVE&)
{
    // From now on the player also gets the list at midnight, through sendRenewedEvents.
    session.knowsEvents = true;
    sendEvents(session);
}

bool buyEventPlay(Session& session, const MSG_REQUEST_DUNGEON_BUY& request)
{
    const T_DungeonInfo* stage = session.tables.getDungeonInfo(request.dungeonId);
    require(stage && stage->FightingType == kFightingEvent, "that is no stage of an event");
    require(request.times == 1, "plays are bought one by one");

    Account& account = session.account;
    // This makes an entry of 0 even if the purchase then fails, which countOf reads just like a
    // missing one.
    uint8_t& bought = account.modes.eventPlaysBought[stage->ID];
    // The limit is tested before paying, so a player who has reached it isn't charged. With 2 in
    // the table and 1 more for the VIP level, the purchases at 0, 1 and 2 pass and the one at 3
    // fails.
    if (bought >= stage->BuyTimes + vipLevelOf(account).extraDungeonTimes || !pay(account.credit, stage->BuyPrice))
        return false;
    ++bought;
    session.reply(MSG_RESP_DUNGEON_BUY{.times = 1});
    return true;
}

void renewPlays(Session& session, int64_t /*lastDay*/)
{
    // Clears what belongs to the day for elite stages and events. The tower and the boss, which
    // are in the same state, are left as they are.
    ModeState& modes = session.account.modes;
    modes.eliteWins = 0;
    modes.eventWins.clear();
    modes.eventPlaysBought.clear();
}

void sendRenewedEvents(Session& session)
{
    if (session.knowsEvents)
        sendEvents(session);
}

void fillElitePlays(const Session& session, MSG_RESP_PLAYER_DATA_BASE& base)
{
    base.elitePlayTimes = static_cast<uint8_t>(session.account.modes.eliteWins);
}

/// The wins of events the client counts itself.
void pushElitePlays(Session& session)
{
    // Compares with what the session has as known, so an unchanged count sends nothing.
    if (session.account.modes.eliteWins != session.known.modes.eliteWins)
        session.pushValue(MSG_RESP_PLAYER_DATA_HERO_BASE::kElitePlayTimes, session.account.modes.eliteWins);
}

bool prepareWins(Account& account, const CStaticDB&, const std::string& word, std::span<const int32_t> numbers)
{
    // Takes elite-wins with a count, or event-wins with a stage and a count. False for any other
    // word lets the prepared account offer it to the next topic.
    if (word == "elite-wins" && numbers.size() == 1)
        account.modes.eliteWins = numbers[0];
    else if (word == "event-wins" && numbers.size() == 2)
        account.modes.eventWins[static_cast<uint16_t>(numbers[0])] = static_cast<uint8_t>(numbers[1]);
    else
        return false;
    return true;
}

} // namespace

bool hasPlayLeft(const Session& session, const T_DungeonInfo& stage)
{
    const ModeState& modes = session.account.modes;
    // Each event stage has its own count, and bought plays add to the day's: with 2 a day and 1
    // bought, the stage is open at 0, 1 and 2 wins and closed at 3.
    if (stage.FightingType == kFightingEvent)
        return countOf(modes.eventWins, stage.ID) < stage.DayTimes + countOf(modes.eventPlaysBought, stage.ID);
    // An elite stage opens once the one before it has a star. All elite stages share one count of
    // wins and one daily limit.
    return starsOf(session.account, stage.PreID) > 0 &&
           modes.eliteWins < session.realm.prices.getEliteDungeonPlayTimes();
}

// The win uses up a play, as hasPlayLeft compares this count with the limit, and it also counts as
// a deed.
void countEliteWin(Session& session)
{
    ++session.account.modes.eliteWins;
    countDeed(session.account, session.tables, Deed::WinElite);
}

void countEventWin(Session& session, uint16_t stage)
{
    // The first win of the day finds no entry and starts from 0.
    ++session.account.modes.eventWins[stage];
    countDeed(session.account, session.tables, Deed::WinEvent);
}

Topic modeTopic()
{
    Topic topic;
    topic.routes = {
        readOnly(route(tellEvents, MSG_RESP_DUNGEON_ACTIVE{})),
        route(buyEventPlay, MSG_RESP_DUNGEON_BUY{}),
    };
    topic.beginDay = renewPlays;
    topic.fillBaseData = fillElitePlays;
    topic.sendAtMidnight = sendRenewedEvents;
    topic.pushChanges = pushElitePlays;
    topic.prepare = prepareWins;
    return topic;
}

} // namespace server
