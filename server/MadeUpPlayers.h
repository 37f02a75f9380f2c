#pragma once

// The company of somebody who plays alone: the same forty are helpers, friends and rivals in every ranking.

#include "FriendRecords.h"

#include <optional>
#include <vector>

namespace server {

struct Realm;
class Session;

struct MadeUpPlayer {
    int64_t userId() const;

    /// Nobody else can have it.
    std::string_view name;
    /// In the rankings.
    uint8_t level = 0;
    /// The highest floor of the tower that this player has won.
    uint8_t towerFloor = 0;
    std::array<uint16_t, kTeamSize> heroes{};
};

/// From the highest level and floor down.
std::span<const MadeUpPlayer> madeUpPlayers();
// Null for anybody else.
const MadeUpPlayer* findMadeUpPlayer(int64_t userId);
const MadeUpPlayer* findMadeUpPlayer(std::string_view name);

/// What anybody may know of a player, real or made up: name, level, best tower floor and team, whose first slot is
/// never empty. A real player's floor is that of `Mark::TowerFloor`.
using Profile = MSG_RESP_PLAYER_BASEINFO;

/// Nothing for an unknown id.
std::optional<Profile> profileOf(const Realm& realm, int64_t userId);
/// The same as this player's friends, applicants and helpers show it: there the made-up ones are of about the player's
/// own level.
std::optional<Profile> neighbourOf(Session& session, int64_t userId);
/// Lets a made-up player whom this one has passed catch up.
void catchUp(Session& session, const MadeUpPlayer& player);
/// 0 when nobody has that name.
int64_t userIdOf(const Realm& realm, const std::string& name);
/// Whom a ranking lists: the made-up players in their order, then the real ones who have a name.
std::vector<Profile> allProfiles(const Realm& realm);

} // namespace server
