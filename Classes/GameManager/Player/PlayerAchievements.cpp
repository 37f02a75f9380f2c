/*
 * Keeps the progress values of achievements and the last completed stage of each chain. Completed
 * ids from login are merely collected at first; once the static table is there,
 * setCompleteAchiMark looks up each one's chain and stage. Later completions go straight to
 * UpdateCompleteAchievement.
 */
#include "PlayerAchievements.h"

#include "PlayerHelpers.h"
#include "StaticDB.h"

/// The stages stay: an account never loses one, and they are only worked out again when the hub is built.
void PlayerAchievements::forgetAchievements()
{
    m_Values.clear();
    m_CompletedAtLogin.clear();
}

void PlayerAchievements::SaveAchievement(std::span<const AchievementRow> values)
{
    for (const AchievementRow& row : values)
        UpdateAchievement(row.mark, row.value);
}

void PlayerAchievements::UpdateAchievement(int32_t mark, int32_t value)
{
    m_Values[mark] = value;
}

int32_t PlayerAchievements::getAchieveValue(int32_t mark) const
{
    return valueIn(m_Values, mark);
}

void PlayerAchievements::SaveCompleteAchievementID(std::span<const le<uint16_t>> achievements)
{
    // Appends, so a list that comes in several messages adds up.
    m_CompletedAtLogin.insert(m_CompletedAtLogin.end(), achievements.begin(), achievements.end());
}

void PlayerAchievements::UpdateCompleteAchievement(uint16_t achievement)
{
    // The latest call wins, without comparing stages: ids of stages 2 and 3 must come in that
    // order to leave 3. An id without a row changes nothing.
    if (const T_AchievementInfo* row = CStaticDB::Instance()->getAchievementInfo(achievement))
        m_CompletedStages[static_cast<int32_t>(row->Mark)] = row->SubMark;
}

void PlayerAchievements::setCompleteAchiMark()
{
    for (uint16_t achievement : m_CompletedAtLogin)
        UpdateCompleteAchievement(achievement);
}

int32_t PlayerAchievements::getCompleteStage(int32_t mark) const
{
    return valueIn(m_CompletedStages, mark);
}
