#pragma once

// The seams of the activities and the sign-in.

#include "Seam.h"

#include <span>

struct MSG_RESP_CUT_PEACH_INFO;
struct MSG_RESP_MONSIGNING;
struct MSG_RESP_UPDATE_CUT_PEACH_RESULT;
struct MSG_RESP_VIP_REWARD_INFO;
struct T_OnlineReward;

class ActivitiesMainEvents : public Seam<ActivitiesMainEvents> {
public:
    enum Activity { kEatPeach, kMonthCard, kVipReward };

    virtual Activity getIdx() const { return kEatPeach; }
    /// Shows that page, or first asks the server for it.
    virtual void setContentShow(Activity) {}
    /// Shows that page as it is, and marks its icon.
    virtual void setActivitiesBtn(Activity) {}
    virtual void refreshAfterLogin() {}
};

class EatPeachEvents : public Seam<EatPeachEvents> {
public:
    virtual void respCutPeachInfo(const MSG_RESP_CUT_PEACH_INFO&) {}
    virtual void respEnterCutPeach(bool /*admitted*/) {}
    virtual void respUpdateCutPeachResult(const MSG_RESP_UPDATE_CUT_PEACH_RESULT&) {}
    /// Ends a running game and waits for the next.
    virtual void initData() {}
};

class MonthCardEvents : public Seam<MonthCardEvents> {
public:
    virtual void refresh() {}
};

class VipRewardEvents : public Seam<VipRewardEvents> {
public:
    virtual void openSelf() {}
    virtual void respVipRewardInfo(const MSG_RESP_VIP_REWARD_INFO&, std::span<const T_OnlineReward>) {}
    virtual void respObtainVipReward(bool /*granted*/) {}
};

class MonthSignInEvents : public Seam<MonthSignInEvents> {
public:
    /// Offers today's sign-in, after which the home screen makes its own checks.
    virtual void checkMonthSign() {}
    virtual void refresh() {}
    virtual void respMonSign(const MSG_RESP_MONSIGNING&) {}
};
