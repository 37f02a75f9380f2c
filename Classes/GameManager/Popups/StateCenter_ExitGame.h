#pragma once

#include "PopupScreen.h"

class CZRLabelFont;

/// Asks whether to leave the game, on a host that has no such question of its own.
class CStateCenter_ExitGame : public PopupScreen {
public:
    static CStateCenter_ExitGame* create() { return engine::makeWithInit<CStateCenter_ExitGame>(); }
    bool init() override;

private:
    void onShow(unsigned) override;
    void OnSureBtnClick();

    CZRLabelFont* m_Title = nullptr;
    CZRLabelFont* m_Body = nullptr;
};
