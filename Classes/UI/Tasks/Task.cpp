/*
 * Shows the daily tasks and the current main-line task under two tabs, and sends the player's
 * claims and purchases to the server. `init` builds both pages and then fills them; later the
 * `TaskEvents` overrides refill rows, badges and order from the player's data. `m_Rows` runs
 * parallel to `listedDailyTasks`, and the list's keys index both. `_setTaskShow` animates the
 * change of tabs behind a shield that takes the touches.
 */
#include "Task.h"

#include "Claims.h"
#include "CountBadge.h"
#include "GameXML.h"
#include "GoalRow.h"
#include "Player.h"
#include "Shell.h"
#include "StaticDB.h"
#include "Toolkit.h"

namespace {

constexpr int kGuideTasks = 12;
constexpr float kSwitchSeconds = 0.2f;
constexpr Vec2 kDailyPageOpen{0, 200};
// Folded, the page lies 176 points lower, which makes room for the one main-line row of 172.
constexpr Vec2 kDailyPageFolded{0, 24};

constexpr uint16_t kTextRefresh = 40321;
constexpr uint16_t kTextRefreshQuestion = 40223;
constexpr uint16_t kTextNoRefreshLeft = 40451;
constexpr uint16_t kTextFinishQuestion = 40259;
constexpr uint16_t kTextOnlyForVips = 40507;

float openListHeight()
{
    return 488 + GetAdaptiveAddHeight();
}

/// For a list. Its upper edge stays, and so do its rows.
Action unrollTo(float height)
{
    // The outer function notes the size at which the tween starts, the inner one sets the height
    // for each share. The cast is unchecked, so this may run on a `ScrollView` only.
    return tween(kSwitchSeconds, [height](Node& node) -> Pose {
        auto& list = static_cast<ScrollView&>(node);
        return [&list, from = list.viewSize(), height](float share) {
            const float now = std::lerp(from.height, height, share);
            // Must come before the new size is set, as it needs the old height: shrinking from 488
            // to 244 moves the offset by -244.
            list.setContentOffset(list.contentOffset() + Vec2(0, now - list.viewSize().height));
            list.setViewSize({from.width, now});
        };
    });
}

/// Tells that the tab unfolds.
Node* addArrow(const Page& tab)
{
    return tab.picture({266, 0}, "new_ui/Right_Btn.png").rotation(90).scale(0.6f);
}

void claimTask(uint16_t task)
{
    playClick();
    sendAndWait(MSG_REQUEST_COMPLETE_TASK{.taskId = task});
}

} // namespace

bool CTask::init()
{
    const HubFrame frame(this);
    _createThreadTask(frame.top);
    _createDailyTask(frame.top);
    m_Shield = Page(this).add({}, CZRShield::create(kLayerTypeTouchOnly, 0, 0));
    m_Shield->standAlone();
    frame.backTo(kMainLayerTeamDisplay);

    refreshDailyTaskInfo();
    refreshThreadTaskVal();
    return true;
}

void CTask::_createThreadTask(const Page& page)
{
    const auto tab = page.button({320, 718}, "new_ui/TaskBtn_BG.png", &CTask::OnThreadBtnClick);
    tab.picture({-218, 1}, "new_ui/NewTask_Font.png");
    m_ThreadBadge = tab.add({-132, 1}, CountBadge::create());
    m_ThreadArrow = addArrow(tab);

    const auto panel = page.add({320, 694}, make<Node>()).scale(1, 0).hidden();
    m_ThreadPanel = panel;
    // The row hangs below the panel's origin, its top at -91 + 86 = -5, so scaling the panel's
    // height unrolls it downwards from the tab.
    m_ThreadRow = panel.add({0, -91}, GoalRow::create(claimTask));
}

void CTask::_createDailyTask(const Page& page)
{
    const auto daily = page.group(kDailyPageOpen);
    m_DailyPage = daily;

    const auto tab = daily.button({320, 464}, "new_ui/TaskBtn_BG.png", &CTask::OnDailyBtnClick);
    tab.picture({-218, 1}, "new_ui/DailyTask_Font.png");
    m_DailyBadge = tab.add({-132, 1}, CountBadge::create());
    m_DoneCounter = tab.text({-108, 1}, 37).leftEnd();
    m_RefreshButton = tab.button({240, 0}, "new_ui/btn_19.png", textOf(kTextRefresh), &CTask::OnRefreshSureBtnClick)
                          .scale(0.68f)
                          .range(1.3f);
    m_DailyArrow = addArrow(tab);
    m_DailyArrow->setVisible(false);

    m_List = daily.list({0, 438}, {640, openListHeight()}, {640, GoalRow::kHeight}).anchor({0, 1});
    m_List->setPositionedByAnchor(true);
}

void CTask::onShow(unsigned)
{
    m_List->scrollToFraction(0);
    popups()->openGuide(kGuideTasks);
}

// What the pages show

