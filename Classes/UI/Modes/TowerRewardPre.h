#pragma once

#include "PopupScreen.h"

class Page;
struct T_TowerRewardInfos;

/// Lists the floors of the tower that have a chest, with what is in it.
class CTowerRewardPre : public PopupScreen {
public:
    static CTowerRewardPre* create() { return engine::makeWithInit<CTowerRewardPre>(); }
    bool init() override;

private:
    static void _createViewContent(const Page& cell, const T_TowerRewardInfos& floor);
};
