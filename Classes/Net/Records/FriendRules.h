#pragma once

// What the game and its server both go by in friendships, gifts and leaderboards.

#include "WireRows.h"

constexpr size_t kMostFriends = 100;
/// How many gifts of stamina a player may collect in a day.
constexpr int kGiftsPerDay = 30;

/// The result of a question about another player whom the server doesn't know.
constexpr uint8_t kNoSuchPlayer = 1;

enum FriendRequestResult : uint8_t { kRequestPassedOn, kRequestFailed, kFriendsAlready, kFriendListFull };

constexpr size_t kRanksPerPage = 10;

/// The hero whom a helper lends, without an id.
inline MSG_HERO_DB lentHero(const MSG_AID_DB& helper)
{
    return {.level = helper.level,
            .baseId = helper.baseId,
            .advance = helper.advance,
            .fosterHp = helper.fosterHp,
            .fosterAttack = helper.fosterAttack,
            .fosterSpeed = helper.fosterSpeed};
}
