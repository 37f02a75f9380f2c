/*
 * Lets a player choose a name and finish guides, and keeps the client's picture of level,
 * currencies, stamina and items up to date. The whole picture goes out through fillProfile and
 * sendBelongings. After that pushBelongings compares the account with what the session has as
 * known and sends the differences, so code that changes an amount needs no message of its own.
 */
#include "LoginRecords.h"
#include "MadeUpPlayers.h"
#include "ShopRecords.h"
#include "Topic.h"
#include "Utf8.h"

namespace server {

namespace {

using Value = MSG_RESP_PLAYER_DATA_HERO_BASE;

constexpr uint8_t kNameTaken = 1;
constexpr uint8_t kNameRefused = 2;

bool choosePlayerName(Session& session, const MSG_REQUEST_PLAYER_NAME& request)
{
    const std::string name = request.name.str();
    require(!name.empty() && name.size() <= kMostNameBytes, "the name is empty or too long");
    require(name.find_first_of(kNotInNames) == std::string::npos, "the name has a forbidden character");

    // The letters must be unsigned here: as signed ones, the bytes of UTF-8 beyond 127 would be
    // negative and pass for control characters.
    const bool hasControls = std::ranges::any_of(name, [](unsigned char letter) { return letter < ' '; });
    // A name can be chosen once; an account that has one is refused.
    if (!session.account.name.empty() || hasControls || !engine::Utf8::isValid(name))
        return false;
    // This covers accounts and made-up players alike, and 0 means that the name is free.
    if (userIdOf(session.realm, name) != 0)
        return session.refuse(MSG_RESP_PLAYER_NAME{.result = kNameTaken});
    session.account.name = name;
    session.reply(MSG_RESP_PLAYER_NAME{});
    return true;
}

void finishGuides(Session& session, const MSG_REQUEST_PLAYER_GUIDE& request)
{
    // Each guide is a bit, and bits may be added but not lost. After 0011 the client may send
    // 0111, but 0101 fails because the second is gone.
    require((session.account.guides & ~request.progress) == 0, "a finished guide is missing");
    session.account.guides = request.progress;
}

void growStamina(Session& session)
{
    recoverStamina(session.account, session.tables);
}

void fillProfile(const Session& session, MSG_RESP_PLAYER_DATA_BASE& base)
{
    const Account& account = session.account;
    base.userId = account.userId;
    base.level = static_cast<uint8_t>(account.level);
    base.name = account.name;
    base.exp = account.exp;
    base.gold = account.gold;
    base.soul = account.soul;
    base.godJade = account.jade;
    base.credit = account.credit;
    base.chargeCredit = account.chargedCredit;
    base.friendShip = account.friendship;
    base.manual = account.stamina;
    base.manualRecoverTime = secondsToNextStamina(account, session.tables);
    // A set of bits and not a number; the cast keeps them as they are.
    base.guideProgress = static_cast<int32_t>(account.guides);
    base.lastsLogin = account.daysInARow;
    base.sumLogin = account.daysInAll;
}

/// Only this message makes the client work out when stamina will be full.
void pushStaminaClock(Session& session)
{
    session.pushValue(Value::kManualRecoverTime, secondsToNextStamina(session.account, session.tables));
}

void sendBelongings(Session& session)
{
    // The base data has the same seconds, but the client doesn't start its clock from them.
    pushStaminaClock(session);
    session.sendPages<MSG_RESP_PLAYER_DATA_ITEM>(rowsFrom(session.account.items, [](uint16_t id, uint16_t count) {
        return MSG_ITEM_DB{id, count};
    }));
}

void pushBelongings(Session& session)
{
    // Pairs each kind of value with its field, so that one loop compares them all. An amount that
    // isn't listed here doesn't reach the client when it changes.
    static constexpr std::pair<Value::Kind, int32_t Account::*> kValues[] = {
        {Value::kGold, &Account::gold}, {Value::kCredit, &Account::credit},  {Value::kLevel, &Account::level},
        {Value::kExp, &Account::exp},   {Value::kManual, &Account::stamina}, {Value::kFriendShip, &Account::friendship},
        {Value::kSoul, &Account::soul}, {Value::kGodJade, &Account::jade}};

    Account& account = session.account;
    const Account& known = session.known;
    for (const auto& [kind, value] : kValues)
        if (account.*value != known.*value)
            session.pushValue(kind, account.*value);
    // A new level sends the clock too, even if the stamina is the same.
    if (account.stamina != known.stamina || account.level != known.level)
        pushStaminaClock(session);

    // An item that is gone from the account has no entry to compare, so it gets one with 0. If the
    // client knows 2 of an item and the account has none, it is told 0. Entries that exist keep
    // their count.
    for (const auto& [id, count] : known.items)
        account.items.try_emplace(id, 0);
    eachChange(account.items, known.items, [&](uint16_t id, uint16_t count) {
        session.send(MSG_RESP_UPDATE_ITEM{.item = {id, count}});
    });
}

} // namespace

Topic playerTopic()
{
    Topic topic;
    topic.routes = {
        always<MSG_REQUEST_ACTIVE>(),
        always<MSG_REQUEST_LOG_INSTALL>(),
        always<MSG_REQUEST_LOG_ACTIVE>(),
        route(choosePlayerName, MSG_RESP_PLAYER_NAME{.result = kNameRefused}),
        route(finishGuides),
    };
    topic.passTime = growStamina;
    topic.fillBaseData = fillProfile;
    topic.sendAtLogin = sendBelongings;
    topic.pushChanges = pushBelongings;
    return topic;
}

} // namespace server
