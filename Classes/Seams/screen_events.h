#pragma once

// One seam for each screen that a reply or the player model talks to. A screen derives from its seam, and so is
// reached for as long as it exists. `refresh` stands for the screen's `setUpdate(true, 0)`.

#include "Seam.h"
#include "shell_types.h"

#include <cstdint>

struct MSG_RESP_PLAYER_BASEINFO;

// The hub

class MainMenuEvents : public Seam<MainMenuEvents> {
public:
    virtual void setLayerState(E_MainMenuLayer) {}
    virtual E_MainMenuLayer getLayerState() const { return kMainLayerNone; }
    virtual void refreshLvl() {}
    virtual void refreshName() {}
    virtual void refreshExp() {}
    virtual void refreshGold(int32_t /*before*/, int32_t /*now*/) {}
    virtual void refreshCredit(int32_t /*before*/, int32_t /*now*/) {}
    virtual void refreshManual() {}
    virtual void setFriendsTip() {}
};

class TeamDisplayEvents : public Seam<TeamDisplayEvents> {
public:
    virtual void setTaskTipShow() {}
    virtual void setAchiTipShow() {}
};

// Heroes

class HeroListEvents : public Seam<HeroListEvents> {
public:
    virtual void refresh() {}
    virtual void initListInfo() {}
    virtual void refreshHeroPatchView() {}
    virtual void setEggAddGrids(bool) {}
    virtual void addGirdsNum(int /*cells*/, bool) {}
    virtual void delSel() {}
};

class HeroIntensifyEvents : public Seam<HeroIntensifyEvents> {
public:
    virtual void refresh() {}
    virtual void refreshIntensifyAfterInfo() {}
};

class HeroRefingEvents : public Seam<HeroRefingEvents> {
public:
    virtual void refresh() {}
};

// Shops and items

/// One thing that came out of an egg.
struct T_EggInfo {
    uint16_t id = 0;  ///< of the hero or item
    uint8_t kind = 0; ///< 1 hero, 2 item
    uint8_t count = 0;
};

class EggTwistedEvents : public Seam<EggTwistedEvents> {
public:
    virtual void clearEggContainer() {}
    virtual void addItemID(const T_EggInfo&) {}
};

class ShopMainEvents : public Seam<ShopMainEvents> {
public:
    /// Whether the free egg was on offer.
    virtual bool getEggFree() const { return false; }
    virtual void eggCountDown() {}
    virtual void refreshFriendship() {}
};

class GameRechargeEvents : public Seam<GameRechargeEvents> {
public:
    virtual void refresh() {}
};

class ItemMainEvents : public Seam<ItemMainEvents> {
public:
    virtual void RefreshItemNum(uint16_t /*item*/, uint16_t /*count*/) {}
};

// Tasks and achievements

class TaskEvents : public Seam<TaskEvents> {
public:
    virtual void refreshDailyTaskInfo() {}
    virtual void refreshDailyTaskPrg(uint16_t /*task*/, int32_t /*value*/) {}
    virtual void refreshThreadTaskVal(uint16_t /*task*/, int32_t /*value*/) {}
};

class AchiAndRewardMainEvents : public Seam<AchiAndRewardMainEvents> {
public:
    enum Page { kLoginRewards, kAchievements };

    virtual void refresh() {}
    virtual void refreshTipInfo(Page) {}
};

class AchievementEvents : public Seam<AchievementEvents> {
public:
    virtual void refreshCurValue(uint16_t /*mark*/, int32_t /*value*/) {}
    virtual void refreshCurInfo(uint16_t /*mark*/, uint8_t /*stage*/, bool /*justClaimed*/) {}
};

// Friends

class FriendsEvents : public Seam<FriendsEvents> {
public:
    virtual void addFriendsCell(const MSG_RESP_PLAYER_BASEINFO&) {}
    virtual void addFriendsWaitCell(const MSG_RESP_PLAYER_BASEINFO&) {}
    virtual void refreshFriendsInfo(uint8_t /*purpose*/, const MSG_RESP_PLAYER_BASEINFO&) {}
    virtual void delFriendsCell(int64_t /*user*/) {}
    virtual void SetFriendNum(uint8_t) {}
    virtual void initSearchInfo() {}
    virtual void setApplyBtnShow(bool) {}
    virtual void closeGivingBtn(int64_t /*user*/) {}
    virtual void refreshFriendWaitTipInfo() {}
    virtual void refreshFriendGivingTipInfo() {}
};

class GivingEvents : public Seam<GivingEvents> {
public:
    virtual void delGiftCell(int /*gift*/) {}
    virtual void refreshResidualInfo() {}
};

class FriendFunctionEvents : public Seam<FriendFunctionEvents> {
public:
    virtual void setManualBtnState() {}
};
