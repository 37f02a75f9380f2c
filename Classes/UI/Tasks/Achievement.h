#pragma once

#include "ZRUpdateLayer.h"

#include <vector>

class CZRTableView;
class GoalRow;

/// The page with a row for each chain of achievements.
class CAchievement : public CZRUpdateLayer {
public:
    static CAchievement* create() { return engine::makeWithInit<CAchievement>(); }
    bool init() override;

    void refreshAchieve();
    void setUpdate(bool show, unsigned) override;

private:
    static void OnSureClick(uint16_t achievement);

    CZRTableView* m_List = nullptr;
    // Both by the keys of the list.
    std::vector<uint16_t> m_Marks;
    std::vector<GoalRow*> m_Rows;
};
