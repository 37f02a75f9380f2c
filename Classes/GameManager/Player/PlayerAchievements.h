#pragma once

#include "TaskRecords.h"

#include <map>
#include <span>
#include <vector>

/// Achievements come in chains: a mark names the chain, a sub-mark its stage. A part of `CPlayer`.
class PlayerAchievements {
public:
    void SaveAchievement(std::span<const AchievementRow> values);
    void UpdateAchievement(int32_t mark, int32_t value);
    int32_t getAchieveValue(int32_t mark) const;

    void SaveCompleteAchievementID(std::span<const le<uint16_t>> achievements);
    void UpdateCompleteAchievement(uint16_t achievement);
    /// Turns the achievements heard of at login into stages, which needs the table and so waits for the loading.
    void setCompleteAchiMark();
    /// The last completed stage of a chain; 0 for none.
    int32_t getCompleteStage(int32_t mark) const;

protected:
    void forgetAchievements();

private:
    std::map<int32_t, int32_t> m_Values;
    std::vector<uint16_t> m_CompletedAtLogin;
    std::map<int32_t, int32_t> m_CompletedStages;
};
