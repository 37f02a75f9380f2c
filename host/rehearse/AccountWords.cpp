// What the player owns, as the client and as the server have it.

#include "Player.h"
#include "PreparedAccount.h"
#include "Program.h"
#include "Session.h"
#include "Vocabulary.h"

using namespace rehearsal;

namespace {

CPlayer& player()
{
    return *CPlayer::Instance();
}

// The words are read once, before the attempt. The session is looked up afresh inside it, so a
// player who isn't in the game fails with playerSession's own message.
void give(Words& words)
{
    const std::string lines = words.text();
    if (!playerSession().attempt(
            [&] { return server::amendAccount(playerSession().account, lines, playerSession().tables); }))
        throw Failure("the server doesn't take these lines");
}

/// The first thing that the client has otherwise than the server.
std::string difference()
{
    // The checks run from the plain numbers to heroes, items, stars and formations, and the first
    // mismatch ends them. Each message gives the client's side first, as in "gold 90, not 100".
    const server::Account& account = playerSession().account;
    const std::tuple<const char*, int32_t, int32_t> values[] = {
        {"level", player().getLvl(), account.level},
        {"exp", player().getExp(), account.exp},
        {"gold", player().getGold(), account.gold},
        {"diamonds", player().getCredit(), account.credit},
        {"friendship", player().getFriendShip(), account.friendship},
        {"soul", player().getSoul(), account.soul},
        {"jade", player().getGodJade(), account.jade},
        {"stamina", player().getManual(), account.stamina},
        {"heroes", player().getHeroInfoNums(), account.heroes.size()},
        {"bought hero slots", player().getHeroCashGrid(), account.boughtHeroSlots},
        {"formation in use", player().getCurHeroFormation(), account.formationInUse}};
    for (const auto& [name, client, server] : values)
        if (client != server)
            return fmt::format("{} {}, not {}", name, client, server);

    // The records are compared byte by byte, padding included. A hero that only the client has
    // needs no second loop: the "heroes" count above would already differ.
    for (const auto& [id, hero] : account.heroes)
        if (const MSG_HERO_DB* own = player().getHeroInfo(id); !own || std::memcmp(own, &hero, sizeof hero) != 0)
            return fmt::format("hero {}", id);
    // Items take two passes, because no total is compared: this one finds what the server has and
    // the client lacks or counts differently.
    for (const auto& [id, count] : account.items)
        if (player().getItemNums(id) != count)
            return fmt::format("{} of item {}, not {}", player().getItemNums(id), id, count);
    // The second pass finds what only the client has. An entry with a count of 0 is the same as no
    // entry.
    for (const auto& [id, item] : player().getItemInfos())
        if (player().getItemNums(id) > 0 && !account.items.contains(id))
            return fmt::format("{} of item {}, not 0", player().getItemNums(id), id);
    for (const auto& [stage, stars] : account.stars)
        if (player().getDungeonScore(stage) != stars)
            return fmt::format("{} stars of stage {}, not {}", player().getDungeonScore(stage), stage, stars);
    // Formations and places count from 0, in the message too.
    for (uint8_t formation = 0; formation < CPlayer::kFormations; ++formation)
        for (uint8_t place = 0; place < CPlayer::kJuniorSlots; ++place)
            if (const uint32_t hero = player().getJuniorID(formation, place);
                hero != account.formations[formation][place])
                return fmt::format("hero {} in place {} of formation {}", hero, place, formation);
    return "none";
}

const Command kCommands[] = {
    {"give LINES", "change the account on the server, with the lines of a prepared one; the client hears of it", give},
};

// An item's ID is cut to 16 bits, so 65537 asks for item 1.
const Value kValues[] = {
    {"difference", "between the client's heroes, formations, items, stars and purses and the server's, or none",
     difference},
    {"level", "of the player", [] { return int{player().getLvl()}; }},
    {"gold", "", [] { return player().getGold(); }},
    {"diamonds", "", [] { return player().getCredit(); }},
    {"friendship", "", [] { return player().getFriendShip(); }},
    {"soul", "", [] { return player().getSoul(); }},
    {"jade", "", [] { return player().getGodJade(); }},
    {"stamina", "", [] { return player().getManual(); }},
    {"heroes", "how many the player owns", [] { return int(player().getHeroInfoNums()); }},
    {"item ID", "likewise", [](Words& words) { return int(player().getItemNums(uint16_t(words.integer()))); }},
};

} // namespace

// Finds the session by the user ID that the client holds at this moment. Call it anew instead of
// keeping the reference, which is good only while the realm keeps that session.
server::Session& rehearsal::playerSession()
{
    const auto& playing = localServer().realm().playing;
    // Checked first, so that a script reads a plain failure instead of whatever at() does with an
    // unknown ID.
    if (!playing.contains(player().getUserID()))
        throw Failure("the player is not in the game");
    return *playing.at(player().getUserID());
}
