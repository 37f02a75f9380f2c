/*
 * Declares one overload of readRow per row type, so that code written for any table can call
 * readRow(row, entry) and let the compiler pick the columns. Each fills the struct it is handed
 * and returns nothing. Vectors are appended to, not replaced, so the struct should be newly made.
 * A further table needs its overload here and the definition in the .cpp. RowReader is only
 * declared, as a reference needs no more.
 */
#pragma once

// Which column of a table fills which field of its rows.

#include "StaticDB.h"

class RowReader;

void readRow(RowReader& row, T_MapresumeInfo& text);
void readRow(RowReader& row, T_RandNameInfos& name);
void readRow(RowReader& row, T_HeroInfo& hero);
void readRow(RowReader& row, T_HeroAdvanceInfo& step);
void readRow(RowReader& row, T_HeroExpInfo& level);
void readRow(RowReader& row, T_Fetters_Info& family);
void readRow(RowReader& row, T_MonsterInfo& monster);
void readRow(RowReader& row, T_SkillInfo& skill);
void readRow(RowReader& row, T_TalentInfo& talent);
void readRow(RowReader& row, T_PropInfo& prop);
void readRow(RowReader& row, T_WeakInfo& plan);
void readRow(RowReader& row, T_WorldInfo& world);
void readRow(RowReader& row, T_DungeonInfo& stage);
void readRow(RowReader& row, T_DungeonReward_Info& chests);
void readRow(RowReader& row, T_ItemInfo& item);
void readRow(RowReader& row, T_PlayerInfo& level);
void readRow(RowReader& row, T_FusionInfo& recipe);
void readRow(RowReader& row, T_ShopInfo& offer);
void readRow(RowReader& row, T_AchievementInfo& step);
void readRow(RowReader& row, T_TaskInfo& task);
void readRow(RowReader& row, T_DailyReward& gift);
void readRow(RowReader& row, T_TowerRewardInfos& floor);
void readRow(RowReader& row, T_AccumulativeHarmRank& rank);
void readRow(RowReader& row, T_HarmAwardRank& rank);
void readRow(RowReader& row, T_GuidePage& page);
void readRow(RowReader& row, T_PlotPageInfo& page);
void readRow(RowReader& row, T_PlayerQuestionInfo& question);
