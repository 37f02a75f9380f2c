#pragma once

#include "WireRows.h"

#include <map>
#include <set>

namespace server {

/// What is kept of friends and gifts. Players are named by their user ids.
struct FriendState {
    std::set<int64_t> friends;
    /// Who has asked to become a friend.
    std::set<int64_t> applicants;
    /// How many made-up players have had their turn to apply.
    uint8_t madeUpApplications = 0;
    /// The levels at which this player knows the made-up ones.
    std::map<int64_t, uint8_t> madeUpLevels;

    /// The gifts that wait, by id.
    std::map<uint8_t, T_FriendGift> gifts;
    uint8_t lastGiftId = 0;

    std::set<int64_t> givenToday;
    std::set<int64_t> madeUpGiversToday;
    uint8_t collectedToday = 0;

    static void eachField(auto& state, auto field)
    {
        field("friends", state.friends);
        field("friends.applicants", state.applicants);
        field("friends.madeUpApplications", state.madeUpApplications);
        field("friends.madeUpLevels", state.madeUpLevels);
        field("friends.gifts", state.gifts);
        field("friends.lastGiftId", state.lastGiftId);
        field("today.giftsGiven", state.givenToday);
        field("today.madeUpGivers", state.madeUpGiversToday);
        field("today.giftsCollected", state.collectedToday);
    }
};

} // namespace server
