#pragma once

#include "HubScreen.h"
#include "task_events.h"

#include <array>

class CAchievement;
class CDailyLog;
class CountBadge;
class TabBar;

/// The login rewards and the achievements, under two tabs that count what can be claimed.
class CAchiAndRewardMain : public HubScreen, public AchiAndRewardMainEvents {
public:
    static CAchiAndRewardMain* create() { return engine::makeWithInit<CAchiAndRewardMain>(); }
    bool init() override;

    void refresh() override;
    void refreshTipInfo(Tab tab) override;

private:
    void onShow(unsigned) override;
    void _changeShow();

    TabBar* m_Tabs = nullptr;
    std::array<CountBadge*, 2> m_Badges{};
    CDailyLog* m_DailyLog = nullptr;
    CAchievement* m_Achievement = nullptr;
};
