#pragma once

#include "HubScreen.h"
#include "dungeon_events.h"

struct MSG_AID_DB;

class CZRTableView;

/// The players whose heroes offer their help for the coming fight. Taking one begins the fight.
class CReinSel : public HubScreen, public ReinSelEvents {
public:
    static CReinSel* create() { return engine::makeWithInit<CReinSel>(); }
    bool init() override;

    /// Lists the helpers that the player model has.
    void refreshReinforementInfo() override;

private:
    void onShow(unsigned) override;
    void addRow(const MSG_AID_DB& helper);
    void OnPetFrameClicked(const MSG_AID_DB& helper);
    void onNoReinBtnClick();
    void OnRefreshClicked();
    void OnBackBtnClicked();

    CZRTableView* m_List = nullptr;
    /// What is shown in place of an empty list.
    engine::Node* m_Nobody = nullptr;
};
