#pragma once

#include "HubScreen.h"
#include "task_events.h"

#include <vector>

class CountBadge;
class CZRLabelFont;
class CZRShield;
class CZRTableView;
class GoalRow;
class Page;

/// The day's tasks and the task that the main line has come to, on two pages of which one is folded up.
class CTask : public HubScreen, public TaskEvents {
public:
    static CTask* create() { return engine::makeWithInit<CTask>(); }
    bool init() override;

    void refreshDailyTaskInfo() override;
    void refreshDailyTaskPrg(uint16_t task) override;
    void refreshThreadTaskVal() override;
    void refreshCurThreadTaskInfo() override;
    void finishedTaskSoon() override;

private:
    void _createThreadTask(const Page& page);
    void _createDailyTask(const Page& page);
    void onShow(unsigned) override;
    void refreshDailyTipInfo();
    void _setTaskShow(bool daily);

    void OnDailyBtnClick();
    void OnThreadBtnClick();
    void OnRefreshSureBtnClick();
    void OnFinishedSoonBtnClick(uint16_t task);

    bool m_DailyOpen = true;
    CZRShield* m_Shield = nullptr;

    engine::Node* m_ThreadPanel = nullptr;
    GoalRow* m_ThreadRow = nullptr;
    CountBadge* m_ThreadBadge = nullptr;
    engine::Node* m_ThreadArrow = nullptr;

    /// The tab and the list, which make way for the main line together.
    engine::Node* m_DailyPage = nullptr;
    CZRTableView* m_List = nullptr;
    /// By the keys of the list.
    std::vector<GoalRow*> m_Rows;
    CountBadge* m_DailyBadge = nullptr;
    engine::Node* m_DailyArrow = nullptr;
    CZRLabelFont* m_DoneCounter = nullptr;
    engine::Node* m_RefreshButton = nullptr;
    uint16_t m_TaskToFinish = 0;
};
