#pragma once

// The game server's requests, a function each. One that can be refused answers false for that, having changed nothing,
// and its line in the table of Requests.cpp says what the client then hears. What no sound client sends fails
// `require`.

#include "AllRecords.h"
#include "Session.h"

namespace server {

struct Route {
    size_t length = 0;
    std::function<bool(Session&, MessageView)> handle;
    /// Empty for a request that is never refused.
    MessageBytes refusal;
    /// False for the frequent requests that leave the account as it is.
    bool saves = true;
};

/// Null for a type that the game server doesn't take.
const Route* findRoute(uint16_t type);

// PlayerRequests.cpp
bool choosePlayerName(Session&, const MSG_REQUEST_PLAYER_NAME&);
void finishGuides(Session&, const MSG_REQUEST_PLAYER_GUIDE&);
bool arrangeFormation(Session&, const MSG_REQUEST_FORMATION_HERO&);
bool arrangeFetterSlots(Session&, const MSG_REQUEST_EXTRA_JUNIOR_FORMATION&);
bool buyHeroSlots(Session&, const MSG_REQUEST_UNLOCK_HEROGRID&);
bool buyFromShop(Session&, const MSG_REQUEST_SHOP_BUY&);
void tellVipLevels(Session&, const MSG_REQUEST_VIP_INFO_ALL&);

// RewardRequests.cpp
bool acceptTask(Session&, const MSG_REQUEST_ACCEPT_TASK&);
bool completeTask(Session&, const MSG_REQUEST_COMPLETE_TASK&);
void recordCombo(Session&, const MSG_REQUEST_ACHIEVEMENT_UPDATE&);
void tellOnlineReward(Session&, const MSG_REQUEST_ONLINE_REWARD_INFO&);
bool claimOnlineReward(Session&, const MSG_REQUEST_OBTAIN_ONLINE_REWARD&);
bool claimStarChest(Session&, const MSG_REQUEST_DUNGEON_STAR_REWARD&);

// FightRequests.cpp
bool offerHelpers(Session&, const MSG_REQUEST_AID_PLAYER&);
bool enterDungeon(Session&, const MSG_REQUEST_ENTER_DUNGEON&);
bool tellDungeonContent(Session&, const MSG_REQUEST_DUNGEON_INFO&);
void checkLaunch(Session&, const MSG_REQUEST_DUNGEON_HERO_ATTACK&);
void takeRoundReport(Session&, const MSG_REQUEST_DUNGEON_ROUND_RET&);
bool reviveHero(Session&, const MSG_REQUEST_RESURGENCE&);
void keepFight(Session&, const MSG_REQUEST_RECORD_DUNGEON&);
bool resumeFight(Session&, const MSG_REQUEST_KEEP_DUNGEON&);
void dropKeptFight(Session&, const MSG_REQUEST_DEL_REC_DUNGEON&);
bool leaveDungeon(Session&, const MSG_REQUEST_LEAVE_DUNGEON&);
bool sweepDungeon(Session&, const MSG_REQUEST_RUSH_DUNGEON&);

} // namespace server