void CTask::refreshDailyTaskInfo()
{
    const std::vector<const T_TaskInfo*> tasks = listedDailyTasks();
    m_Rows.resize(tasks.size());
    // Rows are made just for the keys that the list returns; the others keep theirs. `m_Rows` is
    // resized first so that each key has its slot, and the loop below fills old and new rows
    // alike.
    for (unsigned key : m_List->updateContent(CZRTableView::countedKeys(tasks.size()))) {
        GoalRow* row = GoalRow::create(claimTask, [this](uint16_t task) { OnFinishedSoonBtnClick(task); });
        m_Rows[key] = Page(this).cell(m_List, key).add({320, GoalRow::kHeight / 2}, row);
    }
    for (size_t key = 0; key < tasks.size(); ++key)
        m_Rows[key]->setTask(*tasks[key], dailyProgress(*tasks[key]));
    refreshDailyTipInfo();
    m_List->scrollToFraction(0);
}

void CTask::refreshDailyTaskPrg(uint16_t task)
{
    const std::vector<const T_TaskInfo*> tasks = listedDailyTasks();
    // The day's tasks may have changed in number since the rows were built, so the shorter of the
    // two bounds the loop.
    for (size_t key = 0; key < std::min(tasks.size(), m_Rows.size()); ++key)
        if (tasks[key]->ID == task)
            m_Rows[key]->setTask(*tasks[key], dailyProgress(*tasks[key]));
    refreshDailyTipInfo();
}

void CTask::refreshDailyTipInfo()
{
    m_DailyBadge->setCount(countDailyTasks(GoalState::Reached));
    m_DoneCounter->setString(fmt::format("({}/{})", countDailyTasks(GoalState::Done), kMostDailyTasks));
    sortGoalRows(m_List, m_Rows);
}

void CTask::refreshThreadTaskVal()
{
    const T_TaskInfo* task = currentThreadTask();
    m_ThreadRow->setVisible(task != nullptr);
    if (task)
        m_ThreadRow->setTask(*task, threadProgress(*task));
    // Without a task the row keeps its last state, which is Open if it was never filled.
    m_ThreadBadge->setCount(m_ThreadRow->state() == GoalState::Reached ? 1 : 0);
}

void CTask::refreshCurThreadTaskInfo()
{
    refreshThreadTaskVal();
    // Reads the state that the refresh above has just set. When the main line is finished,
    // `currentThreadTask` still returns its last task, and Done keeps that from being accepted
    // again.
    if (const T_TaskInfo* next = currentThreadTask(); next && m_ThreadRow->state() != GoalState::Done)
        SendLink::get().SendMsg(MSG_REQUEST_ACCEPT_TASK{.taskId = next->ID});
}

// Switching pages

void CTask::OnDailyBtnClick()
{
    playClick();
    _setTaskShow(true);
}

void CTask::OnThreadBtnClick()
{
    playGuidedClick();
    _setTaskShow(false);
}

void CTask::_setTaskShow(bool daily)
{
    // A tap on the tab that is already open ends here, before the shield goes up. The initial true
    // matches the pages as `init` builds them.
    if (std::exchange(m_DailyOpen, daily) == daily)
        return;

    m_Shield->openShield(true);
    m_List->scrollToFraction(std::clamp(m_List->fraction(), 0.f, 1.f)); // it may still glide
    m_RefreshButton->setVisible(daily);
    m_ThreadArrow->setVisible(daily);
    m_DailyArrow->setVisible(!daily);
    m_DailyPage->run(moveTo(kSwitchSeconds, daily ? kDailyPageOpen : kDailyPageFolded));
    // Shown first in both directions, since a folded list is hidden and has to be visible while it
    // unrolls.
    m_List->run(sequence(show(), unrollTo(daily ? openListHeight() : 0), daily ? show() : hide()));
    // The shield comes down as the last step here; all three animations take `kSwitchSeconds`, so
    // it covers the whole switch.
    m_ThreadPanel->run(sequence(show(), scaleTo(kSwitchSeconds, 1, daily ? 0 : 1), daily ? hide() : show(),
                                call(m_Shield, &CZRShield::openShield, false)));
}

// What costs diamonds

void CTask::OnRefreshSureBtnClick()
{
    playClick();
    if (CPlayer::Instance()->getRefreshDailyTaskTimes() >= playersVipLevel().taskRefreshTimes)
        return openTip(kTextNoRefreshLeft);
    openTip(formatText(kTextRefreshQuestion, CGameXML::Instance()->getResetDailyTask()), kTipRefreshDailyTask);
}

void CTask::OnFinishedSoonBtnClick(uint16_t task)
{
    playClick();
    if (!playersVipLevel().finishTaskAtOnce)
        return openTip(kTextOnlyForVips);
    // Kept until the question is answered, because `finishedTaskSoon` is not told which task it is
    // for.
    m_TaskToFinish = task;
    openTip(formatText(kTextFinishQuestion, CGameXML::Instance()->getFinishTask()), kTipFinishTaskNow);
}

void CTask::finishedTaskSoon()
{
    // The same message as a claim, but `withCredit` marks it as a paid finish.
    sendAndWait(MSG_REQUEST_COMPLETE_TASK{.taskId = m_TaskToFinish, .withCredit = 1});
}
