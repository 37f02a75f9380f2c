#pragma once

#include "Node.h"

class StarRow;
struct T_DungeonInfo;

/// A stage in the list of its world, with the buttons that enter, explain and sweep it.
class StageRow : public engine::Node {
public:
    /// `number` counts the stages of the world from 1.
    static StageRow* create(const T_DungeonInfo& stage, int number);

    void setScore(int stars);

private:
    void build(const T_DungeonInfo& stage, int number);
    void OnDungeonBtnClicked();
    void OnRatingConditions();
    void OnSweepBtnClicked();

    uint16_t m_Stage = 0;
    StarRow* m_Stars = nullptr;
    engine::Node* m_NewMark = nullptr;
    engine::Node* m_PerfectMark = nullptr;
    engine::Node* m_SweepButton = nullptr;
};
