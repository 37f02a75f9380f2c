/*
 * Shows one of three activity pages under a strip of icons. A tap goes through setContentShow,
 * which asks the page to open; setActivitiesBtn then makes it visible, lights its icon and records
 * it in m_Shown. The two steps are separate because a page may have to wait for a server reply
 * before it can show.
 */
#include "ActivitiesMain.h"

#include "EatPeach.h"
#include "MonthCard.h"
#include "Toolkit.h"
#include "VipReward.h"

namespace {

/// That of the bottom bar's buttons, which are drawn in front and so still lead away.
constexpr int kShieldPriority = -15;
// Also the order of the icons. The values index m_Highlights, which has three places, so they must
// stay within 0 to 2.
constexpr ActivitiesMainEvents::Activity kActivities[] = {
    ActivitiesMainEvents::kEatPeach, ActivitiesMainEvents::kMonthCard, ActivitiesMainEvents::kVipReward};

} // namespace

bool CActivitiesMain::init()
{
    const Page page(this);
    page.shield(kShieldPriority, kLayerTypeClear);
    page.picture({320, 640}, "new_ui/BG.jpg").keep(kKeepCenter, kKeepBottom);

    const auto strip = page.picture({320, 882}, "new_ui/ActivitiesInfosTopBg.png").keep(kKeepCenter, kKeepTop).z(1);
    strip.picture({320, 78}, "new_ui/ActivitiesInfosTopFrame.png");
    strip.picture({42, 78}, "new_ui/Right_Btn.png").rotation(180);
    strip.picture({598, 78}, "new_ui/Right_Btn.png");
    CZRTableView* icons = strip.strip({74, 18}, {492, 120}, {164, 120});
    for (const Activity activity : kActivities) {
        const auto slot = page.newCell(icons).picture({82, 60}, "new_ui/Frame.png");
        // The number in the file name is one above the enum's value.
        slot.rowButton(slot.middle(), fmt::format("new_ui/ActiviesIcon_{}_1.png", activity + 1),
                       [this, activity] { OnIconBtnClicked(activity); });
        m_Highlights[activity] = slot.picture(slot.middle(), "new_ui/ActiveLayerHighe.png").hidden();
    }

    m_MonthCard = page.add({}, CMonthCard::create()).hidden();
    m_EatPeach = page.add({}, CEatPeach::create()).hidden();
    m_VipReward = page.add({}, CVipReward::create()).hidden();
    return true;
}

/// The peach has been asked for by then. The other pages may have gone stale since they were left.
void CActivitiesMain::onShow(unsigned)
{
    if (m_Shown != kEatPeach)
        setContentShow(m_Shown);
}

void CActivitiesMain::refreshAfterLogin()
{
    m_VipReward->forget();
    if (isVisible())
        setContentShow(m_Shown);
}

void CActivitiesMain::setContentShow(Activity activity)
{
    switch (activity) {
    case kEatPeach: return m_EatPeach->openSelf();
    case kVipReward: return m_VipReward->openSelf();
    // The month card needs no reply and is switched to at once; the peach calls setActivitiesBtn
    // from respCutPeachInfo.
    case kMonthCard: m_MonthCard->refresh(); setActivitiesBtn(kMonthCard);
    }
}

void CActivitiesMain::setActivitiesBtn(Activity activity)
{
    m_Shown = activity;
    m_EatPeach->setVisible(activity == kEatPeach);
    m_MonthCard->setVisible(activity == kMonthCard);
    m_VipReward->setVisible(activity == kVipReward);
    for (const Activity each : kActivities)
        m_Highlights[each]->setVisible(each == activity);
}

void CActivitiesMain::OnIconBtnClicked(Activity activity)
{
    playClick();
    // A tap on the page already shown sends no new request.
    if (activity != m_Shown)
        setContentShow(activity);
}
