/*
 * Keeps a fixed table of invented players and turns them, like real accounts, into the same kind
 * of profile. A user id is looked for in the table first, then among the sessions that are
 * playing, then in the stored accounts. An invented player has two levels: the one in the table,
 * which rankings show, and one kept by each account in its friends record, which neighbourOf shows
 * and catchUp raises. User ids follow from the place in the table, so moving an entry gives its id
 * to somebody else.
 */
#include "MadeUpPlayers.h"

#include "Session.h"

namespace server {

namespace {

/// Far from the ids of accounts, and within 32 bits.
constexpr int64_t kFirstUserId = 900'000'001;
/// Whoever catches up with a player gets to the same level, or up to this much further.
constexpr int kMostLevelsAhead = 3;

// The order gives the user ids, which accounts keep.
// clang-format off
constexpr MadeUpPlayer kPlayers[] = {
    {"Bramblewick", 70, 58, {27, 36, 3, 104}},
    {"Marigold", 67, 56, {54, 60, 21, 87}},
    {"OldTansy", 65, 53, {95, 84, 6, 30}},
    {"Pipkin", 62, 51, {93, 72, 135, 116}},
    {"Fennel", 60, 49, {81, 110, 45, 129}},
    {"Rowanna", 57, 47, {12, 119, 33, 51}},
    {"Thistledown", 55, 45, {39, 48, 66, 107}},
    {"Quillon", 53, 43, {69, 36, 3, 57}},
    {"Hazelmere", 50, 40, {104, 60, 21, 90}},
    {"Corvin", 48, 38, {87, 84, 6, 78}},
    {"Ysolde", 46, 36, {30, 24, 132, 18}},
    {"Burdock", 43, 35, {72, 94, 53, 9}},
    {"Larkspur", 41, 33, {135, 42, 75, 113}},
    {"Nettlebee", 39, 31, {116, 80, 125, 92}},
    {"Osric", 37, 29, {110, 122, 63, 15}},
    {"Wrenna", 35, 27, {45, 26, 51, 115}},
    {"Tamarisk", 33, 25, {129, 107, 57, 35}},
    {"Galloway", 31, 24, {12, 90, 78, 32}},
    {"Juniper", 29, 22, {119, 24, 132, 121}},
    {"Mossback", 27, 21, {33, 18, 94, 44}},
    {"Elowen", 25, 19, {53, 9, 5, 134}},
    {"Barnaby", 23, 18, {42, 75, 47, 83}},
    {"Sorrel", 22, 16, {113, 80, 86, 38}},
    {"Cinderfoot", 20, 15, {125, 92, 71, 65}},
    {"Ottoline", 18, 13, {122, 63, 103, 20}},
    {"Dunstan", 17, 12, {15, 11, 109, 70}},
    {"Meadowlark", 15, 11, {26, 128, 115, 37}},
    {"Figwort", 14, 10, {51, 35, 32, 106}},
    {"Isembard", 12, 9, {107, 121, 44, 108}},
    {"Clover", 11, 7, {57, 5, 134, 85}},
    {"Hobnail", 10, 6, {90, 47, 68, 127}},
    {"Perrin", 8, 6, {78, 83, 46, 89}},
    {"Willowby", 7, 5, {24, 86, 2, 74}},
    {"Tuppence", 6, 4, {132, 38, 4, 50}},
    {"Alder", 5, 3, {18, 71, 102, 62}},
    {"Maudlin", 4, 2, {94, 34, 19, 123}},
    {"Crispin", 3, 2, {53, 59, 114, 111}},
    {"Bryony", 3, 1, {9, 79, 17, 88}},
    {"Puddock", 2, 1, {42, 64, 82, 67}},
    {"Teasel", 2, 1, {75, 91, 56, 76}},
};
// clang-format on

uint8_t highestLevelOf(uint16_t kind, const CStaticDB& tables)
{
    // The limit comes from the stars of the kind, so kinds with equal stars share it.
    return tables.getHeroMaxLvl(tables.getHeroStarByBaseId(kind));
}

// The caller gives the level, since the table's own is right for rankings only.
Profile profileOf(const MadeUpPlayer& player, uint8_t level, const CStaticDB& tables)
{
    Profile profile{
        .userId = player.userId(), .level = level, .name = player.name, .towerHighestLevel = player.towerFloor};
    // These heroes exist just in the profile, so their ids are simply 1 and up by slot. Each has
    // the player's level, cut to what its stars allow: with a limit of 60, a player of level 70
    // would show that hero at 60.
    for (uint32_t slot = 0; const uint16_t kind : player.heroes) {
        profile.heroes[slot] = {.id = slot + 1, .level = std::min(level, highestLevelOf(kind, tables)), .baseId = kind};
        ++slot;
    }
    return profile;
}

Profile profileOf(const Account& account)
{
    Profile profile{.userId = account.userId, .level = static_cast<uint8_t>(account.level), .name = account.name};
    profile.towerHighestLevel = static_cast<uint8_t>(markOf(account, Mark::TowerFloor));

    // The client passes over a player whose first slot is empty, so the team closes up.
    size_t filled = 0;
    // A formation holds hero ids, and those that the account doesn't own are skipped. If only the
    // second and fourth are owned, they land in the first and second slot.
    for (const uint32_t hero : std::span(account.formations[account.formationInUse]).first(kTeamSize))
        if (account.heroes.contains(hero))
            profile.heroes[filled++] = account.heroes.at(hero);
    // A formation without a single owned hero still shows one, as long as the account has any.
    if (filled == 0 && !account.heroes.empty())
        profile.heroes[0] = account.heroes.begin()->second;
    return profile;
}

} // namespace

int64_t MadeUpPlayer::userId() const
{
    // The distance from the start of the table is the index, so this works on entries of the table
    // itself and not on a copy. The third entry gets 900000003.
    return kFirstUserId + (this - kPlayers);
}

std::span<const MadeUpPlayer> madeUpPlayers()
{
    return kPlayers;
}

const MadeUpPlayer* findMadeUpPlayer(int64_t userId)
{
    // The range is tested before the subtraction, so the index can't leave the table: 900000001
    // gives 0.
    const bool isOne = userId >= kFirstUserId && userId < kFirstUserId + std::ssize(kPlayers);
    return isOne ? &kPlayers[userId - kFirstUserId] : nullptr;
}

const MadeUpPlayer* findMadeUpPlayer(std::string_view name)
{
    // The name must match exactly. The iterator of an array is a plain pointer, which is why it
    // can be returned as it is.
    const auto found = std::ranges::find(kPlayers, name, &MadeUpPlayer::name);
    return found != std::end(kPlayers) ? found : nullptr;
}

std::optional<Profile> profileOf(const Realm& realm, int64_t userId)
{
    if (const MadeUpPlayer* player = findMadeUpPlayer(userId))
        return profileOf(*player, player->level, realm.tables);
    // A session that is playing comes before the stored account, so that others see the player as
    // he is now.
    if (realm.playing.contains(userId))
        return profileOf(realm.playing.at(userId)->account);
    const std::optional<Account> account = realm.accounts.find(userId);
    return account ? std::optional(profileOf(*account)) : std::nullopt;
}

std::optional<Profile> neighbourOf(Session& session, int64_t userId)
{
    const MadeUpPlayer* player = findMadeUpPlayer(userId);
    if (!player)
        return profileOf(session.realm, userId);
    // This refers to the same map that catchUp writes to. catchUp makes the entry even if it
    // raises nothing, so the lookup below finds one. An entry that is there already isn't raised
    // here.
    const auto& levels = session.account.friends.madeUpLevels;
    if (!levels.contains(userId))
        catchUp(session, *player);
    return profileOf(*player, levels.at(userId), session.tables);
}

void catchUp(Session& session, const MadeUpPlayer& player)
{
    // The leader's limit holds for the player too, so that the two never differ.
    const int highest = highestLevelOf(player.heroes[0], session.tables);
    // A missing entry starts at 0, which is below the level of any player from 1 up.
    uint8_t& level = session.account.friends.madeUpLevels[player.userId()];
    // For a player of level 20 and a limit of 60, an entry of 0 becomes 20 to 23. It then stays
    // until the player is above it, so the level doesn't jump about between calls. At the limit
    // nothing is drawn any more.
    if (level < std::min(session.account.level, highest))
        level = static_cast<uint8_t>(
            std::min(session.account.level + session.realm.random.below(kMostLevelsAhead + 1), highest));
}

int64_t userIdOf(const Realm& realm, const std::string& name)
{
    const MadeUpPlayer* player = findMadeUpPlayer(name);
    // A real account goes before an invented player of the same name. Ids in the table start far
    // above 0, so 0 is free to mean nobody, and choosePlayerName counts on that.
    return realm.accounts.userIdOf(name).value_or(player ? player->userId() : 0);
}

std::vector<Profile> allProfiles(const Realm& realm)
{
    std::vector<Profile> profiles;
    for (const MadeUpPlayer& player : kPlayers)
        profiles.push_back(profileOf(player, player.level, realm.tables));
    // Going through profileOf by id gives those who are playing their present state. An id without
    // a profile is left out.
    for (const int64_t userId : realm.accounts.namedUsers())
        if (const std::optional<Profile> profile = profileOf(realm, userId))
            profiles.push_back(*profile);
    return profiles;
}

} // namespace server
