#pragma once

#include "HubScreen.h"

/// A menu of the kinds of fight, of which only the second entry leads anywhere. No screen opens it.
class CFighterMenu : public HubScreen {
public:
    static CFighterMenu* create() { return engine::makeWithInit<CFighterMenu>(); }
    bool init() override;

private:
    void OnFighterBgBtnClicked(engine::Node* entry);
};
