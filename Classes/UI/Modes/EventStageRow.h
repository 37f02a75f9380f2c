#pragma once

#include "Node.h"

class CountBadge;
class CZRLabelFont;
struct T_DungeonInfo;

/// A stage in the list of its event.
class EventStageRow : public engine::Node {
public:
    /// `difficulty` is its place in that list, from 1.
    static EventStageRow* create(const T_DungeonInfo& stage, int difficulty);

    /// Shows the plays that are left, and whether a team of that power is up to the stage.
    void refresh(uint32_t teamPower);

private:
    void build(const T_DungeonInfo& stage, int difficulty);
    void OnActiveDungeonBtnClicked();
    void OnBuyTimesBtnClicked();
    void OnDropBtnClicked();

    uint16_t m_Stage = 0;
    CZRLabelFont* m_Power = nullptr;
    CZRLabelFont* m_PlaysLeft = nullptr;
    CountBadge* m_Badge = nullptr;
};
