#pragma once

#include "PopupScreen.h"

#include <array>

class CZRLabelFont;
class CZRTableView;
struct T_DungeonInfo;

/// Tells what a stage costs, what it gives and what its stars ask for, and offers to fight it.
class CDungeonCheckInfo : public PopupScreen {
public:
    static CDungeonCheckInfo* create() { return engine::makeWithInit<CDungeonCheckInfo>(); }
    bool init() override;

    /// Fills the pop-up; showing it doesn't.
    void RefreshDungeon(uint16_t dungeon);

private:
    void showGoals(const T_DungeonInfo& stage);
    void showDrops(const T_DungeonInfo& stage);
    void OnChallengeClicked();

    uint16_t m_Stage = 0;

    CZRLabelFont* m_Name = nullptr;
    CZRLabelFont* m_Cost = nullptr;
    CZRLabelFont* m_Gold = nullptr;
    CZRLabelFont* m_Exp = nullptr;
    std::array<CZRLabelFont*, 3> m_Goals{};
    CZRTableView* m_Drops = nullptr;
};
