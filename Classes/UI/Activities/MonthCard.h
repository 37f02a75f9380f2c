#pragma once

#include "PatronPage.h"
#include "activity_events.h"

class CZRLabelFont;
class RewardTile;

/// The days that the player's month card has left, and today's diamonds.
class CMonthCard : public PatronPage, public MonthCardEvents {
public:
    static CMonthCard* create() { return engine::makeWithInit<CMonthCard>(); }
    bool init() override;

    void refresh() override;

private:
    void OnReceiveBtnClicked() override;

    CZRLabelFont* m_Days = nullptr;
    RewardTile* m_Diamonds = nullptr;
};
