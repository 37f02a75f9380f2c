#pragma once

#include "Seam.h"
#include "shell_types.h"

#include <span>
#include <string>

class PveBattle;

/// What the rooms without a screen tell and ask the shell: game manager, state centre and pop-up centre.
/// A single screen or pop-up is reached through its own seam, in the `*_events.h` of its family.
class ShellLink : public Seam<ShellLink> {
public:
    // Tips and pop-ups

    /// An empty title shows the usual one.
    virtual void openCommonTip(const std::string& /*text*/, const std::string& /*title*/, E_Tip_Type) {}
    virtual void closeCommonTip() {}
    /// A short message that floats over the screen and fades.
    virtual void setScreenTip(const std::string& /*text*/, TipColor = TipColor::Green) {}
    /// The same in green, for the rooms below the text table.
    virtual void setScreenTipById(int /*textId*/) {}
    virtual void openNotice(const std::string& /*text*/, E_Notice_Mode) {}
    /// Fills the reward list and shows it.
    virtual void openRewards(E_Reward_Type, const std::string& /*title*/, const std::string& /*caption*/,
                             std::span<const T_RewardInfos>)
    {
    }
    /// Does nothing before the staged load has made that pop-up.
    virtual void setPopupShow(E_Popup, bool /*show*/) {}
    virtual bool isPopupShown(E_Popup) const { return false; }
    virtual void openCartoon(uint8_t /*number*/) {}
    /// Tells of an item, beside a point of the window.
    virtual void openItemBubble(uint16_t /*item*/, float /*x*/, float /*y*/) {}
    virtual void closeItemBubble() {}

    // The busy overlay

    virtual void registerWaitControl(E_Wait_Holder = kWaitRequest) {}
    virtual void unregisterWaitControl(E_Wait_Holder = kWaitRequest) {}

    // The tutorial

    virtual void openGuide(int /*guide*/) {}
    virtual void finishGuide(int /*guide*/) {}
    virtual void noticeGuideContinue() {}
    /// Ends a running one where it is.
    virtual void abandonGuide() {}

    // Screens

    /// False when that screen is the current one already.
    virtual bool runScene(E_Scene_State) { return false; }
    virtual E_Scene_State getSceneState() const { return kSceneStateNone; }
    virtual void createInitSelPet() {}
    virtual void createBattleLayer() {}
    /// Has the game start again from the logo, once this frame is over.
    virtual void reLogin() {}
    /// Ends the application.
    virtual void closeGame() {}

    // Connection and login

    /// The sequence number for the next request; every call counts on.
    virtual uint32_t getSeqID() { return 0; }
    /// While this is on, the network worker is pumped every frame, and a closed connection counts as lost.
    virtual void setConnectStart(bool) {}
    virtual bool getConnectStart() const { return false; }
    /// Whether the connection is lost, or a new one has yet to log in. A request may be taken then, but is never heard.
    virtual bool isOffline() const { return false; }
    virtual E_Connect_State getConnectState() const { return kConnectFirst; }
    virtual void SetEnterGame(bool) {}
    virtual E_Login_Way getLoginWay() const { return kLoginWayMac; }
    virtual std::string getDeviceID() const { return {}; }
    virtual void setDeviceID(const std::string&) {}
    virtual void setAddressInfo(unsigned /*id*/, std::string_view /*address*/) {}
    virtual void setUrlid(unsigned /*index*/) {}
    /// Adds a line to the diagnostic text of the login screen.
    virtual void linkPlayerLoginInfo(const std::string& /*line*/) {}

    // What several screens share

    virtual void setRefreshEmail(bool) {}
    virtual void setReadEmailNums(unsigned) {}
    virtual unsigned getReadEmailNums() const { return 0; }

    // The fight

    /// Null until the staged load has made it.
    virtual PveBattle* getPveBattle() { return nullptr; }
    virtual bool isBattleTest() const { return false; }
    virtual bool isDisplayTest() const { return false; }
    /// Seconds that the freeze after a hit lasts.
    virtual float getHitWaitTime() const { return 0.2f; }
};
