#pragma once

#include "ZRUpdateLayer.h"

#include <vector>

class CZRLabelFont;
class CZRTableView;

/// The page with the rewards for logging in day after day.
class CDailyLog : public CZRUpdateLayer {
public:
    static CDailyLog* create() { return engine::makeWithInit<CDailyLog>(); }
    bool init() override;

    void refreshGetState();
    void setUpdate(bool show, unsigned) override;

private:
    struct Row {
        uint8_t day;
        engine::Node* claimButton;
        CZRLabelFont* state;
    };

    void _createDailyLog(uint8_t day);

    CZRTableView* m_List = nullptr;
    std::vector<Row> m_Rows;
};
