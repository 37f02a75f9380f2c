#pragma once

// The seams of friends and mail.

#include "Seam.h"

#include <cstdint>

struct MSG_AID_DB;
struct MSG_RESP_PLAYER_BASEINFO;

class FriendsEvents : public Seam<FriendsEvents> {
public:
    virtual void addFriendsCell(const MSG_RESP_PLAYER_BASEINFO&) {}
    virtual void addFriendsWaitCell(const MSG_RESP_PLAYER_BASEINFO&) {}
    virtual void refreshFriendsInfo(uint8_t /*purpose*/, const MSG_RESP_PLAYER_BASEINFO&) {}
    virtual void delFriendsCell(int64_t /*user*/) {}
    virtual void delFriendsWaitCell(int64_t /*user*/) {}
    virtual void SetFriendNum(uint8_t) {}
    virtual void initSearchInfo() {}
    virtual void setApplyBtnShow(bool) {}
    virtual void closeGivingBtn(int64_t /*user*/) {}
    /// Shows the give buttons of all who have had no gift today.
    virtual void refreshGivingBtns() {}
    virtual void refreshFriendWaitTipInfo() {}
    virtual void refreshFriendGivingTipInfo() {}
    virtual void refreshAfterLogin() {}
};

class AddYrjpFriendEvents : public Seam<AddYrjpFriendEvents> {
public:
    /// The helper who is offered as a friend after the victory.
    virtual void setReinInfo(const MSG_AID_DB&) {}
};

class GivingEvents : public Seam<GivingEvents> {
public:
    /// Adds the rows that are missing.
    virtual void checkGiftCell() {}
    virtual void delGiftCell(int /*gift*/) {}
    virtual void refreshResidualInfo() {}
};

class FriendFunctionEvents : public Seam<FriendFunctionEvents> {
public:
    virtual void setManualBtnState() {}
};

class MailMainEvents : public Seam<MailMainEvents> {
public:
    virtual void JudgeRefresh(int64_t /*highestIndex*/) {}
    /// A whole list has arrived.
    virtual void onMailList() {}
    virtual void refreshAfterLogin() {}
    virtual void DellSelectMail() {}
    virtual void DelAllMail() {}
};
