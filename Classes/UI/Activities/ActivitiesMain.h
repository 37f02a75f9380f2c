#pragma once

#include "HubScreen.h"
#include "activity_events.h"

#include <array>

class CEatPeach;
class CMonthCard;
class CVipReward;

/// The peach, the month card and the VIP reward, one at a time under a row of icons.
class CActivitiesMain : public HubScreen, public ActivitiesMainEvents {
public:
    static CActivitiesMain* create() { return engine::makeWithInit<CActivitiesMain>(); }
    bool init() override;

    Activity getIdx() const override { return m_Shown; }
    void setContentShow(Activity activity) override;
    void setActivitiesBtn(Activity activity) override;
    void refreshAfterLogin() override;

private:
    void onShow(unsigned) override;
    void OnIconBtnClicked(Activity activity);

    CEatPeach* m_EatPeach = nullptr;
    CMonthCard* m_MonthCard = nullptr;
    CVipReward* m_VipReward = nullptr;
    std::array<engine::Node*, 3> m_Highlights{};
    Activity m_Shown = kEatPeach;
};
