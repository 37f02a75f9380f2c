#pragma once

// The seams of the activities and the sign-in.

#include "Seam.h"
#include "hub_events.h"

#include <span>

struct MSG_RESP_CUT_PEACH_INFO;
struct MSG_RESP_MONSIGNING;
struct MSG_RESP_UPDATE_CUT_PEACH_RESULT;
struct MSG_RESP_VIP_REWARD_INFO;
struct T_OnlineReward;

class ActivitiesMainEvents : public Seam<ActivitiesMainEvents> {
public:
    enum Page { kEatPeach, kMonthCard, kVipReward };

    virtual Page getIdx() const { return kEatPeach; }
    virtual void setContentShow(Page) {}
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
    /// Offers today's sign-in, after which the home screen makes its own checks. Without a sign-in they come at once.
    virtual void checkMonthSign() { TeamDisplayEvents::get().checkSign(); }
    virtual void respMonSign(const MSG_RESP_MONSIGNING&) {}
};
