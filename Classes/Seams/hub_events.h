#pragma once

// The seams of the main menu and its home screen.

#include "Seam.h"
#include "shell_types.h"

#include <cstdint>
#include <span>

struct MSG_RESP_OBTAIN_ONLINE_REWARD;
struct MSG_RESP_ONLINE_REWARD_INFO;
struct T_OnlineReward;

class MainMenuEvents : public Seam<MainMenuEvents> {
public:
    enum Button { kHome = 1, kHeroes, kDungeons, kShop, kFriends };
    enum Counter { kGoldCounter = 1, kDiamondCounter };
    struct Point {
        float x = 0;
        float y = 0;
    };

    virtual void setLayerState(E_MainMenuLayer) {}
    virtual E_MainMenuLayer getLayerState() const { return kMainLayerNone; }
    /// The old child screen has left: the new one may be shown.
    virtual void setLayerShow() {}
    /// The new child screen has arrived: touches may pass again.
    virtual void closeLayerChgShield() {}
    virtual void refreshLvl() {}
    virtual void refreshName() {}
    virtual void refreshExp() {}
    virtual void refreshGold(int32_t /*before*/, int32_t /*now*/) {}
    virtual void refreshCredit(int32_t /*before*/, int32_t /*now*/) {}
    virtual void refreshManual() {}
    virtual void setFriendsTip() {}
    virtual bool isCreateChildLy(E_MainMenuLayer) const { return false; }
    /// Makes a child screen that a reply is meant for, unless it exists.
    virtual void createChildLayer(E_MainMenuLayer) {}
    /// The player model has been filled anew after a reconnect: pointers into the old one are void.
    virtual void refreshAfterLogin() {}
    /// Switches the hub as that button of the bottom bar does.
    virtual void actionMainBtn(Button) {}
    virtual void refreshManualRecoverTime() {}
    virtual Point getCurrencyPos(Counter) const { return {}; }
    /// Lets the counter's icon bounce.
    virtual void currencyAciton(Counter) {}
};

class TeamDisplayEvents : public Seam<TeamDisplayEvents> {
public:
    virtual void setTaskTipShow() {}
    virtual void setAchiTipShow() {}
    virtual void setMailTipShow() {}
    virtual void initOnlineRewardInfo(const MSG_RESP_ONLINE_REWARD_INFO&, std::span<const T_OnlineReward>) {}
    virtual void refreshOnlineRewardInfo(const MSG_RESP_OBTAIN_ONLINE_REWARD&, std::span<const T_OnlineReward>) {}
    /// The checks of a first visit: name, tutorial, an interrupted fight.
    virtual void checkSign() {}
    /// Starts the guide that the player's level has made due.
    virtual void checkGuide() {}
    /// Counts the time to the next online reward down.
    virtual void setOnlineTimeShow(float /*secondsPassed*/) {}
};

class SettingSoundEvents : public Seam<SettingSoundEvents> {
public:
    /// Whether the pop-up is opened in a fight, where it also offers to leave that.
    virtual void setEnterBattle(bool) {}
};
