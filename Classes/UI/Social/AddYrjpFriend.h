/*
 * Declares a popup that keeps one helper's record, shows it and asks the player about it.
 */
#pragma once

#include "PopupScreen.h"
#include "WireRows.h"
#include "social_events.h"

class CZRLabelFont;
class HeroPortrait;

/// After a victory: the offer to ask the fight's helper for friendship.
class AddYrjpFriend : public PopupScreen, public AddYrjpFriendEvents {
public:
    static AddYrjpFriend* create() { return engine::makeWithInit<AddYrjpFriend>(); }
    bool init() override;

    // Only stores the record. The labels change in onShow, so a call while the popup is open
    // doesn't redraw them.
    void setReinInfo(const MSG_AID_DB& helper) override { m_Helper = helper; }

private:
    void onShow(unsigned) override;
    void _updateFriendInfo();
    void OnSureBtnClicked();
    void _OnCancelBtnClicked();
    void leave();

    MSG_AID_DB m_Helper;
    HeroPortrait* m_Portrait = nullptr;
    CZRLabelFont* m_Name = nullptr;
    CZRLabelFont* m_Level = nullptr;
    CZRLabelFont* m_Power = nullptr;
};
