#pragma once

// What the handlers of all topics share.

#include "AllRecords.h"
#include "CommonRules.h"
#include "NetWorker.h"
#include "PlayerHelpers.h"
#include "Shorthands.h"
#include "hub_events.h"

namespace replies {

inline ShellLink& shell()
{
    return ShellLink::get();
}

inline MainMenuEvents& hub()
{
    return MainMenuEvents::get();
}

/// The seam of a screen that the hub makes on first use. It stays silent while there is no hub.
template <class Events>
Events& hubScreen(E_MainMenuLayer layer)
{
    hub().createChildLayer(layer);
    return Events::get();
}

/// Asks the server for these main slots. Its reply makes them real. False without a connection.
bool proposeFormation(uint8_t formation, const std::array<uint32_t, kTeamSize>& heroes);

// The tutorial: a comic, four fights, another comic, the first hero, the hub.

constexpr uint8_t kOpeningCartoon = 1;
constexpr uint8_t kStarterHeroCartoon = 2;

/// False when there is no connection to ask on.
bool enterTutorialDungeon(uint16_t dungeon);
void offerFirstHero();
/// Ends the tutorial's road: the home screen, with the announcement and the month's sign-in.
void enterHub();

/// Lists what a claim has brought.
void showClaimed(E_Reward_Type source, std::span<const T_RewardInfos> rewards);
/// The achievements and login rewards, with their dots.
void refreshTrophies();

} // namespace replies
