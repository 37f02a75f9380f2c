#pragma once

#include "HubScreen.h"

/// The social hub: a way to the friends, and one to the guild, which is not open.
class CIntercourseMenu : public HubScreen {
public:
    static CIntercourseMenu* create() { return engine::makeWithInit<CIntercourseMenu>(); }
    bool init() override;

private:
    void openFriends();
};
