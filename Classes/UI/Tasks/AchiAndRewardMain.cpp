/*
 * Puts two pages under a tab bar, shows the one whose tab is selected, and keeps a count on each
 * tab. Opening the screen and changing the tab both end in _changeShow(), while refresh() and
 * refreshTipInfo() bring new data into the pages and the badges.
 */
#include "AchiAndRewardMain.h"

#include "Achievement.h"
#include "CountBadge.h"
#include "DailyLog.h"
#include "Player.h"
#include "TabBar.h"
#include "Toolkit.h"

namespace {

constexpr uint16_t kTextLoginRewards = 40413;
constexpr uint16_t kTextAchievements = 40414;

} // namespace

bool CAchiAndRewardMain::init()
{
    const HubFrame frame(this);
    // In the order of the Tab values, which also index the bar's tabs and m_Badges.
    const std::string captions[] = {textOf(kTextLoginRewards), textOf(kTextAchievements)};
    m_Tabs = frame.top.add({178, 775}, TabBar::create(captions, {}));
    m_Tabs->setChangeHandler([this](int) { _changeShow(); });
    for (const Tab tab : {kLoginRewards, kAchievements}) {
        m_Badges[tab] = Page(this, m_Tabs->tab(tab)).add({58, 27}, CountBadge::create());
        // Writes to the badge, so it has to follow its creation.
        refreshTipInfo(tab);
    }
    m_DailyLog = Page(this).add({}, CDailyLog::create());
    m_Achievement = Page(this).add({}, CAchievement::create());
    frame.backTo(kMainLayerTeamDisplay);
    return true;
}

void CAchiAndRewardMain::onShow(unsigned)
{
    // So that the page makes its entrance also when it was the one that was left.
    m_DailyLog->setShow(false);
    m_Achievement->setShow(false);
    _changeShow();
    CPlayer::Instance()->achieveTipInfo();
}

void CAchiAndRewardMain::_changeShow()
{
    m_DailyLog->setShow(m_Tabs->selected() == kLoginRewards);
    m_Achievement->setShow(m_Tabs->selected() == kAchievements);
}

void CAchiAndRewardMain::refresh()
{
    // A hidden screen can skip this, as the pages refresh themselves in setUpdate() when they are
    // shown.
    if (!isVisible())
        return;
    // Both pages are refreshed, also the one behind the other tab.
    m_DailyLog->refreshGetState();
    m_Achievement->refreshAchieve();
}

void CAchiAndRewardMain::refreshTipInfo(Tab tab)
{
    const CPlayer& player = *CPlayer::Instance();
    m_Badges[tab]->setCount(tab == kLoginRewards ? player.getDailyLogTipNum() : player.getAchieveTipNum());
}
