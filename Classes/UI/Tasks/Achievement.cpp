/*
 * Builds one row for each achievement mark and fills it with the achievement that its chain has
 * come to. m_Marks and m_Rows share their indices, so a row stays with its chain however the list
 * is sorted.
 */
#include "Achievement.h"

#include "GoalRow.h"
#include "StaticDB.h"
#include "TaskRecords.h"
#include "Toolkit.h"

bool CAchievement::init()
{
    m_List = HubFrame(this).list(150, 592, GoalRow::kHeight);
    m_Marks = CStaticDB::Instance()->getAchievementMark();
    while (m_Rows.size() < m_Marks.size())
        m_Rows.push_back(Page(this).newCell(m_List).add({305, GoalRow::kHeight / 2}, GoalRow::create(OnSureClick)));
    return true;
}

void CAchievement::refreshAchieve()
{
    // A mark without a current achievement leaves its row as it was.
    for (size_t key = 0; key < m_Marks.size(); ++key)
        if (const T_AchievementInfo* achievement = currentAchievement(m_Marks[key]))
            m_Rows[key]->setAchievement(*achievement, achievementProgress(*achievement));
    sortGoalRows(m_List, m_Rows);
}

void CAchievement::setUpdate(bool show, unsigned)
{
    if (!show)
        return;
    // Filled and sorted first, so that the rows slide in with their final content and order.
    refreshAchieve();
    m_List->slideRowsIn();
}

void CAchievement::OnSureClick(uint16_t achievement)
{
    playClick();
    sendAndWait(MSG_REQUEST_ACHIEVEMENT_COMPLETE{.achievementId = achievement});
}
