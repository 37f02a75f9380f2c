#pragma once

#include "Node.h"
#include "TaskProgress.h"
#include "shell_types.h"

#include <functional>

namespace engine {
class ProgressBar;
}
class CZRLabelFont;
class CZRTableView;
class RewardTile;

/// Writes "In progress", "Reached" or "Done", each in its colour.
void showGoalState(CZRLabelFont* label, GoalState state);

/// A task or an achievement: what it asks and gives, how far it has come, and the button that claims it.
class GoalRow : public engine::Node {
public:
    static constexpr float kHeight = 172;
    /// Is given the id of the task or achievement that the row shows.
    using Handler = std::function<void(uint16_t id)>;

    /// With `onFinishNow`, an open goal has a button for that.
    static GoalRow* create(Handler onClaim, Handler onFinishNow = {});

    void setTask(const T_TaskInfo& task, const Progress& progress);
    void setAchievement(const T_AchievementInfo& achievement, const Progress& progress);
    GoalState state() const { return m_State; }

private:
    void build(Handler onClaim, Handler onFinishNow);
    void setGoal(uint16_t id, uint16_t nameId, uint16_t descriptionId, const Progress& progress);

    uint16_t m_Id = 0;
    GoalState m_State = GoalState::Open;
    RewardTile* m_Reward = nullptr;
    CZRLabelFont* m_Name = nullptr;
    CZRLabelFont* m_Description = nullptr;
    engine::ProgressBar* m_Bar = nullptr;
    CZRLabelFont* m_Progress = nullptr;
    CZRLabelFont* m_StateText = nullptr;
    engine::Node* m_ClaimButton = nullptr;
    engine::Node* m_FinishButton = nullptr;
};

/// Lets a list show the rows that are reached, then the open ones, then those that are done. A row's key is its index.
void sortGoalRows(CZRTableView* list, const std::vector<GoalRow*>& rows);
